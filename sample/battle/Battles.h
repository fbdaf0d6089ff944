#pragma once

#include <functional>
#include <optional>
#include <string>
#include <vector>

#include "sample/Operations.h"
#include "sample/battle/Decks.h"

// Battles for operations. A mode that fights needs two lines:
//
//   {"maze.php?do=Battle", [](Call& call) { Fight(call, {.defender = Rival(call.game, "Rat", 20), .end =
//   Pay}); }},
//   {"maze.php?do=ManualBattle", FightOn},
namespace sample {

// How a battle has ended.
struct Verdict {
  struct Side {
    std::int64_t hp = 0, hpLost = 0;  // of the hero
    std::size_t standing = 0;         // cards on the field
    std::vector<std::string> dead;    // by their "UserCardId"
  };
  bool won = false;  // by the attacker
  int rounds = 0;
  Side attacker, defender;
  std::string battleId;
  std::string url;  // asking for it replays the battle
};

struct Battle {
  Json attacker = {};  // absent: PlayersDeck
  Json defender;
  // Called once, with the request that ends the battle: books the rewards, and returns the answer's
  // "ExtData". Whatever it needs of the first request it must have captured.
  std::function<Json(Call& call, const Verdict& verdict)> end = {};
  std::optional<bool> manual = {};  // unless it is said here: as the request's "isManual" or "manual" says
  int lastRound = 0;                // after it the defender has won
  std::string scene = {};           // "A" forest, "B" dungeon, "C" lava, "D" glacier
};

// Starts a battle, and makes the fight answer the call's "data": the whole battle, or in a manual one all up
// to the player's first choice.
void Fight(Call& call, Battle battle);

// The next turn, from the request's "battleid", "stage" and "isManual" or "manual".
void FightOn(Call& call);
void PlayTurn(Call& call, const std::string& battleId, const std::vector<std::string>& picks, bool manual);

// The whole of a battle that has ended, as one fight answer.
Json Replay(Game& game, const std::string& battleId);

// A battle that nobody watches, for a history or a sweep. It can be replayed.
Verdict Simulate(Game& game, const Json& attacker, const Json& defender, int lastRound = 0);

// {"Award": {"Coins": coins, "Exp": experience}}, the "ExtData" of most modes; both are booked.
Json Reward(Game& game, std::int64_t coins, std::int64_t experience);

// Adds a tip for who has lost to an "ExtData". The client shows each once.
void AddTip(Game& game, Json result);

// Adds a battle against another player to the player's fight records.
enum class RecordKind { Free = 1, Ranked, Casual, Competitive };
void Remember(Game& game, RecordKind kind, const std::string& otherUid, bool won, const std::string& url);

}  // namespace sample
