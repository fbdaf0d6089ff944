#pragma once

#include <functional>
#include <string>
#include <string_view>
#include <vector>

#include "platform/scene/Component.h"

// The one client object. It holds the settings of this build, which assets/Main/GameClient.xml fills in,
// starts the program in its fixed order, drives each frame, and logs out.
//
// Everybody reads it, so it stands at the bottom; start-up, frame loop and logout know everybody, so those
// three are defined at the top, in app/.
class GameClient : public Component {
 public:
  enum class LoginEntry { Passport };
  enum class IAPEntry { None, Google };
  enum class AuthPlatform {
    None,
    ANDROID_OPPOSDK,
    ANDROID_QUICK,
    ANDROID_QUICK_Mi,
    ANDROID_HUAWEI,
    UCGame,
    Facebook,
    Steam,
    AppleID,
    Honor
  };
  enum class UpgradeType { StaticUpgrading, DynamicUpgrading, DoNotUpgrading };

  // Found in the scene, else made from its layout.
  static GameClient& Instance();

  // The build's settings.
  SETTING(LoginEntry, m_eLoginEntry, LoginEntry::Passport);
  SETTING(IAPEntry, m_eIapEntry, IAPEntry::None);
  SETTING(std::string, m_googleBillingKey, {});
  SETTING(AuthPlatform, m_eAuthPlatforms, AuthPlatform::None);  // whose sign-in and store this build uses
  SETTING(std::string, m_strPassPortLoginURL, {});              // the account service
  SETTING(std::string, m_strVersionCheckURL, {});
  SETTING(std::string, m_strUpdateLogURL, {});
  SETTING(std::string, m_strADTraceURL, {});  // the maker's ad-trace service, for the edition that has one
  SETTING(bool, ownDevice, false);
  SETTING(std::string, m_strGameName, {});  // identifies the edition to every service
  SETTING(std::string, m_strClientType, "wp8");
  SETTING(std::string, m_strReleaseChannel, "wp8");
  SETTING(std::string, m_strAppleId, {});
  SETTING(std::string, m_strOrigin, "WP8");
  SETTING(std::string, m_strLocale, "ZH_CN");
  SETTING(std::string, m_strLanguage, "chs");  // chs, en, ru, thai, fr or de
  SETTING(std::string, m_strGameVersion, "1.2.0");
  SETTING(std::string, m_strBuildTime, "2013-07-31 20:30:00");
  SETTING(bool, bConsole, false);
  SETTING(int, m_n32MapStageNum, 10);  // story maps that the map tables keep
  SETTING(int, targetFrameRate, 60);
  SETTING(bool, debug, false);       // the developers' panel and keys
  SETTING(bool, textBattle, false);  // with debug: the actions of a battle are only logged
  SETTING(UpgradeType, m_eUpgradeType, UpgradeType::DynamicUpgrading);
  SETTING(double, IntervalTime, 10);          // seconds between polls of the order queue
  SETTING(std::string, m_strTestPayURL, {});  // testers' servers, for the GM panel
  SETTING(std::string, m_strTestShopURL, {});
  // Web pages that the login window links: the game's two licences, the fan page, the news and the home page.
  // What has none, or "-", has no button.
  SETTING(std::vector<std::string>, m_links, {});
  SETTING(std::string, m_strAgreementURL, {});  // where the pictures of the agreements lie; ends in "/"
  SETTING(std::string, m_strVivoPackage, {});   // how Vivo's store calls its build

  // Secrets of the build: never shown, never logged.
  SETTING(std::string, m_strRequestSalt, {});   // signs the address of a request
  SETTING(std::string, m_strEncryptedKey, {});  // signs its body; empty: bodies go as they are
  SETTING(std::string, m_strChatKey, {});
  SETTING(std::string, phoneBindingPassword, {});  // the account service wants one with a phone

  std::string m_strHost;     // the game server that the player chose
  std::string UserInfo_UID;  // of a player who has yet to name the hero

  bool isPassport() const { return *m_eLoginEntry == LoginEntry::Passport; }
  bool IsGoogleBilling() const { return *m_eIapEntry == IAPEntry::Google; }
  bool hasPlatform(AuthPlatform platform) const { return *m_eAuthPlatforms == platform; }
  bool ConsoleMode() const { return bConsole; }
  bool TextBattle() const { return debug && textBattle; }
  bool isChsOverseas() const;
  bool StaticUpgrading() const { return *m_eUpgradeType == UpgradeType::StaticUpgrading; }
  bool DynamicUpgrading() const { return *m_eUpgradeType == UpgradeType::DynamicUpgrading; }
  bool DoNotUpgrading() const { return *m_eUpgradeType == UpgradeType::DoNotUpgrading; }
  int TargetFrameRate() const { return targetFrameRate; }
  void SetTargetFrameRate(int rate);
  // The device, as services know it: the same for all, unless the build says that each has its own. That one
  // is random and lies in the protected store, since guests are known by nothing else.
  std::string UDID() const;

  static std::string ResolveLocaleForLanguage(std::string_view language, std::string_view locale);
  std::string RequestLocale() const { return ResolveLocaleForLanguage(*m_strLanguage, *m_strLocale); }
  std::string Param() const;       // what every request says of this client
  std::string TableScope() const;  // each edition, locale and language has tables of its own

  // The game server's data version. While it differs from the one that the tables here were loaded with, an
  // update is due; it waits until the sign-in has made the first one.
  int HttpVersion = 0;
  int CachedHttpVersion() const;  // -1 before the first
  void SetCachedHttpVersion(int version);
  bool HasNewVersion() const { return HttpVersion != CachedHttpVersion(); }
  void CheckVersion(int version);
  void OnUpgradeFinish();

  // Runs an action in the next frame, or after some seconds of the game's time. It survives windows and
  // logout; whoever may be gone by then gives a Callback with an owner.
  static void NextTick(Callback<> action, double delay = 0);

  // Frees what nothing uses, and with `releasePackages` also the content packages that are not kept.
  static void GC(bool releasePackages);
  static double lastGC();

  void Logout();
  bool InitFinished = false;

  void Created() override;
  void Started() override;
  void Frame() override;
  void Paused(bool paused) override;
  CALLS(GameClient)

 private:
  void StartUpdate();  // opens the update box
  bool m_bUpdating = true;
  double _intervalTime = 0;
};

constexpr std::string_view NamesOf(GameClient::LoginEntry) {
  return "Passport";
}
constexpr std::string_view NamesOf(GameClient::IAPEntry) {
  return "None Google";
}
constexpr std::string_view NamesOf(GameClient::AuthPlatform) {
  return "None ANDROID_OPPOSDK ANDROID_QUICK ANDROID_QUICK_Mi ANDROID_HUAWEI UCGame Facebook Steam AppleID "
         "Honor";
}
constexpr std::string_view NamesOf(GameClient::UpgradeType) {
  return "StaticUpgrading DynamicUpgrading DoNotUpgrading";
}
