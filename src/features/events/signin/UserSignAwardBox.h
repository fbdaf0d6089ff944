#pragma once

#include "platform/motion/DesignedTween.h"
#include "platform/values/Json.h"
#include "ui/framework/UIMessageBox.h"
#include "ui/kit/text/StringIDLabel.h"

// What one day of signing in brings.
class UserSignAwardItem : public Component {
 public:
  void Init(const std::string& type, const std::string& value);  // an unknown type leaves it empty
  void ShowFlag() { m_objFlag->object().Show(); }
  void SetAnimation();
  CALLS(UserSignAwardItem)

  FIELD(TweenScale, m_objFlag);
  FIELD(Sprite, m_objGoods);
  FIELD(Texture, m_texItem);
  FIELD(Label, m_labDay);
};

// The month's awards for signing in, and how far the player has come. There is nothing to claim.
class UserSignAwardBox : public UIMessageBox {
 public:
  static constexpr std::string_view kPath = "GUI/CommonWindows/UserSignAwardBox/UserSignAwardBoxPrefab";
  static constexpr int kDays = 20;

  void Init(const Json& rows, std::string source);
  void OnClick();
  CALLS(UserSignAwardBox, OnClick)

  std::string m_strSource;  // who has opened it: "Auto" or "Activity"
  std::vector<Ref<UserSignAwardItem>> m_objAwards;
  FIELD(Object, m_objGrid);
  FIELD(Template, m_objCommonAwardPrefab);
  FIELD(StringIDLabel, m_strlabMonth);
};
