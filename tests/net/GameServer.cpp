/*
 * Tests the requests to the game server from the packed form to what the player gets to see. Most
 * tests run against the sample server: Next queues a fault for a coming request, SetAnswer fixes
 * the answer to a path, and Release lets go of answers held back by Fault::Late. Who asks decides
 * what happens on failure: a box for the player, silence, or another attempt. Session and clock
 * are shared state, and several tests check that an old answer or box leaves the current session
 * alone.
 */
#include "net/GameServer.h"

#include <fstream>
#include <iterator>

#include "account/PassportServer.h"
#include "core/Session.h"
#include "data/player/UserData.h"
#include "net/Envelope.h"
#include "net/NetTest.h"
#include "platform/files/Files.h"
#include "platform/values/Encoding.h"
#include "ui/kit/boxes/NoticeUI.h"

namespace {

using GameServerTest = NetTest;
using sample::Fault;

// Requests that were computed without any code of ours.
TEST(Envelope, AgreesWithRequestsComputedElsewhere) {
  // The path is relative, so the tests must be started from the directory that contains "tests".
  std::ifstream file("tests/sample/requests.json");
  Json cases = Json::Parse(std::string(std::istreambuf_iterator<char>(file), {}));
  sample::Keys keys = sample::Keys::Read();
  std::string host = "http://" + cases["host"].text() + "/";
  int compared = 0;
  for (Json each : cases["requests"]) {
    if (!each["complaint"].text().empty()) continue;
    SCOPED_TRACE(each["name"].text());
    std::string body = each["body"].text(), query = each["query"].text();
    Form form;
    for (auto [name, value] : each["fields"].members()) form.Add(name, value.text());
    // The padding differs from request to request, so it is taken out of the expected body to pack
    // the same bytes again. It starts at index 2 and has six characters plus as many as the digit
    // at index 7 says: with a '3' there it is nine long. The body must have at least eight
    // characters.
    std::string padding = body.substr(2, 6 + static_cast<std::size_t>(body[7] - '0'));
    EXPECT_EQ(Encoding::Form(Envelope::Packed(query, form, padding, keys.bodyKey).fields()), body);

    // Reading stops at the first character that is no digit, so what follows the number does no
    // harm. The signature, however, runs to the end of the query and has to be its last part.
    int number = std::stoi(query.substr(query.find("&v=") + 3));
    bool before = each["path"].text() == "/nbapi.php";  // any host is known
    std::string signature = query.substr(query.find("&encrypt=") + 9);
    // The case does not say whether the player was signed in, so a signature with or without the
    // id 1001 is accepted.
    std::string asNobody = Envelope::Signature({keys.salt, before ? "" : host, ""}, number);
    std::string asPlayer = Envelope::Signature({keys.salt, host, "1001"}, number);
    EXPECT_TRUE(signature == asNobody || signature == asPlayer);
    ++compared;
  }
  // Guards against passing with nothing compared, as when the file is missing or its cases are
  // skipped.
  EXPECT_GT(compared, 5);
}

TEST_F(GameServerTest, SignsInAndAsksAsThePlayer) {
  auto login = Wait(GameServer::Login());
  ASSERT_TRUE(login);
  EXPECT_EQ(GameServer::Instance().aacrole_token, login.Data()["aacrole_token"].text());
  int first = GameServer::Instance().m_n32Opid;
  EXPECT_GT(first, 1000);
  EXPECT_LT(first, 10'000);

  EXPECT_TRUE(Wait(UserData::RequestUserInfo()));
  // The leading slash and the second question mark are deliberate: such a path must get through as
  // well.
  EXPECT_TRUE(Wait(GameServer::Request("/friend.php?do=GetFriends?and=more")));
  // The sign-in sets a starting number between 1000 and 10,000, and each of the two requests since
  // has raised it by one.
  EXPECT_EQ(GameServer::Instance().m_n32Opid, first + 2);
}

TEST_F(GameServerTest, AsksMinorsOfTheChineseEditionFirst) {
  client.m_strLanguage = "chs";
  PP::PassportServer::Init();
  server.SetAnswer("httpService.do?do=isGuestBindIDCard", R"({"returnCode": "90429"})");
  Task<GameServer::Response> refused = GameServer::Login();
  CloseBox();
  LeaveLogin();
  // Leaving for the login ends the waiting sign-in by cancelling it, so its result throws instead
  // of holding an answer. PassportLogin must not have been asked by then.
  EXPECT_TRUE(StepUntil([&] { return !refused.running(); }));
  EXPECT_THROW(refused.result(), Cancelled);
  EXPECT_TRUE(server.Requests("login.php?do=PassportLogin").empty());
  UserPassportData::writePassPort(server.Passport());
  // On this channel the sign-in succeeds although the refusing answer from above is still set.
  client.m_eAuthPlatforms = GameClient::AuthPlatform::UCGame;  // its channel has asked already
  EXPECT_TRUE(Wait(GameServer::Login()));
}

// Deadlines are the servers', whatever the device shows.
TEST_F(GameServerTest, ItsAnswersPutAWrongClockRight) {
  constexpr std::int64_t kNow = 1'700'000'000'000, kMinute = 60'000;
  // This date is the same instant as kNow, so the difference measured below is the error left in
  // the clock.
  server.SetDate("Tue, 14 Nov 2023 22:13:20 GMT");
  // An error of five hours is put right in both directions, while four minutes are left as they
  // are. The last case is off by an hour and stays so, because a failed answer does not set the
  // clock.
  for (const auto& [off, fault, left] : {
           std::tuple{5 * 60 * kMinute, std::optional<Fault>(), std::int64_t{0}},
           {-5 * 60 * kMinute, {}, 0},
           {-4 * kMinute, {}, -4 * kMinute},  // the answer may have been on its way for that long
           {60 * kMinute, Fault::Failure3, 60 * kMinute},
       }) {
    Clock::Set(kNow + off);
    if (fault) server.Next(*fault);
    Wait(GameServer::RequestNoFilter("login.php?do=cdnurl"));
    EXPECT_NEAR(static_cast<double>(Clock::NowMs() - kNow), static_cast<double>(left), 1000) << off;
  }

  Clock::Set(kNow);
  // The date is five hours behind kNow. The request uses an absolute address, so its date must not
  // move the clock even though the gap is large enough.
  server.SetDate("Tue, 14 Nov 2023 17:13:20 GMT");  // another host's, whose clock is wrong
  EXPECT_TRUE(Wait(GameServer::RequestNoFilter(server.address() + "login.php?do=cdnurl")));
  EXPECT_NEAR(static_cast<double>(Clock::NowMs() - kNow), 0, 1000);
}

TEST(GameServerResponse, ReadsWhatServersSend) {
  struct Case {
    const char* body;
    bool success;
    std::string message;
    int type = 0;
  };
  // Zero means success in "ret" but failure in "status". 4294967297 is 2^32 + 1 and would turn
  // into a successful 1 if cut to 32 bits. An empty "message" gives way to "msg", an unreadable
  // type counts as 0, and the message of a success is not reported as an error.
  for (auto& [body, success, message, type] : {
           Case{R"({"status": 1, "message": "done"})", true, ""},
           Case{R"({"status": "1"})", true, ""},
           Case{R"({"ret": 0})", true, ""},
           Case{R"({"status": 0})", false, "Unkown error."},
           Case{R"({"status": 4294967297})", false, "Unkown error."},
           Case{R"({"status": [], "ret": {}, "type": "x"})", false, "Unkown error."},
           Case{R"({"message": "", "msg": "No coins", "type": "4"})", false, "No coins", 4},
           Case{R"([1, 2])", false, "Unkown error."},
           Case{"7", false, "Unkown error."},
       }) {
    GameServer::Response answer(Json::Parse(body), true);
    EXPECT_EQ(answer.Success(), success) << body;
    EXPECT_EQ(answer.ErrorMessage(), message) << body;
    EXPECT_EQ(answer.Type(), type) << body;
    EXPECT_FALSE(answer.NetError());
  }

  GameServer::Response failed(Json::Parse(R"({"status": 0, "type": 7, "data": {"a": 1}})"));
  // The body does contain data, but a failed answer does not hand it out.
  EXPECT_FALSE(failed.Data());
  EXPECT_EQ(failed.ErrorType(), "7");
}

TEST_F(GameServerTest, AnswersCanComeFromATestersFile) {
  Files::Write("answer.json", R"({"status": 1, "data": {"Coins": 7}, "version": "9"})");
  Files::Write("broken.json", "{");
  const auto answer = GameServer::Response::FileGetSimulationTestData("answer.json");
  EXPECT_EQ(answer.Data()["Coins"].integer(), 7);
  // The file names a version, which must not be taken for that of the server's data.
  EXPECT_FALSE(answer.bCheckVersion);
  for (const char* other : {"broken.json", "none.json"}) {
    EXPECT_TRUE(GameServer::Response::FileGetSimulationTestData(other).NetError());
  }
}

TEST(GameServerResponse, TakesOnlyRealTimesAndVersions) {
  auto time = [](const std::string& text) {
    return GameServer::Response(Json::Object({{"servertime", text}})).ServerTime();
  };
  auto now = time("2024-03-05-17-04-09");
  ASSERT_TRUE(now);
  EXPECT_EQ(Clock::FromUtc(*now), 1'709'658'249'000);
  // These have too few or too many fields, a month 13, a 30th of February or a letter in place of
  // a number. None may be bent into a nearby date.
  for (const char* text :
       {"", "2024-3-5", "2024-13-5-1-1-1", "2024-2-30-1-1-1", "2024-3-5-17-4-x", "1-2-3-4-5-6-7"}) {
    EXPECT_FALSE(time(text)) << text;
  }

  Json body = Json::Parse(R"({"version": {"http": "12"}})");
  EXPECT_EQ(GameServer::Response(body, true).Version(), 12);
  // The same body gives no version when the second argument is false: the caller decides whether
  // it counts.
  EXPECT_EQ(GameServer::Response(body, false).Version(), std::nullopt);
  body["version"].set("http", "new");
  EXPECT_EQ(GameServer::Response(body, true).Version(), std::nullopt);
}

TEST_F(GameServerTest, TakesTheNewsBeforeTheCaller) {
  server.SetAnswer("test.php?do=Win", R"({"AchievementInfos": [{"Name": "First"}, {"Name": "Second"}]})");
  server.SetDataVersion(9);
  bool told = false;
  GameServer::Request("test.php?do=Win", {},
                      {&client, [&](const GameServer::Response&) { told = UserData::Now().year == 2024; }});
  EXPECT_TRUE(StepUntil([&] { return told; }));
  std::string notices;
  for (auto* notice : UISystem::uiCamera()->AllBelow<NoticeUI>())
    notices += notice->m_pobjNoticeLabel->text() + "|";
  EXPECT_EQ(notices, "Well done! Achievement: First|Well done! Achievement: Second|");
  EXPECT_EQ(client.HttpVersion, 9);

  server.SetDataVersion(10);
  // Writes the scheme as "HTTP", which must be recognised as an absolute address just like "http".
  EXPECT_TRUE(Wait(GameServer::Request("HTTP" + server.address().substr(4) + "test.php?do=Win")));
  EXPECT_EQ(client.HttpVersion, 9) << "an absolute address does not speak for the game server";
}

TEST_F(GameServerTest, TellsThePlayerOfFailures) {
  const std::string told = "This request was told to fail.";
  auto fail = [&](Fault fault) {
    server.Next(fault);
    EXPECT_FALSE(Wait(GameServer::Request("login.php?do=cdnurl", {}, Asker::Player)));
  };
  fail(Fault::Failure3);
  EXPECT_EQ(CloseBox(), told);
  // Failure4 leads to an offer of energy, for which the player's data is set here. It is cleared
  // again below, so that Failure1 meets a player who is not in the game.
  UserData::Instance().OnAckUserinfo(Json::Object({{"Uid", "1001"}}));
  fail(Fault::Failure4);
  EXPECT_EQ(CloseBox(), told);
  EXPECT_TRUE(UISystem::FindMessageBox<AgreeCancelRechargeBox>()) << "energy is offered";
  UISystem::TopMessageBox()->Cancel();
  StepFor(0.2);
  UserData::Clear();

  fail(Fault::Failure1);
  EXPECT_EQ(CloseBox(), told);
  EXPECT_EQ(UISystem::TopMessageBox(), nullptr);
  EXPECT_TRUE(server.Requests("login.php?do=PassportLogin").empty())
      << "only a player in the game signs in again";

  fail(Fault::Failure2);
  // The reference does not keep the session alive: it turns null once the session has ended, which
  // is how the checks below and in later tests see a logout.
  const Ref<Session> session = &Session::Current();
  EXPECT_EQ(CloseBox(), told);
  LeaveLogin();
  EXPECT_FALSE(session);

  server.Next(Fault::Failure3, "login.php?do=cdnurl");
  EXPECT_FALSE(Wait(GameServer::RequestNoFilter("login.php?do=cdnurl")));
  // A box would need a few frames to open, so its absence is checked after a short wait.
  StepFor(0.2);
  EXPECT_EQ(UISystem::TopMessageBox(), nullptr);
}

TEST_F(GameServerTest, OfWhatNobodyAskedForOnlyALostSignInIsTold) {
  const Ref<Session> session = &Session::Current();
  // No asker is named in the request, so an ordinary failure stays silent. Failure1 and Failure2
  // concern the sign-in itself and are told all the same.
  for (const auto& [fault, isTold] : {std::pair(Fault::Refusal, false),
                                      {Fault::Failure4, false},
                                      {Fault::Failure1, true},
                                      {Fault::Failure2, true}}) {
    server.Next(fault);
    EXPECT_FALSE(Wait(GameServer::Request("login.php?do=cdnurl")));
    StepFor(0.2);
    ASSERT_EQ(UISystem::TopMessageBox() != nullptr, isTold) << static_cast<int>(fault);
    if (isTold) CloseBox();
  }
  LeaveLogin();
  EXPECT_FALSE(session);
}

TEST_F(GameServerTest, TellsTheSameOnce) {
  for (int i = 0; i < 3; ++i) {
    server.Next(Fault::Refusal);
    EXPECT_FALSE(Wait(GameServer::Request("login.php?do=cdnurl", {}, Asker::Player)));
  }
  EXPECT_EQ(CloseBox(), "This request was told to fail.");
  // The three refusals carry the same text and share one box, so nothing is left after closing it.
  EXPECT_EQ(UISystem::TopMessageBox(), nullptr);
}

TEST_F(GameServerTest, BoxesThatOutlastALogoutLeadNowhere) {
  PretendHub();
  for (const Fault fault : {Fault::Failure4, Fault::Failure2}) {
    server.Next(fault);
    EXPECT_FALSE(Wait(GameServer::Request("login.php?do=cdnurl", {}, Asker::Player)));
  }
  client.Logout();
  // Taken after the logout, so this is the new session. The boxes still open belong to the old
  // one, and closing them must not end this one.
  const Ref<Session> next = &Session::Current();
  LeaveLogin();
  while (UISystem::TopMessageBox()) ASSERT_EQ(CloseBox(), "This request was told to fail.");
  EXPECT_TRUE(next);
}

// However many requests are refused meanwhile. The new sign-in may fail, or never be answered: the loading
// box goes down all the same.
TEST_F(GameServerTest, SignsInAgainOnceOverTheHub) {
  PretendHub();
  const auto lose = [&] {
    // Three refusals of two types must lead to a single box and, once it is closed, to a single
    // new sign-in.
    for (const Fault fault : {Fault::Failure1, Fault::Failure2, Fault::Failure1}) {
      server.Next(fault);
      EXPECT_FALSE(Wait(GameServer::Request("login.php?do=cdnurl")));
    }
  };
  std::size_t logins = 0;
  // The new sign-in succeeds in the first round, is refused in the second and stays unanswered in
  // the third.
  for (const std::optional<Fault> fault :
       {std::optional<Fault>(), std::optional(Fault::Failure3), std::optional(Fault::Late)}) {
    lose();
    if (fault) server.Next(*fault, "login.php?do=PassportLogin");
    CloseBox();
    ++logins;
    EXPECT_TRUE(StepUntil([&] { return server.Requests("login.php?do=PassportLogin").size() == logins; }));
    if (fault == Fault::Late) {
      EXPECT_TRUE(UISystem::inLoading());
      lose();
      EXPECT_EQ(UISystem::TopMessageBox(), nullptr) << "the new sign-in is on its way";
      ExpectLogged("did not answer in time");
      // Runs past the time limit of the request. The held answer is released afterwards, when it
      // no longer counts.
      Step(200);
      server.Release();
    }
    EXPECT_TRUE(StepUntil([] { return !UISystem::inLoading(); }));
    // CloseBox returns this text when no box is open, so anything else shows that the player was
    // given a reason.
    if (fault) EXPECT_NE(CloseBox(), "there is no box") << "why it has failed";
    StepFor(0.2);
    EXPECT_EQ(UISystem::TopMessageBox(), nullptr);
  }
}

// What refuses the new sign-in counts for itself: here it wants one more.
TEST_F(GameServerTest, ASignInThatIsRefusedItselfIsTold) {
  PretendHub();
  server.Next(Fault::Failure1);
  EXPECT_FALSE(Wait(GameServer::Request("login.php?do=cdnurl")));
  // Must be queued before the box is closed, since closing it starts the sign-in that is to meet
  // this fault.
  server.Next(Fault::Failure1, "login.php?do=PassportLogin");
  CloseBox();
  // The refused sign-in opens a box of its own, and closing that starts the second attempt, which
  // succeeds.
  EXPECT_EQ(CloseBox(), "This request was told to fail.");
  EXPECT_TRUE(StepUntil([&] { return server.Requests("login.php?do=PassportLogin").size() == 2; }));
  EXPECT_TRUE(StepUntil([] { return !UISystem::inLoading(); }));
  EXPECT_EQ(UISystem::TopMessageBox(), nullptr);
}

// The player has been told of it, and has signed in anew.
TEST_F(GameServerTest, ALateRefusalForTheLastSignInIsNotTold) {
  PretendHub();
  server.SetAnswer("login.php?do=cdnurl", R"({"status": 0, "type": 1, "message": "Sign in again."})");
  server.Next(Fault::Late);
  const auto late = GameServer::Request("login.php?do=cdnurl");
  // The first request has to reach the server before the second is sent, or the second could be
  // the one held back.
  EXPECT_TRUE(StepUntil([&] { return !server.Requests("login.php?do=cdnurl").empty(); }));
  EXPECT_FALSE(Wait(GameServer::Request("login.php?do=cdnurl")));
  CloseBox();
  EXPECT_TRUE(StepUntil([&] { return !server.Requests("login.php?do=PassportLogin").empty(); }));
  EXPECT_TRUE(StepUntil([] { return !UISystem::inLoading(); }));
  // The refusal arrives when a newer sign-in is in place. The caller still gets a failure, but no
  // box may open.
  server.Release();
  EXPECT_FALSE(Wait(late));
  StepFor(0.2);
  EXPECT_EQ(UISystem::TopMessageBox(), nullptr);
}

// The sign-in may have run out while the device was away from the net.
TEST_F(GameServerTest, WhatIsOwedIsSentUntilItHasBeenAnswered) {
  ExpectLogged("transfer closed");
  for (const Fault fault : {Fault::HangUp, Fault::Failure1, Fault::Refusal}) server.Next(fault);
  const auto owed = GameServer::Request("login.php?do=cdnurl", {}, Asker::Debtor);
  StepFor(30);
  EXPECT_FALSE(owed.running());
  // One attempt for each fault. The lost connection and the lost sign-in are followed by another
  // try, while the plain refusal counts as an answer and ends the series.
  EXPECT_EQ(server.Requests("login.php?do=cdnurl").size(), 3U);
  CloseBox();
}

TEST_F(GameServerTest, TellsOfALostConnectionOnce) {
  auto fail = [&] {
    // Two requests with three attempts each use up six faults.
    for (int i = 0; i < 6; ++i) {  // each look is repeated twice
      server.Next(Fault::Status500);
      ExpectLogged("HTTP status 500");
    }
    const auto ask = [] { return GameServer::Request("login.php?do=cdnurl", {}, Asker::Player); };
    auto one = ask(), other = ask();
    EXPECT_TRUE(Wait(one).NetError());
    EXPECT_EQ(Wait(other).ErrorMessage(), "HTTP status 500");
    EXPECT_TRUE(CloseBox().starts_with("The server cannot be reached."));
    EXPECT_EQ(UISystem::TopMessageBox(), nullptr);
  };
  fail();
  // The second round shows that the box comes again for a new loss: two failures share a box only
  // while it is open.
  fail();
}

TEST_F(GameServerTest, FailsAnswersToAnEarlierSignIn) {
  server.SetDataVersion(7);
  server.Next(Fault::Late);
  auto request = GameServer::Request("login.php?do=cdnurl");
  // The request must have left under the old sign-in before the logout, or there would be no late
  // answer to fail.
  EXPECT_TRUE(StepUntil([&] { return !server.Requests("login.php?do=cdnurl").empty(); }));
  client.Logout();
  LeaveLogin();
  server.Release();
  GameServer::Response answer = Wait(request);
  EXPECT_FALSE(answer);
  StepFor(0.2);
  EXPECT_EQ(UISystem::TopMessageBox(), nullptr);
  // The late answer carries version 7, which must not be taken over into the new session.
  EXPECT_NE(client.HttpVersion, 7);
}

TEST_F(GameServerTest, SendsRawBodiesAndGivesRawTexts) {
  server.SetAnswer("card.php?do=GetUserCards", R"({"data": {"Cards": []}})");
  auto text = Wait(GameServer::RequestStreamParseJson("card.php?do=GetUserCards"));
  // The call gives the text unparsed, or nothing on failure. In that case an empty string is
  // parsed and the check fails without a crash.
  EXPECT_TRUE(Json::TryParse(text.value_or(""))["data"]["Cards"].isArray());
  EXPECT_TRUE(
      Wait(GameServer::RequestRaw(server.address() + "device/oaid-cert", R"({"bundleId": "x"})")).Body);
}

// Without a body key, as in a build for developers, the form travels as it is.
TEST_F(GameServerTest, SendsOpenFormsWithoutABodyKey) {
  sample::Settings settings;
  settings.keys.bodyKey.clear();
  sample::Server open(settings);
  client.m_strHost = open.address();
  // Both sides must do without the key: the server above has lost its own, and a client that still
  // packed its form would not be understood.
  client.m_strEncryptedKey = "";
  // The server puts the fields it has read in place of the ${} marks, so the answer shows what
  // arrived. The umlauts, the ampersand and the percent sign would be damaged by wrong escaping.
  open.SetAnswer("test.php?do=Echo", R"({"data": {"Said": "${Text}", "Num": "${Num}"}})");
  auto answer = Wait(GameServer::Request("test.php?do=Echo", {{"Text", "Grüße & 100 %"}, {"Num", 7}}));
  EXPECT_EQ(answer.Data()["Said"].text(), "Grüße & 100 %");
  EXPECT_EQ(answer.Data()["Num"].text(), "7");
  EXPECT_TRUE(open.Complaints().empty());
}

}  // namespace
