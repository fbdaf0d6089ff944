/*
 * Fills the windows for mission awards, the ranking and the awards for a rank. Mission awards come
 * from what the controller already holds, while the other two windows ask the server when they
 * load. The ranking stores the player's own rank in the controller and the rank award window reads
 * it from there, so that window shows the rank from the last ranking received.
 */
#include "features/hunts/explorers/ExplorersLists.h"

#include "features/events/Offers.h"
#include "ui/framework/AskToOpen.h"
#include "ui/kit/lists/FillGrid.h"
#include "ui/kit/navigation/OpenWindow.h"
#include "ui/kit/rewards/AwardTypes.h"
#include "ui/kit/rows/RangeAwardRow.h"
#include "ui/kit/rows/RankRow.h"

namespace {

using enum award::Type;

const AwardForm kRankAwards{
    .shown = {kCoins, kDiamonds, kTickets, kCard, kRune, kChips, kItem, kTrialCoins, kDragonGlass},
    .kinds = {{11, 0, "ui_warehouse_Type_6", "", "", "Imgs/props/ICON12"},
              {13, 0, "ui_warehouse_Type_11", "", "", "UIAtlas/strengthen/Hero/longjin_icon"}},
    .countText = "x {}",
    .anyCard = true};

// Copies no more than the limit and doesn't pad: with a limit of 4, a list of 7 gives 4 entries
// and a list of 2 gives 2.
std::vector<Json> FirstOf(const Json& list, std::size_t most) {
  std::vector<Json> first;
  for (std::size_t i = 0; i < std::min(list.size(), most); ++i) first.push_back(list[i]);
  return first;
}

}  // namespace

void ExplorersAwardItem::Init(const explorers::MissionAward* award) {
  constexpr std::size_t kMostFirst = 4, kMostRepeated = 5;
  m_labTitle->stringID = "ExplorersAward_" + award->ID;
  FillGrid(m_gridFirst, m_firstCell, FirstOf(award->FirstAward, kMostFirst),
           [&](Object& cell, const Json& record) {
             cell.GetBelow<CardAwardPrefab>()->Init(record);
             // firstStatus is true while the award is still to be won, so the mark shows once it
             // has turned false.
             cell.Descendant("Get")->Show(!award->firstStatus);
           });
  FillGrid(m_gridRepeat, m_repeatCell, FirstOf(award->RepeatAward, kMostRepeated), &CardAwardPrefab::Init);
}

void ExplorersAward::OnLoad(Navigation&) {
  std::vector<const explorers::MissionAward*> awards;
  // The map is sorted by id, so the rows are listed in mission order. The pointers lead to the
  // controller's own records, which saves copying them.
  for (const auto& [id, award] : ExplorersController::Instance().GetAwardDic()) awards.push_back(&award);
  FillGrid(m_gridMissions, m_row, awards, &ExplorersAwardItem::Init);
}

void ExplorersRanking::OnLoad(Navigation& navigation) {
  navigation.startLoading = true;
  OnGetRank();
}

Task<> ExplorersRanking::NetSGetRanks(bool aroundMe) {
  const auto answer = co_await AskToShow(this, "SecretLand.php?do=RankList",
                                         {{"UserRank", aroundMe ? 1 : 0}, {"Amount", 10}});
  // Without an answer the list and CurrentRank stay as they were.
  if (!answer) co_return;
  m_list->Init(answer.Data(), [](RankRow& row, const Json& entry) { row.Show(entry, {.uid = ""}); });
  m_list->ResetPosition();
  ExplorersController::Instance().CurrentRank = answer["UserRank"].text();
}

void ExplorersRanking::OnAward() {
  OpenWindow<ExplorersRankAward>();
}

void ExplorersRankAward::OnLoad(Navigation& navigation) {
  navigation.startLoading = true;
  NetGetAward();
}

Task<> ExplorersRankAward::NetGetAward() {
  const auto answer = co_await AskToOpen(this, "SecretLand.php?do=RankAward");
  m_list->Init(answer.Data(), [](RangeAwardRow& row, const Json& entry) {
    row.m_labRange->text = entry["Rank"].text();
    row.ShowAwards(entry, kRankAwards);
  });
  m_labRank->text = ExplorersController::Instance().CurrentRank;
}
