/*
 * Keeps a player in a file as the difference from a game that has just begun, and brings him back
 * a day later. RestorePlayer lays the file over a beginning, and FirstDayOf builds the beginning
 * that KeepPlayer compares with; both call MakeNewcomer by the same flag in the ledger, and must
 * go on agreeing. BeginDay then resets what a day renews, using a further fresh game as its
 * pattern.
 */
#include "sample/world/Keeping.h"

#include <algorithm>
#include <filesystem>
#include <fstream>
#include <iterator>

#include "sample/Now.h"
#include "sample/world/Belongings.h"
#include "sample/world/Countdown.h"
#include "sample/world/Lists.h"
#include "sample/world/Newcomer.h"

namespace sample {
namespace {

// What a new day renews: members of answers, by their paths, which are then as for a newcomer. If he has more
// of those with a "+", it stays. So does all else.
constexpr std::pair<const char*, const char*> kNewDay[] = {
    {"user.php?do=GetUserinfo", "data.EnergyBuyCount data.Boss +data.RankTimes"},
    {"user.php?do=GetChangeNickCash", "data"},
    {"activitydaily.php?do=Init", "data"},
    {"shop.php?do=GetGoods", "data"},
    {"InoriExchange.php?do=GetUserCurInfo", "data"},
    {"cardchip.php?do=GetDecInfo", "info.DayDec"},
    {"legion.php?do=Shop", "data"},
    {"legionattack.php?do=info", "data"},
    {"boss.php?do=GetBoss", "data.Boss data.MyHonor"},
    {"dungeon.php?do=GetUserDungeon",
     "data.RCash data.UserDungeon.RaidsStatus +data.UserDungeon.Resurrection"},
    {"bosstower.php?do=Default", "+data.TrialStone"},
    {"NewBoss.php?do=Default", "data.Price +data.GuardianMedal"},
    {"palace.php?do=Default", "+data.InitPower.Ticket.Now"},
    {"pve.php?do=Default", "surplus +ticketNum"},
    {"evilWave.php?do=EnterGame", "data.TicketInfo +data.UserTicket"},
    {"SecretLand.php?do=Default", "data.EnergyTimes data.Price +data.Energy"},
    {"/abyss/api/getAbyss", "data.abyss.next_energy_cost +data.abyss.energy"},
    {"/xeno/api/getXenofront",
     "data.showdata.daily_score_award data.showdata.fight_daily_times +data.showdata.fight_times_left"},
    {"/xeno/api/getBattleRecord", "data"},  // the battles themselves are gone
    {"/bpass/api/bpass/get", "data.quests.daily"},
};
// And every seventh day.
constexpr std::pair<const char*, const char*> kNewWeek[] = {
    {"/abyss/api/getAbyss", "data.abyss.abcrystal_week"}, {"/bpass/api/bpass/get", "data.quests.weekly"}};

void Renew(Json kept, const Json& first, const std::string& path) {
  const bool adds = path.starts_with('+');
  // A leading "+" is cut off here, as true counts as 1 in substr.
  std::vector<std::string> steps = Pieces(path.substr(adds), '.');
  const std::string last = steps.back();
  steps.pop_back();
  Json before = first;
  for (const std::string& step : steps) kept = kept[step], before = before[step];
  // With a "+", 12 against a newcomer's 10 stays 12, while 3 becomes 10. An answer without the
  // parent of the member is left alone. The value is cloned, so that the player's game shares
  // nothing with the pattern.
  if (kept && !(adds && kept[last].integer() > before[last].integer())) kept.set(last, before[last].clone());
}

// The calendar's award for today. The month has 28 days.
void SignIn(Game& game) {
  Json profile = game.player().profile();
  // Runs from 1 to 28 and around: 27 leads to 28, and 28 back to 1.
  profile.set("LoginContinueTimesXX", profile["LoginContinueTimesXX"].integer() % 28 + 1);
  const std::string day = profile["LoginContinueTimesXX"].text();
  if (const Json award = Find(game.Data("activity.php?do=SigninAwardinfo"), "LoginTimes", day))
    Bring(game, "3", award);
}

// Each map pays every day, by the part of its stars that the player has, but not under a counter-attack.
void PayMaps(Game& game) {
  const Json won = game.Data("mapstage.php?do=GetUserMapStages");
  std::int64_t coins = 0;
  for (const Json map : game.Data("mapstage.php?do=GetMapStageALL")) {
    std::int64_t stars = 0, most = 0;
    bool attacked = false;
    for (const Json stage : map["MapStageDetails"]) {
      most += std::ssize(stage["Levels"]);
      const Json record = Find(won, "MapStageDetailId", stage["MapStageDetailId"].text());
      // A stage without a record adds no stars, though its levels still count in the most that can
      // be won.
      stars += record["FinishedStage"].integer();
      attacked |= record["CounterAttackTime"].integer() > 0;
    }
    // Multiplied before dividing, as whole numbers would otherwise give 0 for any unfinished map:
    // 7 of 9 stars at a reward of 100 pay 77. One stage under attack stops the pay of its whole
    // map.
    if (most > 0 && !attacked) coins += map["EverydayReward"].integer() * stars / most;
  }
  if (coins > 0) Bring(game, "1", Award(1, coins));
}

// Each start of the server is the next day.
void BeginDay(Game& game) {
  const std::unique_ptr<Game> newcomer = game.Anew();
  MakeNewcomer(*newcomer);
  const auto renew = [&](const auto& list) {
    for (const auto& [operation, paths] : list)
      for (const std::string& path : Pieces(paths, ' '))
        Renew(game.Answer(operation), newcomer->Answer(operation), path);
  };
  // The paths start at the whole answer, of which "data" is a member, so the lists are applied to
  // Answer and not to Data.
  renew(kNewDay);
  // The count of days is in the ledger and goes up with this call, so it must run once a day; the
  // week is renewed on days 7, 14 and so on.
  if (NextNumber(game, "days") % 7 == 0) renew(kNewWeek);

  const Json quests = newcomer->Data("/qcenter/api/season/list")[0]["quests"];
  // Quests are matched by their id, not their place, and those of other classes keep their
  // progress.
  for (Json quest : game.Data("/qcenter/api/season/list")[0]["quests"])
    if (quest["class"].text() == "daily")
      for (const char* count : {"progress", "rewarded_times"})
        quest.set(count, Find(quests, "quest_id", quest["quest_id"].text())[count]);
  for (Json one : game.Data("friend.php?do=GetFriends")["Friends"])
    for (const char* gift : {"FEnergySend", "FEnergySurplus"}) one.set(gift, 1);
  // Only the first entry with this status moves on, so each day opens one more.
  if (Json next = Find(game.Data("lastingLogin.php?do=GetActInfo")["actInfo"], "status", "0"))
    next.set("status", "1");
  for (const Json gift : game.Data("rechargeGiftByStone.php?do=GetUserRechargeGiftInfos")["giftInfo"])
    if (Json next = Find(gift["AwardByDay"], "dayStatus", "1")) next.set("dayStatus", "3");

  Json novice = game.Data("noviceTasks.php?do=UserTaskByStage");
  novice.set("RegisterDays", std::to_string(novice["RegisterDays"].integer() + 1));
  novice.erase("UserTaskTime");
  // Ends every wait begun with Wait, however long it still had.
  game.Data("ledger").erase("waits");
  SignIn(game);
  PayMaps(game);
}

// The game as it began, to which the kept one is compared.
struct FirstDay : Fleeting {
  std::unique_ptr<Game> game;
};
// Built when first asked for and then kept in the game's state, so later saves compare with the
// same one.
Game& FirstDayOf(Game& game) {
  std::unique_ptr<Game>& first = game.State<FirstDay>().game;
  if (!first) {
    first = game.Anew();
    if (game.Data("ledger")["newcomer"].flag()) MakeNewcomer(*first);
  }
  return *first;
}

}  // namespace

bool RestorePlayer(Game& game, const std::string& file) {
  std::ifstream in(file, std::ios::binary);
  if (!in) return false;
  const Json kept = Json::TryParse(std::string(std::istreambuf_iterator<char>(in), {}));
  // KeepPlayer writes the ledger each time, so a file without it, or one that cannot be parsed, is
  // not taken for a player.
  if (!kept["ledger"]) throw std::runtime_error(file + " is damaged; remove it to begin anew");
  if (kept["ledger"]["data"]["newcomer"].flag())
    MakeNewcomer(game);  // his tables have the talks and first rivals
  game.GoOn(kept);
  BeginDay(game);
  return true;
}

void RegainEnergy(Game& game, std::int64_t now) {
  constexpr std::int64_t kSecondsAPoint = 30;
  Json ledger = game.Data("ledger");
  Player player = game.player();
  std::int64_t since = ledger["rested"].integer();
  const std::int64_t lacking =
      std::max<std::int64_t>(player.Amount("EnergyMax") - player.Amount("Energy"), 0);
  // Regained moves since on by whole points: 100 seconds with 10 points lacking give 3, and the
  // other 10 seconds count next time. With energy at or above the maximum, nothing is gained and
  // the time starts afresh.
  player.Gain("Energy", Regained(since, now, kSecondsAPoint, lacking));
  ledger.set("rested", since);
}

void KeepPlayer(Game& game, const std::string& file) {
  Json kept = game.Changes(FirstDayOf(game));
  kept.set("ledger", game.Answer("ledger"));
  if (kept["accounts"]) {  // passwords stay out of files
    // Cloned before the erasing, which would otherwise reach the accounts of the running game.
    kept.set("accounts", kept["accounts"].clone());
    for (const char* secret : {"passwords", "wishes"}) kept["accounts"].erase(secret);
  }
  const std::string draft = file + ".new";
  // The flush brings out errors of writing before the rename. Until then the old file is
  // untouched, so a failure costs only the draft.
  if (!(std::ofstream(draft, std::ios::binary) << kept.dump()).flush())
    throw std::runtime_error("the player cannot be kept in " + file);
  std::filesystem::rename(draft, file);
}

}  // namespace sample
