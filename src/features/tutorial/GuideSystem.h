#pragma once

#include <string>

#include "ui/framework/Guide.h"

// The tutorial. Windows raise events at fixed moments; guides start on them, and their steps wait for them.
class GuideSystem {
 public:
  static void OnEvent(GuideEvent event, IUIWrapper* wrapper = nullptr);

  static void InitGuideData();  // once for a player: the guides that are still to be played
  static void Clear();

  static bool InAnyGuide();
  static bool IsBattleGuide();
  static bool IsGuideComplete(const std::string& id);
  static void RemoveGuide(const std::string& id);  // it counts as complete

  inline static bool Guide_1_2 = false;  // the talk about the novice tasks is due
  inline static bool Guide_1_5 = false;  // the advice on decks is
};
