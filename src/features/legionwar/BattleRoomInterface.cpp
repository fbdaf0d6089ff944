/*
 * Runs a battle room from joining to the result. Init seats both legions, counts down to the
 * battle, asks repeatedly for the computed fight and then plays it, while notices of arrivals and
 * departures change the benches until the fight is seated. Play advances the lanes cycle by cycle,
 * and each step moves fighters from a bench to a lane, between lanes, or out. Side 0 is the
 * attackers and side 1 the defenders throughout, in the benches, the lane sides and the JSON keys.
 */
#include "features/legionwar/BattleRoomInterface.h"

#include "core/AudioSystem.h"
#include "core/DebugLog.h"
#include "core/ResourceSystem.h"
#include "features/chat/Offers.h"
#include "features/legionwar/LegionsBattle.h"
#include "net/Ask.h"
#include "ui/framework/AskToOpen.h"
#include "ui/framework/OnTop.h"
#include "ui/framework/UISystem.h"
#include "ui/kit/common/Common.h"
#include "ui/kit/effects/PlayEffect.h"
#include "ui/kit/text/Verbatim.h"
#include "ui/kit/time/Duration.h"

using namespace legionwar;

// Indexed by side, so the order must match that of m_benches.
constexpr const char* kLegions[] = {"AttackLegion", "DefendLegion"};

// Skips whole rows, so that the last row, full or not, is in view while fighters gather. With 22
// waiting, the count rounds up to 25 and 25 - 20 = 5, so the first row is left out and three seats
// stay free. Below 20, or once the fight is seated, it starts at 0.
int LegionBench::FirstShown(int fighters, bool waiting) {
  return waiting && fighters >= kSeats ? (fighters + kPerRow - 1) / kPerRow * kPerRow - kSeats : 0;
}

// Builds the seats once, hidden, and RefreshPlayers reuses them. Columns run from x = -124 to 124
// in steps of 62, rows from y = 110 down to -178 in steps of 96.
void LegionBench::Created() {
  for (int i = 0; i < kSeats; ++i) {
    Object& seat = m_seat->Create(&object());
    seat.SetPosition({static_cast<float>(i % kPerRow - 2) * 62, 110 - static_cast<float>(i / kPerRow) * 96});
    seat.Hide();
    seats_.emplace_back(seat.Get<BattlePlayerPrefab>());
  }
}

// Replaces the whole bench. Passing false for waiting also closes it to later notices, because
// Change returns early when m_bMove is false.
void LegionBench::Seat(const Json& fighters, bool waiting) {
  m_bMove = waiting;
  fighters_.clear();
  for (const Json& fighter : fighters) fighters_.push_back(fighter);
  m_count->text = standing_ = static_cast<int>(fighters_.size());
  RefreshPlayers();
}

std::vector<Json>::iterator LegionBench::Find(std::string_view uid) {
  return std::ranges::find(fighters_, uid, UidOf);
}

void LegionBench::RefreshPlayers() {
  auto next = fighters_.begin() + FirstShown(static_cast<int>(fighters_.size()), m_bMove);
  // Seats beyond the last fighter are hidden, so a shorter list leaves nobody behind from the
  // previous one.
  for (const auto& seat : seats_) next == fighters_.end() ? seat->object().Hide() : seat->Init(*next++);
}

void LegionBench::Change(const Json& fighter, bool joins) {
  const auto known = Find(fighter["UserId"].text());
  // A second arrival of the same fighter, or the departure of one who isn't here, changes nothing.
  // Without this check the first would be listed twice and the second would erase end().
  if (!m_bMove || joins == (known != fighters_.end())) return;
  joins ? fighters_.push_back(fighter) : void(fighters_.erase(known));
  DebugLog::Log(fmt::format("fighters: {} -> {}", standing_, fighters_.size()));
  m_count->text = standing_ = static_cast<int>(fighters_.size());
  RefreshPlayers();
}

// Takes a fighter off the bench for a lane, after the effect at the seat. The standing count stays
// as it is, since the fighter still fights; CountFall lowers it later.
Task<Json> LegionBench::Enter(std::string uid) {
  // The list index is also the seat index, because FirstShown gives 0 during the fight. An unknown
  // uid gives the list's size and a fighter past the twentieth has no seat, so neither gets an
  // effect.
  if (const auto seat = Find(uid) - fighters_.begin();
      seat < std::min<std::ptrdiff_t>(kSeats, std::ssize(fighters_))) {
    const Vec2 place = seats_[static_cast<std::size_t>(seat)]->object().position().xy();
    co_await PlayEffect("LegionBattle/fx_legionbattle_enter", object(), place + Vec2{0, 30}, 0.5f);
  }
  const auto waiting = Find(uid);  // others have left their seats meanwhile
  if (waiting == fighters_.end()) co_return Json();
  // Copied before erase, which invalidates the iterator.
  const Json fighter = *waiting;
  fighters_.erase(waiting);
  RefreshPlayers();
  co_return fighter;
}

// Before the fight

Task<> BattleRoomInterface::Init(std::string mapId, bool join) {
  m_strMapId = mapId;
  m_buttonLeave->Show(join);
  const auto joined =
      co_await GameServer::Request("legionattack.php?do=join", {{"Id", mapId}, {"Type", join ? 1 : 2}},
                                   join ? Asker::Actor : Asker::Player);
  if (!joined) co_return UISystem::OnWindowLoadFailedAndBackward(this);
  UISystem::OnLoadOK(this);
  for (std::size_t side = 0; side < 2; ++side) {
    m_benches[side]->m_name->text = joined[kLegions[side]]["Name"].text();
    m_benches[side]->Seat(joined[kLegions[side]]["FightUserList"], true);
  }
  const auto territories = co_await AskToOpen(this, "legionattack.php?do=info");
  co_await CountDown(std::min<std::int64_t>(
      LegionsBattle::Territory(territories["info"], mapId)["Time"].integer(), INT32_MAX));
  co_await OnTop(this);
  const Json fight = co_await AskForFight();
  if (!fight) co_return;
  co_await OnTop(this);
  co_await Play(fight);
}

Task<> BattleRoomInterface::CountDown(std::int64_t seconds) {
  // The end is fixed once, so delays between the polls don't add up. The loop stops with less than
  // a second left, and a count of zero or less doesn't enter it.
  const double end = Time::Real() + static_cast<double>(seconds);
  m_strStartTime->object().Show();
  while (end - Time::Real() >= 1) {
    m_strStartTime->Format({ShortTime(static_cast<std::int64_t>(end - Time::Real()))});
    co_await Seconds(0.1);
  }
  m_strStartTime->object().Hide();
}

// The server needs a moment to compute it. When that takes longer, the player may leave, and only hears of
// the last failure.
Task<Json> BattleRoomInterface::AskForFight() {
  constexpr int kTries = 30;
  std::optional<Loading> loading(this);
  for (int left = kTries; left > 0; --left) {
    // Waits 5 seconds before the first try, 1 before the second and 10 before each of the other
    // 28, which makes 286 seconds of waiting besides the requests themselves.
    co_await Seconds(left == kTries ? 5 : left == kTries - 1 ? 1 : 10);
    const auto answer = co_await GameServer::Request("legionattack.php?do=Fight", {{"Id", m_strMapId}},
                                                     left == 1 ? Asker::Player : Asker::Client);
    if (answer) co_return answer.Data();
    // The loading display goes after the second failure; further resets do nothing.
    if (left < kTries) loading.reset();
  }
  co_return Json();
}

void BattleRoomInterface::OnLegionBattlePersonChange(const std::string& content) {
  const Json notice = Json::TryParse(content);
  if (notice.isObject())
    m_benches[notice["slide"].text() == "atk" ? 0 : 1]->Change(notice, notice["Type"].text() == "1");
}

// The fight

Task<> BattleRoomInterface::Play(Json fight) {
  DebugLog::Log("Fight " + fight.dump());
  // Seats the line-up that the server fought with, which replaces whatever the notices had built
  // up.
  for (std::size_t side = 0; side < 2; ++side)
    m_benches[side]->Seat(fight[kLegions[side]]["FightUserList"], false);
  battleMusic_ = true;
  AudioSystem::PlayBGM(ResourceSystem::Load<Clip>("Sound/bgm_legionbattle"));

  for (std::size_t cycle = 0;; ++cycle) {
    // The steps of one cycle are started together and then awaited together, so no lane runs
    // ahead. A lane with fewer steps stands still while the others go on; the loop ends at the
    // first cycle in which no lane has a step.
    std::vector<Task<>> steps;
    for (std::size_t lane = 0; lane < m_objAttacks.size(); ++lane) {
      const Json all = fight[fmt::format("Battle{}", lane + 1)];
      if (cycle < all.size()) steps.push_back(Step(*m_objAttacks[lane], all[cycle]));
    }
    if (steps.empty()) break;
    for (const Task<>& step : steps) co_await step;
  }

  co_await PlayEffect("LegionBattle/fx_legionbattle_win", *m_objEffect);
  // For another value the label keeps its text, yet the result is still shown.
  if (const std::int64_t winner = fight["Win"].integer(); winner == 1 || winner == 2) {
    m_strLabelResult->text = fmt::format("[{}]{}[-]   {}", winner == 1 ? "00ff00" : "ff0000",
                                         Verbatim(*m_benches[winner == 1 ? 0 : 1]->m_name->text),
                                         Common::FillByKey("socialLegionBtnLabel"));
  }
  m_objResult->Show();
}

Task<> BattleRoomInterface::Step(Attacker& lane, Json step) {
  const std::string code = step["Opp"].text(), left = step["atk"][0].text("0"),
                    right = step["def"][0].text("0");
  if (code == "2") co_return co_await lane.Battle(step);
  if (code == "3" || code == "6") lane.ReportAtkResult(left != "0", right != "0", code == "6");
  // The left side is started first and awaited last, so both sides move at the same time.
  const Task<> first = SideStep(lane, 0, code, left);
  co_await SideStep(lane, 1, code, right);
  co_await first;
}

Task<> BattleRoomInterface::SideStep(Attacker& lane, int side, std::string code, std::string uid) {
  // Step puts "0" where a side has no fighter in this step.
  if (uid == "0") co_return;
  LegionBench& bench = *m_benches[static_cast<std::size_t>(side)];
  if (code == "1") {  // from the bench
    // The fighter's data is kept in m_ListOther, because a later move to another lane brings only
    // the uid.
    if (const Json fighter = co_await bench.Enter(uid)) lane.side(side).Up(m_ListOther[uid] = fighter);
  } else if (code == "5" && m_ListOther.contains(uid)) {  // from another lane
    // The step doesn't say which lane is left, so all of them are searched. This must come before
    // Up, or the fighter would be hidden in the new place as well.
    for (LaneSide* place : object().AllBelow<LaneSide>()) place->Hide(uid);
    lane.side(side).Up(m_ListOther[uid]);
  } else if (code == "3" || code == "6") {
    co_await lane.side(side).Down();
    bench.CountFall();
  }
}

// Leaving

// A fighter withdraws when the server agrees; nobody is kept from just going.
Task<> BattleRoomInterface::Exit(int type) {
  const auto answer = co_await Act(this, "legionattack.php?do=exit", {{"Id", m_strMapId}, {"Type", type}});
  if (answer || type == kGo) UISystem::Backward(this);
}

void BattleRoomInterface::OnClickChat() {
  chat::Open();
}

void BattleRoomInterface::OnHide(const Navigation&) {
  chat::Close();
}

void BattleRoomInterface::OnUnload() {
  chat::Close();
  // The main music is asked for only if Play had started that of the battle.
  if (battleMusic_) AudioSystem::PlayBGM(ResourceSystem::Load<Clip>("Sound/bgm_main"));
}
