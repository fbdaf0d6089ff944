/*
 * Lays out a row of nodes with a track and a fill in a scroll panel, and moves that panel to a
 * node on request or after a drag. RebuildNodes settles spacing and track width, on which the fill
 * and all later moves rest. SetFilledProgress keeps its values, so it may come before or after a
 * rebuild. Moves go through Move, which respects the panel's bounds.
 */
#include "ui/kit/lists/CommonDragProgressBar.h"

#include "ui/kit/lists/ClickThrough.h"
#include "ui/kit/lists/FillGrid.h"

namespace {

// Lets a sprite of any pivot reach from there so far to the right.
void Lay(Sprite& sprite, float left, float width) {
  // The left of the area counts as a share of the width: at -0.5, a sprite 200 wide that is to
  // begin at 10 is put at 110.
  sprite.SetSize({width, sprite.size().y});
  Vec3 place = sprite.object().position();
  sprite.object().SetPosition({left - sprite.area().left * width, place.y, place.z});
}

}  // namespace

void CommonDragProgressBar::Created() {
  draggablePanel->onDragFinished = {this, &CommonDragProgressBar::OnDragFinished};
  object().Need<TouchArea>();
  object().Need<DragContents>().panel = draggablePanel;
  object().Need<ClickThrough>();
}

std::vector<Object*> CommonDragProgressBar::RebuildNodes(int count, bool resetScrollPosition) {
  count = std::max(count, 0);
  GridRows rows(nodeGrid->object(), *obj_progress_node_template);
  nodes_.clear();
  while (GetActiveNodeCount() < count) nodes_.emplace_back(&rows.Next());

  // A row that is shorter than its window is spread over it. A single node stands at the end of the track.
  float n = static_cast<float>(count), node = nodeGrid->cell->x, gap = std::max(*nodeSpacing, 0.f);
  float window = draggablePanel->panel().clip().width(), needed = count > 0 ? n * (node + gap) - gap : 0;
  // Five nodes of 100 with gaps of 30 need 620. In a window of 740 with a shrink of 12 the track
  // becomes 728, and the gap below (728 - 500) / 4 = 57. A row that needs 735 keeps 735, and one
  // longer than the window keeps its gaps.
  trackWidth_ = needed > 0 && needed < window ? std::max(needed, window - fitTrackShrink) : needed;
  if (count > 1) gap = (trackWidth_ - n * node) / (n - 1);
  nodeGrid->anchor = UIGridCenterSortV2::GridAnchor::Left;
  nodeGrid->spacing = Vec2{gap, 0};
  nodeGrid->CellOffsetX = count == 1 ? trackWidth_ - node : 0;
  // End makes the grid reposition, so anchor, spacing and offset are set before it, and ShowFill,
  // which reads the nodes' positions, comes after.
  rows.End();

  float left = nodeGrid->object().position().x;
  Lay(*spr_progress, left, trackWidth_);
  Vec2 middle{left + trackWidth_ / 2, draggablePanel->panel().clip().centre().y};
  // A short row counts as at least as wide as the window, although its track is a little shorter.
  draggablePanel->contentArea =
      Rect::Around(middle, {std::max(trackWidth_, needed < window ? window : 0), 1});
  if (resetScrollPosition) draggablePanel->ToStart();
  ShowFill();
  RefreshBounds();
  return {nodes_.begin(), nodes_.end()};
}

void CommonDragProgressBar::SetFilledProgress(int current, std::vector<std::int64_t> steps) {
  cachedCurrentValue = current;
  cachedStepValues = std::move(steps);
  ShowFill();
}

void CommonDragProgressBar::ShowFill() {
  float width = CalculateFilledWidth(cachedStepValues, cachedCurrentValue);
  spr_progress_filled->object().Show(width > 0);
  Lay(*spr_progress_filled, nodeGrid->object().position().x, width);
}

float CommonDragProgressBar::CalculateFilledWidth(const std::vector<std::int64_t>& steps, int current) const {
  if (steps.empty() || current < 1) return 0;
  std::int64_t reached = 0;
  float width = 0;
  for (std::size_t i = 0; i < steps.size(); ++i) {
    // The last milestone lies at the end of the track, not at its node's centre. With steps 10 and
    // 30, a first centre at 50 and a track of 300, a value of 20 is halfway from 50 to 300, so the
    // fill is 175 wide.
    float next = i + 1 < steps.size() && i < nodes_.size() ? NodeCentre(i) : trackWidth_;
    // Steps have to ascend. Here reached is below current, so the divisor is at least 1 even when
    // two milestones are equal.
    if (steps[i] >= current) {
      return std::lerp(width, next,
                       static_cast<float>(current - reached) / static_cast<float>(steps[i] - reached));
    }
    reached = steps[i];
    width = next;
  }
  return trackWidth_;
}

float CommonDragProgressBar::FromMiddle(std::size_t index) const {
  return nodes_[index]->PointIn(draggablePanel->object()).x - draggablePanel->panel().clip().centre().x;
}

bool CommonDragProgressBar::EnsureNodeVisible(int index, bool tween) {
  if (index < 0 || index >= GetActiveNodeCount()) return false;
  // Only the node's centre counts. A window of 740 with a padding of 12 gives 358 to each side: a
  // centre at 400 moves the contents by -42, while one at -100 moves nothing.
  float room = std::max(draggablePanel->panel().clip().width() / 2 - visiblePadding, 0.f),
        at = FromMiddle(static_cast<std::size_t>(index));
  return Move(std::clamp(at, -room, room) - at, tween);
}

bool CommonDragProgressBar::MoveToNode(int index, bool tween) {
  return index >= 0 && index < GetActiveNodeCount() &&
         Move(-FromMiddle(static_cast<std::size_t>(index)), tween);
}

// Makes the move at once to learn where the bounds let it end, then goes back and springs there if
// it is to be animated. The result is false when the bounds, or a way close to zero, leave the
// panel where it was.
bool CommonDragProgressBar::Move(float way, bool tween) {
  ScrollPanel& panel = *draggablePanel;
  Vec3 before = panel.object().position();
  panel.MoveBy({way, 0});
  panel.RestrictWithinBounds(true);
  Vec3 target = panel.object().position();
  if ((target - before).length() < 0.01f) return false;
  if (tween) {
    panel.MoveTo(before);
    panel.SpringTo(target, springStrength);
  }
  return true;
}

void CommonDragProgressBar::OnDragFinished() {
  if (!snapToNearestNodeOnDragFinished || nodes_.empty()) return;
  int nearest = 0;
  for (int i = 1; i < GetActiveNodeCount(); ++i) {
    auto distance = [&](int node) { return std::abs(FromMiddle(static_cast<std::size_t>(node))); };
    // Of two nodes equally near, the one with the lower index wins.
    if (distance(i) < distance(nearest)) nearest = i;
  }
  MoveToNode(nearest);
}

void CommonDragProgressBar::RefreshBounds() {
  const Object& panel = draggablePanel->object();
  Rect clip = draggablePanel->panel().clip();
  // The panel counts with its window instead of its contents, so nodes scrolled out of view do not
  // enlarge the touch area. The other children are joined with their own bounds.
  Vec2 from = panel.PointIn(object(), {clip.left, clip.bottom}).xy(),
       to = panel.PointIn(object(), {clip.right, clip.top}).xy();
  Rect area{from.x, from.y, to.x, to.y};
  for (const Object* child : object().children()) {
    if (child != &panel) area = area.joined(BoundsOf(*child, object()));
  }
  TouchArea& touch = object().Need<TouchArea>();
  touch.centre = area.centre();
  touch.size = Vec2{area.width(), area.height()};
}

void CommonDragProgressBar::LateFrame() {
  Rect content = draggablePanel->contentBounds(), view = draggablePanel->panel().clip();
  // Half a unit of tolerance keeps the hints from showing for rounding errors at either end.
  if (canScrollLeftObject) canScrollLeftObject->Show(content.left < view.left - 0.5f);
  if (canScrollRightObject) canScrollRightObject->Show(content.right > view.right + 0.5f);
}
