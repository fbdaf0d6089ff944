#pragma once

#include <string>

#include "account/AccountForm.h"
#include "account/GetCodeButton.h"
#include "account/PassportAccount.h"
#include "account/login/AgreementMessagebox.h"
#include "account/login/CommonLoginPanel.h"
#include "net/GameServer.h"
#include "ui/framework/UIWindow.h"

// Where a player without a saved passport signs in and chooses a game server: a page with the ways to sign
// in, and one with the servers. Each way ends on the second page; its button enters the game.
class LoginMainMessagebox : public UIWindow {
 public:
  static constexpr std::string_view kPath = "GUI/LoginRegister/LoginMainMessagebox";
  enum BindType { Guest = 1, Named = 2 };  // whose phone is to be bound

  void OnLoad(Navigation& navigation) override;
  void OnEscape() override;
  void init();                                             // shows the first page
  void initPlugin(std::string answer, Callback<> failed);  // the channel has signed the player in
  void showSelectSever();                                  // shows the second page

  // Ways to sign in.
  Task<> OnClickTouristLogin();
  void AliyunLogin() { OnClickTouristLogin(); }
  Task<> OnSendMessage();  // the code for the phone
  Task<> OnMessageLogin();
  void OnFacebookLogin();
  Task<> OnFacebookLoginBtn();
  void FacebookPluginCallBack(const std::string& answer);
  void OnClickedAppleLoginBtn();
  void OnPhoneLogin();  // that page is shown now
  void OnPwdLogin();

  // For the page of names and passwords.
  bool MaySignIn(const std::string& identity);  // else the player is asked for what is missing
  void BindPhoneFirst(BindType type, std::string name);
  static void BindIDCardFirst(const PP::CallbackData& answer);
  static void WarnOfOddIDCard(const PP::CallbackData& answer);
  void OfferNewPassword();

  // Game servers.
  Task<> GetServerList();
  Task<> GetUsedLoginGameServers();
  void SetSelect(const GameServerItem& server);
  bool HasServer();  // else the list opens
  void showUserNickName();
  Task<> OnSelectServer();
  Task<> OnSureSever();
  void resetOnSureSever() { hasOnSureSever = false; }

  // The tick beside the terms of use. It is remembered for each identity: an account, a phone number, this
  // device, or the player's name with a channel.
  std::string checkId;  // whose tick it is
  void initAgreeMent();
  bool CheeckAgreement(const std::string& identity);
  bool CheckSavedAgree();
  void setAgreementCheckList(bool accepted) { setAgreementCheckListById(accepted, checkId); }
  void setAgreementCheckListById(bool accepted, const std::string& identity);
  void OnAgreement();
  void OnOpenAgreement();
  void OnPrivacyClause();

  // What the service may want to know first: the phone, and who the player is by law.
  void CheckBindID();
  void OnBindID();
  void HideBind_ID();
  Task<> BindID_SureBind();
  void OnAbnormalBindID();
  void HideAbnormalBind_ID();
  Task<> BindID_Abnormal_SureBind();
  Task<> BindPhone_SendMessage();
  Task<> BindPhone_SureBind();
  void BindPhone_Return();

  void Switch_Account();
  void OnClickExitGame();
  void OnClickDeleteUser();
  void OnClickUpdateTips();
  void OnAccountManage();  // a forgotten password
  void OnClickRegister();
  void OnForgotCancal();

  CALLS(LoginMainMessagebox, init, showSelectSever, OnClickTouristLogin, AliyunLogin, OnSendMessage,
        OnMessageLogin, OnFacebookLogin, OnFacebookLoginBtn, OnClickedAppleLoginBtn, OnPhoneLogin, OnPwdLogin,
        OnSelectServer, OnSureSever, resetOnSureSever, OnAgreement, OnOpenAgreement, OnPrivacyClause,
        OnBindID, HideBind_ID, BindID_SureBind, OnAbnormalBindID, HideAbnormalBind_ID,
        BindID_Abnormal_SureBind, BindPhone_SendMessage, BindPhone_SureBind, BindPhone_Return, Switch_Account,
        OnClickExitGame, OnClickDeleteUser, OnClickUpdateTips, OnAccountManage, OnClickRegister,
        OnForgotCancal)

  // What a test build of the Facebook kit stands for.
  SETTING(std::string, facebookTestUserId, {});
  SETTING(std::string, facebookTestToken, {});

  FIELD(CommonLoginPanel, commonLoginPanel);
  FIELD(TextInput, m_objPhone, m_objMessage);
  FIELDS(GetCodeButton, m_getCodes);  // one for each page that asks for a phone
  FIELD(Object, m_pobjForgotPassword);
  FIELD(Object, m_pobjFacebookLogin, m_pobjFacebookBG, m_pobjFacebookPanel, m_pobjAppleLogin);

  FIELD(Object, m_pobjSelectSeverPanel, m_pobjSelectSever, m_iconNickName);
  FIELD(Label, m_labelNowServer, m_labelNickName);
  FIELD(Object, m_pobjSwitchAccount, m_pobjExit, m_pobjDeleteUser);
  FIELD(GridAutoCenter, m_gridAccount);

  FIELD(Object, m_pobjCheckList, m_pobjAgreementSure);
  FIELD(AgreementMessagebox, m_pobjAgreementView, m_pobjAgreementView_new);

  FIELD(Object, Authentication, AbnormalIDCard, m_objBindIDPanel, m_objAbnormalBindIDPanel);
  FIELD(TextInput, m_objName, m_objID, m_objAbnormalName, m_objAbnormalID);
  FIELD(Object, BindPhonePanel);
  FIELD(TextInput, BindPhone_m_objPhone, BindPhone_m_objMessage);

 private:
  using Answer = PP::PassportAccount::Answer;

  Answer BehindLoading(Answer answer);
  void LeaveBox();  // without having signed in
  void BeginCountDown();

  bool checkPhone() const { return AccountForm::HasPhone(*m_objPhone->text); }
  bool BindPhone_checkPhone() const { return AccountForm::HasPhone(*BindPhone_m_objPhone->text); }
  Task<> AliAutoLogin();
  Task<> LoginByPhone(Answer login, std::string phone, bool autoLogin);
  void SaveLoginData(const PP::CallbackData& answer, const std::string& phone, bool autoLogin);
  void OnAppleLogin(int code, const std::string& text);

  bool MayEnter();
  Answer BindToServer();
  Task<bool> SwitchServer();
  Task<> EnterGame();

  std::string TickOwner() const;
  Task<bool> BindIDCard(std::string number, std::string legalName);

  std::string InfoPlugin;  // how the channel has signed the player in; a secret
  std::string AppleID;
  Callback<> cb;                 // for a channel's player who cannot be signed in
  bool isShowAutoLogin = false;  // guests are asked for their phone's number
  bool isAutoLogin = false;      // ... and have given it
  bool hasOnSureSever = false;   // the player is about to enter
  Json m_ServerList, m_UsedServerList;
  std::string clause;  // the last one that was read
  BindType bind_type = Guest;
  std::string UserName;  // whose phone is to be bound; empty for guests
};
