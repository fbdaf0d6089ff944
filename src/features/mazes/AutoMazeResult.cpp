/*
 * Turns a floor's map into a queue of things to fight, and fights one of them by a request while
 * its row shows the running time. Init puts the row into its waiting look, sends the battle and
 * books the answer in the callback given to Act. Then it stops the clock and shows the outcome, or
 * leaves the waiting look if the request failed. Only a win yields a result; a loss and a failure
 * both yield an empty optional.
 */
#include "features/mazes/AutoMazeResult.h"

#include <algorithm>

#include "features/mazes/MazeRewards.h"
#include "net/Ask.h"
#include "ui/kit/rewards/ShowBonuses.h"
#include "ui/kit/time/Duration.h"

namespace {

constexpr int kLacksEnergy = 4;  // the type of that failure

bool Won(const GameServer::Response& answer) {
  return answer["Win"].integer() == 1;
}

// A loss, or a win without ExtData, gives an empty object, so that booking and display can look up
// their fields in either case.
Json ResultOf(const GameServer::Response& answer) {
  return Won(answer) && answer["ExtData"] ? answer["ExtData"] : Json::Object();
}

// The player is told also when he has left the automatic run by now.
Task<> ShowClearReward(Session&, std::string mapID, Json result) {
  co_await ShowBonuses(maze::ClearBonuses(result));
  maze::TellCleared(mapID);
}

}  // namespace

std::deque<maze::Enemy> maze::EnemiesOf(const Json& map, const std::string& mapID, int layer) {
  std::deque<Enemy> enemies;
  int index = 0;
  for (const Json code : map["Items"]) {
    const auto cell = static_cast<MazeCell>(code.integer());
    const bool guard = cell == MazeCell::UpStairs && map["IsFinish"] == false;
    if (guard || cell == MazeCell::Treasure || cell == MazeCell::Monster)
      enemies.push_back({mapID, layer, index, cell});
    // Every cell is counted, also one that is not queued, because the index goes back to the
    // server as ItemIndex: the codes 1, 3, 2 give a monster with index 1 and a treasure with index
    // 2.
    ++index;
  }
  // A guard at the front moves to the back: guard, monster, treasure becomes monster, treasure,
  // guard. One that stands alone stays, and one further back keeps its place.
  if (!enemies.empty() && enemies.front().type == MazeCell::UpStairs)
    std::ranges::rotate(enemies, enemies.begin() + 1);
  return enemies;
}

Task<std::optional<Json>> AutoMazeResult::Init(int index, maze::Enemy enemy) {
  ShowWaiting(index, enemy);
  const Form form{{"MapStageId", enemy.mapID},
                  {"manual", 0},
                  {"Auto", 1},
                  {"Layer", enemy.layer},
                  {"ItemIndex", enemy.index}};
  // Booked also when the window has gone, but without the loading box: the run can be paused meanwhile.
  const auto answer = co_await Act(
      GameServer::Request("maze.php?do=Battle", form, Asker::Actor),
      [mapID = enemy.mapID](const GameServer::Response& told) {
        maze::Book(ResultOf(told), Won(told));
        if (maze::Cleared(ResultOf(told))) ShowClearReward(Session::Current(), mapID, ResultOf(told));
      },
      this);
  // The start has to be cleared before a text is set, or Frame would write the time over it.
  m_fCountStart.reset();
  m_pobjCounting->SetText("");
  if (!answer) {
    // Only this failure explains itself in the row; after others the place of the time stays
    // blank.
    if (answer.Type() == kLacksEnergy) {
      m_pobjCounting->stringID = "clearMazeWarning";
      m_pobjCounting->label().effectColor = Color::Bytes(200, 10, 0, 197);
    }
    co_return std::nullopt;
  }
  ShowOutcome(Won(answer), ResultOf(answer));
  co_return Won(answer) ? std::optional(ResultOf(answer)) : std::nullopt;
}

void AutoMazeResult::ShowWaiting(int index, const maze::Enemy& enemy) {
  m_pobjInBattle->Show();
  m_pobjFinish->Hide();
  m_pobjIndex->Format({std::to_string(index)});
  m_pobjLayer->Format({std::to_string(enemy.layer)});
  m_pobjEnemy->stringID = enemy.type == MazeCell::UpStairs  ? "mazeLayerBoss"
                          : enemy.type == MazeCell::Monster ? "mazeMonster"
                                                            : "mazeTreasure";
  // The row may have been through a failed try, so its warning text and colour are set back before
  // the clock starts.
  m_pobjCounting->stringID = "";
  m_pobjCounting->SetText("00:00");
  m_pobjCounting->label().effectColor = Color::Bytes(0, 0, 0, 197);
  m_fCountStart = Time::Real();
}

void AutoMazeResult::Frame() {
  if (!m_fCountStart) return;
  const int seconds = static_cast<int>(Time::Real() - *m_fCountStart);
  m_pobjCounting->SetText(MinutesAndSeconds(seconds));
}

void AutoMazeResult::ShowOutcome(bool won, const Json& result) {
  m_pobjInBattle->Hide();
  m_pobjFinish->Show();
  m_pobjTexWin->Show(won);
  m_pobjTexLoose->Show(!won);
  m_pobjCoins->text = result["Award"]["Coins"].text("0");
  m_pobjExp->text = result["Award"]["Exp"].text("0");
  m_pobjAward->text = maze::AwardText(result);
  // The prefix is hidden when no award text follows it. The text must therefore be set first.
  m_pobjAwardPrefix->object().Show(!m_pobjAward->text->empty());
}
