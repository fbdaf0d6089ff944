#pragma once

#include "features/xeno/bless/BlessLook.h"
#include "ui/kit/widgets/SlicedProgressBar.h"

// The pieces of XenoFrontSetBlessWindow.
namespace xeno {

// What a level brings, a line for each kind: "GUI/XenoFront/Parts/Unlocks".
class UnlockLines : public Component {
 public:
  void Show(const LevelShow& level);
  CALLS(UnlockLines)

  FIELD(Label, m_mods, m_slots, m_capacity);
};

// A level on the strip.
class ProgressItem : public Component {
 public:
  void InitItem(const LevelShow& level);
  CALLS(ProgressItem)

  FIELD(SlicedProgressBar, m_slider);
  FIELD(Label, m_Lv);
  FIELD(Object, m_tick);
  FIELD(UnlockLines, m_unlocks);
};

// A blessing in the list of all.
class BlessItem : public BlessLook {
 public:
  void InitItem(const BlessmodByLevel& mod, bool chosen);
  void Equip();
  void Unload() { m_check->Hide(); }
  void OnclickItem();
  CALLS(BlessItem, OnclickItem)

  FIELD(Object, m_new, m_lock, m_check);
};

// A blessing in its slot. Dropped on another one, it changes places with that.
class DraggableItem : public BlessLook {
 public:
  void InitItem(const BlessmodByLevel& mod, Vec3 home);
  void GlideTo(Vec3 home);
  void OnClick();
  void OnDrag(Vec2 distance);
  void OnDragFinished();
  CALLS(DraggableItem, OnClick, OnDrag, OnDragFinished)

 private:
  Vec3 Pos;
  std::optional<Vec2> pointer_;  // while it is dragged
};

}  // namespace xeno
