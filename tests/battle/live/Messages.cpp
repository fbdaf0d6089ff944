/*
 * Checks the live battle's chat messages at the level of bytes, without a second player. Receive
 * feeds frames straight into the client's handler, and Sent reads what the client wrote at the far
 * end of a real socket. What the player sees is read from the boxes by their string ids. Sent and
 * Told both consume what they return, so each test calls them after every step whose effect it
 * wants to see alone. The game server's answers are delayed, refused or dropped to show that each
 * wait ends.
 */
#include "battle/flow/BattleGroundBase.h"
#include "battle/live/RealtimeBattleMessageParser.h"
#include "data/player/UserData.h"
#include "data/static/TableTest.h"
#include "net/ChatServer.h"
#include "sample/Frame.h"
#include "tests/sample/Wire.h"
#include "ui/kit/boxes/LoadingBoxes.h"

namespace {

using sample::Frame;
using Live = RealtimeBattleMessageParser;

// The chat's end of the connection is a bare socket here, so that each byte can be looked at.
class LiveMessages : public TableTest {
 protected:
  LiveMessages() {
    UISystem::CreateWindow("GUI/Gallery/GalleryButtons");  // any to come back to
    UserData::Instance().OnAckUserinfo(
        Json::Object({{"Uid", "1001"}, {"NickName", "艾达"}, {"Sex", 1}, {"Avatar", "258"}}));
    const int door = socket(AF_INET, SOCK_STREAM, 0);
    // No port is given, so the system picks a free one, which getsockname then reads back for the
    // client.
    sockaddr_in address{.sin_family = AF_INET, .sin_addr = {htonl(INADDR_LOOPBACK)}};
    socklen_t size = sizeof address;
    EXPECT_EQ(bind(door, reinterpret_cast<sockaddr*>(&address), size) + listen(door, 1), 0);
    getsockname(door, reinterpret_cast<sockaddr*>(&address), &size);
    chat.Connect("127.0.0.1", ntohs(address.sin_port), {});
    socket_ = accept(door, nullptr, nullptr);
    // One connection is enough; from here on only socket_ is needed.
    close(door);
    LetTimeRun();
    EXPECT_TRUE(StepUntil([&] { return chat.Connected(); }));
  }
  ~LiveMessages() override {
    // The client belongs to ChatServer and not to this fixture, so it is closed explicitly.
    chat.Close();
    close(socket_);
  }

  // Skips the socket, so a frame needs no step to arrive.
  void Receive(const Frame& frame) { chat.Handle(frame.bytes()); }
  // All since the last time: up to a line of chat that marks the end.
  std::string Sent() {
    // Reading stops exactly behind the marker, because the bytes are taken one at a time. After
    // RequestBattleOver, for example, the socket holds the 1012 frame and then the marker, and
    // only the 1012 frame is returned. No time steps while recv blocks, so this relies on requests
    // being written at once.
    Live::RequestChat("end");
    const std::string end = Frame(1015).Text("1001").Text("end").bytes();
    std::string bytes;
    for (char byte; !bytes.ends_with(end) && recv(socket_, &byte, 1, 0) == 1;) bytes += byte;
    return bytes.substr(0, bytes.size() - end.size());
  }
  static std::string Countdown() {
    auto* box = Stage::Find<LoadingBoxCountdown>();
    return box ? *box->m_pobjInfo->stringID : "";
  }
  // "no box" differs from "", which is a box without a string id. The box is closed, so the next
  // call sees only a newer one.
  static std::string Told() {
    auto* box = UISystem::FindMessageBox<AlphaBox>();
    const std::string id = box ? *box->info->stringID : "no box";
    if (box) CloseBox();
    return id;
  }

  TcpClient& chat = ChatServer::Instance().Client();
  // What the client sends when it is no longer taken up by a battle or an invitation.
  const std::string over = Frame(1012).Text("1001").bytes();

 private:
  int socket_;
};

TEST_F(LiveMessages, AreSentFieldByField) {
  Live::RequestBattleOver();
  // The size 10 counts what follows it: two bytes of type, four of text length and four of text.
  // F4 03 is 1012, lowest byte first. The explicit length 10 keeps the zero bytes in the literal.
  EXPECT_EQ(Sent(), std::string("\x0A\0\0\0\xF4\x03\x04\0\0\0", 10) + "1001");
  Live::RequestRealtimeBattleInvite("7", "Ben");
  EXPECT_EQ(Sent(), Frame(1001).Text("1001").Text("艾达").Short(1).Number(258).Text("7").Text("Ben").bytes());
  EXPECT_TRUE(UISystem::inLoading());
  // Ends the wait that the invitation began, as no answer will come here.
  UISystem::OnLoadOK();
  Live::RequestSyncBattle("battle", "first");
  EXPECT_EQ(Sent(), Frame(1006).Text("first").Text("battle").bytes());
  // 300 does not fit into one byte, so both bytes of the short are checked.
  Live::RequestPlayFinish(300);
  EXPECT_EQ(Sent(), Frame(1008).Text("1001").Short(300).bytes());

  // Nobody waits for the answer to what was not sent.
  UserData::Instance().OnAckUserinfo(Json::Object({{"Uid", "1001"}, {"Avatar", "none"}}));
  Live::RequestRealtimeBattleInvite("7", "Ben");
  EXPECT_EQ(Sent(), "");
  EXPECT_FALSE(UISystem::inLoading());
}

TEST_F(LiveMessages, EachRefusalHasItsWords) {
  auto answer = [](const char* source, const char* target, int status) {
    return Frame(1005).Text(source).Text(target).Short(status);
  };
  struct Case {
    Frame frame;
    const char* told;
    // Whether the client must also send 1012 to free itself.
    bool frees = false;
  };
  // In 1005 the meaning depends on which of the two names is this client. Status 5 says that the
  // source is occupied and 6 that the target is: with 1001 as the source, 5 reads "you" and 6
  // "oppo", and with 1001 as the target it is the reverse. Only the "you" cases free the client.
  for (const auto& [frame, told, frees] : {
           Case{Frame(1002).Short(30).Short(2), "realtimebattle_invite_offline"},
           Case{Frame(1002).Short(30).Short(3), "realtimebattle_invite_alreday_invited"},
           Case{Frame(1002).Short(30).Short(9), ""},
           Case{answer("1001", "7", 2), "realtimebattle_invite_refused"},
           Case{answer("1001", "7", 3), "realtimebattle_invite_offline"},
           Case{answer("1001", "7", 5), "realtimebattle_invite_you_occupied", true},
           Case{answer("1001", "7", 6), "realtimebattle_invite_oppo_occupied"},
           Case{answer("7", "1001", 2), "no box"},
           Case{answer("7", "1001", 4), "passport_61103"},
           Case{answer("7", "1001", 5), "realtimebattle_invite_oppo_occupied"},
           Case{answer("7", "1001", 6), "realtimebattle_invite_you_occupied", true},
           Case{answer("7", "8", 1), "no box"},
           Case{Frame(1007).Text("b").Short(4), "realtimebattle_invite_offline", true},
           Case{Frame(1007).Text("b").Short(3), "no box"},
           Case{Frame(1011).Text("7"), "no box"},
       }) {
    SCOPED_TRACE(testing::PrintToString(frame.bytes()));
    Receive(frame);
    EXPECT_FALSE(UISystem::inLoading());
    EXPECT_EQ(Told(), told);
    EXPECT_EQ(Sent(), frees ? over : "");
  }
  ExpectLogged("buff too short");
  // The status is missing, so the frame is logged and otherwise ignored.
  Receive(Frame(1005).Text("1001").Text("7"));
  EXPECT_EQ(Told(), "no box");
}

TEST_F(LiveMessages, InvitationsRunOutInRealTime) {
  // At this scale 20 seconds of game time would be over after 5 real ones, yet the longer
  // invitation must still exist after 19.5.
  Time::SetScale(4);
  ChatServer::CrossServer();
  for (int seconds : {20, 3}) Receive(Frame(1003).Short(seconds).Text("7").Short(1).Number(12).Text("Ben"));
  const auto longer = Live::inviteList().at(0), shorter = Live::inviteList().at(1);
  EXPECT_EQ(fmt::format("{} {} {} {}", longer->uid, longer->nick, longer->sex, longer->avatar), "7 Ben 1 12");
  StepFor(19.5);
  EXPECT_TRUE(longer->exist() && Live::showhint());
  EXPECT_FALSE(shorter->exist());
  StepFor(1);
  EXPECT_FALSE(longer->exist() || Live::showhint());
}

TEST_F(LiveMessages, EveryWaitEnds) {
  Live::RequestRealtimeBattleInvite("7", "Ben");  // the chat never answers
  // 29 and 2 seconds enclose the limit: the wait still runs at 29 and is over at 31.
  Step(29);
  EXPECT_TRUE(UISystem::inLoading());
  Step(2);
  EXPECT_EQ(Told(), "realtimebattle_invite_expires");
  // Discards the invitation's bytes, so that they do not turn up in a later check.
  Sent();

  // This answer brings its own limit of 5 seconds, which replaces the general one.
  Receive(Frame(1002).Short(5).Short(1));
  EXPECT_EQ(Countdown(), "realtimebattle_inviting");
  EXPECT_TRUE(Live::inviting());
  StepFor(5.1);
  EXPECT_EQ(Told(), "realtimebattle_invite_expires");
  EXPECT_FALSE(Live::inviting());

  // The game server never tells of the battle: as the inviter, and as the invited player.
  for (const bool inviter : {true, false}) {
    // The inviter asks for the battle with Info, the invited player starts it with Start, so each
    // loses a different answer.
    server.Next(sample::Fault::Late, inviter ? "br.php?do=Info" : "br.php?do=Start");
    if (inviter) Live::RequestRealtimeBattleInvite("7", "Ben");
    Sent();
    Receive(inviter ? Frame(1005).Text("1001").Text("7").Short(1)
                    : Frame(1005).Text("7").Text("1001").Short(1));
    if (inviter) Receive(Frame(1007).Text("battle").Short(0));
    Step(29);
    EXPECT_EQ(Countdown(), "realtimebattle_syncbattle");
    Step(2);
    EXPECT_EQ(Told(), "realtimebattle_invite_expires");
    EXPECT_EQ(Sent(), over);
    EXPECT_FALSE(UISystem::inLoading());
    // The inviter is left without the battle window, while the invited player's is still open
    // because its request has not ended.
    EXPECT_EQ(UISystem::HasWindow("BattleGround"), !inviter);
  }
}

TEST_F(LiveMessages, NobodyWaitsForABattleThatDoesNotBegin) {
  for (const sample::Fault fault : {sample::Fault::Refusal, sample::Fault::HangUp}) {
    // A refusal is an ordinary answer; only the broken connection is logged.
    if (fault == sample::Fault::HangUp) ExpectLogged("br.php");
    server.Next(fault, "br.php?do=Start");
    Receive(Frame(1005).Text("7").Text("1001").Short(1));
    StepUntil([] { return !UISystem::HasWindow("BattleGround"); });
    EXPECT_EQ(Sent(), over);
    EXPECT_NE(Told(), "no box");
  }
}

TEST_F(LiveMessages, ABattleWhoseStartIsNotAnsweredClosesInTime) {
  ExpectLogged("did not answer in time");
  server.Next(sample::Fault::Late, "br.php?do=Start");
  Receive(Frame(1005).Text("7").Text("1001").Short(1));
  StepFor(1);
  // One long step passes the request's own time limit, which is longer than that of the countdown
  // box.
  Step(121);  // no answer is waited for any longer
  StepFor(0.5);
  EXPECT_FALSE(UISystem::HasWindow("BattleGround"));
}

TEST_F(LiveMessages, AWithdrawnInvitationLeadsToNoBattle) {
  Live::RequestRealtimeBattleInvite("7", "Ben");
  Receive(Frame(1002).Short(20).Short(1));
  Sent();
  Stage::Find<LoadingBoxCountdown>()->OnClickCancel();
  EXPECT_EQ(Told(), "no box");
  EXPECT_EQ(Sent(), over);
  // The acceptance crosses the withdrawal, so the client says once more that it is free instead of
  // waiting for a battle.
  Receive(Frame(1005).Text("1001").Text("7").Short(1));  // he has not heard of it
  EXPECT_FALSE(UISystem::inLoading());
  EXPECT_EQ(Sent(), over);
  server.Next(sample::Fault::Late, "arena.php?do=GetRank");
  UIWindow* ranks = UISystem::CreateWindow("GUI/Arena/RankBattle/RankInterface");
  Receive(Frame(1005).Text("1001").Text("7").Short(2));
  EXPECT_EQ(Told(), "realtimebattle_invite_refused");
  // The refusal may end only the wait for the invitation, not that of a window still loading.
  EXPECT_FALSE(ranks->inited()) << "it waits for an answer of its own";
  UISystem::Backward(ranks);
  server.Release();

  // The withdrawal must not stick: a new invitation that is accepted leads on to the battle.
  Live::RequestRealtimeBattleInvite("7", "Ben");
  Receive(Frame(1002).Short(20).Short(1));
  Receive(Frame(1005).Text("1001").Text("7").Short(1));
  EXPECT_EQ(Countdown(), "realtimebattle_syncbattle");
  UISystem::OnLoadOK();
}

TEST_F(LiveMessages, TheOpponentMayHaveWatchedBeforeHeIsKnown) {
  server.Next(sample::Fault::Late, "br.php?do=Info");
  Receive(Frame(1007).Text("battle").Short(0));
  auto& window = *UISystem::FindWindow<BattleGroundBase>();
  Receive(Frame(1009).Text("1001").Short(0));
  // Ada's own id does not count as the opponent's, even while his is still unknown.
  EXPECT_FALSE(window.IsOppoPlayFinish);
  Receive(Frame(1009).Text("7").Short(0));
  EXPECT_TRUE(window.IsOppoPlayFinish);
  window.OnClose();
}

}  // namespace
