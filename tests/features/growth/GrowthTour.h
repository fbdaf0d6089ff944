/*
 * Gives the growth tests their shared steps: opening the window, waiting for it, closing refusals
 * and settling accounts. The helpers act on whatever is on top, so a test must wait for a window
 * before it uses the page inside.
 */
#pragma once

#include "Tour.h"
#include "data/player/UserCards.h"
#include "data/player/UserData.h"
#include "data/player/UserInfo.h"
#include "features/growth/Offers.h"
#include "ui/framework/UISystem.h"

// Words for tours through the growth window.
class GrowthTour : public HubTour {
 protected:
  using Purse = std::pair<std::int64_t, std::int64_t>;  // coins and crystals
  static constexpr const char *kKnight = "50004",       // level 10, washed, can ascend
      *kPilot = "50002";                                // level 10, never washed
  static constexpr const char* kConfig = "strengandwash.php?do=GetStrengAndWashConf";

  template <class T>
  static T& The() {
    // The result is not checked, so a T must exist in the top layer.
    return *UISystem::TopLayer()->object().GetBelow<T>();
  }
  static UserCardInfo Card(std::string_view id) { return UserData::Cards()->GetUserCardInfo(id); }
  // The line defaults to the caller's, so that a failure points into the test.
  static void Await(std::string_view window, Line line = Line::current()) {
    ExpectTop(window, line);
    Settle(line);
    StepFor(1);
  }
  static void EnterSelection() {
    Tap("innerCity");
    Await("InnerCity");
    Tap("Btn_CardRuneUI");
    Await(SelectCardWindow::kPath);
  }
  static void Grow(const auto& card) {
    CardGrowthWindow::Open(card);
    Await(CardGrowthWindow::kPath);
  }
  static void SkipReveal() {
    Await("CardRuneBornWindowPrefab");
    Tap("m_pobjSkip");
  }
  static void Refused(std::string_view text = kRefusal, Line line = Line::current()) {
    Read(text, line);
    Back();
  }

  // What has been paid since the last call; the server has taken the same.
  Purse Paid() {
    const auto purse = [] { return Purse(UserData::Info()->Coins(), UserData::Info()->Cash()); };
    // The client's own booking is remembered before the server's figures replace it. If both
    // agree, the purchase was booked correctly; the difference is positive for money spent.
    const Purse booked = purse(), before = std::exchange(purse_, booked);
    UserData::RequestUserInfo();
    StepFor(0.1);
    EXPECT_EQ(purse(), booked);
    return {before.first - booked.first, before.second - booked.second};
  }
  void SetUp() override {
    HubTour::SetUp();
    // The first call only stores the starting purse; its result means nothing.
    Paid();
  }

 private:
  Purse purse_;
};
