#pragma once

#include "features/abyss/service/AbyssServiceController.h"
#include "features/abyss/service/UserAbyssData.h"
#include "platform/widgets/Widgets.h"
#include "ui/framework/UIWindow.h"

// What the windows of the abyss have in common.
class AbyssWindow : public UIWindow {
 protected:
  using Service = AbyssServiceController;
  enum class Rules { Main = 12, Shop, DestinedCards, Map, BattleDetail };

  static abyss::AbyssData season() { return UserAbyssData::abyssData; }
  static abyss::AbyssLayerInstanceData run() { return UserAbyssData::abyssLayerInstanceData(); }
  static std::string PeriodEnd();                // as a sentence
  static void OpenOver(Navigation& navigation);  // the window below, and at once
  Task<> ShowRules(Rules rules);
  // The "data" that the window cannot do without, behind the loading box. After a failure the window closes,
  // and the task that waits ends.
  Task<Json> Need(Service::Answer request);
  Task<> NeedAbyss();  // the season and the run, into UserAbyssData
};

namespace abyss {

// Shows one of these objects, or none when it is not there.
void ShowOnly(const auto& objects, int index) {
  int at = 0;
  for (const auto& object : objects) object->Show(at++ == index);
}

inline std::string OutOf(int part, int whole) {
  return std::to_string(part) + "/" + std::to_string(whole);
}

}  // namespace abyss
