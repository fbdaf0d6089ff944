#pragma once

#include "net/GameServer.h"
#include "ui/framework/UIWindow.h"
#include "ui/kit/effects/Effect.h"

// The window in which a player signs in, from the logo to the hub. Whatever fails on the way, it is ready for
// another touch then.
class LoginRegisterUI : public UIWindow {
 public:
  static constexpr std::string_view kPath = "GUI/LoginRegister/LoginRegister";

  void OnLoad(Navigation& navigation) override;
  void OnRefresh(Navigation& navigation) override;
  void OnClick();
  void PluginLoginCallBack(const std::string& answer);         // the channel knows the player
  void PluginLoginError();                                     // ... who could not be signed in
  void OnLoginGameServer(const GameServer::Response& answer);  // goes on into the game, if it can
  void OnSetNicknameFinished() { UpdateAndEnterMainInterface(); }
  void LoadAnew() { LoginWithPassport(); }
  Task<> ClickAgeAppropriate();

  void OnClickWen() { OpenLink(0); }
  void OnClickGame() { OpenLink(1); }
  void OnClickTip() { OpenLink(2); }
  void OnFacebookClickTip() { OpenLink(3); }
  void OnClickHomePage() { OpenLink(4); }
  CALLS(LoginRegisterUI, OnClick, OnSetNicknameFinished, LoadAnew, ClickAgeAppropriate, OnClickTip,
        OnFacebookClickTip, OnClickHomePage, OnClickWen, OnClickGame)

  FIELDS(TweenAlpha, logo);  // the Chinese and the English one
  FIELDS(Object, tips);      // what stands around them, in the same order
  FIELDS(Object, m_links);   // their buttons that open a web page, as the build lists them
  FIELD(Texture, m_mainBG);  // a banner from the web, in front of the scenery
  FIELD(Label, label_version);
  FIELD(Object, label_hint, login_bg);  // what invites to touch, and what lies behind it
  FIELD(Effect, effect_entergame);
  FIELD(TweenScale, m_scenery);  // comes nearer meanwhile
  FIELD(Widget, sprite_whitecover);

 private:
  class Entering;
  Task<> ShowBanner();
  Task<> Prepare();
  Task<bool> HasConsent();
  Task<> ShowLogo();
  void LoginThroughChannel();
  Task<> LoginWithPassport();
  Task<> UpdateAndEnterMainInterface();
  Task<bool> MayPlay();
  void Invite(bool shown);
  void OpenLink(std::size_t number) const;

  bool outdated = false;  // this version may not play
  bool prepared = false;  // this version may play
  int enteringGame = 0;   // logins that are under way: touches do nothing meanwhile
  static inline std::string bannerUrl;
};
