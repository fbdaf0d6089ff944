// Tweens of what components have: colours, opacities, fills, volumes.

#include "platform/motion/TweenRun.h"
#include "platform/sound/Sound.h"
#include "platform/widgets/Sprite.h"
#include "platform/widgets/UIPanel.h"

namespace {

// The target itself, or the one on its object.
template <class T>
T* Find(Tracked& target) {
  // What was passed comes first: when an object holds several parts of this type, that one changes
  // and not whichever Get finds.
  if (auto* found = dynamic_cast<T*>(&target)) return found;
  if (auto* object = dynamic_cast<Object*>(&target)) return object->Get<T>();
  if (auto* component = dynamic_cast<Component*>(&target)) return component->object().Get<T>();
  return nullptr;
}

template <class T>
T& Need(Tracked& target) {
  // The search is over before the tween is made, so a target without such a part throws at the
  // maker's call and not in a later frame.
  if (T* found = Find<T>(target)) return *found;
  auto* object = dynamic_cast<Object*>(&target);
  throw std::invalid_argument(fmt::format("{} has nothing that this tween can change",
                                          object ? object->path() : "something outside the scene"));
}

}  // namespace

Tween Tween::Alpha(Target target, float to, double seconds) {
  // The casts hold because the part that was found becomes the tween's target, not what the caller
  // passed.
  static constexpr Property kWidget{
      [](Tracked& it) -> Value { return static_cast<Widget&>(it).alpha(); },
      [](Tracked& it, const Value& now) { static_cast<Widget&>(it).SetAlpha(static_cast<float>(now.x)); }};
  static constexpr Property kPanel{
      [](Tracked& it) -> Value { return *static_cast<UIPanel&>(it).alpha; },
      [](Tracked& it, const Value& now) { static_cast<UIPanel&>(it).alpha = static_cast<float>(now.x); }};
  // A panel that is passed itself fades as a panel, even with a widget beside it. Otherwise the
  // widget goes first: an object with both fades its widget, and the panel is used only when no
  // widget is found.
  const bool panel = dynamic_cast<UIPanel*>(&target.it);
  if (Widget* widget = panel ? nullptr : Find<Widget>(target.it)) return {&kWidget, *widget, to, seconds};
  return {&kPanel, Need<UIPanel>(target.it), to, seconds};
}

Tween Tween::Color(Target target, ::Color to, double seconds) {
  // All four channels move, so the alpha of the given colour counts too. Having its own property,
  // this does not outdo an Alpha tween of the same widget.
  static constexpr Property kColor{
      [](Tracked& it) -> Value { return *static_cast<Widget&>(it).color; },
      [](Tracked& it, const Value& now) { static_cast<Widget&>(it).color = now.color(); }};
  return {&kColor, Need<Widget>(target.it), to, seconds};
}

Tween Tween::Fill(Target target, float to, double seconds) {
  static constexpr Property kFill{
      [](Tracked& it) -> Value { return *static_cast<Sprite&>(it).fill; },
      [](Tracked& it, const Value& now) { static_cast<Sprite&>(it).fill = static_cast<float>(now.x); }};
  return {&kFill, Need<Sprite>(target.it), to, seconds};
}

Tween Tween::Volume(Target target, float to, double seconds) {
  static constexpr Property kVolume{
      [](Tracked& it) -> Value { return *static_cast<SoundSource&>(it).volume; },
      [](Tracked& it, const Value& now) {
        static_cast<SoundSource&>(it).volume = static_cast<float>(now.x);
      }};
  return {&kVolume, Need<SoundSource>(target.it), to, seconds};
}
