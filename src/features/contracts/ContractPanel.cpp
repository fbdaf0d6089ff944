/*
 * Runs the page on which one owned contract card is chosen, priced, and then advanced or washed.
 * The picker puts the chosen id into m_SelectData, ShowChoice draws that card and asks the server
 * for its price, and the two buy buttons ask for consent and hand over to Enchant. washes_ decides
 * which price is asked for, how the answer is read and what the page shows after a purchase. A
 * button buys nothing while price_ is empty; it asks for the price instead.
 */
#include "features/contracts/ContractPanel.h"

#include "core/DebugLog.h"
#include "data/player/UserData.h"
#include "data/player/UserInfo.h"
#include "data/static/CardData.h"
#include "data/static/SkillDataBase.h"
#include "features/contracts/ContractRules.h"
#include "features/contracts/SelectConstract.h"
#include "net/Ask.h"
#include "ui/kit/boxes/GeneralBoxes.h"
#include "ui/kit/common/ImgLoader.h"
#include "ui/kit/items/EnhanceMaterial.h"
#include "ui/kit/navigation/OpenWindow.h"

namespace {

// Written into the local copy of the card after advancing and washing alike, until the cards
// requested next arrive.
constexpr int kAdvancedLevel = 15, kAdvancedExp = 10000;

const SkillData* SkillOf(const UserCardInfo& card) {
  return SkillDataBase::Instance().GetSkillData(card.SkillNew());
}

}  // namespace

void ContractPanel::SetMode(bool wash) {
  washes_ = wash;
  m_advancePart->Show(!wash);
  m_washPart->Show(wash);
  m_labTips->stringID = wash ? "Contract_Tips_ChongXiu" : "Contract_Tips_Jinjie";
  CleanView();
}

void ContractPanel::CleanView() {
  contracts::Forget(m_SelectData);
  GrowthPanel::CleanView();
}

Task<> ContractPanel::OnJinjieSelectCard() {
  if (!co_await NeedCards(false)) co_return;
  // The picker reads this callback from the record whenever it tests a card, so it has to be in
  // place before the list is drawn.
  m_SelectData.m_IsCanShowCallback = OnCanShow;
  SelectConstract::Open(m_SelectData, SelectConstract::InterfaceType::eCard, {.activeCheckBox = true});
}

void ContractPanel::ShowChoice() {
  m_view->Show(target());
  const SkillData* skill = SkillOf(target());
  m_skill->Show(skill != nullptr);
  if (skill) {
    m_labSkill->text = skill->Name();
    ImgLoader::Show(m_texSkill, fmt::format("UIAtlas/CardRuneObject/icon_skill_{}", skill->SkillCategory()));
  }
  AskPrice();
}

Task<> ContractPanel::AskPrice() {
  // Each call takes a new number, even one that finds no target, so an older answer cannot fill in
  // the price of another card. With calls 4 and 5 under way, only the answer to 5 passes the test
  // below.
  const int mine = ++asked_;
  price_.reset();
  showCostGenGold();
  if (!target()) co_return;
  const auto answer =
      co_await GameServer::Request(washes_ ? "contract.php?do=WashMaterial" : "contract.php?do=Default",
                                   {{"UserCardId", target().UserCardId()}}, Asker::Player);
  if (!answer || mine != asked_) co_return;
  price_ = (washes_ ? contracts::WashPrice : contracts::AdvancePrice)(answer.Data());
  showCostGenGold();
}

void ContractPanel::showCostGenGold() {
  price_.value_or(growth::Price()).Show(*m_labCoinCost, *m_labCashCost, m_slots);
}

Task<> ContractPanel::onBtnJinjie() {
  // Taken before the question, so that the purchase is for the card the player was asked about.
  const UserCardInfo card = target();
  if (!card) co_return co_await AlphaBox::Tell("evoNoJinJieTarget");
  if (!price_) co_return co_await AskPrice();  // nobody buys at a price that was not shown
  if (co_await AgreeCancelBox::Ask("ui_Contract_jinjie1")) Enchant("contract.php?do=Advance", card, "0");
}

Task<> ContractPanel::onBtnChongxiu() {
  const UserCardInfo card = target();
  // Asks for the table entry and not just for the card, because the card's name goes into the
  // question.
  if (!card.BaseCard()) co_return co_await AlphaBox::Tell("evoNoChongXiuTarget");
  if (!price_) co_return co_await AskPrice();
  const std::vector<std::string> names{card.BaseCard()->CardName(),
                                       SkillOf(card) ? SkillOf(card)->Name() : "none"};
  if (co_await AgreeCancelBox::Ask("ui_Contract_chongxiuTips", names))
    Enchant("contract.php?do=Wash", card, card.SkillNew());
}

// Takes its arguments by value: the buttons do not wait for it, so their locals are gone while it
// is still suspended. skillOld is "0" when advancing.
Task<> ContractPanel::Enchant(std::string operation, UserCardInfo card, std::string skillOld) {
  const std::string id = card.UserCardId();
  const auto answer = co_await Act(this, std::move(operation), {{"UserCardId", id}}, [id](const auto& done) {
    UserData::RequestUserInfo();
    UserData::UpdateCard(id, done["SkillNew"].text());
    UserData::UpdateCard(id, kAdvancedLevel, kAdvancedExp);
    UserData::RequestUserCards();  // for its true experience
  });
  DebugLog::Log("UserCards " + answer.Body.dump());
  if (!answer) co_return;
  // What the result window needs is copied into the callback, which may outlive this coroutine. A
  // washed card stays chosen and gets a fresh price; after advancing, the choice is emptied.
  RevealContract(card, [=, this, skillNew = answer["SkillNew"].text()] {
    OpenWindow(&StrengthenResult::InitContractCard, id, skillNew, skillOld);
    washes_ ? ShowChoice() : CleanView();
  });
}
