/*
 * Lets the player pick the look of the city from the list in NewMenuData. Load refreshes that
 * data, and Enter builds the buttons and marks the current city. ChangeSelect follows the player's
 * picks, and OnClickSave stores the pick if it is unlocked. They share currentKey, the ID of the
 * marked city.
 */
#include "features/citylook/MenuCitySetting.h"

#include "net/Ask.h"
#include "ui/kit/boxes/GeneralBoxes.h"
#include "ui/kit/common/Common.h"
#include "ui/kit/common/ImgLoader.h"
#include "ui/kit/lists/FillGrid.h"

void CityBtnPrefab::InitBtn(const NewMenuData::MainCitySettingData& city) {
  currCitySetting = city;
  m_pobjLabel->text = city.Name;
  m_pobjLabel->color = city.unlocked() ? *m_labelUnlockColor : *m_labelLockColor;
  m_pobjLock->Show(!city.unlocked());
}

// What the hub has heard at the sign-in may be locked no more.
Task<> MenuCitySetting::Load() {
  co_await Ask(this, NewMenuData::GetData);
  // Enter dereferences the settings, so it may run only when they are there.
  if (NewMenuData::Instance().MainCitySettings) Enter();
}

// The player's choice is marked, else the city that the server names.
void MenuCitySetting::Enter() {
  const NewMenuData& data = NewMenuData::Instance();
  FillGrid(m_objUIGrid, m_cityBtnPrefab, *data.MainCitySettings, &CityBtnPrefab::InitBtn);
  // The server names its city by Name, not by ID, hence the lookup before the key is known.
  const auto named = std::ranges::find(*data.MainCitySettings, data.m_kanbanData["BidZhu"].text(),
                                       &NewMenuData::MainCitySettingData::Name);
  std::string preview;
  if (named != data.MainCitySettings->end()) {
    currentKey = named->ID;
    preview = named->Url;
  }
  if (NewMenuData::HasChosen()) {
    // The stored choice is an enum; its number as text is what the IDs are compared with, so 3
    // matches "3".
    currentKey = std::to_string(static_cast<int>(NewMenuData::m_mainInterfaceWeather()));
  }
  for (CityBtnPrefab* button : m_objUIGrid->object().AllBelow<CityBtnPrefab>()) {
    const bool chosen = button->currCitySetting.ID == currentKey;
    button->SetSelected(chosen);
    // Replaces the preview of the server's city. If no button matches the key, that earlier
    // preview stays.
    if (chosen) preview = button->currCitySetting.Url;
  }
  ImgLoader::ShowWeb(*m_texShowImage, preview);
}

void MenuCitySetting::ChangeSelect(CityBtnPrefab& city) {
  for (CityBtnPrefab* button : m_objUIGrid->object().AllBelow<CityBtnPrefab>()) {
    button->SetSelected(button == &city);
  }
  const auto& [id, name, url, status, item] = city.currCitySetting;
  const bool unlocked = city.currCitySetting.unlocked();
  // Set for locked cities too, so OnClickSave sees the pick and can refuse it.
  currentKey = id;
  ImgLoader::ShowWeb(*m_texShowImage, url);
  if (!unlocked && item.empty()) return;
  if (!unlocked) Common::LoadPropImg(item, m_texProp);
  m_FailedLabel->Show(!unlocked);
  m_messageLabel->Show(unlocked);
}

void MenuCitySetting::OnClickSave() {
  if (currentKey.empty()) return;
  const auto buttons = m_objUIGrid->object().AllBelow<CityBtnPrefab>();
  const auto chosen = std::ranges::find_if(
      buttons, [&](const CityBtnPrefab* button) { return button->currCitySetting.ID == currentKey; });
  // The key may match no button, as a stored choice need not be in the list. The end test comes
  // first, so such a key counts as locked.
  const bool open = chosen != buttons.end() && (*chosen)->currCitySetting.unlocked();
  if (open) NewMenuData::SetMainInterfaceWeather((*chosen)->currCitySetting.theme());
  AlphaBox::Tell(open ? "ui_MenuSaveSuccess" : "ui_MenuSaveFailed");
}
