/*
 * Checks that windows hold out when the player's lists are answered late, refused or renewed by
 * somebody else's request. The tests loop over small tables that pair a way to open a window with
 * a request for the list it shows. In each round the window opens, the answer is delayed, refused
 * or repeated, and BacktoRoot or Back clears the screen for the next round. Settling before a
 * fault is armed lets the window load its own data first; arming it before opening hits the window
 * itself.
 */
#include "Tour.h"
#include "data/player/UserData.h"
#include "features/contracts/SelectConstract.h"
#include "features/decks/Offers.h"
#include "features/growth/Offers.h"
#include "features/hunts/Offers.h"
#include "features/social/Offers.h"
#include "ui/framework/UISystem.h"
#include "ui/kit/navigation/OpenWindow.h"

namespace {

// All windows are told of the player's lists, whoever has asked for them.
TEST_F(HubTour, WhatOthersAskForInVainClosesNoWindow) {
  // Static, so that the lambdas can use it without a capture and still turn into function
  // pointers.
  static SelectElementData record;
  const struct {
    void (*open)();
    Task<bool> (*ask)();
    const char* operation;
  } cases[] = {
      {[] { OpenWindow<friendList>(); }, [] { return UserData::RequestUserInfo(); },
       "user.php?do=GetUserinfo"},
      {[] { OpenWindow<friendList>(); }, [] { return UserData::RequestFriendList(); },
       "friend.php?do=GetFriends"},
      {[] { OpenWindow<ThieveList>(); }, [] { return UserData::RequestThieves(); },
       "arena.php?do=GetThieves"},
      {[] { OpenWindow<SelectCardWindow>(); }, [] { return UserData::RequestUserCards(); },
       "card.php?do=GetUserCards"},
      {[] { SelectBase::Open(record, SelectBase::InterfaceType::eCard, {}); },
       [] { return UserData::RequestUserCards(); }, "card.php?do=GetUserCards"},
      {[] { SelectConstract::Open(record, SelectBase::InterfaceType::eCard, {}); },
       [] { return UserData::RequestUserCards(); }, "card.php?do=GetUserCards"},
  };
  for (const auto& [open, ask, operation] : cases) {
    open();
    // A copy of the name, taken while the window is surely open, to compare with whatever is on
    // top later.
    const std::string window = UISystem::TopWindow()->object().name();
    Settle();
    // Armed after Settle: the window has its data, and the refusal meets the request of ask alone.
    FailNext(operation);
    ask();
    StepFor(1);
    EXPECT_FALSE(UISystem::TopMessageBox());
    EXPECT_EQ(UISystem::TopWindow()->object().name(), window) << operation;
    UISystem::BacktoRoot();
    Settle();
  }
}

TEST_F(HubTour, APickerOpensAlsoBehindAnotherWindow) {
  static SelectElementData record;
  // The plus turns each lambda into a function pointer, which gives the list a single element
  // type.
  for (void (*open)() : {+[] { SelectBase::Open(record, SelectBase::InterfaceType::eCard, {}); },
                         +[] { SelectConstract::Open(record, SelectBase::InterfaceType::eCard, {}); }}) {
    // The picker's own card request hangs while another window is laid over it. It must finish
    // loading from behind and be ready when it is uncovered.
    server.Next(sample::Fault::Late, "card.php?do=GetUserCards");
    open();
    UISystem::CreateWindow("GUI/StrengthenRoom/StrengthenResult");
    StepFor(0.5);
    server.Release();
    StepFor(1);
    EXPECT_FALSE(UISystem::inLoading());
    Back();
    Settle();
    EXPECT_TRUE(UISystem::TopWindow()->inited());
    UISystem::BacktoRoot();
  }
}

TEST_F(HubTour, AWindowWithoutItsDataClosesAlsoBehindAnother) {
  for (const auto& [path, operation] : {std::pair{"GUI/Pray/CurrencyExchange/CurrencyExchangeWindowPrefab",
                                                  "InoriExchange.php?do=GetUserCurInfo"},
                                        {"GUI/Arenaking/GetOpponent", "arenaking.php?do=GetOpponent"}}) {
    // Armed before the window is created, so its first request for data is refused while the
    // gallery shelf already covers it.
    FailNext(operation);
    UISystem::CreateWindow(path);
    UISystem::CreateWindow("GUI/Gallery/CardShelf");
    Read(kRefusal);
    // The first Back closes the message and the second the shelf. The main interface must then be
    // on top, which shows that the window without data has gone from underneath.
    Back();
    Settle();
    Back();
    ExpectTop("MainInterface");
  }
}

// Where each list stands, and which card or rune is in the middle.
std::vector<std::string> Places() {
  // Positions are rounded to whole units, so a tiny drift makes no difference: 12.3 and -7.8
  // become "12 -8". Loops have no such position and are noted by the id in their middle.
  std::vector<std::string> places;
  for (const ScrollPanel* list : UISystem::TopWindow()->object().AllBelow<ScrollPanel>(true))
    places.push_back(fmt::format("{:.0f} {:.0f}", list->object().position().x, list->object().position().y));
  for (const CardLoop* loop : UISystem::TopWindow()->object().AllBelow<CardLoop>(true))
    places.push_back(loop->centredId());
  return places;
}

TEST_F(HubTour, WhatComesByItselfMovesNoList) {
  static SelectElementData record;
  const struct {
    void (*open)();
    Task<bool> (*ask)(Asker);
  } cases[] = {
      {[] { OpenWindow<friendList>(); }, UserData::RequestFriendList},
      {[] { OpenWindow<SelectCardWindow>(); }, UserData::RequestUserCards},
      {[] { SelectBase::Open(record, SelectBase::InterfaceType::eCardMaterial, {}); },
       UserData::RequestUserCards},
      {[] { SelectBase::Open(record, SelectBase::InterfaceType::eRuneMaterial, {}); },
       UserData::RequestUserRunes},
      {[] { SelectConstract::Open(record, SelectBase::InterfaceType::eCardMaterial, {}); },
       UserData::RequestUserCards},
  };
  for (const auto& [open, ask] : cases) {
    open();
    SCOPED_TRACE(UISystem::TopWindow()->object().name());
    Settle();
    StepFor(1);
    // Taken after an extra second, so that opening movements are not mistaken for scrolling.
    const auto start = Places();
    Drag({100, -60}, {-250, 120}, 0.5);
    StepFor(3);
    const auto scrolled = Places();
    // Proves that the drag moved something; otherwise the equality below would say nothing.
    EXPECT_NE(scrolled, start);
    // Asks for the same list again on behalf of nobody in particular, as if it came by itself.
    ask({});
    StepFor(2);
    EXPECT_EQ(Places(), scrolled);
    UISystem::BacktoRoot();
    Settle();
  }
}

}  // namespace
