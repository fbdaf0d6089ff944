/*
 * Drives the hub's main window against a scripted server and checks what its buttons, red points,
 * notices, chat lines and poster girl then show. A typical test sets answers or faults on the
 * server, opens the hub with a profile, steps time until the effect is due and reads the window's
 * widgets. Answers have to be set before the window is created or returned to, since that is when
 * the hub asks for them. The player's data, the chat, the preferences and the guides are shared by
 * the whole process, so tests clear or overwrite what they depend on. The last test goes through
 * the same hub with taps and pictures.
 */
#include "Tour.h"
#include "account/PassportServer.h"
#include "account/UserAntindulgence.h"
#include "account/UserPassportData.h"
#include "core/GameClient.h"
#include "data/player/OpenEvents.h"
#include "data/player/UserData.h"
#include "data/player/UserInfo.h"
#include "features/chat/ChatHints.h"
#include "features/citylook/Offers.h"
#include "features/hub/Offers.h"
#include "features/tutorial/Offers.h"
#include "net/GameServer.h"
#include "net/NetTest.h"
#include "platform/drawing/Screen.h"
#include "platform/files/Preferences.h"
#include "platform/scene/Input.h"
#include "platform/system/Time.h"
#include "sample/Chat.h"
#include "ui/framework/UISystem.h"
#include "ui/kit/boxes/UpdateAnnouncementMgr.h"
#include "ui/kit/effects/Effect.h"

namespace {

using Activity = ActivityButton::Activity;

// A player in the hub, without a screen.
class HubTest : public NetTest {
 protected:
  // Marks the first entry as done, so that the notes of an update do not open over the hub while a
  // test waits for it to be on top.
  HubTest() {
    PP::PassportServer::Init();
    UpdateAnnouncementMgr::m_isFirstMainUIEnter = false;
    ChatServer::Instance().ClearChat();
  }
  // The singletons outlive the fixture. The chat stops before the player's data is cleared, so it
  // does not go on working for a player who is gone.
  ~HubTest() override {
    ChatServer::Instance().StopWork();
    UserAntindulgence::Clear();
    UserData::Clear();
  }

  // Starts from the same default player at each call and lets the given members replace defaults
  // of the same key: {"Level": 10} turns 32 into 10. A key given to an earlier call is absent
  // again unless repeated, which the tests of missing keys rely on. Returns after the client has
  // taken the answer.
  void SetProfile(const Json& members) {
    Json profile = Json::Object({{"Uid", "1001"}, {"NickName", "Ada Wick"}, {"Level", 32}});
    profile.set("NewFreshStep", Json::Array({1, 2, 3, 4, 5, 6, 7}));  // she has seen all guides
    for (auto [key, value] : members.members()) profile.set(key, value);
    server.SetAnswer("user.php?do=GetUserinfo", Json::Object({{"data", profile}}).dump());
    Wait(UserData::RequestUserInfo());
  }
  // May be called repeatedly in one test. Each call replaces the root window, so a reference from
  // an earlier call must not be used afterwards.
  MainInterface& Open(const Json& profile = Json::Object()) {
    SetProfile(profile);
    // Read before the window exists, because creating it is what brings the client into the chat.
    // On later calls the guest is already there, no second fetch follows, and waiting for one
    // would fail.
    const bool chatBegins = server.chat().guests() == 0;
    const auto asked = [&] { return server.Requests("user.php?do=GetUserinfo").size(); };
    // SetProfile has already made one such request, so the second fetch shows as a growing count
    // and not as a count above zero.
    const std::size_t before = asked();
    UISystem::CreateRootWindow(MainInterface::kPath, {});
    if (chatBegins) {  // it has the profile fetched once more
      EXPECT_TRUE(StepUntil([&] { return asked() > before; }));
      Wait(UserData::RequestUserInfo());
    }
    StepFor(0.1);
    return *MainInterface::Instace;
  }
  // Gives null when the panel holds no button for the activity. Needs an open hub, as it goes
  // through Instace.
  static ActivityButton* ButtonOf(Activity activity) {
    for (const Ref<ActivityButton>& button : MainInterface::Instace->activityPanel->activityBtns) {
      if (button->activity == activity) return button.get();
    }
    return nullptr;
  }
  // False for a missing button as well as for a hidden one, so an EXPECT_FALSE on it does not tell
  // the two apart.
  static bool Shows(Activity activity) { return ButtonOf(activity) && ButtonOf(activity)->object().shown(); }
};

// Three of the ten services fail in different ways: an HTTP error, an unreadable body and a
// refusal by the game. The other seven must still be asked, and neither a loading screen nor a
// message box may appear.
TEST_F(HubTest, StartsAllServicesWhateverBecomesOfEach) {
  constexpr const char* kServices[] = {
      "awakingCard.php?do=GetAwakingCard",    "kanban.php?do=Default",
      "noviceTasks.php?do=GetUserTaskStatus", "user.php?do=GetGlory",
      "GodGrace.php?do=GodGraceCamps",        "FightScenes.php?do=Default",
      "mapstage.php?do=GetMapFightInfos",     "seasonmapstage.php?do=PointAward",
      "seasonmapstage.php?do=GetMapStageALL", "seasonmapstagedlc.php?do=GetMapStageALL"};
  server.Next(sample::Fault::Status500, "kanban.php?do=Default");
  server.Next(sample::Fault::Garbage, "noviceTasks.php?do=GetUserTaskStatus");
  server.Next(sample::Fault::Failure4, "seasonmapstage.php?do=PointAward");
  // Announced ahead of Open, since the faults strike while the hub is coming up.
  ExpectLogged("HTTP status 500");
  ExpectLogged("bytes without JSON");
  MainInterface& hub = Open();
  EXPECT_TRUE(StepUntil([&] { return hub.isAtop; }));
  EXPECT_FALSE(UISystem::inLoading()) << "nobody has to wait for the answers";
  for (const char* service : kServices) {
    EXPECT_TRUE(StepUntil([&] { return server.Requests(service).size() == 1; })) << service;
  }
  EXPECT_TRUE(StepUntil([&] { return server.chat().guests() == 1; }));
  EXPECT_FALSE(UISystem::TopMessageBox()) << "nobody has asked for them";

  // Another root window takes the hub's place. Instace has to become null, or late answers would
  // reach for a window that no longer exists.
  UISystem::CreateRootWindow("GUI/Gallery/CardShelf", {});
  StepFor(1);
  EXPECT_FALSE(MainInterface::Instace) << "nobody uses a hub that has gone";
}

// Mixes numbers as text, arrays, objects and plain words into the flags. A value that cannot be
// read counts as off or zero for its own entrance, while the readable ones beside it still work:
// FriendApplyNum as an object gives no red point, yet NewEmail 2 does.
TEST_F(HubTest, AnOddKeyOfTheProfileCostsNoOtherEntrance) {
  MainInterface& hub = Open(Json::Parse(R"({
    "Coins": "184500", "Cash": 760, "InoriStone": [], "FriendApplyNum": {"odd": true}, "NewEmail": 2,
    "storeRedFlag": "1", "JourneyActStatus": "yes", "DevoteActStatus": {"maze": true}, "Boss": "1",
    "actStatus": {"RechargeGiftByStoneOpen": "2", "LevelAwardStatus": "1", "LevelAwardNotShow": "1",
                  "CrossServerBattle": "1", "forceBattle": true, "BossTowerOpen": {"odd": 1}, "NewBossOpen": "1", "PveOpen": "1", "PveOpenCountDown": "soon",
                  "SeasonDlcInfo": [1]}
  })"));
  const UserInfoNotice& bar = *hub.object().Get<UserInfoNotice>();
  EXPECT_EQ(*bar.m_pobjLvLabel->text, "LV.32");
  EXPECT_FALSE(bar.m_pobjSocietyButton->redPointVisible);
  EXPECT_TRUE(bar.m_pobjMailButton->redPointVisible && hub.m_btnExchangeStore->redPointVisible);
  EXPECT_TRUE(hub.m_pobjRechargeGiftOpen->shown());
  // LevelAwardStatus says open, but LevelAwardNotShow overrules it, so both places that lead to
  // the growth fund stay hidden.
  EXPECT_FALSE(hub.m_pobjGrowthFundOpen->shown() || Shows(Activity::GrowthFund));
  EXPECT_FALSE(Shows(Activity::DevilTrials) || Shows(Activity::RanShaoZhengcheng));
  for (Activity open : {Activity::NewDevilTrials, Activity::StarExpedition, Activity::ShouRenShangDian,
                        Activity::Devil, Activity::ExchangeStore}) {
    EXPECT_TRUE(Shows(open)) << static_cast<int>(open);
  }
  EXPECT_FALSE(Shows(Activity::KuaFuZhan) || Shows(Activity::ManHuangZhengBa)) << "they have no window";
  const OpenEvents& events = OpenEvents::Instance();
  EXPECT_TRUE(events.OpenMoShenSiNue && events.OpenXingChenYuanZheng && !events.OpenMoShenShiLian);

  // The unreadable count must not have spoilt the field: a later valid value still reaches the red
  // point.
  UserData::Info()->SetFriendApplyNum(1);
  EXPECT_TRUE(StepUntil([&] { return *bar.m_pobjSocietyButton->redPointVisible; }));
}

TEST_F(HubTest, TheStoresNewsMarkBothButtons) {
  // Empty answers here leave storeRedFlag as the one thing that differs between the two rounds.
  for (const char* events : {"GetActInfo", "CollectInfo", "FindExchangeCard"})
    server.SetAnswer(fmt::format("collectCard.php?do={}", events), R"({"data": []})");
  MainInterface& hub = Open();
  // The order matters: "1" lights both marks, and "0" must then put them out in the same window,
  // without opening the hub again.
  for (const char* flag : {"1", "0"}) {
    SetProfile(Json::Object({{"storeRedFlag", flag}}));
    StepFor(0.1);
    EXPECT_EQ(*hub.m_btnExchangeStore->redPointVisible, *flag == '1');
    EXPECT_EQ(*hub.object().Get<UserInfoNotice>()->m_pobjActivityButton->redPointVisible, *flag == '1');
  }
}

// For the two expeditions a missing key keeps the last known state, and an explicit zero closes
// them, be it the text "0" or the number 0. The cases build on each other: the first two rely on
// what Open set, and the closing one has to come last.
TEST_F(HubTest, ExpeditionsStayOpenUntilTheProfileSaysOtherwise) {
  Open(Json::Parse(R"({"actStatus": {"PveOpen": "1", "PveSeasonOpen": "1", "NewBossOpen": "1"}})"));
  const OpenEvents& events = OpenEvents::Instance();
  const std::pair<const char*, bool> cases[] = {
      {"{}", true},
      {R"({"actStatus": {"PVP": 0}})", true},
      {R"({"actStatus": {"PveOpen": "0", "PveSeasonOpen": 0}})", false}};
  for (auto [profile, open] : cases) {
    SetProfile(Json::Parse(profile));
    StepFor(0.1);
    EXPECT_EQ(events.OpenXingChenYuanZheng, open) << profile;
    EXPECT_EQ(events.OpenSaijiYuanZheng, open) << profile;
    // The buttons follow the latest profile instead. With "{}" OpenEvents still says open, but the
    // entrances are hidden.
    EXPECT_FALSE(Shows(Activity::StarExpedition) || Shows(Activity::SeasonExpedition)) << profile;
  }
  EXPECT_FALSE(events.OpenMoShenSiNue) << "for the others a missing key is off";
}

TEST_F(HubTest, EachReturnTurnsToTheTutorial) {
  // Task times are in seconds. The smallest 64-bit value and the one 600 above it are traps for a
  // plain "end minus now": the subtraction would overflow and could wrap round to a huge time
  // left, so a task long over would seem to be running.
  const std::int64_t now = Clock::NowMs() / 1000, longAgo = std::numeric_limits<std::int64_t>::min();
  const std::pair<std::int64_t, bool> ends[] = {{now + 9000, true}, {longAgo, false}, {longAgo + 600, false}};
  // All guides but one have been seen.
  const Json profile = Json::Parse(R"({"NewFreshStep": [], "FreshStep": {
    "1": 21, "2": 17, "3": 17, "4": 13, "5": 17, "6": 5, "7": 0, "8": 8, "9": 9, "10": 9}})");
  for (auto [end, guided] : ends) {
    server.SetAnswer("noviceTasks.php?do=GetUserTaskStatus",
                     fmt::format(R"({{"data": {{"UserTaskTime": {}}}}})", end));
    MainInterface& hub = Open(profile);
    // The task entrance shows in all three cases, even for a time long past, so it serves as the
    // sign that the answer has come.
    ASSERT_TRUE(StepUntil([&] { return hub.isAtop && hub.m_objOpenUpWasteland->object().shown(); }));
    UISystem::CreateWindow("GUI/Gallery/CardShelf");
    StepFor(1);
    // Clears the guides while another window covers the hub, so whatever is pending further down
    // stems from the return and not from the first entry.
    GuideSystem::Clear();
    UISystem::Backward(UISystem::TopWindow());
    ASSERT_TRUE(StepUntil([&] { return hub.isAtop; }));
    StepFor(0.1);
    // Guide 7 is unfinished in all the cases, which leaves the task's end as the sole reason for
    // GuideToDecks to be pending or not.
    EXPECT_FALSE(GuideSystem::IsGuideComplete("7"));
    EXPECT_EQ(hub.IsPending("GuideToDecks"), guided) << end;
  }
}

// NoReceive "True" means that rewards still wait, so it lights the mark. The first answer has the
// key at its top level and the second has it inside "data"; both forms must be understood.
TEST_F(HubTest, TheSeasonsMarkGoesWhenItsRewardsAreClaimed) {
  server.SetAnswer("seasonmapstage.php?do=PointAward", R"({"NoReceive": "True"})");
  MainInterface& hub = Open();
  ASSERT_TRUE(StepUntil([&] { return hub.isAtop && hub.m_objSeason->redPointVisible; }));
  UISystem::CreateWindow("GUI/Gallery/CardShelf");
  StepFor(1);
  // Changed while the hub is covered, because the return is what makes it ask again.
  server.SetAnswer("seasonmapstage.php?do=PointAward", R"({"data": {"NoReceive": "False"}})");
  UISystem::Backward(UISystem::TopWindow());
  EXPECT_TRUE(StepUntil([&] { return !hub.m_objSeason->redPointVisible; }));
}

TEST_F(HubTest, AFlagComesAsATextOrABoolean) {
  // The first case names std::pair in full so that the element type can be deduced; the braces
  // after it then convert to that type.
  for (auto [flag, set] :
       {std::pair{R"("True")", true}, {"true", true}, {R"("False")", false}, {"false", false}}) {
    // Doubled braces come out of fmt as single ones, and the flag goes in as raw JSON. The first
    // case gives {"data": {"NoReceive": "True"}} with a quoted text, the second a bare true.
    server.SetAnswer("seasonmapstage.php?do=PointAward",
                     fmt::format(R"({{"data": {{"NoReceive": {}}}}})", flag));
    server.SetAnswer("noviceTasks.php?do=GetUserTaskStatus",
                     fmt::format(R"({{"data": {{"UserTaskTime": 1800000000, "HaveUserAward": {}}}}})", flag));
    MainInterface& hub = Open();
    StepFor(0.5);
    EXPECT_EQ(hub.m_objSeason->redPointVisible, set) << flag;
    EXPECT_EQ(hub.m_objOpenUpWasteland->redPointVisible, set) << flag;
  }
}

TEST_F(HubTest, OnlyAnAccountThatIsToldToLackItsIdentityCardIsRemindedOfIt) {
  GameClient::Instance().m_strLanguage = "chs";
  // The text "0" brings the reminder. Another code does not, and neither does null, which a
  // lenient conversion to a number could mistake for 0.
  for (auto [answer, reminded] : {std::pair{R"({"returnCode": "0"})", true},
                                  {R"({"returnCode": 90424})", false},
                                  {R"({"returnCode": null})", false}}) {
    server.SetAnswer("httpService.do?do=isBindIDCard", answer);
    MainInterface& hub = Open();
    StepFor(0.5);
    EXPECT_EQ(hub.m_pobjNewBindIDRing->shown(), reminded) << answer;
  }
}

TEST_F(HubTest, TheFirstPurchaseIsOfferedWhileItHasAwards) {
  // Welfare 1001 is offered while Get is 0 or 1 and no longer at 2. An award that the tables do
  // not know still counts as one. A bare award without Id and Get is accepted too, whereas another
  // Id or an empty list offers nothing.
  for (auto [welfares, offered] :
       {std::pair{R"([{"Id": 1001, "Get": 0, "Award": [{"AwardType": 4, "AwardValue": 5}]}])", true},
        {R"([{"Id": 1001, "Get": 2, "Award": [{"AwardType": 4, "AwardValue": 5}]}])", false},
        {R"([{"Id": 1001, "Get": 1, "Award": [{"AwardType": 1, "AwardValue": "newer than the tables"}]}])",
         true},
        {R"([{"AwardType": "4", "AwardValue": "5"}])", true},
        {R"([{"Id": 1002, "Get": 0, "Award": [{"AwardType": 4, "AwardValue": 5}]}])", false},
        {"[]", false}}) {
    server.SetAnswer("shop.php?do=GetWelfare", fmt::format(R"({{"data": {{"PayWelfare": {}}}}})", welfares));
    MainInterface& hub = Open();
    StepFor(0.5);
    EXPECT_EQ(hub.m_pobjFirstPay->shown(), offered) << welfares;
  }

  server.SetAnswer("shop.php?do=GetWelfare",
                   R"({"data": {"PayWelfare": [{"AwardType": "4", "AwardValue": "5"}]}})");
  // Refuses the first request alone; the one after it gets the answer set above.
  server.Next(sample::Fault::Refusal, "shop.php?do=GetWelfare");
  MainInterface& hub = Open();
  Navigation navigation;
  // First round: the request made on opening was refused, so nothing is offered. OnRefresh then
  // asks again and the second round shows the offer. The third makes sure that one more refresh
  // does not take it away.
  for (bool known : {false, true, true}) {
    StepFor(0.5);
    EXPECT_EQ(hub.m_pobjFirstPay->shown(), known);
    hub.OnRefresh(navigation);  // back from another window
  }
}

TEST_F(HubTest, EventsTellHowLongTheyLast) {
  MainInterface& hub = Open(Json::Parse(R"({"actStatus": {"SeaonArenaIsOpen": "1", "PveSeasonOpen": "1"}})"));
  for (Activity endless : {Activity::SeasonRank, Activity::SeasonExpedition})
    EXPECT_TRUE(Shows(endless) && !ButtonOf(endless)->object().Descendant("time")->shown());
  // The panel holds this button even while its event is closed, so the reference is good before
  // setBtn shows it.
  ActivityButton& journey = *ButtonOf(Activity::RanShaoZhengcheng);
  const auto text = [&](int seconds) {
    hub.activityPanel->setBtn(Activity::RanShaoZhengcheng, true, seconds);
    StepFor(0.1);
    return *journey.object().Descendant("time")->Get<Label>()->text;
  };
  // 86399 seconds are 23 hours, 59 minutes and 59 seconds, the longest time told as a clock; one
  // second more makes a full day and switches to days. The 0.1 seconds stepped inside text must
  // not yet take a second off.
  EXPECT_EQ(text(86399), "ends in 23:59:59");
  EXPECT_EQ(text(86400), "1 d left");
  StepFor(2);
  EXPECT_EQ(text(86400), "1 d left") << "the clock of before has stopped";

  SetProfile(Json::Parse(R"({"JourneyActStatus": {"isOpen": true, "countDown": 3600}})"));
  StepFor(100);
  // Of 3600 seconds 100 have passed, and the 3500 left read 00:58:20. A redraw that started again
  // from the profile's countDown would jump back to a full hour.
  UserData::Info()->SetCoins(5);  // which has the whole hub drawn anew
  StepFor(0.1);
  EXPECT_EQ(*journey.object().Descendant("time")->Get<Label>()->text, "ends in 00:58:20");

  // Thieves are told of by the chat, and seen until they are beaten.
  EXPECT_FALSE(Shows(Activity::Thieve));
  seams::OnThief();
  EXPECT_TRUE(Shows(Activity::Thieve));
  // Neither entry keeps the button visible: one has Status 2, the other has no Status at all,
  // although both still carry a FleeTime.
  UserData::UpdateThieves(Json::Parse(R"({"Thieves": [{"Status": 2, "FleeTime": 9}, {"FleeTime": 9}]})"));
  UISystem::BroadcastMessage("OnGetThieves");
  EXPECT_FALSE(Shows(Activity::Thieve));
}

TEST_F(HubTest, TheFirstPurchaseTellsItsEnd) {
  struct Case {
    const char* seconds;
    const char* told;
  };
  MainInterface& hub = Open();
  // Shows the offer by hand, so the text below depends on the profile's expiry and not on the
  // welfare answer.
  hub.ShowFirstPay(true);
  // "soon" comes last on purpose: an unreadable time must also remove the clock that the case
  // before it has put there.
  for (const Case& it :
       {Case{"0", ""}, Case{"86400", "1 day"}, Case{"86399", "23:59:59"}, Case{"soon", ""}}) {
    SetProfile(Json::Object({{"FirstChargeExpire", it.seconds}}));  // it comes anew every few minutes
    const Label& time = *hub.m_Timelimit->object().Get<Label>();
    EXPECT_EQ(time.object().shownInTree() ? *time.text : "", it.told);
  }
}

TEST_F(HubTest, EachGirlHasWhatIsHers) {
  server.SetAnswer("kanban.php?do=Default", R"({"data": {"Bid": "11", "List": [
    {"Bid": "11", "default": [{"id": 1, "Message": "Hoo"}]}, {"Bid": "10"}]}})");
  // The preference's key begins with the player's Uid. Without a stored choice the server's "Bid"
  // decides, here girl 11.
  Preferences::Delete("1001_KanBanID");
  MainInterface& hub = Open();
  PosterGirlController& girl = *hub.m_YourWife;
  ASSERT_TRUE(StepUntil([&] { return girl.m_texYourWife->alpha() == 1; }));
  int blinks = 0;
  // Watches 20 seconds frame by frame and counts the moments when the closed eyes appear.
  // Comparing before and after each step counts a blink once, however many frames it lasts. Five
  // to seven blinks mean one about every three to four seconds.
  for (int frame = 0; frame < 60 * 20; ++frame) {
    const bool closed = hub.m_objEyeAnim->shown();
    StepFor(1 / 60.0);
    blinks += !closed && hub.m_objEyeAnim->shown();
  }
  EXPECT_TRUE(blinks >= 5 && blinks <= 7) << blinks;

  const Rect frame = girl.m_texYourWife->area();
  // Takes a place in the picture's own coordinates, moves the pointer there in world coordinates
  // and asks whether that hits her. The whole rectangle counts, transparent corners included; a
  // point one width beyond the right edge does not.
  const auto tap = [&](Vec2 place) {
    Input::Move(girl.m_texYourWife->object().ToWorld({place.x, place.y}).xy());
    StepFor(0.05);
    return girl.ClickedPosterGirl();
  };
  EXPECT_TRUE(tap({frame.left, frame.top})) << "where nothing is drawn";
  EXPECT_FALSE(tap({frame.right + frame.width(), 0}));
  // Ends whatever she may be saying, so the first ModelTalk is accepted. The second comes while
  // she talks and is dropped, and the click completes the running line.
  girl.CloseTalk();
  girl.ModelTalk("The whole harbour is up tonight");
  girl.ModelTalk("Never heard");
  girl.OnClickYourWife();
  EXPECT_EQ(*girl.m_labTalk->text, "The whole harbour is up tonight");

  // Two presses hide the menus, where the talk button can appear, and the third brings them back.
  // Each call therefore leaves the hub as it found it and can be repeated.
  const auto talkable = [&] {
    for (int press = 0; press < 2; ++press) hub.object().Call("_onClickChangeMenuBtn");
    const bool shown = hub._btnTalk->object().shownInTree();
    hub.object().Call("_onClickChangeMenuBtn");
    EXPECT_FALSE(hub._btnTalk->object().shownInTree());
    return shown;
  };
  EXPECT_FALSE(talkable());
  hub.KanbanAmi("10");
  EXPECT_TRUE(talkable());
  EXPECT_FALSE(hub.m_objKanban11->shown());
}

TEST_F(HubTest, PicturesTakeTurns) {
  Object& place = Object::Create("show");
  auto& show = place.Add<CampaignShow>();
  show.m_pobjCurrent = &Object::Create("current", &place).Add<Sprite>();
  show.m_pobjNext = &Object::Create("next", &place).Add<Sprite>();
  // "star" is added twice but must take one turn, so the round is sword, star, crown.
  for (const char* name : {"sword", "star", "star", "crown"}) show.AddSprite(name);
  const auto seen = [&] {
    StepFor(2);
    return *show.m_pobjCurrent->sprite;
  };
  const std::string first = seen();
  std::string round = first;
  for (int i = 0; i < 3; ++i) round += " " + seen();
  // The first picture seen may be any of the three. Four in a row, such as "star crown sword
  // star", are found in the doubled round from whichever one they start.
  EXPECT_NE(std::string("sword star crown sword star crown").find(round), std::string::npos) << round;
  // Remove returns false while other pictures remain and true once the last has gone. That last
  // picture stays on display.
  for (const char* name : {"sword", "star"}) EXPECT_FALSE(show.Remove(name));
  StepFor(4);
  EXPECT_EQ(seen(), "crown");
  EXPECT_TRUE(show.Remove("crown"));
  EXPECT_EQ(seen(), "crown");
}

TEST_F(HubTest, AStarSparklesOnceAtATime) {
  Object& object = Object::Create("star");
  object.Add<Sprite>();
  auto& star = object.Add<StarPlayer>();
  star.Play();
  StepFor(0.75);
  EXPECT_EQ(object.Get<Widget>()->alpha(), 1);
  // Play is called 1.55 seconds after the first start and then 0.9 seconds after the second. In
  // both cases the star has to be back at alpha 0 at once.
  for (double wait : {0.8, 0.9}) {
    StepFor(wait);
    star.Play();
    EXPECT_EQ(object.Get<Widget>()->alpha(), 0);
  }
  StepFor(0.2);
  // This call comes 0.2 seconds into a run. Full brightness must still be there 0.75 seconds
  // later, just as after a single Play.
  star.Play();
  StepFor(0.75);
  EXPECT_EQ(object.Get<Widget>()->alpha(), 1);
}

// The notice's window stores the player and the day, a week later, until which he wants to hear no more.
TEST_F(HubTest, TheAbyssNoticeComesBackAfterAWeek) {
  struct Case {
    int level;
    const char* stored;
    bool asked;
  };
  // The leap year makes the week end on 5 March: 27 February plus 7 days, with a 29 February in
  // between.
  Clock::Set(Clock::FromLocal({.year = 2024, .month = 2, .day = 27, .hour = 9}));
  Wait(GameServer::Login());
  Wait(GameServer::GetIndepServicesURLs());
  std::size_t times = 0;
  // The stored text is Uid, year, month and day without padding, so "1001202435" is player 1001
  // until 2024-3-5. That day and 1 March lie ahead and keep the notice away; 27 February is today
  // and 30 January is past, so it returns. Comparing the texts as numbers would fail, as
  // 10012024130 is larger than 1001202435. Player 7's entry does not bind player 1001. Level 61 is
  // the first to be asked.
  for (const Case& it :
       {Case{60, "", false}, Case{61, "", true}, Case{61, "1001202435", false}, Case{61, "1001202431", false},
        Case{61, "10012024227", true}, Case{61, "10012024130", true}, Case{61, "7202435", true}}) {
    Preferences::SetText("AbyssNotice", it.stored);
    Open(Json::Object({{"Level", it.level}}));
    const char* top = it.asked ? "CrystalAbyssNotice" : "MainInterface";
    ASSERT_TRUE(StepUntil([&] { return UISystem::InWindow(top) && UISystem::TopWindow()->isAtop; })) << top;
    times += it.asked;
    // Counts the requests of all cases so far, hence the running total in times.
    const auto asked = [&] { return server.Requests("/abyss/api/getBanner").size(); };
    if (it.asked) StepUntil([&] { return asked() == times; });
    Wait(GameServer::Request("login.php?do=cdnurl"));  // time enough for a request that should not be
    EXPECT_EQ(asked(), times) << it.level << " " << it.stored;
    EXPECT_TRUE(StepUntil([] { return !UISystem::inLoading(); }));
  }
}

TEST_F(HubTest, ShowsTheWorldsNewestWords) {
  MainInterface& hub = Open();
  const auto say = [](const char* channel, const char* words) {
    ChatServer::Chat line;
    line.channelName = channel;
    line.SetContent(words);
    ChatServer::Instance().AddChat(std::move(line));
    StepFor(0.05);
  };
  const auto reads = [&](const Field<ChatMessage>& message) {
    return message->object().shown() ? *message->object().Get<HtmlLabel>()->html : "";
  };
  // Cuts off the sample chat and drops its lines, so that the lines added below are the only ones.
  ChatServer::Instance().StopWork();
  ChatServer::Instance().ClearChat();
  // The first two world lines stay unseen; the third is the first to be shown.
  for (const char* words : {"one", "two"}) say("world", words);
  EXPECT_EQ(reads(hub.message1), "") << "the chat begins with a greeting";
  say("world", "three");
  EXPECT_EQ(reads(hub.message1), "【World】three");
  EXPECT_EQ(reads(hub.message2), "");
  // A legion line takes none of the two places, so "four" lands directly beneath "three".
  say("legion", "secret");
  say("world", "four");
  EXPECT_EQ(reads(hub.message1) + reads(hub.message2), "【World】three【World】four");
  EXPECT_TRUE(hub.object().GetBelow<ChatHintsAnimation>()->object().shownInTree())
      << "a whisper makes it blink";

  // Twelve repeats make 163 characters, enough to run over several rows. The two messages then
  // differ in height from the short ones, and their places must follow from the real heights.
  std::string wrapped = "a story";
  for (int more = 0; more < 12; ++more) wrapped += " that goes on";
  say("world", wrapped.c_str());
  say("world", wrapped.c_str());
  // Gives the height, in the chat panel's coordinates, of a point the given distance under the
  // message's origin. Y grows upwards: the second message must start no higher than the first one
  // ends, and its lower edge must not fall below the visible area.
  const auto edge = [&](const ChatMessage& message, int below) {
    return message.object().PointIn(hub.chat_Panel->object(), {0, static_cast<float>(-below)}).y;
  };
  const Rect seen = hub.chat_Panel->panel().clip();
  EXPECT_LE(edge(*hub.message2, 0), edge(*hub.message1, hub.message1->Height()));
  EXPECT_GE(edge(*hub.message2, hub.message2->Height()), seen.bottom) << "the newest is seen in full";

  // Fills the whole store with legion lines, which pushes out the world lines. Joining both
  // readings leaves open which of the two places "five" takes, but the old words must have gone
  // from both.
  for (std::size_t i = 0; i < ChatServer::CHAT_MAX_KEEP; ++i) say("legion", "secret");
  say("world", "five");
  EXPECT_EQ(reads(hub.message1) + reads(hub.message2), "【World】five");
}

// The limit includes level 11 itself. The level is looked up at the click, so the hub that refused
// at 10 lets the player in after a new profile, without being rebuilt.
TEST_F(HubTest, TheArenaOpensAtLevelEleven) {
  MainInterface& hub = Open(Json::Object({{"Level", 10}}));
  hub.object().Call("OnClickArenan");
  EXPECT_EQ(CloseBox(), "This opens at level 11.");
  EXPECT_EQ(UISystem::TopWindow(), &hub);
  SetProfile(Json::Object({{"Level", 11}}));
  hub.object().Call("OnClickArenan");
  EXPECT_TRUE(UISystem::InWindow("Arena"));
}

TEST_F(HubTest, MakesWayForTheSceneryInTwoSteps) {
  MainInterface& hub = Open();
  // Writes one sign for each group, "+" at home and "-" when it is more than one unit away from
  // its origin. The second stepped first lets the slides finish.
  const auto press = [&] {
    hub.object().Call("_onClickChangeMenuBtn");
    StepFor(1);
    std::string away;
    for (TweenPosition* group : {hub.BtnMenu.get(), hub.FolderBtns.get(), hub.topLeftBar.get()}) {
      away += group->object().position().xy().length() > 1 ? "-" : "+";
    }
    return away;
  };
  EXPECT_EQ(press(), "-++");
  EXPECT_EQ(press(), "---");
  EXPECT_EQ(press(), "+++");
  hub.object().Call("OnUnLock7");
  EXPECT_EQ(CloseBox(), "This opens at level 4.");
}

TEST_F(HubTest, ImpatientTapsChangeNothing) {
  Wait(GameServer::Login());
  Wait(GameServer::GetIndepServicesURLs());
  MainInterface& hub = Open();
  // No time passes between the two taps, so the second one meets the first still at work. It must
  // neither add another effect nor, for the front below, send another request.
  for (int tap = 0; tap < 2; ++tap) hub.object().Call("OnClickGift");
  StepFor(0.5);
  EXPECT_EQ(hub.m_pobjBackground->AllBelow<Effect>().size(), 1u);
  for (int tap = 0; tap < 2; ++tap) hub.object().Call("OnClickXenoFront");
  EXPECT_TRUE(StepUntil([] { return UISystem::HasWindow("GUI/XenoFront/UIXenoFrontWindow"); }));
  EXPECT_EQ(server.Requests("/xeno/api/roleBlessModInfo").size(), 1u);
}

TEST_F(HubTest, ThePosterGirlLosesPatience) {
  server.SetAnswer("kanban.php?do=Default", R"({"data": {"Bid": "1", "List": [
    {"Bid": "1", "default": [{"id": 1, "Message": "Hello"}], "impatient": [{"id": 2, "Message": "Enough!"}]}]}})");
  // The stored girl is not in the server's list, so the server's own choice, girl 1, appears.
  Preferences::SetText("1001_KanBanID", "77");  // who has left the harbour
  MainInterface& hub = Open();
  PosterGirlController& girl = *hub.m_YourWife;
  ASSERT_TRUE(StepUntil([&] { return girl.m_texYourWife->alpha() == 1; }));
  // Each round takes two clicks: one begins a line, the other completes it. Ten rounds get the
  // default line, and the eleventh is the first to get the impatient one.
  for (int tap = 1; tap <= 11; ++tap) {
    girl.OnClickYourWife();
    EXPECT_TRUE(girl.IsTalking);
    girl.OnClickYourWife();  // she says the rest at once
    EXPECT_EQ(*girl.m_labTalk->text, tap <= 10 ? "Hello" : "Enough!");
    EXPECT_FALSE(girl.IsTalking);
  }
  UserAntindulgence::Clear();  // whose reports would go unheard while time flies
  ChatServer::Instance().StopWork();
  // After 130 seconds without a click her patience is restored and the default line comes back.
  StepFor(130);
  girl.OnClickYourWife();
  girl.OnClickYourWife();
  EXPECT_EQ(*girl.m_labTalk->text, "Hello");
}

TEST_F(HubTest, ThePosterGirlGreetsWhenNoGuideSpeaks) {
  server.SetAnswer("kanban.php?do=Default", R"({"data": {"Bid": "1", "List": [
    {"Bid": "1", "greeting": [{"id": 1, "Message": "Here I am"}]}]}})");
  // Holds her answer back until Release, so that she arrives after the hub is up and the test can
  // catch her on the way in.
  server.Next(sample::Fault::Late, "kanban.php?do=Default");
  PosterGirlController& girl = *Open(Json::Parse(R"({"NewFreshStep": [], "FreshStep": {
    "1": 21, "2": 17, "3": 17, "4": 13, "5": 17, "6": 5, "7": 7, "8": 0, "9": 9, "10": 9}})"))
                                    .m_YourWife;
  server.Release();
  // Stops at the first frame in which she is visible, before she has had time to greet. The guide
  // has to begin in that gap; after 60 frames the wait gives up.
  for (int frame = 0; frame < 60 && girl.m_texYourWife->alpha() == 0; ++frame) StepFor(1 / 60.0);
  GuideSystem::OnEvent(GuideEvent::MazeStairsExplore);
  StepFor(0.5);
  EXPECT_FALSE(girl.IsTalking) << "she is away";
  GuideSystem::Clear();
  StepFor(0.5);
  // The greeting was put off and not lost: it follows as soon as the guide has gone.
  EXPECT_TRUE(girl.IsTalking);
}

TEST_F(HubTest, AnotherPosterGirlComesWhenThePlayerIsBack) {
  server.SetAnswer("kanban.php?do=Default", R"({"data": {"Bid": "1", "List": [
    {"Bid": "1"}, {"Bid": "2", "greeting": [{"id": 1, "Message": "Here I am"}]}]}})");
  Preferences::Delete("1001_KanBanID");
  PosterGirlController& girl = *Open().m_YourWife;
  ASSERT_TRUE(StepUntil([&] { return girl.m_texYourWife->alpha() == 1; }));
  EXPECT_EQ(PosterGirlController::DefaultID(), "1");

  UISystem::CreateWindow("GUI/Gallery/CardShelf");
  StepFor(1);
  // Chosen while the hub is covered: the old girl disappears, but the new one waits for the return
  // before she fades in, greets and is stored as the choice.
  PosterGirlController::SetDefaultID("2");
  StepFor(1);
  EXPECT_EQ(girl.m_texYourWife->alpha(), 0);
  UISystem::Backward(UISystem::TopWindow());
  StepFor(3);
  EXPECT_EQ(girl.m_texYourWife->alpha(), 1);
  EXPECT_EQ(*girl.m_labTalk->text, "Here I am");
  EXPECT_EQ(Preferences::Text("1001_KanBanID"), "2");
}

}  // namespace

// A player comes into the city, looks around and finds out what goes on.
TEST_F(Tour, Hub) {
  UserPassportData::writePassPort(server.Passport());
  GameClient::Instance().m_strHost = server.address();
  const auto done = [](auto task) { return StepUntil([&] { return !task.running(); }); };
  // The && keeps the order: the service addresses are requested after the login has finished. The
  // hub needs both, and the profile as well, before it is created.
  ASSERT_TRUE(done(GameServer::Login()) && done(GameServer::GetIndepServicesURLs()));
  ASSERT_TRUE(done(UserData::RequestUserInfo()));

  UISystem::CreateRootWindow(MainInterface::kPath, {1, 1, 1, 1});
  // HubTest's constructor does not run for a Tour, so the update notes do open here and have to be
  // closed first.
  Read("What is new");
  Input::Key("Escape");
  // The lines are told after the client has joined, so that it is there to hear them.
  ASSERT_TRUE(StepUntil([&] { return server.chat().guests() == 1; }));
  for (const char* words : {"Quill: Who has seen the white whale card?",
                            "Osk the Loud: Arena at nine! Bring lanterns, the harbour is dark tonight."}) {
    server.chat().Tell(sample::Frame(112).Number(101).Text("1006").Text("").Text("chat_world").Text(words));
  }
  StepFor(3);
  Shoot("hub");
  Tap("events");
  Shoot("hub-events");
  Tap("closeEvents");
  Tap("m_pobjMenuButton");
  Shoot("hub-menu");
  Tap("fireworks");
  Film("hub-fireworks", 3);
  Tap("chat");
  Read("Welcome back");
  Back();
  Drag({-260, 0}, {}, 0.05);
  MainInterface& hub = *MainInterface::Instace;
  EXPECT_TRUE(hub.m_YourWife->IsTalking) << "the fox feels it";
  Back();
  EXPECT_FALSE(hub.MenuOpen());
  hub.ShowFirstPay(true);
  for (const char* girl : {"9", "11", "10"}) {
    // The girl is changed behind another window, because the hub brings a new one in on the
    // player's return.
    UISystem::CreateWindow("GUI/Gallery/CardShelf");
    StepFor(0.5);
    PosterGirlController::SetDefaultID(girl);
    StepFor(1);
    UISystem::Backward(UISystem::TopWindow());
    StepFor(2);
    Shoot(fmt::format("hub-girl-{}", girl));
  }
  NewMenuData::SetMainInterfaceWeather(WeatherType::NewYear);
  hub.OnMainBG();
  StepFor(2);
  Shoot("hub-new-year");
  Screen::Resize(1600, 720);
  StepFor(1);
  Shoot("hub-wide");
  // Two presses reach the bare scenery, the state in which the talk button can be tapped.
  for (int press = 0; press < 2; ++press) Tap("hide");
  Tap("talk");
  EXPECT_TRUE(hub.m_YourWife->IsTalking);
  StepFor(0.5);
  Shoot("hub-scenery");
  UserData::Clear();
}
