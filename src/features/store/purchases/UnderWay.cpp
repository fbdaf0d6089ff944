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
constexpr double kDeliverySeconds = 3;
constexpr int kMostRefusals = 60;  // one in ten seconds at most

struct Payment {
  std::string goods;   // their key
  std::int64_t count;  // what "limitNum" says once they have arrived
  double time;
};
struct Payments : PerPlayer<Payments> {
  std::vector<Payment> all;
};

std::int64_t Bought(const GoodsData& goods) {
  return goods.data["limitNum"].integer();
}

std::vector<Payment>& NewPayments() {
  std::vector<Payment>& all = Payments::Instance().all;
  std::erase_if(all, [](const Payment& it) { return Time::Real() >= it.time + kLongestDelivery; });
  return all;
}

// An arrival is seen only while its day lasts: the next one counts from 0 again.
Task<> LookSoon(Session&) {
  co_await Seconds(kDeliverySeconds);
  co_await StoreController::Instance().GetPassportPayChannels();
}

}  // namespace

void NotePaid(const GoodsData& goods) {
  std::int64_t before = Bought(goods);
  for (const Payment& earlier : NewPayments())
    if (earlier.goods == goods.Key()) before = std::max(before, earlier.count);
  NewPayments().push_back({goods.Key(), before + 1, Time::Real()});
  if (goods.data.has("limitNum")) LookSoon(Session::Current());
}

void NoteListed(const GoodsData& goods) {
  std::erase_if(NewPayments(),
                [&](const Payment& it) { return it.goods == goods.Key() && it.count <= Bought(goods); });
}

std::int64_t UnderWay(const GoodsData& goods) {
  const auto waits = [&](const Order& order) {
    if (order.refusals >= kMostRefusals) return false;
    const GoodsData paid = GoodsOf(order);
    // The grades of the pass follow each other, so the next one's price is not known yet.
    const bool isGrade = paid.IsBattlePass() && goods.IsBattlePass();
    const bool isThis = paid.Key() == goods.Key() && Bought(goods) <= Bought(paid);
    return BuyerOf(order).gameRoleId == UserData::Uid() && (isGrade || isThis);
  };
  return std::max(std::ranges::count(NewPayments(), goods.Key(), &Payment::goods),  // most orders are in both
                  std::ranges::count_if(StoreController::Instance().pendingOrderQueue, waits));
}

void TellUnderWay() {
  AlphaBox::Tell("payment.underWay");
}

}  // namespace store
