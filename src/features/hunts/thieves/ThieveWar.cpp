/*
 * Holds what the two thief windows share, and the window of a single thief. ThieveWar keeps its
 * thief in m_thief, whose id goes with its requests. SetThief stores and draws it, both for the
 * opener and for answers that come in through Show. A lost fight loads the thief again; a won one
 * marks it killed, shows the bonuses and may close the window.
 */
#include "features/hunts/thieves/ThieveWar.h"

#include "data/player/UserData.h"
#include "features/decks/Offers.h"
#include "features/hunts/HuntRules.h"
#include "features/social/Offers.h"
#include "net/Ask.h"
#include "ui/framework/OnTop.h"
#include "ui/kit/common/Common.h"
#include "ui/kit/common/ImgLoader.h"
#include "ui/kit/navigation/OpenWindow.h"
#include "ui/kit/rewards/ShowBonuses.h"
#include "ui/kit/text/Verbatim.h"

constexpr int kMystic = 1, kNamed = 3;  // all other types are elite

std::string ThiefWindow::KindOf(const Thief& thief) {
  if (thief.Type() == kMystic) return Common::FillByKey("mysticThief");
  if (thief.Type() == kNamed) return Verbatim(thief.ThievesName());
  return "[c08cf0]" + Common::FillByKey("eliteThief");
}

void ThiefWindow::OnBuyTime() {
  UserData::RequestBuyTime(UserData::ECoolTimeType::ThievesTime, m_timeCoolDown->until());
}

void ThiefWindow::OnBuyThievesTime(const GameServer::Response& answer) {
  // A failed purchase leaves the countdown as it was.
  if (answer) m_timeCoolDown->setTime(0);
}

Task<battle::End> ThiefWindow::Fight(std::string id) {
  const battle::End end = co_await battle::Fight(&BattleGroundBase::StartThiefBattle, id);
  // Booked here whether the fight was won or lost, so callers must not book the same result again.
  battle::BookAward(end.result);
  co_return end;
}

void ThieveWar::SetThief(const Thief& thief, int coolDown) {
  m_thief = thief;
  // Elite is what remains: type 2, for example, is neither 1 nor 3, so it gets the elite picture
  // and the plain title.
  const bool named = thief.Type() == kNamed, elite = !named && thief.Type() != kMystic;
  m_labAppearance->stringID = named ? "thiefTitle_3" : "thiefTitle";
  m_objTips = named;
  m_labKind->text = KindOf(thief);
  m_Text_Img->Show(!elite);
  m_Text_Img_Elite->Show(elite);
  if (named) ImgLoader::Show(m_Text_Img, Common::GetCardHeadPath(thief.ThievesAvatar(), thief.ThievesSex()));
  m_labLevel->text = "LEVEL." + thief.TypeID();
  m_state->Show(thief.OriginalData());
  m_timeCoolDown->setTime(coolDown);
}

Task<> ThieveWar::OnFight() {
  const auto [won, result] = co_await Fight(m_thief.ID());
  // Without a result there is nothing to show, so the window stays as it is.
  if (!result) co_return;
  if (!won) {
    // The reload waits until this window is on top again.
    co_await OnTop(this);
    co_return co_await LoadAnew();
  }
  m_state->ShowKilled();
  // A win whose result lacks AwardCards leaves the window open, with the thief marked as killed.
  if (!result.has("AwardCards")) co_return;
  const hunts::Bonuses bonuses = hunts::ThiefBonuses(result);
  co_await ShowBonuses(bonuses);
  co_await OnTop(this);
  // A named thief closes the window even when the bonuses are empty; another kind does so only
  // when there were some.
  if (!bonuses.empty() || m_thief.Type() == kNamed) OnClickClose();
}

Task<> ThieveWar::NetSAwardThieves() {
  Show(co_await Act(this, "arena.php?do=AwardThieves", ThisThief()));
}

Task<> ThieveWar::LoadAnew() {
  const auto told = co_await Ask(this, "arena.php?do=GetThievesInfo", ThisThief());
  Show(told);
  if (!told) ask::OnLostAct(nullptr);  // a wait that has begun can be ended only when it is shown
}

void ThieveWar::Show(const GameServer::Response& told) {
  // A failed answer, or one without ThievesInfo, leaves the present thief and countdown on the
  // screen.
  if (const Json thief = told["ThievesInfo"]; told && thief)
    SetThief(Thief(thief), hunts::SecondsOf(told["Countdown"]));
}

void ThieveWar::OnAddFriend() {
  OpenWindow<friendList>();
}
void ThieveWar::OnClickCardGroup() {
  OpenWindow<UICardGroup>();
}

void ThieveWar::OnClickClose() {
  UserData::RequestThieves();  // the hub's button depends on them
  UISystem::Backward(this);
}
