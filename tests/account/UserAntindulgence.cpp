/*
 * Drives UserAntindulgence against a passport server with prepared replies: the question asked at
 * sign-in, the repeated gameTime reports, the payment limits and the boxes a player gets to read.
 * The tests set the reply with Answer and Said first, then start the check and step time until the
 * reply has been handled. UserAntindulgence and UserPassportData are static state that outlives a
 * test, so the fixture resets the former before and after and writes a fresh passport.
 */
#include "account/UserAntindulgence.h"

#include "account/PassportServer.h"
#include "core/Session.h"
#include "net/NetTest.h"
#include "platform/system/Time.h"

namespace {

class Minors : public NetTest {
 protected:
  Minors() {
    UserAntindulgence::Clear();
    UserAntindulgence::isAbnormalIDCard = false;
    // The limits tested here belong to "chs". The last test switches to "en", where a player set
    // to "8-" still counts as grown up and bound.
    client.m_strLanguage = "chs";
    PP::PassportServer::Init();
    SignIn();
  }
  ~Minors() override { UserAntindulgence::Clear(); }

  void SignIn() {
    UserPassportData::writePassPort(R"({"key": "k", "userName": "ada", "pp_login_type": "username"})");
  }
  // said goes into the reply unquoted and so has to be a complete JSON value, while code becomes a
  // string. The doubled braces are how fmt writes a single one.
  void Answer(std::string_view service, std::string_view code, std::string_view said) {
    server.SetAnswer(fmt::format("httpService.do?do={}", service),
                     fmt::format(R"({{"returnCode": "{}", "returnObjs": {}}})", code, said));
  }
  static std::string Said(std::string_view age, int time) {
    return fmt::format(R"({{"age": "{}", "gametime": "{}", "quota": "50", "monthQuota": "200"}})", age, time);
  }
  // What the player reads.
  std::string Read(bool signedOut) {
    std::string text = CloseBox();
    if (signedOut) LeaveLogin();
    return text;
  }
};

TEST_F(Minors, AreAskedWhenTheySignIn) {
  struct Case {
    const char *code, *age;
    int time;
    const char* refusal;  // null: may play
    bool bound = true;
  };
  // For "16-8" the border lies between 31, which may play, and 30, which may not. "8-" is refused
  // even with 600, and 90429 refuses even "18+". Code 0 lets the player in but leaves him unbound.
  for (auto& [code, age, time, refusal, bound] : {
           Case{"90424", "18+", 0, nullptr},
           Case{"90424", "16-8", 31, nullptr},
           Case{"90424", "16-8", 30, "AntiDulgenrence_7"},
           Case{"90424", "8-", 600, "AntiDulgenrence_12"},
           Case{"0", "?", 31, nullptr, false},
           Case{"90429", "18+", 31, "AntiDulgenrence_10"},
       }) {
    // A refusal empties the login cache, so each case needs its passport written again.
    SignIn();
    Answer("isBindIDCard", code, Said(age, time));
    int plays = 0;
    UserAntindulgence::checkedBindIDStart({Forever, [&] { ++plays; }});
    if (refusal) {
      EXPECT_EQ(Read(true), seams::FillByKey(refusal));
      EXPECT_FALSE(UserPassportData::haveLoginCache());
    } else {
      EXPECT_TRUE(StepUntil([&] { return plays; })) << code << age;
      EXPECT_EQ(UserAntindulgence::isBindIdentity(), bound);
    }
    EXPECT_EQ(plays, !refusal);
  }
}

TEST_F(Minors, PlayAndPayOnlySoMuch) {
  Answer("gameTime", "0", Said("16-8", 300));
  std::string online;
  // One character per event keeps the order as well as the number: "+-+" is online, offline,
  // online again.
  UserAntindulgence::UserOnLineEvent.push_back({Forever, [&](bool is) { online += is ? "+" : "-"; }});
  UserAntindulgence::setUserAge("16-8");
  UserAntindulgence::StartRequestPPHeart();
  Step(3);
  EXPECT_EQ(CloseBox(), seams::FillByKey("AntiDulgenrence_4"));
  EXPECT_EQ(CloseBox(), seams::FillByKey("AntiDulgenrence_5"));
  EXPECT_EQ(online, "+");

  // 50 just fits the quota of 50 and 51 does not. 201 breaks both that and the monthQuota of 200,
  // and the month is what the player is told about.
  for (auto [price, refusal] : {std::pair{50, ""}, {51, "AntiDulgenrence_9"}, {201, "AntiDulgenrence_8"}}) {
    EXPECT_EQ(UserAntindulgence::checkPay(price), !*refusal);
    if (*refusal) EXPECT_EQ(CloseBox(), seams::FillByKey(refusal));
  }

  ExpectLogged("收到来自");
  // The fault hits the next report and brings the "-". The reply set below it serves the report
  // after that, which brings the second "+" and, with no time left, the refusal.
  server.Next(sample::Fault::HangUp);
  Answer("gameTime", "0", Said("16-8", 0));
  Step(3);
  EXPECT_TRUE(StepUntil([&] { return online == "+-"; }));
  Step(3);
  EXPECT_EQ(Read(true), seams::FillByKey("AntiDulgenrence_7"));
  EXPECT_EQ(online, "+-+");
  EXPECT_FALSE(UserPassportData::haveLoginCache());
  const std::size_t reports = server.Requests("httpService.do?do=gameTime").size();
  StepFor(10);
  EXPECT_EQ(server.Requests("httpService.do?do=gameTime").size(), reports);
  // The listener refers to the local string online, so it has to go before that string does.
  UserAntindulgence::UserOnLineEvent.clear();
}

TEST_F(Minors, AreToldOnceAndNotAfterTheyHaveLeft) {
  const auto boxes = [] {
    int count = 0;
    UISystem::EachMessageBox([&](UIMessageBox&) { ++count; });
    return count;
  };
  for (auto [age, time] : {std::pair{"8-", 600}, {"18+", 300}}) {
    SignIn();
    Answer("gameTime", "0", Said(age, time));
    UserAntindulgence::SetBindIdentity(true);
    UserAntindulgence::StartRequestPPHeart();
    StepFor(65);
    EXPECT_EQ(boxes(), 1) << age;
    client.Logout();
    // A Ref reads false once its session has ended. This one holds the session that follows the
    // logout, which nothing left over from the old one may end.
    const Ref<Session> next = &Session::Current();
    StepFor(0.3);
    EXPECT_EQ(boxes(), 0) << age;
    EXPECT_TRUE(next);
    LeaveLogin();
  }
}

TEST_F(Minors, LeaveNothingToTheNextPlayer) {
  Answer("gameTime", "0", Said("?", 600));
  UserAntindulgence::StartRequestPPHeart();
  StepFor(4);
  ASSERT_TRUE(UISystem::TopMessageBox());  // bind a card
  UserAntindulgence::isAbnormalIDCard = true;
  UserPassportData::SetAbnormalIDCard(true);
  client.Logout();
  StepFor(0.3);
  EXPECT_FALSE(UISystem::TopMessageBox());
  EXPECT_FALSE(UserAntindulgence::isAbnormalIDCard || UserPassportData::isAbnormalIDCard());
  LeaveLogin();
}

TEST_F(Minors, AreReportedSeldomWhenGrownUp) {
  Answer("gameTime", "0", Said("18+", -1));
  UserAntindulgence::setUserAge("18+");
  std::size_t answered = 0;
  UserAntindulgence::UserOnLineEvent.push_back({&UserAntindulgence::Instance(), [&](bool) { ++answered; }});
  UserAntindulgence::StartRequestPPHeart();
  Step(3);
  // Two reports within one Step(29.9) would carry answered past the number StepUntil waits for.
  for (std::size_t reports = 1; reports < 4; ++reports) {
    EXPECT_TRUE(StepUntil([&] { return answered == reports; }));
    EXPECT_EQ(server.Requests("httpService.do?do=gameTime").size(), reports);
    Step(29.9);
  }
  EXPECT_EQ(server.Requests("httpService.do?do=gameTime").back().fields[1].second, "30");
  // The reply still names a quota of 50, but it does not bind a grown-up.
  EXPECT_TRUE(UserAntindulgence::checkPay(1e9));
  client.m_strLanguage = "en";
  UserAntindulgence::setUserAge("8-");
  EXPECT_TRUE(UserAntindulgence::isAdult() && UserAntindulgence::isBindIdentity());
}

}  // namespace
