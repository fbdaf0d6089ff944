/*
 * Shows a long list with few items by moving and refilling them. Layout turns the settings, the
 * count and the clip into lines_, which ItemsAround and PlaceOf read, so it has to succeed before
 * either is used. UpdateView is where all changes end: it parks the slots outside the wanted
 * range, takes slots for new indices, places them and calls the bind handler. A slot is either in
 * activeSlots under its index or in pooledSlots with index -1, and slots_ owns them all.
 */
#include "ui/kit/lists/UIVirtualScrollView.h"

#include "platform/scene/Input.h"
#include "platform/widgets/Arrange.h"

// Which items there are, and where. UIVirtualScrollMotion.cpp tells how they move.

void UIVirtualScrollView::SettingChanged() {
  // Brings each setting into a range that the sums can bear; elasticReturnTime, for one, is
  // divided by.
  auto keep = [](auto& setting, auto least, auto most) { setting = std::clamp(*setting, least, most); };
  constexpr float kMost = std::numeric_limits<float>::max();
  constexpr int kMany = std::numeric_limits<int>::max();
  keep(cellWidth, 1.f, kMost);
  keep(cellHeight, 1.f, kMost);
  keep(constraintCount, 1, kMany);
  keep(bufferLines, 0, kMany);
  keep(inertiaDamping, 0.f, kMost);
  keep(elasticDrag, 0.f, 1.f);
  keep(elasticReturnTime, 0.01f, kMost);
  keep(maxElasticOffset, 0.f, kMost);
}

void UIVirtualScrollView::Created() {
  constexpr Vec2 kUsualSize{460, 320};
  Scroller::Created();
  UIPanel& panel = object().Need<UIPanel>();
  panel.clipping = true;
  // A panel without a size would make Layout fail and show nothing.
  if (panel.clip().empty()) panel.clipSize = kUsualSize;
  if (!contentRoot) contentRoot = &Object::Create("ContentRoot", &object());
}

void UIVirtualScrollView::SetBindHandler(BindHandler bind, UnbindHandler unbind) {
  bindHandler = std::move(bind);
  unbindHandler = std::move(unbind);
  // Fills only items that are new; those already shown keep what the former handler gave them
  // until RefreshAll.
  UpdateView(false);
}

void UIVirtualScrollView::SetItemCount(int count, bool keepPosition) {
  if (count < explicitItemCount) Input::ShowsOthers(object());
  // A provider from Bind would otherwise go on overruling the number given here.
  countProvider = nullptr;
  explicitItemCount = count;
  ReloadData(keepPosition);
}

void UIVirtualScrollView::ReloadData(bool keepPosition) {
  if (!keepPosition) {
    Stop();
    scrollOffset_ = 0;
  }
  // If the room shrinks to 300 while the offset is 700, a resting list goes to 300 at once. One in
  // motion may stay up to maxElasticOffset beyond the end and is sprung back later.
  if (Layout()) scrollOffset_ = Limited(scrollOffset_, IsScrolling());
  seenOffset_ = scrollOffset_;  // the finger has not moved it so far
  UpdateView(true);
}

void UIVirtualScrollView::Bind(std::function<int()> count, BindHandler bind, UnbindHandler unbind) {
  // Asked several times a frame, by Layout and by ItemsAround, so it should be cheap.
  countProvider = std::move(count);
  bindHandler = std::move(bind);
  unbindHandler = std::move(unbind);
  UpdateView(true);
}

Object* UIVirtualScrollView::GetVisibleItem(int index) const {
  auto found = activeSlots.find(index);
  return found == activeSlots.end() ? nullptr : found->second->item.get();
}

Rect UIVirtualScrollView::Viewport() {
  UIPanel& own = object().Need<UIPanel>();
  const Widget* widget = viewportTarget ? viewportTarget->Get<Widget>() : nullptr;
  const UIPanel* panel = viewportTarget ? viewportTarget->Get<UIPanel>() : nullptr;
  // Without a usable target the panel's own clip counts. A widget goes before a panel on the same
  // object, and a panel that does not clip has no area to offer.
  if (!widget && (!panel || !panel->clipping || panel == &own)) return own.clip();
  Rect area = widget ? BoundsOf(*viewportTarget, object()) : panel->visibleIn(object());
  area = {area.left + viewportInset->left, area.bottom + viewportInset->bottom,
          area.right - viewportInset->right, area.top - viewportInset->top};
  // The own panel takes over the area, so that items are cut off just where the lines are reckoned
  // to end.
  own.clipCentre = area.centre();
  own.clipSize = Vec2{area.width(), area.height()};
  return area;
}

bool UIVirtualScrollView::Layout() {
  Rect view = Viewport();
  Rect inner{view.left + padding->left, view.bottom + padding->bottom, view.right - padding->right,
             view.top - padding->top};
  // Returns before lines_ is touched, so the last good values remain.
  if (inner.empty()) return false;

  lines_.perLine = constraintCount;
  if (constraintMode == ConstraintMode::Flexible) {
    // One gap is added to the width because the last cell needs none: 750 wide with cells of 180
    // and gaps of 10 gives 760 / 190 = 4. Gaps may be negative, hence the least divisor of 1.
    lines_.perLine =
        static_cast<int>(vertical() ? (inner.width() + spacingX) / std::max(cellWidth + spacingX, 1.f)
                                    : (inner.height() + spacingY) / std::max(cellHeight + spacingY, 1.f));
  }
  lines_.perLine = std::max(lines_.perLine, 1);
  // Rounded up for a last line that is not full: 12 items by 5 make 3 lines.
  lines_.count = (ItemCount() + lines_.perLine - 1) / lines_.perLine;

  auto length = [](int cells, float cell, float gap) {
    return static_cast<float>(cells) * cell + static_cast<float>(std::max(0, cells - 1)) * gap;
  };
  int columns = vertical() ? lines_.perLine : lines_.count, rows = vertical() ? lines_.count : lines_.perLine;
  Vec2 content{length(columns, cellWidth, spacingX) + padding->left + padding->right,
               length(rows, cellHeight, spacingY) + padding->top + padding->bottom};
  lines_.length = vertical() ? content.y : content.x;
  lines_.view = vertical() ? view.height() : view.width();

  // The anchors are listed row by row, three to a row: TopRight is 2, so 2 % 3 puts all free width
  // on the left and 2 / 3 = 0 none above.
  int anchor = static_cast<int>(*contentAnchor);
  Vec2 free{inner.width() - content.x, inner.height() - content.y};
  float& along = vertical() ? free.y : free.x;
  along = std::max(along, 0.f);  // a list that is longer than its view begins at its start
  lines_.corner = {inner.left + free.x * static_cast<float>(anchor % 3) / 2 + padding->left,
                   inner.top - free.y * static_cast<float>(anchor / 3) / 2 - padding->top};
  return true;
}

Vec2 UIVirtualScrollView::PlaceOf(int index) const {
  // A horizontal list fills each column downwards, so the two change places. In a vertical one
  // with 5 to a line, index 7 is column 2, row 1.
  int column = index % lines_.perLine, row = index / lines_.perLine;
  if (!vertical()) std::swap(column, row);
  // Y points up, so a growing offset lifts the rows; columns move left.
  Vec2 scrolled = vertical() ? Vec2{0, scrollOffset_} : Vec2{-scrollOffset_, 0};
  return lines_.corner + scrolled +
         Vec2{cellWidth / 2 + (cellWidth + spacingX) * static_cast<float>(column),
              -cellHeight / 2 - (cellHeight + spacingY) * static_cast<float>(row)};
}

// The items of the lines in view and of some around it: the first, and the one after the last.
std::pair<int, int> UIVirtualScrollView::ItemsAround(int buffer) const {
  if (lines_.count == 0) return {0, 0};
  float margin = vertical() ? padding->top : padding->left;
  float begin = std::max(scrollOffset_ - margin, 0.f),
        end = std::max(scrollOffset_ + lines_.view - margin, 0.f);
  float pitch = std::max(Pitch(), 1.f);
  int first = static_cast<int>(begin / pitch) - buffer;
  int last = static_cast<int>(std::ceil(end / pitch)) - 1 + buffer;
  return {std::clamp(first, 0, lines_.count - 1) * lines_.perLine,
          std::min((std::clamp(last, 0, lines_.count - 1) + 1) * lines_.perLine, ItemCount())};
}

void UIVirtualScrollView::UpdateView(bool force) {
  // When nothing can be shown the range is empty and every item is parked.
  bool possible = itemTemplate && Layout();
  auto [from, to] = possible ? ItemsAround(bufferLines) : std::pair(0, 0);
  for (auto at = activeSlots.begin(); at != activeSlots.end();) {
    // Moves on before Park takes the entry out of the map, which would invalidate the iterator.
    // Parking goes first so that the loop below can use these slots again.
    int index = (at++)->first;
    if (index < from || index >= to) Park(index);
  }
  // What is not in view yet comes a few items at a time, so that no frame has all the work of a line.
  auto [seen, unseen] = possible ? ItemsAround(0) : std::pair(0, 0);
  int ahead = force ? to - from : 2;
  for (int index = from; index < to; ++index) {
    bool isNew = !activeSlots.contains(index);
    // Only new items out of view use up the allowance: a buffer line of five comes in three calls,
    // as 2, 2 and 1. Those in view are never put off.
    if (isNew && (index < seen || index >= unseen) && --ahead < 0) continue;
    Slot& slot = isNew ? Take(index) : *activeSlots.at(index);
    slot.item->SetPosition({PlaceOf(index), slot.item->position().z});
    if (!isNew && !force) continue;
    // Must precede the handler's context, which copies the number. A picture that arrives for an
    // earlier filling then finds its context no longer valid.
    slot.bindVersion = ++bindVersionSeed;
    bindHandler(*slot.item, index, {this, &slot});
  }
  ShowEnds();
}

UIVirtualScrollView::Slot& UIVirtualScrollView::Take(int index) {
  // A deque, since adding at its end leaves the others where they are: the map, the pool and the
  // contexts all hold pointers to slots.
  if (pooledSlots.empty()) pooledSlots.push_back(&slots_.emplace_back(&MakeItem()));
  Slot* slot = pooledSlots.back();
  pooledSlots.pop_back();
  slot->index = index;
  slot->item->Show();
  return *(activeSlots[index] = slot);
}

Object& UIVirtualScrollView::MakeItem() {
  Object& item = itemTemplate->Create(contentRoot);
  // Checked when the template differs from that of the item made before, and ahead of the changes
  // below, so that the log tells what the template really holds.
  if (std::exchange(checkedItemTemplate, itemTemplate.get()) != itemTemplate.get()) CheckTemplate(item);
  // Only ever switched on: an item that asks for it keeps it even if the setting is off.
  for (Anchor* anchor : item.AllBelow<Anchor>()) anchor->once = anchor->once || itemAnchorRunOnlyOnce;
  for (Stretch* stretch : item.AllBelow<Stretch>()) stretch->once = stretch->once || itemStretchRunOnlyOnce;
  for (UIPanel* panel : item.AllBelow<UIPanel>()) {
    const bool strip = &panel->object() == &item ? stripRootPanelWithoutClip : stripChildPanelsWithoutClip;
    if (strip && !panel->clipping) panel->object().Remove(*panel);
  }
  return item;
}

// What an item holds that costs time in a list, or that does not belong into one.
void UIVirtualScrollView::CheckTemplate(const Object& item) {
  const auto panels = item.AllBelow<UIPanel>();
  const auto anchors = item.AllBelow<Anchor>().size(), stretches = item.AllBelow<Stretch>().size(),
             grids = item.AllBelow<Grid>().size(), tables = item.AllBelow<Table>().size(),
             helpers = item.AllBelow<DragContents>().size();
  // Touch areas are counted in the message but are no reason to write it.
  if (!logItemTemplateCheckResult || panels.size() + anchors + stretches + grids + tables + helpers == 0)
    return;
  const UIPanel* root = item.Get<UIPanel>();
  Log::Info(
      fmt::format("[UIVirtualScrollView] [{}] check: panels={} (clipped={}, {}), anchors={}, stretches={}, "
                  "grids={}, tables={}, colliders={}, dragHelpers={}",
                  itemTemplate->object().path(), panels.size(),
                  std::ranges::count_if(panels, [](const UIPanel* panel) { return *panel->clipping; }),
                  !root            ? "none"
                  : root->clipping ? "root-clipped"
                                   : "root-unclipped",
                  anchors, stretches, grids, tables, item.AllBelow<TouchArea>().size(), helpers));
}

void UIVirtualScrollView::Park(int index) {
  // The index must be active, for extract would otherwise give an empty node.
  Slot* slot = activeSlots.extract(index).mapped();
  // Set before the unbind handler runs, so that contexts of this item are already invalid there.
  slot->index = -1;
  pooledSlots.push_back(slot);
  unbindHandler(*slot->item);
  slot->item->Hide();
}

void UIVirtualScrollView::ShowEnds() {
  if (!active()) return;  // the bar may be another list's meanwhile
  // An offset beyond an end counts as the end, and the 0.01 keeps rounding from showing an arrow
  // there.
  float room = lines_.room(), at = std::clamp(scrollOffset_, 0.f, room);
  if (canScrollPreviousObject) canScrollPreviousObject->Show(at > 0.01f);
  if (canScrollNextObject) canScrollNextObject->Show(at < room - 0.01f);
  if (!scrollBar) return;
  isSyncingScrollBar = true;
  scrollBar->object().Show(room > 0);
  // The part of the list in view: 480 of 1920 makes 0.25.
  scrollBar->barSize = lines_.length > 0 ? std::min(lines_.view / lines_.length, 1.f) : 1;
  scrollBar->value = Normalized();
  isSyncingScrollBar = false;
}
