/*
 * Shows and edits the season's attack and defence decks. The two tab rows set selectedCardType and
 * selectedTeamIndex, which together name the deck in decks_ that is drawn, edited and saved.
 * Changes are booked in decks_ only once the server has accepted them, and the window is then
 * drawn again from there.
 */
#include "features/arena/season/RankBattleSeasonCardGroup.h"

#include "data/player/UserData.h"
#include "features/contracts/Offers.h"
#include "net/Ask.h"
#include "ui/framework/AskToOpen.h"
#include "ui/kit/boxes/CommonRole.h"
#include "ui/kit/navigation/OpenWindow.h"

namespace {

using Decks = arena::SeasonDecks;
constexpr int kCardSlots = 10, kRuneSlots = 4, kRules = 10;
constexpr const char* kSettings = "seasonArena.php?do=SetUserGroup";

}  // namespace

void RankBattleSeasonCardGroup::OnLoad(Navigation& navigation) {
  navigation.startLoading = true;
  Load();
}

// Asks for the cards and runes only where they are not there yet, and gives up at the first
// failure. The decks come last, because they are drawn as soon as they are known.
Task<> RankBattleSeasonCardGroup::Load() {
  // The cards and runes of these decks are looked up in the whole collection: no usual deck need hold them.
  if (!UserData::Cards() && !co_await UserData::RequestUserCards(Asker::Player))
    co_return UISystem::OnWindowLoadFailedAndBackward(this);
  if (!UserData::Runes() && !co_await UserData::RequestUserRunes(Asker::Player))
    co_return UISystem::OnWindowLoadFailedAndBackward(this);
  decks_ = Decks((co_await AskToOpen(this, "seasonArena.php?do=GetUserGroupInfo")).Data());
  ShowCurrentCardGroup();
}

// Returns to this window first if others lie above it, then loads the decks again and tells the
// season's home to refresh.
void RankBattleSeasonCardGroup::LoadAnew() {
  if (!isTopWindow()) UISystem::BackwardTo(kPath);
  Load();
  OnRefreshRankSeasionMain();
}

void RankBattleSeasonCardGroup::OnKind(int tab) {
  selectedCardType = static_cast<Decks::Kind>(tab);
  // If Choose reports no change of team, the deck is drawn here, as the kind may be another one.
  if (!teams->Choose(0)) ShowCurrentCardGroup();
}

void RankBattleSeasonCardGroup::OnTeam(int tab) {
  // Tabs count from 0 and teams from 1, as in the server's keys; SeasonDecks::At takes the one off
  // again.
  selectedTeamIndex = tab + 1;
  ShowCurrentCardGroup();
}

void RankBattleSeasonCardGroup::ShowCurrentCardGroup() {
  ShowSettings();
  const DeckSource deck = Source();
  // The old cards are taken out before those of the chosen deck go in.
  m_UICardGroupMain->cleanEquipCards();
  m_UICardGroupMain->setMaxEquipNum(kCardSlots, 0);
  for (const std::string& id : deck.Cards()) m_UICardGroupMain->EquipCard(id);
  m_UIRunePlaceMain->setMaxEquipNum(kRuneSlots);
  for (const std::string& id : deck.Runes()) m_UIRunePlaceMain->EquipRune(id);
}

void RankBattleSeasonCardGroup::ShowSettings() {
  m_IsOnAtk->object().Show(selectedCardType == Decks::kAttack);
  // Ticked only while the default attack deck is the one on show.
  m_IsOnAtk->checked = decks_.defaultAttack == selectedTeamIndex;
  m_IsOnDefOrder->object().Show(selectedCardType == Decks::kDefence);
  m_IsOnDefOrder->checked = decks_.fixedOrder;
}

// Also called when ShowSettings sets the tick boxes. Then nothing has changed, and nothing is sent.
Task<> RankBattleSeasonCardGroup::SetAsAttackCardGroup(bool ticked) {
  // Kept in a local, as another team may be chosen while the request is out.
  const int number = selectedTeamIndex;
  if (ticked == (decks_.defaultAttack == number)) co_return;
  // The default can only be moved, not removed. With deck 1 as default, ticking deck 2 sends 2;
  // unticking deck 1 sends nothing, and ShowSettings sets the tick again.
  if (ticked && co_await Act(this, kSettings, {{"DefaultAtk", number}})) decks_.defaultAttack = number;
  ShowSettings();
}

Task<> RankBattleSeasonCardGroup::SetAsFixedOrderCardGroup(bool ticked) {
  if (ticked == decks_.fixedOrder) co_return;
  // If the request fails, fixedOrder keeps its value and ShowSettings puts the box back to it.
  if (co_await Act(this, kSettings, {{"DefaultDefOrder", ticked ? 1 : 0}})) decks_.fixedOrder = ticked;
  ShowSettings();
}

// Built anew at each call from the current selection. For a defence deck it names the cards held
// by the other two, and the editor gets EditorCardGroupAndRefresh as its way to save.
DeckSource RankBattleSeasonCardGroup::Source() {
  const Decks::Deck& deck = decks_.At(selectedCardType, selectedTeamIndex);
  return DeckSource::Special(DeckSource::kRankSeason, selectedCardType, deck.cards,
                             decks_.Reserved(selectedCardType, selectedTeamIndex), deck.runes,
                             {this, &RankBattleSeasonCardGroup::EditorCardGroupAndRefresh});
}

void RankBattleSeasonCardGroup::OnBtnEditCard() {
  OpenWindow(&UICardsRunesSet::Init, true, Source());
}
void RankBattleSeasonCardGroup::OnBtnEditRune() {
  OpenWindow(&UICardsRunesSet::Init, false, Source());
}
void RankBattleSeasonCardGroup::OnEditContract() {
  OpenWindow(&ContractInterface::Edit, Source());
}

Task<> RankBattleSeasonCardGroup::EditorCardGroupAndRefresh(std::string cards, std::string runes,
                                                            Callback<> done) {
  const bool defence = selectedCardType == Decks::kDefence;
  // The deck is picked before the request, so the answer is booked to the deck that was sent even
  // if another tab is chosen meanwhile. The reference leads into a fixed array inside decks_ and
  // stays valid when decks_ is assigned anew.
  Decks::Deck& deck = decks_.At(selectedCardType, selectedTeamIndex);
  Form form{{"GroupId", selectedTeamIndex},
            {"GroupName", defence ? "DEFUserCardIds" : "ATKUserCardIds"},
            {"Cards", cards},
            {"Runes", runes}};
  if (!co_await Act(this,
                    defence ? "seasonArena.php?do=EditUserDefGroup" : "seasonArena.php?do=EditUserAtkGroup",
                    std::move(form)))
    co_return;
  // Reached only after the server has agreed; otherwise the old deck stays and done is not called.
  deck = {cards, runes};
  ShowCurrentCardGroup();
  done();
  // The season's home shows the defending cards too, so it is asked to load again.
  OnRefreshRankSeasionMain();
}

Task<> RankBattleSeasonCardGroup::OnIntroduce() {
  return CommonRole::Show(kRules);
}
