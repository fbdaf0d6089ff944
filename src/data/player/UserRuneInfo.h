#pragma once

#include <compare>
#include <string>
#include <string_view>

#include "data/static/Record.h"

class RuneData;

// The orders of every list of owned runes. All are ascending; who shows the greatest first walks from the
// end.
enum class RuneSortType { OrderByGetTime, OrderByLevel, OrderByStar };

// A rune that the player owns: a rune of the table, and how far it has grown. Handed around by value; whoever
// has one sees and shares all changes.
class UserRuneInfo : public Record {
 public:
  using Record::Record;
  // One that no server has sent as such, for display and for the arena king's decks.
  UserRuneInfo(std::string_view userRuneId, std::string_view runeId, int level);

  std::string UserRuneId() const { return Text("UserRuneId"); }  // of this very rune
  std::string RuneId() const { return Text("RuneId"); }          // in the rune table
  const RuneData* BaseRune() const;                              // null when the table lacks it
  std::string UID() const { return Text("Uid"); }                // whose it is
  int Level() const { return Whole("Level"); }
  int Exp() const { return Whole("Exp"); }

  void UpdateRune(int level, int exp);

  // By star or level, then by element and id. Runes that the table lacks come first.
  static std::weak_ordering ComparerByStar(const UserRuneInfo& x, const UserRuneInfo& y);
  static std::weak_ordering ComparerByLevel(const UserRuneInfo& x, const UserRuneInfo& y);
  static auto ComparerFor(RuneSortType type) {
    return type == RuneSortType::OrderByLevel ? ComparerByLevel : ComparerByStar;
  }
};
