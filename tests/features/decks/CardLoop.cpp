/*
 * Drives the deck editor's carousel with lists of ids made by hand and checks which entry comes to
 * the middle, which views exist and what taps, throws, the wheel and guide commands do to it. Fill
 * opens the editor when it is not there yet, gives the carousel a callback for taps and hands it
 * the ids; the tests then move it and let time run before they look. The callback counts into the
 * fixture and answers from it, so a test can change the answer between two taps.
 */
#include "data/player/CardsContainer.h"
#include "data/static/CardData.h"
#include "features/decks/DeckTour.h"
#include "platform/scene/Input.h"

namespace {

// The editor's carousel, filled by hand.
class CarouselTour : public DeckTour {
 protected:
  void Fill(Ids ids, const Ids& marked = {}) {
    if (!UISystem::FindWindow<UICardsRunesSet>()) Edit();
    // The comma counts the tap before the answer is given, so a refused tap is counted too.
    Loop().Init([this](const std::string&, bool) { return ++taps, allowed; }, {});
    Loop().Fill(std::move(ids), true,
                [&](const std::string& id) { return std::ranges::count(marked, id) > 0; });
    StepFor(1.5);
  }
  static Ids Thirty() {
    Ids ids;
    // The entry at index i has the id 50001 + i, so index 11 is 50012; the expected ids below rest
    // on this.
    for (int id = 50001; id <= 50030; ++id) ids.push_back(std::to_string(id));
    return ids;
  }
  static Object* View(int index) { return Loop().object().Descendant(fmt::format("CardElement_{}", index)); }
  static UICardElement& Card(int index) { return *View(index)->Get<UICardElement>(); }

  int taps = 0;
  bool allowed = true;
};

TEST_F(CarouselTour, ElevenViewsGoRound) {
  Fill(Thirty());
  Loop().m_n32LeftHaveNum = 2;
  struct Case {
    int target, centre, left;
  };
  // The cases run on in one carousel, so their order matters. Going to 5 shows 3 to 13, two
  // entries before the middle; going to 6 shows 4 to 14; going back to 5 keeps 4 to 14, because 5
  // is already among them. 99 is held to the last index, 29, with 19 to 29 shown, and -3 to 0.
  for (const Case& it : {Case{5, 5, 3}, Case{6, 6, 4}, Case{5, 5, 4}, Case{99, 29, 19}, Case{-3, 0, 0}}) {
    Loop().MoveToPanel(it.target);
    StepFor(2);
    EXPECT_EQ(Loop().centredId(), Thirty()[it.centre]);
    EXPECT_EQ(Loop().object().AllBelow<UICardElement>().size(), 11u);
    for (int index = it.left; index < it.left + 11; ++index) {
      ASSERT_TRUE(View(index)) << index << " around " << it.target;
      EXPECT_EQ(Card(index).cardId(), Thirty()[index]);
      EXPECT_EQ(Card(index).cardObject->userCardInfo().UserCardId(), Thirty()[index]);
      EXPECT_TRUE(Card(index).cardObject->object().shown());
    }
  }
  // The mark belongs to the entry and not to its view. 50002 is index 1: around 20 no view may
  // still carry its mark, and back at 0 the view of index 1 has to show it again, greyed.
  Loop().SetUserCardAlive("50002", false);
  Loop().MoveToPanelNow(20);
  StepFor(0.2);
  EXPECT_TRUE(std::ranges::all_of(Loop().object().AllBelow<UICardElement>(), &UICardElement::isalive));
  Loop().MoveToPanelNow(0);
  StepFor(0.2);
  EXPECT_FALSE(Card(1).isalive());
  EXPECT_TRUE(Card(1).cardObject->tex_main->grey);
}

TEST_F(CarouselTour, WhatComesByItselfLeavesTheMiddleWhereItIs) {
  // The ids come in by value, so the erasing works on a copy.
  const auto without = [](const Ids& gone, Ids ids = Thirty()) {
    std::erase_if(ids, [&](const std::string& id) { return std::ranges::count(gone, id) > 0; });
    return ids;
  };
  Ids more = Thirty();
  more.insert(more.begin(), {"50031", "50032"});
  struct Case {
    Ids ids;
    const char* centred;
  };
  // 50012 is in the middle, or on its way there, before each refill. It stays when it is still
  // listed, even if two newcomers push it from index 11 to 13. When it has gone, 50013 behind it
  // takes over; when that has gone too, 50011 before it does. A list that shares nothing but its
  // start ends on its last entry, and an empty one centres nothing.
  for (const Case& it : {Case{more, "50012"}, Case{without({"50012"}), "50013"},
                         Case{without({"50003", "50012", "50013"}), "50011"},
                         Case{{"50001", "50002"}, "50002"}, Case{{"50033"}, "50033"}, Case{{}, ""}}) {
    // After 0.1 s the refill meets a carousel that is still moving, after 2 s one at rest; the
    // middle is checked at once in the second case alone.
    for (const double moving : {0.1, 2.0}) {
      SCOPED_TRACE(fmt::format("{} cards after {} s", it.ids.size(), moving));
      Fill(Thirty());
      Loop().MoveToPanel(11);
      StepFor(moving);
      Loop().InPlace([&] { Loop().Fill(it.ids, true, [](const std::string&) { return false; }); });
      if (moving > 1) {
        EXPECT_EQ(Loop().centredId(), it.centred) << "at once";
      }
      StepFor(2);
      EXPECT_EQ(Loop().centredId(), it.centred);
    }
  }
}

TEST_F(CarouselTour, SaysWhenItIsEmpty) {
  Fill({});
  Read("nothing to show");
  Shoot("decks-empty");
  Fill({"50001"});
  EXPECT_FALSE(Seen("nothing to show"));
}

TEST_F(CarouselTour, ThrowsAndTapsEndOnAnEntry) {
  Fill(Thirty());
  int rests = 0;
  // Calls with a null element are left out, so rests counts the times an entry has come to the
  // middle.
  Loop().OnSelectCardChange = {Forever, [&](LoopElement* centred) { rests += centred != nullptr; }};
  allowed = false;
  Tap("CardElement_2");
  StepFor(1);
  EXPECT_EQ(Loop().centredId(), "50003") << "it is centred although it is refused";
  EXPECT_EQ(Marked(), Ids());
  Drag({300, -90}, {-330, 0});
  Film("decks-carousel", 1.2);
  StepFor(3);
  // Ids of five digits sort as text just as they do as numbers, so this says that the throw went
  // beyond index 5.
  EXPECT_GT(Loop().centredId(), "50006");
  EXPECT_FLOAT_EQ(Loop().SelectCardObj()->object().scale().x, 1);
  // One rest is from the tap that centred 50003 and one from the throw; the throw itself is not
  // counted as a tap.
  EXPECT_EQ(rests, 2);
  EXPECT_EQ(taps, 1);
  Loop().m_panel->Wheel(-0.7f);
  StepFor(3);
  EXPECT_EQ(rests, 3);
  Loop().MoveToPanel(20);
  StepFor(0.1);
  Input::Wheel(0);
  StepFor(3);
  EXPECT_EQ(Loop().centredId(), Thirty()[20]) << "a wheel that turns sideways stops nothing";
}

TEST_F(CarouselTour, AGuideMovesItAndTapsComeBack) {
  // 50019 and 50020 are card 37 at the levels 1 and 0; 50025 and 50026 card 1 at level 0.
  struct Case {
    const char *command, *centred;
  };
  // 50025 is the one marked entry: EquipCard_1 goes to it, while Card_1 goes to its unmarked twin
  // 50026. Card_37 has two entries to choose from and takes the one at level 0; UserCard_ names
  // the id itself. The commands with nullptr must move nothing.
  for (const Case& it : {Case{"Card_37", "50020"}, Case{"Card_1", "50026"}, Case{"EquipCard_1", "50025"},
                         Case{"UserCard_50019", "50019"}, Case{"Card_12", nullptr}, Case{"Card_777", nullptr},
                         Case{"Card", nullptr}, Case{"Dance_1", nullptr}}) {
    SCOPED_TRACE(it.command);
    Fill({"50001", "50019", "50020", "50025", "50026"}, {"50025"});
    taps = 0;
    Loop().Pause();
    Loop().Control(it.command);
    // The carousel is paused here. Once a command has been followed, a tap on another entry is not
    // passed on; after a command that led nowhere it still is. The drag below must move nothing in
    // either case.
    Input::Tap(*View(0));
    Step();
    EXPECT_EQ(taps, it.centred ? 0 : 1);
    Drag({300, -90}, {-330, 0});
    StepFor(2);
    EXPECT_EQ(Loop().centredId(), it.centred ? it.centred : "50001");
    taps = 0;
    Tap(Loop().SelectCardObj()->object().name());
    EXPECT_EQ(taps, 1);
    Loop().Resume();
  }
}

TEST_F(CarouselTour, ShowsTheCardsOfAContainer) {
  Edit();
  const auto dealt = std::make_shared<CardsContainer>();
  dealt->AddCard("12", 10);
  Loop().onFinished = nullptr;
  Loop().Init({}, {}, dealt);
  // The id "0" is none of the player's cards: it has to lead to card 12, the first that was put
  // into the container.
  Loop().addCardElement("0", true, false);
  Loop().Recenter(true);
  StepFor(0.1);
  EXPECT_EQ(Card(0).cardObject->baseCardData()->CardId(), "12");
  EXPECT_TRUE(Card(0).isalive() && Card(0).cardObject->check);
}

TEST_F(CarouselTour, ALockSetInTheDetailsShowsOnTheCard) {
  Fill({"50002"});
  Tap("m_objCardSeeDetails");
  Settle();
  Input::Tap(CardRuneDetailsWindow::current->obj_buttons[1]->object());
  StepFor(1);
  // A message may or may not follow the tap on the lock; if one does, it is closed so that the
  // card can be looked at.
  if (UISystem::TopMessageBox()) Back();
  StepFor(1);
  EXPECT_TRUE(Card(0).cardObject->locked);
}

}  // namespace
