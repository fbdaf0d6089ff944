/*
 * Runs the window of a season map, whose stages and progress live in the shared SeasonData and
 * SeasonProgress. LoadMap notes which map is meant, Reload fetches both into them, and ShowMap
 * draws from them. A tapped stage opens the stage window. After a battle FightStage books the
 * result first and then reloads, since the booking needs the progress from before.
 */
#include "features/campaign/board/SeasonMapUI.h"

#include "battle/Battle.h"
#include "core/DebugLog.h"
#include "core/LanguageSystem.h"
#include "core/Once.h"
#include "data/player/UserData.h"
#include "data/static/SeasonData.h"
#include "features/campaign/SeasonProgress.h"
#include "features/campaign/StageRules.h"
#include "features/campaign/stage/StageUI.h"
#include "features/tutorial/Offers.h"
#include "net/WebRequest.h"
#include "ui/framework/AskToOpen.h"
#include "ui/framework/UISystem.h"
#include "ui/kit/navigation/OpenWindow.h"

Task<> SeasonMapUI::LoadMap(std::string id, std::string type) {
  m_Map_Id = std::move(id);
  m_Map_Type = std::move(type);
  co_await Reload();
  ShowMap();
}

Task<> SeasonMapUI::Reload() {
  SeasonData& maps = SeasonData::Instance();
  if (!maps.DLC_MapStageData.contains(m_Map_Id)) co_await maps.Load();  // the hub may have asked in vain
  // A chapter is asked for by its map id; the other type sends none.
  const auto answer =
      co_await (m_Map_Type == kChapter
                    ? AskToOpen(this, "seasonmapstagedlc.php?do=GetUserMapStages", {{"MapId", m_Map_Id}})
                    : AskToOpen(this, "seasonmapstage.php?do=GetUserMapStages"));
  SeasonProgress::Instance().SetUserSeasonMapData(answer.Body);
  const auto map = maps.DLC_MapStageData.find(m_Map_Id);
  if (map == maps.DLC_MapStageData.end()) {
    UISystem::Backward(this);
    // Ends the callers that wait on Reload too, so ShowMap does not run for a map that has no
    // data.
    throw Cancelled();
  }
  maps.SetSeasonMapData(map->second);
}

void SeasonMapUI::ShowMap() {
  mLabName->text = SeasonData::Instance().SeasonName();
  mLabScore->text = SeasonProgress::Instance().SeasonScore();
  mLabTime->text = SeasonProgress::Instance().SeasonRemainTime();
  // The parent goes with the label, so that no empty frame is left when there is no time to show.
  mLabTime->object().parent()->Show(!mLabTime->text->empty());
  shineAttention->Hide();
  // Not waited for, so the board appears at once and the background follows when its picture has
  // come.
  ShowMapBg();
  m_pobjMapInstance->Init(SeasonData::Instance().SeasonMapData, true);
}

Task<> SeasonMapUI::ShowMapBg() {
  SeasonData& maps = SeasonData::Instance();
  // The kept picture is used only if it belongs to this map. After it the painted one is tried,
  // and last the download.
  auto picture = maps.CurrentUsingMap == m_Map_Id ? maps.SeasonMap : nullptr;
  if (!picture) picture = co_await PaintedPicture("Imgs/DLCMap/Map_" + m_Map_Id);
  const std::string base = LanguageSystem::lang() == "chs" ? *m_strPicturesChs : *m_strPictures;
  if (!picture && !base.empty()) {
    picture = co_await WebRequest::GetUrl(fmt::format("{}Map_{}.jpg", base, m_Map_Id));
    if (!picture) co_return;
    // Only a downloaded picture is kept, together with its map's id, so that returning to the same
    // map need not fetch it again.
    maps.SeasonMap = picture;
    maps.CurrentUsingMap = m_Map_Id;
  }
  if (picture) mTextureBG->SetPicture(std::move(picture));
}

// What the battle has cost that has just ended there.
static int EnergyOf(const std::string& id, bool starUp) {
  const StageData* stage = SeasonData::Instance().GetMapStage(id);
  const UserStage before = SeasonProgress::Instance().GetUserStage(id);
  // The record still has the stars from before the battle, so a new star is added: 1 star and a
  // star up are charged as 2. A stage under attack costs nothing.
  return stage && !before.hasCounter() ? campaign::EnergyCharged(*stage, before.Star() + starUp) : 0;
}

Task<> SeasonMapUI::LoadStage(std::string id) {
  Once once(this, "stage");
  const StageData* stage = SeasonData::Instance().GetMapStage(id);
  if (!stage) co_return;
  // Ranks count from 0, so rank 4 is shown as stage 5.
  const std::string number = std::to_string(stage->Rank() + 1);
  co_await TalkBefore(*stage, SeasonProgress::Instance().GetUserStage(id), "_LastDLCDialogue");
  _stageui = OpenWindow(&StageUI::InitSeason, m_Map_Type, id, SeasonData::Instance().SeasonName(), number);
}

Task<> SeasonMapUI::FightStage(std::string id) {
  const auto [won, result] =
      co_await battle::Fight(&BattleGroundBase::StartSeasonStageBattle, m_Map_Type, id);
  // Without a result nothing is booked, reloaded or announced.
  if (!result) {
    DebugLog::Log("Battle result is null when back to SeasonMapUI");
    co_return;
  }
  const bool starUp = won && result["StarUp"].integer() == 1;
  // Has to come before Reload, which replaces the progress that EnergyOf reads.
  const bool levelUp = battle::BookStage(result, EnergyOf(id, starUp));
  // Started before the reload, which may end this method early, and waited for only further down,
  // so that the talks come after the bonuses.
  const Task<> bonuses = ShowBonuses();  // also when the map closes

  co_await Reload();
  const SeasonData& maps = SeasonData::Instance();
  // Looked up only now, because Reload has replaced the map's data. It may be null.
  const StageData* stage = maps.GetMapStage(id);
  const UserStage record = SeasonProgress::Instance().GetUserStage(id);
  if (won) ShowMap();
  if (starUp && stage && !(record && record.Star() < stage->LevelCount()))
    AnnounceStage(maps.GetMapStage(record ? stage->NextBranch() : stage->Next()), *stage);
  co_await bonuses;
  co_await ShowTalks();
  GuideSystem::OnEvent(GuideEvent::EnterMapUI);
  if (levelUp) UserData::RequestUserInfo();
}

void SeasonMapUI::OnClickPary() {
  constexpr std::string_view kPray = "GUI/Pray/Pray";
  // Goes back to a pray window that is already open instead of creating a second one.
  UISystem::HasWindow(kPray) ? UISystem::BackwardTo(kPray) : UISystem::CreateWindow(kPray);
}

void SeasonMapUI::OnClickedCardGroup() {
  UISystem::CreateWindow("GUI/CardGroup/CardGroup");
}
