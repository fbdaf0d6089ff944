#pragma once

#include "platform/motion/Curve.h"
#include "ui/framework/UIWindow.h"

class MapUI;

// What the two world maps have in common: they load the player's progress, show a MapPoint for each map of
// the story, and open its board, which reports back to them.
class WorldWindow : public UIWindow {
 public:
  void OnLoad(Navigation& navigation) override;
  void OnStageLoaded(bool success);
  CALLS(WorldWindow, OnStageLoaded)

  // Asks for the player's progress, without which no window of the campaign opens. OnStageLoaded brings it.
  static Task<> AskForStages(UIWindow& window);

  void openMapUI(std::string id);
  void setMapUI(MapUI* board);
  virtual void updateCurrentMapView();
  virtual void playUnlockAnimationByMapId(const std::string& id);

  // For the points' unlock animation.
  FIELD(Object, shineAttention);
  SETTING(Curve, rotation_curve, {{0, 0}, {0.15f, 1}, {0.35f, -1}, {0.55f, 1}, {0.75f, -1}, {1, 1}});
  SETTING(Curve, alpha_curve, {{0, 0}, {0.4f, 0.7f}, {1, 1}});

 protected:
  virtual void initMapView() = 0;  // once, when the progress has come

 private:
  Ref<MapUI> mapUI;
};
