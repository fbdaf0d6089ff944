/*
 * Runs the client's web services against the sample server: how they learn their hosts, queue
 * their requests, word their errors, fetch pictures and report a start. ServicesTest signs in
 * first where a test needs the hosts that the server names. AdTraceTest puts scripted answers in
 * place of the phone's native side. Faults are set on the server before the request they are to
 * hit, and expected log lines before the call that writes them.
 */
#include <filesystem>

#include "net/ADTraceServiceController.h"
#include "net/IndepServices.h"
#include "net/NetTest.h"
#include "net/OaidUtil.h"
#include "net/WebRequest.h"
#include "platform/files/Files.h"
#include "platform/system/NativeScript.h"

namespace {

using sample::Fault;

const std::string kRefused = "The server has refused this. Please try again later.",
                  kUnreachable = "The server cannot be reached. Please check your connection.",
                  kLost = kUnreachable + " What has happened is being looked up.";

class ServicesTest : public NetTest {
 protected:
  IndepServices& services = IndepServices::Instance();
  // The login comes first, then the hosts are asked for. A failed ASSERT leaves only this method,
  // and the calling test goes on.
  void SignIn() {
    ASSERT_TRUE(Wait(GameServer::Login()));
    ASSERT_TRUE(Wait(GameServer::GetIndepServicesURLs()));
  }
};

TEST_F(ServicesTest, LearnTheirHostsAndAnswer) {
  services.abyss.ServerHost.clear();
  services.xeno.Init("xeno.test//");
  // Without a host the request still ends with an answer: status -1 and the general refusal.
  auto unknown = Wait(services.abyss.Post("/api/getAbyss", {}, Asker::Client));
  EXPECT_FALSE(unknown);
  EXPECT_EQ(unknown.status(), -1);
  EXPECT_EQ(unknown.error(), kRefused);

  server.SetAnswer("aacrole.php?do=getUrl",
                   R"({"data": {"abyss": "${server.http}/abyss/", "bpass": "x", "xeno": null}})");
  SignIn();
  EXPECT_EQ(services.bpass.ServerHost, "https://x");
  EXPECT_EQ(services.xeno.ServerHost, "https://xeno.test");
  // The server fills in the level from the request, so a 3 in the answer shows that the fields
  // arrived. The path has no slash in front here, and must still be joined properly to the host.
  server.SetAnswer("/abyss/api/enterLayer", R"({"data": {"layer": "${level}"}})");
  auto answer = Wait(services.abyss.Post("api/enterLayer", Json::Object({{"level", 3}}), Asker::Actor));
  EXPECT_TRUE(answer);
  EXPECT_EQ(answer.data()["layer"].integer(), 3);
}

TEST_F(ServicesTest, TakeOneRequestAtATime) {
  SignIn();
  for (const char* api : {"/bpass/api/one", "/bpass/api/two", "/bpass/api/three"})
    server.SetAnswer(api, "{}");
  server.Next(Fault::Late, "/bpass/api/one");
  auto one = services.bpass.Post("/api/one", {}, Asker::Actor),
       two = services.bpass.Post("/api/two", {}, Asker::Actor),
       three = services.bpass.Post("/api/three", {}, Asker::Actor);
  EXPECT_TRUE(StepUntil([&] { return !server.Requests("/bpass/api/one").empty(); }));
  // Half a second is time enough for the second request to show up, if it did not wait for the
  // first.
  StepFor(0.5);
  EXPECT_TRUE(server.Requests("/bpass/api/two").empty());
  Step(31);  // the first one's time is over, and the others have theirs yet
  EXPECT_TRUE(Wait(one).hasHttpError());
  EXPECT_TRUE(Wait(two));
  EXPECT_TRUE(Wait(three));
  server.Release();
}

// A request by Asker::Client is broken off when one by Asker::Actor comes, and is sent again
// afterwards. So "look" reaches the server three times: once in vain, once more for the same task,
// and once for the second task.
TEST_F(ServicesTest, ALookGivesWayToThePlayer) {
  SignIn();
  for (const char* api : {"/bpass/api/look", "/bpass/api/claim"}) server.SetAnswer(api, "{}");
  server.Next(Fault::Late, "/bpass/api/look");
  const auto look = services.bpass.Post("/api/look", {}, Asker::Client),
             next = services.bpass.Post("/api/look", {}, Asker::Client);
  EXPECT_TRUE(StepUntil([&] { return !server.Requests("/bpass/api/look").empty(); }));
  EXPECT_TRUE(Wait(services.bpass.Post("/api/claim", {}, Asker::Actor)));
  // Still one: the claim has overtaken both the look under way and the one that waits.
  EXPECT_EQ(server.Requests("/bpass/api/look").size(), 1u);
  EXPECT_TRUE(Wait(look)) << "it is asked again";
  EXPECT_TRUE(Wait(next));
  EXPECT_EQ(server.Requests("/bpass/api/look").size(), 3u);
  server.Release();
}

TEST_F(ServicesTest, TellWhatPlayersUnderstand) {
  struct Case {
    Http::Answer answer;
    int status;
    std::string error;
  };
  // A status that is missing or does not fit becomes -1. 4294967296 is 2 to the power of 32 and
  // would turn into 0, a success, if it were cut to 32 bits. With an HTTP error the status 0 in
  // the body does not count.
  for (auto& [answer, status, error] : {
           Case{{R"({"status": 0, "message": "", "data": {"a": 1}})", 200}, 0, ""},
           Case{{R"({"status": 3, "message": "x"})", 200}, 3, "x"},
           Case{{R"({"message": "x"})", 200}, -1, "x"},
           Case{{R"({"status": 4294967296})", 200}, -1, kRefused},
           Case{{"<html>", 200}, -1, kRefused},
           Case{{R"({"status": 0})", 500, "HTTP status 500"}, -1, kLost},
       }) {
    RestServiceClient::Response response(answer);
    EXPECT_EQ(response.status(), status) << answer.body;
    EXPECT_EQ(response.success(), status == 0);
    EXPECT_EQ(response.error(), error);
  }
}

// After a lost connection nobody knows whether the server has carried out the request. For the
// player's own act the text says so; for a mere look the plain connection error is enough.
TEST_F(ServicesTest, OnlyALostActHasToBeLookedUp) {
  SignIn();
  server.SetAnswer("/bpass/api/look", "{}");
  for (auto [asker, error] : {std::pair{Asker::Actor, kLost}, {Asker::Client, kUnreachable}}) {
    // A fault is used up by one request, so each round sets its own.
    server.Next(Fault::HangUp, "/bpass/api/look");
    EXPECT_EQ(Wait(services.bpass.Post("/api/look", {}, asker)).error(), error);
  }
}

TEST_F(ServicesTest, FetchPictures) {
  // A name without a host is looked for under the server's address.
  ExpectLogged("No picture from " + server.address() + "banner.png: HTTP status 404");
  EXPECT_EQ(Wait(WebRequest::GetUrl("banner.png")), nullptr);
  ExpectLogged("No picture from");
  EXPECT_EQ(Wait(WebRequest::GetUrl(server.address() + "public/wp8/registry_android.patch9")), nullptr);
  ExpectLogged("No picture from file:");
  const std::string local = std::filesystem::absolute("docs/picture.png");
  EXPECT_EQ(Wait(WebRequest::GetUrlDirect("file://" + local)), nullptr)
      << "servers name no files of this device";
  const auto picture = Wait(WebRequest::GetUrl("public/images/activity/voyage.svg"));
  ASSERT_TRUE(picture);
  EXPECT_GT(picture->width(), 0);
}

// The edition that reports its starts, on a phone whose native side works.
class AdTraceTest : public NetTest {
 protected:
  // The bridge's getDeviceIds returns "0" and hands over the id through the callback onGetOAID.
  // The scripts are shared by the whole process, so they are cleared before and after.
  AdTraceTest() {
    client.m_strGameName = "MIRVANE-ANDROID-CHS-TAPTAP";
    NativeScript::Clear();
    NativeScript::On(kBridge, "Init", "true");
    NativeScript::On(kBridge, "InitCert", "true");
    NativeScript::On(kBridge, "getDeviceIds", "0", {{"OaidUtil", "onGetOAID", "oaid-7"}});
  }
  ~AdTraceTest() override { NativeScript::Clear(); }
  std::vector<sample::Request> Events() { return server.Requests("/device/event"); }
  // Until the client knows the answers to so many requests.
  bool StepUntilAnswers(std::size_t count) {
    // The server sees a request before the client has its answer, so the lines in the client's log
    // are counted, from the start of the test. The ++at steps past each find, or the search would
    // find the same one forever.
    return StepUntil([&] {
      std::size_t answers = 0;
      for (std::size_t at = 0; (at = log.find("应答 ", at)) != log.npos; ++at) ++answers;
      return answers >= count;
    });
  }
  static constexpr const char* kBridge = "com.orvel.oaidutil.OaidUtil";
};

TEST_F(AdTraceTest, TellsOfTheStartWithTheOaid) {
  ADTraceServiceController::Init(server.address());
  // One answer is for the certificate, the other for the launch event.
  ASSERT_TRUE(StepUntilAnswers(2));
  EXPECT_EQ(Events()[0].fields["eventType"], "launch");
  EXPECT_EQ(Events()[0].fields["oaid"], "oaid-7");
  EXPECT_TRUE(Files::Has("oaid.cer"));
  EXPECT_EQ(server.Requests("/device/oaid-cert").size(), 1u);
}

// Without the native side there is no id, but the event is still sent. Three failures are followed
// by pauses of 1, 60 and 120 seconds, and the fourth attempt succeeds.
TEST_F(AdTraceTest, RepeatsUntilItIsHeard) {
  NativeScript::FailOn(kBridge, "Init", "no such class");
  ExpectLogged("no such class");
  ExpectLogged("OaidUtil 初始化失败");
  for (int i = 0; i < 3; ++i) server.Next(Fault::Status500);
  ADTraceServiceController::Init(server.address());
  std::size_t sent = 0;
  for (double pause : {1, 60, 120}) {
    ASSERT_TRUE(StepUntilAnswers(++sent));
    // Stops 0.1 seconds before the next attempt is due: for a pause of 60 that is 59.8 and 0.1.
    // The 0.2 at the end of the round then leads past it.
    Step(pause - 0.2);
    StepFor(0.1);
    EXPECT_EQ(Events().size(), sent) << "too early";
    Step(0.2);
  }
  ASSERT_TRUE(StepUntilAnswers(4));
  // Far longer than the longest pause, so a further repeat would show up.
  Step(500);
  StepFor(0.5);
  EXPECT_EQ(Events().size(), 4u);
}

TEST_F(AdTraceTest, IsSilentInOtherEditions) {
  client.m_strGameName = "CARDBATTLE-DESKTOP-EN";
  ADTraceServiceController::Init(server.address());
  EXPECT_FALSE(Wait(ADTraceServiceController::sendGameDeviceEvent("login", "")));
  StepFor(0.5);
  EXPECT_TRUE(server.Requests().empty());
}

}  // namespace
