/*
 * Switches a map's button between locked, unlocked, glowing and selected. Choosing the map, or a
 * click even on a locked button, ends the glow. A click on an unlocked one goes up to MapUI, whose
 * LoadMap calls OnSelected back.
 */
#include "features/campaign/board/ButtonMap.h"

#include "data/player/UserMapStageManager.h"
#include "features/campaign/board/MapUI.h"
#include "ui/kit/effects/Effect.h"

void ButtonMap::SetUnLock() {
  m_bLocked = false;
  m_sprBackground->sprite = "button_map";
  m_sprLock->Hide();
  const UserMap* progress = UserMapStageManager::GetMap(ID());
  m_sprCounter->Show(progress && progress->hasCounter());
  OnSelected(m_bSelected);
}

void ButtonMap::UnLock() {
  const auto place = [this](Effect* effect) {
    if (!effect) return;
    m_pobjButtonEffect = &effect->object();
    m_pobjButtonEffect->SetParent(m_button);
  };
  // A glow that is still there is kept, so a second call does not add another.
  if (!m_pobjButtonEffect) Effect::Create("fx_ui_buttonactive", {this, place});
  SetUnLock();
}

void ButtonMap::OnSelected(bool selected) {
  m_bSelected = selected;
  if (selected) EndEffect();
  m_button->SetPosition({0, selected ? -*m_fHeightAdjust : 0});
  m_sprBackground->color = selected ? *selectedColor : *unselectedColor;
}

void ButtonMap::OnClick() {
  EndEffect();
  if (!m_bLocked) object().GetAbove<MapUI>()->LoadMap(ID());
}

void ButtonMap::EndEffect() {
  if (m_pobjButtonEffect) m_pobjButtonEffect->DestroyNow();
}
