#include "sample/Operations.h"

namespace sample {
namespace {

// Ends the wait for the next fight, and tells what it has cost.
template <int price>
void EndWait(Call& call) {
  call.player.Pay("Cash", price);
  call.answer.set("data", Json::Object({{"Cash", price}}));
}

// ... where the client names the price.
void EndWaitForCash(Call& call) {
  std::int64_t price = Json(call["Cash"]).integer();
  call.player.Pay("Cash", price);
  call.answer.set("data", Json::Object({{"Cash", price}}));
}

const Operations kArena{
    {"arena.php?do=BuyThievesTime", EndWaitForCash},
    {"boss.php?do=BuyTime", EndWaitForCash},
    {"arena.php?do=BuyFreeTime", EndWait<5>},
    {"arena.php?do=BuyTime", EndWait<1>},
};

}  // namespace
}  // namespace sample
