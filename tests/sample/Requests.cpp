/*
 * Sends requests to a running sample server and checks which are answered and which refused. The
 * first test replays cases from a file, each with the complaint it should cause; the second uses
 * Peer to show that signed requests also work unpacked when there is no body key.
 */
#include <gtest/gtest.h>

#include <fstream>
#include <iterator>

#include "tests/sample/Peer.h"

// Requests that were computed without any code of ours: what a sound client sends is answered, and each
// broken one is refused for its own reason.
TEST(SampleRequests, AreCheckedLikeByARealServer) {
  sample::Settings settings;
  settings.quiet = true;
  settings.grace = {};
  sample::Server server(settings);
  // The answer repeats the field Text, which shows whether a text came through whole.
  server.SetAnswer("test.php?do=Echo", R"({"data": {"Said": "${Text}"}})");

  std::ifstream file("tests/sample/requests.json");
  const Json cases = Json::Parse(std::string(std::istreambuf_iterator<char>(file), {}));
  // Stops here if the file gave too few cases, since the loop would otherwise pass without
  // checking anything.
  ASSERT_GT(cases["requests"].size(), 20u);
  for (const Json each : cases["requests"]) {
    SCOPED_TRACE(each["name"].text());
    const std::size_t complaints = server.Complaints().size();
    const httplib::Result result = httplib::Client("127.0.0.1", server.port())
                                       .Post(each["path"].text(), {{"Host", cases["host"].text()}},
                                             each["body"].text(), "application/x-www-form-urlencoded");
    ASSERT_TRUE(result);
    const Json answer = Json::Parse(result->body);
    // A case without a complaint is a sound request.
    if (each["complaint"].text().empty()) {
      EXPECT_EQ(answer["status"].integer(), 1) << result->body;
      EXPECT_EQ(server.Complaints().size(), complaints);
      if (each["name"].text() == "texts beyond ASCII") {
        EXPECT_EQ(answer["data"]["Said"].text(), each["fields"]["Text"].text());
      }
    } else {
      // A missing status reads as -1 and so cannot pass for a refusal.
      EXPECT_EQ(answer["status"].integer(-1), 0);
      EXPECT_NE(answer["message"].text().find(each["complaint"].text()), std::string::npos) << result->body;
      EXPECT_EQ(server.Complaints().size(), complaints + 1);
    }
  }
}

TEST(SampleRequests, TravelUnpackedWithoutABodyKey) {
  Peer peer;
  EXPECT_EQ(peer.Ask("user.php?do=GetUserinfo", "hallOpen=true&")["data"]["Uid"].text(), "1001");
  // The player's id goes into the signature from here on; the first request was signed with an
  // empty one.
  peer.player = "1001";
  const Json hosts = peer.Ask("aacrole.php?do=getUrl");
  EXPECT_EQ(hosts["data"]["abyss"].text(), peer.server.address() + "abyss");
  EXPECT_TRUE(peer.server.Complaints().empty());
  ASSERT_EQ(peer.server.Requests("user.php?do=GetUserinfo").size(), 1u);
  EXPECT_EQ(peer.server.Requests()[0].fields["hallOpen"], "true");
}
