#pragma once

#include "platform/values/Json.h"
#include "ui/framework/UIMessageBox.h"
#include "ui/kit/lists/ListCycle.h"

class EvilWaveEffectItem : public Component {
 public:
  void Init(const Json& effect);
  CALLS(EvilWaveEffectItem)
  FIELD(Label, title, explain);
  FIELD(Sprite, stars);
};

// What the adventures of this run do for the player.
class EvilWaveAdventureEffect : public UIMessageBox {
 public:
  static constexpr std::string_view kPath = "GUI/EvilWave/EvilWaveAdventureEffect";
  void OnEnter() override { Fill(); }
  void OnClickClose() { Confirm(); }
  CALLS(EvilWaveAdventureEffect, OnClickClose)
  FIELD(ListCycle, m_Cycle);

 private:
  Task<> Fill();
  bool entered_ = false;  // it enters again after each box that has come in front
};

// One map, with the adventures that were found there. Its place is its upper edge.
class EvilWaveAdeventureItem : public Component {
 public:
  static std::string_view FrameOf(std::int64_t pictureId);
  void Init(const Json& map);
  CALLS(EvilWaveAdeventureItem)

  SETTING(Color, exploringColor, {});
  SETTING(Color, exploredColor, {});
  FIELD(Sprite, bgSprite);
  FIELD(Label, titleLabel, useTimeLabel);
  FIELD(Grid, verticalGrid);
  FIELD(Template, m_icon);
};

// The run so far, map by map.
class EvilWaveAdventureExperience : public UIMessageBox {
 public:
  static constexpr std::string_view kPath = "GUI/EvilWave/EvilWaveAdventureExperience";
  void OnEnter() override { Fill(); }
  void OnClickClose() { Confirm(); }
  CALLS(EvilWaveAdventureExperience, OnClickClose)

  SETTING(float, ItemVerticalPadding, 12);
  FIELD(Texture, userHeadTexture);
  FIELD(Label, userNameLabel, userlevelLabel, exploredCountLabel);
  FIELD(Object, chilParentGrid);
  FIELD(Template, m_row);

 private:
  Task<> Fill();
  bool entered_ = false;  // it enters again after each box that has come in front
};
