#pragma once

#include <string>
#include <vector>

#include "account/login/PwdLogin_Login.h"
#include "platform/widgets/Widgets.h"
#include "ui/kit/widgets/GridAutoCenter.h"

// The carrier tells the phone's number: one touch, once the terms are accepted.
class OneKeyLoginPanel : public Component {
 public:
  void Init();
  void OnAgree() { Accept(true); }
  void OnDisagree() { Accept(false); }
  Task<> OnOneKeyLoginButtonClicked();
  void OnOtherLoginButtonClicked();
  CALLS(OneKeyLoginPanel, OnAgree, OnDisagree, OnOneKeyLoginButtonClicked, OnOtherLoginButtonClicked)

  FIELD(Object, m_sprAgreed, m_sprNotAgreed);

 private:
  void Accept(bool accepted);
};

// A phone number, and the code that is sent to it.
class PhoneLoginPanel : public Component {
 public:
  void UpdatePanel() { m_gridButtons->RefreshPosition(); }
  CALLS(PhoneLoginPanel)

  FIELD(Object, m_btnReturn);
  FIELD(Button, m_btnLogin);
  FIELD(GridAutoCenter, m_gridButtons);
};

enum class LoginType { Facebook, Aliyun, Phone, Password };

// The ways to sign in with the account service, each a page with its tab. The edition decides which there
// are.
class CommonLoginPanel : public Component {
 public:
  void Init();  // once
  void SetLoginTypes(std::vector<LoginType> types) { loginTypes = std::move(types); }
  bool Shows(LoginType type) const { return object().shown() && loginType == type; }
  bool Offers(LoginType type) const;

  void ShowFacebookLoginPanel() { SwitchPage(LoginType::Facebook); }
  void ShowAliyunLoginPanel();
  void ShowPhoneLoginPanel();
  void ShowPwdLoginPanel();

  void SetPhoneLoginButton(bool on);  // a code has been sent
  std::string AccountName() const;    // as it is typed

  CALLS(CommonLoginPanel, ShowFacebookLoginPanel, ShowAliyunLoginPanel, ShowPhoneLoginPanel,
        ShowPwdLoginPanel)

  FIELD(OneKeyLoginPanel, m_pageOneKey);
  FIELD(PhoneLoginPanel, m_pagePhone);
  FIELD(PwdLogin_Login, m_pagePassword);
  FIELD(Object, m_tabFacebook, m_tabPhone, m_tabPassword, m_objLine);
  FIELD(GridAutoCenter, m_gridTabs);

 private:
  void SwitchPage(LoginType type);
  void UpdatePages();

  bool IsInited = false, hasTabs_ = true;
  LoginType loginType = LoginType::Aliyun;
  std::vector<LoginType> loginTypes{LoginType::Aliyun, LoginType::Phone, LoginType::Password};
};
