#include "net/Ask.h"

#include "net/NetTest.h"

namespace {

class AskTest : public NetTest {
 protected:
  AskTest() { server.SetAnswer("shop.php?do=Buy", R"({"expects": ["GoodsId"], "data": {}})"); }
};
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
  Shop& shop = Object::Create("Shop").Add<Shop>();
  shop.Buy(1);
  shop.Buy(2);
  EXPECT_TRUE(UISystem::inLoading());
  EXPECT_TRUE(StepUntil([&] { return shop.bought; }));
  EXPECT_FALSE(shop.loadingWhenTold);
  EXPECT_EQ(server.Requests("shop.php?do=Buy").size(), 1u);

  server.Next(Fault::Failure3);
  shop.Buy(3);
  EXPECT_TRUE(StepUntil([&] { return shop.refused; }));
  EXPECT_FALSE(shop.loadingWhenTold);
  EXPECT_EQ(shop.bought, 1);
}

TEST_F(AskTest, EndsWithItsAsker) {
  server.Next(Fault::Late);
  Object& object = Object::Create("Shop");
  object.Add<Shop>().Buy(1);
  StepFor(0.1);
  object.DestroyNow();
  EXPECT_FALSE(UISystem::inLoading());
  server.Release();
  StepFor(0.1);
}

TEST_F(AskTest, KeepsTheLoadingBoxForTheLast) {
  Shop& shop = Object::Create("Shop").Add<Shop>();
  for (const Component* other :
       {static_cast<const Component*>(&shop), static_cast<const Component*>(nullptr)}) {
    server.Next(Fault::Late, "login.php?do=cdnurl");
    auto slow = Ask(&shop, "login.php?do=cdnurl"), fast = Ask(other, "aacrole.php?do=getUrl");
    EXPECT_TRUE(Wait(fast));
    EXPECT_TRUE(UISystem::inLoading());
    server.Release();
    EXPECT_TRUE(Wait(slow));
    EXPECT_FALSE(UISystem::inLoading());
  }
}

}  // namespace
