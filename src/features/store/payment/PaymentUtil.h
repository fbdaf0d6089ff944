#pragma once

#include <optional>

#include "features/store/catalogue/GameServerGoods.h"
#include "features/store/catalogue/GoodsData.h"

// Between the goods of the game server and those of the account service.
class PaymentUtil {
 public:
  static bool IsGiftPack(const GSGoodData& entry);  // it is bought as a gift
  static std::optional<GSGoodData> GetGSGiftPackGoodsData(const GoodsData& goods);
};
