/*
 * Brings dragged content to rest on a grid whose origin is mStartingPos. The end of a drag adds
 * the throw to the distance already covered, rounds the sum to whole cells, and springs there once
 * ConstrainTargetPos has closed gaps at the ends of the view. MoveToPosition applies the same
 * constraint but tweens, and does no rounding.
 */
#include "core/UIDraggablePanelSnapHelper.h"

#include "platform/system/Log.h"
#include "platform/values/Numbers.h"

namespace {

constexpr float kMomentumUnit = 800;  // units that a momentum of 1 carries

float Cells(float distance, float cell) {
  // A half goes to the even cell: 500 units at 200 a cell are 2.5 and give 2. A size of 0 or less
  // gives 0 instead of a division by it.
  return cell > 0 ? static_cast<float>(RoundToEven(distance / cell)) : 0;
}

// The way back for content that lies apart from an end of the view.
float Correction(float low, float high, float viewLow, float viewHigh) {
  // Content from 30 on in a view from 0 on gives -30. This end goes first, so content smaller than
  // the view lands on it if both ends lie inside.
  if (low > viewLow) return viewLow - low;
  return std::max(viewHigh - high, 0.f);
}

}  // namespace

void UIDraggablePanelSnapHelper::Created() {
  panel().onDragFinished = {this, &UIDraggablePanelSnapHelper::OnDragFinished};
  ResetStartingPosition();
}

void UIDraggablePanelSnapHelper::ResetStartingPosition() {
  mStartingPos = object().position();
}

int UIDraggablePanelSnapHelper::GetCurrentColumnIndex() const {
  return static_cast<int>(Cells(mStartingPos.x - object().position().x, cellSize->x));
}
int UIDraggablePanelSnapHelper::GetCurrentRowIndex() const {
  return static_cast<int>(Cells(object().position().y - mStartingPos.y, cellSize->y));
}

void UIDraggablePanelSnapHelper::OnDragFinished() {
  if (!enabled()) return;
  ScrollPanel& scroll = panel();
  // With a factor of 1, a momentum of 0.5 adds 400 units, two cells of 200.
  Vec2 way = (object().position() - mStartingPos).xy() + scroll.momentum * (momentumFactor * kMomentumUnit);
  Vec3 target = mStartingPos;
  if (scroll.dragScale->x != 0) target.x += Cells(way.x, cellSize->x) * cellSize->x;
  if (scroll.dragScale->y != 0) target.y += Cells(way.y, cellSize->y) * cellSize->y;
  scroll.SpringTo(ConstrainTargetPos(target), springStrength);  // and the throw ends
}

Vec3 UIDraggablePanelSnapHelper::ConstrainTargetPos(Vec3 position) const {
  const ScrollPanel& scroll = panel();
  Rect content = scroll.contentBounds(), view = scroll.panel().clip();
  // The bounds are those of the content where it lies now, so they are shifted by the way still to
  // go.
  Vec3 way = position - object().position();
  if (scroll.dragScale->x != 0) {
    position.x += Correction(content.left + way.x, content.right + way.x, view.left, view.right);
  }
  if (scroll.dragScale->y != 0) {
    position.y += Correction(content.bottom + way.y, content.top + way.y, view.bottom, view.top);
  }
  return position;
}

void UIDraggablePanelSnapHelper::MoveToPosition(Vec3 position, double duration, Ease ease,
                                                Callback<> finished) {
  // A tween, spring or throw still under way would move the content against the new tween.
  Tween::StopAll(&object());
  panel().StopSpring();
  panel().momentum = {};
  Vec3 from = object().position(), way = ConstrainTargetPos(position) - from;
  Tween::Number(&object(), 0, 1, duration,
                [this, from, way](double part) { panel().MoveTo(from + way * static_cast<float>(part)); })
      .ease(ease)
      .then({this, [finished] {
               Log::Info("移动完成了！");
               finished();
             }});
}
