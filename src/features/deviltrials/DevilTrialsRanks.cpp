/*
 * Fills two windows from the server: the ranking of the trials and the awards for its places.
 * Opening either sends its request, and the answer's array gives the length of the list and the
 * contents of its rows. An award row also remembers the card it holds, so that a click can show
 * the details.
 */
#include "features/deviltrials/DevilTrialsRanks.h"

#include "features/deviltrials/DevilTrialsInterface.h"
#include "ui/framework/AskToOpen.h"
#include "ui/kit/common/Common.h"
#include "ui/kit/details/CardRuneDetailsWindow.h"
#include "ui/kit/navigation/OpenWindow.h"
#include "ui/kit/rewards/AwardTypes.h"

using enum award::Type;

static const AwardForm kAwards{
    .type = "type",
    .amount = "value",
    .id = "id",
    .count = "num",
    .shown = {kCoins, kDiamonds, kTickets, kCard, kChips, kItem, kTrialCoins, kContractTickets},
    .countText = "x {}",
    .anyCard = true};

void DevilTrialsRankingElement::SetRank(const Json& entry) {
  Show(entry, {.score = "HP"});
  m_layer->Format({entry["Layer"].text()});
}

void DevilTrialsRanks::OnLoad(Navigation& navigation) {
  navigation.startLoading = navigation.transparent = true;
  m_title->Format({Common::FillByKey(deviltrials::Title())});
  NetSGetRanks();
}

Task<> DevilTrialsRanks::NetSGetRanks() {
  const auto answer =
      co_await AskToOpen(this, deviltrials::Operation("Rank"), {{"StartRank", 0}, {"Amount", 10}});
  const Json ranks = answer["Ranks"];
  // The row filler holds its own copy of the ranks, as it may be called after this coroutine has
  // ended.
  lc->Init(static_cast<int>(ranks.size()),
           [ranks](DevilTrialsRankingElement& row, int index) { row.SetRank(ranks[index]); });
}

void DevilTrialsRanks::OnAwards() {
  OpenWindow<RankDevilTrialsAwards>();
}

void RankDevilTrialsAwardTarget::Init(const Json& entry) {
  ShowPlaces(entry["range"]);
  ShowAwards(entry, kAwards);
  m_single->m_reward->btn->Hide();
  m_bIsChip = entry["type"].text() == kChips;
  // Set at each filling, so that a row which held a card and now holds coins has an empty id and
  // ignores the click.
  m_strID = m_bIsChip || entry["type"].text() == kCard ? entry["id"].text() : "";
}

Task<> RankDevilTrialsAwardTarget::OnClickTex() {
  // Fragments open the same window as the card, which is then told that it shows a fragment.
  if (!m_strID.empty()) (co_await CardRuneDetailsWindow::ShowBaseCard(m_strID))->SetFragment(m_bIsChip);
}

void RankDevilTrialsAwards::OnLoad(Navigation& navigation) {
  navigation.startLoading = navigation.transparent = true;
  m_title->Format({Common::FillByKey(deviltrials::Title())});
  Fill();
}

Task<> RankDevilTrialsAwards::Fill() {
  const auto answer = co_await AskToOpen(this, deviltrials::Operation("RankAward"));
  m_labelRank->text = answer["UserRank"].text();
  const Json awards = answer["RankAward"];
  m_Cycle->Init(static_cast<int>(awards.size()),
                [awards](RankDevilTrialsAwardTarget& row, int index) { row.Init(awards[index]); });
}
