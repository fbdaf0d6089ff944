#include "net/Ask.h"

#include "net/NetTest.h"

namespace {

using AskTest = NetTest;
using sample::Fault;

class Shop : public Component {
 public:
  Task<> Buy(int goods) {
    auto answer = co_await Ask(this, "shop.php?do=Buy", {{"GoodsId", goods}});
    loadingWhenTold = UISystem::inLoading();
    answer ? ++bought : ++refused;
  }
  int bought = 0, refused = 0;
  bool loadingWhenTold = false;
  CALLS(Shop)
};

TEST_F(AskTest, ShowsTheLoadingBoxAndTakesOnePressAtATime) {
  server.SetAnswer("shop.php?do=Buy", R"({"expects": ["GoodsId"], "data": {}})");
  Shop& shop = Object::Create("Shop").Add<Shop>();
  ExpectLogged("ShowLoading not happen on the top layer");
  shop.Buy(1);
  shop.Buy(2);
  EXPECT_TRUE(UISystem::inLoading());
  EXPECT_TRUE(StepUntil([&] { return shop.bought; }));
  EXPECT_FALSE(shop.loadingWhenTold);
  EXPECT_EQ(server.Requests("shop.php?do=Buy").size(), 1u);

  server.Next(Fault::Failure3);
  ExpectLogged("ShowLoading not happen on the top layer");
  shop.Buy(3);
  EXPECT_TRUE(StepUntil([&] { return shop.refused; }));
  EXPECT_FALSE(shop.loadingWhenTold);
  EXPECT_EQ(shop.bought, 1);
}

TEST_F(AskTest, EndsWithItsAsker) {
  server.Next(Fault::Late);
  Object& object = Object::Create("Shop");
  ExpectLogged("ShowLoading not happen on the top layer");
  object.Add<Shop>().Buy(1);
  StepFor(0.1);
  object.DestroyNow();
  EXPECT_FALSE(UISystem::inLoading());
  server.Release();
  StepFor(0.1);
}

// A window that opens with several questions is not shown before the last answer.
TEST_F(AskTest, WaitsForAllThatSomebodyAsks) {
  server.Next(Fault::Late, "login.php?do=cdnurl");
  Object& object = Object::Create("Shop");
  Shop& shop = object.Add<Shop>();
  ExpectLogged("ShowLoading not happen on the top layer");
  auto slow = Ask(&shop, "login.php?do=cdnurl"), fast = Ask(&shop, "aacrole.php?do=getUrl");
  EXPECT_TRUE(Wait(fast));
  EXPECT_TRUE(UISystem::inLoading());
  server.Release();
  EXPECT_TRUE(Wait(slow));
  EXPECT_FALSE(UISystem::inLoading());
}

}  // namespace
