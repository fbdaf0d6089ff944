#pragma once

#include "platform/widgets/Widgets.h"

// The first page of the settings: how loud the game is, whether battles play by themselves, and what the
// account is bound to.
class MenuSystemSetting : public Component {
 public:
  void Started() override { Init(); }
  void Init();
  void BindInformation();  // something has been bound

  void OnMusicVolume(float volume);
  void OnEffectsVolume(float volume);
  void OnVoiceVolume(float volume);
  void OnAutoBattleOn(bool on);
  void OnClickBindIDRing();
  void OnClickBindPhoneRing();
  void OnClickBindEmailRing();
  CALLS(MenuSystemSetting, BindInformation, OnMusicVolume, OnEffectsVolume, OnVoiceVolume, OnAutoBattleOn,
        OnClickBindIDRing, OnClickBindPhoneRing, OnClickBindEmailRing)

  FIELD(Slider, m_yinyueSlider, m_yinxiaoSlider, m_yuyinSlider);  // music, effects, the hub's voice
  FIELD(CheckBox, m_pobjAutoBattleOn);
  FIELD(Object, m_pobjBindparent);
};
