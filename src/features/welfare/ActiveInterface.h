#pragma once

#include "features/welfare/AnnouncementInterface.h"
#include "ui/framework/UIWindow.h"

// The window of all that goes on in the game, with the announcement board.
class ActiveInterface : public UIWindow {
 public:
  static constexpr std::string_view kPath = "GUI/Activity/NewActive/ActiveInterface";
  static Task<> Open();

  void OnLoad(Navigation& navigation) override { navigation.transparent = true; }
  void OnClickClose();
  CALLS(ActiveInterface, OnClickClose)
  FIELD(AnnouncementInterface, Announcement);
};
