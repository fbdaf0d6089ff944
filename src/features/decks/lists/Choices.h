#pragma once

#include "ui/kit/cards/CardChoices.h"
#include "ui/kit/choice/SelectGroup.h"

// The wheels above a list of cards or runes, and the captions of their buttons:
//
//   if (co_await decks::Rechoose(*this, decks::kStars, filter_.star)) ShowCards();
namespace decks {

inline constexpr SelectGroup::Entry kCardSorts[] = {
    {"cardArrange_1", 0},  {"cardArrange_6", 1},   {"cardArrange_7", 2},
    {"cardArrange_8", 3},  {"cardArrange_8_5", 4}, {"cardArrange_9", 5},
    {"cardArrange_10", 6}, {"cardArrange_2", 7},   {"cardArrange_3", 8}};
inline constexpr SelectGroup::Entry kCardSortsWithId[] = {
    {"cardArrange_1", 0},   {"cardArrange_6", 1},  {"cardArrange_7", 2},  {"cardArrange_8", 3},
    {"cardArrange_8_5", 4}, {"cardArrange_14", 9}, {"cardArrange_15", 10}};
inline constexpr SelectGroup::Entry kRuneSorts[] = {{"cardArrange_1", 0},
                                                    {"cardArrange_11", 1},
                                                    {"cardArrange_12", 2},
                                                    {"cardArrange_4", 3},
                                                    {"cardArrange_5", 4}};
inline constexpr SelectGroup::Entry kContractSorts[] = {{"contract_1", 0}, {"contract_2", 1}};
inline constexpr SelectGroup::Entry kStars[] = {{"allStartLv", 0}, {"startLv_1", 1}, {"startLv_2", 2},
                                                {"startLv_3", 3},  {"startLv_4", 4}, {"startLv_5", 5}};
inline constexpr SelectGroup::Entry kRaces[] = {{"all_races", 0}, {"kindom", 1}, {"senlin", 2}, {"hell", 4},
                                                {"manghuan", 3},  {"mozu", 5},   {"shenzu", 6}};
inline constexpr auto kRacesWithoutGods = std::span(kRaces).first<6>();
inline constexpr SelectGroup::Entry kProperties[] = {
    {"all_qua", 0}, {"g_qua", 1}, {"w_qua", 2}, {"wi_qua", 3}, {"f_qua", 4}};

// Closing a wheel chooses what was current.
template <class Value>
Task<Value> Choose(std::span<const SelectGroup::Entry> entries, Value current) {
  co_return static_cast<Value>(co_await SelectGroup::Choose(entries, static_cast<int>(current)));
}
// Changes what a window has set. False when the player leaves it as it was.
template <class Value>
Task<bool> Rechoose(const Component& window, std::span<const SelectGroup::Entry> entries, Value& setting) {
  const Value chosen = co_await Choose(entries, setting);
  co_return std::exchange(setting, chosen) != chosen;
}
Task<int> ChooseSeason(int current);
std::string SeasonName(int season);

// Among the player's decks, which can be renamed there: the id of one, or what is still to be made. Closing
// the wheel ends the task that waits.
constexpr int kNewDeck = 0, kNewDefenceDeck = -1;
Task<int> ChooseDeck(bool offerNew = true);

}  // namespace decks

// On a button, these show the choice that its window broadcasts.
class UIStarTxt : public Component {
 public:
  void OnGUIStar(int star);
  void OnGUIContract(int sort);
  CALLS(UIStarTxt, OnGUIStar, OnGUIContract)
};

class UIRacePropertyTxt : public Component {
 public:
  void OnGUICardRace(int race);
  void OnGUIRuneProperty(int property);
  CALLS(UIRacePropertyTxt, OnGUICardRace, OnGUIRuneProperty)
};

// The button of the sorts keeps its caption.
class UISortTxt : public Component {
 public:
  void OnGUICardSortTxt() {}
  void OnGUIRuneSortTxt() {}
  CALLS(UISortTxt, OnGUICardSortTxt, OnGUIRuneSortTxt)
};
