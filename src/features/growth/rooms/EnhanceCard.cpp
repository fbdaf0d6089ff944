/*
 * Keeps the force record of the picked card and sells its next level. ShowChoice asks the server
 * for the record, AskRecord stores it in `cardMessage`, and OnTab draws the attack or HP half of
 * it, as the chosen tab says. An upgrade makes that record outdated, and the step after the reveal
 * calls ShowChoice again to fetch the next one. `shownId_` ties the record to its card across all
 * these waits.
 */
#include "features/growth/rooms/EnhanceCard.h"

#include "data/player/UserData.h"
#include "data/player/UserInfo.h"
#include "data/static/CardData.h"
#include "data/static/PropDataBase.h"
#include "features/growth/result/Lookups.h"
#include "features/growth/result/StrengthenResult.h"
#include "features/growth/rooms/RoomRules.h"
#include "net/Ask.h"
#include "platform/values/Numbers.h"
#include "ui/kit/boxes/GeneralBoxes.h"
#include "ui/kit/navigation/OpenWindow.h"

void EnhanceCard::init() {
  PropDataBase::Instance().checkNetGetProps();
  AskForces();
}

Task<bool> EnhanceCard::AskForces() {
  auto answer = co_await GameServer::Request("force.php?do=GetForces", {}, Asker::Player);
  if (answer) enHanceCadCfg = answer.Data();
  co_return answer.Success();
}

Task<> EnhanceCard::onSelectCard() {
  // The request from `init` may have failed or still be on its way. Without the list the filter
  // below would let no card through, so it is asked for again here.
  if (!enHanceCadCfg && !co_await Ask(this, [this] { return AskForces(); })) co_return;
  PickCard(m_SelectData, [panel = Ref<EnhanceCard>(this)](const std::string& id, bool decksOnly) {
    const UserCardInfo card = growth::ListedCard(id, decksOnly);
    return growth::IsFullyGrown(card) && panel->enHanceCadCfg.has(card.CardId());
  });
}

void EnhanceCard::ShowChoice() {
  const UserCardInfo card = growth::OwnedCard(First(m_SelectData));
  m_target->Show(card);
  // Another card empties the record, so the old card's values are not drawn under the new one. The
  // same card keeps its record on screen until the new one arrives.
  if (std::exchange(shownId_, card.UserCardId()) != card.UserCardId()) cardMessage = {};
  card ? void(AskRecord(shownId_)) : void(m_tabs->Choose(0));
  OnTab();
}

Task<> EnhanceCard::AskRecord(std::string id) {
  auto answer =
      co_await GameServer::Request("force.php?do=GetUserCardForce", {{"userCardId", id}}, Asker::Player);
  // The player may have picked another card during the wait; a late record for the earlier one is
  // dropped.
  if (!answer || id != shownId_) co_return;
  cardMessage = answer.Data();
  UserData::Info()->Correct(answer);
  outdated_ = false;
  OnTab();
}

std::string EnhanceCard::Value(std::string_view when) const {
  const UserCardInfo card = growth::OwnedCard(shownId_);
  const CardData* base = card.BaseCard();
  // The card's own value at its level plus the force bonus: 500 and a "CurAtk" of 30 give "530".
  // Without a record the label stays empty.
  if (!base || !Force()) return "";
  return std::to_string(
      SaturatedSum(growth::Nearest(IsAtk() ? base->AttackArray() : base->HpArray(), card.Level()),
                   Force()[fmt::format("{}{}", when, IsAtk() ? "Atk" : "Hp")].integer()));
}

void EnhanceCard::OnTab() {
  const Json force = Force();
  const bool highest = force["CurLv"].integer() >= StrengthenResult::kHighestForce;
  m_labLevel->text = force ? "Lv." + force["CurLv"].text() : "";
  m_labNextLevel->text = force ? "Lv." + force["NextLv"].text() : "";
  m_labValue->text = Value("Cur");
  m_labNextValue->text = Value("Next");
  m_next->Show(!highest);
  m_highest->Show(highest);
  m_btnUpgrade->Show(force && !highest);
  const growth::Price price = growth::Price::Of(force);
  m_coinGroup->Show(price.coins > 0);
  m_stoneGroup->Show(price.cash > 0);
  price.Show(*m_labCoins, *m_labCash, m_materials);
}

Task<> EnhanceCard::OnClickUpgrade() {
  const UserCardInfo card = growth::OwnedCard(shownId_);
  if (!card) co_return co_await AlphaBox::Tell("没有强化目标");
  // Still set when the record after the last purchase did not come. It is fetched now, and since
  // its price is new to the player, that has to be accepted before anything is paid.
  if (outdated_) {
    co_await AskRecord(shownId_);
    if (outdated_ || !co_await growth::Price::IsAccepted()) co_return;
  }
  const bool isAtk = IsAtk();
  // Copied before the request, because the tab, the choice and the record can all change before
  // the result is shown.
  const std::string id = shownId_, before = Value("Cur"), after = Value("Next");
  auto answer =
      co_await AskAndReload("force.php?do=UpgradeCardForce", {{"userCardId", id}, {"type", isAtk ? 0 : 1}},
                            growth::Price::Of(Force()));
  if (!answer) co_return;
  outdated_ = true;
  const int level = Narrow(answer["Level"].integer());
  // ShowChoice goes first, so the panel already asks for the next record while the result is open.
  // One purchase is one level: an answer of 4 is shown as 3 to 4.
  Reveal(card, [=, this] {
    ShowChoice();
    OpenWindow(&StrengthenResult::InitEnhanceCard, id, isAtk, before, after, level - 1, level);
  });
}

void EnhanceCard::OnClickRule() {
  UISystem::CreateMessageBox("GUI/StrengthenRoom/EnhanceRule");
}
