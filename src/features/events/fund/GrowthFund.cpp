/*
 * Draws the fund's awards by level, claims them, and follows a purchase until the server reports
 * the fund as bought. The awards live in the shared GrowthFundData: RefreshPage fetches into it
 * and then draws the window, if one is open, and the rows read the same table. Claiming one row
 * marks it in that table, while claiming all of them and buying fetch it anew. The payment
 * functions take a session and no window, so they can outlast it.
 */
#include "features/events/fund/GrowthFund.h"

#include "data/player/UserData.h"
#include "data/player/UserInfo.h"
#include "features/events/Award.h"
#include "features/events/fund/GrowthFundData.h"
#include "features/store/Offers.h"
#include "net/Ask.h"
#include "platform/look/Look.h"
#include "ui/framework/UISystem.h"
#include "ui/kit/common/Common.h"
#include "ui/kit/lists/FillGrid.h"

namespace {

constexpr const char* kClaim = "activityNewLevelAward.php?do=GetUserLevelAward";
constexpr Color lockColor = Look::Hex(0xbabfd0), unlockColor = Look::Hex(0xfeb8c7);
constexpr Color lockTextColor{1, 1, 1, 1}, unlockTextColor{0.49f, 0.156f, 0.001f, 1};

GrowthFundData& Fund() {
  return GrowthFundData::Instance();
}
int PlayerLevel() {
  return UserData::Info() ? UserData::Info()->Level() : 0;
}

// The window is looked up after the answer, because it may have been closed or opened meanwhile.
// The table is updated even when there is none, and false means only that the fetch failed.
Task<bool> RefreshPage(Session&, Asker asker) {
  if (!co_await Fund().Fetch(asker)) co_return false;
  if (GrowthFund* window = UISystem::FindWindow<GrowthFund>()) window->Draw();
  co_return true;
}

// Waits three seconds before each fetch and stops once the table says the fund is bought, so three
// attempts take at least nine seconds. A failed fetch uses up an attempt and keeps the old table.
Task<> AwaitFund(Session& player, int attempts = 3) {
  for (; attempts > 0 && !Fund().getSeniorAwardStatus(); --attempts) {
    co_await Seconds(3);
    co_await RefreshPage(player, Asker::Client);
  }
}

Task<> SendRequest(Session& player, std::string channel, GoodsData goods) {
  const auto paid = co_await StoreController::Instance().PayByPassportForGift(channel, goods);
  constexpr double kPatience = 15;  // seconds behind the loading box
  {
    const Task<> arriving = AwaitFund(player, paid.isAlipay ? 3 : 1);  // which may take longer
    const Loading loading(nullptr);
    // The loading box goes when the attempts are over or after 15 seconds, whichever comes first,
    // so slow answers cannot hold the player longer.
    co_await Until(
        [&, end = Time::Real() + kPatience] { return !arriving.running() || Time::Real() >= end; });
  }
  // If the fund is already there this ends at once, since the loop tests the status before its
  // first wait.
  if (paid.success) AwaitFund(player);  // it is late, or the answer was lost
}

}  // namespace

void GrowthFund::OnLoad(Navigation& navigation) {
  navigation.transparent = true;
  RefreshPage(Session::Current(), Asker::Player);
  FetchGoods();
}

// The sign-in has asked for them, too, and may have failed.
Task<> GrowthFund::FetchGoods() {
  StoreController& store = StoreController::Instance();
  if (!store.GrowthFunGift) co_await store.GetPassportPayChannels();
  // The goods and the table come from separate requests and in either order. Draw therefore calls
  // ShowPrice too, and it copes with either one being absent.
  ShowPrice();
}

Task<> GrowthFund::LoadAnew() {
  const Loading loading(this);
  if (!co_await RefreshPage(Session::Current(), Asker::Player)) ask::OnLostAct(nullptr);
}

void GrowthFund::Draw() {
  RefreshReceiveBtn();
  RefreshAwardList();
  FillGrid(m_gridShow, m_shown, Fund().getShowAward(),
           [](CommonReward& icon, const Json& award) { icon.Init(award); });
  const bool bought = Fund().getSeniorAwardStatus();
  text_buy->text = Common::FillByKey(bought ? "BattlePass_haveBought" : "arcade_buy");
  obj_buyBtn1->Show(!bought);
  obj_buyBtn2->Show(bought);
  ShowPrice();
}

void GrowthFund::ShowPrice() {
  const std::optional<GoodsData>& goods = StoreController::Instance().GrowthFunGift;
  if (goods) {
    const std::string currency = store::SymbolOrCode(*goods);
    price->text = (currency == "¥" ? "￥" : currency) + goods->productDefaultPrice;
  }
  // Before the purchase the button needs both the goods and the table. Afterwards it stays
  // enabled, and OnClickBuyBtn turns the click away.
  btn_buy->interactable = Fund().getSeniorAwardStatus() || (goods && Fund().GrowthFunData);
}

void GrowthFund::RefreshReceiveBtn() {
  btn_receive->interactable = Fund().CheckReceiveState(PlayerLevel()).waiting;
}

void GrowthFund::RefreshAwardList() {
  m_cycle->Refill(Fund().rows(), &GrowthFundAward::InitItem);
  // Only the first draw scrolls. Later ones follow claims and purchases, and the player should
  // keep his place.
  if (std::exchange(firstEntry, false))
    m_cycle->ScrollTo(Fund().CheckReceiveState(PlayerLevel()).jumpIndex);  // it stops at the last three rows
}

Task<> GrowthFund::Claim(int row) {
  // The server is told the level, not the row, so the row must still match the table that was
  // drawn.
  const Form form{{"level", Fund().getNormalAward()[row]["Level"].integer()}, {"receiveAll", 0}};
  const auto book = [row](const GameServer::Response& claimed) {
    Fund().MarkClaimed(row);
    rest::ShowReceived(claimed.Data());
  };
  if (!co_await Act(this, kClaim, form, book)) co_return;
  // MarkClaimed has changed the shared table, so the rows and the button can be redrawn from it
  // without another fetch.
  m_cycle->UpdateItems();
  RefreshReceiveBtn();
}

Task<> GrowthFund::OnClickReceiveBtn() {
  Once once(this, "all");
  Loading loading(this);
  // The result is not looked at. The table is fetched either way, which also shows awards that
  // were granted although the answer was lost.
  co_await Act(this, kClaim, {{"receiveAll", 1}},
               [](const auto& claimed) { rest::ShowReceived(claimed.Data()); });
  if (!co_await RefreshPage(Session::Current(), Asker::Player)) ask::OnLostAct(nullptr);
}

Task<> GrowthFund::OnClickBuyBtn() {
  // This is a copy, so the offer stays the same across the waits below even if the store replaces
  // its own.
  const std::optional<GoodsData> goods = StoreController::Instance().GrowthFunGift;
  // Before the table has come nobody knows whether it is bought.
  if (!Fund().GrowthFunData || Fund().getSeniorAwardStatus() || isBuyInterval() || !goods) co_return;
  Once once(this, "buy");
  Session& player = Session::Current();
  {
    const Loading loading(this);  // it may have arrived since
    // A failed fetch ends the purchase too, because the old table cannot rule out that the fund is
    // already paid for.
    if (!co_await RefreshPage(player, Asker::Player) || Fund().getSeniorAwardStatus()) co_return;
  }
  const std::vector<std::string> channels = store::ChannelsOf(*goods);
  // A single channel leaves nothing to choose. While purchase_ runs, isBuyInterval refuses another
  // click.
  if (channels.size() == 1) co_return void(purchase_ = SendRequest(player, channels[0], *goods));
  // The payment may end after the window has gone, hence the Ref. The wait for the fund starts
  // regardless, and only storing it in purchase_ needs the window.
  const auto finished = [window = Ref<GrowthFund>(this)](bool paid, const std::string&) {
    if (!paid) return;
    const Task<> wait = AwaitFund(Session::Current());
    if (window) window->purchase_ = wait;
  };
  purchase_ = store::OfferChannels(*this, *goods, {&player, finished});
}

void GrowthFund::OnPurchaseArrived() {
  AwaitFund(Session::Current());
}

// A level

void GrowthFundAward::InitItem(int row) {
  // A cell may be given another row later, so both looks are set every time, and index tells a
  // claim which row is shown now.
  index = row;
  const Json normal = Fund().getNormalAward()[row], senior = Fund().getSeniorAward()[row];
  object().SetName("Level_" + normal["Level"].text());
  // A claimed level has no ahead flag, so it keeps the colours of a reached one.
  const events::AwardSlot::State free = Fund().NormalState(row, PlayerLevel());
  m_text_Lv->text = normal["Level"].text() + Common::FillByKey("BattlePass_level");
  m_text_Lv->color = free.ahead ? lockTextColor : unlockTextColor;
  m_line->color = free.ahead ? lockColor : unlockColor;
  m_lvBG1->Show(!free.ahead);
  m_lvBG2->Show(free.ahead);
  m_rewardList.at(0)->Show(normal["Award"][0], free);
  // Slot 0 is the free award, so slot i shows entry i - 1 of the bought ones: slot 2 takes
  // senior["Award"][1].
  for (std::size_t i = 1; i < m_rewardList.size(); ++i)
    m_rewardList[i]->Show(senior["Award"][i - 1], Fund().SeniorState(row, PlayerLevel()));
}

void GrowthFundAward::OnClickReciveAward() {
  object().GetAbove<GrowthFund>()->Claim(index);
}
