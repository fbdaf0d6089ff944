/*
 * Colours the chosen tab and passes entering, refreshing and the end of the reveal to that tab's
 * panel. Evolution and wash work on one shared panel, so their mode is set after it has been
 * entered.
 */
#include "features/growth/rooms/CardGrowth.h"

#include "features/growth/rooms/CardEvolutionWash.h"

// Null until a tab has been chosen; OnRefresh and OnEnchantOver may come that early.
GrowthPanel* CardGrowth::panel() const {
  if (m_tabs->chosen() < 0) return nullptr;
  return m_tabs->tabs()[static_cast<std::size_t>(m_tabs->chosen())]->page->Get<GrowthPanel>();
}

void CardGrowth::OnTab(int tab) {
  for (TabButton* button : m_tabs->tabs())
    button->label()->color = Color{121 / 255.f, 134 / 255.f, 140 / 255.f, 1};
  m_tabs->tabs()[static_cast<std::size_t>(tab)]->label()->color = Color{1, 1, 1, 1};
  panel()->Enter();
  if (tab == EvolutionTab) m_ObjCardEvolutionWash->OnEvolution();
  if (tab == WashTab) m_ObjCardEvolutionWash->OnWash();
}

void CardGrowth::OnRefresh(Navigation&) {
  if (panel()) panel()->Refresh();
}

void CardGrowth::OnEnchantOver() {
  if (panel()) panel()->OnEnchantOver();
}
