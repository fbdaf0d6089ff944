/*
 * Builds the list anew from a row of dead cards at every SetCards, and empties it when hidden.
 */
#include "battle/window/TombShow.h"

#include "battle/stage/FightCard.h"

void TombShow::SetCards(const FighterBase::Row& dead) {
  Clear();
  int number = 0;
  // Walks the row from its end, so the last card is created first and named "1".
  for (auto card = dead.rbegin(); card != dead.rend(); ++card) {
    FightCard& entry =
        FightCard::Create("TombCard", m_pobjGrid->object(), **card, FighterBase::Area::Cemetery);
    entry.object().SetName(std::to_string(++number));
  }
  m_pobjGrid->Reposition();
  m_nobody->Show(dead.empty());
}

void TombShow::Clear() {
  // Destroyed at once, so that the old entries are gone before Reposition arranges the new ones.
  for (Object* entry : m_pobjGrid->object().children()) entry->DestroyNow();
}

void TombShow::Show(bool shown) {
  object().Show(shown);
  shown ? m_pobjShowPanel->ResetPosition() : Clear();
}
