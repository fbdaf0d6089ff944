/*
 * Shows the volumes, the auto-battle switch and the binding row, and writes each change straight
 * back to the system that owns the value. The page keeps no copy and has no step for saving.
 * BindInformation runs at the start and can be called again to bring the row up to date. The
 * binding buttons open one box at a time, and the one for the email address first leads through
 * what it requires.
 */
#include "features/profile/MenuSystemSetting.h"

#include "account/Edition.h"
#include "account/UserPassportData.h"
#include "account/binding/UserBindingEmailBox.h"
#include "account/binding/UserBindingIDBox.h"
#include "account/binding/UserBindingPhoneBox.h"
#include "core/AudioSystem.h"
#include "core/GameClient.h"
#include "data/player/UserSettings.h"
#include "features/hub/Offers.h"
#include "ui/framework/UISystem.h"

namespace {

// Only the maker's own editions know accounts that something can be bound to.
bool HasBindings() {
  // Any one of the three conditions is enough to hide the binding row.
  return !GameClient::Instance().isChsOverseas() && !Edition::HasChannel() && !Edition::Speaks("en");
}

bool HasPhone() {
  const std::string phone = UserPassportData::Bindemailphone();
  // The number can also be the word "null", which counts as none.
  return !phone.empty() && phone != "null";
}

}  // namespace

void MenuSystemSetting::Init() {
  m_yinyueSlider->value = AudioSystem::BGMVolume();
  m_yinxiaoSlider->value = AudioSystem::SFXVolume();
  m_yuyinSlider->value = static_cast<float>(PosterGirlController::Volumn());
  m_pobjAutoBattleOn->checked = UserSettings::AutoBattle();
  BindInformation();
}

void MenuSystemSetting::BindInformation() {
  // The row goes once both the email address and the ID card are bound; the phone plays no part in
  // it.
  m_pobjBindparent->Show(HasBindings() &&
                         !(UserPassportData::hasBindEmail() && UserPassportData::isIDCardBound()));
}

void MenuSystemSetting::OnMusicVolume(float volume) {
  AudioSystem::SetBGMVolume(volume);
}
void MenuSystemSetting::OnEffectsVolume(float volume) {
  AudioSystem::SetSFXVolume(volume);
}
void MenuSystemSetting::OnVoiceVolume(float volume) {
  PosterGirlController::SetVolumn(volume);
}
void MenuSystemSetting::OnAutoBattleOn(bool on) {
  UserSettings::SetAutoBattle(on);
}

void MenuSystemSetting::OnClickBindIDRing() {
  UISystem::CreateMessageBox(UserBindingIDBox::kPath);
}
void MenuSystemSetting::OnClickBindPhoneRing() {
  UISystem::CreateMessageBox(UserBindingPhoneBox::kPath);
}
// The code for the address goes to the phone, and the service wants to know the player before.
void MenuSystemSetting::OnClickBindEmailRing() {
  // Each click opens just one box. A player with neither phone nor ID card gets the phone box,
  // after binding it the ID box on the next click, and only then the one for the address.
  if (!HasPhone()) return OnClickBindPhoneRing();
  // An abnormal ID card counts as missing here, though BindInformation takes it as bound.
  if (!UserPassportData::isIDCardBound() || UserPassportData::isAbnormalIDCard()) return OnClickBindIDRing();
  UISystem::CreateMessageBox(UserBindingEmailBox::kPath);
}
