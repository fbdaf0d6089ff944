/*
 * Lists the mazes of a stage in pages and opens the hall of the one that is clicked. Init asks the
 * server for the towers, derives the number of pages and fills the grid. Turning a page only
 * changes cur_page, the buttons and the dots; Frame then slides the list towards the place that
 * list_Posx derives from it.
 */
#include "features/coopmaze/CoopMazePortalInterface.h"

#include "features/coopmaze/CoopMazeHall.h"
#include "features/coopmaze/Rules.h"
#include "platform/values/Numbers.h"
#include "platform/values/Text.h"
#include "ui/framework/AskToOpen.h"
#include "ui/kit/common/Common.h"
#include "ui/kit/common/ImgLoader.h"
#include "ui/kit/lists/FillGrid.h"
#include "ui/kit/navigation/OpenWindow.h"

namespace {
// At 1500 units a second a page of 996 slides past in about two thirds of a second.
constexpr float kPageWidth = 996, kDotGap = 25, kSlideSpeed = 30 * 50;  // units a second
const std::string kPictures = "UIAtlas/CoopMaze/";
}  // namespace

void coopmaze::Portal::Init(const Json& record, int index) {
  constexpr const char* kBackgrounds[] = {"water",       "wind",          "fire",        "earth",
                                          "julongzhita", "huanghunzhita", "xuanwozhita", "xukongzhita"};
  data = record;
  const bool locked = IsLocked(record);
  name->text = record["name"].text();
  // The backgrounds repeat after eight portals, so index 8 shows "water" again.
  ImgLoader::Show(bg, kPictures + kBackgrounds[index % std::ssize(kBackgrounds)]);
  contents->interactable = !locked;
  Lock->Show(locked);
  count->text = record[locked ? "unlock" : "remnum"].text();
  remain->stringID = locked ? "HD_REQUIREMENT" : "ui_coopmaze_remainingChance";
}

void coopmaze::Portal::OnClickItem() {
  if (!IsLocked(data)) object().GetAbove<CoopMazePortalInterface>()->OnClickPortal(data);
}

Task<> CoopMazePortalInterface::Init(std::string stage, std::string map, bool refreshPage) {
  stageId = stage;
  mapId = map;
  const auto answer = co_await AskToOpen(this, "towerdup.php?do=Show", {{"MapStageId", stageId}});
  std::vector<Json> towers;
  for (Json tower : answer["towers"])
    if (towers.size() < coopmaze::kPortalSlots) towers.push_back(tower);
  // Must be known before TurnTo, which clamps the page to it. Without refreshPage the player stays
  // on his page, or on the last one if there are now fewer.
  max_page = coopmaze::PageCount(towers.size());
  TurnTo(refreshPage ? coopmaze::PageOfMap(Text::Whole(mapId).value_or(0), max_page) : cur_page);
  // Placed at once, so that Frame has nothing to slide after loading.
  m_pobjList->SetPosition({list_Posx(), 0, 0});
  m_pobjPoint->SetPosition({kDotGap * static_cast<float>(1 - max_page), -255, 0});
  FillGrid(portals, m_portal, towers, &coopmaze::Portal::Init);
  const std::string times = coopmaze::OpenTimes(answer["openPeriod"]);
  openTimes->text = times.empty() ? "" : Common::FillByKey("coopmaze.open", {times});
}

float CoopMazePortalInterface::list_Posx() const {
  // Page 1 lies at 0 and page 3 at -1992.
  return kPageWidth * static_cast<float>(1 - cur_page);
}

void CoopMazePortalInterface::TurnTo(int page) {
  cur_page = std::clamp(page, 1, max_page);
  m_pobjLeftBtn->Show(cur_page > 1);
  m_pobjRightBtn->Show(cur_page < max_page);
  for (int i = 0; i < std::ssize(points); ++i) {
    points[i]->Show(i < max_page);
    ImgLoader::Show(points[i], kPictures + (i + 1 == cur_page ? "ui_point" : "ui_point_dark"));
  }
}

void CoopMazePortalInterface::Frame() {
  const float x = m_pobjList->position().x, step = kSlideSpeed * static_cast<float>(Time::Delta());
  // The target is clamped to one step around the present place: with a step of 30 the list moves
  // from 0 to -30 on its way to -996. Within a step the clamp yields the target itself, so the
  // exact comparison ends the slide.
  if (x != list_Posx()) m_pobjList->SetPosition({std::clamp(list_Posx(), x - step, x + step), 0, 0});
}

void CoopMazePortalInterface::OnClickPortal(const Json& record) {
  OpenWindow(&CoopMazeHall::Init, Narrow(record["id"].integer()));
}
