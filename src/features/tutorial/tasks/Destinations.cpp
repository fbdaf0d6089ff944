/*
 * Turns a task's address or a feature's number into a window on the screen. Two tables, kTargets
 * for the tasks and kEntries for the list of features, hold a Way for each place, and Way::Take
 * checks the player's level before it runs a function or creates a window. Mazes have rules of
 * their own: GoToMaze looks at how far the player has come, OpenListedMaze at whether the static
 * data hold the maze. The level is read from UserData::Info() without a check for null, so the
 * player's data must be there first.
 */
#include "features/tutorial/tasks/Destinations.h"

#include "core/DebugLog.h"
#include "data/player/UserData.h"
#include "data/player/UserInfo.h"
#include "data/player/UserStages.h"
#include "data/static/MapDataBase.h"
#include "features/album/Offers.h"
#include "features/coopmaze/Offers.h"
#include "features/events/Offers.h"
#include "features/mazes/Offers.h"
#include "features/store/Offers.h"
#include "features/tutorial/tasks/AchieveIterface.h"
#include "net/Ask.h"
#include "platform/values/Text.h"
#include "ui/framework/UISystem.h"
#include "ui/kit/boxes/GeneralMessageBoxController.h"
#include "ui/kit/navigation/OpenWindow.h"

namespace novice {
namespace {

constexpr std::string_view kOutCity = "GUI/OutCity/OutCityUI", kDungeon = "GUI/Arena/Dungeon/DungeonMain",
                           kRankBattle = "GUI/Arena/RankBattle/RankBattle",
                           kTemple = "GUI/StrengthenRoom/Rune/RuneTowerWindowPrefab",
                           kLegion = "GUI/Society/legion/LegionTab",
                           kExchange = "GUI/StrengthenRoom/CardExchangeAll",
                           kGrowth = "GUI/CardAwake/UISelectCardWindow";
constexpr const char* kListedMaze = "13";

// A window that opens from a level on, or what is done in its place.
struct Way {
  std::string_view path = {};
  // Below this level Take shows the refusal instead. Ways that leave it at 0 give no refusal text.
  int level = 0;
  const char* refusal = "";
  void (*go)() = nullptr;

  // The level is tested before anything else, so it holds back a Way with a function as well. The
  // path counts only when there is no function.
  void Take() const {
    if (UserData::Info()->Level() < level)
      GeneralMessageBoxController::Pop(refusal);
    else if (go)
      go();
    else
      UISystem::CreateWindow(path);
  }
};

void OpenMaze(const std::string& stage) {
  OpenWindow(&MazeUI::Init, stage);
}

void OpenGiftPacks() {
  TreasureShopWindow::Show(TreasureShopWindow::Module::GiftPack);
}

void OpenTower() {
  OpenWindow(&CoopMazePortalInterface::Init, "86", "9", true);
}

// Takes the id by value, because the caller's pieces of the address are gone by the time an answer
// has been awaited.
Task<> GoToMaze(std::string id) {
  const StageData* stage = MapDataBase::Instance().GetStageData(id);
  if (!stage) co_return;
  // The stages are asked for only when they aren't loaded yet; if that fails, nothing opens.
  if (!UserData::Stages() && !co_await Ask(nullptr, UserData::RequestUserStage)) co_return;
  const std::int64_t reached = Text::Whole(UserData::Stages()->stageID()).value_or(0);
  // The stage right after the last one reached is open too: with 50 reached, "51" opens and "52"
  // gives the message. Text that is no whole number counts as 0.
  if (reached >= Text::Whole(id).value_or(0) - 1) co_return OpenMaze(id);
  GeneralMessageBoxController::Pop("NewbieTask_MazeGoToNotUnlock", std::vector{stage->Name()});
}

// Numbered from 1 on.
constexpr std::pair<std::string_view, Way> kTargets[] = {
    {"OutCity", {kOutCity}},
    {"CardGroupEditing", {"GUI/CardGroup/CardGroup"}},
    {"StoreDraw", {.go = [] { TreasureShopWindow::Show(TreasureShopWindow::Module::VIP); }}},
    {"Dungeon", {kDungeon, 30, "evoLowLevelTips"}},
    {"Maze", {.go = [] { OpenMaze("51"); }}},
    {"Achievement", {AchieveIterface::kPath}},
    {"Tower", {.go = OpenTower}},
    {"SellCard", {kExchange}},
    {"Meditation", {kTemple, 21, "openTempleByLevel"}},
    {"StrengCard", {kGrowth, 7, "openGrowthByLevel"}},
    {"EvolutionCard", {kGrowth, 7, "openGrowthByLevel"}},
    {"AddFriend", {"GUI/Society/friend/FriendListInterface"}},
    {"JoinLegion", {kLegion}},
    {"CompositionCard", {kExchange}},
    {"ClearCard", {kGrowth, 7, "openGrowthByLevel"}},
    {"Arena", {kRankBattle}},
    {"DailyTasks", {"GUI/Dailytasks/Dailytasks"}},
    {"MyBlackMarket", {.go = OpenGiftPacks}},
    {"MyPropGift", {.go = [] { OpenWindow(&AlbumInterface::OnClickWarehouse); }}},
    {"InoriDraw", {"GUI/Pray/Pray"}},
};

bool HasListedMaze() {
  const StageData* stage = MapDataBase::Instance().GetStageData(kListedMaze);
  return stage && stage->isMaze();
}

void OpenListedMaze() {
  if (HasListedMaze()) return OpenMaze(kListedMaze);
  GeneralMessageBoxController::Pop("OpenUpWasteland_MazeTips");
}

Task<> OpenExchangeRewards() {
  DebugLog::Log("OnClick News Letter");
  co_await ActiveInterface::OpenForGuide();
}

// Places in kEntries, counted from 0. They have to follow when entries are moved.
constexpr int kMazeEntry = 2, kTempleEntry = 6;
// From this level on the list shows the temple as open, while its Way still refuses until 21.
constexpr int kTempleLooksOpen = 11;
// A feature's id is its place here, and the list picks its texts and pictures by the same id, so a
// new order needs them changed too.
constexpr Way kEntries[kFeatures] = {
    {kOutCity},
    {kDungeon, 30, "dungeonLevelDown"},
    {.go = OpenListedMaze},
    {kRankBattle, 11, "openArenaByLevel"},
    {.go = OpenGiftPacks},
    {"GUI/StrengthenRoom/CardGrowth", 7, "openGrowthByLevel"},
    {kTemple, 21, "openTempleByLevel"},
    {kLegion},
    {.go = [] { OpenExchangeRewards(); }},
    {AchieveIterface::kPath},
};

}  // namespace

void GoToTask(const std::string& targetAddress) {
  for (int number = 0; const auto& [name, way] : kTargets) {
    // The number goes up once per entry, before the name is compared, so "5" and "Maze" lead to
    // the same Way. An address that matches neither goes on to the split, where "a_51" would give
    // the stage "51".
    if (targetAddress == std::to_string(++number) || targetAddress == name) return way.Take();
  }
  if (const auto parts = Text::Split(targetAddress, "_"); parts.size() > 1) GoToMaze(parts[1]);
}

bool IsFeatureOpen(int id) {
  if (id < 0 || id >= kFeatures) return false;
  // For the maze the static data decide, not the level.
  if (id == kMazeEntry) return HasListedMaze();
  return UserData::Info()->Level() >= (id == kTempleEntry ? kTempleLooksOpen : kEntries[id].level);
}

void EnterFeature(int id) {
  if (id >= 0 && id < kFeatures) kEntries[id].Take();
}

void EnterArena() {
  Way{"GUI/Arena/Arena", 11, "openArenaByLevel"}.Take();
}

}  // namespace novice
