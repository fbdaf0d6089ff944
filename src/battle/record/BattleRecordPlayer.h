#pragma once

#include <memory>
#include <vector>

#include "platform/scene/Component.h"
#include "platform/values/Json.h"

class BattleAction;
class BattleGroundBase;
class Object;

// Plays what the server has computed: round by round, and strictly one action after another. It lies on the
// battle window's object and tells the window when a round begins and when the record has run out.
class BattleRecordPlayer : public Component {
 public:
  enum class Speed { X1 = 1, X2 = 2, X4 = 4, X8 = 8, X32 = 32 };  // of the game's time
  static inline Speed speedRecord = Speed::X1;                    // the player's last choice

  BattleRecordPlayer();
  ~BattleRecordPlayer() override;
  void Init();

  void Play(const Json& record);  // while one is being played: after that one
  // What the card lists of an answer tell of a wait that a skill has raised.
  void CardMessage(const Json& selfCards, const Json& enemyCards);

  // The action at work always runs to its end.
  void Pause();
  void Resume();
  void Stop() { Finished = true; }
  bool IsPaused() const { return m_bPaused; }

  Speed PlaySpeed() const { return m_eCurrSpeed; }
  void SetPlaySpeed(Speed speed);

  void OnActionFinish(const BattleAction& action);

  bool Finished = false;  // it has run out, or was stopped
  int currRound = 0;
  bool IsAttackerRound = false;
  Ref<BattleGroundBase> battleGround;

  void LateFrame() override;
  CALLS(BattleRecordPlayer)
  OPTIONAL_FIELD(Object, labSpeedUp);  // a text with "$0" for the speed, shown above the first

 private:
  Json jsonActions() const { return jsonRounds[CurrentRound]["Opps"]; }
  void PlayNext();
  void Seek();
  void EnterRound(bool first);
  void PreparePlay();
  void PlayAction();
  void Drop();
  void OnFinish();

  Json jsonRounds;  // absent while idle
  std::size_t CurrentRound = 0, CurrentAction = 0;
  bool m_bPaused = false;
  Speed m_eCurrSpeed = Speed::X1;
  std::unique_ptr<BattleAction> Action;
  std::vector<std::unique_ptr<BattleAction>> played_;  // they may still be on their way out of Work
  std::string UUID;                                    // the last card that CardMessage has read
  int stackCount = 0;
  bool seeking_ = false, seekAgain_ = false;
};
