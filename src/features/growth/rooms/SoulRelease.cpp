/*
 * Runs two purchases side by side, soul fetters and the grace of a camp, each on a half with its
 * own target, record and price. A picked card passes from ShowChoice to ShowTarget, which asks the
 * server for that card's record and lets the half's own method display it. `isSoulSworn` decides
 * which half a choice belongs to. Buying depends on `priced`, which is set when a record arrives
 * and cleared once it has been spent, so each further purchase needs a fresh record.
 */
#include "features/growth/rooms/SoulRelease.h"

#include "data/player/UserData.h"
#include "data/static/CardDataBase.h"
#include "features/album/Offers.h"
#include "features/growth/result/Lookups.h"
#include "features/growth/result/StrengthenResult.h"
#include "features/growth/rooms/RoomRules.h"
#include "net/Ask.h"
#include "platform/values/Text.h"
#include "ui/kit/boxes/GeneralBoxes.h"
#include "ui/kit/lists/FillGrid.h"
#include "ui/kit/navigation/OpenWindow.h"

namespace {

void ShowFetter(const std::string& id, const Json& record) {
  const Json next = record["AtkHpInfo"];
  OpenWindow(&StrengthenResult::SoulSwornCard, id, next["AddAtk"].integer(), next["AddHp"].integer(),
             record["Attack"].integer(), record["HP"].integer());
}

}  // namespace

Task<> SoulRelease::AskHoldings() {
  const auto answer = co_await GameServer::Request("SoulFetters.php?do=GetSoulFettersCfg");
  if (answer) UserData::Info()->Correct(answer);
}

// Neither request is awaited. Only the first one's answer is read here, to correct the player's
// holdings.
void SoulRelease::init() {
  AskHoldings();
  GameServer::Request("GodGrace.php?do=GetGodGraceCfg");
}

void SoulRelease::CleanView() {
  m_SelectGodElementData.m_strIDs.clear();
  // ShowChoice reaches only the half in front, so the other one is emptied here.
  ShowTarget(!isSoulSworn, "");
  GrowthPanel::CleanView();
}

void SoulRelease::ShowHalf(bool soul) {
  // ShowChoice and CleanView read this flag later, so it has to change together with what is
  // visible.
  isSoulSworn = soul;
  m_soul->object().Show(soul);
  m_grace->object().Show(!soul);
}

void SoulRelease::Pick(SelectElementData& record, int soulMark) {
  // The marks 1 and 2 passed by the two handlers divide the cards, so none is offered to both
  // halves.
  PickCard(record, [soulMark](const std::string& id, bool decksOnly) {
    const UserCardInfo card = growth::ListedCard(id, decksOnly);
    return growth::IsFullyGrown(card) && card.SoulMark() == soulMark;
  });
}

void SoulRelease::ShowChoice() {
  ShowTarget(isSoulSworn, First(isSoulSworn ? m_SelectData : m_SelectGodElementData));
}

// The id is taken by value because callers pass `m_soul->id`, which this coroutine overwrites and
// still needs after its waits.
Task<> SoulRelease::ShowTarget(bool soul, std::string id) {
  SoulReleaseHalf& half = soul ? *m_soul : *m_grace;
  const auto showRecord = soul ? &SoulRelease::ShowSoulRecord : &SoulRelease::ShowGraceRecord;
  const UserCardInfo card = growth::OwnedCard(id);
  half.m_target->Show(card);
  // Only another card, or none, blanks the half. The same card asked for again keeps its old
  // record on display until the new one comes.
  if (!card || half.id != id) {
    half.id = card.UserCardId();
    half.record = {};
    half.priced = false;
    (this->*showRecord)();
  }
  if (!card || (!soul && !co_await decks::NeedCamps(this))) co_return;
  auto answer = co_await GameServer::Request(
      soul ? "SoulFetters.php?do=GetUserCardSoulFetters" : "GodGrace.php?do=GetUserCardGodGrace",
      {{"userCardId", id}}, Asker::Player);
  // The player may have picked another card during the wait. A late answer is dropped, else one
  // card would stand beside the price of another.
  if (!answer || half.id != id) co_return;
  half.record = answer.Data();
  half.priced = true;
  (this->*showRecord)();
}

void SoulRelease::ShowCosts(SoulReleaseHalf& half, const Json& costs) {
  half.price = growth::Price::Of(costs);
  half.price.Show(*half.m_labCoins, *half.m_labCash, half.m_materials);
}

void SoulRelease::ShowSoulRecord() {
  const Json next = m_soul->record["AtkHpInfo"];
  ShowCosts(*m_soul, next);
  FillGrid(m_soul->m_grid, m_soul->m_item, next["RelationCards"], [](CardElement& item, const Json& entry) {
    // "52_1" gives card 52 and the flag "1". Without an underscore the flag is empty, and an id
    // unknown to the card table leaves the item cleared.
    const std::vector<std::string> parts = Text::Split(entry.text(), "_");  // its id, and whether it is owned
    const CardData* card = CardDataBase::Instance().GetCardForID(parts.empty() ? "" : parts[0]);
    item.Clear();
    if (card) {
      item.Init(*card);
      item.Active(*card);
    }
    item.HaveCard(parts.size() > 1 ? parts[1] : "");
  });
}

void SoulRelease::ShowGraceRecord() {
  const Json grace = m_grace->record["cardGraceInfo"];
  ShowCosts(*m_grace, grace);
  // Forgotten before the tabs are rebuilt, so a camp chosen for the former record cannot be bought
  // with the new one.
  m_graceFromGodItem = nullptr;
  FillGrid(m_grace->m_grid, m_grace->m_item, grace["Camps"],
           [this](GraceFromGodItem& tab, const Json& camp, int index) {
             tab.Init(camp.text(), {this, &SoulRelease::OnSelectTab}, std::to_string(index), index == 0);
           });
}

void SoulRelease::OnSelectTab(GraceFromGodItem* tab) {
  // Off comes before on, so a second click on the selected tab leaves it selected.
  if (m_graceFromGodItem) m_graceFromGodItem->OnSelectTab(false);
  m_graceFromGodItem = tab;
  tab->OnSelectTab(true);
}

Task<> SoulRelease::OnButtonPreview() {
  if (m_soul->id.empty()) co_return co_await AlphaBox::Tell("没有强化目标");
  // The record is missing while its request runs or after it failed. It is asked for once more,
  // and without it no preview opens.
  if (!m_soul->record) co_await ShowTarget(true, m_soul->id);
  if (m_soul->record) ShowFetter(m_soul->id, m_soul->record);
}

Task<> SoulRelease::OnClearON() {
  const UserCardInfo card = growth::OwnedCard(m_soul->id);
  if (!card) co_return co_await AlphaBox::Tell("没有强化目标");
  // This price was not on screen when the player clicked, so it must be accepted before the
  // purchase goes on.
  if (!m_soul->priced) {
    co_await ShowTarget(true, m_soul->id);
    if (!m_soul->priced || !co_await growth::Price::IsAccepted()) co_return;
  }
  if (!co_await AskAndReload("SoulFetters.php?do=UpgradeCardSoulFetters", {{"userCardId", m_soul->id}},
                             m_soul->price))
    co_return;
  m_soul->priced = false;
  // Id and record are copied, as the half may have moved on by then. The copy still holds the
  // gains that were just bought.
  Reveal(card, [id = m_soul->id, record = m_soul->record] { ShowFetter(id, record); });
}

Task<> SoulRelease::OnClearGodON() {
  Once once(this, "grace");
  const UserCardInfo card = growth::OwnedCard(m_grace->id);
  if (!card) co_return co_await AlphaBox::Tell("没有强化目标");
  if (!m_grace->priced) co_return ShowChoice();  // nobody buys at a price that was not shown
  if (!m_graceFromGodItem) co_return co_await AlphaBox::Tell("GracefromGod_NotSelectCamp");
  // Copied because the selected tab can change while the confirmation is open.
  const std::string id = card.UserCardId(), camp = m_graceFromGodItem->id,
                    name = m_graceFromGodItem->Campname;
  if (Text::Whole(camp) == card.GodGraceCamp())
    co_return co_await AlphaBox::Tell("GracefromGod_CampRepetition", {name});
  // Read before `book` puts the new camp on the card, since the result window names both.
  const std::string oldName = UserData::FindForID(std::to_string(card.GodGraceCamp())).Name();

  if (!co_await AgreeCancelBox::Ask("GracefromGod_SecondConfirmation", {name})) co_return;
  const auto book = [id, camp, price = m_grace->price] {
    price.Book();
    UserData::ChangeCard(id, [&](UserCardInfo& blessed) { growth::SetCamp(blessed, camp); });
  };
  if (!co_await Act(this, "GodGrace.php?do=UpgradeCardGodGrace", {{"userCardId", id}, {"Camp", camp}}, book))
    co_return;
  m_grace->priced = false;
  Reveal(card, [=, this] {
    WhenCardsHaveCome([=] { OpenWindow(&StrengthenResult::CardCamp, id, oldName, name); });
  });
}

void SoulRelease::OnClickRule() {
  UISystem::CreateMessageBox("GUI/StrengthenRoom/SoulSwornRule");
}
