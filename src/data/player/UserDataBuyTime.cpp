// Paying to wait no longer.

#include "data/player/Seams.h"
#include "data/player/UserData.h"
#include "data/player/UserInfo.h"
#include "net/Ask.h"
#include "platform/values/Numbers.h"
#include "ui/framework/UISystem.h"

namespace {

struct Offer {
  int seconds, cash;  // the price of so many seconds; those that have begun count whole
  const char* operation;
  CallName told;
  bool namesPrice;  // to the server
};

const Offer& For(UserData::ECoolTimeType type) {
  static const std::array<Offer, 4> offers{{
      {600, 5, "arena.php?do=BuyThievesTime", "OnBuyThievesTime", true},
      {60, 10, "boss.php?do=BuyTime", "OnBuyBossTime", true},
      {60, 5, "arena.php?do=BuyFreeTime", "OnBuyFreeBattleTime", false},
      {60, 1, "arena.php?do=BuyTime", "OnBuyRankBattleTime", false},
  }};
  return offers.at(static_cast<std::size_t>(type));
}

}  // namespace

Task<> UserData::RequestBuyTime(ECoolTimeType type, int secondsLeft) {
  const Offer& offer = For(type);
  const int price =
      Narrow((std::max<std::int64_t>(secondsLeft, 0) + offer.seconds - 1) / offer.seconds * offer.cash);
  if (!co_await seams::AgreesToPay("clearCoolTime", price)) co_return;
  Form form;
  if (offer.namesPrice) form.Add("Cash", price);
  const auto answer = co_await Act(nullptr, offer.operation, std::move(form), [](const auto& bought) {
    Info()->SetCash(Info()->Cash() - bought["Cash"].integer());
  });
  UISystem::BroadcastMessage(offer.told, answer);
}
