#include "net/GameServer.h"

#include <fstream>
#include <iterator>

#include "net/Envelope.h"
#include "net/NetTest.h"
#include "platform/Encoding.h"

namespace {

using GameServerTest = NetTest;
using sample::Fault;

// What was computed without any code of ours.
TEST(Envelope, AgreesWithRequestsComputedElsewhere) {
  std::ifstream file("tests/sample/requests.json");
  Json cases = Json::Parse(std::string(std::istreambuf_iterator<char>(file), {}));
  Json keys = Json::Parse(R"({"salt": "k7#Lantern-Moss_Ferry*19", "bodyKey": "4071926358"})");
  std::string salt = keys["salt"].text(), host = "http://" + cases["host"].text() + "/";
  int compared = 0;
  for (Json each : cases["requests"]) {
    std::string body = each["body"].text(), query = each["query"].text();
    if (!each["complaint"].text().empty()) continue;
    SCOPED_TRACE(each["name"].text());
    Form form;
    for (auto [name, value] : each["fields"].members()) form.Add(name, value.text());
    std::string padding = body.substr(2, 6 + static_cast<std::size_t>(body[7] - '0'));
    EXPECT_EQ(Encoding::Form(Envelope::Packed(query, form, padding, keys["bodyKey"].text()).fields()), body);

    int number = std::stoi(query.substr(query.find("&v=") + 3));
    bool signedIn = query.find("do=cdnurl") != query.npos || query.find("do=getUrl") != query.npos ||
                    query.find("do=Echo") != query.npos;
    bool unhosted = query.find("do=GetVersion") != query.npos;
    EXPECT_TRUE(
        query.ends_with(Envelope::Signature({salt, unhosted ? "" : host, signedIn ? "1001" : ""}, number)));
    ++compared;
  }
  EXPECT_GE(compared, 7);
}

TEST_F(GameServerTest, NumbersSignsAndPacksWhatTheServerAccepts) {
  auto profile = Wait(GameServer::Request("/user.php?do=GetUserinfo", {{"hallOpen", "true"}}));
  EXPECT_TRUE(profile);
  EXPECT_EQ(profile.Data()["Uid"].text(), "1001");
  int number = GameServer::Instance().m_n32Opid;
  EXPECT_GT(number, 1000);
  EXPECT_LT(number, 10'000);
  Features::Instance().uid = "1001";
  EXPECT_TRUE(Wait(GameServer::Request("friend.php?do=GetFriends")));
  EXPECT_EQ(GameServer::Instance().m_n32Opid, number + 1);
}

}  // namespace
