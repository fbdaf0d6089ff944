/*
 * Runs the map of a run: it asks the server for the map, enters the tile that was tapped, sends
 * the choices made in the step windows and leads on to the next step. Each answer goes the same
 * way: counters and awards are booked, the awards are shown, then GoOn opens the window of the
 * next step or returns here. Coming back, OnRefresh either shows a map handed over through
 * SetUpdate or requests one. The counters live in Run() and the current block in Centre(), where
 * the step windows read them too.
 */
#include "features/evilwave/map/EvilWaveMap.h"

#include "features/evilwave/EvilWaveDataCenter.h"
#include "features/evilwave/Parts.h"
#include "features/evilwave/awards/Adventures.h"
#include "features/evilwave/awards/EvilWaveAward.h"
#include "features/evilwave/awards/MilitaryFunding.h"
#include "features/evilwave/events/EvilWaveCombatEvents.h"
#include "features/evilwave/events/EvilWaveRecruitEvent.h"
#include "features/evilwave/events/EvilWaveSelectEvent.h"
#include "features/evilwave/season/EvilWave.h"
#include "features/evilwave/team/SelectCards.h"
#include "net/Ask.h"
#include "ui/framework/AskToOpen.h"
#include "ui/kit/common/Common.h"
#include "ui/kit/common/ImgLoader.h"
#include "ui/kit/items/PropConsumeBox.h"
#include "ui/kit/navigation/OpenWindow.h"

using evilwave::Centre;
using evilwave::Next;
using evilwave::Run;

// A chain of steps may come back to a window that is still open.
template <class Window>
static void ShowStep(const Json& block) {
  // A window that is not open is opened, one that lies under others is uncovered, and one on top
  // is only filled anew.
  if (!UISystem::HasWindow(Window::kPath))
    OpenWindow<Window>();
  else if (!UISystem::InWindow(Window::kPath))
    UISystem::BackwardTo(Window::kPath);
  if (Window* window = UISystem::FindWindow<Window>()) window->Init(block);
}

// The flag stands in the body itself, beside the data and not within it.
static bool PassesLastMap(const GameServer::Response& action) {
  return action.Body["AllMapsPassed"].text() == "1";
}

// The counters of the next map include the tokens and points of the one that was passed, so only the common
// awards are booked.
static void BookPassing(const GameServer::Response& action) {
  EvilWaveAward::BookCommon(action.Data()["award"]);
}

static void BookAction(const GameServer::Response& action) {
  // A passed last map has no next block to store, so the section data and the spent amounts are
  // left alone.
  if (PassesLastMap(action)) return BookPassing(action);
  const Json data = action.Data(), spent = data["curConsume"];
  Centre().CurrentSectionData.InitFromJsonData(data["blockInfos"]);
  // An action is paid in one currency. If UserMapCoins is named, even as 0, the tokens are
  // charged; otherwise the points are.
  if (spent.has("UserMapCoins"))
    Run().Tokens -= spent["UserMapCoins"].integer();
  else
    Run().Integral -= spent["UserAvailablePoint"].integer();
  EvilWaveAward::Book(data["award"]);
}

void EvilWaveMap::Return() {
  UISystem::BackwardTo(kPath);
}

void EvilWaveMap::ReturnAnew() {
  // The mark has to be set before the way back, because OnRefresh reads it when the map is on top
  // again. Without an open map there is nothing to mark.
  if (Instance) Instance->SetUpdate(false);
  Return();
}

void EvilWaveMap::OnLoad(Navigation& navigation) {
  navigation.startLoading = true;
  // The step windows reach the map through Instance, so it is set before a tile can be tapped.
  Instance = this;
  TileManager->OnClickTile = {this, &EvilWaveMap::ClickSection};
  RequestMap();
}

// An empty map means that OnRefresh has to ask the server. Each call also replaces a map that was
// stored earlier and not yet shown.
void EvilWaveMap::SetUpdate(bool resetCenter, Json map) {
  needUpdate = true;
  needResetCenter = resetCenter;
  mapData = std::move(map);
}

void EvilWaveMap::OnRefresh(Navigation&) {
  // Taking the map out makes sure that it is shown once and not again on a later return.
  const Json given = std::exchange(mapData, {});
  if (Run().isRefresh || (needUpdate && !given)) RequestMap();
  if (needUpdate && given) Rebuild(given);
}

Task<> EvilWaveMap::RequestMap() {
  const auto answer = co_await AskToShow(this, "evilWave.php?do=EnterMapInfo");
  // Both marks are cleared with or without an answer; needResetCenter stays until a map is really
  // built.
  Run().isRefresh = needUpdate = false;
  if (answer)
    Rebuild(answer.Data());
  else
    ask::OnLostAct(nullptr);  // the old map bars the way that a step has opened
}

// The server's figures replace the local ones, so whatever was booked in between is overwritten
// and not counted twice.
void EvilWaveMap::Rebuild(const Json& map) {
  auto& run = Run();
  run.Integral = map["UserAvailablePoint"].integer();
  run.Tokens = map["UserMapCoins"].integer();
  run.MapId = map["UserMapById"]["MapId"].text();
  run.PropNum = map["PropNum"].integer();
  run.SumCardCount = map["UserCards"]["CardNum"].integer();
  run.EnableCardCount = map["UserCards"]["CardNumUsable"].integer();
  run.CurrentDay = map["UserMapById"]["CurDays"].integer();
  TileManager->Init(map["UserMapInfo"]);
  // Scrolls back only for a new map. After a step on the same map the player keeps the place.
  if (std::exchange(needResetCenter, false)) TileManager->object().Get<ScrollPanel>()->MoveTo({});
  MapNameLabel->text = map["UserMapById"]["MapName"].text();
  OnMapDataChanged();
}

void EvilWaveMap::OnMapDataChanged() {
  CurDayLabel->text = Common::FillByKey("evilwave.day", {Run().CurrentDay.text()});
  CardCountLabel->text = Run().EnableCardCount.text() + "/" + Run().SumCardCount.text();
  ImgLoader::Show(Days, "UIAtlas/EvilWave/tianshu_" + Run().CurrentDay.text());
}

Task<> EvilWaveMap::ClickSection(int x, int y) {
  const auto answer = co_await Act(this, "evilWave.php?do=EnterBlock",
                                   {{"MapId", Run().MapId}, {"CoordinateX", x}, {"CoordinateY", y}},
                                   [](const auto& entered) { EvilWaveAward::Book(entered.Data()["award"]); });
  if (!answer) co_return;
  const Json block = answer.Data();
  Centre().CurrentSectionData.InitFromJsonData(block);
  const EvilWaveMapTile* tile = TileManager->GetTile(x, y);
  // Has to be set before GoOn, since the scene's window takes its title from it.
  Run().LastBuildingName = tile ? tile->BuildingName() : "";
  GoOn(block["award"], evilwave::AfterEntering(block), block);
}

Task<> EvilWaveMap::DoActionOperation(Form choice) {
  const auto answer = co_await Act(this, "evilWave.php?do=BlockActions", choice, BookAction);
  if (!answer) co_return;
  const Json awards = answer.Data()["award"], block = answer.Data()["blockInfos"];
  // Once the last map is passed there is no next step, only the clearance awards.
  PassesLastMap(answer) ? EvilWaveAward::ShowClearanceAward(awards)
                        : GoOn(awards, evilwave::AfterAction(block), block);
}

Task<> EvilWaveMap::GoToNextMap(Form choice) {
  const auto answer = co_await Act(this, "evilWave.php?do=BlockActions", choice, BookPassing);
  if (!answer) co_return;
  const Json map = answer.Data();
  if (PassesLastMap(answer)) co_return co_await EvilWaveAward::ShowClearanceAward(map["award"]);
  // The wait keeps the awards in view before the windows above the map are closed.
  co_await EvilWaveAward::ShowAward(map["award"]);
  // The answer already holds the next map, so it is handed over, with the view to be centred
  // again.
  SetUpdate(true, map);
  Return();
}

// The arguments are taken by value because callers do not wait for this coroutine, and their own
// variables are gone while the awards are shown.
Task<> EvilWaveMap::GoOn(Json awards, Next next, Json block) {
  co_await EvilWaveAward::ShowAward(awards);
  if (next == Next::Dialogue) ShowStep<EvilWaveSelectEvent>(block);
  if (next == Next::Recruit) ShowStep<EvilWaveRecruitEvent>(block);
  if (next == Next::Combat) ShowStep<EvilWaveCombatEvents>(block);
  if (next == Next::Map) {
    SetUpdate(false);
    Return();
  }
}

Task<> EvilWaveMap::OnClickEndToday() {
  // Only the wording of the question depends on this: one text if no card can be used, another if
  // some still can.
  const bool spent = Run().EnableCardCount < 1 || Run().SumCardCount < 1;
  if (!co_await PropConsumeBox::Ask(
          Common::FillByKey(spent ? "EvilWave_End_Today_Confirm" : "EvilWave_End_Today_Confirm2")))
    co_return;
  const Form form{{"MapId", Run().MapId}, {"CurDays", Run().CurrentDay.text()}, {"DayFlag", "false"}};
  const auto answer = co_await Act(this, "evilWave.php?do=ResetMapDays", form, [] {
    // On day 3 with 2 of 6 cards usable, this gives day 4 with 6 of 6.
    Run().CurrentDay += 1;
    Run().EnableCardCount = Run().SumCardCount;
  });
  if (!answer) co_return;
  // While this mark is shown, escape closes it and not the map.
  EndDayTips = true;
}

void EvilWaveMap::OnClickReset() {
  EvilWave::OfferReset(this);
}

void EvilWaveMap::OnClickFunding() {
  OpenWindow<MilitaryFunding>();
}

void EvilWaveMap::OnClickMembers() {
  SelectCards::Open({.type = evilwave::ContentType::SelectedNomal});
}

void EvilWaveMap::OnClickEffects() {
  UISystem::OpenBox<EvilWaveAdventureEffect>();
}

void EvilWaveMap::OnClickAdventures() {
  UISystem::OpenBox<EvilWaveAdventureExperience>();
}

void EvilWaveMap::OnClickClose() {
  EvilWave::Return();
}
