/*
 * Runs the window of a story map: it picks a map, shows its board and progress, and opens what a
 * tapped stage leads to. OnStageLoaded is the hub, as each successful answer about stages ends in
 * LoadMap, which redraws everything. m_strSelectMapID holds the map on show, and before a load the
 * map that is wanted. Offers and advice wait in flags until the window is refreshed on top and the
 * last battle's outcome has been shown.
 */
#include "features/campaign/board/MapUI.h"

#include "core/DebugLog.h"
#include "core/LanguageSystem.h"
#include "data/player/UserData.h"
#include "data/player/UserInfo.h"
#include "data/player/UserMapStageManager.h"
#include "data/static/CardDataBase.h"
#include "data/static/MapDataBase.h"
#include "features/campaign/StageRules.h"
#include "features/campaign/stage/Explore.h"
#include "features/campaign/stage/StageUI.h"
#include "features/campaign/world/WorldWindow.h"
#include "features/coopmaze/Offers.h"
#include "features/mazes/Offers.h"
#include "features/tutorial/Offers.h"
#include "net/Ask.h"
#include "platform/files/Preferences.h"
#include "ui/framework/UISystem.h"
#include "ui/kit/boxes/GeneralBoxes.h"
#include "ui/kit/boxes/GeneralMessageBoxController.h"
#include "ui/kit/common/Common.h"
#include "ui/kit/common/ImgLoader.h"
#include "ui/kit/navigation/OpenWindow.h"
#include "ui/kit/rewards/BonusShow.h"

namespace {

constexpr std::string_view kLastMap = "SelectMapID";

bool IsActive(const std::string& map) {
  const UserMap* progress = UserMapStageManager::GetMap(map);
  return progress && progress->isActive();
}

// IsActive has already ruled out a null progress, so the second lookup can be dereferenced.
bool IsUnderAttack(const MapData* map) {
  return IsActive(map->ID()) && UserMapStageManager::GetMap(map->ID())->hasCounter();
}

// After this stage a new player is shown what the first purchase brings, while it brings something.
bool OffersFirstTopUp(const StageData& stage, const UserStage& record) {
  // The offer is due only while stage 10 of map 2 has no record yet, so replaying that stage does
  // not bring it back.
  const std::string gift = UserData::Info()->OriginalData()["actStatus"]["RechargeGiftByStoneOpen"].text();
  return stage.MapID() == "2" && stage.ID() == "10" && !record && (gift == "1" || gift == "2");
}

// The talk lies in front of everything, so it waits until the window that it is about has opened.
Task<> AdviseOnDecks() {
  const Ref<UIWindow> decks = UISystem::CreateWindow("GUI/CardGroup/CardGroup");
  // The wait also ends when the window is gone, or it would never finish. The next line sorts out
  // that case, and the one where something else has come in front.
  co_await Until([&] { return !decks || decks->destroyed || decks->inited(); });
  if (!decks || !decks->isTopWindow()) co_return;
  UISystem::CreateDialogGuideBox("Guide/CardSetting_Dialog1_5", [](Object* dialog) {
    if (dialog) dialog->CallBelow("InitSelf");
  });
}

}  // namespace

void MapUI::OnLoad(Navigation& navigation) {
  m_pobjWrapper = &object().Add<MapUIWrapper>();
  for (const MapData* map : MapDataBase::Instance().MapArray()) {
    auto& button = m_prefabMap->Create<ButtonMap>(&m_gridMaps->object());
    m_szobjButtons.emplace_back(&button);
    // The size already counts the new button, so names start at ButtonMap001.
    button.object().SetName(fmt::format("ButtonMap{:03}", m_szobjButtons.size()));
    button.SetID(map->ID());
  }
  m_btnExplore->Show(LanguageSystem::lang() != "en");
  // Comes after the button has been shown or hidden, because SetExploring loads the button's
  // pictures only when it is visible.
  SetExploring(false);

  mapSelectorUI = UISystem::FindWindow<WorldWindow>();
  // With a world map below, no stages are asked for here. The map comes through openMapUIByMapId
  // or, failing that, from Started.
  if (mapSelectorUI) return mapSelectorUI->setMapUI(this);
  navigation.startLoading = true;
  WorldWindow::AskForStages(*this);
}

// A world map tells this window which map to show. When somebody else has opened it, it shows the last one.
void MapUI::Started() {
  // m_bInited tells that a map has been loaded already, and that choice must not be loaded over.
  if (mapSelectorUI && !m_bInited) OnStageLoaded(true);
}

void MapUI::LoadAnew() {
  Ask(this, UserData::RequestUserStage);
}

void MapUI::openMapUIByMapId(std::string id) {
  // Only left here for OnStageLoaded, which takes it out again before it calls LoadMap.
  m_strSelectMapID = std::move(id);
  OnStageLoaded(true);
}

// Hears of every answer, whoever has asked for it.
void MapUI::OnStageLoaded(bool success) {
  if (!success) return;
  m_bInited = true;
  const auto& maps = MapDataBase::Instance().MapArray();
  // Without stages or maps there is nothing to draw. A window still opening is given up, while one
  // already open keeps what it shows.
  if (!UserData::Stages() || maps.empty()) {
    if (!inited()) UISystem::OnWindowLoadFailedAndBackward(this);
    return;
  }
  if (!inited()) UISystem::OnLoadOK(this);
  ClaimAwards();
  for (const auto& button : m_szobjButtons) {
    if (IsActive(button->ID())) button->SetUnLock();
  }
  // Emptied on purpose: LoadMap returns at once for the map that is already selected, so without
  // this a reload would not redraw the current map.
  std::string id = std::exchange(m_strSelectMapID, {});
  if (id.empty()) id = Preferences::Text(kLastMap);
  // The wanted map comes first, then the remembered one. If the one so found is not active, the
  // first map of the table is shown.
  LoadMap(IsActive(id) ? id : maps.front()->ID());
  if (_stageui) _stageui->_updateBattleOver();
  GuideSystem::OnEvent(GuideEvent::EnterMapUI);
}

void MapUI::LoadMap(std::string id) {
  const MapData* map = MapDataBase::Instance().GetMapData(id);
  // Past this line both the map and its progress exist. ShowMode and ShowProgress rely on that and
  // dereference them unchecked.
  if (id == m_strSelectMapID || !map || !UserMapStageManager::GetMap(id)) return;
  m_strSelectMapID = id;
  Preferences::SetText(kLastMap, id);
  Preferences::Save();

  m_labName->text = map->Name();
  ImgLoader::Show(m_texBackground, "Imgs/Maps/img_map_" + id);
  m_pobjMapInstance->object().SetName("Map_" + id);
  shineAttention->Hide();
  // Goes through all the buttons, so the one selected before is put back as well.
  for (const auto& button : m_szobjButtons) button->OnSelected(button->ID() == id);
  ShowMode(*map);
  ShowProgress();
}

bool MapUI::CurrentIsNightmare() const {
  return !m_strSelectMapID.empty() && UserMapStageManager::IsMapNightmare(m_strSelectMapID);
}

ButtonMap* MapUI::ButtonOf(const std::string& map) const {
  const auto found = std::ranges::find(m_szobjButtons, map, [](const auto& button) { return button->ID(); });
  return found == m_szobjButtons.end() ? nullptr : found->get();
}

void MapUI::ShowMode(const MapData& map) {
  const bool nightmare = CurrentIsNightmare();
  m_normalMark->Show(!nightmare && UserMapStageManager::GetMap(map.ID())->OpenStatus() == 1);
  m_nightmareMark->Show(nightmare);
  m_nightmarePanel->Show(nightmare);
  // The chip belongs to the nightmare panel, so its picture and stars are left alone when that is
  // hidden or the map hides no chip.
  if (!nightmare || !campaign::HidesChip(map)) return;
  const CardData* card = CardDataBase::Instance().GetCardForID(map.HideChip());
  m_chipStars->setStarNum(card ? card->Star() : 0, true);
  ImgLoader::Show(m_texChip, Common::GetCardHeadPath(map.HideChip()));
}

// Needs a map that LoadMap has accepted. It is also called after a battle, to bring counts and
// board up to date.
void MapUI::ShowProgress() {
  const MapData& map = *MapDataBase::Instance().GetMapData(m_strSelectMapID);
  const UserMap& progress = *UserMapStageManager::GetMap(m_strSelectMapID);
  m_labStars->text = fmt::format("{} / {}", progress.Star(), map.StarMax());
  m_labReward->text = std::to_string(campaign::DailyReward(map, progress));
  m_iconCounter->Show(progress.hasCounter());
  // Looks at all maps, not just this one, so the button can show on a map that is itself free of
  // attackers.
  m_btnClearCounter->Show(std::ranges::any_of(MapDataBase::Instance().MapArray(), IsUnderAttack));
  // Reads whether the clear button is shown, so it has to follow the line above. With 28 of 30
  // stars the side paths appear, unless that button does.
  m_sidePaths->Show(progress.Star() < map.StarMax() && !m_btnClearCounter->shown());
  m_chipMark->Show(campaign::HasFoundChip(map, progress));
  m_pobjMapInstance->Init(map, false);
}

Task<> MapUI::LoadStage(std::string id) {
  Once once(this, "stage");
  const StageData* stage = MapDataBase::Instance().GetStageData(id);
  if (!stage) co_return;
  const UserStage record = UserMapStageManager::GetStage(id);
  // Only noted here. Suggest makes the offer later, when this window is on top again.
  if (OffersFirstTopUp(*stage, record)) showFirstTopUp = true;
  co_await TalkBefore(*stage, record, "_LastDialogue");

  // A stage under attack goes straight to its battle, without a stage window.
  if (record.hasCounter()) {
    StartCounterBattle(id);
    co_return;
  }
  if (stage->isMaze() && stage->MapID() == "2")
    GuideSystem::OnEvent(GuideEvent::MazeStageUnlock, m_pobjWrapper);
  // Checked after the event above, since a guide that starts on it can pause the wrapper.
  if (m_pobjWrapper->IsPaused()) co_return;

  if (stage->isMaze()) {
    OpenWindow(&MazeUI::Init, id);
  } else if (stage->isCoopMaze()) {
    OpenWindow(&CoopMazePortalInterface::Init, id, m_strSelectMapID, true);
  } else if (StageUI* window = OpenWindow<StageUI>()) {
    // Kept so that the window can be updated after a battle and closed when the player leaves for
    // the next map.
    _stageui = window;
    window->Init(id, CurrentIsNightmare(), *m_labName->text, {this, &MapUI::SelectRewardId});
  }
}

void MapUI::OnRefresh(Navigation& navigation) {
  BoardWindow::OnRefresh(navigation);
  Suggest();
}

// What has been pressed for comes first, and so does what the last battle has brought.
Task<> MapUI::Suggest() {
  // Only after this wait is it known what is on top, so the checks below must follow it.
  co_await Until([this] { return !outcome_.running(); });
  if (!isTopWindow() || GuideSystem::InAnyGuide()) co_return;
  // Taking the flag clears it, so the offer comes once. Advice on decks gives way to it and has to
  // wait for another refresh.
  if (std::exchange(showFirstTopUp, false)) {
    if (UIWindow* offer = UISystem::CreateWindow("GUI/MainInterface/FirstAccrualRecharge"))
      offer->object().CallBelow("init");
  } else if (GuideSystem::Guide_1_5) {
    AdviseOnDecks();
  }
}

Task<> MapUI::ClearCounter() {
  if (!campaign::CheckMonthCard()) co_return;
  const Loading loading(this);
  const auto answer =
      co_await Act(this, "mapstage.php?do=ClearMonster", {}, [] { UserData::RequestUserInfo(); });
  if (!answer) co_return;
  DebugLog::Log(answer.Data().dump());
  m_btnClearCounter->Hide();
  // Coins of 500 and Exp of 20 give "CoinsExp_500_20"; a missing value counts as 0.
  BonusShow::AddBonus(fmt::format("CoinsExp_{}_{}", answer["Coins"].text("0"), answer["Exp"].text("0")));
  BonusShow::Show();
  // The monsters are already cleared by now, so a failure here concerns only the fresh stages that
  // the board needs.
  if (!co_await UserData::RequestUserStage(Asker::Player)) ask::OnLostAct(this);
}

Task<> MapUI::OnUpgradeMap() {
  if (CurrentIsNightmare()) co_return;
  if (!UserMapStageManager::MapCanUpgrade(m_strSelectMapID)) {
    GeneralMessageBoxController::Pop("HD_map_upgradeRequire");
    co_return;
  }
  // This cost is what the player agrees to. What is taken off the coins below is the amount that
  // the answer names.
  const int cost = UserMapStageManager::UpgradeMapCost(m_strSelectMapID);
  if (!co_await AgreeCancelBox::Ask("HD_map_upgradeTip", {std::to_string(cost)})) co_return;

  const Loading loading(this);
  const auto pay = [](const GameServer::Response& answer) {
    UserData::Info()->SetCoins(UserData::Info()->Coins() - answer["Coin"].integer());
  };
  if (!co_await Act(this, "mapstagehard.php?do=SetMapHardState", {{"MapStageId", m_strSelectMapID}}, pay))
    co_return;
  GeneralMessageBoxController::Pop("HD_map_upgradeSuccess");
  if (!co_await UserData::RequestUserStage(Asker::Player)) ask::OnLostAct(this);
}

void MapUI::Backward() {
  // Brings the world map up to date before this window closes and uncovers it.
  if (mapSelectorUI) mapSelectorUI->updateCurrentMapView();
  UISystem::Backward(this);
}
