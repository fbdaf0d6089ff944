#pragma once

#include "core/Session.h"
#include "platform/scene/Task.h"

// What the activity centre has to offer now. None of it tells the player of a failure.
class ActivityCenterAvailability : public PerPlayer<ActivityCenterAvailability> {
 public:
  static constexpr double RemoteAvailabilityCacheSeconds = 60;

  Task<bool> HasAnyAvailableModule();  // for the hub, which asks often: the services' answer is kept a while

  static bool HasGachaModule();
  // These always ask.
  static Task<bool> HasTreasureTowerModule();
  static Task<bool> HasQuestModule();
  static bool ServicesHaveTold();  // each of them, at least once

 private:
  std::optional<bool> cachedRemoteAvailable;
  double remoteAvailabilityCacheTime = 0;
};
