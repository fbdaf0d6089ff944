#pragma once

#include <string>
#include <vector>

#include "sample/Game.h"
#include "sample/battle/Table.h"

namespace sample {

// How one side stands: its hero, and its cards in the order of their places.
struct Standing {
  struct Card {
    std::string uuid;
    int hp, attack, shield, wait;
    bool operator==(const Card&) const = default;
  };
  int hp = 0;
  std::vector<Card> waiting, fighting, dead;
  bool operator==(const Standing&) const = default;
};

// Turns two decks into a battle record, by the sample game's own simple rules. The sides take turns, the
// attacker first. A round opens: all waits fall by one, and its side draws a card. Then cards that are ready
// enter, runes fire, and each card uses its skills and strikes the card opposite, or else the hero. A side
// loses with its hero or with its last card.
//
//   Referee referee(game, PlayersDeck(game), Rival(game, "Rusk", 30), seed);
//   referee.PlayOut();
//   Json answer = referee.Answer("17");
//
// The same decks, seed and choices give the same battle. Operations use Battles.h.
class Referee {
 public:
  // The first round is open afterwards. When `lastRound` is over, the defender has won; without one the
  // heroes tire from round 41 on.
  Referee(Game& game, const Json& attacker, const Json& defender, unsigned seed, int lastRound = 0);
  Referee(const Referee&) = delete;
  Referee& operator=(const Referee&) = delete;

  int win() const { return win_; }  // 0: it goes on; 1: the attacker has won; 2: the defender
  int round() const { return table_.round(); }
  bool attackersRound() const { return round() % 2 == 1; }

  // Plays the open round and opens the next. Those of the picks that are ready enter, and with `allReady`
  // the others, too. A pick that is no card of that side is a Complaint.
  void Play(const std::vector<std::string>& picks, bool allReady = false);
  void PlayUntilChoice();  // ... of the attacker: a round of its own with cards in hand, at level 1 ready
  void PlayOut();
  void GiveUp(bool attacker) { win_ = win_ ? win_ : attacker ? 2 : 1; }

  // What the client is told: both sides as they began, and all that has happened since the last answer.
  Json Answer(const std::string& battleId);
  // Both sides as they stand now, for a client that comes back.
  Json Snapshot(const std::string& battleId) const;

  struct Round {
    int number;
    Standing attacker, defender;
  };
  const std::vector<Round>& rounds() const { return rounds_; }  // how things stood after each

 private:
  void Seat(Game& game, rules::Side& side, const Json& deck, const std::string& uuid);
  rules::Side& mover() { return attackersRound() ? attacker_ : defender_; }
  void OpenRound();
  void Enter(rules::Card& card);
  void TakeTurn(rules::Card& card);
  void Strike(rules::Card& card);
  void EndTurn(rules::Card& card);
  void ClearTheDead();
  void Judge();

  rules::Table table_;
  rules::Side attacker_, defender_;
  int lastRound_, win_ = 0;
  std::vector<Round> rounds_;
};

}  // namespace sample
