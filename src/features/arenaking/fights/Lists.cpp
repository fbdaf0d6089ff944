/*
 * Loads and shows the lists of ranks, awards, battles and revenge. ListWindow turns an answer into
 * rows through ShowRow, ZoneRanking adds the zone's name and emblem, and the windows below choose
 * the operation and its form. The award list stands apart and creates its lines itself. Two zones
 * are kept: m_iwarzone is the one on show, and ownZone_ is the player's, which survives a look at
 * other zones.
 */
#include "features/arenaking/fights/Lists.h"

#include "data/player/UserData.h"
#include "features/arenaking/Mode.h"
#include "features/arenaking/fights/ArenakingAllWarZone.h"
#include "features/arenaking/fights/Rows.h"
#include "features/arenaking/fights/Spoils.h"
#include "net/Ask.h"
#include "ui/framework/AskToOpen.h"
#include "ui/kit/navigation/OpenWindow.h"
#include "ui/kit/rewards/BonusShow.h"

namespace {

constexpr int kRanks = 150;

}  // namespace

namespace arenaking {

Task<GameServer::Response> ListWindow::Load(std::string operation, Form form) {
  // The first request decides whether the window opens; once it is initialised, a plain Ask is
  // enough.
  auto asking = inited() ? Ask(this, operation, form) : AskToOpen(this, operation, form);
  auto answer = co_await asking;
  // The exception also ends the tasks awaiting this one, so Fill and Rank can use the answer
  // without a check.
  if (!answer) throw Cancelled();
  co_return answer;
}

Task<> ListWindow::Fill(std::string operation) {
  ShowRows((co_await Load(std::move(operation))).Data());
}

void ListWindow::ShowRows(const Json& records) {
  m_DynamisObj->Init(records, [this](Object& row, const Json& record) { ShowRow(row, record); });
}

void ListWindow::OnRankAwards() {
  OpenWindow<ArenakingRankAwards>();
}

void ListWindow::OnWarLog() {
  OpenWindow<ArenakingFightRecord>();
}

void ZoneRanking::ShowZone(int zone) {
  m_iwarzone = zone;
  m_warZone->stringID = ZoneName(zone);
  m_sprWarZone->sprite = ZoneEmblem(zone);
}

Task<> ZoneRanking::Rank(int zone, std::string operation, Form form) {
  const auto answer = co_await Load(std::move(operation), std::move(form));
  // The zone is set before the rows, because ArenakingRank::ShowRow measures each player's move
  // from m_iwarzone. It is set only after the answer, so a failed request leaves the old title
  // above the old rows.
  ShowZone(zone);
  ShowRows(answer["Ranks"]);
}

}  // namespace arenaking

void ArenakingRank::Init(int zone, bool own) {
  // Another zone leaves ownZone_ alone, so NetSGetMyRanks can still lead back to the player's.
  if (!own) return RankZone(zone);
  ownZone_ = zone;
  Rank(zone, "arenaking.php?do=MyWarZoneRank", {{"Amount", kRanks}});
}

void ArenakingRank::RankZone(int zone) {
  Rank(zone, "arenaking.php?do=WarZoneRank", {{"Amount", kRanks}, {"ZoneId", zone}, {"StartRank", 1}});
}

void ArenakingRank::NetSGetMyRanks() {
  Rank(ownZone_, "arenaking.php?do=GetMyRank", {{"Amount", kRanks}});
}

void ArenakingRank::ShowRow(Object& row, const Json& record) {
  row.Get<ArenakingRankItem>()->Init(m_iwarzone, record);
}

void ArenakingRank::OnAllWarZone() {
  if (auto* zones = OpenWindow<ArenakingAllWarZone>()) zones->Init(m_iwarzone, ownZone_);
}

void ArenakingRankAwards::OnLoad(Navigation& navigation) {
  navigation.startLoading = navigation.transparent = true;
  NetSGetRankAwards();
}

Task<> ArenakingRankAwards::NetSGetRankAwards() {
  const auto answer = co_await AskToOpen(this, "arenaking.php?do=WarZoneReward", {{"Amount", 10}});
  int lines = 0;
  const auto add = [&](int zone, const std::string& range, const Json& award) {
    auto& line = m_objAwardElement->Create<ArenakingRankAwardsItem>(&m_Rankparent->object());
    // Padding to three digits keeps the order of the names equal to that of the lines: 002 comes
    // before 010.
    line.object().SetName(fmt::format("{:03}", lines++));
    line.Init(zone, range, award);
  };
  if (answer["RankReward"].isArray()) {
    for (Json entry : answer["RankReward"])
      add(arenaking::kTopZone, entry["min"].text() + "~" + entry["max"].text(), entry["award"]);
  }
  const Json zones = answer["WarZoneReward"];  // a list from zone 1 on, or an object by their numbers
  // The highest zone comes first. Zone 3 is entry 2 of a list or the key "3" of an object, and
  // each award in it gets a line of its own.
  for (int zone = arenaking::kTopZone; zone >= 1; --zone) {
    for (Json award : zones.isArray() ? zones[zone - 1] : zones[std::to_string(zone)]) add(zone, {}, award);
  }
}

void ArenakingFightRecord::OnLoad(Navigation& navigation) {
  ListWindow::OnLoad(navigation);
  Fill("arenaking.php?do=BattleLog");
}

void ArenakingRevengeList::OnLoad(Navigation& navigation) {
  ListWindow::OnLoad(navigation);
  NetSRevengeList();
}

// Without it the list closes: whom he has beaten he would fight once more.
Task<> ArenakingRevengeList::NetSRevengeList() {
  ShowRows((co_await AskToOpen(this, "arenaking.php?do=RevengeList")).Data());
}

Task<> ArenakingRevengeList::NetSRevenge(std::string opponent) {
  if (opponent.empty()) co_return;
  const battle::End end = co_await battle::Fight(&BattleGroundBase::StartFightRevengeBattle, opponent);
  if (!end.result) co_return;
  if (arenaking::BookSpoils(end)) {
    // The thieves are requested even if another window is on top by then; only the closing depends
    // on that.
    BonusShow::Show({this, [this](int) {
                       UserData::RequestThieves();
                       if (isTopWindow()) OnClickClose();
                     }});
  }
  // Runs after each battle with a result, with or without spoils, and does not wait for the bonus
  // to be closed.
  NetSRevengeList();
}
