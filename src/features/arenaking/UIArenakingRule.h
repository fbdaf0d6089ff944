#pragma once

#include "features/arenaking/ModeWindow.h"
#include "platform/values/Json.h"
#include "ui/framework/UIMessageBox.h"
#include "ui/framework/UIWindow.h"
#include "ui/kit/time/TimeCountdown.h"

namespace arenaking {

// The five rules of the season, in the server's words: "GUI/Arenaking/Parts/Rules".
class Rules : public Component {
 public:
  void Show(const Json& entry);
  CALLS(Rules)
  FIELD(Label, m_labelOrder, m_labelLevel, m_labelCard, m_labelCost, m_labelRune);

 private:
  void setRules(const std::string& text, std::string_view runeIds);
};

}  // namespace arenaking

// The page before the draft: the rules, and how long it is until the fights begin.
class UIArenakingRule : public UIWindow, public arenaking::ModeWindow {
 public:
  static constexpr std::string_view kPath = "GUI/Arenaking/ArenakingRule";

  void OnLoad(Navigation&) override {}
  void SetData(const Json& entry);
  void OnCreateGroup();
  void UpdateSchedule();  // the draft is done
  CALLS(UIArenakingRule, OnCreateGroup)

  FIELD(arenaking::Rules, m_rules);
  FIELD(TimeCountdown, m_time);
  FIELD(StringIDLabel, m_labelHine1, m_labelHine2);

 private:
  void ShowStarted(bool started);

  Json m_Data;
};

// The rules again, over the draft.
class UIRulePanel : public UIMessageBox {
 public:
  static constexpr std::string_view kPath = "GUI/Arenaking/RuleMsgBox";

  void SetData(const Json& entry) { m_rules->Show(entry); }
  void OnCancelButton() { CloseThenReport(0); }
  CALLS(UIRulePanel, OnCancelButton)
  FIELD(arenaking::Rules, m_rules);
};
