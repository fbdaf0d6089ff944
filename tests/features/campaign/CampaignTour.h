#pragma once

#include "Tour.h"
#include "data/player/UserData.h"
#include "data/player/UserInfo.h"
#include "features/campaign/Offers.h"
#include "features/campaign/world/MapPoint.h"
#include "sample/Game.h"
#include "ui/framework/UISystem.h"
#include "ui/kit/rewards/BonusShow.h"

// The sample player has all stars of map 1, where stage 3 strikes back, and is at stage 202 of map 2. A test
// changes what it needs, and then enters the hub.
class CampaignTour : public Tour {
 protected:
  void Change(std::string_view operation, const std::function<void(Json data)>& change) {
    change(sample_.Data(operation));
    server.SetAnswer(operation, sample_.Answer(operation).dump());
  }
  void ChangeProfile(std::string_view key, const Json& value) {
    Change("user.php?do=GetUserinfo", [&](Json profile) { profile.set(key, value); });
  }
  void GiveMonthCard() { ChangeProfile("OnCard", "2099-01-01 00:00:00"); }

  void EnterWorld(std::string_view entrance = "outCity") {
    EnterHub();
    Tap(entrance);
    Settle();
  }
  void EnterMap(std::string_view map, std::string_view entrance = "outCity") {
    EnterWorld(entrance);
    Tap(map);
    ExpectTop("MapUI");
    Settle();
  }
  static void TakeBonuses() {
    for (int box = 0; box < 10 && !BonusShow::m_queueMsg.empty(); ++box) {
      StepFor(1);
      Drag({}, {});
      StepFor(1);
    }
  }

  static MapUI& Board() { return *UISystem::FindWindow<MapUI>(); }
  static MapPoint& Point(std::string_view name) { return *Seen(name)->Get<MapPoint>(); }
  static UserInfo& Player() { return *UserData::Info(); }

  // The profile that the client has worked out is the server's.
  static void ExpectBooked() {
    const auto figures = [] { return std::tuple(Player().Coins(), Player().Exp(), Player().Energy()); };
    const auto booked = figures();
    const auto asked = UserData::RequestUserInfo();
    StepUntil([&] { return !asked.running(); });
    EXPECT_EQ(booked, figures());
  }

 private:
  sample::Game sample_{"sample/answers"};
};
