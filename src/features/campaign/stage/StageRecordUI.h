#pragma once

#include "platform/values/Json.h"
#include "ui/framework/UIWindow.h"
#include "ui/kit/cards/StarNumManager.h"

// Another player's victory; a tap replays it.
class ButtonStageRecord : public Component {
 public:
  void Init(const Json& record, int stars);
  void OnClick();
  CALLS(ButtonStageRecord, OnClick)

  FIELD(Label, m_pobjName, m_pobjLevel);
  FIELD(StarNumManager, m_pobjStars);

 private:
  std::string m_strUrl;
};

// How other players have won the star that the player is about to fight for.
class StageRecordUI : public UIWindow {
 public:
  static constexpr std::string_view kPath = "GUI/MapStage/StageRecord";

  void OnLoad(Navigation& navigation) override { navigation.startLoading = true; }
  Task<> Init(bool nightmare, std::string stageId, int stars);
  CALLS(StageRecordUI)

  FIELD(Grid, m_pobjGrid);
  FIELD(Template, m_row);
};
