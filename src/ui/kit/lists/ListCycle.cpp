/*
 * Shows a long list with a small pool of rows that move along as the panel scrolls. The pool
 * covers the indices from first_ on, and Place puts an index on its row and has the callback fill
 * it. Recycle compares the panel's position with start_ and places only the indices that are new
 * to the pool. Init must come first, as it finds the panel, makes the pool and fixes start_;
 * Refill keeps the scroll position and fills the pool again.
 */
#include "ui/kit/lists/ListCycle.h"

#include "core/framework/MathUtil.h"
#include "platform/motion/Tween.h"
#include "platform/scene/Input.h"
#include "platform/values/Numbers.h"
#include "ui/kit/lists/EmptyList.h"

using ZFramework::Utilities::MathUtil::FloorDiv;

void ListCycle::Init(int totalCount, int rows, UpdateCallback callback) {
  Clear();
  m_objDraggablePanel = m_objGrids->object().GetAbove<ScrollPanel>();
  m_objGrids->Enable(false);  // the rows are placed here
  EmptyList::HasCome(m_objGrids->object());
  m_UpdateCallback = std::move(callback);
  // Enough to fill the window with two to spare, even if the caller asks for fewer.
  rows = std::max(rows, static_cast<int>(std::ceil(InView())) + 2);
  // cacheObjects outlives Clear, so a later Init makes only the rows that are still missing.
  for (auto i = cacheObjects.size(); i < static_cast<std::size_t>(rows); ++i) {
    cacheObjects.emplace_back(&m_objTemplate->Create(&m_objGrids->object()))
        ->SetName(fmt::format("{:03}", i));
  }
  for (int i = 0; i < rows; ++i) {
    Ref<Object>& row = cacheObjects[static_cast<std::size_t>(i)];
    if (row->parent() != &m_objGrids->object()) row->SetParent(&m_objGrids->object());
    m_objRecords.push_back({i, row});
  }
  // Sets the content's bounds, and so comes before ToStart. The position reached there is the zero
  // from which Scrolled measures.
  UpdateTotalCount(totalCount);
  m_objDraggablePanel->ToStart();
  start_ = m_objDraggablePanel->object().position();
  first_ = 0;
  last_ = 0;
  UpdateAllRecords();
}

void ListCycle::Refill(int totalCount, UpdateCallback callback) {
  // Without records, or with an empty list before, there is no position worth keeping.
  if (m_objRecords.empty() || m_n32Count == 0) return Init(totalCount, std::move(callback));
  m_UpdateCallback = std::move(callback);
  UpdateTotalCount(totalCount);
  UpdateAllRecords();
}

void ListCycle::Clear() {
  if (m_objRecords.empty()) return;
  // With the count at 0 first, the Recycle inside View fills no row. The records go last, because
  // View does nothing without them.
  UpdateTotalCount(0);
  View(0);
  m_objRecords.clear();
}

// Hides rows beyond the new end and sets the bounds, but fills none: when the list grows,
// UpdateAllRecords has to follow.
void ListCycle::UpdateTotalCount(int totalCount) {
  if (totalCount < m_n32Count) Input::ShowsOthers(m_objGrids->object());
  m_n32Count = std::max(totalCount, 0);
  if (!m_objDraggablePanel) return;  // before Init
  for (Item& item : m_objRecords) {
    if (item.m_n32Index >= m_n32Count) item.m_pobjItem->Hide();
  }
  float length = Pitch() * static_cast<float>(m_n32Count);
  // Ten rows with a pitch of 50 have their middle at index 4.5, 225 from the first row's centre,
  // and a length of 500.
  Vec3 middle = PlaceOf(static_cast<float>(m_n32Count - 1) / 2);
  m_objDraggablePanel->contentArea =
      Rect::Around(m_objGrids->object().PointIn(m_objDraggablePanel->object(), middle).xy(),
                   down() ? Vec2{1, length} : Vec2{length, 1});
  m_objDraggablePanel->RestrictWithinBounds(false);
}

void ListCycle::UpdateAllRecords() {
  for (int index = first_, end = first_ + poolCount(); index < end; ++index) Place(index);
}

void ListCycle::Place(int index) {
  // The remainder is taken with a rounding down, so that it is never negative: in a pool of 8,
  // index 17 uses record 1, and index -1 uses record 7.
  int record = index - poolCount() * FloorDiv(index, poolCount());
  Item& item = m_objRecords[static_cast<std::size_t>(record)];
  item.m_n32Index = index;
  Object& row = *item.m_pobjItem;
  row.SetPosition(PlaceOf(static_cast<float>(index)));
  // Indices before the start or past the end still hold a record, but it is hidden and the
  // callback never sees them.
  row.Show(index >= 0 && index < m_n32Count);
  if (row.shown()) m_UpdateCallback(row, index);
}

void ListCycle::Recycle() {
  if (m_objRecords.empty()) return;
  float scrolled = Scrolled(), before = std::exchange(last_, scrolled);
  if (scrolled == before) return;
  // One row of play, so that a list that trembles does not fill the same rows again and again.
  int first = std::max(FirstAt(scrolled), static_cast<int>(std::ceil(scrolled + InView())) - poolCount());
  // If first_ is 5 and the list moves back, a computed 4 still gives 5, and only 3 gives 4. Moving
  // forward, first_ never decreases.
  first = scrolled > before ? std::max(first_, first) : std::min(first_, first + 1);
  int from = std::exchange(first_, first), to = from + poolCount();
  for (int index = first, end = first + poolCount(); index < end; ++index) {
    // The other indices keep their record, since it depends only on index and pool size. Going
    // from 0 to 3 in a pool of 8 places just 8, 9 and 10.
    if (index < from || index >= to) Place(index);
  }
}

int ListCycle::FirstAt(float scrolled) const {
  // About two fifths of the pool lie before the scroll position: with 8 rows at position 10, 6.8
  // rounds to 7.
  return static_cast<int>(RoundToEven(scrolled - static_cast<float>(poolCount()) / 2.5f));
}
int ListCycleHorizontal::FirstAt(float scrolled) const {
  return static_cast<int>(RoundToEven(scrolled - 3));
}

float ListCycle::Pitch() const {
  // At least 1, because InView and Scrolled divide by it.
  return std::max(down() ? m_objGrids->cell->y : m_objGrids->cell->x, 1.f);
}

float ListCycle::InView() const {
  Rect clip = m_objDraggablePanel->panel().clip();
  return (down() ? clip.height() : clip.width()) / Pitch();
}

float ListCycle::Scrolled() const {
  Vec3 way = m_objDraggablePanel->object().position() - start_;
  // The panel moves up, or to the left, as the list advances; the signs make both count as
  // positive.
  return (down() ? way.y : -way.x) / Pitch();
}

Vec3 ListCycle::PlaceOf(float index) const {
  return down() ? Vec3(0, -Pitch() * index) : Vec3(Pitch() * index, 0);
}

void ListCycle::View(float scrolled) {
  if (m_objRecords.empty()) return;
  // Spring and momentum are stopped first, or they would carry the panel away from the new place.
  m_objDraggablePanel->StopSpring();
  m_objDraggablePanel->momentum = {};
  m_objDraggablePanel->MoveTo(start_ - PlaceOf(scrolled));
  Recycle();
}

void ListCycle::ScrollTo(int index) {
  // Small pools and an index past the end are ignored, whereas a negative index goes to the start.
  if (poolCount() < 5 || index >= m_n32Count) return;
  View(std::clamp(static_cast<float>(index), 0.f, End()));
}

void ListCycle::Show(bool flag) {
  // Only the panel's alpha changes, so rows and position stay. Before Init there is no panel and
  // nothing happens.
  if (m_objDraggablePanel) Tween::Alpha(m_objDraggablePanel->panel(), flag ? 1 : 0, 0.2);
}
