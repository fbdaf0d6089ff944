/*
 * Gives the tests of windows with a carousel their common steps: open the editor, read the
 * entries, bring one to the middle, tap it, or choose from a wheel. The carousel is looked up anew
 * at each call in the window on top, so a test that changes windows must wait with Await before it
 * asks for entries, and that window must hold a carousel.
 */
#pragma once

#include "Tour.h"
#include "data/player/UserData.h"
#include "data/player/UserInfo.h"
#include "features/decks/Offers.h"
#include "ui/kit/navigation/OpenWindow.h"

// Words for tours through windows with a carousel.
class DeckTour : public HubTour {
 protected:
  using Ids = decks::Ids;
  static constexpr const char *kSave = "card.php?do=SetCardGroup", *kChoose = "card.php?do=SetDefalutGroup";

  template <class Window>
  static Window& Await() {
    ExpectTop(Window::kPath);
    Settle();
    StepFor(1);
    return *UISystem::FindWindow<Window>();
  }
  static UICardsRunesSet& Edit(bool cards = true, DeckSource deck = DeckSource::Own("301")) {
    OpenWindow(&UICardsRunesSet::Init, cards, std::move(deck));
    return Await<UICardsRunesSet>();
  }

  static CardLoop& Loop() { return *UISystem::TopWindow()->object().GetBelow<CardLoop>(); }
  static Ids Listed(bool markedOnly = false) {
    Ids ids;
    for (const auto& entry : Loop().entries()) {
      if (entry.isSelect || !markedOnly) ids.push_back(entry.id);
    }
    return ids;
  }
  static Ids Marked() { return Listed(true); }
  static void Centre(const std::string& id) {
    ASSERT_TRUE(Loop().MoveToUserCardRune(id)) << id << " is not listed";
    StepFor(1.5);
  }
  static void TapEntry(const std::string& id) {
    Centre(id);
    Tap(Loop().SelectCardObj()->object().name());
  }
  // Opens a wheel, turns it by so many entries and taps the one that has come to its middle.
  static void Pick(std::string_view button, float entries, std::string_view entry) {
    Tap(button);
    // One entry is 68 units of drag and 1.5 s long: 2 entries make 136 units in 3 s, and a
    // negative number turns the wheel back. With 0 the entry is tapped where the wheel opens.
    if (entries != 0) Drag({0, 0}, {0, 68 * entries}, 1.5 * std::abs(entries));
    StepFor(1.5);
    Tap(entry);
    StepFor(1);
  }
};
