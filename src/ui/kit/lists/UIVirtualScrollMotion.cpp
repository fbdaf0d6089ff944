/*
 * Turns presses, drags, wheel steps, the bar and calls to scroll into changes of scrollOffset_.
 * Each frame Move does one of three things: it measures the finger's speed, follows a timed
 * scroll, or glides and springs back. Stop ends timed scrolls and both speeds, so whatever takes
 * over calls it first. Offsets are limited by the room that Layout finds, which is why Layout runs
 * before they are changed, and UpdateView then puts the items in place.
 */
#include "platform/system/Time.h"
#include "ui/kit/lists/UIVirtualScrollView.h"

// How a virtual list is dragged, thrown and scrolled. All of it changes one number, the offset; the items
// follow.

namespace {

constexpr float kStill = 0.01f;   // units, and units a second
constexpr float kCaught = 150;    // units a second: a press on a faster list only stops it
constexpr float kWheelStep = 32;  // units

float FrameTime() {
  // Never 0, because speeds are found by dividing by it.
  return Time::RealDelta() > 0 ? static_cast<float>(Time::RealDelta()) : 0.016f;
}

// One step of a spring that is damped just enough not to swing.
float SmoothDamp(float at, float target, float& speed, float time, float seconds) {
  // The farther from the target, the stronger the pull; the polynomial stands in for exp(x), so a
  // long frame cannot make the spring burst.
  float omega = 2 / std::max(time, 0.0001f), x = omega * seconds, way = at - target;
  float left = 1 / (1 + x + 0.48f * x * x + 0.235f * x * x * x), pull = (speed + omega * way) * seconds;
  float now = target + (way + pull) * left;
  speed = (speed - omega * pull) * left;
  if ((target > at) != (now > target)) return now;
  speed = 0;  // it would go too far
  return target;
}

}  // namespace

void UIVirtualScrollView::Enabled() {
  if (scrollBar) scrollBar->change.Set(object(), "OnBarChanged");
  UpdateView(false);
}

void UIVirtualScrollView::Disabled() {
  // A shared bar may have been taken over by another list, whose hold on it must stay.
  if (scrollBar && scrollBar->change.target == &object()) scrollBar->change.Clear();
  isDragging = false;
  Stop();
}

void UIVirtualScrollView::Stop() {
  isAutoScrolling = false;
  scrollVelocity = elasticVelocity = 0;
}

float UIVirtualScrollView::Limited(float offset, bool elastic) const {
  float give = elastic && enableElasticity ? *maxElasticOffset : 0;
  // With room 500 and a give of 120 the offset may lie from -120 to 620, otherwise from 0 to 500.
  return std::clamp(offset, -give, lines_.room() + give);
}

void UIVirtualScrollView::JumpTo(float part) {
  if (Layout()) scrollOffset_ = std::clamp(part, 0.f, 1.f) * lines_.room();
}

void UIVirtualScrollView::ScrollToIndex(int index, AlignMode align, ScrollAnimMode anim) {
  if (Layout()) ScrollToLine(std::max(index, 0) / lines_.perLine, align, anim);
}

void UIVirtualScrollView::ScrollToRow(int row, AlignMode align, ScrollAnimMode anim) {
  if (!vertical()) return ScrollToIndex(row, align, anim);
  ScrollToLine(row, align, anim);
}

void UIVirtualScrollView::ScrollToColumn(int column, AlignMode align, ScrollAnimMode anim) {
  if (vertical()) return ScrollToIndex(column, align, anim);
  ScrollToLine(column, align, anim);
}

void UIVirtualScrollView::ScrollToLine(int line, AlignMode align, ScrollAnimMode anim) {
  if (!Layout() || lines_.count == 0) return;
  line = std::clamp(line, 0, lines_.count - 1);
  float start = Pitch() * static_cast<float>(line), end = start + Cell() - lines_.view, target = start;
  if (align == AlignMode::Center) target = (start + end) / 2;
  if (align == AlignMode::End) target = end;
  if (align == AlignMode::Visible) target = start < scrollOffset_ ? start : std::max(end, scrollOffset_);
  float part = lines_.room() > 0 ? std::clamp(target / lines_.room(), 0.f, 1.f) : 0;

  Stop();
  if (anim == ScrollAnimMode::Smooth && enableSmoothScroll) {
    isAutoScrolling = true;
    // Kept as parts of the room, so the scroll still ends in the right proportion if the length
    // changes on the way.
    tweenFrom = Normalized();
    tweenTo = part;
    tweenStartTime = Time::Real();
  } else {
    JumpTo(part);
    UpdateView(false);
  }
}

void UIVirtualScrollView::OnBarChanged(float value) {
  // ShowEnds is setting the bar itself; taking that for a user's move would stop a throw or a
  // spring.
  if (isSyncingScrollBar) return;
  Stop();
  JumpTo(value);
  UpdateView(false);
}

bool UIVirtualScrollView::Pressed(bool down) {
  isDragging = down && active();
  if (!isDragging) return false;
  // Read before Stop clears it. A release returns earlier and leaves the speed, which becomes the
  // throw.
  bool caught = std::abs(scrollVelocity) > kCaught;
  Stop();
  return caught;
}

void UIVirtualScrollView::Dragged(Vec2 distance) {
  if (!isDragging || !Layout()) return;
  // The difference of two points leaves the list's position out and keeps its scale.
  distance = (object().FromWorld(distance) - object().FromWorld({})).xy();
  float way = vertical() ? distance.y : -distance.x, wanted = scrollOffset_ + way;
  // Beyond an end it follows the finger only in part.
  bool beyond = enableElasticity && wanted != Limited(wanted);
  // Beyond an end, 10 units of finger move it 3.5 at an elasticDrag of 0.35. A list without room
  // does not give at all.
  scrollOffset_ = Limited(beyond ? scrollOffset_ + way * elasticDrag : wanted, lines_.room() > 0);
}

void UIVirtualScrollView::Wheel(float steps) {
  if (isDragging || !Layout()) return;
  float before = scrollOffset_;
  isAutoScrolling = false;
  elasticVelocity = 0;
  scrollOffset_ = Limited(before - kWheelStep * steps);
  // One step from rest in a frame of 0.016 s makes 32 / 0.016 = 2000, of which 0.35 is taken: 700
  // units a second.
  if (enableInertia)
    scrollVelocity = std::lerp(scrollVelocity, (scrollOffset_ - before) / FrameTime(), 0.35f);
}

void UIVirtualScrollView::Frame() {
  if (Layout()) Move(FrameTime());
  UpdateView(false);
}

void UIVirtualScrollView::Move(float seconds) {
  if (isDragging) {
    float speed = (scrollOffset_ - seenOffset_) / seconds;
    // Taken each frame, so that a finger that rests before it is lifted throws nothing.
    scrollVelocity = enableInertia ? std::lerp(scrollVelocity, speed, 0.5f) : 0;
  } else if (isAutoScrolling) {
    double time = defaultScrollDuration > 0 ? (Time::Real() - tweenStartTime) / defaultScrollDuration : 1;
    isAutoScrolling = time < 1;
    // Fast at first, then slower: at half the time 1 - 0.5³ = 0.875 of the way is done. Time is
    // capped at 1, so the last step lands on tweenTo.
    JumpTo(std::lerp(tweenFrom, tweenTo, 1 - static_cast<float>(std::pow(1 - std::min(time, 1.0), 3))));
  } else {
    Glide(seconds);
    SpringBack(seconds);
  }
  seenOffset_ = scrollOffset_;
}

void UIVirtualScrollView::Glide(float seconds) {
  if (std::abs(scrollVelocity) <= kStill) scrollVelocity = 0;
  float wanted = scrollOffset_ + scrollVelocity * seconds;
  scrollOffset_ = Limited(wanted, true);
  // Beyond an end the throw loses half its speed each frame, and SpringBack soon wins.
  if (scrollOffset_ != Limited(scrollOffset_)) scrollVelocity /= 2;
  if (!enableElasticity && scrollOffset_ != wanted) scrollVelocity = 0;
  // Independent of the frame rate: at a damping of 8 about 37% is left after 0.125 s.
  scrollVelocity *= std::exp(-inertiaDamping * seconds);
}

void UIVirtualScrollView::SpringBack(float seconds) {
  // Within the limits the target is the offset itself, so nothing moves.
  float target = Limited(scrollOffset_);
  scrollOffset_ = SmoothDamp(scrollOffset_, target, elasticVelocity, elasticReturnTime, seconds);
  if (std::abs(scrollOffset_ - target) >= kStill || std::abs(elasticVelocity) >= kStill) return;
  scrollOffset_ = target;
  elasticVelocity = 0;
}
