#pragma once

#include <string>
#include <vector>

#include "platform/values/Json.h"

// What sells goods of the game server on one pay channel.
struct GSGoodPayChannel {
  std::string ChannelName;  // as the game server writes it
  std::string PCID;
  std::string IapID;  // the product id there
};

// Goods of the treasure shop. The game server lists them, the account service sells them.
struct GSGoodData {
  std::string ID, GoodName, IconURL, Description;
  bool IsSuggest = false;
  std::vector<GSGoodPayChannel> IAPs;
  std::string giftId = {};  // not the server's: set by a seller who knows which gift he means
};

struct GSGoodsResponse {
  static GSGoodsResponse Read(const Json& data);
  std::vector<GSGoodData> goods_vip, goods_giftpack, goods_inoristone;
};
