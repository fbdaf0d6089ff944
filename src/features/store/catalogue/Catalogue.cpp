/*
 * Holds the goods on sale in one flat vector and moves them to and from a JSON cache. Store is the
 * way in: it groups goods by pay channel and, inside a channel, by tab, so that the lookups can be
 * plain scans and still return goods in order of arrival. ToJson nests the vector by channel, tab
 * and key; FromJson passes each record through Store again, so a loaded catalogue is grouped by
 * the same rules. PayChannels keeps the channels beside it, and ListIn and ParseCustomUnicode tidy
 * up what the account service and older caches deliver.
 */
#include "features/store/catalogue/Catalogue.h"

#include <algorithm>
#include <cctype>
#include <charconv>

#include "core/DebugLog.h"
#include "platform/values/Text.h"

namespace store {
namespace {

// Decides which characters may stand in the four places after a "u". ASCII goes to isalnum, whose
// argument has to stay in the range of unsigned char; 0x2000 to 0x303f is left out above that.
bool IsWordCharacter(char32_t point) {
  if (point < 0x80) return std::isalnum(static_cast<int>(point)) || point == '_';
  return point >= 0xc0 && !(point >= 0x2000 && point < 0x3040);  // but for signs and punctuation
}

// Relies on copies of a Json sharing their contents: the parent comes by value, yet the object set
// here has to appear in the caller's tree.
Json Below(Json parent, std::string_view key) {
  if (!parent.has(key)) parent.set(key, Json::Object());
  return parent[key];
}

}  // namespace

// An empty text, an object or a missing value counts as an empty list. A text that parses to
// something other than an array gives an absent Json, which ChannelsIn takes for a failure.
Json ListIn(const Json& value) {
  const Json list = value.isText() && !value.text().empty() ? Json::TryParse(value.text())
                    : value.isArray()                       ? value
                                                            : Json::Array();
  return list.isArray() ? list : Json();
}

// Takes one run off the front per round. "u5faeu4fe1" gives "u5fae", then "u4fe1", each becoming
// one character. In "umbrella" the run "umbre" is no hex number and is copied as it stands, then
// the rest follows byte by byte.
std::string ParseCustomUnicode(std::string_view name) {
  std::string plain;
  while (!name.empty()) {
    std::string_view rest = name.substr(1);
    int letters = 0;
    while (name[0] == 'u' && letters < 4 && !rest.empty() && IsWordCharacter(Text::Next(rest))) ++letters;
    // The length comes from how far `rest` has moved, so characters of several bytes are taken
    // whole. With fewer than four letters just one byte goes, and the next is looked at afresh.
    const std::string_view run = name.substr(0, letters == 4 ? name.size() - rest.size() : 1);
    name.remove_prefix(run.size());

    unsigned point = 0;
    const char* end = run.data() + run.size();
    const bool isNumber = letters == 4 && std::from_chars(run.data() + 1, end, point, 16).ptr == end;
    // Surrogate halves are no characters by themselves, so such a run stays text.
    if (isNumber && (point < 0xd800 || point > 0xdfff)) {
      Text::Append(plain, point);
    } else {
      plain += run;
    }
  }
  return plain;
}

void PayChannels::Set(PassportPayChannel channel) {
  const auto known = std::ranges::find(channels_, channel.PCID, &PassportPayChannel::PCID);
  if (known == channels_.end()) return channels_.push_back(std::move(channel));
  *known = std::move(channel);
}

std::string PayChannels::NameOf(std::string_view pcId) const {
  const auto known = std::ranges::find(channels_, pcId, &PassportPayChannel::PCID);
  return known == channels_.end() ? "" : ParseCustomUnicode(known->PayChannel);
}

// With goods A/0, A/1, B/0 (channel/tab), a new key for A/0 goes in at 1, one for A/3 at 2, after
// the last of A, and one for channel C at the end.
void Catalogue::Store(std::string pcId, GoodsData goods) {
  goods.payID = std::move(pcId);
  const int tab = goods.tabShop();
  std::optional<std::size_t> afterChannel, afterTab;
  for (std::size_t i = 0; i < goods_.size(); ++i) {
    if (goods_[i].payID != goods.payID) continue;
    afterChannel = i + 1;
    if (goods_[i].tabShop() != tab) continue;
    afterTab = i + 1;
    // A key counts within its own tab only: the same key under another tab stays a separate entry.
    if (goods_[i].Key() != goods.Key()) continue;
    goods_[i] = std::move(goods);
    return;
  }
  const std::size_t place = afterTab.value_or(afterChannel.value_or(goods_.size()));
  goods_.insert(goods_.begin() + static_cast<std::ptrdiff_t>(place), std::move(goods));
}

bool Catalogue::Has(std::string_view pcId) const {
  return std::ranges::find(goods_, pcId, &GoodsData::payID) != goods_.end();
}

std::vector<GoodsData> Catalogue::Tab(std::string_view pcId, int tab) const {
  std::vector<GoodsData> found;
  for (const GoodsData& goods : goods_) {
    if (goods.payID == pcId && goods.tabShop() == tab) found.push_back(goods);
  }
  return found;
}

std::optional<GoodsData> Catalogue::Find(std::string_view pcId, std::string_view productId) const {
  for (const GoodsData& goods : goods_) {
    if (goods.payID == pcId && goods.productId == productId) return goods;
  }
  return {};
}

std::optional<GoodsData> Catalogue::Find(std::string_view pcId, int tab, std::string_view key) const {
  for (const GoodsData& goods : goods_) {
    if (goods.payID == pcId && goods.Key() == key && goods.tabShop() == tab) return goods;
  }
  return {};
}

Json Catalogue::ToJson() const {
  Json cache = Json::Object();
  for (const GoodsData& goods : goods_) {
    // Both flags are saved beside the record because the GoodsData constructor needs them to
    // choose which keys to read.
    Below(Below(cache, goods.payID), std::to_string(goods.tabShop()))
        .set(goods.Key(), Json::Object({{"isGift", goods.isGift},
                                        {"isFromMasterServer", goods.isFromMasterServer},
                                        {"goodsData", goods.data}}));
  }
  return cache;
}

Catalogue Catalogue::FromJson(const Json& cache) {
  Catalogue catalogue;
  for (auto [pcId, tabs] : cache.members()) {
    for (auto [tab, entries] : tabs.members()) {
      // One bad tab or record discards the whole cache instead of loading a part of it. The tab is
      // merely checked here; Store works it out again from the record.
      if (!Text::Whole(tab)) return {};
      for (auto [key, entry] : entries.members()) {
        const Json record = entry["goodsData"];
        if (!record.isObject()) return {};
        DebugLog::Log("反序列化商品信息——————————————：" + record.dump());
        catalogue.Store(std::string(pcId),
                        GoodsData(record, entry["isFromMasterServer"].flag(), entry["isGift"].flag()));
      }
    }
  }
  return catalogue;
}

}  // namespace store
