#pragma once

#include "ui/framework/UIWindow.h"
#include "ui/kit/widgets/Mark.h"

// The way into the modes in which players fight each other.
class ArenaInterface : public UIWindow {
 public:
  static constexpr std::string_view kPath = "GUI/Arena/Arena";

  void OnLoad(Navigation& navigation) override;
  void OnClickFreeBattle();
  void OnClickRankBattle();
  void OnClickMelleBattle();
  void OnClickLegionsBattle();
  void OnClickDungeon();  // the arena king
  CALLS(ArenaInterface, OnClickFreeBattle, OnClickRankBattle, OnClickMelleBattle, OnClickLegionsBattle,
        OnClickDungeon)

  MARK(m_objLevelLock, Btn_IsopenUnlock);  // the first lies in the button that it locks
};
