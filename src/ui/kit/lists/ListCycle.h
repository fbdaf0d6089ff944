#pragma once

#include <algorithm>
#include <vector>

#include "platform/widgets/Arrange.h"
#include "platform/widgets/ScrollPanel.h"
#include "ui/kit/lists/RowCall.h"

// A list of any length in a scroll panel that has only a few row objects: what leaves the view at one end
// comes back at the other, filled anew. The grid tells the rows' size and where the first one stands.
//
//   <scroll size="640 380" verticalBar="bar">
//     <object field="m_list" class="ListCycle">
//       <grid field="m_objGrids" at="0 155" cell="0 70"/>
//       <template field="m_objTemplate" class="RankRow"> … </template>
//     </object>
//   </scroll>
//
//   m_list->Init(ranks_.size(), [this](RankRow& row, int index) { row.Show(ranks_[index]); });
class ListCycle : public Component {
 public:
  using UpdateCallback = RowCall<int>;

  void Init(int totalCount, UpdateCallback callback) { Init(totalCount, 10, std::move(callback)); }
  // A panel in which more rows can be seen gets as many as it needs.
  void Init(int totalCount, int poolCount, UpdateCallback callback);
  // For other rows in the same list, which stays where it is.
  void Refill(int totalCount, UpdateCallback callback);
  void Clear();
  // For a list that has grown or shrunk where it stands; UpdateAllRecords then fills its rows.
  void UpdateTotalCount(int totalCount);
  void UpdateAllRecords();
  void UpdateItems() { UpdateAllRecords(); }

  void ScrollTo(int index);  // as the first row, or as near to that as the end of the list allows
  void ScrolBottom() { View(End()); }
  void ScrolUp() { View(0); }
  void ResetPosition() { ScrolUp(); }
  void Show(bool flag);  // fades

  void LateFrame() override { Recycle(); }
  CALLS(ListCycle)

  FIELD(Grid, m_objGrids);
  FIELD(Template, m_objTemplate);

 protected:
  virtual bool down() const { return true; }
  // The first index that has a row when so many are scrolled past: some rows wait on each side of the view.
  virtual int FirstAt(float scrolled) const;
  int poolCount() const { return static_cast<int>(m_objRecords.size()); }

 private:
  struct Item {
    int m_n32Index;
    Ref<Object> m_pobjItem;
  };
  float Pitch() const;     // from row to row
  float InView() const;    // rows
  float Scrolled() const;  // rows
  float End() const { return std::max(static_cast<float>(m_n32Count) - InView(), 0.f); }
  Vec3 PlaceOf(float index) const;
  void View(float scrolled);
  void Recycle();
  void Place(int index);

  Ref<ScrollPanel> m_objDraggablePanel;
  UpdateCallback m_UpdateCallback;
  int m_n32Count = 0;
  std::vector<Item> m_objRecords;  // index i has the one at i modulo their number
  std::vector<Ref<Object>> cacheObjects;
  int first_ = 0;   // the lowest index that has a row
  Vec3 start_;      // of the panel, with the first row at the top
  float last_ = 0;  // how far it was scrolled when last looked at
};

// The same from left to right.
class ListCycleHorizontal : public ListCycle {
 public:
  CALLS(ListCycleHorizontal)

 private:
  bool down() const override { return false; }
  int FirstAt(float scrolled) const override;
};
