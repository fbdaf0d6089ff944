#pragma once

#include <memory>

#include "features/evilwave/events/Handles.h"
#include "ui/framework/UIWindow.h"
#include "ui/kit/lists/CentredRow.h"
#include "ui/kit/widgets/Mark.h"

// One choice of a scene, from a text such as "well_Meditate_0_0_meditate&1".
class EvilWaveEventSelectButton : public Component {
 public:
  Task<> Init(std::int64_t key, std::string choice, std::int64_t cost);
  void OnClickChoice();
  CALLS(EvilWaveEventSelectButton, OnClickChoice)

  FIELD(Texture, bgTexture);
  FIELD(Label, title, consCount);
  MARK(m_cost);

 private:
  std::int64_t index = 0;
  std::string NextStep;
};

// A step that is told as a scene: somebody speaks, and the player chooses.
class EvilWaveSelectEvent : public UIWindow {
 public:
  static constexpr std::string_view kPath = "GUI/EvilWave/MapEvent/EvilWaveSelectEvent";
  void Init(const Json& block);
  void ReInitButton();  // from the current block, whose prices have changed
  void Choose(std::int64_t key, std::string_view nextStep);

  void OnLoad(Navigation& navigation) override {}
  void OnClickClose() override;
  void LoadAnew();
  CALLS(EvilWaveSelectEvent, LoadAnew)

  FIELD(CentredRow, ButtonsGrid);
  FIELD(Template, EventButton);
  FIELD(Label, RoleLabel, ExplainLabel, TitleLabel);
  FIELD(Texture, BgTexture);
  FIELD(Sprite, TitleSprite);

 private:
  void ShowChoices(const Json& step);
  Json m_SectionData;
  std::unique_ptr<EvilWaveEventHandleBase> currentEventHandle;
};
