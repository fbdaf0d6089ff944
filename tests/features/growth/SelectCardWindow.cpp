/*
 * Tests the selection of cards for growth: sorting, filters, search, tags and camps, and the list
 * opened from the event. Listed reads the window's data in order, while Cells counts what is drawn
 * for it; the tests compare both because a filter must reach each.
 */
#include "features/growth/GrowthTour.h"
#include "features/growth/selection/CardAwakeCardElement.h"

namespace {

class GrowthSelectionTour : public GrowthTour {
 protected:
  static std::string Listed() {
    std::vector<std::string> ids;
    // The window is looked up by type, so this also works while something else lies on top. Cells
    // needs the window itself in the top layer.
    for (const UserCardInfo& card : UISystem::FindWindow<SelectCardWindow>()->userCardInfoList)
      ids.push_back(card.CardId());
    return Text::Join(ids, " ");
  }
  static std::size_t Cells() {
    return The<SelectCardWindow>().object().AllBelow<SelectCardAwake>(true).size();
  }
  static void Choose(std::string_view menu, std::string_view entry) {
    Tap(menu);
    Tap(entry);
  }
};

TEST_F(GrowthSelectionTour, FiltersWorkTogether) {
  EnterSelection();
  EXPECT_EQ(Cells(), 34u);  // without the two contracts
  Tap("m_starSizer");
  Tap("m_orderSizer");
  // Opening the second menu must close the first. Back then closes the menu and leaves the window
  // open.
  EXPECT_FALSE(Seen("5 stars"));
  Shoot("growth-selection");
  Back();
  EXPECT_FALSE(Seen("Lowest level"));
  Tap("m_orderSizer");
  Tap("Lowest level");
  Choose("m_starSizer", "5 stars");
  // The lowest level comes first; further choices narrow this list and keep its order.
  EXPECT_EQ(Listed(), "24 12");
  EXPECT_EQ(Cells(), 2u);
  Choose("m_raceSizer", "Forest");
  EXPECT_EQ(Listed(), "24");
  Choose("m_raceSizer", "All races");
  Choose("m_starSizer", "3 stars");
  Choose("m_seasonSizer", "Season of the Long Tide");
  EXPECT_EQ(Listed(), "52 49");

  // Capitals must not matter to the search.
  Type("m_InputText", "MOON");
  Tap("search");
  EXPECT_EQ(Listed(), "52");
  // Cards that arrive anew must not undo the filters or the search.
  UserData::RequestUserCards();
  StepFor(1);
  EXPECT_EQ(Listed(), "52");
  The<SelectCardWindow>().m_InputText->text = "";
  // Emptying the field changes nothing by itself; the search has to be tapped.
  Tap("search");
  EXPECT_EQ(Listed(), "52 49");
  Type("m_InputText", "MOON");
  Tap("search");
  Choose("m_seasonSizer", "Traditional");  // the search lasts until the next choice
  EXPECT_EQ(*The<SelectCardWindow>().m_InputText->text, "");
  Tap("tags");
  Tap("Crew");
  Tap("OK");
  Await(SelectCardWindow::kPath);
  EXPECT_EQ(Listed(), "6");
  EXPECT_EQ(*The<SelectCardWindow>().m_cardTagTitle->text, "Crew");

  Tap("camps");
  Shoot("growth-camps");
  Tap("The Lamp");
  EXPECT_FALSE(Seen("m_check"));
  Tap("The Lamp");
  Tap("allCamps");
  Back();
  Choose("m_orderSizer", "Highest level");
  EXPECT_EQ(Listed(), "6") << "the camps were not confirmed";
  Tap("camps");
  // With every camp chosen, this tap clears them all. Confirmed, that leaves no card, unlike the
  // changes above that were dropped with Back.
  Tap("allCamps");
  Tap("confirmCamps");
  Read("No card fits");
}

TEST_F(GrowthSelectionTour, ADoubleTapLeavesAMenuOpen) {
  EnterSelection();
  TapTwice("m_starSizer");
  EXPECT_TRUE(Seen("5 stars"));
}

TEST_F(GrowthSelectionTour, TheEventShowsItsCardsOnceTheServerHasNamedThem) {
  // The answer is held back, so the window opens before the cards of the event are known and must
  // show an empty list, not all cards.
  server.Next(sample::Fault::Late, "strengandwash.php?do=GetLimitCardEnhancementAllId");
  UISystem::TopWindow()->object().Call("OnclickTimeActivities");
  Await(SelectCardWindow::kPath);
  Read("Limited awakening");
  EXPECT_EQ(Listed(), "");
  server.Release();
  StepUntil([] { return Listed() == "24 7 6 12"; });
  EXPECT_EQ(Cells(), 4u);
}

TEST_F(GrowthSelectionTour, WithoutCampsNoCardIsHidden) {
  server.SetAnswer("GodGrace.php?do=GodGraceCamps", R"({"data": []})");
  UserData::RequestCamp();
  EnterSelection();
  // Makes sure that the empty answer has arrived; otherwise the full list would prove nothing.
  ASSERT_TRUE(UserData::Cemp().empty());
  EXPECT_EQ(Cells(), 34u);
  // Opening the camps asks the server again, so a list that was empty before can still be filled.
  server.SetAnswer("GodGrace.php?do=GodGraceCamps", R"({"data": [{"CampId": "1", "CampName": "The Sail"}]})");
  Tap("camps");
  Read("The Sail");
}

}  // namespace
