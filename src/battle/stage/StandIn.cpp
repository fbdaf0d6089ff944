// Stands in for the actions of a record; whoever builds the real thing deletes this file.

#include "battle/record/BattleAction.h"

std::unique_ptr<BattleAction> BattleAction::Make(Type) {
  struct Passed final : BattleAction {
    void Work() override { OnFinish(); }
  };
  return std::make_unique<Passed>();
}
