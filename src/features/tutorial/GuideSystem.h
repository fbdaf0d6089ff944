#pragma once

#include <functional>
#include <string>

#include "ui/framework/Guide.h"

// The tutorial. Windows raise events at fixed moments; guides start on them, and their steps wait for them.
// One guide runs at a time, the others wait in line. What the guides are stands in BuiltInGuides.cpp.
class GuideSystem {
 public:
  // What is raised while another event is handled has its turn afterwards.
  static void OnEvent(GuideEvent event, IUIWrapper* wrapper = nullptr);
  static void Listen(std::function<void(GuideEvent)> listener);  // hears every event; null ends it

  static void InitGuideData();  // once for a player: the guides that are still to be played
  static void Clear();          // the running step lets go of its window, too

  static bool InAnyGuide();
  static bool hasActiveGuide() { return InAnyGuide(); }
  static bool IsBattleGuide();
  static bool IsGuideComplete(const std::string& id);
  static void RemoveGuide(const std::string& id);  // it counts as complete

  static void NewBieTaskSkipGuide();  // makes the talk about the novice tasks due, once for a nickname

  inline static bool Guide_1_2 = false;      // the talk about the novice tasks is due
  inline static bool Guide_1_5 = false;      // the advice on decks is
  inline static bool StrengthSteps = false;  // the guide to strengthening has not left the hub yet
};
