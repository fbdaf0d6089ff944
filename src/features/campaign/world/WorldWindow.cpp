/*
 * Holds a world map back until the player's stages have come. OnLoad marks the navigation as
 * loading and asks for them; the answer reaches OnStageLoaded, which builds the view on the first
 * success, refreshes the points and only then reports the window as loaded.
 */
#include "features/campaign/world/WorldWindow.h"

#include "data/player/UserData.h"
#include "features/campaign/board/MapUI.h"
#include "features/campaign/world/MapPoint.h"
#include "features/tutorial/Offers.h"
#include "ui/kit/navigation/OpenWindow.h"

void WorldWindow::OnLoad(Navigation& navigation) {
  navigation.startLoading = true;
  AskForStages(*this);
}

Task<> WorldWindow::AskForStages(UIWindow& window) {
  // Once the window is up, a failed request leaves it as it is.
  if (!co_await UserData::RequestUserStage(Asker::Player) && !window.inited())
    UISystem::OnWindowLoadFailedAndBackward(&window);
}

// Hears of every answer, whoever has asked for it.
void WorldWindow::OnStageLoaded(bool success) {
  // While a board is set, answers leave the map beneath it untouched.
  if (mapUI || !success) return;
  const bool opening = !inited();
  if (opening) initMapView();
  updateCurrentMapView();
  if (opening) UISystem::OnLoadOK(this);
  GuideSystem::OnEvent(GuideEvent::EnterMapSelectorUI);
}

void WorldWindow::openMapUI(std::string id) {
  OpenWindow(&MapUI::openMapUIByMapId, std::move(id));
}

void WorldWindow::setMapUI(MapUI* board) {
  mapUI = board;
}

void WorldWindow::updateCurrentMapView() {
  for (MapPoint* point : object().AllBelow<MapPoint>()) point->updateMapPoint();
}

void WorldWindow::playUnlockAnimationByMapId(const std::string& id) {
  const std::vector<MapPoint*> points = object().AllBelow<MapPoint>();
  const auto found = std::ranges::find(points, id, &MapPoint::getMapId);
  if (found != points.end()) (*found)->playUnlockAnimation();
  updateCurrentMapView();
}
