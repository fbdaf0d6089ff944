/*
 * Draws the entries of the blessing window: level rows with their unlocks, the list of blessings,
 * and the items that can be dragged between slots. The items change no arrangement themselves;
 * clicks and drops are passed to the window above. A drag lasts from the first OnDrag to
 * OnDragFinished, and pointer_ is set just for that time.
 */
#include "features/xeno/bless/BlessItems.h"

#include "core/DebugLog.h"
#include "features/xeno/bless/XenoFrontSetBlessWindow.h"
#include "platform/motion/Tween.h"
#include "platform/scene/Input.h"
#include "ui/kit/common/Common.h"

namespace xeno {
namespace {

constexpr float kLifted = -20;
constexpr double kGlideSeconds = 0.2;

XenoFrontSetBlessWindow& WindowOf(const Component& item) {
  // Dereferenced unchecked, so an item must lie below that window.
  return *item.object().GetAbove<XenoFrontSetBlessWindow>();
}

}  // namespace

void UnlockLines::Show(const LevelShow& level) {
  const auto unlocks = level.Unlocks();
  const auto line = [&](Label& label, int type, const std::string& name) {
    const auto unlock = std::ranges::find(unlocks, type, &UnlockLevelInfo::UnlockType);
    // Hides the label's whole row, not just its text.
    label.object().parent()->Show(unlock != unlocks.end());
    if (unlock != unlocks.end()) label.text = fmt::format("{}+{}", name, unlock->UnlockValue());
  };
  line(*m_mods, UnlockLevelInfo::UnLockMod, Common::FillByKey("XenoFront_Bless") + " ");
  line(*m_slots, UnlockLevelInfo::UnLockAddSlotNum, Common::FillByKey("XenoFront_BlessSlot") + " ");
  line(*m_capacity, UnlockLevelInfo::UnLockAddCost, "");
}

void ProgressItem::InitItem(const LevelShow& level) {
  const UserXenoFrontData& known = UserXenoFrontData::Instance();
  const Levels levels = known.getExpStage();
  const int now = known.userLv();
  // At the top level every row counts as reached.
  const bool reached = now > 0 && (now >= level.Level() || now == levels.top());
  m_Lv->text = fmt::format("Lv.{}", level.Level());
  m_tick->Show(reached);
  // At level 3, row 3 is full, row 4 shows the progress and row 5 is empty, unless 3 is the top.
  m_slider->value = reached                    ? 1.f
                    : level.Level() == now + 1 ? levels.Progress(now, known.userBlessInfo.RoleExp())
                                               : 0.f;
  m_unlocks->Show(level);
}

void BlessItem::InitItem(const BlessmodByLevel& mod, bool chosen) {
  const UserXenoFrontData& known = UserXenoFrontData::Instance();
  ShowMod(mod);
  m_lock->Show(known.userLv() < mod.Deblockinglevel());
  m_new->Show(known.userBlessInfo.IsNewLevel(mod.Deblockinglevel()));
  m_check->Show(chosen);
}

void BlessItem::Equip() {
  m_check->Show();
  m_new->Hide();
}

void BlessItem::OnclickItem() {
  WindowOf(*this).ShowDetails(mod());
}

void DraggableItem::InitItem(const BlessmodByLevel& mod, Vec3 home) {
  ShowMod(mod);
  object().SetPosition(Pos = home);
}

void DraggableItem::GlideTo(Vec3 home) {
  // Pos is the new home at once, though the item arrives later.
  Tween::Position(*this, Pos = home, kGlideSeconds);
}

void DraggableItem::OnClick() {
  WindowOf(*this).ShowDetails(mod());
}

void DraggableItem::OnDrag(Vec2 distance) {
  if (!pointer_) {
    DebugLog::Log(object().name() + " drag start");
    // A glide still running would pull the item away from the pointer.
    Tween::StopAll(&object());
  }
  pointer_ = Input::Position();
  object().SetPosition({Input::PositionIn(*object().parent()), kLifted});
}

void DraggableItem::OnDragFinished() {
  if (!pointer_) return;
  // Clearing pointer_ ends the drag, so a second call does nothing.
  const std::vector<TouchArea*> below = Input::AreasAt(*std::exchange(pointer_, std::nullopt));
  // Begun before Exchange, so that a move which the window starts there comes last.
  GlideTo(Pos);
  for (TouchArea* area : below) {
    const auto* other = area->object().Get<DraggableItem>();
    // The dragged item lies under the pointer too and is passed over; the first other one is the
    // partner.
    if (other && other != this) return WindowOf(*this).Exchange(mod().Id(), other->mod().Id());
  }
}

}  // namespace xeno
