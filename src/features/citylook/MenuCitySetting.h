#pragma once

#include "features/citylook/NewMenuData.h"
#include "platform/widgets/Widgets.h"

// A city in the list of themes.
class CityBtnPrefab : public Component {
 public:
  void InitBtn(const NewMenuData::MainCitySettingData& city);
  void SetSelected(bool selected) { m_pobjCheckBox->Show(selected); }
  void OnClickBtn() { object().CallAbove("ChangeSelect", this); }
  CALLS(CityBtnPrefab, OnClickBtn)

  NewMenuData::MainCitySettingData currCitySetting;

  FIELD(Label, m_pobjLabel);
  FIELD(Object, m_pobjCheckBox, m_pobjLock);
  SETTING(Color, m_labelLockColor, {});
  SETTING(Color, m_labelUnlockColor, {});
};

// Where the player chooses the theme of the city: a part of the settings.
class MenuCitySetting : public Component {
 public:
  void Started() override { Load(); }
  void ChangeSelect(CityBtnPrefab& city);
  void OnClickSave();
  CALLS(MenuCitySetting, ChangeSelect, OnClickSave)

  FIELD(Texture, m_texShowImage);
  FIELD(Grid, m_objUIGrid);
  FIELD(Template, m_cityBtnPrefab);
  FIELD(Object, m_messageLabel, m_FailedLabel);  // for a city that is open, and for one that is not
  FIELD(Texture, m_texProp);                     // the item that opens it

 private:
  Task<> Load();
  void Enter();

  std::string currentKey;  // the theme that would be saved
};
