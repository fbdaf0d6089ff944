/*
 * Checks requests made on behalf of a component: Ask for a look, Act for a deed that must not
 * happen twice by accident. The tests queue faults at the sample server with Next, before the
 * request they are to spoil, then step until the tasks end. They judge by what the server has
 * received, by the loading box and by counters on small test components. Late answers are held
 * until Release.
 */
#include "net/Ask.h"

#include "TempAssets.h"
#include "data/player/UserData.h"
#include "net/NetTest.h"
#include "net/Patiently.h"
#include "platform/scene/Input.h"
#include "platform/widgets/Widgets.h"
#include "ui/framework/AskToOpen.h"

namespace {

using sample::Fault;

class AskTest : public NetTest {
 protected:
  AskTest() { server.SetAnswer("shop.php?do=Buy", R"({"expects": ["GoodsId"], "data": {}})"); }
};

class Shop : public Component {
 public:
  // Notes whether the loading box is still up at the moment the answer reaches the caller, before
  // counting it. The box must be gone by then, on success and on failure alike.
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
  // The second Buy was called while the first was under way and must not have reached the server.
  EXPECT_EQ(server.Requests("shop.php?do=Buy").size(), 1u);

  server.Next(Fault::Failure3);
  shop.Buy(3);
  EXPECT_TRUE(StepUntil([&] { return shop.refused; }));
  EXPECT_FALSE(shop.loadingWhenTold);
  EXPECT_EQ(shop.bought, 1);
}

TEST_F(AskTest, TwoQuickTapsActOnce) {
  Shop& shop = Object::Create("Shop").Add<Shop>();
  Object& button = Object::Create("Buy", &shop.object());
  button.Add<TouchArea>().size = Vec2{100, 100};
  button.Add<Button>().click.also = {&shop, [&shop] { Act(&shop, "shop.php?do=Buy", {{"GoodsId", 1}}); }};
  // The taps come about 0.2 seconds apart. The second is dropped although the first answer is
  // already there, and the third, about 0.4 seconds after the first, buys again: hence 1, 1, 2.
  for (const std::size_t bought : {1, 1, 2}) {
    Input::Press({});
    Input::Release();
    StepFor(0.2);
    EXPECT_FALSE(UISystem::inLoading()) << "the answer has come";
    EXPECT_EQ(server.Requests("shop.php?do=Buy").size(), bought);
  }
}

TEST_F(AskTest, EndsWithItsAsker) {
  server.Next(Fault::Late);
  Object& object = Object::Create("Shop");
  object.Add<Shop>().Buy(1);
  StepFor(0.1);
  // The asker goes while its answer is held back. Its box must go with it, and the answer released
  // afterwards must not resume a coroutine of the destroyed Shop.
  object.DestroyNow();
  EXPECT_FALSE(UISystem::inLoading());
  server.Release();
  StepFor(0.1);
}

TEST_F(AskTest, BooksASuccessForThePlayerWhoAsked) {
  int booked = 0;
  // The booking has to run although the asker is destroyed right after the call, so it captures
  // the counter and nothing of the object.
  const auto buyAndLeave = [&] {
    Object& object = Object::Create("Shop");
    Act(&object.Add<Shop>(), "shop.php?do=Buy", {{"GoodsId", 1}}, [&booked] { ++booked; });
    object.DestroyNow();
  };
  buyAndLeave();
  EXPECT_TRUE(StepUntil([&] { return booked == 1; }));

  server.Next(Fault::Failure3, "shop.php?do=Buy");
  EXPECT_FALSE(Wait(Act(nullptr, "shop.php?do=Buy", {{"GoodsId", 1}}, [&booked] { ++booked; })));
  auto late = Act(nullptr, "shop.php?do=Buy", {{"GoodsId", 1}}, [&booked] { ++booked; });
  // The request is under way when the session ends, so its success belongs to a player who has
  // left. Neither it nor the failure before it is booked, and the count stays at 1.
  Session::End();
  Wait(late);
  EXPECT_EQ(booked, 1);
}

TEST_F(AskTest, ServesOtherServicesAlike) {
  server.SetAnswer("/abyss/api/enterLayer", R"({"expects": ["level"], "data": {"level": 4}})");
  Wait(GameServer::LoginForPassport());
  IndepService abyss;
  abyss.Init(server.address() + "abyss");
  Object& object = Object::Create("Shop");
  Shop& shop = object.Add<Shop>();
  std::int64_t levels = 0;
  // Each booked answer adds its level of 4. Four calls are made below, two presses in each of the
  // two forms of Act, and the sum of 8 shows that two were booked, even though the asker is gone.
  const auto book = [&levels](const auto& answer) { levels += answer["level"].integer(); };
  for (int press = 0; press < 2; ++press) {
    Act(&shop, abyss, "/api/enterLayer", {{"level", 3}}, book);
    Act(
        &shop, [&] { return abyss.Post("/api/enterLayer", Json::Object({{"level", 3}}), Asker::Actor); },
        book);
  }
  EXPECT_TRUE(UISystem::inLoading());
  object.DestroyNow();
  EXPECT_FALSE(UISystem::inLoading());
  Wait(abyss.Post("/api/enterLayer", Json::Object({{"level", 3}}), Asker::Actor));  // the last of the queue
  EXPECT_EQ(levels, 8);
}

TEST_F(AskTest, ReadsAMemberInTheDataFirstAndThenBesideIt) {
  const GameServer::Response answer(
      Json::Parse(R"({"status": 1, "a": 1, "b": 2, "data": {"a": 3, "c": 4}})"));
  EXPECT_EQ(answer["a"].integer(), 3);
  EXPECT_EQ(answer["b"].integer(), 2);
  EXPECT_EQ(answer["c"].integer(), 4);
}

TEST_F(AskTest, KeepsTheLoadingBoxForTheLast) {
  Shop& shop = Object::Create("Shop").Add<Shop>();
  // The second round asks without a component, and the box must behave the same. Requests pile up
  // over the rounds, hence 1 and then 2 below.
  for (const Component* other :
       {static_cast<const Component*>(&shop), static_cast<const Component*>(nullptr)}) {
    server.Next(Fault::Late, "login.php?do=cdnurl");
    auto slow = Ask(&shop, "login.php?do=cdnurl"), fast = Ask(other, "aacrole.php?do=getUrl");
    EXPECT_TRUE(Wait(fast));
    EXPECT_TRUE(
        StepUntil([&] { return server.Requests("login.php?do=cdnurl").size() == (other ? 1u : 2u); }));
    // The fast answer has come, but the slow one still needs the box.
    EXPECT_TRUE(UISystem::inLoading());
    server.Release();
    EXPECT_TRUE(Wait(slow));
    EXPECT_FALSE(UISystem::inLoading());
  }
}

// Hands the asker on to the request, so that Ask can run a whole function in place of a named
// operation.
Task<bool> RequestGoods(Asker asker) {
  co_return (co_await GameServer::Request("shop.php?do=GetGoods", {}, asker)).Success();
}

// Its rows tell a price that each purchase changes.
class Stall : public UIWindow {
 public:
  void OnLoad(Navigation&) override {}
  // Counts its calls and keeps whether the last one got an answer. The test calls it once itself;
  // the other loads come from a lost purchase.
  Task<> LoadAnew() {
    ++loads;
    answered = co_await Ask(this, RequestGoods);
  }
  int loads = 0;
  bool answered = false;
  CALLS(Stall, LoadAnew)
};

TEST_F(AskTest, LearnsWhatIsTrueAfterALostAnswer) {
  UserData::Instance().OnAckUserinfo(Json::Object({{"Uid", "1001"}}));  // who signs in has nothing yet
  server.SetAnswer("shop.php?do=GetGoods", R"({"data": {}})");
  // The assets need to last only until the window is made, so they go when the lambda returns.
  const auto open = [](std::string name) {
    const TempAssets assets;
    assets.Write(name + ".xml", "<window class='Stall'/>");
    return UISystem::CreateWindow<Stall>(name);
  };
  Stall& stall = *open("Stall");
  // The row asks, not the window: a lost act must find its way from a child up to the Stall that
  // shows the goods.
  const Component& row = Object::Create("Row", &stall.object()).Add<Shop>();
  const auto purchases = [this] { return server.Requests("shop.php?do=Buy").size(); };
  // Acts or merely looks, with the same form. It waits for the loading box as well as the answer,
  // because the window may still be loading anew after the answer is in.
  const auto buy = [&](bool acts = true) {
    const Form form{{"GoodsId", 1}};
    Task<GameServer::Response> answer =
        acts ? Act(&row, "shop.php?do=Buy", form) : Ask(&row, "shop.php?do=Buy", form);
    EXPECT_TRUE(StepUntil([&] { return !answer.running() && !UISystem::inLoading(); }));
    return answer.result().Success();
  };
  // Every lost answer also logs an error, so each fault is paired with one expected line.
  const auto lose = [this](const char* operation, int times = 1) {
    for (; times > 0; --times) {
      server.Next(Fault::HangUp, operation);
      ExpectLogged("transfer closed");
    }
  };

  // A refusal is a clear answer, and a lost look is simply asked again, so neither makes the
  // window load. Only the lost act further down brings loads to 1.
  server.Next(Fault::Refusal);
  buy();
  lose("shop.php?do=Buy");
  EXPECT_TRUE(buy(false)) << "a look is repeated";
  EXPECT_EQ(stall.loads, 0);
  lose("shop.php?do=Buy");
  buy();
  EXPECT_EQ(stall.loads, 1);
  EXPECT_TRUE(stall.answered);

  // What he only looks at bars no act.
  lose("shop.php?do=GetGoods", 3);
  // Three losses in a row use up the repeats of a look, and answered ends as false. The purchase
  // after it still goes through, as no act is in doubt.
  stall.LoadAnew();
  EXPECT_TRUE(StepUntil([] { return !UISystem::inLoading(); }));
  EXPECT_FALSE(stall.answered);
  EXPECT_TRUE(buy());

  // As long as it learns nothing, a press buys nothing.
  lose("shop.php?do=Buy");
  lose("shop.php?do=GetGoods", 3);
  buy();
  EXPECT_FALSE(stall.answered);
  // The purchase was lost and so was the load that should have shown its outcome. The next press
  // therefore sends no purchase but loads again; once that is answered, the press after it buys.
  const std::size_t before = purchases();
  EXPECT_FALSE(buy());
  EXPECT_EQ(purchases(), before);
  EXPECT_TRUE(stall.answered);
  EXPECT_TRUE(buy());
  EXPECT_EQ(purchases(), before + 1);

  // Another window has nothing to do with it.
  lose("shop.php?do=Buy");
  lose("shop.php?do=GetGoods", 3);
  buy();
  // The doubt belongs to the Stall, so an act asked by another window is sent at once.
  EXPECT_TRUE(Wait(Act(open("Another"), "shop.php?do=Buy", {{"GoodsId", 1}})));
}

TEST_F(AskTest, TellsOfALostAnswerOnce) {
  constexpr const char* kProfile = "user.php?do=GetUserinfo";
  UserData::Instance().OnAckUserinfo(Json::Object({{"Uid", "1001"}}));
  server.Next(Fault::HangUp, "shop.php?do=Buy");
  ExpectLogged("transfer closed");
  // Holding back the profile keeps the lookup after the lost act busy, so the message can be seen
  // while the box is still up. The lookup must end without the Release below, and without a second
  // message.
  server.Next(Fault::Late, kProfile);
  Act(&Object::Create("Shop").Add<Shop>(), "shop.php?do=Buy", {{"GoodsId", 1}});
  EXPECT_TRUE(CloseBox().starts_with("The server cannot be reached."));
  EXPECT_TRUE(UISystem::inLoading()) << "what has happened is still looked up";
  EXPECT_TRUE(StepUntil([] { return !UISystem::inLoading(); }));
  StepFor(0.2);
  EXPECT_EQ(UISystem::TopMessageBox(), nullptr);
  server.Release();
}

TEST_F(AskTest, ASilentLineIsTold) {
  UserData::Instance().OnAckUserinfo(Json::Object({{"Uid", "1001"}}));
  for (int look = 0; look < 9; ++look) server.Next(Fault::Late, "user.php?do=GetUserinfo");
  // Starts the lookup with no window and no earlier message about the line. When the looks stay
  // unanswered, the lookup has to tell the player itself.
  ask::OnLostAct(nullptr);
  EXPECT_TRUE(StepUntil([] { return !UISystem::inLoading(); }));
  EXPECT_TRUE(CloseBox().starts_with("The server cannot be reached."));
  server.Release();
}

TEST_F(AskTest, KeepsAskingForOnePlayerAndOnceAtATime) {
  constexpr const char* kHints = "shop.php?do=GetHints";
  server.SetAnswer(kHints, R"({"data": {}})");
  const auto ask = [] { return UntilItComes([] { return GameServer::Request(kHints); }); };
  const auto asked = [this] { return server.Requests(kHints).size(); };
  for (const Fault fault : {Fault::Refusal, Fault::Refusal, Fault::Late, Fault::Refusal})
    server.Next(fault, kHints);
  // The second call ends at once because the first is still asking. The first is refused twice and
  // held at its third request, where the session ends; ten seconds later there must still be 3.
  const auto first = ask(), second = ask();
  EXPECT_FALSE(second.running());
  EXPECT_TRUE(StepUntil([&] { return asked() == 3; }));
  Session::End();
  server.Release();
  StepFor(10);
  EXPECT_FALSE(first.running() || first.done()) << "the next player hears nothing of it";
  EXPECT_EQ(asked(), 3u);
  EXPECT_TRUE(Wait(ask()));
  // The new call meets the one refusal left in the queue, then succeeds: 3 + 2 = 5.
  EXPECT_EQ(asked(), 5u);
}

// It cannot be shown before it knows what it has asked for while it was loading.
class FriendsWindow : public UIWindow {
 public:
  void OnLoad(Navigation& navigation) override {
    navigation.startLoading = true;
    navigation.startTransferEffect = false;
    Fill();
  }
  // Both requests start before the first co_await, so they run side by side. The window counts as
  // filled when both have ended, whether they succeeded or not.
  Task<> Fill() {
    auto friends = Ask(this, "friend.php?do=GetFriends"), hosts = Ask(this, "aacrole.php?do=getUrl");
    co_await friends;
    co_await hosts;
    filled = true;
  }
  void OnAtop(const Navigation&) override { shown = true; }
  bool filled = false, shown = false;
  CALLS(FriendsWindow)
};

TEST_F(AskTest, LetsAWindowOpenWhenAllIsThere) {
  TempAssets assets;
  assets.Write("GUI/Friends.xml", "<window class='FriendsWindow'/>");
  assets.Write("GUI/Common/LoadingBox/LoadingUIPrefab.xml", "<panel/>");
  for (bool fails : {false, true}) {
    server.Next(Fault::Late, "friend.php?do=GetFriends");
    if (fails) {
      server.Next(Fault::Failure3, "aacrole.php?do=getUrl");
      ExpectLogged("There is no message box");
    }
    // The server's list keeps growing over both rounds, so the two new requests are counted from
    // here.
    std::size_t before = server.Requests().size();
    auto* window = UISystem::CreateWindow<FriendsWindow>("GUI/Friends");
    ASSERT_TRUE(window);
    EXPECT_TRUE(StepUntil([&] { return server.Requests().size() == before + 2; }));
    StepFor(0.1);
    EXPECT_FALSE(window->shown);
    server.Release();
    EXPECT_TRUE(StepUntil([&] { return window->filled; }));
    // Even in the round where one request fails, the window opens once both have ended; a plain
    // Ask does not close it.
    EXPECT_TRUE(window->shown);
    EXPECT_FALSE(UISystem::inLoading());
    UISystem::DestroyWindow(window);
  }
}

class RankWindow : public UIWindow {
 public:
  void OnLoad(Navigation& navigation) override {
    navigation.startLoading = true;
    navigation.startTransferEffect = false;
    Fill();
  }
  Task<> Fill() {
    // Unlike Ask, a failure here closes the window if it is on top, which leads back to the one
    // below.
    auto answer = co_await AskToOpen(this, "aacrole.php?do=getUrl");
    filled = true;
  }
  bool filled = false;
  CALLS(RankWindow)
};

TEST_F(AskTest, AWindowWithoutItsDataCloses) {
  TempAssets assets;
  assets.Write("GUI/Hub.xml", "<window class='RankWindow'/>");
  assets.Write("GUI/Rank.xml", "<window class='RankWindow'/>");
  assets.Write("GUI/Common/LoadingBox/LoadingUIPrefab.xml", "<panel/>");
  auto* hub = UISystem::CreateWindow<RankWindow>("GUI/Hub");
  EXPECT_TRUE(StepUntil([&] { return hub->filled; }));
  EXPECT_TRUE(hub->isAtop);

  server.Next(Fault::Failure3);
  ExpectLogged("There is no message box");
  UISystem::CreateWindow("GUI/Rank");
  EXPECT_TRUE(StepUntil([&] { return UISystem::InWindow("Hub"); }));
  EXPECT_TRUE(hub->isAtop);

  auto* rank = UISystem::CreateWindow<RankWindow>("GUI/Rank");
  EXPECT_TRUE(StepUntil([&] { return rank->isAtop; }));
  // The order matters. The hub fails first, while the rank window covers it, and nothing changes;
  // then the rank window fails on top and closes, so that InWindow("Hub") holds in the second
  // round.
  for (RankWindow* window : {hub, rank}) {  // one below another stays as it is
    server.Next(Fault::Failure3);
    ExpectLogged("There is no message box");
    window->Fill();
    StepFor(1);
    EXPECT_EQ(UISystem::InWindow("Hub"), window == rank);
  }
}

}  // namespace
