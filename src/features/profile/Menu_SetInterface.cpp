/*
 * Runs the settings window in which sound is a matter of switches: each is on if its volume is
 * above 0, and sets it to 1 or 0. The switches act at once on the shared audio and user settings.
 * Other buttons open boxes or put the rename panel inside this window, and m_objChangeName keeps
 * track of that panel for OnEscape.
 */
#include "features/profile/Menu_SetInterface.h"

#include "account/UserPassportData.h"
#include "core/AudioSystem.h"
#include "core/GameClient.h"
#include "data/player/UserData.h"
#include "data/player/UserInfo.h"
#include "data/player/UserSettings.h"
#include "features/hub/Offers.h"
#include "features/profile/ChangeNickNameInterface.h"
#include "features/profile/HeadersInterface.h"
#include "features/profile/NewMenuSetInterface.h"
#include "ui/framework/UISystem.h"
#include "ui/kit/choice/SelectGroup.h"
#include "ui/kit/common/Common.h"
#include "ui/kit/common/ImgLoader.h"

void Menu_SetInterface::OnLoad(Navigation& navigation) {
  navigation.transparent = true;
  OnUpdateUserInfo();
  // A volume of 0.3 shows as on. Opening the window does not change it here, but switching off and
  // on again makes it 1.
  m_pobjBGMOn->checked = AudioSystem::BGMVolume() > 0;
  m_pobjSFXOn->checked = AudioSystem::SFXVolume() > 0;
  m_pobjVoiceOn->checked = PosterGirlController::Volumn() > 0;
  m_pobjAutoBattleOn->checked = UserSettings::AutoBattle();
  UpdateFacebookTex();
}

void Menu_SetInterface::OnUpdateUserInfo() {
  const UserInfo& player = *UserData::Info();
  ImgLoader::Show(m_uiTexHeader, Common::GetCardHeadPath(player.Avatar(), std::to_string(player.Sex())));
}

void Menu_SetInterface::UpdateFacebookTex() {
  // The entry appears only where the client offers Facebook; its text tells whether the account is
  // bound.
  m_pobjBGBind->object().Show(GameClient::Instance().hasPlatform(GameClient::AuthPlatform::Facebook));
  m_pobjBGBind->stringID =
      UserPassportData::isBindType("facebook") ? "ui_set_facebook_bound" : "ui_set_facebook_unbound";
}

void Menu_SetInterface::OnBGMOn(bool on) {
  AudioSystem::SetBGMVolume(on ? 1 : 0);
}
void Menu_SetInterface::OnSFXOn(bool on) {
  AudioSystem::SetSFXVolume(on ? 1 : 0);
}
void Menu_SetInterface::OnPosterGirlOn(bool on) {
  PosterGirlController::SetVolumn(on ? 1 : 0);
}
void Menu_SetInterface::OnAutoBattleOn(bool on) {
  UserSettings::SetAutoBattle(on);
}
void Menu_SetInterface::OnAnimationOn(bool on) {
  UserSettings::SetEnvAnimation(on);
}

void Menu_SetInterface::OnClickChangeHeader() {
  UISystem::CreateMessageBox(HeadersInterface::kPath);
}

void Menu_SetInterface::OnClickChangeNickName() {
  auto& panel = m_objChangeNamePrefab->Create<ChangeNickNameInterface>(&object());
  // Kept so that OnEscape can tell whether the panel is open.
  m_objChangeName = &panel.object();
  // Not awaited: this method can return while the panel's request is still under way.
  panel.Init();
}

Task<> Menu_SetInterface::OnClickChangePostGirl() {
  // A copy, so that the index chosen after the waits below still points at the same entry if the
  // shared list changes meanwhile.
  const std::vector<PosterGirlController::Profile> girls = PosterGirlController::PostGirlInfo;
  if (girls.empty()) co_return;
  const Ref<SelectGroup> box = co_await UISystem::OpenBox<SelectGroup>();
  // The first entry stays selected if none has the default ID.
  int current = 0;
  for (int index = 0; index < std::ssize(girls); ++index) {
    // The index goes in as the element's value and comes back as the choice, which is then looked
    // up in girls.
    box->AddElement(girls[index].Name, index, false);
    if (girls[index].ID == PosterGirlController::DefaultID()) current = index;
  }
  box->setSelectElement(current);
  const int chosen = co_await Reply<int>([&](Callback<int> report) { box->ShowGroup(std::move(report)); });
  // The at call throws for an index outside the list.
  PosterGirlController::SetDefaultID(girls.at(chosen).ID);
}

void Menu_SetInterface::OnClickClearCache() {
  NewMenuSetInterface::ClearCache(*this);
}

void Menu_SetInterface::OnEscape() {
  // With the rename panel open, Escape removes only that panel; the window closes at the next one.
  m_objChangeName ? m_objChangeName->Destroy() : OnClickClose();
}
