/*
 * Runs two washes on one shared target, with a SuperClearHalf for each. AskDefault learns whether
 * a wash is open and what items it takes, AskCards which cards qualify, and AskCost the price for
 * the present card. ShowChoice gives the picked card to both halves, and Wash then checks, asks,
 * sends and books for one of them. Afterwards both halves ask for their items and prices again.
 */
#include "features/growth/rooms/SuperClear.h"

#include "core/DebugLog.h"
#include "data/player/UserData.h"
#include "data/static/CardData.h"
#include "data/static/Names.h"
#include "features/growth/result/Lookups.h"
#include "features/growth/result/StrengthenResult.h"
#include "features/growth/rooms/RoomRules.h"
#include "net/Ask.h"
#include "platform/values/Text.h"
#include "ui/kit/boxes/GeneralBoxes.h"
#include "ui/kit/common/Common.h"
#include "ui/kit/navigation/OpenWindow.h"

Task<> SuperClearHalf::AskDefault() {
  auto answer = co_await GameServer::Request(Operation("Default"), {}, Asker::Player);
  if (!answer) co_return;
  UserData::Info()->Correct(answer);
  // Redraws the labels against the corrected holdings. With a card shown this is skipped, as it
  // would wipe that card's price.
  if (id.empty()) ShowCost({});
  told = true;
  // Once a wash was reported open, it stays open for this panel whatever later answers say.
  isClear |= answer["WashState"].integer() == 1;
  clearBtnState();
  for (std::size_t i = 0; i < labelIconArr.size(); ++i) {
    const Json prop = answer["Props"][i];
    // A Cnt of 3 and a Num of 5 read "3/5". A place without an item shows "0".
    labelIconArr[i]->text = prop ? prop["Cnt"].text() + "/" + prop["Num"].text() : "0";
    if (prop) Common::LoadPropImg(prop["PropId"].text(), textTureIconArr.at(i).get());
  }
}

Task<bool> SuperClearHalf::AskCards() {
  auto answer = co_await GameServer::Request(Operation("SelectCard"), {}, Asker::Player);
  if (!answer) co_return false;
  // The set is created only after a good answer, so its absence tells onSelectCard to ask again.
  // Ids are trimmed because they are later matched exactly.
  auto& ids = showUserCardId.emplace();
  for (Json card : answer["Cards"]) ids.emplace(Text::Trim(card["UserCardId"].text()));
  co_return true;
}

void SuperClearHalf::ShowTarget(const UserCardInfo& card) {
  if (!card || id != card.UserCardId()) ShowCost({});
  // Set before the button state is worked out and the cost is asked for, as both read it.
  id = card.UserCardId();
  clearBtnState();
  if (card) AskCost();
}

Task<> SuperClearHalf::AskCost() {
  const std::string asked = id;
  auto answer = co_await GameServer::Request(Operation("WashCost"), {{"UserCardId", asked}}, Asker::Player);
  if (answer && id == asked) ShowCost(answer.Data());
}

void SuperClearHalf::ShowCost(const Json& cost) {
  // No price differs from a price of zero: it makes Wash fetch one before anything is bought.
  price = cost ? std::optional(growth::Price::Of(cost)) : std::nullopt;
  m_labelGold->Show(cost["Coins"].integer(), &UserInfo::Coins);
  m_labelGen->Show(cost["Cash"].integer(), &UserInfo::Cash);
  m_labelClearTime->text = cost[*countKey].text("0");
}

void SuperClear::init() {
  for (SuperClearHalf* half : halves()) {
    half->AskDefault();
    half->AskCards();
  }
}

void SuperClear::ShowHalf(bool senior) {
  m_pobjStandard->object().Show(!senior);
  m_pobjHighOrder->object().Show(senior);
}

// Both washes have one target, and it is picked from the cards of the super wash.
Task<> SuperClear::onSelectCard() {
  // An empty set counts as an answer. The filter below dereferences the set, so it must exist
  // before the picker opens.
  if (!m_pobjStandard->showUserCardId && !co_await Ask(this, [this] { return m_pobjStandard->AskCards(); }))
    co_return;
  PickCard(m_SelectData, [panel = Ref<SuperClear>(this)](const std::string& id, bool decksOnly) {
    const CardData* base = growth::ListedCard(id, decksOnly).BaseCard();
    return base && !base->isContract() && panel->m_pobjStandard->showUserCardId->contains(id);
  });
}

void SuperClear::ShowChoice() {
  const UserCardInfo card = growth::OwnedCard(First(m_SelectData));
  m_target->Show(card);
  for (SuperClearHalf* half : halves()) {
    half->ShowTarget(card);
    // The first request may have failed or still be running, so picking a card tries again.
    if (card && !half->told) half->AskDefault();
  }
}

Task<> SuperClear::Wash(bool senior, Warning warning) {
  Once once(this, "wash");
  // The flag is the index: false is 0, the standard half, and true is 1, the senior one. The order
  // in halves() must stay so.
  SuperClearHalf& half = *halves()[senior];
  const std::string id = half.id;
  const UserCardInfo card = growth::OwnedCard(id);
  if (!half.isClear || !card.BaseCard()) co_return;
  if (!half.price) {
    co_await half.AskCost();
    // The price has only just arrived, so it needs the player's consent, and the target must still
    // be the same card.
    if (!half.price || half.id != id || !co_await growth::Price::IsAccepted()) co_return;
  }
  DebugLog::Log("current Card Id" + id);
  // Taken before `book` replaces the skill, for the warning and for the result window.
  const std::string skillOld = card.SkillNew(), skillName = NameOfSkill(skillOld);
  if (warning == Warning::OfLostSkill && !skillName.empty()) {
    const bool agreed =
        co_await AgreeCancelBox::Ask("superClearWashTips", {card.BaseCard()->CardName(), skillName});
    DebugLog::Log(agreed ? "click sure" : "click Cancel");
    if (!agreed) co_return;
  }
  const auto book = [id, price = *half.price](const GameServer::Response& done) {
    price.Book();
    const std::string skill = done["SkillNew"].text();
    // Without a new skill the card stays as it was, but the price is booked all the same.
    if (skill.empty()) return;
    UserData::ChangeCard(id, [&](UserCardInfo& washed) { washed.UpdateCard(skill, false); });
  };
  auto answer = co_await Act(this, half.Operation("Wash"), {{"UserCardId", id}}, book);
  if (!answer) co_return;
  // That price was for the wash just done; the next one may cost something else.
  half.price.reset();

  const auto showResult = [=, skillNew = answer["SkillNew"].text()] {
    // Looked up when the result is shown, not captured, so that the wash count is the one the
    // reloaded cards carry.
    const UserCardInfo washed = growth::OwnedCard(id);
    const int times = senior ? washed.SuperHighWashTime() : washed.SuperWashTime();
    OpenWindow(&StrengthenResult::InitEvolutionWashCard, id, {skillNew, "S", skillOld, times}, false);
  };
  Reveal(card, [this, showResult] {
    for (SuperClearHalf* each : halves()) each->AskDefault();
    for (SuperClearHalf* each : halves()) each->AskCost();
    WhenCardsHaveCome(showResult);
  });
}

void SuperClear::Explain(bool senior) {
  UISystem::CreateMessageBox(*halves()[senior]->rules);
}
