/*
 * Fills a grid with the runes of one joined id text and opens the details of the rune clicked.
 */
#include "features/arenaking/draft/ArenakingRunes.h"

#include "features/arenaking/Mode.h"

void ArenakingRunes::Init(const std::string& runeIds) {
  m_parentGrid->Init({}, {});
  m_parentGrid->Fill(decks::SplitIds(runeIds), false, [](const std::string&) { return false; });
}

void ArenakingRunes::OnClickCard(LoopElement* element) {
  CardRuneDetailsWindow::ShowUserRune(element->id(), arenaking::Details());
}
