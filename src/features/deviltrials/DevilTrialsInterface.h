#pragma once

#include "platform/values/Json.h"
#include "ui/framework/UIWindow.h"
#include "ui/kit/text/StringIDLabel.h"
#include "ui/kit/widgets/Mark.h"
#include "ui/kit/widgets/SlicedProgressBar.h"

// The trials exist in two generations, which share their windows; the hub's entrance has chosen one.
namespace deviltrials {

bool IsOld();
std::string Operation(std::string_view name);
std::string Title();          // a text id
std::string_view Currency();  // the member of the answers that the shop is paid with
constexpr int kTeams = 3;

}  // namespace deviltrials

// The buff in force, or that there is none.
class DevilBuffButton : public Component {
 public:
  void setCurrentBuff(const Json& gain);
  CALLS(DevilBuffButton)
  FIELD(Texture, bg);
  FIELD(Object, nobuff);
};

// A tower of bosses, whose wounds last. The player's three teams fight one after another.
class DevilTrialsInterface : public UIWindow {
 public:
  static constexpr std::string_view kPath = "GUI/DevilTrials/DevilTrialsInterface";

  void OnLoad(Navigation& navigation) override;
  void OnRefresh(Navigation&) override;

  Json data;             // the last state; the windows above write what they have changed
  bool Changed = false;  // a team has been saved

  Task<> OnFightButton();
  Task<> onQuickBattleClick();
  Task<> OnClickBuyProp();
  void OnUpdateGroupButton();
  void OnBuffButton();
  void OnExchangeButton();
  void OnRankButton();
  void OnShopButton();
  Task<> OnRuleButton();
  void openDevilDetailInfo();
  void LoadAnew() { RefalshInterface(); }
  CALLS(DevilTrialsInterface, OnFightButton, onQuickBattleClick, OnClickBuyProp, OnUpdateGroupButton,
        OnBuffButton, OnExchangeButton, OnRankButton, OnShopButton, OnRuleButton, openDevilDetailInfo,
        LoadAnew)

  FIELD(StringIDLabel, m_title, m_layer, m_race, m_tokenName, m_currencyName);
  FIELD(Label, m_tokens, m_currency, m_endTime, m_bossName, m_bossPower);
  FIELD(SlicedProgressBar, m_bossHealth);
  FIELD(Texture, m_bossHead);
  FIELDS(Texture, m_teamHeads);
  FIELDS(StringIDLabel, m_teamNames);
  FIELD(DevilBuffButton, btn_buff);
  MARK(m_buyMedals);

 private:
  Task<> RefalshInterface();
  void ShowBoss();
  void ShowBelongings();
};
