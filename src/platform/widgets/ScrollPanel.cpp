#include "platform/widgets/ScrollPanel.h"

#include <algorithm>
#include <cmath>

#include "platform/motion/Spring.h"
#include "platform/scene/Stage.h"
#include "platform/system/Log.h"
#include "platform/system/Time.h"

namespace {

constexpr float kMomentumUnit = 800;   // units that a momentum of 1 carries
constexpr float kSpeedMemory = 0.04f;  // seconds over which the finger's speed is taken
constexpr float kBackstop = 14;        // strength of the spring behind the ends
constexpr float kCaught = 150;         // units a second: a press on faster content only stops it
constexpr float kLeastThrow = 4;       // units: a finger that is lifted does not push
constexpr float kTick = 0.004f;        // seconds
constexpr float kStill = 0.25f;        // units that nobody sees

// The way that takes content from `low` to `high` back to the view. What is longer than the view has to cover
// it, what is shorter has to lie inside.
float Correct(float low, float high, float viewLow, float viewHigh) {
  auto [least, most] = std::minmax(viewLow - low, viewHigh - high);
  return std::clamp(0.f, least, most);
}

// Beyond an end the content follows the finger less and less, and never further than half the view.
constexpr float kGive = 0.55f;
float Stretch(float finger, float view) {
  return kGive * finger / (1 + 2 * kGive * std::abs(finger) / view);
}
float Unstretch(float content, float view) {
  return content / kGive / std::max(1 - 2 * std::abs(content) / view, 0.01f);
}

// One direction of the content and of the clip that it is seen through.
struct Axis {
  float low, high, viewLow, viewHigh;
  float Beyond(float moved = 0) const { return -Correct(low + moved, high + moved, viewLow, viewHigh); }

  // How far the content goes when the finger moves by so much. Out and back again ends where it began.
  float Follow(float finger) const {
    float view = viewHigh - viewLow, beyond = Beyond();
    float way = finger + Unstretch(beyond, view) - beyond;
    return way - Beyond(way) + Stretch(Beyond(way), view);
  }
};

// The movement of one direction that nobody holds. It glides, slower and slower; beyond an end a spring takes
// it back to just that end.
struct Glide {
  Axis axis;
  bool restrict;
  float time;  // in which it would get to its end at its first speed
  float speed;
  float moved = 0;

  void Run(float seconds) {
    for (; seconds > 0; seconds -= kTick) Tick(std::min(seconds, kTick));
  }
  void Tick(float seconds) {
    float beyond = restrict ? axis.Beyond(moved) : 0;
    if (beyond == 0) {
      float left = std::exp(-seconds / time);
      moved += speed * time * (1 - left);
      speed *= left;
      if (std::abs(speed) * time < kStill) moved += std::exchange(speed, 0.f) * time;
      return;
    }
    // Damped just enough not to swing.
    float pull = speed + kBackstop * beyond, left = std::exp(-kBackstop * seconds);
    float now = (beyond + pull * seconds) * left;
    speed = (speed - kBackstop * pull * seconds) * left;
    if (std::abs(now) < kStill && std::abs(speed) < kBackstop * kStill) now = speed = 0;
    moved += now - beyond;
  }
};

Axis Across(const Rect& content, const Rect& view) {
  return {content.left, content.right, view.left, view.right};
}
Axis Upward(const Rect& content, const Rect& view) {
  return {content.bottom, content.top, view.bottom, view.top};
}

}  // namespace

UIPanel& ScrollPanel::panel() const {
  return object().Need<UIPanel>();
}
Rect ScrollPanel::contentBounds() const {
  return contentArea->empty() ? BoundsOf(object(), object()) : *contentArea;
}

// Content and clip in the measure of the panel's position, so that differences between them are ways to go.
ScrollPanel::Extent ScrollPanel::extent() const {
  Vec2 scale = object().scale().xy();
  auto scaled = [&](const Rect& own) {
    return Rect{own.left * scale.x, own.bottom * scale.y, own.right * scale.x, own.top * scale.y};
  };
  Extent extent{scaled(contentBounds()), scaled(panel().clip())};
  if (const Object* any = centred()) {
    auto around = [&](const Object& child) {
      return Rect::Around(extent.view.centre() - WayToMiddle(child),
                          {extent.view.width(), extent.view.height()});
    };
    extent.content = around(*any);
    for (const Object* child : centreAmong->children()) {
      if (child->shown()) extent.content = extent.content.joined(around(*child));
    }
  }
  if (extent.content.empty() || extent.view.empty()) extent.content = extent.view;
  return extent;
}

bool ScrollPanel::contentFits() const {
  auto [content, view] = extent();
  return (dragScale->x == 0 ||
          (content.left >= view.left - kStill && content.right <= view.right + kStill)) &&
         (dragScale->y == 0 || (content.bottom >= view.bottom - kStill && content.top <= view.top + kStill));
}

void ScrollPanel::MoveTo(Vec3 position) {
  panel().ScrollTo(position);
}
void ScrollPanel::MoveBy(Vec2 distance) {
  MoveTo(object().position() + distance);
}

void ScrollPanel::Rest() {
  StopSpring();
  momentum = {};
  settled_ = true;
}

void ScrollPanel::ToStart() {
  Rest();
  auto [content, view] = extent();
  MoveBy({dragScale->x == 0 ? 0 : view.left - content.left, dragScale->y == 0 ? 0 : view.top - content.top});
}

void ScrollPanel::ToEnd() {
  ToStart();
  auto [content, view] = extent();
  MoveBy({dragScale->x == 0 ? 0 : std::min(view.right - content.right, 0.f),
          dragScale->y == 0 ? 0 : std::max(view.bottom - content.bottom, 0.f)});
}

void ScrollPanel::RestrictWithinBounds(bool atOnce) {
  settled_ = false;
  if (!atOnce) return;
  Rest();
  auto [content, view] = extent();
  MoveBy({dragScale->x == 0 ? 0 : -Across(content, view).Beyond(),
          dragScale->y == 0 ? 0 : -Upward(content, view).Beyond()});
}

void ScrollPanel::SpringTo(Vec3 position, float strength, Callback<> onFinished) {
  Rest();
  Spring::To(object(), position, strength, std::move(onFinished)).realTime = true;
}

void ScrollPanel::StopSpring() {
  wheeled_ = false;
  if (auto* spring = object().Get<Spring>()) spring->Stop();
}

bool ScrollPanel::springing() const {
  const auto* spring = object().Get<Spring>();
  return spring && spring->moving();
}

Vec2 ScrollPanel::WayToMiddle(const Object& child) const {
  const Vec2 way = *panel().clipCentre - child.PointIn(object()).xy(), scale = object().scale().xy();
  return {dragScale->x == 0 ? 0 : way.x * scale.x, dragScale->y == 0 ? 0 : way.y * scale.y};
}

// Which one would be nearest to the middle if the content went so far.
Object* ScrollPanel::NearestAfter(Vec2 way) const {
  if (!centreAmong) return nullptr;
  Object* nearest = nullptr;
  float least = INFINITY;
  for (Object* child : centreAmong->children()) {
    const float away = (WayToMiddle(*child) - way).length();
    if (child->shown() && away < least) nearest = child, least = away;
  }
  return nearest;
}

Object* ScrollPanel::centred() const {
  return NearestAfter({});
}

void ScrollPanel::CentreOn(const Object& child, bool atOnce) {
  const Vec3 target = object().position() + WayToMiddle(child);
  if (!atOnce) return SpringTo(target, centreStrength, {this, [this] { onCentred(); }});
  Rest();
  MoveTo(target);
  onCentred();
}

bool ScrollPanel::Pressed(bool down) {
  if (!down) {
    if (!std::exchange(pressed_, false)) return false;
    if (moved_ != Vec2{}) NoteSpeed();
    if (recentTime_ > 0) momentum = recentWay_ * (momentumAmount / 100 / kMomentumUnit / recentTime_);
    if (momentum.length() * kMomentumUnit < kLeastThrow) momentum = {};
    settled_ = false;
    if (const Object* nearest = NearestAfter(momentum * kMomentumUnit)) CentreOn(*nearest);
    onDragFinished();
    return false;
  }
  if (active()) onPressed();
  if (!active() || (onlyWhenNeeded && contentFits())) return false;
  bool caught = momentum.length() * kMomentumUnit > kCaught * glideTime();
  Rest();
  pressed_ = true;
  dragging_ = false;
  moved_ = recentWay_ = {};
  recentTime_ = 0;
  return caught;
}

void ScrollPanel::Dragged(Vec2 distance) {
  if (!pressed_) return;
  if (!std::exchange(dragging_, true)) onDragStarted();
  if (const Object* above = object().parent())
    distance = (above->FromWorld(distance) - above->FromWorld({})).xy();
  distance = {distance.x * dragScale->x, distance.y * dragScale->y};
  moved_ = moved_ + distance;
  if (auto [content, view] = extent(); restrict && !view.empty()) {
    if (distance.x != 0) distance.x = Across(content, view).Follow(distance.x);
    if (distance.y != 0) distance.y = Upward(content, view).Follow(distance.y);
  }
  MoveBy(distance);
}

void ScrollPanel::Wheel(float steps) {
  if (!active() || pressed_ || (onlyWhenNeeded && contentFits())) return;
  Vec3 here = object().position();
  Vec2 way = (wheeled_ && springing() ? object().Get<Spring>()->target() - here : Vec3()).xy();
  if (const Object* from = NearestAfter(way)) return TurnWheel(*from, steps);
  auto [content, view] = extent();
  if (dragScale->y != 0) {
    way.y -= steps * wheelFactor;
    way.y -= Upward(content, view).Beyond(way.y);
  } else {
    way.x += steps * wheelFactor;
    way.x -= Across(content, view).Beyond(way.x);
  }
  SpringTo(here + way, 14);
  wheeled_ = true;
}

// A step of the wheel brings the next child to the middle.
void ScrollPanel::TurnWheel(const Object& from, float steps) {
  std::vector<Object*> shown = centreAmong->children();
  std::erase_if(shown, [](const Object* child) { return !child->shown(); });
  const auto index = std::ranges::find(shown, &from) - shown.begin() + (steps < 0) - (steps > 0);
  CentreOn(**(shown.begin() + std::clamp<std::ptrdiff_t>(index, 0, std::ssize(shown) - 1)));
  wheeled_ = true;
}

// The finger's speed is that of its last moments, so that one that rests before it is lifted throws nothing.
void ScrollPanel::NoteSpeed() {
  float seconds = static_cast<float>(Time::RealDelta()), left = std::exp(-seconds / kSpeedMemory);
  recentWay_ = recentWay_ * left + std::exchange(moved_, {});
  recentTime_ = recentTime_ * left + seconds;
}

float ScrollPanel::glideTime() const {
  return std::max(momentumAmount / 100, 0.01f);
}

void ScrollPanel::Frame() {
  if (pressed_) return NoteSpeed();
  if ((settled_ && momentum == Vec2{}) || springing()) return;
  auto [content, view] = extent();
  float time = glideTime();
  auto glide = [&](Axis axis, float scale, float throwing) {
    Glide run{axis, restrict && !view.empty(), time, scale == 0 ? 0 : throwing * kMomentumUnit / time};
    if (scale != 0) run.Run(static_cast<float>(Time::RealDelta()));
    return run;
  };
  Glide x = glide(Across(content, view), dragScale->x, momentum.x);
  Glide y = glide(Upward(content, view), dragScale->y, momentum.y);
  momentum = Vec2{x.speed, y.speed} * (time / kMomentumUnit);
  Vec2 moved{x.moved, y.moved};
  settled_ = momentum == Vec2{} && moved.length() < 0.01f;
  MoveBy(moved);
}

void ScrollPanel::Disabled() {
  if (std::exchange(pressed_, false)) settled_ = false;
  momentum = {};
}

void Scroller::Created() {
  object().Need<TouchArea>().size = Vec2();
}

void ScrollPanel::Started() {
  for (ScrollBar* bar : {horizontalBar.get(), verticalBar.get()}) {
    if (bar && bar->change.operation.empty()) bar->change.Set(object(), "OnBarChanged");
  }
}

void ScrollPanel::LateFrame() {
  if ((!horizontalBar && !verticalBar) || barsSeen_ == Stage::changes()) return;
  showingBars_ = true;
  Log::Guard("scroll bars", [this] { ShowBars(); });
  showingBars_ = false;
  barsSeen_ = Stage::changes();
}

void ScrollPanel::ShowBars() {
  auto [content, view] = extent();
  auto show = [](ScrollBar* bar, float length, float seen, float before) {
    if (!bar) return;
    float room = length - seen;
    bar->object().Show(room > kStill);
    if (room <= kStill) return;
    float beyond = std::max({-before, before - room, 0.f});  // the thumb shrinks against the end
    bar->barSize = std::max((seen - beyond) / length, 0.f);
    bar->value = std::clamp(before / room, 0.f, 1.f);
  };
  show(horizontalBar, content.width(), view.width(), view.left - content.left);
  show(verticalBar, content.height(), view.height(), content.top - view.top);
}

void ScrollPanel::OnBarChanged() {
  if (showingBars_) return;
  Rest();
  auto [content, view] = extent();
  Vec2 way;
  if (horizontalBar)
    way.x = view.left - content.left - horizontalBar->value * (content.width() - view.width());
  if (verticalBar) way.y = view.top - content.top + verticalBar->value * (content.height() - view.height());
  MoveBy(way);
}

Scroller* DragContents::Target() const {
  if (!active()) return nullptr;
  return panel ? panel.get() : object().GetAbove<Scroller>();
}
