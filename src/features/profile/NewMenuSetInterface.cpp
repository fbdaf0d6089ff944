#include "features/profile/NewMenuSetInterface.h"

#include "account/UserPassportData.h"
#include "core/GameClient.h"
#include "data/player/UserSettings.h"
#include "features/profile/UpdateRecordInterface.h"
#include "features/store/Offers.h"
#include "platform/files/PackageCache.h"
#include "platform/files/Preferences.h"
#include "ui/framework/UISystem.h"
#include "ui/kit/boxes/GeneralBoxes.h"

void NewMenuSetInterface::OnEscape() {
  if (m_pobjAgreementView->object().shown()) return m_pobjAgreementView->OnClose();
  OnClickClose();
}

void NewMenuSetInterface::OnClickHelp() {
  UISystem::CreateWindow("GUI/Menu_Help/Menu_Help");
}
void NewMenuSetInterface::OnClickUpdateRecords() {
  UISystem::CreateWindow(UpdateRecordInterface::kPath);
}

// All that this device has fetched and remembered goes, but for orders that are paid for, and who the device
// is: guests are known by nothing else.
Task<> NewMenuSetInterface::ClearCache(const UIWindow&) {
  if (!co_await AgreeCancelBox::Ask("Menu_confrim_cache")) co_return;
  PackageCache::Clear();
  Preferences::DeleteAll(store::kOrderKeyPrefix);
  Preferences::Save();
  UserPassportData::forgetPassports();
  UserSettings::cachedAccounts.Clear();
  GameClient::Instance().Logout();
}
