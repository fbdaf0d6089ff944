#pragma once

#include <string>

// What windows tell the tutorial. Features say it to `GuideSystem`, lower rooms through the seams below.
enum class GuideEvent {
  None,
  Tap,
  EnterMainUI,
  EnterMapSelectorUI,
  EnterMapUI,
  EnterStageUI,
  EnterBattleUI,
  EnterExchangePieceUI,
  EnterCardRuneGroup,
  EnterSetCard,
  EnterStrengthRoom,
  EnterStrengthCard,
  OnclickAdd,
  OnclickStrength,
  EnterStrengthResult,
  EnterSelectInterface,
  EnterSetRune,
  EnterMuse,
  EnterMaze,
  EnterMazeEntrance,
  EnterArena,
  EnterRankBattleInterface,
  EnterCardDetailInterface,
  EnterMapUISuccess,
  EnterSubMapUISucess,
  EnterStageUISucess,
  LeaveTopTipCard,
  SelectCardGroup,
  SelectFirstCard,
  EnterBookPage,
  BattleGuide2Over,
  UserLevelUP,
  GetMuseResult,
  AttackerCardEnterWait,
  AttackerCardWaitReady,
  CardManualEnterBattleArea,
  AttackerCardPrepareFight,
  DenfenderHPLost,
  AttackerCardHPLost,
  GetBattleResultOK,
  MazeStageUnlock,
  MazeStairsExplore,
  LackOfCost,
  ClickWaitingCard,
  ClickButtonManualBattle,
  ClickButtonAutoBattle,
  ClickButtonTradePiece,
  ClickButtonBack,
  ClickRune,
  ClickMuseHandle,
  ClickButtonMuseHandle,
  ClickMuseHandleResult,
  ClickCard,
  GetPiece,
  NetworkOver,
  SetCardGroupSucess,
  GetEditPointSuccess,
  CilckMainMenu,
  CilckMainCardGroup,
  FinishStrengthCard,
};

// What a window hands over so that a guide can drive it. Whoever is one is a `Component`, too: that is how
// the guide knows when it has gone.
class IUIWrapper {
 public:
  virtual void Pause() = 0;  // its own flow and input, while a step explains it
  virtual void Resume() = 0;
  virtual bool IsPaused() const = 0;
  virtual void Control(const std::string& command) {}  // a kind, "_" and an id: "EquipCard_31"

 protected:
  ~IUIWrapper() = default;
};

namespace seams {

void OnGuideEvent(GuideEvent event, IUIWrapper* wrapper = nullptr);
bool IsBattleGuide();  // the guide through the first battle is at work

}  // namespace seams
