/*
 * Fills the rules box, either from a table of text ids or with a text that the caller brings. Show
 * chooses the layer, opens the box and passes the number to init, which looks up text and title.
 * Each way of filling the box ends in SetContent.
 */
#include "ui/kit/boxes/CommonRole.h"

#include "core/LanguageSystem.h"
#include "ui/kit/boxes/LayerInFront.h"
#include "ui/kit/common/Common.h"

namespace {

// A row that names no title gets the common one.
struct Rule {
  std::string_view text, title = "HD_journey_rule";
};

// Features name them by their place, counted from 1.
constexpr Rule kRules[] = {
    {"Season_RoleTip1"},
    {"Season_RoleTip2"},
    {"Season_RoleTip3"},
    {"EvilWave_Role"},
    {"EvilWave_SelectSupportCardTips"},
    {"Pray_Rule"},
    {"CurrencyExchange_Rule"},
    {"AgeAppropriate_Tips", "AgeAppropriate_Title"},
    {"SeasonRank_Tips"},
    {"SeasonRankCardGroup_Tips"},
    {"DLC_Tips"},
    {"CrystalAbyss_MainRole"},
    {"CrystalAbyss_ShopRole"},
    {"CrystalAbyss_TianxuanBlessingsRole"},
    {"CrystalAbyss_MapUIRole"},
    {"CrystalAbyss_BattleDetailRole"},
    {"BattlePass_battlePassDetailRule"},
    {"BattlePass_buyBattlePassDetailRule"},
    {"CardAwake_Details"},
    {"XenoFront_Tip"},
    {"XenoFront_BattleTip"},
    {"XenoFront_BlessTip"},
    {"XenoFront_XenoFrontBattleDetailTip"},
    {"XenoFront_XenoFrontPlaybackTip"},
    {"ac-treasure-tower-rule", "ac-treasure-tower-rule-title"},
};
// Counted from 1 like the callers' numbers, so it means kRules[6]. It must change if that row
// moves, and a row put in anywhere but at the end renumbers the features after it.
constexpr int kCurrencyExchange = 7;

}  // namespace

Task<> CommonRole::Show(int index) {
  // Chosen before the box opens, because LayerInFront looks at the box that is on top at that
  // moment.
  const auto layer = LayerInFront(Layer_MessageBox_Low);
  (co_await UISystem::OpenBox<CommonRole>(std::string(kPath), layer))->init(index);
}

void CommonRole::init(int index) {
  // A number outside 1 to 25 leaves the labels as they are.
  if (index < 1 || index > static_cast<int>(std::size(kRules))) return;
  const Rule& rule = kRules[index - 1];
  SetContent(Common::FillByKey(rule.text), Common::FillByKey(rule.title));
  if (index != kCurrencyExchange) return;
  // A few short lines, which stand in the middle.
  float left = LanguageSystem::lang() == "en" ? -415 : -229;
  m_labRule->object().SetPosition({left, 64, 7});
  // Twice the distance from zero, 830 in English and 458 otherwise, so that a line starting at
  // `left` reaches equally far to the other side.
  m_labRule->lineWidth = -2 * left;
}

void CommonRole::init(std::string_view text) {
  // This and the next three take a finished text; only the title is looked up.
  SetContent(text, Common::FillByKey("HD_update_announcement"));
}
void CommonRole::DLCRule(std::string_view text) {
  SetContent(text, Common::FillByKey("DLC_RuleTitle"));
}
void CommonRole::CardAwakeSkillDes(std::string_view text) {
  SetContent(text, Common::FillByKey("HD_xiangqing"));
}
void CommonRole::CapsuleToy(std::string_view text) {
  SetContent(text, Common::FillByKey("HD_journey_rule"));
}

void CommonRole::SetContent(std::string_view text, std::string_view title) {
  m_labRule->text = std::string(text);
  m_labTitle->text = std::string(title);
}
