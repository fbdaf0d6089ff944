// The world boss. A fight is computed at once, and the chat says so.

#include <algorithm>

#include "sample/Chat.h"
#include "sample/Now.h"
#include "sample/Operations.h"
#include "sample/battle/Battles.h"
#include "sample/battle/Decks.h"
#include "sample/world/Countdown.h"
#include "sample/world/Lists.h"
#include "sample/world/Others.h"

namespace sample {
namespace {

// Seconds between fights, the price of each begun minute of waiting, and how long one boss stays,
// 90 minutes.
constexpr std::int64_t kCoolDown = 60, kMinutePrice = 10, kStay = 5400;
constexpr int kHpOfLevel = 5000, kRounds = 12, kBossGone = 7;
constexpr int kPrivateLine = 113, kNotice = 100, kChannelLine = 112, kBossHp = 104;

// What one game remembers between fights. chat is null until kListeners has set it.
struct BossWarState : Fleeting {
  std::int64_t Wait() const { return std::max<std::int64_t>(nextFight - Now(), 0); }

  Chat* chat = nullptr;
  Json lastFight;
  std::time_t nextFight = 0;
};

// When its time is over, another boss comes.
Json War(Game& game) {
  Json war = game.Data("boss.php?do=GetBoss"), boss = war["Boss"];
  // Counts full stays in the time played: 11000 seconds make 2. Whenever the count differs from
  // the stored one the boss is back at full health, however many stays went by in between.
  const std::int64_t before = war["bossesGone"].integer(), gone = Played(game) / kStay;
  war.set("bossesGone", gone);
  if (gone != before) boss.set("BossCurrentHp", boss["BossHp"]);
  return war;
}

// The failure type goes along with the refusal, so BuyTime can report a beaten boss differently
// from a fight.
Json LivingBoss(Game& game, int failureType = 0) {
  const Json boss = War(game)["Boss"];
  if (boss["BossCurrentHp"].integer() < 1) throw Refusal("The boss is beaten.", failureType);
  return boss;
}

void TellFightEnd(Call& call, std::int64_t hp) {
  Chat* const chat = call.game.home().State<BossWarState>().chat;
  if (!chat) return;
  // Runs later, when the Call may be gone, so health and id are captured by value and the player
  // is looked up anew. A player who has left by then is skipped.
  chat->Later(chat->thinking(), [chat, hp, id = call.player.id()] {
    Visitor* player = chat->Find(id);
    if (!player) return;
    player->Send(
        Frame(kChannelLine).Number(kBossHp).Text("").Text("").Text("chat_world").Text(std::to_string(hp)));
    player->Send(Frame(kPrivateLine).Number(kNotice).Text("").Text("").Text(id).Text("boss"));
  });
}

// Computes the whole fight at once, stores its replay for GetFightData, and leaves the
// announcement to the chat.
void FightBoss(Call& call) {
  Json war = War(call.game), boss = LivingBoss(call.game);
  auto& state = call.game.State<BossWarState>();
  if (state.Wait() > 0) throw Refusal("Your cards are still resting.");
  const std::int64_t before = boss["BossCurrentHp"].integer();
  Json defender = Rival(call.game, "The Boss", 30, boss["BossCardId"].text(), "");
  // The defender starts with the health the boss has left, so damage adds up over several fights.
  defender.set("HP", before);
  for (Json card : defender["Cards"])
    card.set("Attack", card["Attack"].integer() + war["LevelInfo"]["AtkAdd"].integer());
  const Verdict verdict = Simulate(call.game, PlayersDeck(call.game), defender, kRounds);
  // Honour is 10 plus one for each 20 points of damage, times the boss level. From 5000 down to
  // 4000 at level 2 that is (10 + 50) * 2 = 120. A fight without damage still brings 10 per level.
  const std::int64_t left = std::max<std::int64_t>(verdict.defender.hp, 0),
                     honour = (10 + (before - left) / 20) * war["LevelInfo"]["Level"].integer();
  boss.set("BossCurrentHp", left);
  war.set("MyHonor", war["MyHonor"].integer() + honour);

  Json result = Reward(call.game, 5 * honour, 40), user = Json::Object();
  result["Award"].set("Honor", honour);
  for (const char* key : {"Level", "Exp", "PrevExp", "NextExp"}) user.set(key, call.player.profile()[key]);
  result.set("User", user);
  state.lastFight = Replay(call.game, verdict.battleId);
  state.lastFight.set("ExtData", result);
  state.nextFight = Now() + kCoolDown;
  call.answer.set("data", Json::Object({{"CanFightTime", kCoolDown}}));
  TellFightEnd(call, left);
}

// Used by Upgrade and by the preview in BreakLevel, so the two show the same figures.
Json NextLevel(const Json& now) {
  return Json::Object({{"Level", now["Level"].integer() + 1},
                       {"HpMax", now["HpMax"].integer() + kHpOfLevel},
                       {"AtkAdd", now["AtkAdd"].integer() + 10}});
}

// A boss of the next level has more health, hits harder, and brings more honour.
void Upgrade(Call& call) {
  Json war = War(call.game), boss = war["Boss"];
  // Coins are paid first in the loop, so the diamonds are checked beforehand; otherwise a lack of
  // them would show only after the coins were gone.
  if (call.player.Amount("Cash") < war["Cash"].integer()) throw Refusal("You have not enough diamonds.");
  for (const char* currency : {"Coins", "Cash"}) {
    call.player.Pay(currency, war[currency].integer());
    // Each upgrade doubles both prices for the next one.
    war.set(currency, war[currency].integer() * 2);
  }
  war.set("LevelInfo", NextLevel(war["LevelInfo"]));
  // Full and current health grow by the same amount, so damage already done remains: 3000 of 20000
  // becomes 8000 of 25000.
  for (const char* hp : {"BossHp", "BossCurrentHp"}) boss.set(hp, boss[hp].integer() + kHpOfLevel);
}

void GetRanks(Call& call) {
  const Json all = Ranking(call.game, "Honor", 2400, War(call.game)["MyHonor"].integer());
  const std::int64_t start = Json(call["StartRank"]).integer(), amount = Json(call["Amount"]).integer();
  Json page = Json::Array();
  // StartRank 11 with Amount 10 gives ranks 11 to 20. std::cmp_less compares by value, so a
  // negative amount yields an empty page and is not converted to a huge unsigned number.
  for (const Json& user : all)
    if (user["Rank"].integer() >= start && std::cmp_less(page.size(), amount)) page.push(user);
  call.answer.set("data",
                  Json::Object({{"RankUsers", page}, {"Rank", Need(all, "Uid", call.player.id())["Rank"]}}));
}

// The first callback stores the chat through which TellFightEnd later speaks; the second has
// nothing to undo.
const Presence kListeners([](Chat& chat,
                             const std::string&) { chat.game().State<BossWarState>().chat = &chat; },
                          [](Chat&, const std::string&) {});

const Operations kBossWar{
    {"boss.php?do=GetBoss",
     [](Call& call) { War(call.game).set("CanFightTime", call.game.State<BossWarState>().Wait()); }},
    {"boss.php?do=Fight", FightBoss},
    {"boss.php?do=GetStatus",
     [](Call& call) {
       // 2 says that a fight is stored and can be fetched, 0 that there is none.
       call.answer.set("data", Json::Object({{"Status", call.game.State<BossWarState>().lastFight ? 2 : 0}}));
     }},
    {"boss.php?do=GetFightData",
     [](Call& call) {
       const Json fight = call.game.State<BossWarState>().lastFight;
       if (!fight) throw Refusal("You have not fought yet.");
       call.answer.set("data", fight);
     }},
    {"boss.php?do=BuyTime",
     [](Call& call) {
       LivingBoss(call.game, kBossGone);
       auto& state = call.game.State<BossWarState>();
       // Begun minutes count in full: 61 seconds make 2 minutes and cost 20, while no wait costs
       // nothing.
       const std::int64_t price = (state.Wait() + 59) / 60 * kMinutePrice;  // whatever the client has named
       call.player.Pay("Cash", price);
       state.nextFight = {};
       call.answer.set("data", Json::Object({{"Cash", price}}));
     }},
    {"boss.php?do=BreakLevel",
     [](Call& call) {
       // Only a preview: nothing is paid or changed until Upgrade is called.
       const Json war = War(call.game), now = war["LevelInfo"];
       call.answer.set(
           "data",
           Json::Object(
               {{"Before", now}, {"After", NextLevel(now)}, {"Coins", war["Coins"]}, {"Cash", war["Cash"]}}));
     }},
    {"boss.php?do=Upgrade", Upgrade},
    {"boss.php?do=GetRanks", GetRanks},
};

}  // namespace
}  // namespace sample
