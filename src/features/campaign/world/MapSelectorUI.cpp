/*
 * Builds the pages of the world map and turns between them. initMapView creates the pages and
 * picks the first one to show; from then on mapViewId, counted from 0, decides which page and
 * arrows updateCurrentMapView displays. An arrow only starts a transition, which calls left or
 * right to change the page.
 */
#include "features/campaign/world/MapSelectorUI.h"

#include "core/ResourceSystem.h"
#include "data/player/UserMapStageManager.h"
#include "data/static/MapDataBase.h"
#include "features/campaign/StageRules.h"
#include "features/campaign/world/MapPoint.h"
#include "ui/framework/TransferViewEffect.h"

namespace {

constexpr std::size_t kMapsOfAPage = 15;

// Maps 1 to 15 are on page 0, and map 16 is on page 1. The number 0 wraps around to a huge page,
// so callers must compare the result with the number of pages.
std::size_t PageOf(const std::string& map) {
  return (static_cast<std::size_t>(campaign::NumberOf(map)) - 1) / kMapsOfAPage;
}

}  // namespace

// MapPoint reads its map id from its object's name, so renaming the points is what assigns the
// maps: from 16 on they become "map16", "map17" and so forth.
void MapView::NumberFrom(std::size_t firstMap) {
  for (MapPoint* point : object().AllBelow<MapPoint>())
    point->object().SetName(fmt::format("map{}", firstMap++));
}

// There always is room for one more map: what is to come lies under clouds. The window opens where the story
// goes on for the player.
void MapSelectorUI::initMapView() {
  // 29 maps give 2 pages, but 30 give 3, the last of them without a known map.
  const std::size_t pages = MapDataBase::Instance().MapArray().size() / kMapsOfAPage + 1;
  for (std::size_t page = 0; page < pages; ++page) {
    const auto painted =
        ResourceSystem::Load<Layout>(fmt::format("Imgs/WorldMaps/world_map_{0}/world_map_{0}", page + 1));
    Object& view = painted ? painted->Create(m_pages) : m_plainPage->Create(m_pages);
    // Without a painted layout, the plain page is numbered by its place: index 2 starts at map 31.
    if (!painted) view.Get<MapView>()->NumberFrom(page * kMapsOfAPage + 1);
    mapViews.emplace_back(&view);
  }
  for (const MapData* map : MapDataBase::Instance().MapArray()) {
    const UserMap* progress = UserMapStageManager::GetMap(map->ID());
    // Later maps overwrite earlier ones, so the last active map in MapArray decides. The event map
    // is left out, and the range check keeps mapViewId a valid index.
    if (progress && progress->isActive() && map->ID() != campaign::kEventMap && PageOf(map->ID()) < pages)
      mapViewId = PageOf(map->ID());
  }
}

void MapSelectorUI::updateCurrentMapView() {
  WorldWindow::updateCurrentMapView();
  for (std::size_t page = 0; page < mapViews.size(); ++page) mapViews[page]->Show(page == mapViewId);
  leftArrow->Show(mapViewId > 0);
  rightArrow->Show(mapViewId + 1 < mapViews.size());
}

void MapSelectorUI::playUnlockAnimationByMapId(const std::string& id) {
  if (PageOf(id) >= mapViews.size()) return;
  mapViewId = PageOf(id);
  WorldWindow::playUnlockAnimationByMapId(id);
}

// The effect moves opposite to the page turn, and the page changes only when it calls left.
void MapSelectorUI::pageLeft() {
  TransferViewEffect::Instance().showBlackMovingChangeViewEffect(BlackMovingEffectDirect::RIGHT,
                                                                 {this, &MapSelectorUI::left});
}

void MapSelectorUI::pageRight() {
  TransferViewEffect::Instance().showBlackMovingChangeViewEffect(BlackMovingEffectDirect::LEFT,
                                                                 {this, &MapSelectorUI::right});
}

void MapSelectorUI::left() {
  // Checked here as well as by hiding the arrow, because the index is unsigned and would wrap
  // below 0.
  if (mapViewId > 0) --mapViewId;
  updateCurrentMapView();
}

void MapSelectorUI::right() {
  if (mapViewId + 1 < mapViews.size()) ++mapViewId;
  updateCurrentMapView();
}
