#pragma once

#include "data/player/UserCards.h"
#include "features/decks/DeckTour.h"

// Words for tours through the buildings in which things are made, melted and sold.
class TradeTour : public DeckTour {
 protected:
  template <class Window>
  static Window& Visit(std::string_view building) {
    Tap("innerCity");
    ExpectTop("InnerCity");
    Settle();
    Tap(building);
    return Await<Window>();
  }
  template <class T>
  static T& The() {
    return *UISystem::TopLayer()->object().GetBelow<T>();
  }
  static void Told(std::string_view text, Line line = Line::current()) {
    Read(text, line);
    Back();
    Settle(line);
  }
  static void Agree(std::string_view button, Line line = Line::current()) {
    Tap(button, line);
    Tap("sure", line);
  }

  static void Fetch(Task<bool> request) {
    StepUntil([&] { return request.done(); });
    Step();
  }
  // What the client believes; the server must tell the same.
  static std::int64_t Coins() {
    const std::int64_t booked = UserData::Info()->Coins();
    Fetch(UserData::RequestUserInfo());
    EXPECT_EQ(UserData::Info()->Coins(), booked);
    return booked;
  }
  static int CardsOwned() {
    const int known = UserData::Cards()->UserCardsNum();
    Fetch(UserData::RequestUserCards());
    EXPECT_EQ(UserData::Cards()->UserCardsNum(), known);
    return known;
  }
};
