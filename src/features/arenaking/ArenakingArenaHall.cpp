/*
 * Fills the hall from one answer of the server and leads on to the deck editor, the extra draws
 * and the opponents. EnterSelect stores the decks first, then shows the default one in the slots
 * and the standing in the labels; it runs again on a refresh, so changes made in a window above
 * appear on return. The deck in view is held as m_strNowGroupId together with m_bIsCreateNewGroud,
 * and the editor is opened from that pair.
 */
#include "features/arenaking/ArenakingArenaHall.h"

#include "data/player/UserCardGroups.h"
#include "data/player/UserData.h"
#include "data/player/UserInfo.h"
#include "features/arenaking/Mode.h"
#include "features/arenaking/UIArenakingEnterGame.h"
#include "features/arenaking/deck/UIArenakingConfigureCard.h"
#include "features/arenaking/draft/UIArenakingGetCard.h"
#include "features/arenaking/fights/GetOpponent.h"
#include "net/Ask.h"
#include "platform/values/Text.h"
#include "ui/kit/boxes/GeneralBoxes.h"
#include "ui/kit/common/Common.h"
#include "ui/kit/navigation/OpenWindow.h"

namespace {

constexpr std::string_view g_szCardGroupTxtKey[] = {"第一卡组", "第二卡组", "第三卡组", "第四卡组"};
constexpr int kNoFurtherSlot = 100;  // as the level that opens the next one

// Empty when no stored deck has the id; setEquipCardsRunes then treats the deck as one still to be
// made.
Known<UserCardGroup> Deck(std::string_view id) {
  return UserData::ArenaKingCardGroup()->GetUserCardGroup(id);
}

}  // namespace

void ArenakingArenaHall::OnLoad(Navigation& navigation) {
  navigation.startLoading = true;
  m_UICardMain->onClick = {this, [this](const std::string& id) { ShowSlot(true, id); }};
  m_UIRuneMain->onClick = {this, [this](const std::string& id) { ShowSlot(false, id); }};
  EnterSelect();
}

Task<> ArenakingArenaHall::EnterSelect() {
  // A failure throws out of AskOrGoBack, so the lines below can rely on an answer.
  const auto answer = co_await arenaking::AskOrGoBack(*this, "arenaking.php?do=EnterArenaHall");
  // The decks must be stored before setEquipCardsRunes, which looks them up by id.
  UserData::setArenakingCardGroup(answer["DefaultGroupId"].text(), answer["Groups"]);
  m_strNowGroupId = UserData::Info()->DefaultGroup();
  setEquipCardsRunes(m_strNowGroupId);
  setUserFightInfo(answer["UserFightInfo"]);
}

void ArenakingArenaHall::setEquipCardsRunes(const std::string& deckId) {
  // The slots are emptied before the lookup, so a deck that does not exist leaves them bare
  // instead of showing the one before.
  m_UICardMain->cleanEquipCards();
  m_UIRuneMain->cleanEquipRunes();
  m_UICardMain->setMaxEquipNum(arenaking::kDeckCards, kNoFurtherSlot);
  m_UIRuneMain->setMaxEquipNum(arenaking::kDeckRunes, kNoFurtherSlot);
  const auto deck = Deck(deckId);
  m_bIsCreateNewGroud = !deck;
  if (!deck) return;
  for (const std::string& id : deck->GetUserCardIDs(false)) m_UICardMain->EquipCard(id);
  for (const std::string& id : deck->GetUserRuneIDs()) m_UIRuneMain->EquipRune(id);
}

void ArenakingArenaHall::setUserFightInfo(const Json& fightInfo) {
  m_SLabelGetCardNum->Format({fightInfo["ExtraCount"].text()});
  m_SLabelRank->Format({Common::FillByKey(arenaking::ZoneName(fightInfo["WarZone"].integer()))});
  // Kept for the question in OnResetGroup, which names this price.
  m_nResetGroupCash = fightInfo["ResetCash"].integer();
  ShowStanding(fightInfo);
}

void ArenakingArenaHall::ShowSlot(bool isCard, const std::string& id) {
  arenaking::OfferDetails(isCard, id, CardRuneDetailsOptions::ButtonType::ConfigureDeck,
                          {this, [this, isCard] { showCardsRunesSet(isCard); }});
}

void ArenakingArenaHall::showCardsRunesSet(bool editCards) {
  // m_strNowGroupId still holds the former deck while an unmade one is in view, so the flag
  // decides and the editor gets an empty id.
  OpenWindow(&UIArenakingConfigureCard::Init, editCards, m_bIsCreateNewGroud ? "" : m_strNowGroupId, true);
}

void ArenakingArenaHall::OnGetCard() {
  OpenWindow(&UIArenakingGetCard::Init, m_UserFightInfoData, true);
}

Task<> ArenakingArenaHall::OnChooseGroup() {
  const std::vector<std::string> ids = UserData::ArenaKingCardGroup()->GetUserCardGroupIDs();
  std::vector<SelectGroup::Entry> entries;
  // entries.size() is the index of the entry about to be added. With two decks, the first two
  // names get their ids and the last two get 0.
  for (std::string_view name : g_szCardGroupTxtKey)
    entries.push_back({name, entries.size() < ids.size() ? Text::IntOr(ids[entries.size()]) : 0});
  const int shown = m_bIsCreateNewGroud ? 0 : Text::IntOr(UserData::Info()->DefaultGroup());
  OnClickCardGroupChg(co_await SelectGroup::Choose(entries, shown));
}

Task<> ArenakingArenaHall::OnClickCardGroupChg(int id) {
  const std::string deckId = std::to_string(id);
  // Without a stored deck there is nothing to switch to on the server: the slots are cleared and
  // m_strNowGroupId stays as it was.
  if (!Deck(deckId)) co_return setEquipCardsRunes({});
  const auto book = [deckId] { UserData::ArenaKingCardGroup()->DefaultGroup = deckId; };
  // If the switch fails, the deck in view and m_strNowGroupId remain unchanged.
  if (!co_await Act(this, "arenaking.php?do=SwitchGroup", {{"GroupId", id}}, book)) co_return;
  m_strNowGroupId = deckId;
  setEquipCardsRunes(deckId);
}

Task<> ArenakingArenaHall::OnGetOpponent() {
  // Looks at the default deck, not at the slots, which may be showing a deck that is yet to be
  // made.
  const auto deck = Deck(UserData::Info()->DefaultGroup());
  if (deck && deck->HaveNullSkillNew() && !co_await AgreeCancelBox::Ask("pvpNoDeploySkillTips")) co_return;
  OpenWindow<GetOpponent>();
}

Task<> ArenakingArenaHall::OnResetGroup() {
  if (!co_await AgreeCancelBox::Ask("arenakingresetgroup")) co_return;
  if (!co_await AgreeCancelBox::Ask("resetGroup", {std::to_string(m_nResetGroupCash)})) co_return;
  const auto book = [] {
    // Set before this window closes, since the entry window beneath reads it on return and then
    // asks for the stage again instead of going back.
    UIArenakingEnterGame::m_bUpdateSchedule = true;
    UserData::RequestUserInfo();  // for the cash
  };
  if (co_await Act(this, "arenaking.php?do=ResetCard", {}, book)) OnClickClose();
}
