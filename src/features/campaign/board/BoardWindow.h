#pragma once

#include "data/player/UserStage.h"
#include "features/campaign/board/MapInstance.h"
#include "ui/framework/UIWindow.h"

class StageUI;

// What the windows of story maps and season maps have in common: the board, the talk before a stage, the
// battle that waits until the stage's window has closed, and the mark on a stage that has just opened.
class BoardWindow : public UIWindow {
 public:
  virtual Task<> LoadStage(std::string id) = 0;                           // it was tapped
  void StartBattle(const std::string& id) { pendingAttackStageId = id; }  // as soon as this is on top again
  void OnRefresh(Navigation& navigation) override;
  CALLS(BoardWindow, StartBattle)

  FIELD(MapInstance, m_pobjMapInstance);
  FIELD(Object, shineAttention);

  // A picture of the assets or of a package; null in place of a stand-in.
  static Task<std::shared_ptr<const Picture>> PaintedPicture(std::string path);

 protected:
  virtual Task<> FightStage(std::string id) = 0;
  Task<> TalkBefore(StageData stage, UserStage record, std::string_view markName);
  Task<> ShowTalks();  // all that wait
  Task<> ShowBonuses();
  void AnnounceStage(const StageData* opened, const StageData& by);

  Ref<StageUI> _stageui;

 private:
  Task<> CreateUnlockStageEffect(std::string id);
  std::string pendingAttackStageId;
};
