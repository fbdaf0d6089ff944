#pragma once

#include "features/arenaking/ModeWindow.h"
#include "features/decks/Offers.h"

// The runes that may be used this season, to be looked at.
class ArenakingRunes : public UIWindow, public arenaking::ModeWindow {
 public:
  static constexpr std::string_view kPath = "GUI/Arenaking/ArenakingRunes";

  void OnLoad(Navigation&) override {}
  void Init(const std::string& runeIds);
  void OnClickCard(LoopElement* element);
  CALLS(ArenakingRunes, OnClickCard)

  FIELD(CardLoop, m_parentGrid);
};
