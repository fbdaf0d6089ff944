/*
 * Finds out whether the activity centre has anything to offer, from the player's info and from the
 * tower and quest controllers. The gacha is looked up on the spot, while the combined answer of
 * the two services is kept for a time.
 */
#include "features/activitycentre/window/ActivityCenterAvailability.h"

#include "data/player/UserData.h"
#include "data/player/UserInfo.h"
#include "features/activitycentre/Offers.h"
#include "features/activitycentre/quests/QuestController.h"
#include "features/activitycentre/tower/ActivityTreasureTowerController.h"
#include "platform/system/Time.h"

Task<bool> ActivityCenterAvailability::HasAnyAvailableModule() {
  if (HasGachaModule()) co_return true;
  if (cachedRemoteAvailable && Time::Real() - remoteAvailabilityCacheTime < RemoteAvailabilityCacheSeconds)
    co_return *cachedRemoteAvailable;
  bool available = co_await HasTreasureTowerModule();
  // Quests are asked for only when there is no tower, so after this call ServicesHaveTold may
  // still be false.
  if (!available) available = co_await HasQuestModule();
  cachedRemoteAvailable = available;
  // The time is taken after the answers, so waiting for them does not shorten the cache. A
  // negative answer is kept just as long.
  remoteAvailabilityCacheTime = Time::Real();
  co_return available;
}

bool ActivityCenterAvailability::HasGachaModule() {
  return UserData::Info() && UserData::Info()->GachaponStatus();
}

Task<bool> ActivityCenterAvailability::HasTreasureTowerModule() {
  auto& tower = ActivityTreasureTowerController::Instance();
  co_await tower.RequestTreasureTowerStatus(false);
  // Data decides, not the request's result: after a failed request a tower known before still
  // counts.
  co_return tower.Data.has_value();
}

Task<bool> ActivityCenterAvailability::HasQuestModule() {
  auto& quests = QuestController::Instance();
  co_await quests.RequestSeasonList(false);
  co_return !quests.SeasonUUIDList().empty();
}

bool ActivityCenterAvailability::ServicesHaveTold() {
  return ActivityTreasureTowerController::Instance().isKnown && QuestController::Instance().seasonsAreKnown;
}

Task<bool> activitycentre::HasOpenModule() {
  return ActivityCenterAvailability::Instance().HasAnyAvailableModule();
}
