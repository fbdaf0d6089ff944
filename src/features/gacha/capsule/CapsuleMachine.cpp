/*
 * Shows the capsule round and carries a draw from the button press to the shown award. SetRound
 * takes the server's answer, and ShowRound redraws the machine from round_ and selectIndex_. A
 * draw needs a chosen final award, then a confirmed price, then the request; the light spins over
 * the open slots before the win is booked. drawing_ is set from the request on and holds back
 * resets and the award's display. onSettled tells the owner when a round may have to be asked for
 * again.
 */
#include "features/gacha/capsule/CapsuleMachine.h"

#include "core/Session.h"
#include "data/player/UserData.h"
#include "data/player/UserInfo.h"
#include "data/static/CardDataBase.h"
#include "features/events/Offers.h"
#include "net/Ask.h"
#include "platform/files/Preferences.h"
#include "platform/system/Time.h"
#include "ui/framework/UISystem.h"
#include "ui/kit/boxes/CommonRole.h"
#include "ui/kit/boxes/GeneralBoxes.h"
#include "ui/kit/common/Common.h"
#include "ui/kit/items/PropConsumeBox.h"
#include "ui/kit/lists/FillGrid.h"
#include "ui/kit/rewards/AwardTypes.h"
#include "ui/kit/rewards/TakeAwards.h"

using gacha::CapsuleRound;

static std::string SkipKey() {
  return "capsuleToy" + UserData::Info()->UID();
}

// Shows an award once the light has landed on it, or the machine has been left.
static Task<> ShowWon(Session&, Json award, Ref<CapsuleMachine> machine) {
  // A machine that no longer exists also ends the wait, so the award is still shown.
  co_await Until([machine] { return !machine || !machine->drawing(); });
  rest::ShowReceived(Json::Array({award}));
}

void CapsuleToyAward::Init(const Json& award) {
  object().Show(static_cast<bool>(award));
  m_reward->Init(award);
  m_received = award["Get"].text() == "1";
  m_name->text = Common::GetAwardNameByAwardType(award["AwardType"].text("0"), award["AwardValue"].text("0"),
                                                 award["AwardNum"].text("0"));
  const std::string frame = award["Color"].text("3");
  // A "2" outranks a "1", and a text with neither falls to m_itemPop: "12" sets m_skinPop, "3"
  // sets m_itemPop.
  m_skinPop = frame.find('2') != std::string::npos;
  m_cardPop = !m_skinPop && frame.find('1') != std::string::npos;
  m_itemPop = !m_skinPop && !m_cardPop;
  object().SetScale(m_skinPop ? 0.8f : m_cardPop ? 0.9f : 0.7f);
}

void CapsuleFinalAward::Init(const Json& award, bool won) {
  const std::string type = award["AwardType"].text(), value = award["AwardValue"].text();
  const bool card = type == award::kCard, item = type == award::kItem;
  m_card->Show(card);
  m_item->object().Show(item);
  // Created once and then refilled, as Init runs at every redraw.
  if (card && !view_) view_ = CardObject::Create(CardObject::Type::Small, m_card);
  if (card) view_->Init(CardDataBase::Instance().GetCardForID(value));
  if (item) m_item->Init(award);
  m_name->text = item ? Common::GetAwardNameByAwardType(type, value, "0") : "";
  m_received = won;
}

// The round

void CapsuleMachine::SetRound(const GameServer::Response& event) {
  round_ = CapsuleRound(event.Data());
  UserData::Info()->Correct(event);
  m_bestAward->m_choose->Hide();
  if (!hasRound()) ClosePages();
  ShowRound();
}

void CapsuleMachine::ShowRound() {
  const Json event = round_.event()["AcTivityInfo"];
  m_time->text = hasRound() ? event["StartDate"].text() + "~" + event["EndDate"].text() : "";
  m_currency->text = hasRound() ? std::to_string(round_.coins) : "";
  m_consume->text = hasRound() ? std::to_string(round_.nextCoins) : "";
  m_checkMark->checked = Preferences::Text(SkipKey()) == "True";
  for (std::size_t slot = 0; slot < m_awardList.size(); ++slot)
    m_awardList[slot]->Init(round_.randomAwards()[slot]);
  m_bestAwardSelectBtn->Show(hasRound() && !round_.hasFinalAward());
  m_bestAward->Init(round_.finalAward(), round_.hasFinalAward() && round_.won(CapsuleRound::kFinal));
  FillGrid(m_selectAwardList, m_place, round_.finalAwards(),
           [this](CapsuleFinalAward& place, const Json& award, int index) {
             place.Init(award, award["Get"].text() == "1");
             place.m_check = index == selectIndex_;
           });
  m_confirmAward->interactable = selectIndex_ >= 0;
}

Task<> CapsuleMachine::OnClickResetAward() {
  if (!hasRound()) co_return onSettled(true);
  if (drawing_) co_return;
  // A reset is free once the final award has been won.
  const std::string price = round_.won(CapsuleRound::kFinal) ? "0" : round_.event()["ResetConsume"].text();
  if (!co_await PropConsumeBox::Ask(Common::FillByKey("CapsuleToy_CapsuleToy", {price}), {.prop = "00"}))
    co_return;
  co_await Act(this, "gachapon.php?do=Reset", {}, [] { UserData::RequestUserInfo(); });
  selectIndex_ = -1;
  // Reported whatever the answer was, so that the owner can ask for the round afresh.
  onSettled(true);
}

// The final award

void CapsuleFinalAward::OnClickChoose() {
  if (!m_received) object().GetAbove<CapsuleMachine>()->SelectAward(static_cast<int>(object().index()));
}

void CapsuleMachine::SelectAward(int place) {
  selectIndex_ = place;
  ShowRound();
}

Task<> CapsuleMachine::OnClickSelectAwardConfirm() {
  if (selectIndex_ < 0) co_return;
  // Places count from 0 and the server's ids from 1: place 2 is sent as 3.
  const auto answer = co_await Act(this, "gachapon.php?do=SelectFinalAward", {{"FinalId", selectIndex_ + 1}});
  if (answer.NetError()) ClosePages();
  // Without an id the round and the selection stay as they are.
  if (!answer["AwardId"]) co_return;
  round_.ChooseFinalAward(answer["AwardId"].integer());
  selectIndex_ = -1;
  ClosePages();
  ShowRound();
}

// Drawing

void CapsuleMachine::OnClickLottery() {
  if (!hasRound()) return onSettled(true);
  // A draw cannot go on without a final award, so the press opens the page to choose one.
  if (!round_.hasFinalAward()) return OnClickSelectAwardPage();
  m_exchangeTip2->text = Common::FillByKey("CapsuleToy_ExchangeTip2", {std::to_string(round_.nextStones)});
  m_exchangeTip3->text = Common::FillByKey("CapsuleToy_ExchangeTip3", {std::to_string(round_.nextCoins)});
  OpenPage(*m_exchangeTipPage);
}

Task<> CapsuleMachine::OnClickExchangeTipPageConfirm() {
  ClosePages();
  if (UserData::Info()->InoriStone() < round_.nextStones)
    co_return RectConfirmBox::Show("BattlePass_diamondShortage", "appUpdate_ok");
  // Keeps a copy of the round as it was before the draw, and a Ref, so it does not depend on the
  // machine still being there.
  const auto book = [round = round_, machine = Ref<CapsuleMachine>(this)](const auto& draw) {
    // The max keeps a negative price from adding stones.
    TakeAward(award::kInoriStones, -std::max<std::int64_t>(round.nextStones, 0));
    if (const Json award = round.AwardOf(draw.Data()))
      ShowWon(Session::Current(), award, machine);
    else
      FetchAwards();
  };
  // Set before the request, so that ShowWon waits for the light and a reset is ignored meanwhile.
  drawing_ = true;
  m_lottery->interactable = false;
  const auto answer = co_await Act(this, "gachapon.php?do=RandUserAward", {}, book);
  if (answer.Data()) {
    if (round_.nextStones > 0) onStonesPaid();
    // Taken before Book records the win, so the slot just won is still among them. With a single
    // slot left there is nothing to jump between, and PlanSpin needs two.
    const std::vector<int> open = round_.OpenSlots();
    if (!m_checkMark->checked && open.size() > 1) co_await Spin(open, CapsuleRound::SlotOf(answer.Data()));
    // Booking and redrawing any earlier would give the result away during the spin.
    round_.Book(answer.Data());
    ShowRound();
  }
  // Cleared before onSettled, because CapsuleToy puts off a reload while drawing() is true.
  drawing_ = false;
  m_lottery->interactable = true;
  onSettled(answer && answer["CurRoundOver"].text() == "1");
}

Task<> CapsuleMachine::Spin(std::vector<int> open, int landing) {
  for (const gacha::SpinStep& step : gacha::PlanSpin(open, duration))
    co_await Light(step.light, step.seconds);
  // The planned jumps are random; this last second on the drawn slot shows the result.
  co_await Light(landing, 1);
}

Task<> CapsuleMachine::Light(int slot, double seconds) {
  // A slot out of range, such as the -1 of the first step, lights nothing but still takes its
  // time.
  Object* light = slot >= 0 && slot < std::ssize(checkboxList) ? checkboxList[slot].get() : nullptr;
  if (light) light->Show();
  const double end = Time::Now() + seconds;
  co_await Until([&] { return unwatched || Time::Now() >= end; });
  if (light) light->Hide();
}

// The other buttons

void CapsuleMachine::OpenPage(Object& page) {
  page.Show();
  object().GetAbove<UIWindow>()->closesPanel = {this, &CapsuleMachine::ClosePages};
}

void CapsuleMachine::ClosePages() {
  m_selectAwardPage->Hide();
  m_exchangeTipPage->Hide();
  object().GetAbove<UIWindow>()->closesPanel = {};
}

void CapsuleMachine::OnClickCheck(bool skip) {
  Preferences::SetText(SkipKey(), skip ? "True" : "False");
}

void CapsuleMachine::OnClickExchenge() {
  if (UIWindow* store = UISystem::CreateWindow("GUI/ExchangeStore/ExchangeStore"))
    store->object().Call("SetFromCapsuleToy");
}

Task<> CapsuleMachine::OnClickRule() {
  auto box = co_await UISystem::OpenBox<CommonRole>();
  box->CapsuleToy(round_.event()["AcTivityInfo"]["Desc"].text());
}
