#include "ui/kit/lists/UIVirtualScrollView.h"

// Which items there are, and where. UIVirtualScrollMotion.cpp tells how they move.

void UIVirtualScrollView::SetBindHandler(BindHandler bind, UnbindHandler unbind) {
  bindHandler = std::move(bind);
  unbindHandler = std::move(unbind);
  UpdateView(false);
}

void UIVirtualScrollView::SetItemCount(int count, bool keepPosition) {
  countProvider = nullptr;
  explicitItemCount = count;
  if (Layout()) scrollOffset_ = keepPosition ? Limited(scrollOffset_) : 0;
  UpdateView(true);
}

void UIVirtualScrollView::Bind(std::function<int()> count, BindHandler bind, UnbindHandler unbind) {
  countProvider = std::move(count);
  bindHandler = std::move(bind);
  unbindHandler = std::move(unbind);
  UpdateView(true);
}

Object* UIVirtualScrollView::GetVisibleItem(int index) const {
  auto found = activeSlots.find(index);
  return found == activeSlots.end() ? nullptr : found->second->item.get();
}

bool UIVirtualScrollView::Layout() {
  Rect view = object().Need<UIPanel>().clip();
  Rect inner{view.left + padding->left, view.bottom + padding->bottom, view.right - padding->right,
             view.top - padding->top};
  if (inner.empty()) return false;

  lines_.perLine = constraintCount;
  if (constraintMode == ConstraintMode::Flexible) {
    lines_.perLine =
        static_cast<int>(vertical() ? (inner.width() + spacingX) / std::max(cellWidth + spacingX, 1.f)
                                    : (inner.height() + spacingY) / std::max(cellHeight + spacingY, 1.f));
  }
  lines_.perLine = std::max(lines_.perLine, 1);
  lines_.count = (ItemCount() + lines_.perLine - 1) / lines_.perLine;

  auto length = [](int cells, float cell, float gap) {
    return static_cast<float>(cells) * cell + static_cast<float>(std::max(0, cells - 1)) * gap;
  };
  int columns = vertical() ? lines_.perLine : lines_.count, rows = vertical() ? lines_.count : lines_.perLine;
  Vec2 content{length(columns, cellWidth, spacingX) + padding->left + padding->right,
               length(rows, cellHeight, spacingY) + padding->top + padding->bottom};
  lines_.length = vertical() ? content.y : content.x;
  lines_.view = vertical() ? view.height() : view.width();

  int anchor = static_cast<int>(*contentAnchor);
  Vec2 free{inner.width() - content.x, inner.height() - content.y};
  float& along = vertical() ? free.y : free.x;
  along = std::max(along, 0.f);  // a list that is longer than its view begins at its start
  lines_.corner = {inner.left + free.x * static_cast<float>(anchor % 3) / 2 + padding->left,
                   inner.top - free.y * static_cast<float>(anchor / 3) / 2 - padding->top};
  return true;
}

Vec2 UIVirtualScrollView::PlaceOf(int index) const {
  int column = index % lines_.perLine, row = index / lines_.perLine;
  if (!vertical()) std::swap(column, row);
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
  int first = static_cast<int>(begin / Pitch()) - buffer;
  int last = static_cast<int>(std::ceil(end / Pitch())) - 1 + buffer;
  return {std::clamp(first, 0, lines_.count - 1) * lines_.perLine,
          std::min((std::clamp(last, 0, lines_.count - 1) + 1) * lines_.perLine, ItemCount())};
}

void UIVirtualScrollView::UpdateView(bool force) {
  bool possible = itemTemplate && Layout();
  auto [from, to] = possible ? ItemsAround(bufferLines) : std::pair(0, 0);
  for (auto at = activeSlots.begin(); at != activeSlots.end();) {
    int index = (at++)->first;
    if (index < from || index >= to) Park(index);
  }
  // What is not in view yet comes a few items at a time, so that no frame has all the work of a line.
  auto [seen, unseen] = possible ? ItemsAround(0) : std::pair(0, 0);
  int ahead = force ? to - from : 2;
  for (int index = from; index < to; ++index) {
    bool isNew = !activeSlots.contains(index);
    if (isNew && (index < seen || index >= unseen) && --ahead < 0) continue;
    Slot& slot = isNew ? Take(index) : *activeSlots.at(index);
    slot.item->SetPosition({PlaceOf(index), slot.item->position().z});
    if (!isNew && !force) continue;
    slot.bindVersion = ++bindVersionSeed;
    bindHandler(*slot.item, index, {this, &slot});
  }
  ShowEnds();
}

UIVirtualScrollView::Slot& UIVirtualScrollView::Take(int index) {
  if (pooledSlots.empty()) pooledSlots.push_back(&slots_.emplace_back(&itemTemplate->Create(&object())));
  Slot* slot = pooledSlots.back();
  pooledSlots.pop_back();
  slot->index = index;
  slot->item->Show();
  return *(activeSlots[index] = slot);
}

void UIVirtualScrollView::Park(int index) {
  Slot* slot = activeSlots.extract(index).mapped();
  slot->index = -1;
  pooledSlots.push_back(slot);
  unbindHandler(*slot->item);
  slot->item->Hide();
}

void UIVirtualScrollView::ShowEnds() {
  float room = lines_.room(), at = std::clamp(scrollOffset_, 0.f, room);
  if (canScrollPreviousObject) canScrollPreviousObject->Show(at > 0.01f);
  if (canScrollNextObject) canScrollNextObject->Show(at < room - 0.01f);
  if (!scrollBar) return;
  isSyncingScrollBar = true;
  scrollBar->object().Show(room > 0);
  scrollBar->barSize = lines_.length > 0 ? std::min(lines_.view / lines_.length, 1.f) : 1;
  scrollBar->value = Normalized();
  isSyncingScrollBar = false;
}
