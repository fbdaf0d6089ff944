// How the catalogue is filled from the account service.

#include <algorithm>

#include "account/payment/AppleIAPPlugin.h"
#include "core/DebugLog.h"
#include "core/GameClient.h"
#include "core/Once.h"
#include "core/Session.h"
#include "features/store/StoreController.h"
#include "features/store/purchases/PassportPay.h"
#include "features/store/purchases/UnderWay.h"
#include "platform/system/Device.h"

namespace {

constexpr double kFirstPause = 2, kLongestPause = 300;  // seconds between requests to the App Store

// Nothing means that the request failed or its list could not be read; an empty list is a valid
// answer with no channels. The error is shown here only for an unreadable list, and only if the
// player asked.
std::optional<store::PayChannels> ChannelsIn(const PP::CallbackData& answer, Asker asker) {
  const Json list = store::ListIn(answer.returnObjs()["PAY_CHANNEL"]);
  if (!answer) return {};
  if (!list) {
    if (asker == Asker::Player) PP::PassportServer::ShowPassportError("passport_svrerror");
    return {};
  }
  store::PayChannels channels;
  for (Json channel : list) channels.Set({channel["pcId"].text(), channel["payChannel"].text()});
  return channels;
}

Task<PP::CallbackData> AskForGoods(const std::string& pcId, bool gifts, Asker asker) {
  return gifts ? PassportPay::GetProductsForChannelNew(pcId, asker)
               : PassportPay::GetProductsForChannel(pcId, asker);
}

std::vector<GoodsData> GoodsIn(const PP::CallbackData& answer, const std::string& pcId, bool gifts) {
  std::vector<GoodsData> all;
  // A refused request reads as an empty list, so callers that must tell the two apart look at the
  // answer itself.
  if (answer.ReturnCode() != "0") return all;
  for (Json record : store::ListIn(answer.returnObjs()[gifts ? "GIFTS" : "PRODUCTS"])) {
    if (!record.isObject()) continue;
    // The constructor does not know the channel, so payID is set right after it, before NoteListed
    // gets the goods.
    all.emplace_back(record, false, gifts).payID = pcId;
    store::NoteListed(all.back());
  }
  return all;
}

Task<> AnnounceProducts(Session&) {
  Once once(nullptr, "products for the App Store");
  StoreController& controller = StoreController::Instance();
  // Waits 2, 4, 8 and so on up to 256 seconds, then 300 each time, until the App Store answers
  // with success.
  for (double pause = kFirstPause;; pause = std::min(pause * 2, kLongestPause)) {
    // Collected anew in each round, so goods that arrived during a pause are asked for too.
    std::vector<std::string> ids;
    for (const GoodsData& goods : controller.tabShopDic.All()) {
      std::string id = goods.isGift ? goods.data["productId"].text() : goods.productId;
      if (id != "tapjoy1") ids.push_back(std::move(id));
    }
    const AppleProducts answer = co_await AppleIAPPlugin::Instance().RequestStoreProducts(ids);
    if (answer.result == "success") break;
    DebugLog::Log("商城商品列表请求失败:" + answer.result);
    co_await RealSeconds(pause);
  }
  // Set after success only; from then on requestProductForStore starts nothing more.
  controller.isRequestProducts = true;
  DebugLog::Log("商城商品列表请求成功");
}

}  // namespace

Task<StoreController::GoodsList> StoreController::GetPassportPayChannels(Asker asker) {
  const auto channels = ChannelsIn(co_await PassportPay::GetPayChannels(asker), asker);
  if (!channels) co_return GoodsList();
  // Has to come before the lists are requested, as NoteGrowthFund looks up channel names here
  // while they arrive.
  m_dicPayChannel = *channels;
  // Tells NoteGrowthFund that the gift it holds is from an earlier refresh.
  isGrowthFundOld_ = true;

  // All requests are made before the first is awaited, so they run side by side. The result is
  // still in the order of the channels, products before gifts.
  std::vector<Task<GoodsList>> lists;
  for (const PassportPayChannel& channel : channels->All()) {
    DebugLog::Log(channel.PCID);
    for (const bool gifts : {false, true}) lists.push_back(GetPassportProducts(channel.PCID, gifts, asker));
  }
  GoodsList fresh;
  for (const Task<GoodsList>& list : lists) std::ranges::move(co_await list, std::back_inserter(fresh));
  co_return fresh;
}

Task<StoreController::GoodsList> StoreController::GetPassportProducts(std::string pcId, bool gifts,
                                                                      Asker asker) {
  const PP::CallbackData answer = co_await AskForGoods(pcId, gifts, asker);
  GoodsList list = GoodsIn(answer, pcId, gifts);
  // A failed list neither touches the catalogue nor counts as ready.
  if (answer) onProductsForChannelReady(list, gifts);
  SaveShopData();
  co_return list;
}

void StoreController::onProductsForChannelReady(GoodsList list, bool gifts) {
  for (GoodsData& goods : list) {
    // Copies share `data`, so the mark shows in the stored goods and in the list that the caller
    // returns.
    goods.data.set("isGift", gifts);
    tabShopDic.Store(goods.payID, goods);
    if (gifts && goods.HoldsGrowthFund()) NoteGrowthFund(goods);
  }
  (gifts ? channelNewReady : channelOldReady) = true;
  // The App Store is asked only once products and gifts have both arrived for at least one
  // channel, since AnnounceProducts collects ids from both.
  if (channelNewReady && channelOldReady && Device::CurrentKind() == Device::Kind::Ios)
    requestProductForStore();
}

void StoreController::NoteGrowthFund(const GoodsData& gift) {
  // The first fund gift of a refresh replaces the old one and empties its channels; later ones
  // just add theirs. If channels A and B both sell it, "pcs" is [A] and then [A, B]. The exchange
  // stands first so that the flag is cleared in either case.
  if (std::exchange(isGrowthFundOld_, false) || !GrowthFunGift) {
    GrowthFunGift = gift;
    GrowthFunGift->data.set("pcs", Json::Array());
  }
  const Json channel = Json::Object({{"payChannel", m_dicPayChannel.NameOf(gift.payID)}});
  // Shares its contents with the gift's data, so the push below reaches GrowthFunGift.
  Json channels = GrowthFunGift->data["pcs"];
  for (Json known : channels) {
    if (known == channel) return;  // refreshes may overlap
  }
  channels.push(channel);
}

void StoreController::requestProductForStore() {
  if (!isRequestProducts && AppleIAPPlugin::IsThere()) AnnounceProducts(Session::Current());
}

// Builds a new catalogue aside and swaps it in at the end. False can still mean that the catalogue
// was replaced: some lists failed and were filled from the old goods.
Task<bool> StoreController::GetBillingDataFromPassport(Asker asker) {
  const auto channels = ChannelsIn(co_await PassportPay::GetPayChannels(asker), asker);
  if (!channels) co_return false;
  m_dicPayChannel = *channels;
  struct List {
    std::string pcId;
    bool gifts;
    Task<PP::CallbackData> answer;
  };
  std::vector<List> lists;
  for (const PassportPayChannel& channel : channels->All()) {
    for (const bool gifts : {false, true})
      lists.push_back({channel.PCID, gifts, AskForGoods(channel.PCID, gifts, asker)});
  }
  store::Catalogue fresh;  // an open shop goes on selling from the old one meanwhile
  bool whole = true;
  for (const auto& [pcId, gifts, answering] : lists) {
    const PP::CallbackData answer = co_await answering;
    for (GoodsData& goods : GoodsIn(answer, pcId, gifts)) fresh.Store(pcId, std::move(goods));
    if (answer) continue;
    whole = false;
    // Carries over the old goods of just this channel and kind. Goods of a channel that is no
    // longer listed are not carried over.
    for (const GoodsData& known : tabShopDic.All()) {
      if (known.payID == pcId && known.isGift == gifts) fresh.Store(pcId, known);
    }
  }
  tabShopDic = std::move(fresh);
  co_return whole;
}

// Hands the goods to the caller and leaves tabShopDic as it is.
Task<StoreController::GoodsList> StoreController::ListGoods(std::string pcId, bool gifts) {
  co_return GoodsIn(co_await AskForGoods(pcId, gifts, Asker::Player), pcId, gifts);
}

Task<> StoreController::StoreList(std::string pcId, bool gifts) {
  for (GoodsData& goods : co_await ListGoods(pcId, gifts)) tabShopDic.Store(pcId, std::move(goods));
}

Task<bool> StoreController::GetShopLists() {
  constexpr Asker asker = Asker::Player;
  const auto channels = ChannelsIn(co_await PassportPay::GetPayChannels(asker), asker);
  if (!channels) co_return false;
  m_dicPayChannel = *channels;
  // Emptied before the requests, unlike in GetBillingDataFromPassport, so the goods appear list by
  // list and a failed list leaves its goods out.
  tabShopDic.Clear();
  std::vector<Task<>> lists;
  for (const PassportPayChannel& channel : channels->All()) {
    for (const bool gifts : {false, true}) lists.push_back(StoreList(channel.PCID, gifts));
  }
  // UC's build does not wait for the second half.
  const auto mayLack =
      GameClient::Instance().hasPlatform(GameClient::AuthPlatform::UCGame) ? std::ssize(lists) / 2 : 0;
  // With three channels there are six lists: normally all have to finish, for UC any three. How
  // they ended is not looked at; true just means that there was a channel.
  co_await Until([&] { return std::ranges::count_if(lists, &Task<>::running) <= mayLack; });
  co_return !lists.empty();
}
