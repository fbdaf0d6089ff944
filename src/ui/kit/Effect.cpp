/*
 * Creates effects from layouts, plays them with their sound and timed callbacks, and ends them.
 * Play starts the EffectLife, whose end leads to OnFinished and from there to Stop; playing_ makes
 * repeated calls of Play or Stop do nothing.
 */
#include "ui/kit/Effect.h"

#include "core/AudioSystem.h"
#include "core/ResourceSystem.h"
#include "platform/DesignedTween.h"

void Effect::Create(std::string_view name, OnEffectCreate created) {
  auto make = [created](std::shared_ptr<const Layout> layout) {
    created(layout ? &layout->Create(nullptr).Need<Effect>() : nullptr);
  };
  ResourceSystem::LoadAsync<Layout>("Effects/" + std::string(name), {Forever, make});
}

void Effect::Play() {
  if (std::exchange(playing_, true)) return;
  object().Show();
  auto& life = object().Need<EffectLife>();
  // Stop decides between hiding and destroying the object, so the life must not destroy it first.
  life.destroy = false;
  life.over = {this, &Effect::OnFinished};
  life.Play();
  ResourceSystem::LoadAsync<Clip>("Sound/S" + object().name(), [](const std::shared_ptr<const Clip>& clip) {
    AudioSystem::PlaySoundEffect(clip);
  });
  if (m_fTriggerTime > 0) After(m_fTriggerTime, [this] { std::exchange(m_pfunTrigger, nullptr)(); });
  // With a preparation time the callback goes off then instead of at the end. The exchange empties
  // it before the call, so OnFinished does not run it again.
  if (m_fPreparation > 0) After(m_fPreparation, [this] { std::exchange(m_pfunCallback, nullptr)(); });
}

void Effect::OnFinished() {
  // Must come before Stop, which clears both callbacks and may destroy the object.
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
  SetCritical(Critical);
}
void Effect_FloatNumber::SetNumber(int number) {
  // Negative numbers bring their own sign: 5 shows as "+5", -3 as "-3" and 0 as "0".
  m_pobjLabel->text = fmt::format("{}{}", number > 0 ? "+" : "", number);
}
void Effect_FloatNumber::SetColor(Color color) {
  m_pobjLabel->color = color;
}
void Effect_FloatNumber::SetCritical(bool critical) {
  Critical = critical;
  if (auto* swell = object().GetBelow<TweenScale>()) swell->Enable(critical);
}
