// How the player's progress in the story is loaded.

#include "data/player/Look.h"
#include "data/player/UserData.h"
#include "data/player/UserMapHardStates.h"
#include "data/player/UserStages.h"
#include "ui/framework/UISystem.h"

// Loads the normal stages, the nightmare stages and the maps' nightmare states, each answer
// replacing one member of UserData whole. RequestUserStage fetches all three and then broadcasts
// how it went; updateMapHardState renews the nightmare states alone and broadcasts nothing.
struct UserData::StageLoad {
  template <class T>
  static Task<GameServer::Response> Replace(Known<T> UserData::* part, std::string operation, Asker asker) {
    return Look::At(asker, std::move(operation), {}, [part](const GameServer::Response& answer) {
      Instance().*part = std::make_shared<T>(answer.Data());
    });
  }
  static Task<GameServer::Response> HardStates(Asker asker) {
    return Replace(&UserData::mapHardStates_, "mapstagehard.php?do=GetMapHardState", asker);
  }
};

Task<bool> UserData::RequestUserStage(Asker asker) {
  auto normalStages = StageLoad::Replace(&UserData::stages_, "mapstage.php?do=GetUserMapStages", asker);
  const auto states = co_await StageLoad::HardStates(asker);
  if (states.SignedOut()) co_return false;
  const auto hard =
      co_await StageLoad::Replace(&UserData::hardStages_, "mapstagehard.php?do=GetUserMapStages", asker);
  const auto normal = co_await normalStages;

  // When both stage lists are good, the nightmare states stand for the whole, good or bad. When
  // several fail, the normal stages' failure is the one told.
  const auto& answer = !normal ? normal : !hard ? hard : states;  // a failure, if there was one
  if (answer.SignedOut()) co_return false;
  // Listeners hear of failures, too, and must look at the result that comes along.
  UISystem::BroadcastMessage("OnStageLoaded", answer.Success());
  UISystem::BroadcastMessage("OnRequestUserStage", answer);
  co_return answer.Success();
}

Task<bool> UserData::updateMapHardState() {
  co_return (co_await StageLoad::HardStates(Asker::Client)).Success();
}
