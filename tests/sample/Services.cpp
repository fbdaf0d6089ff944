/*
 * Leads a client through a running sample server over HTTP and looks at the answers as the client
 * would read them. Every test has its own Peer, whose server can be given answers and faults in
 * advance and tells afterwards what it was asked and what it complained about. The first test
 * carries values from one answer into the next request, so its order is fixed; in the others a
 * fault is queued before the request that is to meet it.
 */
#include <gtest/gtest.h>

#include <future>

#include "tests/sample/Peer.h"
#include "tests/sample/Wire.h"

using sample::Fault;

// The road into the game: account service, server list, login, hosts, one of the services.
TEST(SampleServices, LeadFromTheAccountIntoTheGame) {
  Peer peer;
  const auto account = [&](const std::string& name, const std::string& parameters) {
    return peer.Post("/httpService.do",
                     fmt::format(R"({{"callPara":{{{},"idfa":"","ppAccessToken":""}},"serviceName":"{}"}})",
                                 parameters, name),
                     {}, "Application/json");
  };
  const Json list = account("getLoginGameServers", R"("udid":"u","gameName":"g","locale":"EN")");
  EXPECT_EQ(list["returnCode"].text(), "0");
  // The server list is an array written as text inside the answer, so it is parsed a second time.
  ASSERT_TRUE(list["returnObjs"]["GAME_SERVER"].isText());
  const Json first = Json::Parse(list["returnObjs"]["GAME_SERVER"].text())[0];
  EXPECT_EQ(first["gsId"].text(), list["returnObjs"]["RECOMMENT_SERVER_ID"].text());
  EXPECT_EQ(first["gsIp"].text(), peer.server.address());

  const Json passport = account("startGuestJson", R"("udid":"u","gameName":"g")")["returnObjs"];
  const std::string login = fmt::format(
      "Udid=u&time={}&UserName={}&Origin=WP8&Password={}&Devicetoken=&key=", passport["timestamp"].text(),
      passport["userName"].text(), passport["U_ID"].text());
  // The same login with a wrong key is refused; -1 keeps an absent status from passing for 0.
  EXPECT_EQ(peer.Ask("login.php?do=PassportLogin", login + "forged&")["status"].integer(-1), 0);
  const Json entered = peer.Ask("login.php?do=PassportLogin", login + passport["key"].text() + "&");
  ASSERT_EQ(entered["status"].integer(), 1) << peer.text;

  const Json saved = Json::Parse(peer.server.Passport());
  EXPECT_EQ(saved["GS_IP"].text(), peer.server.address());
  EXPECT_EQ(saved["GS_USER_NAME"].text(), "Lantern Harbour-guest70001");

  peer.server.SetAnswer("/bpass/api/bpass/get", R"({"data": {"level": 3}})");
  const httplib::Headers token{{"token", entered["data"]["aacrole_token"].text()}};
  const Json pass = peer.Post("/bpass/api/bpass/get", "{}", token);
  EXPECT_EQ(pass["status"].integer(-1), 0);
  EXPECT_EQ(pass["data"]["level"].integer(), 3);
  EXPECT_TRUE(peer.server.Complaints().empty());

  // An absent token here and a numeric udid below are refused; together they make the two
  // complaints counted.
  EXPECT_NE(peer.Post("/bpass/api/bpass/get", "{}")["status"].integer(), 0);
  EXPECT_EQ(peer.Post("/device/oaid-cert", R"({"bundleId":"org.sample"})")["status"].integer(-1), 0);
  EXPECT_NE(account("startGuestJson", R"("udid":7,"gameName":"g")")["returnCode"].text(), "0");
  EXPECT_EQ(peer.server.Complaints().size(), 2u);
}

TEST(SampleServices, FailOnDemand) {
  Peer peer;
  const auto hosts = [&] { return peer.Ask("aacrole.php?do=getUrl"); };
  for (int type = 1; type <= 4; ++type) {
    // Relies on four consecutive values in Fault: type 3 gives Failure1 + 2.
    peer.server.Next(static_cast<Fault>(static_cast<int>(Fault::Failure1) + type - 1));
    const Json answer = hosts();
    EXPECT_EQ(answer["status"].integer(-1), 0);
    EXPECT_EQ(answer["type"].integer(), type);
  }
  // The named fault waits while hosts() is asked, and meets the GetUserinfo request further down.
  peer.server.Next(Fault::Status500, "user.php?do=GetUserinfo");  // for another operation
  peer.server.Next(Fault::Garbage);
  EXPECT_FALSE(hosts());
  EXPECT_EQ(peer.status, 200);
  EXPECT_FALSE(peer.text.empty());
  peer.server.Next(Fault::HangUp);
  EXPECT_FALSE(hosts());
  EXPECT_EQ(peer.status, 0);
  EXPECT_TRUE(hosts());
  EXPECT_FALSE(peer.Ask("user.php?do=GetUserinfo", "hallOpen=true&"));
  EXPECT_EQ(peer.status, 500);

  // A bare socket also sees the second answer, which an HTTP client would leave unread. find and
  // rfind differ when the status line comes twice.
  peer.server.Next(Fault::Twice);
  Wire wire(peer.server.port());
  wire.Send(
      "'POST /device/oaid-cert HTTP/1.1' 0d0a 'Content-Type: application/x-www-form-urlencoded' 0d0a "
      "'Content-Length: 16' 0d0a0d0a '{\"bundleId\":\"x\"}'");
  const std::string answers = wire.Read(10'000);
  EXPECT_NE(answers.find("HTTP/1.1 200 OK"), answers.rfind("HTTP/1.1 200 OK")) << answers;
  EXPECT_TRUE(peer.server.Complaints().empty());
}

TEST(SampleServices, HoldAnAnswerBack) {
  Peer peer;
  peer.server.Next(Fault::Late);
  auto late =
      std::async(std::launch::async, [&] { return peer.Ask("aacrole.php?do=getUrl")["status"].integer(); });
  while (peer.server.Requests().empty()) std::this_thread::yield();
  // The request has arrived, so 20 ms without a result mean that the answer is held until Release.
  EXPECT_EQ(late.wait_for(std::chrono::milliseconds(20)), std::future_status::timeout);
  peer.server.Release();
  EXPECT_EQ(late.get(), 1);
}
