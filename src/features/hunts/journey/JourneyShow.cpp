/*
 * Shows one boss with its picture, cooldown and ranked players, and runs the fight against it. The
 * content comes either from the server by id or ready-made through InitMet, and both ways end in
 * SetContent, which also keeps the players and the data for the cooldown's price for later clicks.
 * After a fight with a result, a win closes the window and a loss asks for the boss again.
 */
#include "features/hunts/journey/JourneyShow.h"

#include "battle/Battle.h"
#include "data/player/EndWait.h"
#include "features/decks/Offers.h"
#include "features/hunts/HuntRules.h"
#include "features/hunts/journey/JourneyPanels.h"
#include "features/social/Offers.h"
#include "ui/framework/AskToOpen.h"
#include "ui/framework/OnTop.h"
#include "ui/kit/common/Common.h"
#include "ui/kit/common/ImgLoader.h"
#include "ui/kit/navigation/OpenWindow.h"
#include "ui/kit/rewards/ShowBonuses.h"
#include "ui/kit/rewards/TakeAwards.h"

void JourneyShow::Init(std::string id) {
  m_n32ID = std::move(id);
  RefreshJourneyInfo();
}

void JourneyShow::InitMet(const Json& boss) {
  m_n32ID = boss["UserJourneyId"].text();
  SetContent(boss);
  // No request is made on this road, so the window is reported as loaded here.
  UISystem::OnLoadOK(this);
}

Task<> JourneyShow::RefreshJourneyInfo() {
  const auto answer =
      co_await AskToOpen(this, "Journey.php?do=GetUserJourneyInfo", {{"userJourneyId", m_n32ID}});
  SetContent(answer["userJourneyInfo"]);
}

void JourneyShow::SetContent(const Json& boss) {
  // A boss without a name blanks the label; when GradedName yields nothing, the label keeps its
  // text.
  if (!boss["JourneyName"]) {
    m_labName->text = "";
  } else if (const auto name = hunts::GradedName(boss["JourneyName"].text(), boss["Grade"].integer())) {
    m_labName->text = *name;
  }
  m_labLevel->text = boss["Level"].text();
  m_state->Show(boss);
  ShowPicture(boss["JourneyBigAvatar"].text());
  m_JsClearCDT = boss["clear_cd_time"];
  m_timeCoolDown->setTime(hunts::SecondsOf(boss["CDTime"]));

  m_JsPlayers = boss["HpRankList"];
  m_objPlayers = !m_JsPlayers.empty();
  // SetPlayer changes this only for an entry that exists, so with an empty list it stays -1.
  m_n32CurPlayer = -1;
  SetPlayer(0);
}

Task<> JourneyShow::ShowPicture(std::string address) {
  if (!address.empty() && co_await ImgLoader::ShowWeb(*m_texBoss, std::move(address)))
    m_texBoss->MakePixelPerfect();
}

void JourneyShow::SetPlayer(int position) {
  const Json player = m_JsPlayers[position];
  if (!player) return;
  m_n32CurPlayer = position;
  m_labPosition->text = position == 0
                            ? Common::FillByKey("firewar_curmvp")
                            : fmt::format("{}{}: ", Common::FillByKey("firewar_currank"), position + 1);
  m_labPlayer->text = player["NickName"].text();
  m_labDamage->text = player["HP"].text();
  m_labAttacks->text = player["Round"].text();
  m_btnLeft = position > 0;
  // Positions count from 0: of 3 players, position 2 is labelled 3 and has no right button.
  m_btnRight = position + 1 < std::ssize(m_JsPlayers);
}

Task<> JourneyShow::OnFight() {
  const auto [won, result] = co_await battle::Fight(&BattleGroundBase::StartJourneyBattle, m_n32ID);
  if (!result) co_return;
  // Coins and targets are booked before the wait on the bonuses, so they count while those are
  // still showing.
  TakeAward(award::kCoins, result["Award"]["Coins"].integer());
  hunts::BookTargets(result["Award"]);
  co_await ShowBonuses(hunts::JourneyBonuses(result));
  if (won) m_state->ShowKilled();
  co_await OnTop(this);
  if (won)
    OnClickClose();
  else
    RefreshJourneyInfo();
}

Task<> JourneyShow::OnBuyTime() {
  const auto price = hunts::CoolDownPrice(m_timeCoolDown->NowTime(), m_JsClearCDT);
  // Without a price nothing is bought, and the cooldown is left as it is.
  if (price && co_await EndWait(*this, m_timeCoolDown->until(), *price, "Journey.php?do=ClearCDTime"))
    m_timeCoolDown->setTime(0);
}

void JourneyShow::OnBuyThievesTime(const GameServer::Response& answer) {
  if (answer) m_timeCoolDown->setTime(0);
}

void JourneyShow::OnAddFriend() {
  OpenWindow<friendList>();
}
void JourneyShow::OnClickCardGroup() {
  OpenWindow<UICardGroup>();
}
void JourneyShow::OnClickRules() {
  // Closing that panel calls RefreshJourneyInfo on this window.
  HuntPanel::Over<JourneyRule>(object()).Init();
}
