/*
 * Gives several evil wave windows what they have in common: a strip of counters, the offer to
 * visit the shop when props are lacking, and cards built as the team would have them. The counters
 * copy the shared run into labels when created and again at each change of the map data. The shop
 * path writes a fresh prop count back into that same run.
 */
#include "features/evilwave/Parts.h"

#include "data/static/SkillData.h"
#include "features/evilwave/EvilWaveDataCenter.h"
#include "features/store/Offers.h"
#include "net/Ask.h"
#include "ui/framework/OnTop.h"
#include "ui/framework/UISystem.h"
#include "ui/kit/common/Common.h"
#include "ui/kit/items/PropConsumeBox.h"

namespace evilwave {

void Counters::Created() {
  Common::LoadPropImg(kProp, m_texProp);
  OnMapDataChanged();
}

void Counters::OnMapDataChanged() {
  TokenLabel->text = Run().Tokens.text();
  IntegralLabel->text = Run().Integral.text();
  PropNumLabel->text = Run().PropNum.text();
}

Task<> TellOfLack(const Component& window) {
  if (!co_await PropConsumeBox::Ask(Common::FillByKey("EvilWave_LackProp"),
                                    {.yes = Common::FillByKey("Palace_BuyNow")}))
    co_return;
  TreasureShopWindow::Show(TreasureShopWindow::Module::GiftPack);
  // The count is asked for after this wait, so that props bought in the shop are in it; if the
  // request fails, the old count stays.
  co_await OnTop(&window);
  if (const auto game = co_await Ask(&window, "evilWave.php?do=EnterGame"))
    Run().PropNum = game["PropNum"].integer();
}

UserCardInfo TeamCard(std::string cardId, std::string newSkill) {
  return UserCardInfo(UserCardInfo::Values{.userCardId = "0",
                                           .baseCardId = std::move(cardId),
                                           .level = kTeamLevel,
                                           .isEvolution = true,
                                           .newSkill = std::move(newSkill)});
}

std::string SkillIcon(const SkillData& skill) {
  return fmt::format("UIAtlas/CardRuneObject/icon_skill_{}", skill.SkillCategory());
}

}  // namespace evilwave
