#pragma once

#include <string>

#include "data/player/IdList.h"
#include "data/player/UserStage.h"

// How far the player has come on one map of the story, in the map's normal or in its nightmare form.
class UserMap {
 public:
  explicit UserMap(const std::string& id);

  const std::string& ID() const { return id_; }
  int OpenStatus() const { return openStatus_; }  // of the nightmare form; 0 when the map has none
  void AddStage(const UserStage& stage);

  int Star() const;                   // on all stages together
  int PassStageOfOneStarNum() const;  // stages with a star at least
  int PassStageOfThreeStarNum() const;
  bool hasCounter() const;  // a counter-attack has begun on one of them

  bool isFinish() const;        // the boss was beaten
  bool isActive() const;        // the map before this one is finished in its normal form
  bool isActiveInXbox() const;  // ... in the form that it has now
  bool isOpen() const;          // ... in its normal form, and has brought stars enough

 private:
  std::string id_;
  int openStatus_ = 0;
  IdList<UserStage> stages_;
};
