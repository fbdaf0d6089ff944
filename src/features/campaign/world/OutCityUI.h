#pragma once

#include "features/campaign/world/WorldWindow.h"
#include "platform/widgets/Widgets.h"

// The land outside the city, with its districts and special points.
class Mapview : public Component {
 public:
  void init();
  void LateFrame() override;
  CALLS(Mapview)
  SETTING(Rect, land, {});  // what can be dragged into sight
};

// The way out of the city: a wide picture with a district for each map of the story, and the entrances of the
// modes that come and go.
class OutCityUI : public WorldWindow {
 public:
  static constexpr std::string_view kPath = "GUI/OutCity/OutCityUI";

  // Where the scrolled panel begins on a screen of this shape, and how wide its clip is.
  struct Anchoring {
    float x;
    int xizeX;
  };
  static Anchoring AnchoringFor(float aspect);

  void OnLoad(Navigation& navigation) override;
  CALLS(OutCityUI)

  FIELD(Mapview, mapView);
  FIELD(ScrollPanel, mapScrollView);

 private:
  void InItUIAnchor();
  void initMapView() override { mapView->init(); }
};
