/*
 * Runs the explorers' window around ExplorersController, the shared state that its labels are
 * drawn from. Opening asks the server, decodes the answer into the controller and fills missions,
 * labels and themes. A fight with a result shows its bonuses and then enters anew, while bought
 * energy is booked into the controller and only the points and energy labels are redrawn. The
 * other buttons open further windows or panels.
 */
#include "features/hunts/explorers/RuinExplorers.h"

#include "battle/Battle.h"
#include "data/player/UserData.h"
#include "data/static/SkillDataBase.h"
#include "features/decks/Offers.h"
#include "features/hunts/HuntRules.h"
#include "features/hunts/explorers/ExplorersAddition.h"
#include "features/hunts/explorers/ExplorersLists.h"
#include "features/hunts/explorers/ExplorersPointExchange.h"
#include "net/Ask.h"
#include "platform/values/Text.h"
#include "ui/framework/AskToOpen.h"
#include "ui/framework/OnTop.h"
#include "ui/kit/boxes/AskWithRecharge.h"
#include "ui/kit/boxes/GeneralBoxes.h"
#include "ui/kit/boxes/WillPay.h"
#include "ui/kit/common/Common.h"
#include "ui/kit/lists/FillGrid.h"
#include "ui/kit/navigation/OpenWindow.h"
#include "ui/kit/rewards/ShowBonuses.h"
#include "ui/kit/rewards/TakeAwards.h"

// Needs a skill that exists; Enter leaves out the themes whose skill is not found.
void ExplorersThemeItem::Init(const SkillData* skill) {
  SkillID = skill->SkillId();
  m_labName->text = skill->Name();
}

void RuinExplorers::OnLoad(Navigation& navigation) {
  navigation.startLoading = true;
  Enter();
}

void RuinExplorers::OnRefresh(Navigation&) {
  ShowBelongings();
  // OnClickBattle turns the button off while a fight runs, and this turns it on again.
  m_btnBattle->interactable = true;
}

Task<> RuinExplorers::Enter() {
  const auto answer = co_await AskToShow(this, "SecretLand.php?do=Default");
  if (!answer) co_return ask::OnLostAct(nullptr);  // a mission that is won would be fought once more
  if (!answer.Data()) co_return;
  auto& land = ExplorersController::Instance();
  // Decoded first, since ShowBelongings and the date labels below read the controller, not the
  // answer.
  land.DecodeJson(answer.Data());
  m_content->Init();
  ShowBelongings();
  m_labFightEnd->text = Common::FillByKey("Misterioso_FightingEnd") + land.FightOverDate();
  m_labExchangeEnd->text = Common::FillByKey("Misterioso_ExchangeEnd") + land.OverDate();

  std::vector<const SkillData*> themes;
  for (const auto& theme : land.MissionTheme) {
    if (const SkillData* skill = SkillDataBase::Instance().GetSkillData(theme.SkillId))
      themes.push_back(skill);
  }
  FillGrid(m_gridThemes, m_theme, themes, &ExplorersThemeItem::Init);
}

void RuinExplorers::ShowBelongings() {
  const auto& land = ExplorersController::Instance();
  m_labPoints->text = land.ValidPoint();
  // The 200 is fixed in this text, not read from the controller.
  m_labEnergy->text = land.Energy() + "/200";
}

Task<> RuinExplorers::OnClickBattle() {
  const auto fight = battle::Fight(&BattleGroundBase::StartExplorersBattle, m_content->GetCurrentID());
  m_btnBattle->interactable = !fight.running();
  const auto end = co_await fight;
  if (!end.result) co_return;
  ShowBonuses(hunts::ExplorerBonuses(end.result));
  if (const Json award = end.result["Bonus"]["award"]; !award.empty()) FetchAwards(award);
  co_await OnTop(this);
  Enter();
}

Task<> RuinExplorers::OnClickBuyEnergy() {
  const auto& land = ExplorersController::Instance();
  if (land.EnergyTimes() < 1) co_return co_await AlphaBox::Tell("Explorers_BuyEnergy_Error");
  // Both closures read the price when they are called, not when they are made, so a price that
  // changes in the controller meanwhile is the one they use.
  const auto costs = [&land] { return Costs{{Text::IntOr(land.Price())}}; };
  const auto ask = [&land] { return AskWithRecharge("Explorers_BuyEnergy", {land.Price()}); };
  if (!co_await WillPay(*this, costs, ask)) co_return;
  const auto book = [](const auto& bought) {
    // Times, price and energy are stored together, as the next purchase checks the times and asks
    // with the price.
    ExplorersController::Instance().SetEnergy(bought["EnergyTimes"], bought["Price"], bought["Energy"]);
    UserData::RequestUserInfo();  // the answer does not tell what was paid
  };
  if (co_await Act(this, "SecretLand.php?do=BuyEnergy", {}, book)) ShowBelongings();
}

void RuinExplorers::OnClickShowReward() {
  OpenWindow<ExplorersAward>();
}
void RuinExplorers::OnRanking() {
  OpenWindow<ExplorersRanking>();
}
void RuinExplorers::OnPauseReward() {
  OpenWindow<ExplorersPointExchange>();
}
void RuinExplorers::OnCardGroup() {
  OpenWindow<UICardGroup>();
}
void RuinExplorers::OnStrengthAdditionClick() {
  OpenWindow(&ExplorersAddition::Init, explorers::MissionAddition::kStrength);
}
void RuinExplorers::OnScoreAdditionClick() {
  OpenWindow(&ExplorersAddition::Init, explorers::MissionAddition::kScore);
}
void RuinExplorers::OnClickSkill(const std::string& skillId) {
  // An id without a skill leaves the details closed, as their Init returns before opening.
  m_skillDetails->Init(SkillDataBase::Instance().GetSkillData(skillId));
}
