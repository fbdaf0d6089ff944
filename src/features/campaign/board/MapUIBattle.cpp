// The battles of a story map, and what follows from them.

#include "account/UserPassportData.h"
#include "battle/Battle.h"
#include "core/DebugLog.h"
#include "core/Once.h"
#include "core/Session.h"
#include "data/player/UserData.h"
#include "data/player/UserInfo.h"
#include "data/player/UserMapStageManager.h"
#include "data/static/MapDataBase.h"
#include "features/campaign/StageRules.h"
#include "features/campaign/board/MapUI.h"
#include "features/campaign/stage/StageUI.h"
#include "features/campaign/world/WorldWindow.h"
#include "features/tutorial/Offers.h"
#include "net/Patiently.h"
#include "platform/files/Preferences.h"
#include "ui/framework/UISystem.h"

namespace {

constexpr std::string_view kDeckLessonStage = "5";

// How often the award for clearing this map may still be refused; 0 when none is owed.
std::string ClaimsLeft(const std::string& map) {
  return fmt::format("{}_{}_ClaimsLeft_{}", UserPassportData::GameServerID(), UserData::Uid(), map);
}
void Owe(const std::string& map) {
  Preferences::SetWhole(ClaimsLeft(map), 5);
  Preferences::Save();  // also a crash must not lose it
}

// Clearing a map is paid for only when it is asked for. So that is done whatever becomes of the window. After
// a refusal, or when the player signs out before the answer, it is done again when the maps are next loaded.
// The profile waits until the battle's outcome has been shown: with a new level it starts a guide.
Task<> ClaimClearAward(Session&, std::string map, Task<> outcome) {
  const Once once(nullptr, "the award for map " + map);
  const std::string left = ClaimsLeft(map);
  if (co_await GameServer::Request("mapstage.php?do=AwardClear", {{"MapStageId", map}}, Asker::Debtor))
    Preferences::Delete(left);
  else
    Preferences::SetWhole(left, Preferences::Whole(left) - 1);
  co_await Until([&] { return !outcome.running(); });
  UserData::RequestUserInfo();
}

}  // namespace

void MapUI::ClaimAwards() {
  for (const MapData* map : MapDataBase::Instance().MapArray()) {
    const UserMap* progress = UserMapStageManager::GetMap(map->ID());
    if (progress && progress->isFinish() && Preferences::Whole(ClaimsLeft(map->ID())) > 0)
      ClaimClearAward(Session::Current(), map->ID(), outcome_);
  }
}

Task<> MapUI::FightStage(std::string id) {
  const auto [won, result] = co_await battle::Fight(&BattleGroundBase::StartStageBattle, id);
  OnBattleResult(id, won, result);
}

Task<> MapUI::StartCounterBattle(std::string id) {
  const StageData* stage = campaign::StageOf(id);
  const std::string map =
      stage && stage->isBoss() && !UserMapStageManager::GetStage(id) ? stage->MapID() : "";
  // Before anybody knows how it ends: the boss may fall, and the program end before that has been shown.
  const bool owesNow = !map.empty() && Preferences::Whole(ClaimsLeft(map)) == 0;
  if (owesNow) Owe(map);
  const auto [won, result] = co_await battle::Fight(&BattleGroundBase::StartStageCounterBattle, id);
  if (owesNow && result && !won) Preferences::Delete(ClaimsLeft(map));  // he still stands
  OnBattleResult(id, won, result);
}

void MapUI::SelectRewardId(const std::string& id) {
  DebugLog::Log("stageId " + id);
  StartCounterBattle(id);
}

void MapUI::OnBattleResult(const std::string& id, bool won, const Json& result) {
  const StageData* stage = campaign::StageOf(id);
  if (!stage) return;
  UserStage record = UserMapStageManager::GetStage(id);
  if (!result) {
    DebugLog::Log("Battle result is null when back to MapUI");
    // Nobody has seen how the battle ended, but the boss may have fallen.
    if (stage->isBoss() && !record) UntilItComes([] { return UserData::RequestUserStage(); });
    return;
  }
  const MapData& map = *MapDataBase::Instance().GetMapData(m_strSelectMapID);
  const bool counter = record.hasCounter(), starUp = won && !counter && result["StarUp"].integer() == 1;
  const bool firstClear = starUp && !record, mapCleared = firstClear && stage->isBoss();

  NoteLesson(id, won);
  if (won && counter) {
    record.ClearCounter();
    if (ButtonMap* button = ButtonOf(map.ID())) button->SetUnLock();
  }
  if (starUp) AddStar(*stage);
  ShowProgress();
  if (starUp) UISystem::BroadcastMessage("OnUserStageUpdate");
  const UserMap* next = mapCleared ? UserMapStageManager::GetMap(map.Next()) : nullptr;
  const bool nextOpens = next && next->isActive();
  if (ButtonMap* button = nextOpens ? ButtonOf(map.Next()) : nullptr) button->UnLock();

  const int energy = counter ? 0 : campaign::EnergyCharged(*stage, record.Star());
  const bool levelUp = battle::BookStage(result, energy);
  if (!CurrentIsNightmare() && UserMapStageManager::GetMap(map.ID())->Star() >= map.StarMax())
    UserData::updateMapHardState();
  if (_stageui) _stageui->_updateBattleOver();

  outcome_ = ShowOutcome(firstClear ? stage->DialoguePost() : Json(), levelUp, nextOpens ? map.Next() : "");
  if (mapCleared) ClaimAwards();
}

Task<> MapUI::ShowOutcome(Json talk, bool levelUp, std::string nextMap) {
  co_await ShowBonuses();
  if (!talk.empty()) DialogueShowController::Add(talk);
  co_await ShowTalks();
  GuideSystem::OnEvent(GuideEvent::EnterMapUI);
  if (levelUp) UserData::RequestUserInfo();
  if (!nextMap.empty()) LeaveFor(nextMap);
}

// Who loses the first boss fight is told about decks, once, unless he has won it meanwhile.
void MapUI::NoteLesson(const std::string& id, bool won) {
  if (id != kDeckLessonStage) return;
  const std::string told = UserData::Info()->NickName() + "1_5";
  GuideSystem::Guide_1_5 = !won && !Preferences::Has(told) && !CurrentIsNightmare();
  if (GuideSystem::Guide_1_5) Preferences::SetText(told, "1");
}

void MapUI::AddStar(const StageData& stage) {
  const MapDataBase& table = MapDataBase::Instance();
  UserStage record = UserMapStageManager::GetStage(stage.ID());
  if (record) {
    record.SetStar(record.Star() + 1);
  } else {
    record = (CurrentIsNightmare() ? UserData::HardStages() : UserData::Stages())->CreateStage(stage.ID());
    AnnounceStage(table.GetStageData(stage.Next()), stage);
  }
  if (record.Star() >= stage.LevelCount()) AnnounceStage(table.GetStageData(stage.NextBranch()), stage);
}

Task<> MapUI::LeaveFor(std::string nextMap) {
  co_await Until([] { return UISystem::TopWindow()->isAtop; });  // the battle has faded out
  if (_stageui) UISystem::DestroyWindow(_stageui);
  Callback<> unlock;
  if (WorldWindow* world = mapSelectorUI)
    unlock = {world, [world, nextMap] { world->playUnlockAnimationByMapId(nextMap); }};
  if (isTopWindow()) {
    UISystem::Backward(this, unlock);
  } else {
    unlock();
    UISystem::DestroyWindow(this);
  }
}
