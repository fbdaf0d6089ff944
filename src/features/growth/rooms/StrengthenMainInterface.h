/*
 * Binds the page's buttons to handlers through the names listed in CALLS. OnLoad also passes one
 * of these names as a string, so renaming a handler means changing that string too.
 */
#pragma once

#include "platform/widgets/Widgets.h"
#include "ui/framework/UIWindow.h"

// A page of buttons, one for each window of growth and exchange. Only the testers' panel leads here.
class StrengthenMainInterface : public UIWindow {
 public:
  static constexpr std::string_view kPath = "GUI/StrengthenRoom/StrengthenMainInterface";

  // Needs the player's level to be known, since it is compared only once, when the page loads.
  void OnLoad(Navigation& navigation) override;
  void OnClickCardStrengthen() { OpenStrengthening(true); }
  void OnClickRuneStrengthen() { OpenStrengthening(false); }
  void OnClickCardEvolution();
  void OnClickSuperClear();
  void OnClickContract();
  void OnClickPowerPromote();
  void OnClickSell();
  void OnGUICompose();
  void OnGUIDecompose();
  Task<> OnGUIFragment();
  void OnUnLock30();
  void OnUnLock45();
  CALLS(StrengthenMainInterface, OnClickCardStrengthen, OnClickRuneStrengthen, OnClickCardEvolution,
        OnClickSuperClear, OnClickContract, OnClickPowerPromote, OnClickSell, OnGUICompose, OnGUIDecompose,
        OnGUIFragment, OnUnLock30, OnUnLock45)

  FIELD(Button, m_buttonCompose, m_buttonDecompose);

 private:
  // Static, since the flag is all it needs: true for cards, false for runes.
  static void OpenStrengthening(bool cards);
};
