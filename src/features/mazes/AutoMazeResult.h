#pragma once

#include <deque>
#include <optional>

#include "features/mazes/MazeFloor.h"
#include "ui/kit/text/StringIDLabel.h"

namespace maze {

// Somebody or something to be fought for.
struct Enemy {
  std::string mapID;
  int layer = 0, index = 0;
  MazeCell type = MazeCell::Monster;
};

// All of a floor, in the order of fighting: by their cells, but a guard is never the first of several.
std::deque<Enemy> EnemiesOf(const Json& map, const std::string& mapID, int layer);

}  // namespace maze

// One battle of an automatic run, as a row: first the time that it takes, then how it has ended.
class AutoMazeResult : public Component {
 public:
  // Fights, and ends with the result of a win. It may be called again after a loss or a refusal.
  Task<std::optional<Json>> Init(int index, maze::Enemy enemy);

  void Frame() override;
  CALLS(AutoMazeResult)

  FIELD(StringIDLabel, m_pobjIndex, m_pobjLayer, m_pobjEnemy);
  FIELD(Object, m_pobjInBattle, m_pobjFinish);
  FIELD(StringIDLabel, m_pobjCounting);  // the time, or why it has not been fought
  FIELD(Texture, m_pobjTexWin, m_pobjTexLoose);
  FIELD(Label, m_pobjExp, m_pobjCoins, m_pobjAward);
  FIELD(StringIDLabel, m_pobjAwardPrefix);

 private:
  void ShowWaiting(int index, const maze::Enemy& enemy);
  void ShowOutcome(bool won, const Json& result);
  std::optional<double> m_fCountStart;  // in real seconds, while the answer is awaited
};
