#pragma once

#include <map>
#include <string>
#include <string_view>

#include "data/player/UserStage.h"

// How far the player has come on one map of the story, in the map's normal or in its nightmare form.
class UserMap {
 public:
  explicit UserMap(std::string_view id);

  const std::string& ID() const { return m_strMapID; }
  int OpenStatus() const { return openStatus_; }  // of the nightmare form; 0 when the map has none
  void AddStage(const UserStage& stage);

  int Star() const;  // on all stages together
  int PassStageOfOneStarNum() const;
  int PassStageOfThreeStarNum() const;
  bool isFinish() const;        // the boss was beaten
  bool isActive() const;        // the map before this one is finished in its normal form
  bool isActiveInXbox() const;  // ... in the form that it has now
  bool isOpen() const;          // ... and has brought stars enough
  bool hasCounter() const;      // a counter-attack on some stage

 private:
  std::string m_strMapID;
  int openStatus_ = 0;
  std::map<std::string, UserStage, std::less<>> stages_;
};
