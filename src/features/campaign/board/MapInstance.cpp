/*
 * Builds the board of a map, for the story as well as for seasons. Init clears the board and
 * creates a button for each stage that passes the filter, and SetUnlock then fills in the face.
 * The stage's id becomes the button's name, by which getButtonStage finds it again. A tap goes up
 * to the BoardWindow that holds the board.
 */
#include "features/campaign/board/MapInstance.h"

#include "data/player/UserData.h"
#include "data/player/UserMapStageManager.h"
#include "features/campaign/SeasonProgress.h"
#include "features/campaign/StageRules.h"
#include "features/campaign/board/BoardWindow.h"

namespace {

// The tables' Y grows downward, so it is subtracted: a stage at X 100, Y 50 stands at (-380, 270).
constexpr Vec2 kTableOrigin{-480, 320};  // the tables measure from this corner, downward

// The first match wins, so a branch keeps its own icon whatever else it is. Empty means that no
// icon is shown.
std::string_view IconOf(const StageData& stage) {
  if (stage.isBranch()) return "icon_crown_disable";
  if (stage.isBoss()) return "icon_crown";
  if (stage.isMaze()) return "icon_treasure";
  return stage.isCoopMaze() ? "icon_coop" : "";
}

}  // namespace

void ButtonStage::SetUnlock(const StageData& stage, int stars) {
  m_strStageID = stage.ID();
  object().SetName(m_strStageID);
  object().tag = stage.isMaze() ? "maze" : "";  // for the tutorial to point at
  object().SetPosition({kTableOrigin.x + static_cast<float>(stage.X()),
                        kTableOrigin.y - static_cast<float>(stage.Y()), object().position().z});
  stageGos[0]->Show(!isSeason);
  stageGos[1]->Show(isSeason);
  if (isSeason) {
    stageName->text = stage.Name();
    stageStar->sprite = fmt::format("xing{}", stars);
    return;
  }
  m_pobjIconCounter->Show(UserData::Stages()->GetStage(m_strStageID).hasCounter());
  m_pobjIconType->sprite = std::string(IconOf(stage));
  m_pobjIconType->Show(!IconOf(stage).empty());
  m_pobjName->text = stage.Name();
  mapId->text = campaign::StageNumber(stage);
  mapId->Show(stage.MapID() != campaign::kEventMap);
  m_pobjGrid->setStarNum(stars, true);
}

void ButtonStage::OnClick() {
  object().GetAbove<BoardWindow>()->LoadStage(m_strStageID);
}

void MapInstance::Init(const MapData& map, bool isSeasonMap) {
  m_pobjContent->DestroyChildren();
  const SeasonProgress& season = SeasonProgress::Instance();
  for (int rank = 0; rank < map.StageCount(); ++rank) {
    const StageData* stage = map.Get(rank);
    if (!stage || !(isSeasonMap ? season.IsStageActive(stage->ID()) : campaign::IsOnStoryBoard(*stage)))
      continue;
    const UserStage record =
        isSeasonMap ? season.GetUserStage(stage->ID()) : UserMapStageManager::GetStage(stage->ID());
    auto& button = m_prefabStage->Create<ButtonStage>(m_pobjContent);
    // Has to be set before SetUnlock, which picks the face by it.
    button.isSeason = isSeasonMap;
    button.SetUnlock(*stage, record.Star());
  }
}

ButtonStage* MapInstance::getButtonStage(std::string_view id) const {
  // Null when the stage has no button on this board.
  const Object* button = m_pobjContent->Child(id);
  return button ? button->Get<ButtonStage>() : nullptr;
}
