/*
 * Turns the rest of a waiting time into a price, asks the player to agree to it, and tells the
 * server. The kind of wait picks a row of the table; RequestBuyTime reckons the price from it,
 * EndWait asks and sends, and the answer is then broadcast under the name in that row.
 */
#include "data/player/EndWait.h"
#include "data/player/Seams.h"
#include "data/player/UserData.h"
#include "data/player/UserInfo.h"
#include "net/Ask.h"
#include "platform/system/Time.h"
#include "ui/framework/UISystem.h"

namespace {

struct Offer {
  int seconds, cash;  // the price of so many seconds; those that have begun count whole
  const char* operation;
  CallName told;
  bool namesPrice;  // to the server
};

// The rows stand in the order of ECoolTimeType, and at() throws for a value beyond them.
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

Task<GameServer::Response> EndWait(const Component& asker, double until, std::int64_t price,
                                   std::string operation, Form form, std::string question) {
  // A refusal leaves by exception, so RequestBuyTime broadcasts nothing then.
  if (!co_await seams::AgreesToPay(std::move(question), price)) throw Cancelled();
  // The wait may have run out while the question stood open: nothing is sent or charged, and an
  // answer made here stands in.
  if (Time::Real() >= until) co_return GameServer::Response(Json::Object({{"status", 1}}));
  co_return co_await Act(&asker, std::move(operation), std::move(form), [](const auto& answer) {
    // Takes off what the answer names, not the price that was shown; a negative amount counts as 0
    // and adds nothing.
    UserData::Info()->Gain("Cash", -std::max<std::int64_t>(answer["Cash"].integer(), 0));
  });
}

Task<> UserData::RequestBuyTime(ECoolTimeType type, double until) {
  const Offer& offer = For(type);
  const std::int64_t seconds = Time::SecondsTo(until);
  // Rounds up to begun units: 601 s of ThievesTime are (601 + 599) / 600 = 2 units, at 5 each 10.
  const std::int64_t price = (seconds + offer.seconds - 1) / offer.seconds * offer.cash;
  const Form form = offer.namesPrice ? Form{{"Cash", price}} : Form();
  UISystem::BroadcastMessage(offer.told, co_await EndWait(Instance(), until, price, offer.operation, form));
}
