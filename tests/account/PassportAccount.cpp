/*
 * Checks how the account service's answers become results, message boxes and a stored passport.
 * Each test scripts the answer of a service, starts an operation and steps the game until its task
 * ends or has asked often enough. Several operations ask again while the account is being made, so
 * the tests change the scripted answer midway and count the requests. The boxes that failures open
 * must be closed within the test, or the next check would meet the wrong one.
 */
#include "account/PassportAccount.h"

#include "account/UserPassportData.h"
#include "net/NetTest.h"
#include "platform/system/Time.h"

using PP::CallbackData;
using PP::PassportAccount;
using PP::PassportServer;

namespace {

class AccountTest : public NetTest {
 protected:
  AccountTest() {
    PassportServer::Init();
    PassportAccount::m_DefaultServer = GameServerItem("1", "S1", "1.2.3.4", "1.2.3.5", "8", "1");
  }
  ~AccountTest() override { PassportAccount::m_DefaultServer = {}; }

  void Answer(const std::string& service, std::string_view answer) {
    server.SetAnswer("httpService.do?do=" + service, answer);
  }
  std::vector<sample::Request> Asked(const std::string& service) {
    return server.Requests("httpService.do?do=" + service);
  }
  // Waits until a service has been asked so often and its answers have come.
  void WaitFor(const std::string& service, std::size_t times) {
    // A failed assertion leaves this method but not the test that called it.
    ASSERT_TRUE(StepUntil([&] { return Asked(service).size() >= times; })) << service;
    StepFor(0.2);
  }
};

// An empty box name means that no box may open. The code may be a number or text, and success need
// not mean 0, as 90401 shows.
TEST_F(AccountTest, TellsOfFailures) {
  struct Case {
    const char *answer, *code;
    bool success;
    const char* box;
  };
  for (auto& [answer, code, success, box] : {
           Case{R"({"returnCode": 0})", "0", true, ""},
           Case{R"({"returnCode": "0"})", "0", true, ""},
           Case{R"({"returnCode": "90401"})", "90401", true, ""},   // accepted by this operation
           Case{R"({"returnCode": "60037"})", "60037", false, ""},  // told by the page that asks
           Case{R"({"returnCode": "60004"})", "60004", false, "passport_60004"},
       }) {
    Answer("getTelephoneLoginCode", answer);
    auto result = Wait(PassportAccount::GetPhoneMessage("0123"));
    EXPECT_EQ(result.ReturnCode(), code);
    EXPECT_EQ(result.Success(), success) << code;
    // Gives a box the time to open, without which its absence would prove nothing.
    StepFor(0.3);
    EXPECT_EQ(UISystem::TopMessageBox() != nullptr, *box != 0) << code;
    if (*box) EXPECT_EQ(CloseBox(), seams::FillByKey(box));
  }
  // The box's text is sought by the code, as passport_77777. There is none, which is logged, and
  // the general message takes its place.
  ExpectLogged("passport_svrerror id:passport_77777");
  Answer("getTelephoneLoginCode", R"({"returnCode": "77777"})");
  EXPECT_FALSE(Wait(PassportAccount::GetPhoneMessage("0123")));
  EXPECT_EQ(CloseBox(), seams::FillByKey("passport_svrerror"));
}

// These operations read fields from the result, so text, a number or a list has to count as a
// failure and must leave the stored passport as it was.
TEST_F(AccountTest, AResultThatIsNoObjectIsAFailure) {
  using A = PassportAccount;
  const std::pair<const char*, A::Answer (*)()> operations[] = {
      {"getLoginGameServers", [] { return A::GetServerList(); }},
      {"changeGameServer", [] { return A::SwitchServer("1"); }},
      {"activeGame", [] { return A::ActiveUserWithGameServer("ada", "pw"); }},
      {"checkUserActivedJson", [] { return A::LoginByUserName("ada", "pw"); }},
      {"checkUserActivedWithUdidJson", [] { return A::CheckPhoneActivited("0123", true); }},
      {"startGuestJson", [] { return A::LoginByUdid(); }},
  };
  const std::string key = UserPassportData::Key();
  for (auto [service, ask] : operations) {
    for (const char* odd : {R"("text")", "7", "[1]"}) {
      SCOPED_TRACE(fmt::format("{} {}", service, odd));
      // Doubled braces stand for single ones: with 7 the answer reads {"returnObjs": 7}.
      Answer(service, fmt::format(R"({{"returnObjs": {}}})", odd));
      EXPECT_FALSE(Wait(ask()));
      EXPECT_EQ(CloseBox(), seams::FillByKey("passport_unreachable"));
      EXPECT_EQ(UserPassportData::Key(), key);
    }
  }
  Answer("gifts", R"({"returnObjs": ["[]"]})");
  EXPECT_TRUE(Wait(PassportServer::Ask("gifts", Json::Object()))) << "other operations may bring lists";
}

TEST_F(AccountTest, AnActivationThatIsUnderWayEndsWithAPassport) {
  Answer("activeGame", "{}");
  const CallbackData answer = Wait(PassportAccount::ActiveUserWithGameServer("ada", "pw"));
  EXPECT_EQ(answer.returnObjs()["userName"].text(), "ada");

  // Here 90401 means that the activation is still under way: the client has asked three times and
  // the task goes on.
  Answer("checkUserActiveResult", R"({"returnCode": "90401", "returnObjs": {}})");
  auto activation = PassportAccount::ActiveUserWithGameServer("ada", "pw");
  WaitFor("checkUserActiveResult", 3);
  EXPECT_TRUE(activation.running());
}

TEST_F(AccountTest, ALostAnswerIsAnAnswer) {
  ExpectLogged("transfer closed");
  // The two kinds of trouble differ in their number, -1 for no answer and -2 for one that cannot
  // be read, but the player is told the same.
  for (auto [fault, res] : {std::pair{sample::Fault::HangUp, -1}, {sample::Fault::Garbage, -2}}) {
    server.Next(fault);
    auto answer = Wait(PassportAccount::GetServerList());
    EXPECT_EQ(answer.res, res);
    EXPECT_FALSE(answer);
    EXPECT_EQ(CloseBox(), seams::FillByKey("passport_unreachable"));
  }
  ExpectLogged("did not answer in time");
  server.Next(sample::Fault::Late);
  auto late = PassportAccount::GetServerList();
  // Requests are counted over the whole test: the two of the loop are on record, so this one is
  // the third.
  WaitFor("getLoginGameServers", 3);
  // A single step of 31 seconds carries the request past the time the client allows it.
  Step(31);
  EXPECT_FALSE(Wait(late));
  CloseBox();
  server.Release();

  // A repeated request fails without a box, unlike the first ones above.
  server.Next(sample::Fault::Garbage);
  EXPECT_FALSE(Wait(PassportServer::RequestAgain(Json::Parse(
      R"({"callPara": {"udid": "", "gameName": "", "locale": ""}, "serviceName": "getLoginGameServers"})"))));
  StepFor(0.3);
  EXPECT_FALSE(UISystem::TopMessageBox());
}

TEST_F(AccountTest, AGuestPlaysOnTheChosenServer) {
  Answer("startGuestJson", R"({"returnObjs": null})");  // the account is being made
  auto login = PassportAccount::LoginByUdid();
  WaitFor("startGuestJson", 1);
  // Together with the 0.2 seconds of WaitFor this is 2.9 seconds, in which no second request may
  // go out.
  StepFor(2.7);
  EXPECT_EQ(Asked("startGuestJson").size(), 1u);
  // The server changes while the login waits. The passport has to carry S2, so the choice counts
  // when the answer comes and not when the login began.
  PassportAccount::m_DefaultServer = GameServerItem("2", "S2", "1.2.3.4", "1.2.3.5", "8", "1");
  Answer("startGuestJson", R"({"returnObjs": {"userName": "guest", "key": "k"}})");
  EXPECT_TRUE(Wait(login));
  EXPECT_EQ(UserPassportData::PP_GS_USER_NAME(), "S2-guest");
  EXPECT_EQ(UserPassportData::ChatIP() + ":" + UserPassportData::ChatPort(), "1.2.3.5:8");
  EXPECT_TRUE(UserPassportData::hasLoginGameKey());

  // This code brings a name and a key and still must not replace the stored player.
  Answer("startGuestJson", R"({"returnCode": "60020", "returnObjs": {"userName": "other", "key": "k"}})");
  EXPECT_EQ(Wait(PassportAccount::LoginByUdid()).returnObjs()["pp_login_type"].text(), "");
  EXPECT_EQ(UserPassportData::UserName(), "guest");
}

// The login leads to an activation, which is asked about every three seconds until a key comes.
// The second half gives an answer without a result for good and expects the login to give up after
// about a minute.
TEST_F(AccountTest, WaitsAMinuteForANewAccount) {
  Answer("checkUserActivedJson", R"({"returnCode": "90204"})");  // must be opened for this game first
  Answer("activeGame", R"({})");
  Answer("checkUserActiveResult", R"({"returnCode": "90401"})");
  auto login = PassportAccount::LoginByUserName("ada", "pw");
  for (std::size_t times = 1; times <= 2; ++times) {
    StepFor(3);
    WaitFor("checkUserActiveResult", times);
  }
  Answer("checkUserActiveResult", R"({"returnObjs": {"key": "k"}})");
  StepFor(3);
  EXPECT_EQ(Wait(login).returnObjs()["key"].text(), "k");

  Answer("checkUserActivedJson", "{}");
  auto endless = PassportAccount::LoginByUserName("ada", "pw");
  const double start = Time::Now();
  // The limit of 100 seconds keeps a login that does not end from holding the test forever.
  while (endless.running() && Time::Now() < start + 100) {
    Step(0.5);
  }
  EXPECT_FALSE(endless.result());
  // The five seconds leave room for the steps of half a second and the pause between two requests.
  EXPECT_NEAR(Time::Now() - start, 60, 5);
  EXPECT_EQ(CloseBox(), seams::FillByKey("passport_svrerror"));
}

TEST_F(AccountTest, AChannelTellsWhoThePlayerIs) {
  // The uid comes wrapped in quotes of its own, which must not show up in the identity.
  Answer("dashiLoginJson", R"({"uid": "\"u\"", "returnObjs": {"userName": "a", "key": "k"}})");
  EXPECT_TRUE(Wait(PassportAccount::LoginByQuick("token", "u", "mi")));
  EXPECT_EQ(PassportServer::UDID_FOR_PP, "dashi_mi@u");

  // The account's number, 5, becomes the identity aligame_5, with which the game is then started.
  Answer("ucLoginJson", R"({"accountId": 5})");
  Answer("startGameJson", "{}");  // the new account takes its time
  auto login = PassportAccount::LoginUGame("sid", true);
  WaitFor("startGameJson", 2);
  EXPECT_TRUE(login.running());
  Answer("startGameJson", R"({"returnObjs": {"userName": "a", "key": "k"}})");
  EXPECT_TRUE(Wait(login));
  // The third request, at index 2, still has to name the player as the first did.
  EXPECT_EQ(Asked("startGameJson").at(2).fields[0].second, "aligame_5");
}

TEST_F(AccountTest, TheSampleGameAnswersWhatNoScreenAsks) {
  using Login = std::function<PassportAccount::Answer()>;
  for (const auto& [login, identity] : std::initializer_list<std::pair<Login, const char*>>{
           {[] { return PassportAccount::LoginBySteam("token"); }, "steam_70001"},
           {[] { return PassportAccount::LoginByX7("token"); }, "xiao7_70001"},
           {[] { return PassportAccount::LoginByWanMe("7", "token"); }, "70001"},
           {[] { return PassportAccount::LoginByDownJoy("token", "7"); }, ""},
           {[] { return PassportAccount::LoginByYYB("7", "pf", "key"); }, ""},
           {[] { return PassportAccount::LoginBy360("7", "token"); }, ""},
       }) {
    // Without this, a login that sets no identity would show the one of the login before.
    PassportServer::UDID_FOR_PP.clear();
    EXPECT_FALSE(Wait(login()).returnObjs()["key"].text().empty());
    EXPECT_EQ(PassportServer::UDID_FOR_PP, identity);
  }
  EXPECT_TRUE(Wait(PassportAccount::fetch360Token("code")));
  EXPECT_TRUE(Wait(PassportAccount::CheckCaptcha("challenge", "response")));
  EXPECT_TRUE(Wait(PassportAccount::CheckGameActivatedByUdid("ada")));
  EXPECT_TRUE(Wait(PassportAccount::CheckEmailIsExists("ada")));
  EXPECT_TRUE(Wait(PassportAccount::BindEmail("ada", "pw", "ada@example.com")));
  EXPECT_TRUE(server.Complaints().empty());
}

TEST_F(AccountTest, ExplainsBans) {
  // The time is in milliseconds and falls in the middle of a month, so a time zone can shift the
  // day but not the month that is looked for.
  Answer("startGameJson", R"({"returnCode": "90439", "returnObjs": {"BAN_TIME": "1700000000000"}})");
  EXPECT_FALSE(Wait(PassportAccount::LoginHuaWei("h")));
  EXPECT_NE(CloseBox().find("2023-11-"), std::string::npos);
  // Without an end of the ban there is a text of its own.
  Answer("startGameJson", R"({"returnCode": "90439"})");
  EXPECT_FALSE(Wait(PassportAccount::LoginHuaWei("h")));
  EXPECT_EQ(CloseBox(), seams::FillByKey("passport_9043902"));
}

TEST(GameServerItems, ChooseTheLastServerElseTheRecommendedOne) {
  const Json list = Json::Parse(R"([{"gsId": "7"}, {"gsId": 12}, {"gsId": "3"}])");
  struct Case {
    Json recommended;
    const char *last, *chosen;
  };
  // The last server wins if the list has it, else the recommended one: 99 is not listed, so 7 is
  // chosen. Numbers and texts match each other, as 12 and "12" do. A recommended 8 that is not
  // listed leaves an empty item.
  for (auto& [recommended, last, chosen] : {Case{"7", "12", "12"}, Case{"3", "7", "7"}, Case{"7", "99", "7"},
                                            Case{7, "", "7"}, Case{Json(), "12", ""}, Case{"8", "", ""}})
    EXPECT_EQ(GameServerItem::Default(list, recommended, last).gsId(), chosen);
}

}  // namespace
