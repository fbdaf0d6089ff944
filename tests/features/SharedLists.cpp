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
    const std::string window = UISystem::TopWindow()->object().name();
    Settle();
    FailNext(operation);
    ask();
    StepFor(1);
    EXPECT_FALSE(UISystem::TopMessageBox());
    EXPECT_EQ(UISystem::TopWindow()->object().name(), window) << operation;
    UISystem::BacktoRoot();
    Settle();
  }
}

}  // namespace
