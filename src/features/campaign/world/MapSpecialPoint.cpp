/*
 * Decides which activities beside the story are open, and makes their points on the world map grey
 * or tappable. IsOpen gathers the answer from the open events and the player's data; InitState
 * draws it, and onSelect opens the window or tells the player why not. MapSeasonPoint chooses
 * between the season's chapters, the event map and being closed. InitState has to run before
 * onSelect, which relies on the state it stores.
 */
#include "features/campaign/world/MapSpecialPoint.h"

#include "data/player/OpenEvents.h"
#include "data/player/UserData.h"
#include "data/player/UserInfo.h"
#include "data/static/MapDataBase.h"
#include "data/static/SeasonData.h"
#include "features/campaign/StageRules.h"
#include "features/campaign/board/SeasonMapUI.h"
#include "features/campaign/world/WorldWindow.h"
#include "features/hub/Offers.h"
#include "features/seasons/Offers.h"
#include "ui/framework/UISystem.h"
#include "ui/kit/boxes/GeneralBoxes.h"
#include "ui/kit/common/Common.h"

using campaign::ActivityType;

namespace {

constexpr int kDungeonLevel = 30;
constexpr const char* kSeasonMapId = "2000";

// An open activity that reaches the lookup in MapSpecialPoint::onSelect needs an entry, since at()
// throws without one. The season map has none because MapSeasonPoint handles its own taps, and
// menghuilizhan leaves before the lookup.
const std::map<ActivityType, std::string_view> kWindows{
    {ActivityType::moshenshilian, "GUI/DevilTrials/DevilTrialsInterface"},
    {ActivityType::moshensinue, "GUI/DevilTrials/DevilTrialsInterface"},
    {ActivityType::moshenruqin, "GUI/BossWar/BossWar"},
    {ActivityType::xingchenyuanzheng, "GUI/StarExpedition/StarExpeditionInterface"},
    {ActivityType::ranshaozhengtu, "GUI/Journey/JourneyInterface"},
    {ActivityType::dixiacheng, "GUI/Arena/Dungeon/DungeonMain"},
    {ActivityType::mijingtansuo, "GUI/RuinExplorers/RuinExplorers"},
    {ActivityType::shenmizhita, "GUI/MysticMaze/MysticMazeUI"},
    {ActivityType::wuxianmogong, "GUI/EndlessPalace/UIEndlessPalace"},
};

}  // namespace

// Needs the player's data to be loaded, as Info() is dereferenced without a check.
bool campaign::IsOpen(ActivityType type) {
  const OpenEvents& open = OpenEvents::Instance();
  const UserInfo& player = *UserData::Info();
  const Json events = player.OriginalData()["actStatus"];
  switch (type) {
    case ActivityType::moshenshilian:
      return open.OpenMoShenShiLian;
    case ActivityType::moshensinue:
      return open.OpenMoShenSiNue;
    case ActivityType::moshenruqin:
      return player.Boss();
    case ActivityType::xingchenyuanzheng:
      // This expedition counts as closed while OpenSaijiYuanZheng is set, even if its own flag is
      // on.
      return open.OpenXingChenYuanZheng && !open.OpenSaijiYuanZheng;
    case ActivityType::ranshaozhengtu:
      return open.OpenRanShaoZhengTu;
    case ActivityType::dixiacheng:
      // Depends on the player's level instead of an event: level 29 is too low, 30 is enough.
      return player.Level() >= kDungeonLevel;
    case ActivityType::mijingtansuo:
      return open.OpenMiJingTanSuo;
    case ActivityType::shenmizhita:
      return player.OriginalData()["openMysticalMaze"].text() == "1";
    case ActivityType::wuxianmogong:
      return events["PalaceIsOpen"].text() == "1";
    case ActivityType::seasonMap:
      return events["SeasonIsOpen"].text() == "1";
    case ActivityType::menghuilizhan:
      // Unlike the flags above, which must be "1", a status other than "0" counts as open here; a
      // missing one falls back to "0".
      return events["SeasonDlcInfo"]["Status"].text("0") != "0";
  }
  // Reached by a type without a case, which therefore counts as closed.
  return false;
}

void MapSpecialPoint::Created() {
  m_picture->object().Get<Sprite>()->sprite = *emblem;
  m_pictureCopy->object().Get<Sprite>()->sprite = *emblem;
  mapName->text = Common::FillByKey(*nameId);
}

void MapSpecialPoint::InitState() {
  isOpen = campaign::IsOpen(_type);
  SetGrey(object(), !isOpen);
}

void MapSpecialPoint::onSelect() {
  const ActivityType type = _type;
  // Leaves before the check below, so the main interface is asked even when IsOpen would say no.
  if (type == ActivityType::menghuilizhan) return MainInterface::Instace->OnSeasonMap();
  // wuxianmogong goes by the state stored in InitState. The others are asked again, so one that
  // has closed since the point was drawn is refused. Only dixiacheng depends on the level, hence
  // its own message.
  if (!(type == ActivityType::wuxianmogong ? isOpen : campaign::IsOpen(type))) {
    AlphaBox::Tell(type == ActivityType::dixiacheng ? "evoLowLevelTips" : "arcade_10009");
    return;
  }
  // Both types open the same window path, so this flag tells them apart and is set before the
  // window is created.
  if (type == ActivityType::moshenshilian || type == ActivityType::moshensinue)
    OpenEvents::Instance().isOldDevil = type == ActivityType::moshenshilian;
  UISystem::CreateWindow(kWindows.at(type));
}

void MapSeasonPoint::InitState() {
  // Not simply the opposite of IsOpen: "0" or a missing value means over, "1" means open, and a
  // value such as "2" is neither. That last case leads to "SeasonFightOver" when the point is
  // closed.
  activityOver = UserData::Info()->OriginalData()["actStatus"]["SeasonIsOpen"].text("0") == "0";
  // A running season comes before the event map, which is offered only if its static data exists.
  // With neither, seasonState keeps its value.
  if (campaign::IsOpen(ActivityType::seasonMap)) {
    seasonState = State::Chapter;
  } else if (MapDataBase::Instance().GetMapData(std::string(campaign::kEventMap))) {
    seasonState = State::EventMap;
  }
  SetGrey(object(), seasonState == State::Closed);
  ShowName(seasonState != State::Closed);
  const auto& maps = SeasonData::Instance().DLC_MapStageData;
  const auto season = maps.find(kSeasonMapId);
  // Without a name in the season's data, the label keeps its present text.
  if (season != maps.end()) mapName->text = season->second["Name"].text(*mapName->text);
}

// Goes by the state from InitState and doesn't ask again; activityOver only chooses the message
// for a closed point.
void MapSeasonPoint::onSelect() {
  if (seasonState == State::Chapter) return seasons::ShowChapters(kSeasonMapId, SeasonMapUI::kSeason);
  if (seasonState == State::EventMap)
    return object().GetAbove<WorldWindow>()->openMapUI(std::string(campaign::kEventMap));
  AlphaBox::Tell(activityOver ? "SeasonActivityOver" : "SeasonFightOver");
}
