/*
 * Gives the activity centre's tests their common steps: opening the window from the hub, reading
 * which page and titles are shown, and drawing a capsule. The helpers need the centre to be open,
 * except Enter, which opens it.
 */
#pragma once

#include "Tour.h"
#include "features/activitycentre/ActivityCenterWindow.h"

// A tour through the activity centre.
class CentreTour : public HubTour {
 protected:
  static ActivityCenterWindow& centre() { return *ActivityCenterWindow::Find(); }

  static void Enter(std::string_view entry = {}) {
    TapEvent("Festival");
    ExpectTop("UIActivityCenterWindow");
    Settle();
    if (!entry.empty()) Tap(entry);
  }

  // The index follows the order of the modules; the first shown one wins.
  static int ShownPage() {  // -1 for none
    const auto page =
        std::ranges::find_if(centre().modules, [](const auto& it) { return it->object().shown(); });
    return page == centre().modules.end() ? -1 : static_cast<int>(page - centre().modules.begin());
  }

  static std::vector<std::string> Listed() {
    std::vector<std::string> titles;
    for (int i = 0; Object* item = centre().scrollview_module_buttons->GetVisibleItem(i); ++i)
      titles.push_back(item->Get<ActivityCenterModuleButton>()->txt_title->text);
    return titles;
  }

  // Needs a round without a chosen final award, and returns without waiting for the spin.
  static void DrawACapsule() {  // the first of a round
    Tap("m_lottery");
    Tap("m_selectAwardList/000/choose");
    Tap("confirmAward");
    Tap("m_lottery");
    Tap("confirmDraw");
  }
};
