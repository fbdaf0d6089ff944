/*
 * Loads an effect, places it and waits for its callback.
 */
#include "ui/kit/effects/PlayEffect.h"

#include "ui/kit/effects/Effect.h"

Task<> PlayEffect(std::string name, Object& parent, Vec2 at, float scale) {
  // The parent may be destroyed during the load, so a Ref is tested afterwards instead of the
  // reference.
  const Ref<Object> place = &parent;
  Effect* effect = co_await Reply<Effect*>([&](Callback<Effect*> created) { Effect::Create(name, created); });
  if (!effect) co_return;
  if (!place) co_return effect->object().Destroy();
  effect->object().SetParent(place.get());
  effect->object().SetPosition({at.x, at.y});
  effect->object().SetScale(scale);
  co_await effect->Finish();
}
