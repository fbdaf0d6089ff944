#include "platform/scene/Input.h"

#include <algorithm>
#include <functional>
#include <limits>
#include <optional>
#include <set>
#include <tuple>

#include "platform/drawing/Screen.h"
#include "platform/scene/Stage.h"
#include "platform/system/Log.h"
#include "platform/system/Time.h"
#include "platform/widgets/Controls.h"
#include "platform/widgets/Numb.h"
#include "platform/widgets/ScrollPanel.h"

namespace Input {
namespace {

constexpr float kDeepest = 5000;  // hidden windows are parked far beyond it, before or behind the screen
constexpr float kMouseThreshold = 5, kFingerThreshold = 14;
constexpr double kDoubleClick = 0.35;  // seconds
constexpr double kSecondTap = 0.325;   // seconds from the first tap of two, at most
constexpr double kAtOnce = 0.3;        // seconds in which a press is answered, as a rule
constexpr double kSeries = 1;          // seconds between two presses of a series, at most
constexpr double kBlink = 0.1;         // seconds in which nobody sees what has come
constexpr double kLongAgo = -1e9;
constexpr float kSamePlace = 3;  // click thresholds between two taps of a hurried hand, at most

struct Pointer {
  Vec2 position, pressedAt;
  std::optional<Vec2> releasedAt;
  std::int64_t finger = kMouse;
  bool present = false;  // a finger that was lifted, or a mouse that has not been seen, is nowhere
  bool down = false, wentDown = false, wentUp = false;
  bool dragging = false;
  bool tooSoon = false;    // it presses nothing, but may still drag
  Ref<TouchArea> pressed;  // empty as soon as it cannot get a click any more
  Ref<Scroller> scrolled;  // moves with the drag, whatever becomes of the item that it began on
  Ref<TouchArea> hovered;
  Ref<Object> touched, clicked;
  double clickedAt = 0;
};

// The last press that counted.
struct Aim {
  Vec2 place;
  Ref<TouchArea> area;
  bool talk = false, changed = false;  // since then it stands for something else
  double at = kLongAgo;
  int times = 0;  // it was pressed in a row
};

struct State {
  std::vector<std::function<void()>> reports;
  Pointer pointer;
  Aim aim;
  double pressedAt = kLongAgo, wentBackAt = kLongAgo;
  double seenAt = kLongAgo;  // when what has come to the front can have been seen
  std::set<std::string, std::less<>> held, wentDown;
  std::uint64_t hoverSeen = 0;  // the state of the scene in which the pointer was last looked for
};
State& Get() {
  static State state;
  return state;
}

void Report(std::function<void()> what) {
  Get().reports.push_back(std::move(what));
}

// Where a straight look into the screen meets the object's plane, in its own space. An object that is seen
// from its edge, or has no size, is never met.
std::optional<Vec2> OnPlane(const Object& space, Vec2 point) {
  const Transform& world = space.world();
  Vec3 x = world.axis(0), y = world.axis(1);
  Vec2 from = point - world.origin().xy();
  float area = x.x * y.y - x.y * y.x;
  if (std::abs(area) < 1e-12f) return std::nullopt;
  return Vec2{(from.x * y.y - from.y * y.x) / area, (from.y * x.x - from.x * x.y) / area};
}

bool IsClipped(const Object& object, Vec2 point) {
  for (const Object* at = &object; at; at = at->parent()) {
    const UIPanel* panel = at->Get<UIPanel>();
    if (!panel || !panel->active() || !panel->clipping) continue;
    std::optional<Vec2> local = OnPlane(*at, point);
    if (!local || !panel->clip().contains(*local)) return true;
  }
  return false;
}

bool IsOnScreen(Vec2 point) {
  return Rect::Around({}, Screen::size()).contains(point);
}

// A control lies as deep as its background, the first widget in it. The area of a scroll panel lies behind
// all else: it is there for the gaps.
int DepthOf(const Object& object) {
  if (object.Get<Scroller>()) return std::numeric_limits<int>::min();
  const Widget* widget = object.GetBelow<Widget>();
  return widget ? *widget->depth : 0;
}

// The object's place in the tree, read from the top down.
std::vector<std::size_t> PlaceOf(const Object& object) {
  if (object.parent()) {
    std::vector<std::size_t> place = PlaceOf(*object.parent());
    place.push_back(object.index());
    return place;
  }
  std::vector<Object*> roots = Stage::Roots();
  return {static_cast<std::size_t>(std::ranges::find(roots, &object) - roots.begin())};
}

struct Hit {
  float z;
  int order, depth;
  std::vector<std::size_t> place;
  TouchArea* area;
};

// From the front to the back.
std::vector<Hit> HitsAt(Vec2 point) {
  std::vector<Hit> hits;
  if (!IsOnScreen(point)) return hits;
  for (TouchArea* area : TouchArea::Active()) {
    const Object& object = area->object();
    if (std::abs(object.world().origin().z) > kDeepest) continue;
    std::optional<Vec2> local = OnPlane(object, point);
    if (!local || !area->Contains(*local) || IsClipped(object, point)) continue;
    const UIPanel* panel = object.GetAbove<UIPanel>();
    hits.push_back(
        {object.ToWorld(*local).z, panel ? *panel->sortingOrder : 0, DepthOf(object), PlaceOf(object), area});
  }
  // What holds other areas never lies before them.
  for (Hit& outer : hits) {
    for (const Hit& inner : hits) {
      if (inner.area->object().IsInside(outer.area->object()))
        outer.depth = std::min(outer.depth, inner.depth);
    }
  }
  std::ranges::sort(hits, [](const Hit& a, const Hit& b) {
    return std::tie(b.z, a.order, a.depth, a.place) > std::tie(a.z, b.order, b.depth, b.place);
  });
  return hits;
}

TouchArea* FrontOf(const std::vector<Hit>& hits) {
  return hits.empty() ? nullptr : hits.front().area;
}
TouchArea* FrontAt(Vec2 point) {
  return FrontOf(HitsAt(point));
}

// What a drag moves that begins there.
Scroller* PanelOf(const std::vector<Hit>& hits) {
  if (hits.empty() || hits.front().area->keepsDrags) return nullptr;
  const Hit& front = hits.front();
  if (const auto* named = front.area->object().Get<DragContents>()) return named->Target();
  if (auto* around = front.area->object().GetAbove<Scroller>()) return around;
  // A background, or a button over a list, leaves the drag to a panel of its own layer.
  for (const Hit& hit : hits) {
    if (hit.z != front.z || hit.order != front.order) break;
    if (auto* panel = hit.area->object().Get<Scroller>()) return panel;
  }
  return nullptr;
}

// Components that are switched off hear nothing but the end of what they have begun.
void Tell(TouchArea* area, CallName operation, const Arg& arg = {}, bool ending = false) {
  if (!area || (!ending && area->object().GetAbove<Numb>())) return;
  for (Component* component : area->object().components()) {
    if (!component->alive() || !(component->active() || ending)) continue;
    CallTable::Invoke invoke = component->FindCall(operation);
    if (!invoke) continue;
    Log::Guard(
        fmt::format("{}.{} at {}", component->kind().name, operation.text(), component->object().path()),
        [&] { invoke(*component, arg); });
  }
}

void EndPress(Ref<TouchArea> area) {
  Tell(area, "OnPress", false, true);
  if (Get().pointer.dragging) Tell(area, "OnDragFinished", {}, true);
}

void ForgetLostArea() {
  Pointer& pointer = Get().pointer;
  if (pointer.pressed && !pointer.pressed->active()) EndPress(std::exchange(pointer.pressed, nullptr));
}

// What is reported now has happened at some time since the frame before, which may have been a slow one.
double ReportedAt() {
  return Time::Real() - Time::RealDelta() / 2;
}

// Who taps from line to line may do so as fast as he likes.
bool IsTalk(const TouchArea* area) {
  return area && area->object().tag == "Talk";
}

// The pictures on it: frames, ticks, arrows. Texts and colours may change with every tap of a series.
std::vector<std::pair<const Sprite*, std::string>> LookOf(const TouchArea& area) {
  const UIPanel* panel = area.object().GetAbove<UIPanel>();
  const Rect box = area.box();
  std::vector<std::pair<const Sprite*, std::string>> look;
  for (const Sprite* sprite : (panel ? panel->object() : area.object()).AllBelow<Sprite>(true)) {
    const Vec2 middle = sprite->object().PointIn(area.object(), sprite->area().centre()).xy();
    if (box.contains(middle)) look.emplace_back(sprite, *sprite->sprite);
  }
  return look;
}

// The second tap of two is not meant for what the first one has opened, uncovered, moved or switched there.
bool IsStray(Vec2 point) {
  const Aim& aim = Get().aim;
  const float away = (point - aim.place).length();
  if (ReportedAt() - aim.at >= kSecondTap || away > kSamePlace * ClickThreshold()) return false;
  const TouchArea* there = FrontAt(aim.place);
  const bool undoes = aim.changed && FrontAt(point) == aim.area;
  return (undoes || there != aim.area) && !(aim.talk && IsTalk(there));
}

void PressNow(Vec2 point, std::int64_t finger, bool sure = false) {
  State& state = Get();
  Pointer& pointer = state.pointer;
  if (pointer.down) return;
  pointer.finger = finger;
  std::vector<Hit> hits = HitsAt(point);
  TouchArea* area = FrontOf(hits);
  pointer.tooSoon = !sure && (ReportedAt() < state.seenAt || IsStray(point));
  state.pressedAt = ReportedAt();
  pointer.position = pointer.pressedAt = point;
  pointer.releasedAt.reset();
  pointer.present = pointer.down = pointer.wentDown = true;
  pointer.dragging = false;
  pointer.pressed = area;
  pointer.scrolled = PanelOf(hits);
  if (!pointer.tooSoon) {
    const bool again = area && area == state.aim.area && state.pressedAt - state.aim.at < kSeries;
    state.aim = {point, area, IsTalk(area), false, state.pressedAt, again ? state.aim.times + 1 : 1};
    pointer.touched = area ? &area->object() : nullptr;
    TextInput* writing = TextInput::Focused();
    if (writing && pointer.touched != &writing->object()) writing->Focus(false);
  }
  if (!pointer.tooSoon && pointer.scrolled && pointer.scrolled->Pressed(true)) {
    // It has stopped a list that was thrown. Whatever lies there by chance feels nothing.
    pointer.pressed = nullptr;
    pointer.dragging = true;
    return;
  }
  if (!pointer.tooSoon) Tell(pointer.pressed, "OnPress", true);
}

void MoveNow(Vec2 point, std::int64_t finger) {
  Pointer& pointer = Get().pointer;
  if (finger != (pointer.down ? pointer.finger : kMouse)) return;
  Vec2 distance = point - pointer.position;
  pointer.position = point;
  pointer.finger = finger;
  pointer.present = true;
  ForgetLostArea();
  if (!pointer.down || distance == Vec2{}) return;
  if (!pointer.dragging) {
    // Only what lies beyond the threshold moves things, so that they start without a jump.
    distance = DragDistance();
    if (distance.length() <= ClickThreshold()) return;
    distance = distance * (1 - ClickThreshold() / distance.length());
    pointer.dragging = true;
    Get().aim = {};  // a drag is no first tap
    if (std::exchange(pointer.tooSoon, false)) {
      if (pointer.scrolled) pointer.scrolled->Pressed(true);
      Tell(pointer.pressed, "OnPress", true);
    }
  }
  Tell(pointer.pressed, "OnDrag", distance);
  if (pointer.scrolled) pointer.scrolled->Dragged(distance);
}

void ReleaseNow(std::int64_t finger) {
  Pointer& pointer = Get().pointer;
  if (!pointer.down || finger != pointer.finger) return;
  ForgetLostArea();
  pointer.down = false;
  pointer.wentUp = true;
  pointer.releasedAt = pointer.position;
  pointer.present = finger == kMouse;
  Ref<TouchArea> area = std::exchange(pointer.pressed, nullptr);
  bool click = area && !pointer.dragging && !pointer.tooSoon && FrontAt(pointer.position) == area;
  if (!pointer.tooSoon) EndPress(area);
  if (pointer.scrolled) pointer.scrolled->Pressed(false);
  if (!click || !area || !area->active()) return;
  Ref<Object> object = &area->object();
  bool second = pointer.clicked == object && Time::Real() - pointer.clickedAt <= kDoubleClick;
  pointer.clicked = second ? nullptr : object;
  pointer.clickedAt = Time::Real();
  const auto look = LookOf(*area);
  Tell(area, "OnClick");
  if (area && LookOf(*area) != look) Get().aim.changed = true;  // a second tap would switch it back
  if (second && area && area->active()) Tell(area, "OnDoubleClick");
}

void WheelNow(float steps) {
  std::vector<Hit> hits = HitsAt(Get().pointer.position);
  Ref<Scroller> panel = PanelOf(hits);
  Tell(FrontOf(hits), "OnScroll", steps);
  if (panel) panel->Wheel(steps);
}

// While something is pressed, nothing else feels that the pointer passes over it.
void UpdateHover() {
  Pointer& pointer = Get().pointer;
  TouchArea* under = pointer.present ? FrontAt(pointer.position) : nullptr;
  if (pointer.down && pointer.pressed != under) under = nullptr;
  if (pointer.hovered == under) return;
  Ref<TouchArea> now = under, before = std::exchange(pointer.hovered, now);
  Tell(before, "OnHover", false, true);
  Tell(now, "OnHover", true);
}

// The back key has no place: of two quick presses the second does nothing.
bool GoesBack(bool sure) {
  State& state = Get();
  if (!sure && (ReportedAt() < state.seenAt || ReportedAt() - state.wentBackAt < kSecondTap)) return false;
  state.pressedAt = state.wentBackAt = ReportedAt();
  return true;
}

void KeyDownNow(const std::string& key, bool repeated, bool sure) {
  const bool functionKey = key.size() > 1 && key[0] == 'F' && key[1] >= '1' && key[1] <= '9';
  if (TextInput* writing = TextInput::Focused(); writing && !functionKey) {
    writing->OnKey(key);
    return;
  }
  if (!repeated && (key != "Escape" || GoesBack(sure))) Get().wentDown.insert(key);
  Get().held.insert(key);
}

void TypeNow(const std::string& text) {
  if (TextInput* writing = TextInput::Focused()) writing->OnText(text);
}

void PlayFrame() {
  State& state = Get();
  state.pointer.wentDown = state.pointer.wentUp = false;
  state.wentDown.clear();
  Screen::PollEvents(Take);
  // What the receivers report in their turn waits for the next frame.
  auto reports = std::exchange(state.reports, {});
  for (auto& report : reports) Log::Guard("input", report);
  ForgetLostArea();
  if (reports.empty() && state.hoverSeen == Stage::changes()) return;
  UpdateHover();
  state.hoverSeen = Stage::changes();
}

[[maybe_unused]] const bool kTakesPart = (Stage::SetPart(Stage::Part::Input, PlayFrame), true);

}  // namespace

Vec2 Position() {
  return Get().pointer.position;
}
Vec2 PositionIn(const Object& space) {
  return OnPlane(space, Position()).value_or(Vec2{});
}
bool IsDown() {
  return Get().pointer.down;
}
bool WentDown() {
  return Get().pointer.wentDown;
}
bool WentUp() {
  return Get().pointer.wentUp;
}
bool IsFinger() {
  return Get().pointer.finger != kMouse;
}
float ClickThreshold() {
  return IsFinger() ? kFingerThreshold : kMouseThreshold;
}
Vec2 DragDistance() {
  return Get().pointer.releasedAt.value_or(Position()) - Get().pointer.pressedAt;
}
Object* Touched() {
  return Get().pointer.touched;
}
Object* Hovered() {
  return Get().pointer.hovered ? &Get().pointer.hovered->object() : nullptr;
}

std::vector<TouchArea*> AreasAt(Vec2 point) {
  std::vector<TouchArea*> areas;
  for (const Hit& hit : HitsAt(point)) areas.push_back(hit.area);
  return areas;
}

bool WentDown(std::string_view key) {
  return Get().wentDown.contains(key);
}
bool IsHeld(std::string_view key) {
  return Get().held.contains(key);
}

void Press(Vec2 point, std::int64_t finger) {
  Report([=] { PressNow(point, finger); });
}
void Move(Vec2 point, std::int64_t finger) {
  Report([=] { MoveNow(point, finger); });
}
void Release(std::int64_t finger) {
  Report([=] { ReleaseNow(finger); });
}
void Wheel(float steps) {
  if (steps == 0) return;  // it has turned sideways, which would only stop what moves
  Report([=] { WheelNow(steps); });
}
void Tap(const Object& object) {
  const TouchArea* area = object.Get<TouchArea>();
  const Vec2 point = object.ToWorld((area ? area->box() : BoundsOf(object, object)).centre()).xy();
  Report([=] { PressNow(point, kMouse, true); });
  Release();
}
void KeyDown(std::string_view key, bool repeated) {
  Report([key = std::string(key), repeated] { KeyDownNow(key, repeated, false); });
}
void KeyUp(std::string_view key) {
  Report([key = std::string(key)] { Get().held.erase(key); });
}
void Key(std::string_view key) {
  Report([key = std::string(key)] { KeyDownNow(key, false, true); });
  KeyUp(key);
}
void Type(std::string_view text) {
  Report([text = std::string(text)] { TypeNow(text); });
}

void CameToFront(double glance) {
  Report([glance] {
    // Who knows the way goes on without a look. What comes later, or by itself, surprises him.
    State& state = Get();
    const double now = Time::Real();
    const bool series = state.aim.times > 2;  // which has brought nothing so far
    const bool atOnce = now - state.pressedAt < kAtOnce && !series;
    state.seenAt = std::max({state.seenAt, state.pressedAt + kSecondTap, now + (atOnce ? kBlink : glance)});
  });
}
void ShowsOthers(const Object& rows) {
  Aim& aim = Get().aim;
  if (aim.area && aim.area->object().IsInside(rows)) aim.changed = true;
}

void Restart() {
  Get() = {};
}

}  // namespace Input
