#pragma once

#include "ui/framework/UIWindow.h"
#include "ui/kit/text/StringIDLabel.h"

// The settings in short: switches in place of sliders, and the player's picture and name. No button of the
// game leads here; the testers' panel opens it.
class Menu_SetInterface : public UIWindow {
 public:
  static constexpr std::string_view kPath = "GUI/Menu_Set/Menu_Set";

  void OnLoad(Navigation& navigation) override;
  void OnRefresh(Navigation&) override { UpdateFacebookTex(); }
  void OnUpdateUserInfo();

  void OnBGMOn(bool on);
  void OnSFXOn(bool on);
  void OnPosterGirlOn(bool on);
  void OnAutoBattleOn(bool on);
  void OnAnimationOn(bool on);
  void OnClickChangeHeader();
  void OnClickChangeNickName();
  Task<> OnClickChangePostGirl();
  void OnClickClearCache();
  void OnEscape() override;
  CALLS(Menu_SetInterface, OnUpdateUserInfo, OnBGMOn, OnSFXOn, OnPosterGirlOn, OnAutoBattleOn, OnAnimationOn,
        OnClickChangeHeader, OnClickChangeNickName, OnClickChangePostGirl, OnClickClearCache)

  FIELD(Template, m_objChangeNamePrefab);
  FIELD(Texture, m_uiTexHeader);
  FIELD(CheckBox, m_pobjBGMOn, m_pobjSFXOn, m_pobjAutoBattleOn, m_pobjVoiceOn);
  FIELD(StringIDLabel, m_pobjBGBind);  // whether the account is bound to Facebook

 private:
  void UpdateFacebookTex();
  Ref<Object> m_objChangeName;  // the open panel
};
