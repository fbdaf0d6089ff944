/*
 * Opens the picker on a record that the fixture owns and checks that choices, order and filters
 * pass through it. The record goes in by reference and outlives the window, so a test can read the
 * chosen ids after closing and open the picker again with what was left there.
 */
#include "data/player/UserCardGroups.h"
#include "data/static/RuneData.h"
#include "features/decks/DeckTour.h"
#include "features/decks/lists/Owned.h"

namespace {

using Kind = SelectBase::InterfaceType;

class PickerTour : public DeckTour {
 protected:
  SelectBase& Open(Kind kind, const SelectBase::Options& options = {}) {
    SelectBase::Open(record, kind, options);
    return Await<SelectBase>();
  }

  SelectElementData record;
};

TEST_F(PickerTour, OneTargetTakesThePlaceOfAnother) {
  // An order of 42 must not survive the opening: the picker puts OrderByGetTime in its place.
  record.m_eCardSortType = static_cast<UICardSortType>(42);
  SelectList& list = *Open(Kind::eCard, {.activeCheckBox = true}).m_SelectList;
  EXPECT_EQ(record.m_eCardSortType, UICardSortType::OrderByGetTime);
  Read("Choose a card");
  TapEntry("50001");
  Read("max");
  TapEntry("50003");
  EXPECT_EQ(record.m_strIDs, Ids{"50003"});
  EXPECT_EQ(Marked(), Ids{"50003"});
  EXPECT_EQ(std::ranges::count_if(list.object().AllBelow<LoopElement>(), &LoopElement::bChecked), 1);

  // Of the 16400 points, 14100 are used up at level 9; the 2300 left are half of the 4600 for the
  // next level, hence 0.5 on the bar.
  UserData::UpdateCard("50003", 9, 14100 + 2300);
  Centre("50003");
  Read("2300/4600");
  EXPECT_FLOAT_EQ(list.m_uisprExpRed->value, 0.5f);
  Shoot("picker-target");

  const std::size_t all = Listed().size();
  Tap("m_objCheckBox");
  EXPECT_EQ(Listed().size(), all) << "at first only the caller's filter hears of it";
  // The check box was ticked before and changed nothing by itself; choosing an order builds the
  // list anew, and now the tick narrows it to 15. Taking the tick away brings all back at once.
  Pick("sort", 1, "Most attack");
  EXPECT_EQ(Listed().size(), 15u);
  Tap("m_objCheckBox");
  EXPECT_EQ(Listed().size(), all);
  Back();
  ExpectTop("MainInterface");
  Open(Kind::eCard);
  EXPECT_EQ(Marked(), Ids{"50003"});
  EXPECT_EQ(record.m_eCardSortType, UICardSortType::OrderByAttackUp);
}

TEST_F(PickerTour, MaterialsHaveAMaximum) {
  Open(Kind::eRuneMaterial, {.maxSelect = 2, .maxSelectTips = "decks.tips"});
  Read("Choose runes");
  // The third tap goes beyond maxSelect, so it brings up the caller's tip and leaves the first two
  // chosen, in the order of the taps.
  for (const char* id : {"60008", "60006", "60007"}) TapEntry(id);
  Read("Fill every slot");
  Back();
  EXPECT_EQ(Marked(), (Ids{"60008", "60006"}));
  TapEntry("60008");
  TapEntry("60007");
  Read("2 chosen");
  Shoot("picker-runes");
  Pick("race", 4, "Fire");
  ASSERT_FALSE(Listed().empty());
  for (const std::string& id : Listed()) EXPECT_EQ(decks::OwnedRune(id).BaseRune()->Property(), "4");
  Tap("ok");
  ExpectTop("MainInterface");
  // 60008 was given back and 60007 added behind 60006. The filter by race in between must not drop
  // a chosen rune.
  EXPECT_EQ(record.m_strIDs, (Ids{"60006", "60007"}));
}

TEST_F(PickerTour, SelectAllTakesWhatTheCallerAllows) {
  // The second argument follows the check box: without the tick ids from 50034 on are shown, with
  // it 50036 alone. Comparing as text works because the ids have equal length.
  record.m_IsCanShowCallback = [](const std::string& id, bool few) {
    return id >= (few ? "50036" : "50034");
  };
  SelectBase& picker = Open(Kind::eCardMaterial, {.activeAllSelect = true, .activeCheckBox = true});
  Tap("m_AllSelect");
  EXPECT_EQ(record.m_strIDs, (Ids{"50034", "50035", "50036"})) << "nothing that is hidden, unless it says so";
  Shoot("picker-materials");
  TapEntry("50036");
  EXPECT_FALSE(picker.m_AllSelect->checked);
  TapEntry("50036");
  Tap("m_objCheckBox");
  // The tick hides 50034 and 50035 but leaves them chosen, so the record still holds three ids
  // while one is listed.
  EXPECT_EQ(Listed(), Ids{"50036"});
  EXPECT_FALSE(picker.m_AllSelect->checked);
  EXPECT_EQ(record.m_strIDs.size(), 3u);

  // Now the caller also names ids that are not listed. The first tap adds 50030, as 50035 is
  // already in; the second takes out these two and leaves 50034 and 50036, which the callback does
  // not name.
  record.m_IsCanSelectCallback = [](const std::string& id, bool) { return id == "50030" || id == "50035"; };
  Tap("m_AllSelect");
  EXPECT_EQ(record.m_strIDs, (Ids{"50034", "50035", "50036", "50030"}));
  Tap("m_AllSelect");
  EXPECT_EQ(record.m_strIDs, (Ids{"50034", "50036"}));
}

TEST_F(PickerTour, ItClosesWhenTheCardsDoNotCome) {
  FailNext("card.php?do=GetUserCards");
  SelectBase::Open(record, Kind::eCard, {});
  Read(kRefusal);
  Back();
  ExpectTop("MainInterface");
}

}  // namespace
