#include "features/store/purchases/UnderWay.h"

#include <algorithm>

#include "core/Session.h"
#include "data/player/UserData.h"
#include "features/store/purchases/OrderCache.h"
#include "platform/system/Time.h"
#include "ui/kit/boxes/GeneralBoxes.h"

namespace store {
namespace {

// After some ten minutes nothing is on its way any longer: who is refused for good may pay anew.
constexpr double kLongestDelivery = 600;  // seconds
constexpr int kMostRefusals = 60;         // one in ten seconds at most

struct Payment {
  GoodsData goods;
  double time;
};
struct Payments : PerPlayer<Payments> {
  std::vector<Payment> all;
};

bool HasArrived(const GoodsData& paid, const GoodsData& listed) {
  return listed.data["limitNum"].integer() > paid.data["limitNum"].integer();
}

}  // namespace

void NotePaid(const GoodsData& goods) {
  Payments::Instance().all.push_back({goods, Time::Real()});
}

void NoteListed(const GoodsData& goods) {
  std::erase_if(Payments::Instance().all, [&](const Payment& payment) {
    return payment.goods.Key() == goods.Key() && HasArrived(payment.goods, goods);
  });
}

std::int64_t UnderWay(const GoodsData& goods) {
  const auto isThis = [&](const GoodsData& paid) {
    return paid.Key() == goods.Key() && !HasArrived(paid, goods);
  };
  const auto isNew = [&](const Payment& payment) {
    return Time::Real() < payment.time + kLongestDelivery && isThis(payment.goods);
  };
  const auto waits = [&](const Order& order) {
    if (order.refusals >= kMostRefusals) return false;
    const GoodsData paid = GoodsOf(order);
    // The grades of the pass follow each other, so the next one's price is not known yet.
    const bool isGrade = paid.IsBattlePass() && goods.IsBattlePass();
    return BuyerOf(order).gameRoleId == UserData::Uid() && (isGrade || isThis(paid));
  };
  return std::max(std::ranges::count_if(Payments::Instance().all, isNew),  // most orders are in both
                  std::ranges::count_if(StoreController::Instance().pendingOrderQueue, waits));
}

void TellUnderWay() {
  AlphaBox::Tell("payment.underWay");
}

}  // namespace store
