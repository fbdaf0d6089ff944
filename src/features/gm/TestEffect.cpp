/*
 * Creates the named effect at the press of a button and centres it under the interface camera.
 */
#include "features/gm/TestEffect.h"

#include "ui/framework/UISystem.h"
#include "ui/kit/effects/Effect.h"

void TestEffect::Controls() {
  if (!Button("Create")) return;
  Effect::Create(*m_strEffectName, [](Effect* effect) {
    if (!effect) return;
    effect->object().SetParent(UISystem::uiCamera());
    effect->object().SetPosition({});
  });
}
