#pragma once

#include <optional>
#include <string>
#include <string_view>
#include <vector>

#include "features/store/catalogue/GoodsData.h"

// One way to pay, as the account service lists it. The rest of its record, keys among it, is not kept.
struct PassportPayChannel {
  std::string PCID;
  std::string PayChannel;  // its name: "APPLE_IAP", "微信"
};

namespace store {

// Lists of the account service come as arrays, or as texts that hold one. Absent for any other text.
Json ListIn(const Json& value);

// Old caches write "微信" as "u5faeu4fe1".
std::string ParseCustomUnicode(std::string_view name);

// The pay channels, in the account service's order.
class PayChannels {
 public:
  void Set(PassportPayChannel channel);             // an id keeps its place
  std::string NameOf(std::string_view pcId) const;  // decoded; empty for an unknown one
  const std::vector<PassportPayChannel>& All() const { return channels_; }

 private:
  std::vector<PassportPayChannel> channels_;
};

// All goods, by pay channel, shop tab and key; on each level in the order of their arrival.
class Catalogue {
 public:
  void Store(std::string pcId, GoodsData goods);  // in the place of what has its key
  void Clear() { goods_.clear(); }

  const std::vector<GoodsData>& All() const { return goods_; }
  bool Has(std::string_view pcId) const;
  std::vector<GoodsData> Tab(std::string_view pcId, int tab) const;
  std::optional<GoodsData> Find(std::string_view pcId, std::string_view productId) const;  // the first
  std::optional<GoodsData> Find(std::string_view pcId, int tab, std::string_view key) const;

  Json ToJson() const;
  static Catalogue FromJson(const Json& cache);  // empty when it is broken

 private:
  std::vector<GoodsData> goods_;
};

}  // namespace store
