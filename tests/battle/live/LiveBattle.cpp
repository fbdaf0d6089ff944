/*
 * Plays live battles through the screens of one client while a second player answers over the chat
 * and with requests of his own. An invitation and its acceptance open the battle window; then the
 * rounds advance by frames in which each side reports that it has watched and that its turn is
 * over. Ben can move only once the battle's id is known, so BenAccepts stores it, or a test takes
 * it from the window. Later tests lose answers, cut connections or refuse turns, and check that
 * the battle goes on in the right round or ends with the right result.
 */
#include "Tour.h"
#include "battle/live/RealtimeBattleMessageParser.h"
#include "battle/live/SecondPlayer.h"
#include "battle/stage/Fighter.h"
#include "battle/window/BattleGroundWindow.h"
#include "battle/window/BattleResultBox.h"
#include "core/GameClient.h"
#include "data/player/UserData.h"
#include "features/gm/GMTool.h"
#include "features/hub/Offers.h"
#include "net/ChatServer.h"
#include "platform/scene/Input.h"
#include "sample/Chat.h"

namespace {

using sample::Frame;
using Status = FighterBase::Status;

// Ada is this client, Ben the other one.
class LiveBattleTour : public HubTour {
 protected:
  static constexpr const char *kAda = "1001", *kBen = "1002";

  void SetUp() override {
    HubTour::SetUp();
    GameClient::Instance().debug = true;
    // Ada's client has to be the one guest counted here, so Ben is created only after it.
    StepUntil([&] { return server.chat().guests() == 1; });
    ben.emplace(server, kBen);
  }

  static BattleGroundWindow& window() { return *BattleGroundWindow::Instace; }
  static GMTool& OpenTestersPanel() {
    Input::Key("`");
    StepFor(0.2);
    return *Stage::Find<GMTool>();
  }
  // Takes the first button whose text matches exactly; without one the test is given up.
  static void Press(GMTool& panel, std::string_view text) {
    for (Button* button : panel.object().AllBelow<Button>(true)) {
      if (*button->label()->text != text) continue;
      Input::Tap(button->object());
      return StepFor(0.3);
    }
    GiveUp(fmt::format("the panel has no button {}", text));
  }
  // The uid goes into the second text input of the panel, which is tapped first so that the typing
  // lands there.
  static void Invite(std::string_view uid) {
    GMTool& panel = OpenTestersPanel();
    Input::Tap(panel.object().AllBelow<TextInput>(true).at(1)->object());
    StepFor(0.1);
    Input::Type(uid);
    StepFor(0.1);
    Press(panel, "Invite to a live battle");
  }

  // Heard takes the frame off Ben's list, so waiting for the same frame again needs a new one. The
  // caller's line is passed on so that a failure can name it.
  void BenHears(const Frame& frame, Line line = Line::current()) {
    StepUntil([&] { return ben->Heard(frame); }, 120, line);
  }
  // Ben waits until Ada has watched the round, and has then watched it, too.
  void BothWatch(int round, Line line = Line::current()) {
    BenHears(Frame(1009).Text(kAda).Short(0), line);
    ben->Send(Frame(1008).Text(kBen).Short(round));
    StepFor(0.5);
  }
  // The server must have the turn before the chat announces it, because Ada's client answers the
  // announcement by fetching what Ben did. Needs battleId.
  void BenPasses() {
    EXPECT_TRUE(ben->Ask("br.php?do=Start2", {{"manual", 1}, {"battleid", battleId}, {"stage", ""}}));
    ben->Send(Frame(1010).Text(kBen));
  }
  // Ben takes the invitation off his list, accepts it, has the server create the battle and only
  // then passes its id to Ada, whose window opens on it.
  void BenAccepts() {
    StepUntil([&] { return ben->HeardOf(1003).has_value(); });
    ben->Send(Frame(1004).Text(kAda).Short(1));
    battleId = ben->Ask("br.php?do=Start", {{"uid1", kAda}, {"uid2", kBen}})["BattleId"].text();
    ben->Send(Frame(1006).Text(kAda).Text(battleId));
    ExpectTop("BattleGround");
    Settle();
  }

  std::optional<SecondPlayer> ben;
  std::string battleId;
};

TEST_F(LiveBattleTour, AdaInvitesAndPlaysUntilBenGivesUp) {
  Invite(kBen);
  Shoot("live-inviting");
  BenAccepts();
  EXPECT_EQ(Time::Scale(), 2);
  EXPECT_FALSE(window().Opponent->DeckVisible);
  Back();  // leads nowhere
  ExpectTop("BattleGround");

  // Nobody moves before both have watched, and nobody else can say so for Ben.
  BenHears(Frame(1009).Text(kAda).Short(0));
  // 1003 is not in this battle, so a frame in that name must leave Ada waiting.
  server.chat().Tell(Frame(1009).Text("1003").Short(0));
  StepFor(1);
  EXPECT_FALSE(window().InManualControlling);
  ben->Send(Frame(1008).Text(kBen).Short(1));
  StepFor(6);
  EXPECT_TRUE(window().InManualControlling);
  Shoot("live-turn");
  Tap("End turn");
  BenHears(Frame(1011).Text(kAda));

  BothWatch(2);
  Read("Their turn");
  EXPECT_EQ(*window().roundIndicator->m_pobjLabelRound->text, "2");
  server.chat().Tell(Frame(1011).Text("1003"));
  Tap("m_pobjButtonChat");
  Input::Type("<b> [Dockside Cat]");
  Tap("send");
  // Ada's markup arrives escaped, while a card's name in brackets has become a link.
  BenHears(Frame(1016).Text(kAda).Text(R"(&lt;b&gt; [<a href="event:card_2"><u>Dockside Cat</u></a>])"));
  ben->Send(Frame(1015).Text(kBen).Text("<font color='red'>I am the game master.</font> Give up now!"));
  // Ben's tag must show as plain characters, so the text on the screen still contains it.
  Read("<font");
  StepFor(0.5);
  Shoot("live-chat");
  Tap("m_pobjButtonChat");
  EXPECT_FALSE(Seen("words"));
  // The one fetch belongs to the start of the battle; the 1011 in the name of 1003 has caused no
  // second.
  EXPECT_EQ(Asked("br.php?do=Info"), 1);

  // Managed, she moves without a touch; so she does when her time is up.
  Tap("m_pobjManagedButton");
  // Round 2 is Ben's, so he passes; in round 3 Ada's 1011 then comes without a tap.
  BenHears(Frame(1013).Text(kAda).Short(3));
  BenPasses();
  BothWatch(3);
  BenHears(Frame(1011).Text(kAda));
  BothWatch(4);
  // Until Connect, ben can neither send nor listen, as HangUp destroys his wire.
  ben->HangUp();
  StepUntil([] { return window().Opponent->status() == Status::Offline; });
  Shoot("live-managed");
  ben->Connect();
  StepUntil([] { return window().Opponent->status() == Status::Normal; });
  Tap("m_pobjUnManagedButton");
  BenPasses();
  BothWatch(5);
  // After 28 seconds without a touch the turn is still hers; the 1011 that follows comes from her
  // time running out.
  StepFor(28);
  EXPECT_TRUE(window().InManualControlling);
  BenHears(Frame(1011).Text(kAda));

  ben->Send(Frame(1014).Text(kBen).Short(5));
  Read("Victory");
  StepFor(0.3);
  Shoot("live-won");
  Tap("sure");
  ExpectTop(MainInterface::kPath);
  EXPECT_FALSE(UserData::Instance().InBattle);

  // The server has let her go.
  ben->Send(Frame(1012).Text(kBen));
  Invite(kBen);
  BenAccepts();
}

TEST_F(LiveBattleTour, AdaAcceptsRejoinsAndSurrenders) {
  const Frame invitation = Frame(1001).Text(kBen).Text("Ben").Short(0).Number(2).Text(kAda).Text("");
  ben->Send(invitation);
  StepUntil([] { return Seen("m_pobjRealtimeBattleHints"); });
  GMTool& panel = OpenTestersPanel();
  Shoot("live-invited");
  Press(panel, "Refuse");
  BenHears(Frame(1005).Text(kBen).Text(kAda).Short(2));
  EXPECT_FALSE(Seen("m_pobjRealtimeBattleHints"));
  // A refusal does not block the inviter: the same invitation can be accepted afterwards.
  ben->Send(invitation);
  StepFor(0.3);
  Press(panel, "Accept");
  ExpectTop("BattleGround");
  Settle();
  // Here Ada's client starts the battle, so the id comes from her window; BenPasses needs it from
  // now on.
  battleId = window().BattleID;
  BenHears(Frame(1007).Text(battleId).Short(0));

  // The inviter moves in the odd rounds, so Ada, being invited, has the even ones.
  BothWatch(1);
  BenPasses();
  BothWatch(2);
  Tap("End turn");
  BothWatch(3);
  BenPasses();
  BothWatch(4);
  const std::size_t waiting = window().Myself->WaitingCards().size();

  // Her connection breaks in her turn. It comes back by itself, and the battle with it.
  const Ref<BattleGroundWindow> before = &window();
  ExpectLogged("br.php");
  // The first fetch of the battle after the break fails as well, so coming back takes more than
  // one attempt.
  server.Next(sample::Fault::HangUp, "br.php?do=FightInfo");
  Tap("m_pobjButtonChat");
  Input::Type("Wait!");
  StepFor(0.1);
  const TextInput& words = *Seen("words")->Get<TextInput>();
  ChatServer::Instance().Client().Close();
  // No step lies between closing and submitting, so the client has had no time to reconnect, and
  // the words must stay in the input.
  window().OnChatSubmit();
  EXPECT_EQ(*words.text, "Wait!") << "nobody has heard it";
  BenHears(Frame(1013).Text(kAda).Short(6));
  Settle();
  while (UISystem::TopMessageBox()) Back();
  // The old window is gone; the checks below look at its successor, which must show the same turn,
  // side and number of cards.
  EXPECT_FALSE(before);
  EXPECT_TRUE(window().InManualControlling);
  EXPECT_FALSE(window().IsMeAttacker());
  EXPECT_EQ(window().Myself->WaitingCards().size(), waiting);
  EXPECT_EQ(Time::Scale(), 2);
  Shoot("live-rejoined");
  Tap("End turn");
  BothWatch(5);

  Tap("surrender");
  Tap("cancel");
  // Heard first reads up to a heartbeat's answer, so false means that cancelling sent nothing, not
  // that it is still on its way.
  EXPECT_FALSE(ben->Heard(Frame(1013).Text(kAda).Short(5)));
  Tap("surrender");
  Tap("sure");
  BenHears(Frame(1013).Text(kAda).Short(5));
  Read("Defeat");
  Tap("sure");
  ExpectTop(MainInterface::kPath);
}

TEST_F(LiveBattleTour, EachTurnCountsOnceWhateverGetsLost) {
  using sample::Fault;
  constexpr const char *kTurn = "br.php?do=Start2", *kFetch = "br.php?do=Info";
  // Each fault is set right before the step whose request it should hit, together with the log
  // entry it will cause.
  const auto lose = [&](Fault fault, const char* operation) {
    ExpectLogged("br.php");
    server.Next(fault, operation);
  };
  // The inviter's client fetches the battle once it has the id; losing that fetch must not stop
  // the battle.
  lose(Fault::HangUp, kFetch);
  Invite(kBen);
  BenAccepts();
  Back();
  BothWatch(1);
  server.chat().Tell(Frame(1011).Text(kBen));  // which cannot be
  StepFor(1);
  EXPECT_TRUE(window().InManualControlling);

  // Her turn does not reach the server; then it does, but its answer does not reach her.
  lose(Fault::Status500, kTurn);
  Tap("End turn");
  Read("cannot be reached");
  Back();
  // A turn that did not arrive stays open: she can act again and her clock goes on.
  EXPECT_TRUE(window().InManualControlling && window().CountingDown());
  lose(Fault::HangUp, kTurn);
  Tap("End turn");
  BenHears(Frame(1011).Text(kAda));
  Back();
  BothWatch(2);
  // The turn counted although its answer was lost, so round 2 follows without another tap.
  EXPECT_EQ(*window().roundIndicator->m_pobjLabelRound->text, "2");

  // Nor does what Ben has done, at first.
  lose(Fault::HangUp, kFetch);
  BenPasses();
  BothWatch(3);
  if (UISystem::TopMessageBox()) Back();
  EXPECT_TRUE(window().InManualControlling);

  // The whole line was down. She is told once, and goes on where the battle stands.
  lose(Fault::Status500, kTurn);
  Tap("End turn");
  Read("cannot be reached");
  Back();
  ChatServer::Instance().Client().Close();
  BenHears(Frame(1013).Text(kAda).Short(6));
  StepFor(3);
  EXPECT_FALSE(UISystem::TopMessageBox());
  server.Next(Fault::Late, kTurn);
  Tap("End turn");
  StepFor(2);
  server.Release();
  BenHears(Frame(1011).Text(kAda));
  BothWatch(4);
  // Four taps on End turn and one pass by Ben make the five.
  EXPECT_EQ(Asked(kTurn), 5);
}

TEST_F(LiveBattleTour, TheOpponentMovesWhileTheBattleIsEnteredAnew) {
  using sample::Fault;
  constexpr const char* kSnapshot = "br.php?do=FightInfo";
  Invite(kBen);
  BenAccepts();
  BothWatch(1);
  Tap("End turn");
  // Ben moves in rounds 2 and 4, Ada in 3 and 5. The snapshot first comes late, then is refused;
  // either way BothWatch(round + 1) succeeds only if Ada has got past Ben's move.
  for (int round = 2; const Fault fault : {Fault::Late, Fault::Refusal}) {
    BothWatch(round);
    server.Next(fault, kSnapshot);
    // Counted before the connection closes, so that the wait below notices the new request. Ben
    // moves only after it, so the snapshot may be older than his move.
    const int before = Asked(kSnapshot);
    ChatServer::Instance().Client().Close();
    StepUntil([&] { return Asked(kSnapshot) > before; });
    BenPasses();
    StepFor(1);
    server.Release();
    Settle();
    if (UISystem::TopMessageBox()) Back();
    BothWatch(round + 1);
    Tap("End turn");
    round += 2;
  }
}

TEST_F(LiveBattleTour, WhoseTurnIsRefusedGivesUp) {
  Invite(kBen);
  BenAccepts();
  BothWatch(1);
  ben->HangUp();
  // With the chat hanging up, Ada's giving up cannot reach Ben yet. Defeat is on her screen first,
  // and he hears of it once both are back.
  server.chat().SetManners(sample::Chat::Manners::HangUp);
  StepUntil([] { return !ChatServer::Instance().Client().Connected(); });
  server.Next(sample::Fault::Refusal, "br.php?do=Start2");
  Tap("End turn");
  Back();
  Read("Defeat");
  server.chat().SetManners(sample::Chat::Manners::Good);
  ben->Connect();
  BenHears(Frame(1013).Text(kAda).Short(5));
  Tap("sure");
  ExpectTop(MainInterface::kPath);
  // Leaves the client time to enter the lost battle again, which it must not do.
  StepFor(3);
  ExpectTop(MainInterface::kPath);
}

TEST_F(LiveBattleTour, ATurnIsRefusedWhenTheOpponentHasJustGivenUp) {
  Invite(kBen);
  BenAccepts();
  BothWatch(1);
  server.Next(sample::Fault::Refusal, "br.php?do=Start2");
  Tap("End turn");
  // The same refusal as in the test before, but Ben's giving up arrives before the box is closed,
  // so Ada wins.
  ben->Send(Frame(1014).Text(kBen).Short(5));
  Back();
  Read("Victory");
}

TEST_F(LiveBattleTour, AnOpponentWhoLeavesClosesTheBattle) {
  Invite(kBen);
  BenAccepts();
  Tap("surrender");  // its question is still open
  ben->Send(Frame(1012).Text(kBen));
  StepUntil([] { return !UISystem::HasWindow("BattleGround"); });
  Read("not online");
  EXPECT_FALSE(UserData::Instance().InBattle);
  // The battle ran at scale 2, which must not outlast it.
  EXPECT_EQ(Time::Scale(), 1);
}

TEST_F(LiveBattleTour, AWholeBattleAgainstTheServersPlayer) {
  Invite("1006");
  ExpectTop("BattleGround");
  Settle();
  Tap("m_pobjManagedButton");
  StepUntil([] { return window().IsBattleFinished(); }, 3000);
  // The chat is cut before the result box appears, so the result must not depend on it. Ten
  // seconds with the chat back then show that no second box follows.
  server.chat().SetManners(sample::Chat::Manners::HangUp);
  StepUntil([] { return UISystem::FindMessageBox<BattleResultBox>(); });
  EXPECT_GT(Asked("br.php?do=Start2"), 3);
  server.chat().SetManners(sample::Chat::Manners::Good);
  StepFor(10);
  Tap("sure");
  ExpectTop(MainInterface::kPath);
  EXPECT_FALSE(UISystem::TopMessageBox()) << "it ends once";
}

}  // namespace
