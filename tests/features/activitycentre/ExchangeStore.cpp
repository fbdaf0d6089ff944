/*
 * Checks the exchange store through its window: goods are opened, paid for and filtered, and the
 * stock is loaded again when purchases arrive. The tests mostly plant answers on the two store
 * paths and compare the player's balance before and after, including exchanges that are answered
 * late or sparsely.
 */
#include "Tour.h"
#include "data/player/UserData.h"
#include "data/player/UserInfo.h"
#include "features/activitycentre/exchangestore/UIExchangeStore.h"
#include "features/store/Offers.h"
#include "ui/framework/UISystem.h"
#include "ui/kit/navigation/OpenWindow.h"

namespace {

constexpr const char* kStores = "exchangeStores.php?do=GetStores";
constexpr const char* kExchange = "exchangeStores.php?do=ExchangeStoreByProp";

class ExchangeStoreTour : public HubTour {
 protected:
  static void Enter() {
    Tap("m_btnExchangeStore");
    ExpectTop("ExchangeStore");
    Settle();
  }
  static void Agree() {
    Tap("exchange");
    Tap("sure");
  }
};

TEST_F(ExchangeStoreTour, GoodsAreSoughtAndPaidFor) {
  Enter();
  const std::int64_t stones = UserData::Info()->InoriStone();
  Read("X60");
  Shoot("exchange-store");
  Tap("A rune, hardly used");
  // No question follows the tap, so this good cannot be exchanged at present.
  Tap("exchange");
  EXPECT_FALSE(UISystem::TopMessageBox());
  Back();

  Tap("Two of a kind");
  Shoot("exchange-store-good");
  FailNext(kExchange);
  Agree();
  Read(kRefusal);
  Back();
  Read("Available 2");
  // The exchange itself succeeds and the load of the stock after it fails. The refusal is shown
  // first, but the award still follows, X60 has become X40 and the stones are paid.
  FailNext(kStores);
  Agree();
  Read(kRefusal);
  Back();
  Tap("btn_confirm");
  Read("X40");
  EXPECT_EQ(Sent(kExchange)["StoreId"], "2");
  EXPECT_EQ(UserData::Info()->InoriStone(), stones - 10);

  Tap("filter");
  Tap("On sale");
  Shoot("exchange-store-filter");
  Tap("sure");
  Read("Keys for all doors");
  EXPECT_FALSE(Seen("Two of a kind"));
  Tap("coins");
  Tap("currency");
  Shoot("exchange-store-tabs");
  Back();
  Back();
  EXPECT_FALSE(Seen("buyToken"));
  Tap("currency");
  Tap("Capsule Token");
  Read("Nothing to be had here.");
  Tap("close");
  ExpectTop("MainInterface");
}

TEST_F(ExchangeStoreTour, ASparseAnswerKeepsTheStonesAndATab) {
  OpenWindow(&UIExchangeStore::SetFromCapsuleToy);
  Read("Coins for tokens");
  Tap("currency");
  Tap("Inori stones");
  const std::int64_t stones = UserData::Info()->InoriStone();
  // An answer without balances: the 10 stones are taken off by the client itself. The stock is not
  // asked for again until the message is closed.
  server.SetAnswer(kExchange, R"({"data": []})");
  server.SetAnswer(
      kStores,
      R"({"data": {"stores": {"on": {"1": {"Title": "The last one", "ConditionList": {"503": 1}}}}}})");
  Tap("Two of a kind");
  Agree();
  Read("The exchange is done.");
  EXPECT_EQ(Asked(kStores), 1);
  Back();
  Read("The last one");
  EXPECT_EQ(UserData::Info()->InoriStone(), stones - 10);
}

TEST_F(ExchangeStoreTour, StonesThatAreDeliveredLateCount) {
  // Builds a stock of one good that costs 5 of prop 88, with the given number owned.
  const auto stock = [](int stones) {
    return fmt::format(R"({{"data": {{"props": {{"88": {{"Cnt": {}}}}}, "stores": {{"on": {{"1": {{
        "Title": "The last one", "ConditionList": {{"88": 5}}}}}}}}}}}})",
                       stones);
  };
  const auto deliver = [&](int stones) {
    server.SetAnswer(kStores, stock(stones));
    UISystem::BroadcastMessage("OnPurchaseArrived");
    Settle();
  };
  Enter();
  deliver(4);
  Tap("The last one");
  // The good is already open with 4 of 5 stones. The delivery has to reach its open page, or the
  // exchange would still be turned down.
  deliver(5);
  Tap("exchange");
  EXPECT_TRUE(UISystem::TopMessageBox());
  Back();

  deliver(4);
  TreasureShopWindow::Show({});
  Settle();
  // Arrives while the shop covers the store, and has to count once the shop is closed.
  deliver(5);
  Back();
  Settle();
  Tap("exchange");
  EXPECT_TRUE(UISystem::TopMessageBox());
  Back();

  FailNext(kStores);
  UISystem::BroadcastMessage("OnPurchaseArrived");
  Read(kRefusal);
  Back();
  Settle();
  EXPECT_TRUE(Seen("exchange")) << "the good stays open";
}

TEST_F(ExchangeStoreTour, AnExchangeIsBookedAlsoWhenTheStoreHasGone) {
  Enter();
  const std::int64_t coins = UserData::Info()->Coins();
  server.Next(sample::Fault::Late, kExchange);
  Tap("The merchant's greeting");
  Agree();
  // Leaves the store before the answer is released; the 500 coins are booked all the same.
  UISystem::Backward(UISystem::TopWindow());
  ExpectTop("MainInterface");
  server.Release();
  StepFor(0.5);
  EXPECT_EQ(UserData::Info()->Coins(), coins + 500);
}

TEST_F(ExchangeStoreTour, TheOrdersAndTheWayToMoreStonesLeadBack) {
  Enter();
  Tap("sort");
  Shoot("exchange-store-sort");
  Back();
  // The way to more stones replaces the goods on screen, and going back must bring them out again.
  Tap("buyGem");
  Settle();
  Shoot("exchange-store-more");
  EXPECT_FALSE(Seen("Two of a kind"));
  Back();
  Read("Two of a kind");
}

}  // namespace
