#pragma once

#include <span>
#include <string_view>
#include <vector>

#include "battle/flow/BattleGroundBase.h"

// What each kind of battle asks of the game server. The crystal abyss and the developers' battles speak to
// services of their own, and have here only the guard of their turns.
namespace battle {

// Where the value of a field comes from.
enum class Source {
  Argument,  // the next one of the start operation; a field for which none is left is not sent
  Manual,    // "1" or "0"
  BattleId,
  Picks,
  Stage,
  Mission,
  Player,
  WaveMap,
  WaveX,
  WaveY,
  WaveStep,
  WaveCards,
};

struct Request {
  struct Field {
    std::string_view name;
    Source source = Source::Argument;
  };
  std::string_view operation;  // "{}" stands for the script of the stage's map
  std::vector<Field> fields;   // in the order in which they are sent
};

// When a turn may be sent.
enum class Guard { Always, UntilFinished, WhileRunning };

struct Kind {
  BattleGroundBase::BattleType type;
  Request start;  // none: the start operation knows
  Request turn;   // none: the first answer holds the whole battle
  Guard guard = Guard::Always;
  std::string_view refusal = "Manual Battle when battle is finished!";

  bool MaySendTurn(const BattleGroundBase& window) const;
};
const Kind& KindOf(BattleGroundBase::BattleType type);

std::string OperationOf(const Request& request, const BattleGroundBase& window);
Form FormOf(const Request& request, const BattleGroundBase& window,
            std::span<const Form::Value> arguments = {});

}  // namespace battle
