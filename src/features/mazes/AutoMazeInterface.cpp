/*
 * Works through a maze by itself, driven by Frame: while the state is Running and nothing is
 * awaited, a frame drops monsters that are to be skipped, then fights the front enemy, asks for
 * the next floor or finishes. Both requests hold waiting_ until they are answered, so Frame starts
 * no second one meanwhile. A loss or failure pauses the run and leaves the enemy at the front of
 * the queue.
 */
#include "features/mazes/AutoMazeInterface.h"

#include "features/mazes/MazeStage.h"
#include "net/Ask.h"
#include "platform/values/Numbers.h"

void AutoMazeInterface::Init(const std::string& stageID) {
  const maze::Stage stage = maze::Stage::Of(stageID);
  m_strMapID = stage.mapId;
  m_pobjName->text = stage.name;
}

void AutoMazeInterface::OnStartBattle() {
  if (!ask::OnlyLearns(this)) SetState(State::Running);
}

void AutoMazeInterface::SetState(State state) {
  state_ = state;
  m_pobjIndicator->Show(state == State::Running);
  m_pobjStartAttack->Show(state == State::Ready);
  m_pobjPause->Show(state == State::Running);
  m_pobjContinue->Show(state == State::Paused);
  if (state == State::Running) {
    m_pobjDots->StartRoll();
  } else {
    m_pobjDots->StopRoll();
  }
}

void AutoMazeInterface::Frame() {
  if (state_ != State::Running || waiting_ || !isTopWindow()) return;
  while (skipMonster() && !m_listEnemies.empty() && m_listEnemies.front().type == MazeCell::Monster)
    m_listEnemies.pop_front();

  if (!m_listEnemies.empty()) {
    CreateBattle();
  } else if (m_n32Layer < m_n32TotalLayer) {
    GetFloorInfo(m_n32Layer + 1);
  } else {
    SetState(State::Finished);
  }
}

Task<> AutoMazeInterface::GetFloorInfo(int layer) {
  waiting_ = true;
  const auto answer = co_await GameServer::Request(
      "maze.php?do=Info", {{"MapStageId", m_strMapID}, {"Layer", layer}}, Asker::Player);
  waiting_ = false;
  // The layer is counted only after a good answer, so a run that goes on after a failure asks for
  // the same floor again.
  if (!answer || !answer["Map"].isObject()) co_return OnPauseBattle();
  m_n32Layer = layer;
  m_n32TotalLayer = Narrow(answer["TotalLayer"].integer());
  m_listEnemies = maze::EnemiesOf(answer["Map"], m_strMapID, layer);
}

// The last fight may have been won. To go on is to ask for the floor again.
void AutoMazeInterface::LoadAnew() {
  // With an empty queue there is no floor to repeat, and the count must stay as it is.
  if (m_listEnemies.empty()) return;
  m_listEnemies.clear();
  // One step back makes Frame ask for this floor again: from layer 3 the count falls to 2, and 2 +
  // 1 is requested.
  --m_n32Layer;
}

Task<> AutoMazeInterface::CreateBattle() {
  // A row whose battle was lost or refused is used again under its old number. Only a win lets go
  // of it, and then the next battle gets a new row.
  if (!m_pobjCurrentBattle) m_pobjCurrentBattle = &AddRow();
  waiting_ = true;
  const std::optional<Json> result = co_await m_pobjCurrentBattle->Init(m_n32Index, m_listEnemies.front());
  waiting_ = false;
  if (!result) co_return OnPauseBattle();
  m_pobjCurrentBattle = nullptr;
  m_listEnemies.pop_front();
}

// The newest stands at the top.
AutoMazeResult& AutoMazeInterface::AddRow() {
  constexpr int kRowsInSight = 3;
  auto& row = m_row->Create<AutoMazeResult>(&m_pobjBattleList->object());
  row.object().SetName(fmt::format("{:04}", ++m_n32Index));
  row.object().SetIndex(0);
  m_pobjBattleList->Reposition();
  if (m_n32Index > kRowsInSight) m_pobjPanel->ResetPosition();
  return row;
}
