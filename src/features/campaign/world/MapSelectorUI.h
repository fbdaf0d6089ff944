#pragma once

#include "features/campaign/world/WorldWindow.h"

// A page of the world map.
class MapView : public Component {
 public:
  void NumberFrom(std::size_t firstMap);  // for the page that serves wherever there is no painted one
  CALLS(MapView)
};

// The world map: the maps of the story, fifteen to a page.
class MapSelectorUI : public WorldWindow {
 public:
  static constexpr std::string_view kPath = "GUI/MapStage/MapSelectorUI";

  void updateCurrentMapView() override;
  void playUnlockAnimationByMapId(const std::string& id) override;
  void pageLeft();
  void pageRight();
  CALLS(MapSelectorUI, pageLeft, pageRight)

  FIELD(Object, m_pages, leftArrow, rightArrow);
  FIELD(Template, m_plainPage);

 private:
  void initMapView() override;
  void left();
  void right();

  std::vector<Ref<Object>> mapViews;
  std::size_t mapViewId = 0;
};
