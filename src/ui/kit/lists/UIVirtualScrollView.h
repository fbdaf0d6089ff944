#pragma once

#include <algorithm>
#include <cmath>
#include <deque>
#include <map>

#include "platform/widgets/ScrollPanel.h"
#include "ui/kit/lists/RowCall.h"

// A list or grid of any length that has item objects only for what can be seen of it, and for a line more on
// each side. It is the class of a panel with a size; what lies outside that is cut off:
//
//   <panel field="m_list" class="UIVirtualScrollView" size="780 480" constraintCount="5" cellWidth="140"
//          cellHeight="180" scrollBar="bar">
//     <template field="itemTemplate" class="CardItem"> … </template>
//   </panel>
//
//   m_list->SetBindHandler([this](CardItem& item, int index) { item.Show(cards_[index]); });
//   m_list->SetItemCount(cards_.size());
//
// The handler has to set all that an item shows, because it has shown others before.
class UIVirtualScrollView : public Scroller {
 public:
  enum class Arrangement { Vertical, Horizontal };  // lines are rows, one below the other, or columns
  enum class ConstraintMode { Fixed, Flexible };    // a line holds constraintCount items, or as many as fit
  enum class ContentAnchor { TopLeft, Top, TopRight, Left, Center, Right, BottomLeft, Bottom, BottomRight };
  enum class AlignMode { Start, Center, End, Visible };
  enum class ScrollAnimMode { Immediate, Smooth };

 private:
  struct Slot {
    Ref<Object> item;
    int index = -1;       // none while it waits to be used again
    int bindVersion = 0;  // a new one each time that it is filled
  };

 public:
  // For a handler that finishes later, when a picture has come, say: does the item still show the same?
  class VirtualItemContext {
   public:
    bool IsStillValid() const { return owner_ && slot_->index >= 0 && slot_->bindVersion == version_; }

   private:
    friend class UIVirtualScrollView;
    VirtualItemContext(UIVirtualScrollView* owner, const Slot* slot)
        : owner_(owner), slot_(slot), version_(slot->bindVersion) {}
    Ref<UIVirtualScrollView> owner_;
    const Slot* slot_;
    int version_;
  };
  using BindHandler = RowCall<int, const VirtualItemContext&>;
  using UnbindHandler = RowCall<>;

  void Setup(Template& item) { itemTemplate = &item; }  // when the layout has not named one
  void SetBindHandler(BindHandler bind, UnbindHandler unbind = {});
  void SetItemCount(int count, bool keepPosition = false);
  void NotifyDataChanged(int count, bool keepPosition = true) { SetItemCount(count, keepPosition); }
  void RefreshAll() { UpdateView(true); }  // fills again what is there
  // In place of the two above: a list that follows the count by itself.
  void Bind(std::function<int()> count, BindHandler bind, UnbindHandler unbind = {});

  bool IsIndexVisible(int index) const { return activeSlots.contains(index); }  // or nearly
  Object* GetVisibleItem(int index) const;                                      // null when it has none

  void ScrollToIndex(int index, AlignMode align = AlignMode::Visible,
                     ScrollAnimMode anim = ScrollAnimMode::Smooth);
  bool IsScrolling() const { return isAutoScrolling || isDragging || HasResidualMotion(); }
  float scrollOffset() const { return scrollOffset_; }  // in units from the start

  OPTIONAL_FIELD(Template, itemTemplate);
  OPTIONAL_FIELD(ScrollBar, scrollBar);
  OPTIONAL_FIELD(Object, canScrollPreviousObject);  // shown while there is more before the view
  OPTIONAL_FIELD(Object, canScrollNextObject);
  SETTING(Arrangement, arrangement, Arrangement::Vertical);
  SETTING(ConstraintMode, constraintMode, ConstraintMode::Fixed);
  SETTING(int, constraintCount, 1);
  SETTING(float, cellWidth, 180);
  SETTING(float, cellHeight, 180);
  SETTING(float, spacingX, 10);
  SETTING(float, spacingY, 10);
  SETTING(Rect, padding, {});  // left, bottom, right, top
  SETTING(ContentAnchor, contentAnchor, ContentAnchor::TopLeft);
  SETTING(int, bufferLines, 1);  // that are ready on each side of the view
  SETTING(bool, enableSmoothScroll, true);
  SETTING(double, defaultScrollDuration, 0.25);
  SETTING(bool, enableInertia, true);
  SETTING(float, inertiaDamping, 8);
  SETTING(bool, enableElasticity, true);
  SETTING(float, elasticDrag, 0.35f);  // of the finger's way, beyond an end
  SETTING(float, elasticReturnTime, 0.12f);
  SETTING(float, maxElasticOffset, 120);

  void Enabled() override { UpdateView(false); }
  void Started() override;
  void Frame() override;
  void Disabled() override;
  bool Pressed(bool down) override;
  void Dragged(Vec2 distance) override;
  void Wheel(float steps) override;
  void OnBarChanged(float value);
  CALLS(UIVirtualScrollView, OnBarChanged)

 private:
  // What follows from the settings, the number of items and the panel's clip.
  struct Lines {
    int perLine = 1, count = 0;
    float length = 0, view = 0;  // along the way that is scrolled
    Vec2 corner;                 // the upper left one of all items, at offset 0
    float room() const { return std::max(0.f, length - view); }
  };
  bool vertical() const { return arrangement == Arrangement::Vertical; }
  float Cell() const { return std::max(vertical() ? *cellHeight : *cellWidth, 1.f); }
  float Pitch() const { return Cell() + (vertical() ? *spacingY : *spacingX); }
  int ItemCount() const { return std::max(0, countProvider ? countProvider() : explicitItemCount); }
  bool Layout();  // false when there is nowhere to show anything
  Vec2 PlaceOf(int index) const;
  std::pair<int, int> ItemsAround(int buffer) const;

  void UpdateView(bool force);  // force: fills again what is there, too
  Slot& Take(int index);
  void Park(int index);
  void ShowEnds();

  float Normalized() const {
    return lines_.room() > 0 ? std::clamp(scrollOffset_ / lines_.room(), 0.f, 1.f) : 0;
  }
  bool HasResidualMotion() const {
    return std::abs(scrollVelocity) > 0.01f || std::abs(elasticVelocity) > 0.01f;
  }
  float Limited(float offset, bool elastic = false) const;
  void JumpTo(float part);  // of the way
  void Stop();
  void Move(float seconds);
  void Glide(float seconds);
  void SpringBack(float seconds);

  std::deque<Slot> slots_;
  std::map<int, Slot*> activeSlots;  // by index
  std::vector<Slot*> pooledSlots;
  BindHandler bindHandler;
  UnbindHandler unbindHandler;
  std::function<int()> countProvider;
  int explicitItemCount = 0, bindVersionSeed = 0;
  Lines lines_;

  float scrollOffset_ = 0, scrollVelocity = 0, elasticVelocity = 0;
  float seenOffset_ = 0;  // as the last frame has left it
  bool isDragging = false, isAutoScrolling = false, isSyncingScrollBar = false;
  float tweenFrom = 0, tweenTo = 0;  // parts of the way
  double tweenStartTime = 0;
};

constexpr std::string_view NamesOf(UIVirtualScrollView::Arrangement) {
  return "vertical horizontal";
}
constexpr std::string_view NamesOf(UIVirtualScrollView::ConstraintMode) {
  return "fixed flexible";
}
constexpr std::string_view NamesOf(UIVirtualScrollView::ContentAnchor) {
  return "topLeft top topRight left center right bottomLeft bottom bottomRight";
}
