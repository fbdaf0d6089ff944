/*
 * Runs the shop window: it loads the goods, opens a counter and a pay channel, and builds the
 * rows. OnLoad starts several requests that may finish in any order, and hasGetAllPPData holds
 * back the paid counters until the shop lists are in. Control then runs one way: Choose sets the
 * counter, ShowChannels fills the bar, SelectChannel marks a button and ShowGoods rebuilds the
 * rows. When there is nothing to show yet, the timer kRetry starts again from ShowChannels. Paid
 * goods are handed to m_detail, which reports back through the callbacks set in OnLoad.
 */
#include "features/store/shops/UIStoreNew.h"

#include "account/Edition.h"
#include "data/player/UserData.h"
#include "data/player/UserInfo.h"
#include "features/store/StoreController.h"
#include "features/store/purchases/PassportPay.h"
#include "features/store/shops/BuyGiftAct.h"
#include "features/store/shops/ShopChannels.h"
#include "platform/look/Look.h"
#include "ui/framework/UISystem.h"
#include "ui/kit/boxes/GeneralBoxes.h"
#include "ui/kit/common/Common.h"
#include "ui/kit/common/ImgLoader.h"
#include "ui/kit/navigation/OfferCrystals.h"

namespace {

constexpr double kPatience = 15, kRetrySeconds = 0.5;
constexpr int kMostRetries = 3;
constexpr std::string_view kRetry = "the bar again";
constexpr Vec3 kFirstRow{-283, 121, 0};

struct Counter {
  const char *chs, *en, *keeper;  // without a Chinese name, the language table has it
};
// Indexed by Tab, so the order has to be that of the enum.
constexpr Counter kCounters[] = {
    {"黑市", "Special Packs", "UIAtlas/Store/ren_hs"},
    {nullptr, "Buy Diamond", "UIAtlas/Store/ren_jzsc"},
    {"卡牌商城", "Normal Packs", "UIAtlas/Store/ren_kpsc"},
    {"秘宝商店", "Material Packs", "UIAtlas/Store/ren_mbsd"},
};

}  // namespace

void UIStoreNew::OnLoad(Navigation& navigation) {
  navigation.startLoading = true;
  m_buyer->onAnswer = {this, [this](bool bought) {
                         if (bought) LoadGoods();
                       }};
  m_detail->onGoodsChanged = {this, &UIStoreNew::ShowGoods};
  m_detail->onLeft = {this, [this] { Say("buy"); }};
  ShowLanguage();

  UserData::RequestUserInfo();
  if (PassportPay::IsAppSupportCoupon()) PassportPay::RequestDiscountCoupon();
  // None of these is awaited here, so each has to cope with the others being unfinished. Watch
  // gives up if the shop lists are not in after 15 seconds.
  LoadTips();
  LoadGoods();
  LoadLists();
  Watch();
}

void UIStoreNew::ShowLanguage() {
  const bool chinese = Edition::Speaks("chs");
  // With neither language the labels stay as the layout has them.
  if (!chinese && !Edition::Speaks("en")) return;
  m_labNameChs->object().parent()->Show(chinese);
  m_labNameEn->object().parent()->Show(!chinese);
  m_labKeeper->object().parent()->Show(chinese);
  for (const auto& tab : m_tabButtons) {
    tab->Child("name_chs")->Show(chinese);
    tab->Child("name_en")->Show(!chinese);
  }
}

Task<> UIStoreNew::LoadTips() {
  const auto answer = co_await GameServer::Request("shop.php?do=NewShop");
  if (!answer) co_return;
  TipsData = answer.Data();
  buyGiftActDic = TipsData["buyGiftAct"];
  Say("welcome");
  // Rows built before this answer have an empty ItemInfoDic. The first one found is reason enough
  // to rebuild them all, and the loop has to end there, as ShowGoods destroys the rows it walks
  // over.
  for (UIStoreNewItem* row : m_grid->object().AllBelow<UIStoreNewItem>()) {
    if (!row->ItemInfoDic) co_return ShowGoods();  // it was quicker than its picture's address
  }
}

Task<> UIStoreNew::LoadGoods() {
  const auto answer = co_await GameServer::Request("shop.php?do=GetGoods", {}, Asker::Player);
  if (!answer) co_return UISystem::OnWindowLoadFailedAndBackward(this);
  // The old list tells whether this is the first load. If it was empty, the counter is opened in
  // full; otherwise, as after a purchase, just the rows are redrawn, and the counter and channel
  // stay.
  const bool opens = std::exchange(m_dictGoods, StoreGoods::ReadAll(answer.Data())).empty();
  opens ? Choose(curTable) : ShowGoods();
}

Task<> UIStoreNew::LoadAnew() {
  // The loading box belongs to this object, so it has to live across the await.
  const Loading loading(this);
  co_await LoadGoods();
}

Task<> UIStoreNew::LoadLists() {
  // A failure is not reported here: Watch finds hasGetAllPPData still false and sends the window
  // back.
  if (co_await StoreController::Instance().GetShopLists()) BecomeReady();
}

void UIStoreNew::BecomeReady() {
  // The flag comes first, or Choose would put the waiting counter off again.
  hasGetAllPPData = true;
  if (const auto tab = std::exchange(willChangeType, {})) Choose(*tab);
  UISystem::OnLoadOK(this);
}

Task<> UIStoreNew::Watch() {
  co_await RealSeconds(kPatience);
  if (hasGetAllPPData) co_return;
  AlphaBox::Tell("http_io");
  UISystem::OnWindowLoadFailedAndBackward(this);
}

void UIStoreNew::OnRefresh(Navigation&) {
  if (curTable == kCardPacks) ShowGoods();  // buying again raises prices
  UserData::RequestUserInfo();
}

// The player may have paid in another application meanwhile.
void UIStoreNew::Focused(bool focused) {
  if (focused && !buyGiftActDic.empty()) RefreshActivities();
}

Task<> UIStoreNew::RefreshActivities() {
  const auto answer = co_await GameServer::Request("shop.php?do=NewShop");
  if (!answer) co_return;
  TipsData = answer.Data();
  // An answer without this part keeps the events known so far.
  if (!TipsData.has("buyGiftAct")) co_return;
  buyGiftActDic = TipsData["buyGiftAct"];
  if (!buyGiftActDic.empty()) ShowGoods();
}

void UIStoreNew::OnEscape() {
  m_detail->object().shown() ? m_detail->StepBack() : OnClickClose();
}

Task<> UIStoreNew::OnClickDiamondExchange() {
  return OfferCrystals(this);
}

// Counters.

void UIStoreNew::OnClickHeishi() {
  if (UserInfo::NewbieTaskShow)
    GameServer::Request("shop.php?do=BlackMarketShop", {}, Asker::Debtor);  // a visit is a task
  Choose(kBlackMarket);
}

void UIStoreNew::Choose(Tab tab) {
  m_diamondExchange->Show(tab == kGems);
  if (tab == kGems && Edition::Speaks("en")) m_diamondExchange->SetPosition({-330, -100, 0});
  m_cardShow->Show(tab == kCardPacks);
  // Paid goods depend on the shop lists, so until those are in the choice is kept for BecomeReady,
  // and a later paid choice replaces it. curTable stays as it was.
  if (tab != kCardPacks && !hasGetAllPPData) {
    willChangeType = tab;
    return;
  }

  curTable = tab;
  for (std::size_t i = 0; i < m_tabButtons.size(); ++i) {
    // Turns the buttons round the four places so that the chosen one lands on place 1: for tab 2,
    // buttons 0 to 3 go to places 3, 0, 1 and 2. Starting from 5 instead of 1 keeps the sum from
    // going below zero for tab 3.
    const Vec3 place = m_tabBackgrounds[(5 - tab + i) % 4]->position();
    m_tabButtons[i]->SetPosition({place.x, place.y, -1});
  }
  const Counter& counter = kCounters[tab];
  if (Edition::Speaks("chs"))
    m_labNameChs->text = counter.chs ? counter.chs : Common::FillByKey("ui_NewShop_jzsc");
  if (Edition::Speaks("en")) m_labNameEn->text = counter.en;
  ImgLoader::Show(m_texKeeper, counter.keeper);
  ShowChannels();
  Say("welcome");
}

void UIStoreNew::Say(std::string_view line) {
  for (Json keeper : TipsData["shopboss"]) {
    // The keeper's lines count the counters from 1, so card packs, tab 2, have type 3. LoadTips
    // says the welcome again, as the first one may come before there are any lines.
    if (keeper["type"].text() == std::to_string(curTable + 1)) m_labKeeper->text = keeper[line].text();
  }
}

// Pay channels.

void UIStoreNew::ShowChannels() {
  Cancel(kRetry);
  const StoreController& controller = StoreController::Instance();
  m_dic_Btm_Channel.clear();
  if (curTable != kCardPacks)
    m_dic_Btm_Channel = store::ChannelsForBar(controller.m_dicPayChannel, controller.tabShopDic);
  for (std::size_t i = 0; i < m_channelButtons.size(); ++i) {
    const bool offered = i < m_dic_Btm_Channel.size();
    m_channelButtons[i]->object().Show(offered);
    if (offered)
      m_channelButtons[i]->SetText(Common::FillByKey(store::ChannelCaption(m_dic_Btm_Channel[i].PayChannel)));
  }
  // Needed even when the bar is empty, as it leads on to ShowGoods, which draws the card packs or
  // sets the next try.
  SelectChannel(0);
}

void UIStoreNew::ShowChannelsSoon() {
  After(kRetrySeconds, [this] { ShowChannels(); }, kRetry);
}

void UIStoreNew::SelectChannel(std::size_t index) {
  curChannel = index;
  for (std::size_t i = 0; i < m_channelButtons.size(); ++i) {
    m_channelButtons[i]->background()->sprite = i == index ? "yeqian_xuanzhong" : "yeqian_weixuanzhong";
    m_channelButtons[i]->label()->color = i == index ? Look::Hex(0xffffff) : Look::Hex(0x64757c);
  }
  ShowGoods();
  m_scroll->ResetPosition();
}

std::string UIStoreNew::curChanneName() const {
  // Empty when nothing is on offer in the bar, as at the card packs.
  return curChannel < m_dic_Btm_Channel.size() ? m_dic_Btm_Channel[curChannel].PayChannel : "";
}

// Goods.

void UIStoreNew::ShowGoods() {
  // This redraw takes the place of a waiting retry, which is set again below if there is still
  // nothing to show.
  Cancel(kRetry);
  m_grid->object().DestroyChildren();
  m_activities->DestroyChildren();
  // ShowPaidGoods moves the grid down to make room for events, so it goes back first.
  m_grid->object().SetPosition(kFirstRow);
  if (curTable == kCardPacks) {
    for (const StoreGoods& goods : m_dictGoods) NewRow().Init(goods);
  } else if (curChannel < m_dic_Btm_Channel.size()) {
    ShowPaidGoods();
  } else {
    // Unlike the retry in ShowPaidGoods, this one is not counted: the bar is built again every
    // half second until a channel turns up or the player goes to the card packs.
    ShowChannelsSoon();
  }
  m_grid->Reposition();
  m_scroll->RestrictWithinBounds(true);
}

void UIStoreNew::ShowPaidGoods() {
  const auto all = StoreController::Instance().tabShopDic.Tab(m_dic_Btm_Channel[curChannel].PCID, curTable);
  if (all.empty()) return;

  // drop adds up the height taken by the events. With cells 100 high, two events stand at 0 and
  // -100, and the grid begins at 121 - 200 = -79.
  float drop = 0;  // what belongs to an event stands first
  for (auto [id, activity] : buyGiftActDic.members()) {
    const auto goods = std::ranges::find(all, id, &GoodsData::Key);
    // An event whose goods are not sold at this counter through this channel is left out.
    if (goods == all.end()) continue;
    const std::string name = fmt::format("buyGiftAct{:03}", m_activities->childCount());
    BuyGiftAct& frame = m_activityRow->Create<BuyGiftAct>(m_activities);
    frame.object().SetName(name);
    frame.object().SetPosition({0, -drop, 0});
    UIStoreNewItem& row = NewRow();
    row.InitPP(*goods, curChanneName());
    frame.Init(row, activity);
    drop += m_grid->cell->y;
  }
  m_grid->object().SetPosition({kFirstRow.x, kFirstRow.y - drop, 0});

  for (const GoodsData& goods : all) {
    // Goods with an event have their row already, and a fund is shown just by way of an event.
    if (!buyGiftActDic.has(goods.Key()) && !goods.IsFund()) NewRow().InitPP(goods, curChanneName());
  }
  // The grid can stay empty although there are goods, as when they are all funds. repetShowNum is
  // not set back, so there are three such retries in the life of the window.
  if (m_grid->object().childCount() == 0 && repetShowNum < kMostRetries) {
    ++repetShowNum;
    ShowChannelsSoon();
  }
}

UIStoreNewItem& UIStoreNew::NewRow() {
  UIStoreNewItem& row = m_row->Create<UIStoreNewItem>(&m_grid->object());
  // The count includes the new row, so the first one is 001.
  row.object().SetName(fmt::format("{:03}", m_grid->object().childCount()));
  row.ItemInfoDic = TipsData["shopgoods"];
  return row;
}

void UIStoreNew::OnGUIBuyProducts(const UIStoreNewItem::Product& product) {
  // The sale takes the channel's name along, so a channel picked later does not change what the
  // open panel pays through.
  m_detail->ShowProduct({product.data, curChanneName(), TipsData["shopgoods"]}, product.couponId);
}

void UIStoreNew::OnGUIBuyGift(const GoodsData& gift) {
  m_detail->ShowGift({gift, curChanneName(), TipsData["shopgoods"]});
}
