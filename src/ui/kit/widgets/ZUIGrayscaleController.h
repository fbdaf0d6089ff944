#pragma once

#include <vector>

#include "platform/widgets/Label.h"

// How a widget looks, to be given back to it after it was greyed: without colours, or with them, and a label
// in its own ones, whatever it was given meanwhile.
class WidgetLook {
 public:
  explicit WidgetLook(Widget& widget);
  void Restore() const;

 private:
  Ref<Widget> widget_;
  bool grey_;
  Color color_, effectColor_;
};

// Greys everything below an object for as long as its owner wants, and at the longest while it lives itself.
class ZUIGrayscaleController {
 public:
  explicit ZUIGrayscaleController(Object& root, bool includeInactive = true)
      : root_(&root), includeInactive_(includeInactive) {}
  ZUIGrayscaleController(const ZUIGrayscaleController&) = delete;
  ZUIGrayscaleController& operator=(const ZUIGrayscaleController&) = delete;
  ~ZUIGrayscaleController() { SetGrayscale(false); }

  void SetGrayscale(bool enabled);
  void Rebuild();  // greys what has come since, too
  bool IsGrayscale() const { return grey_; }

 private:
  Ref<Object> root_;
  bool includeInactive_;  // what is hidden, too
  std::vector<WidgetLook> looks_;
  bool grey_ = false;
};
