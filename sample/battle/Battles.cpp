/*
 * Runs battles for the operations and keeps the list of past fights. Fight begins a Bout and
 * PlayTurn goes on with one; both leave it to AnswerWith to play up to the next choice or to the
 * end and to write the answer. Simulate plays a whole battle without a request. A caller that
 * wants a fight listed hands its result to Remember, which puts it before the earlier fights that
 * ListRecords fills in.
 */
#include "sample/battle/Battles.h"

#include <ctime>

#include "sample/Now.h"
#include "sample/battle/Bout.h"
#include "sample/world/Belongings.h"
#include "sample/world/Lists.h"
#include "sample/world/Others.h"

namespace sample {
namespace {

constexpr const char* kRecords = "record.php?do=GetFightRecord";
constexpr std::size_t kMostRecords = 30;

struct History : Fleeting {
  std::deque<Json> records;  // the newest first
  bool begun = false;
};

// A battle's end may have to be told once more.
struct LastTurn : Fleeting {
  std::string battleId;
  Json data;
};

bool AsksForManual(const Call& call) {
  return call.request.fields["isManual"] == "1" || call.request.fields["manual"] == "1";
}

// A win() of 0 means the battle still goes on, so the answer leaves as it is. Only a finished one
// is ended and runs the battle's own end step, whose extra data must be in ExtData before Keep is
// given it.
void AnswerWith(Call& call, Bout& bout, bool manual) {
  if (manual)
    bout.referee().PlayUntilChoice();
  else
    bout.referee().PlayOut();
  Json answer = bout.Answer();
  call.answer.set("data", answer);
  if (bout.referee().win() == 0) return;

  const Verdict verdict = bout.End();
  if (!bout.battle().end) return;
  const Json extData = bout.battle().end(call, verdict);
  for (const auto& [name, value] : extData.members()) answer["ExtData"].set(name, value);
  bout.Keep(answer["ExtData"]);
}

// Total is reckoned here: 12 wins and 8 losses give "20".
Json Entry(const Json& who) {
  Json entry = Json::Object({{"Total", std::to_string(who["Win"].integer() + who["Lose"].integer())}});
  for (const char* name : {"Uid", "NickName", "Level", "Win", "Avatar", "Sex"})
    entry.set(name, who[name].text());
  return entry;
}

Json Entry(Game& game, RecordKind kind, const std::string& otherUid, bool won, const std::string& url,
           std::int64_t secondsAgo) {
  Json entry = Entry(Someone(game, otherUid));
  entry.set("Time", std::to_string(Now() - secondsAgo));
  entry.set("IsWin", won ? "1" : "0");
  entry.set("Type", std::to_string(static_cast<int>(kind)));
  entry.set("Url", url);
  return entry;
}

// The fights of earlier days are fought when somebody first looks at them.
void ListRecords(Call& call) {
  History& history = call.game.State<History>();
  // The flag is set at the first look, so the earlier fights are fought once. They go to the back,
  // because Remember may already have put newer ones in front.
  if (!std::exchange(history.begun, true)) {
    for (const Json earlier : call.game.Data("earlierFights")) {
      const std::string uid = earlier["Uid"].text();
      // The player may be one of those in the list, and nobody fights himself.
      if (uid == call.player.id()) continue;
      const Json mine = PlayersDeck(call.game), theirs = DeckOf(call.game, uid);
      const bool attacked = earlier["Attacked"].flag();
      const Verdict verdict =
          attacked ? Simulate(call.game, mine, theirs) : Simulate(call.game, theirs, mine);
      // The verdict is the attacker's, the entry the player's. If the player was attacked and the
      // attacker lost, both sides are false, and the comparison gives a win.
      history.records.push_back(Entry(call.game, static_cast<RecordKind>(earlier["Type"].integer()), uid,
                                      verdict.won == attacked, verdict.url,
                                      earlier["HoursAgo"].integer() * 3600));
    }
  }
  Json list = Json::Array({Entry(Someone(call.game, call.player.id()))});
  for (const Json& record : history.records) list.push(record);
  call.answer.set("data", Json::Object({{"FightRecords", list}}));
}

const Operations kBattles{
    {kRecords, ListRecords},
    {"record.php?do=GetBattle",
     [](Call& call) { call.answer.set("data", Replay(call.game, call.request.query["id"])); }},
};

}  // namespace

// A battle that says itself whether it is manual overrules the request. Against a deck without
// cards there is nothing to choose, so it is played out at once. Both decks are looked at before
// the battle is moved into the bout.
void Fight(Call& call, Battle battle) {
  if (!battle.attacker) battle.attacker = PlayersDeck(call.game);
  if (battle.attacker["Cards"].empty()) throw Refusal("There is no card in your deck.");
  const bool unopposed = battle.defender["Cards"].empty();
  const bool manual = !unopposed && battle.manual.value_or(AsksForManual(call));
  AnswerWith(call, Bout::Begin(call.game, std::move(battle)), manual);
  if (unopposed) call.answer["data"].set("defCardEmpty", "1");
}

void FightOn(Call& call) {
  PlayTurn(call, call["battleid"], Pieces(call["stage"], ','), AsksForManual(call));
}

// If the answer to the last turn got lost, the client asks again; it then gets the same data, and
// nothing is played or rewarded twice. Only the battle that ended last is kept this way.
void PlayTurn(Call& call, const std::string& battleId, const std::vector<std::string>& picks, bool manual) {
  LastTurn& last = call.game.State<LastTurn>();
  if (last.battleId == battleId) return call.answer.set("data", last.data.clone());
  Bout& bout = Bout::Find(call.game, battleId);
  bout.Play(picks, !manual);
  AnswerWith(call, bout, manual);
  // Clones here and above keep the stored data apart from the answers. The first pair of braces
  // stands for the base class.
  if (const Json data = call.answer["data"]; data["Win"].integer() != 0) last = {{}, battleId, data.clone()};
}

Json Replay(Game& game, const std::string& battleId) {
  return Bout::Find(game, battleId).Replay();
}

// There is no call here, so no end step runs; the caller deals with the verdict.
Verdict Simulate(Game& game, const Json& attacker, const Json& defender, int lastRound) {
  Bout& bout = Bout::Begin(game, {.attacker = attacker, .defender = defender, .lastRound = lastRound});
  bout.referee().PlayOut();
  return bout.End();
}

// The player has the coins and experience before the answer tells of them.
Json Reward(Game& game, std::int64_t coins, std::int64_t experience) {
  game.player().Gain("Coins", coins);
  GiveExp(game, experience);
  return Json::Object({{"Award", Json::Object({{"Coins", coins}, {"Exp", experience}})}});
}

void AddTip(Game& game, Json result) {
  struct Tip {
    const char *leadsTo, *text;
  };
  constexpr Tip kTips[] = {{"1", "Your cards could be stronger."},
                           {"2", "The card shop may have what your deck lacks."},
                           {"5", "Another deck may do better here."}};
  // Tips take turns: number 5 leaves 2, which is the third tip, with PomptId "3" and Jump "5".
  const auto turn = static_cast<std::size_t>(NextNumber(game, "tips")) % std::size(kTips);
  result.set("PomptId", std::to_string(turn + 1));
  result.set("Jump", kTips[turn].leadsTo);
  result.set("Banner", std::to_string(turn + 1));
  result.set("Msg", kTips[turn].text);
}

void Remember(Game& game, RecordKind kind, const std::string& otherUid, bool won, const std::string& url) {
  game.player().Gain(won ? "Win" : "Lose", 1);
  std::deque<Json>& records = game.State<History>().records;
  records.push_front(Entry(game, kind, otherUid, won, url, 0));
  // One comes in and at most one goes out: the 31st record drops the oldest.
  if (records.size() > kMostRecords) records.pop_back();
}

}  // namespace sample
