/*
 * Shows a tab's panel and marks the tab as chosen.
 */
#include "features/profile/Menu_buttons.h"

#include "core/ResourceSystem.h"
#include "platform/look/Look.h"
#include "ui/kit/navigation/OpenIfBuilt.h"

bool Menu_buttons::CanShow() {
  return content->empty() || IsBuilt(*content);
}

void Menu_buttons::ChangeState() {
  if (!m_pobjPanel) return;  // the layout is still being read
  // The child count lets the layout be created just once, however often the state changes
  // afterwards.
  if (SelectedThis && !content->empty() && m_pobjPanel->childCount() == 0) {
    if (auto layout = ResourceSystem::Load<Layout>(*content)) layout->Create(m_pobjPanel.get());
  }
  m_pobjPanel->Show(SelectedThis);
  m_objBackground->Show(SelectedThis);
  m_texText->color = SelectedThis ? Look::kTitle : Look::kMuted;
}
