#pragma once

#include <deque>
#include <map>
#include <random>
#include <string>
#include <vector>

#include "platform/values/Json.h"

// What lies on the table during a battle, and the few things that can happen to it. Each of them is written
// into the record as it happens, so that the record cannot tell another story. Only the referee looks here.
namespace sample::rules {

enum class Area { Stock = 1, Hand, Field, Cemetery };  // as records number them

// What lasts on a card, by the action that shows it.
enum class Mark {
  Frozen = 1103,
  Poisoned = 1104,
  Burning = 1107,
  Weakened = 1109,
  Silenced = 1111,
  Sheltered = 1116
};

struct Side;

struct Card {
  struct Lasting {
    int id, strength, stack, turns;  // no turns: until something ends it
  };

  Json record;
  std::string uuid;
  Side* side = nullptr;
  int race = 0;
  std::vector<int> skills, spent;
  Area area = Area::Stock;
  int attack = 0, hp = 0, fullHp = 0, shield = 0, wait = 0;
  std::map<Mark, Lasting> marks;

  void Refresh();  // the figures of its record, as after every move
  bool stands() const { return area == Area::Field && hp > 0; }
  bool Has(Mark mark) const { return marks.contains(mark); }
  bool Knows(int skill) const;  // and may use it now
  bool Spend(int skill);        // true once a battle
};

using Cards = std::vector<Card*>;

struct Rune {
  std::string uuid;
  int id, level, skill, uses;
};

struct Side {
  Json record;
  std::string uuid;  // "atk" or "def"
  Side* enemy = nullptr;
  int hp = 0, fullHp = 0;
  std::deque<Card> cards;
  Cards stock, hand, field, cemetery;  // hand and field have gaps until they are tidied
  std::vector<Rune> runes;
  std::vector<int> spells;  // of the hero
  int lanterns = 0;
  int gift = 0;                     // attack for the next card that enters
  int guard = 0, guardedUntil = 0;  // what the hero takes less, and up to which round
  int enteredIn = 0;                // the round in which a card entered last

  Cards& In(Area area);
  Cards Standing() const;
  Cards Waiting() const;
  Card* At(std::ptrdiff_t place) const;  // who stands there, if anybody
  std::ptrdiff_t PlaceOf(const Card& card) const;
};

class Table {
 public:
  explicit Table(unsigned seed) : dice_(seed) {}

  int Roll(std::size_t faces) { return static_cast<int>(dice_() % faces); }  // from 0
  void Shuffle(Cards& cards);

  int round() const { return round_; }
  void NextRound(bool attackers);
  Json TakeRecord();  // the rounds since the last call; the open one goes on in the next
  void Write(int action, const std::string& uuid, const Json& value = {}, const Json& target = {},
             const Json& extra = {});

  void CountDown(Side& one, Side& other);
  void Draw(Side& side);
  void Move(Card& card, Area to);
  void Tidy(Side& one, Side& other, bool evenWithoutGaps = false);

  int Hurt(Card& card, int damage, bool critical = false);  // returns what it has lost
  void Heal(Card& card, int amount);
  void Toughen(Card& card, int amount);
  void Shield(Card& card, int amount);
  void Strengthen(Card& card, int amount);
  void Delay(Card& card, int rounds);
  int Hurt(Side& hero, int damage);
  void Heal(Side& hero, int amount);

  void Put(Card& card, Mark mark, int strength = 0, int turns = 0);
  void Lift(Card& card, Mark mark);

 private:
  void ChangeHp(Card& card, int change, bool critical = false);

  std::mt19937 dice_;
  int round_ = 0, marks_ = 0;
  bool attackers_ = true;
  Json rounds_ = Json::Array(), actions_;
};

}  // namespace sample::rules
