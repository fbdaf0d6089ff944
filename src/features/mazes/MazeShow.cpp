/*
 * Runs a maze one floor at a time. Init asks the server for a floor, OnGetMaze turns the answer
 * into tallies and labels and passes it to the board, and the board reports back through
 * RaiseTreasure, RaiseMob, Battle and the stairs. Changing floors is another Init with the stored
 * stage id. UpStairs and DownStairs set m_bUpStairs before it, because OnGetMaze hands that flag
 * to the board.
 */
#include "features/mazes/MazeShow.h"

#include "battle/Battle.h"
#include "core/DebugLog.h"
#include "features/mazes/MazeRewards.h"
#include "features/mazes/MazeStage.h"
#include "features/tutorial/Offers.h"
#include "platform/values/Numbers.h"
#include "ui/framework/AskToOpen.h"
#include "ui/kit/common/Common.h"
#include "ui/kit/rewards/ShowBonuses.h"

// The server sends what remains, while the labels show what is done: 8 in all with 3 remaining
// gives 5/8.
MazeShow::Tally MazeShow::Tally::Of(const Json& all, const Json& remaining) {
  return {Narrow(all.integer() - remaining.integer()), Narrow(all.integer())};
}

Task<> MazeShow::Init(std::string stageID, int layer) {
  m_strStageID = std::move(stageID);
  m_n32Floor = layer;
  // The stored id stays empty in the mystic maze, so the stairs and LoadAnew, which pass it on,
  // stay in the tower.
  const bool mystic = m_strStageID.empty();
  const maze::Stage stage = mystic ? maze::Stage::Mystic() : maze::Stage::Of(m_strStageID);
  m_strMapID = stage.mapId;
  if (m_pobjName) m_pobjName->text = stage.name;

  Form form;
  if (!mystic) form.Add("MapStageId", m_strMapID);
  form.Add("Layer", layer);
  const auto answer =
      co_await AskToOpen(this, mystic ? "maze.php?do=MysticMazeInfo" : "maze.php?do=Info", form);
  OnGetMaze(answer.Data());
  DebugLog::Log(answer.ToJson());
  GuideSystem::OnEvent(GuideEvent::EnterMazeEntrance);
}

void MazeShow::OnGetMaze(const Json& data) {
  floors_ = Narrow(data["TotalLayer"].integer());
  treasures_ = Tally::Of(data["BoxNum"], data["RemainBoxNum"]);
  mobs_ = Tally::Of(data["MonsterNum"], data["RemainMonsterNum"]);
  m_pobjLabelFloor->text = fmt::format("{}/{}", m_n32Floor, floors_);
  ShowTallies();

  const Json luck = data["RandomNow5"], luckMax = data["RandomMax5"];
  if (m_luck) m_luck->Show(luck && luckMax);
  if (m_pobjLabelLuck) {
    m_pobjLabelLuck->Show(luck && luckMax);
    m_pobjLabelLuck->text = fmt::format("{}/{}", luck.text(), luckMax.text());
  }
  m_pobjMaze->Init(*this, data, m_bUpStairs);
}

void MazeShow::ShowTallies() {
  m_pobjLabelTreasure->text = fmt::format("{}/{}", treasures_.count, treasures_.max);
  m_pobjLabelMob->text = fmt::format("{}/{}", mobs_.count, mobs_.max);
}

void MazeShow::RaiseTreasure() {
  ++treasures_.count;
  ShowTallies();
}

void MazeShow::RaiseMob() {
  ++mobs_.count;
  ShowTallies();
}

Task<bool> MazeShow::Battle(int index) {
  if (!isTopWindow()) co_return false;  // the player has left while the piece was on its way
  const battle::End end =
      co_await battle::Fight(&BattleGroundBase::StartMazeBattle, m_strMapID, m_n32Floor, index);
  // Without both objects nothing is booked, and the battle counts as not won.
  if (!end.result["User"].isObject() || !end.result["Award"].isObject()) co_return false;
  // Comes before the check for a win, so that a lost battle is booked too.
  maze::Book(end.result, end.won);
  if (!end.won) co_return false;

  std::vector<std::string> bonuses = maze::BattleBonuses(end.result);
  std::ranges::move(maze::ClearBonuses(end.result), std::back_inserter(bonuses));
  co_await ShowBonuses(std::move(bonuses));
  // Not awaited, so the board learns of the win without waiting for the farewell, after which
  // LeaveCleared closes the window.
  if (maze::Cleared(end.result)) LeaveCleared();
  co_return true;
}

Task<> MazeShow::LeaveCleared() {
  co_await maze::TellCleared(m_strMapID);
  OnClickClose();
}

void MazeShow::UpStairs() {
  // Floors run from 1 to floors_: on floor 5 of 5 this does nothing.
  if (m_n32Floor >= floors_ || !isTopWindow()) return;
  m_bUpStairs = true;
  Init(m_strStageID, m_n32Floor + 1);
}

void MazeShow::DownStairs() {
  if (m_n32Floor <= 1 || !isTopWindow()) return;
  m_bUpStairs = false;
  Init(m_strStageID, m_n32Floor - 1);
}
