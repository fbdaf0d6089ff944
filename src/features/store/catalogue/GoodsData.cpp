/*
 * Brings records of three shapes, from the master server, for gifts and for products, into one set
 * of text fields. The constructor picks a table of keys by the two flags and copies the fields out
 * once. The tab and the parsed contents are read from `data` on each call instead, so a later
 * change to `data` shows there but not in the copied fields.
 */
#include "features/store/catalogue/GoodsData.h"

#include <algorithm>

#include "core/framework/FlagText.h"
#include "platform/values/Text.h"
#include "ui/kit/rewards/AwardTypes.h"

namespace {

// The tables below fill this by position, so the order of the members matters. An empty key stands
// for a field that this kind of record does not have.
struct Keys {
  std::string_view price, point, productId, currency, name, giftId = {}, giftType = {}, productType = {};
};
constexpr Keys kMasterServer{"Memory", "Cash", "ProductId", "Currency", "Description"};
// "giftType" is there twice on purpose: it fills both giftType and productType.
constexpr Keys kGift{"giftDefaultPrice", "giftPoint", "productId", "giftDefaultCurrency",
                     "giftName",         "giftId",    "giftType",  "giftType"};
constexpr Keys kProduct{
    "productDefaultPrice", "productPoint", "productId", "productDefaultCurrency", "productName", {}, {},
    "productType"};

bool IsOneOf(std::string_view text, std::initializer_list<std::string_view> all) {
  return std::ranges::find(all, text) != all.end();
}

// They come as a text, or as the object itself.
Json ContentsOf(const Json& record) {
  const Json contents = record["giftType"];
  return contents.isText() ? Json::TryParse(Text::Replace(contents.text(), "\n", "")) : contents;
}

}  // namespace

GoodsData::GoodsData(Json record, bool fromMasterServer, bool gift)
    : data(std::move(record)), isGift(gift), isFromMasterServer(fromMasterServer) {
  // Reads from `data`, since `record` has been moved from by now. An object is written out as
  // text, so giftType is a text in whichever form the contents came.
  const auto read = [&](std::string_view key) -> std::string {
    const Json value = key.empty() ? Json() : data[key];
    return value.isObject() ? value.dump() : FlagText(value);
  };
  const Keys& keys = fromMasterServer ? kMasterServer : gift ? kGift : kProduct;
  productDefaultPrice = read(keys.price);
  productPoint = read(keys.point);
  productId = read(keys.productId);
  productDefaultCurrency = read(keys.currency);
  productName = read(keys.name);
  giftId = read(keys.giftId);
  giftType = read(keys.giftType);
  productType = read(keys.productType);
}

int GoodsData::tabShop() const {
  const std::string clazz = data["clazz"].text();
  // Any other class, or none, falls to tab 1. Catalogue groups and caches goods by this number.
  return clazz == "2" ? 0 : clazz == "1" ? 3 : clazz == "zl" ? 4 : 1;
}

bool GoodsData::IsBattlePass() const {
  // The whole text has to match, final newline included, so a pack that holds anything more is no
  // battle pass.
  return IsOneOf(Text::Replace(giftType, "\"", ""),
                 {"{fixed:{90:1}}\n", "{fixed:{91:1}}\n", "{fixed:{92:1}}\n"});
}

bool GoodsData::IsFund() const {
  return Text::Replace(giftType, "\"", "") == "{fixed:{10:{518:1}}}\n";
}

bool GoodsData::HoldsGrowthFund() const {
  return ContentsOf(data)["fixed"]["10"].has("518");
}

std::string GoodsData::CurrencySymbol() const {
  const std::string code = Text::Lower(productDefaultCurrency);
  return code == "cny" ? "¥" : code == "usd" ? "$" : "";
}

std::vector<GoodsData::Content> GoodsData::Contents() const {
  using enum award::Type;
  constexpr std::string_view kMonthCard = "110";
  const Json contents = ContentsOf(data);
  std::vector<Content> all;
  const auto addThings = [&](const std::string& type, const Json& amounts) {
    // Amounts are keyed by id: {"518":1} gives one entry with id 518 and amount 1.
    for (auto [id, amount] : amounts.members()) all.push_back({type, amount.text(), std::string(id)});
  };
  for (auto [code, value] : contents["fixed"].members()) {
    const std::string type(code);
    const auto is = [&type](auto... known) { return ((type == known) || ...); };
    if (is(kCoins, kDiamonds, kTickets, kTrialCoins, kContractTickets, kDragonGlass, kInoriStones,
           kMonthCard)) {
      all.push_back({type, value.text(), {}});
    } else if (is(kCard, kRune, kChips, kItem)) {
      addThings(type, value);
    } else if (type == kSkin) {
      // Skins lie one level deeper, in groups of such amounts. Codes that none of these branches
      // knows are left out of the list.
      for (Json amounts : value) addThings(type, amounts);
    }
  }
  for (auto [code, value] : contents["random"].members()) {
    // "101&2_102" gives id 101 with amount 2, then id 102 with amount 1, the default. Empty
    // pieces, as after a trailing "_", are skipped.
    for (const std::string& piece : Text::Split(value["ids"].text(), "_")) {
      if (piece.empty()) continue;
      const std::vector<std::string> parts = Text::Split(piece, "&");
      all.push_back({std::string(code), parts.size() > 1 ? parts[1] : "1", parts[0], true});
    }
  }
  return all;
}
