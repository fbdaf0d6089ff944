/*
 * Orders the payment channels, chooses those for the shop's bar and finds the caption of each.
 * ChannelRank gives the lower number to the channel that comes first, and ChannelsForBar keeps its
 * list sorted by it while inserting. Captions have a table of their own, so a new channel may need
 * an entry in both places.
 */
#include "features/store/shops/ShopChannels.h"

#include <algorithm>

#include "core/DebugLog.h"
#include "platform/system/Device.h"

namespace store {
namespace {

constexpr int kFirstInOrder = 11, kUnknown = 100;
constexpr std::pair<std::string_view, int> kRanks[] = {
    {"APPLE_IAP", 1},  {"ALIPAY_MOBILE", 2}, {"ALIPAY_WEB_PC", 3}, {"ALIPAY_NATIVE", 4},
    {"ALIPAY_WEB", 5}, {"微信", 10},         {"STEAM", 77},        {"荣耀", 78}};
// The place in this list makes the rank, so a name put in the middle moves all later ones back by
// one. The last, at index 58, has rank 69; seven more fit before they reach the 77 of STEAM.
constexpr std::string_view kInOrder[] = {
    "PAYPAL_NATIVE",  "PAYPAL_EC",  "MYCARD_WEB", "TAPJOY",      "GOOGLE_IAP",   "TENPAY_WEB",
    "YEEPAY_WEB",     "KRNHN",      "KRLG",       "KRKT",        "KRSKT",        "TELECOM_SMS",
    "TELECOM_OTHERS", "ANZHI",      "JUNKA_WEB",  "MM",          "MO9",          "APPDRIVER",
    "UNION",          "SOHU",       "WINPHONE",   "TIANYI",      "UNIPAY",       "TIANYI_OFFLINE",
    "NDUO",           "XSOLLA",     "PAYECO",     "MOL",         "BLACKBERRY",   "PEOPEL_MM_SMS",
    "XSOLLA_WEB",     "FORTUMO",    "FACEBOOK",   "PAYMENTWALL", "THAILAND_SMS", "THAILAND_CASH_CARD",
    "MOBIROO",        "QIHOO360",   "ONECARD",    "YEEFAST",     "CASHU",        "XIAOMI",
    "XIAOCONG",       "SHENZHOUFU", "UNIONWEB",   "OPENXLIVE",   "XBOXLIVE",     "BEECLOUD",
    "GUAIMAO",        "XIAO7",      "DANGLE",     "YINGHE",      "YINGYONGBAO",  "WANME",
    "KONGREGATE",     "HUAWEI",     "OPPO",       "CHONGCHONG",  "QUICK"};

constexpr std::pair<std::string_view, std::string_view> kCaptions[] = {
    {"PAYPAL", "ui_recharge_paypal"},    {"PAYPAL_EC", "ui_recharge_paypal"},
    {"微信", "ui_recharge_wechat"},      {"ALIPAY_WEB", "ui_recharge_alipay"},
    {"ALIPAY", "ui_recharge_alipay"},    {"APPLE_IAP", "ui_recharge_applepay"},
    {"GOOGLE_IAP", "ui_recharge_google"}};

}  // namespace

int ChannelRank(std::string_view name) {
  for (const auto& [channel, rank] : kRanks) {
    if (channel == name) return rank;
  }
  const auto found = std::ranges::find(kInOrder, name);
  // GOOGLE_IAP at index 4 gets 11 + 4 = 15. A name in neither table gets 100 and so comes after
  // all the known ones.
  return found == std::end(kInOrder) ? kUnknown : kFirstInOrder + static_cast<int>(found - kInOrder);
}

std::vector<PassportPayChannel> ChannelsForBar(const PayChannels& channels, const Catalogue& catalogue) {
  const bool phone =
      Device::CurrentKind() == Device::Kind::Android || Device::CurrentKind() == Device::Kind::Ios;
  std::vector<PassportPayChannel> bar;
  for (const PassportPayChannel& channel : channels.All()) {
    const std::string name = channels.NameOf(channel.PCID);
    if (name == "APPLE_IAP" || (name == "微信" && !phone)) continue;
    const auto rank = [](const PassportPayChannel& it) { return ChannelRank(it.PayChannel); };
    // The new entry goes behind those of equal rank, so two unknown channels, both 100, keep the
    // order they had in All(). The entry holds the name from NameOf, and later comparisons rank it
    // by that.
    bar.insert(std::ranges::upper_bound(bar, ChannelRank(name), {}, rank), {channel.PCID, name});
  }
  for (const auto& [pcId, name] : bar)
    DebugLog::Log(fmt::format("排序后的结果 {} {} {}", pcId, name, ChannelRank(name)));
  // Done after the log, which therefore also lists the channels that the catalogue has nothing
  // for.
  std::erase_if(bar, [&](const PassportPayChannel& it) { return !catalogue.Has(it.PCID); });
  return bar;
}

// Names must match exactly; one without an entry, such as STEAM, gets the general caption.
std::string_view ChannelCaption(std::string_view name) {
  for (const auto& [channel, id] : kCaptions) {
    if (channel == name) return id;
  }
  return "ui_recharge_pay";
}

}  // namespace store
