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
  // What a handler may want to know, also later, when a picture has come, say.
  class VirtualItemContext {
   public:
    bool IsStillValid() const { return index() >= 0 && slot_->bindVersion == version_; }  // shows the same
    int index() const { return owner_ ? slot_->index : -1; }  // of what the item shows now
    bool isScrolling() const { return owner_ && owner_->IsScrolling(); }
    bool isAutoScrolling() const { return owner_ && owner_->isAutoScrolling; }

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

  void Setup(Template& item) { itemTemplate = &item; }  // for items that are yet to be made
  void SetBindHandler(BindHandler bind, UnbindHandler unbind = {});
  void SetItemCount(int count, bool keepPosition = false);
  void NotifyDataChanged(int count, bool keepPosition = true) { SetItemCount(count, keepPosition); }
  void ReloadData(bool keepPosition = true);    // what is listed has changed, maybe its number, too
  void RefreshAll() { UpdateView(true); }       // fills again what is there
  void RefreshVisible() { UpdateView(false); }  // at once, not in the next frame
  // In place of SetBindHandler and SetItemCount: a list that follows the count by itself.
  void Bind(std::function<int()> count, BindHandler bind, UnbindHandler unbind = {});

  bool IsIndexVisible(int index) const { return activeSlots.contains(index); }  // or nearly
  Object* GetVisibleItem(int index) const;                                      // null when it has none

  void ScrollToIndex(int index, AlignMode align = AlignMode::Visible,
                     ScrollAnimMode anim = ScrollAnimMode::Smooth);
  // By the lines of a list that has such; for others these are indices.
  void ScrollToRow(int row, AlignMode align, ScrollAnimMode anim);
  void ScrollToColumn(int column, AlignMode align, ScrollAnimMode anim);
  bool IsScrolling() const { return isAutoScrolling || isDragging || HasResidualMotion(); }
  float scrollOffset() const { return scrollOffset_; }  // in units from the start

  OPTIONAL_FIELD(Template, itemTemplate);
  OPTIONAL_FIELD(Object, contentRoot);     // holds the items; without one, it is made
  OPTIONAL_FIELD(Object, viewportTarget);  // the list fills this widget or panel, not its own panel's size
  SETTING(Rect, viewportInset, {});        // and leaves so much room: left, bottom, right, top
  OPTIONAL_FIELD(ScrollBar, scrollBar);    // may be shared by lists of which one is seen at a time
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

  // What is done to new items, so that they cost less while they move.
  SETTING(bool, itemAnchorRunOnlyOnce, true);  // they do not follow what changes its size or place later
  SETTING(bool, itemStretchRunOnlyOnce, true);
  SETTING(bool, stripChildPanelsWithoutClip, true);  // their widgets are drawn with the item's others
  SETTING(bool, stripRootPanelWithoutClip, false);
  SETTING(bool, logItemTemplateCheckResult, true);  // once for each template that holds such things

  void SettingChanged() override;
  void Created() override;
  void Enabled() override;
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
  float Cell() const { return vertical() ? cellHeight : cellWidth; }
  float Pitch() const { return Cell() + (vertical() ? *spacingY : *spacingX); }
  int ItemCount() const { return std::max(0, countProvider ? countProvider() : explicitItemCount); }
  Rect Viewport();
  bool Layout();  // false when there is nowhere to show anything
  Vec2 PlaceOf(int index) const;
  std::pair<int, int> ItemsAround(int buffer) const;

  void UpdateView(bool force);  // force: fills again what is there, too
  Slot& Take(int index);
  Object& MakeItem();
  void CheckTemplate(const Object& item);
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
  void ScrollToLine(int line, AlignMode align, ScrollAnimMode anim);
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
  Ref<Template> checkedItemTemplate;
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
