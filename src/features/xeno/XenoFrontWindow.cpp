/*
 * Shows the season and leads to its battles, decks, blessings and rankings. The page is drawn from
 * the shared data behind known(), which the service requests bring up to date, so InitPage can run
 * again after any of them. A ranked battle goes from OnClickBattleBtn through the detail window to
 * BattleStart and ends in OnBattleResult, with GoesOn checking the server's verdict after both
 * requests. Practice takes a similar path without that check and without a result window. Most
 * ways into a battle or its preparations first pass RefuseAfterSeason.
 */
#include "features/xeno/XenoFrontWindow.h"

#include "battle/Battle.h"
#include "core/DebugLog.h"
#include "features/contracts/Offers.h"
#include "features/decks/Offers.h"
#include "features/xeno/Rules.h"
#include "features/xeno/bless/XenoFrontSetBlessWindow.h"
#include "features/xeno/squad/XenoFrontBattleDetail.h"
#include "features/xeno/squad/XenoFrontReplaceSquad.h"
#include "features/xeno/standings/XenoFrontAwardPage.h"
#include "features/xeno/standings/XenoFrontBattleResult.h"
#include "features/xeno/standings/XenoFrontPlaybackWindow.h"
#include "features/xeno/standings/XenoFrontRankWindow.h"
#include "net/Ask.h"
#include "ui/framework/OnTop.h"
#include "ui/kit/boxes/GeneralBoxes.h"
#include "ui/kit/common/Common.h"
#include "ui/kit/common/ImgLoader.h"
#include "ui/kit/navigation/OpenWindow.h"
#include "ui/kit/rewards/CommonReward.h"

using namespace xeno;

namespace {

constexpr int kBattleRules = 21;

void InitAward(const rest::Awards& awards, const std::vector<Ref<Object>>& slots) {
  for (std::size_t at = 0; at < slots.size(); ++at) {
    // Slots without an award are hidden, and awards beyond the last slot are not shown.
    slots[at]->Show(at < awards.size());
    if (at < awards.size()) slots[at]->GetBelow<CommonReward>()->SetData(awards[at].UiRecord(), true);
  }
}

}  // namespace

void XenoFrontWindow::OnLoad(Navigation& navigation) {
  InitPage();
  // The page is drawn before the settlement is offered, so it is complete beneath that window.
  ImgLoader::ShowRemote(m_mainBG, season().BannerAdress());
  if (known().xenoFrontInfo.settle().NeedSettle()) OfferSettlement();
}

Task<> XenoFrontWindow::OfferSettlement() {
  co_await OnTop(this);
  if (auto* window = OpenWindow<CrystalAbyssReceiveReward>())
    window->Init(known().xenoFrontInfo.settle().Shown(), XenoFrontController::Settlement);
}

void XenoFrontWindow::LoadAnew() {
  // Both branches are cast to void because a conditional needs one type, and Refresh returns a
  // Task.
  isTopWindow() ? void(Refresh()) : void(UISystem::BackwardTo(kPath));
}

Task<> XenoFrontWindow::Refresh() {
  co_await Ask(this, Service::GetXenoFrontInfo);
  // Drawn whatever the request has brought; after a failure the page shows what is still known.
  InitPage();
  // Not waited for, as nothing in InitPage reads the blessings.
  if (!known().userBlessInfo) Service::GetBlessInfo();  // squads show them, too
}

void XenoFrontWindow::InitPage() {
  // One copy serves the whole page, so its figures belong together.
  const Showdata now = season();
  m_season->text = Common::FillByKey("XenoFront_Season", {now.SeasonNum()});
  m_textDate->text = now.StartTime() + " - " + now.EndTime();
  m_frontScore->text = std::to_string(now.AtkScore());
  m_defenseScore->text = std::to_string(now.DefScore());
  m_remainingNum->text = std::to_string(now.ResetTimes());
  m_battling->Show(now.FightStatus() == 1);
  m_blessRedPoint->Show(now.ThemeStatus() == 1);
  m_remainChallengeNum->text = fmt::format("{}: {}", Common::FillByKey("today"), now.FightTimesRemain());
  m_remainChallengeNum->color =
      now.FightTimesRemain() > 0 ? Color::Bytes(0x76, 0xff, 0xa9) : Color::Bytes(0xeb, 0x70, 0x70);
  InitSkillHtmlDesc(now.Themeids());

  InitAward(DailyPreview(now), dailyFirstWinItem);
  const TotalPreview total(now);
  InitAward(total.awards, totalScoreItem);
  // Without tiers there is no target, and the label is emptied so that no old score stays.
  m_totalScore->text =
      total.target ? Common::FillByKey("XenoFront_TotalScore", {std::to_string(*total.target)}) : "";
}

void XenoFrontWindow::InitSkillHtmlDesc(const Ids& skills) {
  html_desc->html = ThemeLinks(skills);
  html_desc->Process();
}

bool XenoFrontWindow::RefuseAfterSeason() {
  const bool over = known().xenoFrontInfo.settle().SeasonChallangeEnd();
  // The player is told here, so a caller that gets true has only to stop.
  if (over) RectConfirmBox::Show("XenoFront_EndTime", "agree");
  return over;
}

void XenoFrontWindow::OnClickBoxConfirm() {
  // Hidden before the request, so the box does not stay up while the answer is on its way.
  HidePanel();
  Refresh();
}

// What can be looked at

Task<> XenoFrontWindow::OnClickBattleRule() {
  return CommonRole::Show(kBattleRules);
}

void XenoFrontWindow::OnClickDailyFirstWinItem() {
  OpenWindow(&XenoFrontAwardPage::InitDaily);
}

void XenoFrontWindow::OnClickTotalScoreItem() {
  OpenWindow(&XenoFrontAwardPage::InitSeason);
}

Task<> XenoFrontWindow::OnClickRank() {
  co_await Ask(this, [] { return Service::GetRank(); });
  // Goes by the stored rankings and not by the answer of the request.
  if (known().xenoFrontRankDate) OpenWindow<XenoFrontRankWindow>();
}

Task<> XenoFrontWindow::OnClickPlayback() {
  const auto answer = co_await Ask(this, [] { return Service::GetBattleRecord(); });
  if (answer) OpenWindow(&XenoFrontPlaybackWindow::Init, BattleFieldReport(answer.data()));
}

// Battles

bool XenoFrontWindow::GoesOn(const XenoFrontBattleResultInfo& result) {
  // Nothing is touched when the match may go on; the caller then opens the next window itself.
  if (result.goesOn()) return true;
  // The message boxes are part of this window and would be hidden below the detail window, so the
  // way back comes first.
  if (!isTopWindow()) UISystem::BackwardTo(kPath);  // the opponent is no longer to be had
  switch (result.matchStatus()) {
    case XenoFrontBattleResultInfo::OutOfTime:
      ShowPanel(*OutTimeMessageBox);
      break;
    case XenoFrontBattleResultInfo::SquadChanged:
      ShowPanel(*CardChangeMessageBox);
      break;
    default:
      ShowPanel(*BattleErrorMessageBox);
  }
  return false;
}

Task<> XenoFrontWindow::OnClickBattleBtn() {
  // The checks that need no request come first, so a match is not asked for when the player has no
  // attempts left, the season is over or the defence squad is missing.
  if (season().FightTimesRemain() < 1)
    co_return RectConfirmBox::Show("XenoFront_challengeRemainNotEnough", "agree");
  if (RefuseAfterSeason()) co_return;
  if (!season().RoleDefDeskStatus()) co_return ShowPanel(*NoneDefCardGroupMessageBox);
  const auto answer = co_await Act(this, [] { return Service::StartMatch(); });
  // The detail window is handed BattleStart as its callback; the match is started here, the battle
  // only from there.
  if (answer && GoesOn(known().roleMatchInfo.result()))
    OpenWindow(&XenoFrontBattleDetail::InitRanked, {this, [this] { BattleStart(); }});
}

Task<> XenoFrontWindow::BattleStart() {
  const auto answer = co_await Act(this, [] { return Service::StartBattle(); });
  // The opponent is judged a second time, since he may have changed while the detail window was
  // open.
  if (!answer || !GoesOn(known().xenoFrontResult.result())) co_return;
  if (BattleGroundBase* window = battle::Open())
    window->StartXenoFrontBattle(answer, {this, [this](bool, const Json&) { OnBattleResult(); }});
}

void XenoFrontWindow::OnBattleResult() {
  // Leaves the battle and the detail window first, so the result opens directly above this one.
  UISystem::BackwardTo(kPath);
  OpenWindow<XenoFrontBattleResult>();
}

// Practice goes without a loading box, so the player may be elsewhere when an answer comes.
Task<> XenoFrontWindow::OnClickTempBattleBtn() {
  if (RefuseAfterSeason()) co_return;
  // Practice asks for another deck flag than a ranked battle does, and does not look at the
  // remaining attempts.
  if (!season().RoleDefDeskBeforeStatus()) co_return ShowPanel(*NoneDefCardGroupMessageBox);
  Once once(this, "practice match");
  const auto answer = co_await Service::StartMatchForTempBattle();
  if (answer && isTopWindow())
    OpenWindow(&XenoFrontBattleDetail::InitPractice, {this, [this] { TempBattleStart(); }});
}

Task<> XenoFrontWindow::TempBattleStart() {
  Once once(this, "practice");
  // Remembered before the wait, as the top window may be another one afterwards. The battle opens
  // only if this same window still exists and is still on top.
  const Ref<UIWindow> detail = UISystem::TopWindow();
  const auto answer = co_await Service::StartTempBattle();
  if (!answer || !detail || !detail->isTopWindow()) co_return;
  // No callback is passed, so OnBattleResult does not run after practice.
  if (BattleGroundBase* window = battle::Open()) window->StartXenoFrontBattle(answer);
}

// Preparations

Task<> XenoFrontWindow::EditDeck(bool contracts) {
  if (RefuseAfterSeason()) co_return;
  const auto answer = co_await Ask(this, "xenofront.php?do=GetCardGroup");
  if (!answer) co_return;
  // The source carries the present cards and runes and the method that saves them. Both editors
  // get the same one, so saving works alike in either.
  const DeckSource deck =
      DeckSource::Special(DeckSource::kXenoFront, DeckSource::kOrdinary, answer["UserCardIds"].text(), "",
                          answer["UserRuneIds"].text(), {this, &XenoFrontWindow::EditorCardGroupAndRefresh});
  if (contracts)
    OpenWindow(&ContractSet::Init, deck);
  else
    OpenWindow(&UICardsRunesSet::Init, true, deck);
}

// Asked for no window: this one lies below the editor, which waits. After a refusal the editor stays open
// with what the player has put together.
Task<> XenoFrontWindow::EditorCardGroupAndRefresh(std::string cards, std::string runes, Callback<> close) {
  if (co_await Act(nullptr, "xenofront.php?do=SetXenoFrontCardGroup", {{"Cards", cards}, {"Runes", runes}}))
    close();
}

void XenoFrontWindow::OnClickBlessBtn() {
  if (!RefuseAfterSeason()) OpenWindow<XenoFrontSetBlessWindow>();
}

Task<> XenoFrontWindow::OnClickUpLoadBtn() {
  if (RefuseAfterSeason()) co_return;
  // The squads are fetched first, and without an answer no window opens.
  if (!co_await Ask(this, [] { return Service::GetDefenseCardGroup(); })) co_return;
  DebugLog::Log(Services().xeno.ServerHost + "/api/roleDefCardGroupAll");
  OpenWindow<XenoFrontReplaceSquad>();
}
