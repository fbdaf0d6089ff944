/*
 * Loads effects by name, plays them with their sound, and reports to the trigger and the callback.
 * Play starts the life of the effect and its timers; the end of that life leads through OnFinished
 * to Stop, which hides or destroys the object. The flag playing_ lets a second Play or Stop pass
 * without effect.
 */
#include "ui/kit/effects/Effect.h"

#include "core/AudioSystem.h"
#include "core/ResourceSystem.h"
#include "platform/motion/DesignedTween.h"
#include "ui/kit/common/Common.h"

void Effect::Create(std::string_view name, OnEffectCreate created) {
  auto make = [created](std::shared_ptr<const Layout> layout) {
    if (!layout) return created(nullptr);
    Object& made = layout->Create(nullptr);
    Common::UpdateRendererSortingOrder(made);
    created(&made.Need<Effect>());
  };
  ResourceSystem::LoadAsync<Layout>("Effects/" + std::string(name), {Forever, make});
}

void Effect::CreateConsoleEffect(std::string_view name, Object* parent, OnEffectCreate created) {
  auto make = [created, parent = Ref<Object>(parent)](std::shared_ptr<const Layout> layout) {
    // The parent may be gone by the time the layout is loaded, so it is held by a Ref and tested
    // here.
    created(layout && parent ? &layout->Create(parent.get()).Need<Effect>() : nullptr);
  };
  ResourceSystem::LoadAsync<Layout>("Console/effects/" + std::string(name), {Forever, make});
}

Effect& Effect::Create(const Template& prefab, Object* parent) {
  return prefab.Create(parent).Need<Effect>();
}

void Effect::Play() {
  if (std::exchange(playing_, true)) return;
  object().Show();
  auto& life = object().Need<EffectLife>();
  // Stop decides between hiding and destroying, so EffectLife must not destroy the object itself.
  life.destroy = false;
  life.over = {this, &Effect::OnFinished};
  life.Play();
  ResourceSystem::LoadAsync<Clip>("Sound/S" + object().name(), [](const std::shared_ptr<const Clip>& clip) {
    AudioSystem::PlaySoundEffect(clip);
  });
  // The exchange empties the callback before calling it, so that it is not called twice.
  if (m_fTriggerTime > 0) After(m_fTriggerTime, [this] { std::exchange(m_pfunTrigger, nullptr)(); });
  if (m_fPreparation > 0) After(m_fPreparation, [this] { std::exchange(m_pfunCallback, nullptr)(); });
}

void Effect::OnFinished() {
  // The callback has to run before Stop, which would clear it.
  std::exchange(m_pfunCallback, nullptr)();
  Stop();
}

void Effect::Stop() {
  if (!std::exchange(playing_, false)) return;
  m_pfunTrigger = m_pfunCallback = nullptr;
  CancelAll();
  if (doNotDestory) {
    object().Hide();
  } else {
    object().Destroy();
  }
}

void Effect_FloatNumber::Started() {
  Effect::Started();
  // A value set before the start is applied again here.
  SetCritical(Critical);
}
void Effect_FloatNumber::SetNumber(int number) {
  m_pobjLabel->text = fmt::format("{}{}", number > 0 ? "+" : "", number);
}
void Effect_FloatNumber::SetColor(Color color) {
  m_pobjLabel->color = color;
}
void Effect_FloatNumber::SetCritical(bool critical) {
  Critical = critical;
  if (auto* swell = object().GetBelow<TweenScale>()) swell->Enable(critical);
}
