#pragma once

#include "data/static/MapData.h"
#include "platform/widgets/Widgets.h"
#include "ui/kit/cards/StarNumManager.h"

// A stage on a board. It has one face for the story, and one for seasons.
class ButtonStage : public Component {
 public:
  void SetUnlock(const StageData& stage, int stars);
  Object& GetBgTransform() const { return *stageGos[isSeason]->Child("bg"); }
  void OnClick();
  CALLS(ButtonStage, OnClick)

  bool isSeason = false;
  std::string m_strStageID;

  FIELDS(Object, stageGos);  // the two faces
  FIELD(Label, m_pobjName, mapId);
  FIELD(StarNumManager, m_pobjGrid);
  FIELD(Sprite, m_pobjIconType, m_pobjIconCounter);
  FIELD(Label, stageName);
  FIELD(Sprite, stageStar);
};

// The board of a map: a button for each stage that is open to the player.
class MapInstance : public Component {
 public:
  void Init(const MapData& map, bool isSeasonMap);  // again whenever the player has come further
  ButtonStage* getButtonStage(std::string_view id) const;
  CALLS(MapInstance)

  FIELD(Object, m_pobjContent);
  FIELD(Template, m_prefabStage);
};
