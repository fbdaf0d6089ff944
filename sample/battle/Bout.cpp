/*
 * Keeps a server's battles and replays those that have ended. Begin appends a battle to a list in
 * the home game; its place there is both its id and its referee's seed. Play passes a turn to the
 * referee and notes it by round. End reads the outcome and lets the referee go, after which Replay
 * plays the noted turns again with a new one.
 */
#include "sample/battle/Bout.h"

#include <deque>

#include "sample/world/Lists.h"

namespace sample {
namespace {

// A deque, because growing at its end leaves references to its elements valid: a live match keeps
// a pointer to its Bout.
struct Bouts : std::deque<Bout>, Fleeting {};

// Cards are numbered from 1 in the order of their deck: "atk_3".
Verdict::Side SideOf(const Json& deck, const Standing& standing) {
  const std::int64_t began = deck["surplusHP"].integer(deck["HP"].integer());
  Verdict::Side side{
      standing.hp, std::max<std::int64_t>(0, began - standing.hp), standing.fighting.size(), {}};
  // The number in a uuid is the card's place in the deck, so "atk_3" is entry 2 of "Cards".
  for (const Standing::Card& card : standing.dead)
    side.dead.push_back(deck["Cards"][Json(Pieces(card.uuid).back()).integer() - 1]["UserCardId"].text());
  return side;
}

}  // namespace

Bout& Bout::Begin(Game& game, Battle battle) {
  Bouts& bouts = game.home().State<Bouts>();
  return bouts.emplace_back(game, std::move(battle), static_cast<unsigned>(bouts.size() + 1));
}

Bout& Bout::Find(Game& game, const std::string& id) {
  Bouts& bouts = game.home().State<Bouts>();
  const std::int64_t number = Json(id).integer();
  if (number < 1 || number > std::ssize(bouts)) throw Refusal("There is no such battle.");
  return bouts[number - 1];
}

Bout::Bout(Game& game, Battle battle, unsigned number)
    : game_(game), battle_(std::move(battle)), number_(number) {
  // Copies of a Json share their contents; without the clones a caller's later change would alter
  // what Replay starts from.
  battle_.attacker = battle_.attacker.clone();
  battle_.defender = battle_.defender.clone();
  referee_ = std::make_unique<Referee>(game, battle_.attacker, battle_.defender, number, battle_.lastRound);
}

Referee& Bout::referee() {
  if (!referee_) throw Refusal("This battle is over.");
  return *referee_;
}

void Bout::Play(const std::vector<std::string>& picks, bool allReady) {
  // Read first, since the referee's Play moves on to the next round. The turn is noted last, so
  // picks that end in a Complaint are not recorded.
  const int round = referee().round();
  referee_->Play(picks, allReady);
  turns_[round] = {picks, allReady};
}

Json Bout::Answer() {
  return WithExtData(referee().Answer(id()));
}

Verdict Bout::End() {
  const std::unique_ptr<Referee> referee = std::move(referee_);
  win_ = referee->win();
  rounds_ = static_cast<int>(referee->rounds().size());
  Verdict verdict{
      .won = win_ == 1, .rounds = rounds_, .battleId = id(), .url = "record.php?do=GetBattle&id=" + id()};
  if (rounds_ > 0) {
    verdict.attacker = SideOf(battle_.attacker, referee->rounds().back().attacker);
    verdict.defender = SideOf(battle_.defender, referee->rounds().back().defender);
  }
  return verdict;
}

Json Bout::Replay() const {
  if (referee_) throw Refusal("This battle is not over yet.");
  Referee again(game_, battle_.attacker, battle_.defender, number_, battle_.lastRound);
  for (int round = 1; round <= rounds_; ++round) {
    const Turn turn = turns_.contains(round) ? turns_.at(round) : Turn{{}, true};
    again.Play(turn.picks, turn.allReady);
  }
  // The noted turns do not tell of a surrender, so the winner is settled here: 2 is the defender's
  // win, and then the attacker gives up.
  again.GiveUp(win_ == 2);
  return WithExtData(again.Answer(id()));
}

Json Bout::WithExtData(Json answer) const {
  if (extData_) answer.set("ExtData", extData_.clone());
  if (!battle_.scene.empty()) answer["ExtData"].set("FightScenes", battle_.scene);
  return answer;
}

}  // namespace sample
