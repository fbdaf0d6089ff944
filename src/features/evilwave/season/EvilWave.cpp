/*
 * The hub of the mode loads the season, shows dates and stock, and sends the player into a run or
 * on with one. Server answers go into entry_, whose start() and purchase() make the decisions that
 * the handlers here act on. The item count lives in the shared Run(), so other windows can change
 * it, and ShowStock redraws it together with the tickets. upToDate_ tells whether entry_ can be
 * relied on: it is cleared before each repeat request and set again by ShowEntry.
 */
#include "features/evilwave/season/EvilWave.h"

#include "data/player/UserData.h"
#include "data/player/UserInfo.h"
#include "features/evilwave/EvilWaveDataCenter.h"
#include "features/evilwave/Parts.h"
#include "features/evilwave/map/EvilWaveMap.h"
#include "features/evilwave/season/EntryBoxes.h"
#include "features/evilwave/season/EvilWaveRank.h"
#include "features/evilwave/season/EvilWaveStore.h"
#include "features/evilwave/team/TeamRecruitment.h"
#include "net/Ask.h"
#include "platform/values/Text.h"
#include "ui/framework/AskToOpen.h"
#include "ui/kit/boxes/CommonRole.h"
#include "ui/kit/boxes/GeneralBoxes.h"
#include "ui/kit/common/Common.h"
#include "ui/kit/common/ImgLoader.h"
#include "ui/kit/items/PropConsumeBox.h"
#include "ui/kit/navigation/OpenWindow.h"

using evilwave::Entry;
using evilwave::Run;

static constexpr const char* kEnter = "evilWave.php?do=EnterGame";

// Goes back to the hub's window and refreshes it. If the window found there is not the hub,
// nothing is requested.
void EvilWave::Return() {
  if (auto* hub = dynamic_cast<EvilWave*>(UISystem::BackwardTo(kPath))) hub->RequestData();
}

Task<bool> EvilWave::EndRun(const Component* asker) {
  if (!co_await Act(asker, "evilWave.php?do=Reset")) co_return false;
  Return();
  co_return true;
}

Task<> EvilWave::OfferReset(const Component* asker) {
  // The question may outlast the window that asked it. This reference is tested after the wait,
  // before the asker is used again.
  const Ref<const Component> window = asker;
  if (co_await PropConsumeBox::Ask(Common::FillByKey("EvilWave_Reset_Confim")) && window) EndRun(asker);
}

void EvilWave::OnLoad(Navigation& navigation) {
  navigation.startLoading = true;
  Open();
}

// All prices are the season's, so there is no entering without them.
Task<> EvilWave::Open() {
  ShowEntry(co_await AskToOpen(this, kEnter));
  // Runs after ShowEntry, so the maximum and the prices are filled in a second step.
  const auto season = co_await AskToOpen(this, "evilWave.php?do=GetEvilWaveCfg");
  entry_.Configure(season.Data());
  evilwave::Centre().Configure(season.Data());
  m_labMaxNum->text = entry_.maxTicket;
  Common::LoadPropImg(entry_.PropId, m_texProp);
  // Without an address the background stays as it is.
  if (const std::string url = season["Url"].text(); !url.empty()) ImgLoader::ShowWeb(*m_texBackground, url);
}

Task<> EvilWave::RequestData() {
  // Cleared before the wait, so a failed request leaves it false and the next press asks again.
  upToDate_ = false;
  if (const auto game = co_await Ask(this, kEnter)) ShowEntry(game);
}

Task<> EvilWave::OnPurchaseArrived() {
  // Only the item count is taken over; entry_ and upToDate_ stay as they were.
  if (const auto game = co_await GameServer::Request(kEnter)) Run().PropNum = game["PropNum"].integer();
}

void EvilWave::ShowEntry(const GameServer::Response& game) {
  upToDate_ = true;
  entry_.Enter(game.Data());
  Run().PropNum = game["PropNum"].integer();
  m_labStartDate->text = game["StartDate"].text() + "-" + game["OverDate"].text();
  m_labFightDate->text = game["StartDate"].text() + "-" + game["FightOverDate"].text();
  StartButtonObj = !entry_.underWay();
  ContinueButtonObj = entry_.underWay();
  // Differs from underWay(): with userStatus "4" the start button shows and a reset is still
  // possible.
  m_btnReset->interactable = entry_.userStatus != "1";
  ShowStock();
}

void EvilWave::ShowStock() {
  m_labCurrentNum->text = fmt::format("{}/", entry_.i_UserTicket);
  m_labPropNum->text = Run().PropNum.text();
}

Task<> EvilWave::OnOpenEvilWave() {
  if (!upToDate_) co_await RequestData();
  // Still false means that the request failed, and nothing may be started from old state.
  if (!upToDate_) co_return;
  switch (entry_.start()) {
    case Entry::Start::FightsOver:
      AlphaBox::Tell("EvilWave_FightTimeOverTips");
      break;
    case Entry::Start::Guide:
      (co_await UISystem::OpenBox<EvilWaveGuide>())->init(entry_.GuideDate);
      break;
    case Entry::Start::FreeRun:
      BeginRun(true);
      break;
    case Entry::Start::PaidRun:
      BeginRun(false);
      break;
    case Entry::Start::Recruitment:
      OpenWindow<TeamRecruitment>();
      break;
    case Entry::Start::Map:
      OpenWindow<EvilWaveMap>();
      break;
    case Entry::Start::NoTicket:
      AlphaBox::Tell("StarExpeditionNotIntilize3");
      break;
    case Entry::Start::Nothing:
      break;
  }
}

// Opens the boost box, waits for the choice, then has the recruitment begin. Each early return
// comes before the ticket is taken off, so declining or lacking items costs nothing here. If the
// extra choice costs 20 and the stronger pool 30, taking both needs 50 items, and a player with 40
// is told of the lack.
Task<> EvilWave::BeginRun(bool free) {
  auto box = co_await UISystem::OpenBox<EvilWaveBuyOption>();
  const auto boosts = co_await Reply<evilwave::Boosts>(
      [&](Callback<evilwave::Boosts> chosen) { box->Init(free, entry_, std::move(chosen)); });
  const std::int64_t cost = free ? 0 : entry_.CostOf(boosts);
  if (!free && boosts.any()) {
    if (Run().PropNum < cost) co_return co_await evilwave::TellOfLack(*this);
    const std::string question = Common::FillByKey("EvilWave_BuyGemTip", {std::to_string(cost)});
    if (!co_await PropConsumeBox::Ask(question, {.prop = entry_.PropId})) co_return;
  }
  TeamRecruitment::Init(boosts);
  // Lowers the local count at once, so ShowStock shows it without a new request.
  if (!free) --entry_.i_UserTicket;
  ShowStock();
}

Task<> EvilWave::OnClickAddCnt() {
  if (entry_.enableByCount() < 1) co_return co_await AlphaBox::Tell("EvilWaveBuyTicketsMaxNumber");
  // Fixed for the whole purchase, so that the text, the check and the charge all use one currency.
  const bool cash = entry_.paysCash();
  auto box = co_await UISystem::OpenBox<AgreeCancelRechargeBox>();
  box->Init(cash ? "EvilWaveBuyTickets1" : "EvilWaveBuyTickets2",
            {entry_.buyprice, std::to_string(entry_.enableByCount())});
  box->m_pobjIcon->Show();
  box->m_pobjRebate->Show(cash);
  ImgLoader::Show(box->m_pobjIcon, cash ? "UIAtlas/EvilWave/icon_ticket" : "Imgs/props/ICON" + entry_.PropId);
  if (co_await box->Result() != 1) co_return;

  // Checked again after the wait, because stock and means may have changed while the box was open.
  switch (entry_.purchase(cash ? UserData::Info()->Cash() : std::int64_t{Run().PropNum})) {
    case Entry::Purchase::NoneLeft:
      co_return co_await AlphaBox::Tell("EvilWaveBuyTicketsMaxNumber");
    case Entry::Purchase::Full:
      co_return co_await AlphaBox::Tell("EvilWaveTicketsMaxNumber");
    case Entry::Purchase::TooDear:
      co_return co_await evilwave::TellOfLack(*this);
    case Entry::Purchase::Possible:
      break;
  }
  const std::int64_t price = Text::Whole(entry_.buyprice).value_or(0);
  // The lambda holds copies of currency and price, so a later change to entry_ cannot alter what
  // is charged.
  const auto answer = co_await Act(this, "evilWave.php?do=BuyTicket", {}, [cash, price] {
    if (cash)
      UserData::Info()->Gain("Cash", -price);
    else
      Run().PropNum -= price;
  });
  // On failure no ticket is added and the old price stays.
  if (!answer) co_return;
  entry_.Bought(answer.Data());
  ShowStock();
}

void EvilWave::OnClickReset() {
  OfferReset(this);
}

void EvilWave::OnClickRank() {
  OpenWindow<EvilWaveRank>();
}

void EvilWave::OnClickStore() {
  OpenWindow<EvilWaveStore>();
}

void EvilWave::OnClickRule() {
  CommonRole::Show(4);
}
