/*
 * Fights live battles on the sample server, once between two players and once against an opponent
 * that the server plays itself. Each Duellist joins a chat wire to signed requests under the same
 * player id: chat frames invite, accept and announce, while requests fetch and advance the battle.
 * Frames are expected in the order they arrive on each wire, so one that is missing or too many
 * shows at the next Expect.
 */
#include <gtest/gtest.h>

#include <optional>

#include "sample/Chat.h"
#include "tests/sample/Peer.h"
#include "tests/sample/Wire.h"

using sample::Frame;

namespace {

// A player with a chat connection and a game server, as a client has them.
class Duellist {
 public:
  Duellist(Peer& peer, std::string id) : uid(std::move(id)), peer_(peer) { Connect(); }

  void Connect() {
    // emplace drops a wire that is still there before it opens the new one, so the same call
    // serves for the first login and for coming back.
    wire_.emplace(peer_.server.chat().port());
    Send(Frame(100).Text(peer_.keys.chatKey).Text(uid).Text("Name"));
    Expect(Frame(101).Number(1));
  }
  void HangUp() { wire_.reset(); }

  void Send(const Frame& frame) {
    std::string notation;
    // As unsigned, a byte above 7f is written as two digits and not as a negative number.
    for (const unsigned char byte : frame.bytes()) notation += fmt::format("{:02x}", byte);
    wire_->Send(notation);
  }
  // Reads just as many bytes as the frame has, so anything extra stays on the wire for the next
  // Expect.
  void Expect(const Frame& frame) { EXPECT_EQ(wire_->Read(frame.bytes().size()), frame.bytes()) << uid; }
  void Invite(const std::string& target) {
    Send(Frame(1001).Text(uid).Text("Ada").Short(1).Number(7).Text(target).Text(""));
  }

  Json Ask(const std::string& operation, const std::string& form = "") {
    // The player is named by the host, such as player1002.localhost, and that name is signed too,
    // so header and signature must agree. The number goes up with each request, beginning at 1001.
    const std::string host = fmt::format("player{}.localhost", uid), v = std::to_string(++number_);
    const std::string signature = sample::Md5(peer_.keys.salt + sample::Md5(host + uid) + v);
    return peer_.Post(
        fmt::format("/{}&v={}&phpp=WP8&phpl=EN&pvc=1.2.0&pvb=0&encrypt={}", operation, v, signature),
        form + "pvpNewVersion=1&OpenCardChip=1", {{"Host", host}})["data"];
  }

  const std::string uid;

 private:
  Peer& peer_;
  std::optional<Wire> wire_;
  int number_ = 1000;
};

Frame Watched(const Duellist& who) {
  return Frame(1009).Text(who.uid).Short(0);
}

}  // namespace

TEST(SampleLive, KeepsTwoPlayersInStep) {
  Peer peer;
  Duellist ada(peer, "1001"), ben(peer, "1002");
  const auto both = [&](const Frame& frame) {
    ada.Expect(frame);
    ben.Expect(frame);
  };
  // The last number tells how it went: 2 for a player who is not connected, 1 when the invitation
  // is passed on, 3 while an earlier one is still open.
  ada.Invite("1003");
  ada.Expect(Frame(1002).Short(30).Short(2));
  ada.Invite("1002");
  ada.Expect(Frame(1002).Short(30).Short(1));
  ben.Expect(Frame(1003).Short(30).Text("1001").Short(1).Number(7).Text("Ada"));
  ada.Invite("1002");
  ada.Expect(Frame(1002).Short(30).Short(3));
  ben.Send(Frame(1004).Text("1001").Short(1));
  both(Frame(1005).Text("1001").Text("1002").Short(1));

  const Json first = ben.Ask("br.php?do=Start", "uid1=1001&uid2=1002&");
  const std::string id = first["BattleId"].text(), battle = "battleid=" + id + "&",
                    pass = battle + "manual=1&stage=&";
  EXPECT_EQ(first["DefendPlayer"]["NickName"].text(), "Ben Saltlace");
  ben.Send(Frame(1006).Text(first["FirstUid"].text()).Text(id));
  ada.Expect(Frame(1007).Text(id).Short(0));
  ben.Expect(Frame(1007).Text(id).Short(3));
  EXPECT_EQ(ada.Ask("br.php?do=Info", battle), first);

  ada.Send(Frame(1008).Text("1001").Short(1));
  both(Watched(ada));
  ben.Send(Frame(1008).Text("1002").Short(1));
  both(Watched(ben));
  // A turn asked for by the wrong player gives no data and must leave the battle as it was.
  EXPECT_FALSE(ben.Ask("br.php?do=Start2", pass));  // it is Ada's turn
  const Json second = ada.Ask("br.php?do=Start2", pass);
  ada.Send(Frame(1010).Text("1001"));
  ben.Expect(Frame(1011).Text("1001"));
  EXPECT_EQ(ben.Ask("br.php?do=Info", battle), second);
  EXPECT_FALSE(second["Battle"][second["Battle"].size() - 1]["isAttack"].flag());

  ben.HangUp();
  ada.Expect(Frame(1013).Text("1002").Short(2));
  // Ben is away, so only Ada hears that she has watched round 2.
  ada.Send(Frame(1008).Text("1001").Short(2));
  ada.Expect(Watched(ada));
  ben.Connect();
  ada.Expect(Frame(1013).Text("1002").Short(1));
  // Coming back, Ben is told of the running battle without asking.
  ben.Expect(Frame(1007).Text(id).Short(2));
  const Json snapshot = ben.Ask("br.php?do=FightInfo", battle);
  EXPECT_EQ(snapshot["round"].text(), "2");
  EXPECT_EQ(snapshot["DefendPlayer"]["PrepareCards"].size(), 1u);
  // The next frame on both wires is the greeting, which shows that the repetition was not
  // announced.
  ada.Send(Frame(1008).Text("1001").Short(2));  // again, which nobody hears
  ada.Send(Frame(1015).Text("1001").Text("Hello"));
  both(Frame(1016).Text("1001").Text("Hello"));

  ben.Send(Frame(1014).Text("1002").Short(5));
  both(Frame(1013).Text("1002").Short(5));
  const Json record = ada.Ask("record.php?do=GetFightRecord")["FightRecords"][1];
  // Two texts joined: 1002 for the opponent and 1 for a win.
  EXPECT_EQ(record["Uid"].text() + record["IsWin"].text(), "10021");
  EXPECT_EQ(ben.Ask(record["Url"].text())["Win"].integer(), 1);
  EXPECT_TRUE(peer.server.Complaints().empty());
}

TEST(SampleLive, QuillNeedsNoClient) {
  Peer peer;
  Duellist ada(peer, "1001");
  ada.Invite("1006");
  ada.Expect(Frame(1002).Short(30).Short(1));
  ada.Expect(Frame(1005).Text("1001").Text("1006").Short(1));
  ada.Expect(Frame(1007).Text("1").Short(0));
  Json answer = ada.Ask("br.php?do=Info", "battleid=1&");
  // Odd rounds are Ada's and she asks for the next; even ones are played for 1006 and she only
  // fetches them. HasFailure ends the loop, since after a failed read a winner might never appear.
  for (int round = 1; answer["Win"].integer() == 0 && !HasFailure(); ++round) {
    ada.Send(Frame(1008).Text("1001").Short(round));
    ada.Expect(Watched(ada));
    ada.Expect(Frame(1009).Text("1006").Short(0));
    if (round % 2 == 0) ada.Expect(Frame(1011).Text("1006"));
    answer = round % 2 ? ada.Ask("br.php?do=Start2", "battleid=1&manual=1&stage=&")
                       : ada.Ask("br.php?do=Info", "battleid=1&");
    ASSERT_TRUE(answer);
  }
  EXPECT_EQ(answer["Win"].integer(), 2);  // Ada has played no card

  ada.Invite("1006");
  ada.Expect(Frame(1002).Short(30).Short(1));
  // After the battle an invitation ends in 5 until Ada has sent 1012; then the same one is
  // accepted with 1.
  ada.Expect(Frame(1005).Text("1001").Text("1006").Short(5));
  ada.Send(Frame(1012).Text("1001"));
  ada.Invite("1006");
  ada.Expect(Frame(1002).Short(30).Short(1));
  ada.Expect(Frame(1005).Text("1001").Text("1006").Short(1));
}
