#pragma once

#include <map>
#include <optional>
#include <set>
#include <string>
#include <vector>

#include "data/player/CardSortType.h"
#include "data/player/UserCardInfo.h"
#include "data/player/UserRuneInfo.h"
#include "ui/kit/cards/CardChoices.h"

// Which of the player's cards and runes a list shows, and in what order:
//
//   decks::CardFilter filter{.star = UIStar::FiveStar, .season = 0};
//   for (const std::string& id : decks::ListCards(UICardSortType::OrderByAttackUp, filter)) ...
namespace decks {

using Ids = std::vector<std::string>;

Ids SplitIds(std::string_view joined);  // "50001_50002"; both leave empty ones out
std::string JoinIds(Ids ids);

constexpr int kNoSeason = -1;  // as a filter: the cards that belong to none
bool InSeason(const CardData& card, int season);

// What is not set lets every card pass, but for those that the card table lacks.
struct CardFilter {
  enum class Kind { Any, Ordinary, Contract };
  Kind kind = Kind::Any;
  UIStar star = UIStar::AllStar;
  UICardRace race = UICardRace::AllRace;
  std::set<int> allRaces{};   // what AllRace stands for, where that is not every one
  std::set<int> onlyRaces{};  // whatever race is asked for
  std::optional<int> season{};
  std::vector<std::string> tags{};  // it has all of them
  std::string name{};               // a part of its name
  bool lockedOnly = false;
  std::optional<std::set<int>> camps{};  // 0: blessed by none
  Ids excluded{};                        // user card ids
  bool unknownToo = false;               // cards that the table lacks, while no star or race is asked for

  bool operator()(const UserCardInfo& card) const;
  bool operator()(const CardData& card) const;  // by star, race, season, name and tags alone
};

struct RuneFilter {
  UIStar star = UIStar::AllStar;
  UIRuneProperty property = UIRuneProperty::AllProperty;

  bool operator()(const UserRuneInfo& rune) const;
};

// The player's lists are ascending. A sort named "Up" shows the largest first, so it walks them from the end.
template <class Key>
struct Order {
  Key key;
  bool fromStart = false;
};
Order<CardSortType> OrderOf(UICardSortType sort);  // newest first, for a value that is no sort
Order<RuneSortType> OrderOf(UIRuneSortType sort);

// These leave the player's collection in the order of the sort.
Ids ListCards(UICardSortType sort, const CardFilter& filter);
Ids ListRunes(UIRuneSortType sort, const RuneFilter& filter);

// Every tag of the skill table, and whether it is among the chosen ones: for CardTagFilterWindow.
std::map<std::string, bool> AllTags(const std::vector<std::string>& chosen);
std::string TagsCaption(const std::vector<std::string>& chosen);  // of the button that opens it

}  // namespace decks
