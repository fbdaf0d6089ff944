/*
 * Plays live battles between the player 1001 and an opponent 1002 whose part the test takes. What
 * the client tells him goes through the chat connection to a local socket, where Said() reads it
 * back; turns go to the test server as ordinary requests. His side is played by calling the window
 * directly, with OnUserStatusChanged() or by setting IsOppoPlayFinish. A turn opens when both
 * sides have watched the last round, so tests set that flag before they wait for one.
 */
#include <asio.hpp>

#include "battle/BattleTest.h"
#include "battle/live/RealtimeBattleMessageParser.h"
#include "net/ChatServer.h"

namespace {
using asio::ip::tcp;
using Status = FighterBase::Status;

constexpr const char *kTurn = "br.php?do=Start2", *kFetch = "br.php?do=Info";

// One end of a live battle. The chat's connection leads to a socket that only listens.
class BattleInStep : public BattleTest {
 protected:
  BattleInStep() {
    LetTimeRun();
    TcpClient& line = ChatServer::Instance().Client();
    // Has to come before accept(), which blocks until a connection is there. The client notices
    // that it is connected only as time is stepped, hence the wait afterwards.
    line.Connect("127.0.0.1", acceptor_.local_endpoint().port(), {});
    acceptor_.accept(peer_);
    EXPECT_TRUE(StepUntil([&] { return line.Connected(); }));
  }

  // Since the last time: "1008 3, 1010, ". Of most messages the type and the number after the player's id.
  std::string Said() {
    RealtimeBattleMessageParser::RequestBattleOver();  // as a mark
    for (std::string all;;) {
      std::string frame(ProtocolBase::kSizeLength, 0);
      // These reads block. The mark sent above, type 1012, guarantees that there is something to
      // read even when the client has said nothing.
      asio::read(peer_, asio::buffer(frame));
      // The first byte counts what follows the size field. Read as signed, a length above 127
      // would turn negative. The buffer is taken anew afterwards because resize() may move the
      // string.
      frame.resize(frame.size() + static_cast<unsigned char>(frame[0]));
      asio::read(peer_, asio::buffer(frame) + ProtocolBase::kSizeLength);
      ProtocolBase::Message message{std::string_view(frame)};
      const std::string uid = message.ReadObject<std::string>();
      if (message.type() == 1012) return all;
      all += std::to_string(message.type());
      if (message.type() == 1006) all += fmt::format(" {} {}", uid, message.ReadObject<std::string>());
      if (message.type() == 1008 || message.type() == 1014)
        all += fmt::format(" {}", message.ReadObject<std::int16_t>());
      all += ", ";
    }
  }
  static Json Round(int number) {
    // Odd rounds belong to whoever is FirstUid, here the opponent. After Round(1) it is thus the
    // player's turn, his own record is Round(2), and Round(3) is the opponent's again.
    return Answer(fmt::format(
        R"({{"FirstUid": "1002", "Battle": [{{"Round": {}, "isAttack": {}, "Opps": [{{"Opp": 1060}}]}}]}})",
        number, number % 2));
  }
  void BeginOwnTurn() {
    Begin(Round(1), Type::Realtime);
    window->IsOppoPlayFinish = true;
    ASSERT_TRUE(AwaitTurn());
    Said();
    Shown();
  }

 private:
  // Declared first because the acceptor and the socket are built on it and must be destroyed
  // before it.
  asio::io_context io_;
  tcp::acceptor acceptor_{io_, {asio::ip::make_address("127.0.0.1"), 0}};
  tcp::socket peer_{io_};
};

TEST_F(BattleInStep, WhoCreatesTheBattleAnnouncesIt) {
  Serve("br.php?do=Start", Round(1));
  Open().StartRealtimeBattle("1002", false);
  ASSERT_TRUE(StepUntil([&] { return window->IsBattleStart(); }));
  StepFor(1);
  const sample::Fields fields = server.Requests("br.php?do=Start").at(0).fields;
  EXPECT_EQ(fields["uid1"] + " " + fields["uid2"], "1002 1001");
  EXPECT_EQ(Said(), "1006 1002 7, 1008 1, ");
  EXPECT_TRUE(UISystem::inLoading());
  EXPECT_EQ(Time::Scale(), 2);

  window->Wrapper().Pause();
  window->OnEscape();
  EXPECT_FALSE(window->Wrapper().IsPaused() || UISystem::TopMessageBox());
  Close();
}

TEST_F(BattleInStep, TurnsAlternateWhenBothHaveWatched) {
  Serve(kTurn, Round(2));
  Serve(kFetch, Round(3));
  Begin(Round(1), Type::Realtime);
  StepFor(2);
  EXPECT_FALSE(window->InManualControlling);
  window->IsOppoPlayFinish = true;
  ASSERT_TRUE(AwaitTurn());
  Pick({"atk_1"});
  // The time for a turn is still running after 29 seconds. When it ends, the window sends the
  // picked card without a button being pressed, and round 2 arrives.
  StepFor(29);  // real seconds, though the battle runs twice as fast
  EXPECT_TRUE(window->CountingDown() && server.Requests(kTurn).empty());

  ASSERT_TRUE(StepUntil([&] { return window->RecordPlayer->currRound == 2; }));
  EXPECT_EQ(server.Requests(kTurn).at(0).fields["stage"], "atk_1,");
  StepFor(1);
  EXPECT_FALSE(window->CountingDown() || window->Waiting());
  window->IsOppoPlayFinish = true;
  StepFor(1);
  EXPECT_TRUE(window->Waiting() && !window->InManualControlling);

  window->ContinueRealtimeBattle();
  EXPECT_FALSE(window->Waiting());
  ASSERT_TRUE(StepUntil([&] { return window->RecordPlayer->currRound == 3; }));
  StepFor(1);
  EXPECT_EQ(Said(), "1008 1, 1010, 1008 2, 1008 3, ");
}

TEST_F(BattleInStep, AManagedSidePlaysAllThatIsReady) {
  Serve(kTurn, Round(3));
  BeginOwnTurn();
  for (const char* uuid : {"atk_2", "atk_3", "atk_1"})
    Me().MoveCard(Me().GetCard(uuid), Area::Waiting, true, {});
  // Status 3 on the player's own id makes the client play for him. Cards go out in the order they
  // entered the waiting area, atk_2 before atk_1; atk_3 waits there too but is not sent.
  window->OnUserStatusChanged("1001", 3);
  ASSERT_TRUE(StepUntil([&] { return window->RecordPlayer->currRound == 3; }));
  Serve(kTurn, Round(5));
  window->IsOppoPlayFinish = true;
  ASSERT_TRUE(StepUntil([&] { return server.Requests(kTurn).size() == 2 && !UISystem::inLoading(); }));
  StepFor(1);
  EXPECT_EQ(server.Requests(kTurn)[0].fields["stage"], "atk_2,atk_1,");
  Said();
  // When the opponent reports 6, he is told the player's status and the last round, here 3 and 5.
  window->OnUserStatusChanged("1002", 6);
  EXPECT_EQ(Said(), "1014 3, 1008 5, ");

  window->OnUserStatusChanged("1001", 4);
  window->IsOppoPlayFinish = true;
  EXPECT_TRUE(AwaitTurn());
  EXPECT_EQ(Me().status(), Status::Normal);
}

TEST_F(BattleInStep, TheOpponentIsSeenAndHeard) {
  BeginOwnTurn();
  // Each row starts from the status the row before left. So 1 brings an offline opponent back to
  // Normal but does not change a managed one, and the unknown 9 changes nothing.
  for (auto [told, status] : {std::pair{3, Status::Managed},
                              {1, Status::Managed},
                              {2, Status::Offline},
                              {9, Status::Offline},
                              {1, Status::Normal},
                              {3, Status::Managed},
                              {4, Status::Normal}}) {
    window->OnUserStatusChanged("1002", told);
    window->OnUserStatusChanged("1003", 5);
    EXPECT_EQ(Him().status(), status) << told;
  }
  for (const char* uid : {"1002", "1003", "1001"}) window->OnChatNotify(uid, "hi");
  EXPECT_EQ(Shown(), "Ben: hi, Ada: hi, ");
}

TEST_F(BattleInStep, TheFirstSurrenderCounts) {
  for (bool mine : {true, false}) {
    BeginOwnTurn();
    if (mine) window->Surrender();
    // A 5 gives the battle up. If the player was first, this comes too late to make him the
    // winner; otherwise his own Surrender() below is not even sent.
    window->OnUserStatusChanged("1002", 5);
    window->Surrender();
    window->OnBattleResult(Success(Round(2)));
    // Longer than a turn may last, so a countdown still running would have sent a request by now.
    StepFor(31);
    EXPECT_EQ(window->IsMeWinner(), !mine);
    EXPECT_EQ(Shown(), "result, ");
    EXPECT_EQ(Said(), mine ? "1014 5, " : "");
    EXPECT_TRUE(server.Requests(kTurn).empty());
    Close();
  }
}

TEST_F(BattleInStep, ARejoinedBattleGoesOnWhereItStands) {
  struct Case {
    const char* first;
    int round, status;
    const char* then;
  };
  // With 1001 first, round 3 is the player's own; with 1002 first he waits in round 3 and moves in
  // round 4. Status 1 opens neither a turn nor a wait.
  for (auto [first, round, status, then] : {Case{"1001", 3, 2, "turn"}, Case{"1002", 3, 2, "waiting"},
                                            Case{"1002", 4, 2, "turn"}, Case{"1001", 3, 1, ""}}) {
    Open().RefreshBattle(
        Success(Answer(fmt::format(
            R"({{"FirstUid": "{}", "round": "{}", "AttackPlayer": {{"HeroHP": 640}}}})", first, round))),
        status);
    StepFor(1);
    EXPECT_STREQ(window->InManualControlling ? "turn" : window->Waiting() ? "waiting" : "", then);
    EXPECT_EQ(Me().HP, 640);
    window->OnUserStatusChanged("1002", 6);  // he was away, too
    EXPECT_EQ(Said(), fmt::format("1014 6, 1008 {0}, 1008 {0}, ", round));
    Close();
  }
}

}  // namespace
