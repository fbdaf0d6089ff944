/*
 * Tests the rules for co-op towers and then plays them through the portals, the hall, a party's
 * room and the maze. The player under test acts by taps, while a SecondPlayer talks to the same
 * test server with raw frames and requests. Game state comes from the "towerdup.php" requests and
 * news of the others comes over the chat connection, so many tests break one of the two and check
 * that the client makes up for it from the other. Hear skips the connection and gives a message
 * straight to the client.
 */
#include "battle/PlayBattle.h"
#include "battle/live/SecondPlayer.h"
#include "features/campaign/CampaignTour.h"
#include "features/chat/ChatUI.h"
#include "features/chat/LinkTarget.h"
#include "features/coopmaze/CoopMazeBoxes.h"
#include "features/coopmaze/CoopMazeHall.h"
#include "features/coopmaze/CoopMazeMain.h"
#include "features/coopmaze/CoopMazeMessageParser.h"
#include "features/coopmaze/Offers.h"
#include "features/coopmaze/Rules.h"
#include "net/ChatMarkup.h"
#include "net/ChatServer.h"
#include "platform/scene/Input.h"
#include "sample/Chat.h"

using namespace CoopMazeProtocol;
using sample::Frame;

// No portals still make one page. A map beyond the last page is held to it: map 99 of 3 pages
// gives 3, while 12 and 13 lie on either side of a page border.
TEST(CoopMazeRules, PagesReachEveryPortal) {
  for (auto [portals, pages] : {std::pair{0, 1}, {4, 1}, {6, 2}, {16, 4}, {20, 4}})
    EXPECT_EQ(coopmaze::PageCount(portals), pages) << portals;
  for (auto [map, page] : {std::pair{1, 1}, {12, 1}, {13, 2}, {99, 3}})
    EXPECT_EQ(coopmaze::PageOfMap(map, 3), page) << map;
}

TEST(CoopMazeRules, NamesCannotBreakAnInvitation) {
  // The clan name holds the characters that the link format and the markup use themselves. The
  // quote and angle brackets must be gone from the text, and the link must still lead to room 7.
  const Json room = Json::Parse(R"({"tower": {"id": 2}, "team": {"Id": 7, "LegionName": "a@b \"<i>\\"}})");
  const std::string text = coopmaze::RoomText(room);
  EXPECT_EQ(text.find_first_of("\"<>"), text.npos);
  EXPECT_EQ(std::get<chat::RoomLink>(chat::TargetOf("event:teammaze_" + text)).room, 7);
}

TEST(CoopMazeRules, MembersRelayOnlyTheirOwnDeeds) {
  // The doer's id sits in a different place for each operation and may be a number or a string.
  // The data is accepted when it equals the sender's id, the first field; from sender "3" the same
  // text is refused, as is broken JSON.
  for (auto [op, text] : {std::pair{Battle, R"({"data": {"ExtData": {"Uid": 2}}})"},
                          {Revive, R"({"data": {"Uid": "2"}})"},
                          {Move, R"({"data": {"Stance": [], "IsEvent": true, "Events": {"uid": "2"}}})"}}) {
    EXPECT_TRUE(coopmaze::RelayedData({"2", "", op, 1, text})) << text;
    EXPECT_FALSE(coopmaze::RelayedData({"3", "", op, 1, text})) << text;
    EXPECT_FALSE(coopmaze::RelayedData({"2", "", op, 1, "{"}));
  }
}

TEST(CoopMazeRules, MembersMoveOnlyTheirOwnHeroes) {
  for (Op op : {Move, Revive}) {
    const Json data =
        coopmaze::RelayedData({"2", "", op, 1, R"({"data": {"Uid": 2, "Stance": ["1", "3_2", 22]}})"});
    // Seats that name others are blanked to 0. "3_2" shrinks to the sender's own "2", and 22 does
    // not count as 2 because ids are compared whole.
    EXPECT_EQ(data["Stance"], Json::Parse(R"([0, "2", 0])"));
  }
}

// EnterHall is the start of the other helpers. StartAlone goes on as the captain of a party of
// one, JoinPartyOf as a member in somebody else's.
class CoopMazeTour : public CampaignTour {
 protected:
  void EnterHall() {
    EnterMap("map1");
    Shoot("coop-stage");
    Tap("Co-op Towers");
    ExpectTop("CoopMazePortalInterface");
    Shoot("coop-portals");
    Tap("Tide Tower");
    ExpectTop("CoopMazeHall");
  }
  void StartAlone() {
    EnterHall();
    Tap("create");
    Tap("anyone");
    Tap("fight");
    UISystem::TopMessageBox()->Confirm();
    ExpectTop("CoopMazeMain");
  }
  // The clan and the entry condition are the fields that tests vary; by default anyone may join.
  static Frame NewRoom(int legion = 0, Condition condition = Anyone) {
    return Frame(2009)
        .Short(0)
        .Number(11)
        .Short(41)
        .Short(0)
        .Number(legion)
        .Text("Owls")
        .Short(condition)
        .Short(1);
  }
  void JoinPartyOf(SecondPlayer& captain) {  // who enters the tower at once, and has yet to say so
    EnterHall();
    // The room has to exist before "quick" is tapped, or there is no party to be found.
    captain.Send(NewRoom());
    Tap("quick");
    Tap("Ready");
    // The server now has a run with both players, but the member's client learns of it from frame
    // 2023, which each test sends in its own way.
    captain.Ask("towerdup.php?do=InTower", {{"did", 1}, {"tid", 50}, {"uids", captain.uid + "_1001"}});
  }
  static CoopMazeMap& Map() { return *UISystem::FindWindow<CoopMazeMain>()->map; }
  static void Hear(const auto& message) {
    // Works also while the chat server is silent, since the message is packed and handled without
    // passing through it.
    ChatServer::Instance().Client().Handle(ProtocolBase::Pack(message));
  }
  // The direction must lead to a fight. The steps afterwards give the map time to come back and
  // show the outcome.
  static void Fight(std::string_view direction, bool won) {
    Tap(direction);
    EXPECT_EQ(PlayBattle(), won);
    StepFor(3);
  }
};

TEST_F(CoopMazeTour, AloneToTheBoss) {
  EnterHall();
  Hear(FightStartNotify{R"({"phpTeamID": 1})", 0});
  EXPECT_FALSE(UISystem::FindWindow<CoopMazeMain>()) << "the player is in no room";
  Tap("ranks");
  Read("00:03:05");
  Shoot("coop-ranks");
  Back();
  Tap("create");
  Shoot("coop-create");
  Tap("anyone");
  Tap("invite");
  EXPECT_NE(ChatServer::Chats().back().content().find("\"event:teammaze_{@tower@"), std::string::npos);
  EXPECT_NE(ChatServer::Chats().back().content().find("@Uname@:@Ada Wick@"), std::string::npos)
      << "the account's name stays private";
  Shoot("coop-room");
  Tap("fight");
  UISystem::TopMessageBox()->Confirm();
  // After a refused step the client cannot know what the server holds, so it loads the maze a
  // second time and then lets the same step be tried again.
  FailNext("towerdup.php?do=Move");
  Tap("Down");
  Read(kRefusal);
  Back();
  EXPECT_EQ(Asked("towerdup.php?do=InTower"), 2) << "the board may be wrong";
  Tap("Down");
  Read("You have won: Energy x10");
  Shoot("coop-toast");
  // The first question for the price fails. The client must ask again by itself, which makes two
  // requests by the time the price of 20 is known.
  FailNext("towerdup.php?do=GetReviveCash");
  Fight("Down", false);
  Read("You have fallen. Rise on the spot for 20 diamonds?");
  StepFor(4);
  EXPECT_EQ(Asked("towerdup.php?do=GetReviveCash"), 2);
  Shoot("coop-revive");
  // Taken before rising, so that the difference of exactly 20 shows that the price was paid once.
  const auto cash = Player().Cash();
  Tap("rise");
  Tap("Up");
  EXPECT_EQ(Player().Cash(), cash - 20);
  Tap("Left");
  Fight("Left", true);
  Fight("Down", true);
  Read("25%");
  Shoot("coop-board");
  Tap("Down");
  Fight("Left", true);
  Read("870");
  StepFor(1);
  Shoot("coop-result");
  Tap("ok");
  // The automatic run reaches its result from the hall, without the map being walked.
  Tap("auto");
  Read("870");
  Tap("ok");
  ExpectTop("CoopMazePortalInterface");
  Read("1");
}

TEST_F(CoopMazeTour, WithASecondMemberAndALostConnection) {
  EnterHub();
  SecondPlayer ben(server, "1002");
  ben.Send(NewRoom());
  // Tower 1 and team 1 are the room that Ben has just opened; tapping the link in the chat leads
  // into it.
  const std::string link = ChatMarkup::Link("teammaze_{@tower@:{@id@:1},@team@:{@Id@:1}}", "Come along");
  ben.Send(Frame(110).Number(101).Text("chat_world").Text(link));
  Tap("chat");
  Tap("Come along");
  Tap("Ready");
  EXPECT_TRUE(ben.Heard(Frame(2022).Text("1001").Short(1)));
  coopmaze::SpeakInRoom("<b>go</b>");
  StepFor(1);
  // What a player says is escaped before it is sent, so that his own brackets cannot act as markup
  // for the others.
  EXPECT_EQ(ChatServer::Chats().back().content(), "&lt;b&gt;go&lt;/b&gt;");
  Tap("objChatHints");
  ASSERT_TRUE(ChatUI::Opened());
  // The question is left open on purpose: the run begins behind it, and by then it must have gone,
  // as must the hall.
  UISystem::FindWindow<CoopMazeHall>()->OnClickQuitRoom();
  Read("Leave the party?");
  ben.Ask("towerdup.php?do=InTower", {{"did", 1}, {"tid", 50}, {"uids", "1002_1001"}});
  ben.Send(Frame(2023).Text(R"({"phpTeamID": 50, "towerId": 1})"));
  ExpectTop("CoopMazeMain");
  TapTwice("chat");
  EXPECT_TRUE(Seen("inputText"));
  Read("Ada Wick");
  EXPECT_FALSE(UISystem::TopMessageBox());
  const auto benIsNamed = [&] {
    // Names are hidden while two heroes share a seat. The tap on "Left" parts them, after which
    // Ben's name has to appear.
    return Map().HeroOf(ben.uid)->object().Get<coopmaze::Item>()->title->shown();
  };
  EXPECT_FALSE(benIsNamed()) << "both stand at the entrance";
  Tap("Left");
  EXPECT_TRUE(ben.HeardOf(2026));
  StepUntil(benIsNamed);
  EXPECT_FALSE(ChatUI::Opened());
  // Ben first makes the step on the server and then passes its answer on by chat, as a real client
  // would. The server's board and the one shown here therefore stay equal.
  const auto walk = [&](int from, int to) {
    const Json data = ben.Ask("towerdup.php?do=Move",
                              {{"did", 1}, {"tid", 50}, {"type", 4}, {"cseat", from}, {"nseat", to}});
    ben.Send(Frame(2025).Short(Move).Number(1).Text(Json::Object({{"data", data}}).dump()));
    StepFor(1);
  };
  server.chat().SetManners(sample::Chat::Manners::HangUp);
  StepUntil([] { return !ChatServer::Instance().Client().Connected(); });
  server.chat().SetManners(sample::Chat::Manners::Good);
  // Ben steps from 9 to 19 while nobody can hear of it. His next relayed step begins at 19, and
  // the client must still end up with him on 18.
  ben.Ask("towerdup.php?do=Move", {{"did", 1}, {"tid", 50}, {"type", 4}, {"cseat", 9}, {"nseat", 19}});
  // Waits until the player is the one guest, back by his own doing, before Ben connects again.
  StepUntil([&] { return server.chat().guests() == 1; });
  ben.Connect();
  walk(19, 18);
  EXPECT_EQ(Map().HeroOf(ben.uid)->seat, 18);
  StepFor(10);
  Tap("refresh");
  Fight("Left", true);
  Fight("Down", true);
  walk(18, 8);
  Tap("Down");
  Fight("Left", true);
  Read("870");
  EXPECT_TRUE(ben.HeardOf(2028));
  const Json bens = ben.Ask("towerdup.php?do=InTower", {{"tid", 50}, {"did", 1}});
  // The board was built here from many single messages. Comparing all 50 seats with what the
  // server tells Ben shows whether one of them was lost.
  for (int seat = 0; seat < 50; ++seat)
    EXPECT_EQ(Map().At(seat)->type, coopmaze::KindOf(bens["Grids"][seat])) << seat;
  EXPECT_EQ(bens["Stance"][Map().me()->seat].text(), "1001");
  EXPECT_EQ(bens["Stance"][Map().HeroOf(ben.uid)->seat].text(), ben.uid);

  // Seats run from 0 to 49, so 50 and -3 lie outside the board. The first message must change
  // nothing. The second has a proper seat 19, which Ben takes, while its bad grid entry is passed
  // over.
  for (const char* odd :
       {R"({"data": {"Win": 1, "ExtData": {"Uid": 1002, "NpcSite": 50}}})",
        R"({"data": {"Win": 1, "ExtData": {"Uid": 1002, "NpcSite": 19, "Grids": {"-3": 5}}}})"})
    Hear(SyncData{ben.uid, "", Battle, 1, odd});
  StepFor(1);
  EXPECT_EQ(Map().HeroOf(ben.uid)->seat, 19);
  ExpectLogged("is not sent");
  // The text is too long for a message. It must be dropped with a log entry and leave the
  // connection usable for what follows.
  CoopMazeMessageParser::RequestSyncStatus(Speak, std::string(70000, 'a'));
  ben.Send(Frame(2029).Number(1));
  StepUntil([] { return Map().nMemberCount() == 1; });
  Tap("ok");
  ExpectTop("CoopMazeHall");
  EXPECT_TRUE(ben.Heard(Frame(2030).Text("1001")));
}

TEST_F(CoopMazeTour, JoiningLeavingAndBeingPutOut) {
  EnterHall();
  Shoot("coop-hall-empty");
  Tap("quick");
  Read("No party has room for you.");
  Back();
  SecondPlayer owl(server, "1003"), ben(server, "1002");
  // Two rooms are listed, one for clan 7 and one for anyone. Joining the first by hand is refused,
  // whereas "quick" has to pass it over and find Ben's.
  owl.Send(NewRoom(7, SameLegion));
  ben.Send(NewRoom());
  Tap("Same clan only");
  Shoot("coop-hall");
  Tap("join");
  Read("This party is for its own clan.");
  Back();

  Tap("quick");
  Tap("Ready");
  Shoot("coop-member");
  // A member who has said he is ready may not change his deck any more.
  EXPECT_FALSE(*Seen("deck")->Get<Button>()->interactable);
  ben.Send(Frame(2018).Text("1001").Number(2));
  Read("The captain has sent you away.");
  Back();
  Tap("quick");
  // Leaving is the player's own wish and brings no notice, unlike being sent away before it and
  // the dismissal after it.
  Tap("leave");
  UISystem::TopMessageBox()->Confirm();
  Tap("quick");
  EXPECT_TRUE(ben.Heard(Frame(2017).Text("1001")));
  ben.Send(Frame(2015).Number(2));
  Read("The captain has dismissed the party.");
  Back();
  // Both buttons open a window over the hall, and going back must find the hall still there.
  for (const char* button : {"deck", "store"}) {
    Tap(button);
    Settle();
    EXPECT_FALSE(UISystem::InWindow("CoopMazeHall")) << button;
    Back();
    ExpectTop("CoopMazeHall");
  }
}

TEST_F(CoopMazeTour, PartiesThatAreListedAnewStayWhereTheyAre) {
  EnterHall();
  AckRoomList parties;
  for (int id = 1; id <= 20; ++id) parties.rooms.push_back({.roomId = id, .uid = "1002", .nick = "Ben"});
  CoopMazeHall& hall = *UISystem::FindWindow<CoopMazeHall>();
  hall.OnAckRoomListInHall(parties);
  Tap("PartyGrid/001");
  Drag({-200, -100}, {0, 150}, 0.5);
  // Lets the list come to rest after the drag; otherwise its own motion would spoil the comparison
  // of the positions.
  StepFor(2);
  const auto place = [] { return Seen("PartyGrid/001")->ToWorld({}).y; };
  const float before = place();
  hall.OnAckRoomListInHall(parties);  // as when the chat has come back
  StepFor(0.5);
  EXPECT_NEAR(place(), before, 1);
  EXPECT_TRUE(*Seen("join")->Get<Button>()->interactable);
}

TEST_F(CoopMazeTour, WaitsEndWhenNobodyAnswers) {
  EnterHall();
  Hear(NewRoomNotify{{.roomId = 4, .uid = "1002", .nick = "Ben", .members = 1}});
  // Requests get no answer from here on, so each wait has to end by itself with a message of its
  // own.
  server.chat().SetManners(sample::Chat::Manners::Silent);
  Tap("quick");
  Shoot("coop-waiting");
  Read("The party cannot be found.");
  Back();
  Tap("create");
  Tap("legion");
  Read("The party could not be created. Please try again.");
  // Both answers come after their waits have ended. They must not put the player into a room that
  // he has given up.
  Hear(AckCreateRoom{kDone, 5});
  Hear(AckJoinRoom{kDone, 4});
  Back();
  EXPECT_TRUE(Seen("create")) << "late answers count for nothing";
  Back();
  Tap("m_pobjRightBtn");
  StepFor(1);
  Shoot("coop-portals-2");
  Tap("Dragon Tower");
  ExpectTop("CoopMazeHall");
}

TEST_F(CoopMazeTour, EachRefusalHasItsWords) {
  EnterHall();
  Hear(NewRoomNotify{{.roomId = 4, .uid = "1002", .nick = "Ben", .members = 1}});
  server.chat().SetManners(sample::Chat::Manners::Silent);
  constexpr int kUnheardOf = 9;
  Tap("quick");
  // The tap before it opens the question that this answers. Status 9 has no text of its own and
  // falls back on the general one for joining; creating has another.
  Hear(AckJoinRoom{kUnheardOf, 4});
  Read("You could not join the party.");
  Back();
  Tap("create");
  Tap("anyone");
  Hear(AckCreateRoom{kUnheardOf, 0});
  Read("The party could not be created.");
  Back();
  Hear(AckEnterHall{.status = 2});
  Read("The server has refused this.");
}

TEST_F(CoopMazeTour, TheFallenGoBackOrGiveUp) {
  // The price stays unknown for the whole test, which must not stop the fallen from going back to
  // the entrance or giving up.
  server.SetAnswer("towerdup.php?do=GetReviveCash", R"({"status": 0})");
  StartAlone();
  Tap("rules");
  Shoot("coop-rules");
  Tap("ok");
  const auto cash = Player().Cash();
  Tap("Down");
  Fight("Down", false);
  Tap("toEntrance");
  Tap("Down");
  // The step after the return starts from seat 9, the entrance, and the cash check below shows
  // that the way back was free.
  EXPECT_EQ(Sent("towerdup.php?do=Move")["cseat"], "9");
  EXPECT_EQ(Player().Cash(), cash);
  Fight("Down", false);
  // The first question is dismissed and must leave the run alone; the second is confirmed, so a
  // single "Quit" is sent.
  Tap("giveUp");
  Back();
  Tap("giveUp");
  UISystem::TopMessageBox()->Confirm();
  ExpectTop("CoopMazeHall");
  EXPECT_EQ(Asked("towerdup.php?do=Quit"), 1);
  Settle();
  const int asked = Asked("towerdup.php?do=GetReviveCash");
  StepFor(10);
  EXPECT_EQ(Asked("towerdup.php?do=GetReviveCash"), asked) << "nobody wants the price any more";
}

TEST_F(CoopMazeTour, AMemberPaysNoPriceThatHeWasNotTold) {
  SecondPlayer ben(server, "1002");
  JoinPartyOf(ben);
  ben.Send(Frame(2023).Text(R"({"phpTeamID": 50, "towerId": 1})"));
  server.SetAnswer("towerdup.php?do=GetReviveCash", R"({"status": 0})");
  Tap("Down");
  Fight("Down", false);
  Read("for ? diamonds");
  // Without a price there is nothing the player could agree to, so the button stays shut until the
  // server names one.
  EXPECT_FALSE(*Seen("rise")->Get<Button>()->interactable);
  // No tap follows: the open box keeps asking and puts in the price when it comes.
  server.SetAnswer("towerdup.php?do=GetReviveCash", R"({"data": {"Cash": 20}})");
  Read("for 20 diamonds");
  server.SetAnswer("towerdup.php?do=GetReviveCash", R"({"status": 0})");
  Tap("rise");
  EXPECT_EQ(Asked("towerdup.php?do=Revive"), 1);
  // The 20 diamonds were the price of the last fall. A new fall must not show them again but wait
  // for a new answer.
  Fight("Down", false);
  Read("for ? diamonds");
}

TEST_F(CoopMazeTour, WhoRoseThoughTheAnswerWasLostPaysOnce) {
  StartAlone();
  Tap("Down");
  Fight("Down", false);
  const auto cash = Player().Cash();
  ExpectLogged("transfer closed");
  // The server carries out the revival but its answer is lost. The client has to find out that the
  // hero stands again, instead of offering to sell the same revival twice.
  server.Next(sample::Fault::HangUp, "towerdup.php?do=Revive");
  Tap("rise");
  Settle();
  Back();  // what tells of it
  Settle();
  EXPECT_FALSE(UISystem::TopMessageBox());
  EXPECT_EQ(Player().Cash(), cash - 20);
  server.SetAnswer("towerdup.php?do=GetReviveCash", R"({"status": 0})");
  Fight("Down", false);
  Read("for ? diamonds");
}

TEST_F(CoopMazeTour, AMemberCannotEndTheRunOfTheOthers) {
  SecondPlayer ben(server, "1002");
  JoinPartyOf(ben);
  ben.Send(
      Frame(2023).Text(R"({"phpTeamID": 50, "towerId": 1, "name": ")" + std::string(60'000, 'W') + R"("})"));
  ExpectTop("CoopMazeMain");
  StepUntil([] { return Map().nMemberCount() == 2; });
  EXPECT_EQ(UISystem::FindWindow<CoopMazeMain>()->labelMazeName->text->size(), 64u);
  ben.Send(Frame(2015).Number(1));
  StepFor(1);
  EXPECT_FALSE(UISystem::TopMessageBox()) << "a run goes on when its room is dismissed";
  // Lets Ben claim that the run is over. The braces are doubled because the text is a format
  // string, in which just the status is filled in.
  const auto lie = [&](int status) {
    const char* deed =
        R"({{"data": {{"Win": 0, "ExtData": {{"Uid": 1002, "NpcSite": 19, "IsFinish": {}}}}}}})";
    Hear(SyncData{ben.uid, "", Battle, 1, fmt::format(fmt::runtime(deed), status)});
    StepFor(2);
  };
  // Ben's hero must be on the map before he can claim anything, and the count of requests is taken
  // after the loading is done.
  StepUntil([&] { return Map().HeroOf(ben.uid) != nullptr; });
  const int before = Asked("towerdup.php?do=InTower");
  lie(2);
  EXPECT_EQ(Asked("towerdup.php?do=InTower"), before + 1);
  // A hundred claims may cost one more look at the server. Without that limit, a member could make
  // this client flood it with requests.
  for (int i = 0; i < 100; ++i) Hear(FightFinishNotify{"{}"});
  StepFor(6);
  EXPECT_EQ(Asked("towerdup.php?do=InTower"), before + 2) << "he may say it again and again";
  EXPECT_FALSE(UISystem::TopMessageBox()) << "the server says that it goes on";

  const auto monsters = [] {
    int count = 0;
    for (int seat = 0; seat < 50; ++seat) count += Map().At(seat)->item && Map().At(seat)->item->isMonster();
    return count;
  };
  const int all = monsters();
  ASSERT_GT(all, 3);
  std::string cleared;
  // Marks all 50 seats as cleared in a single won battle at seat 19. The monsters must stay, since
  // one fight cannot empty the board.
  for (int seat = 0; seat < 50; ++seat) cleared += fmt::format("{}\"{}\": 9", seat ? ", " : "", seat);
  Hear(SyncData{
      ben.uid, "", Battle, 1,
      R"({"data": {"Win": 1, "ExtData": {"Uid": 1002, "NpcSite": 19, "Grids": {)" + cleared + "}}}}"});
  StepFor(6);
  EXPECT_EQ(monsters(), all);
  // The same is tried with an event on each seat in turn, and again no monster may vanish.
  for (int seat = 0; seat < 50; ++seat)
    Hear(SyncData{
        ben.uid, "", Move, 1,
        fmt::format(R"({{"data": {{"Stance": [], "IsEvent": true, "Events": {{"uid": 1002, "site": {}}}}}}})",
                    seat)});
  EXPECT_EQ(monsters(), all);
  // Such a waiting time would keep the hero fighting for ever. It has to be cut short, so that he
  // is free after 121.
  Hear(SyncData{ben.uid, "", Battle, 1,
                R"({"data": {"ExtData": {"Uid": 1002, "NpcSite": 18, "NpcCd": 1e15}}})"});
  StepFor(121);
  EXPECT_FALSE(Map().HeroOf(ben.uid)->object().Get<coopmaze::Item>()->fighting());

  // Now the server no longer confirms the run, so the same claim ends it, without a score.
  server.SetAnswer("towerdup.php?do=InTower", R"({"status": 0})");
  lie(2);
  Read("--");
  Tap("ok");
  ExpectTop("CoopMazeHall");
  Settle();
  EXPECT_FALSE(UISystem::TopMessageBox());
}

TEST_F(CoopMazeTour, WhatIsMissedWithoutAConnectionIsLookedUp) {
  SecondPlayer ben(server, "1002");
  JoinPartyOf(ben);
  ExpectLogged("transfer closed");
  server.Next(sample::Fault::HangUp, "towerdup.php?do=InTower");  // nobody calls him a second time
  ben.Send(Frame(2023).Text(R"({"phpTeamID": 50, "towerId": 1})"));
  StepUntil([] { return UISystem::TopWindow()->inited() && UISystem::FindWindow<CoopMazeMain>(); });
  EXPECT_FALSE(UISystem::TopMessageBox());

  // Ben falls, rises and slays the Rat and the Sentry, but has an answer to the first alone.
  coopmaze::Hero& hero = *Map().HeroOf(ben.uid);
  Hear(SyncData{ben.uid, "", Battle, 1,
                R"({"data": {"ExtData": {"Uid": 1002, "NpcSite": 19, "IsDie": true}}})"});
  StepUntil([&] { return hero.die; });
  for (int seat : {7, 17}) {
    // The kill is known to the server alone. The message that follows shows Ben on that seat but
    // says nothing of a battle, so the client has to look the maze up before the monster
    // disappears.
    Change("towerdup.php?do=InTower", [&](Json maze) { maze["Grids"].set(seat, 9); });
    Json stance = Json::Array();
    for (int i = 0; i < 50; ++i) stance.push(i == seat ? Json(ben.uid) : Json(0));
    const Json moved = Json::Object({{"data", Json::Object({{"Stance", stance}})}});
    Hear(SyncData{ben.uid, "", Move, 1, moved.dump()});
    StepUntil([&] { return hero.seat == seat && !Map().At(seat)->item; });
  }

  server.chat().SetManners(sample::Chat::Manners::HangUp);
  StepUntil([] { return !ChatServer::Instance().Client().Connected(); });
  Tap("chat");
  Type("inputText", "Wait for me");
  Tap("send");
  // The text could not be sent, so it must still be in the field once the message is closed.
  Read("The chat cannot be reached");
  Back();
  EXPECT_EQ(*Seen("inputText")->Get<TextInput>()->text, "Wait for me");
  EXPECT_TRUE(Seen("send"));

  // A step is lost, and the look at what it has done.
  for (const char* operation : {"towerdup.php?do=Move", "towerdup.php?do=InTower"}) {
    ExpectLogged("transfer closed");
    // Each fault is used up by one request: first the step fails and then the look that should
    // tell what became of it.
    server.Next(sample::Fault::HangUp, operation);
  }
  Tap("Down");
  Read("cannot be reached");
  Settle();
  Back();

  Change("towerdup.php?do=InTower", [](Json maze) { maze.set("IsFinish", 1); });  // Ben has slain the boss
  server.SetAnswer("towerdup.php?do=Award", R"({"data": {"Score": 870}})");
  // The look at the maze and the claim of the award each fail once after the chat is back. The
  // player is told, and the score must still arrive afterwards.
  for (const char* operation : {"towerdup.php?do=InTower", "towerdup.php?do=Award"}) {
    ExpectLogged("towerdup.php");
    server.Next(sample::Fault::Status500, operation);
  }
  server.chat().SetManners(sample::Chat::Manners::Good);
  Read("cannot be reached");
  Settle();
  Back();
  Read("870");
}

TEST_F(CoopMazeTour, APartyEndsWithTheConnection) {
  EnterHall();
  Tap("create");
  Tap("anyone");
  // The second loss comes while the message about the first is still open. One touch must close it
  // for good, so the messages may not pile up.
  for (int loss = 0; loss < 2; ++loss) {
    server.chat().SetManners(sample::Chat::Manners::HangUp);
    StepUntil([] { return !ChatServer::Instance().Client().Connected(); });
    if (loss == 0) {
      Tap("invite");
      Read("The chat cannot be reached");
      Back();
      EXPECT_TRUE(*Seen("invite")->Get<Button>()->interactable);
      // Opens the question whether to start alone; the loss of the party must take it away too.
      Tap("fight");  // and its question stays open
    }
    server.chat().SetManners(sample::Chat::Manners::Good);
    StepUntil([] { return ChatServer::Instance().Client().Connected(); });
    Read("The connection was lost, and with it your place in the party.");
    StepFor(2);
  }
  Tap("Touch to close");
  Settle();
  EXPECT_FALSE(UISystem::TopMessageBox()) << "he has read it";
  Tap("create");  // the hall is at work again
  Tap("anyone");
  Read("Ada Wick");
}

TEST_F(CoopMazeTour, TheHallIsEnteredAgainAlsoBehindAnotherWindow) {
  EnterHall();
  // The hall is now covered. It must still enter anew when the connection returns, or Ben's party,
  // opened in between, would be missing from the list.
  Tap("deck");
  server.chat().SetManners(sample::Chat::Manners::HangUp);
  StepUntil([] { return !ChatServer::Instance().Client().Connected(); });
  server.chat().SetManners(sample::Chat::Manners::Good);
  SecondPlayer ben(server, "1002");
  ben.Send(NewRoom());
  StepUntil([] { return ChatServer::Instance().Client().Connected(); });
  Back();
  ExpectTop("CoopMazeHall");
  Read("1/3");
}

TEST_F(CoopMazeTour, TheMasterKicksAndARunTimesOut) {
  // With 880 already used, the run ends within the 20 steps of time that the test waits for below.
  Change("towerdup.php?do=InTower", [](Json maze) {
    maze.set("HasInTime", 880);
    maze.set("UserData", Json::Parse(R"([{"Uid": "1001", "NickName": "Ada"}])"));
    maze.set("Stance", Json::Array({"1001_77"}));
  });
  server.SetAnswer("towerdup.php?do=RecoverSta", R"({"status": 2})");
  EnterHall();
  Tap("create");
  Tap("anyone");
  SecondPlayer ben(server, "1002");
  // This frame carries no name, so the new member is listed as "Somebody". The captain cannot
  // start while he is there and not ready.
  ben.Send(Frame(2011).Short(0).Number(11).Short(41).Short(0).Number(0).Number(1).Short(1));
  Tap("Somebody");
  EXPECT_FALSE(*Seen("fight")->Get<Button>()->interactable);
  Tap("kick");
  EXPECT_TRUE(ben.Heard(Frame(2020).Text(ben.uid)));
  Tap("fight");
  UISystem::TopMessageBox()->Confirm();
  ExpectTop("CoopMazeMain");
  Tap("chat");
  Type("inputText", "hello");
  Tap("send");
  EXPECT_EQ(ChatServer::Chats().back().content(), "hello");
  EXPECT_FALSE(Seen("send"));
  Shoot("coop-chat");
  Tap("inputText");
  for (const char* words : {"wait", " here"}) {  // Enter comes too early
    Input::Type(words);
    Input::Key("Return");
    Step();
  }
  EXPECT_EQ(*Seen("inputText")->Get<TextInput>()->text, "wait here");
  // The run ends unfinished: the result shows "--" in place of a score, and no award may be asked
  // for.
  StepFor(20);
  Read("--");
  EXPECT_FALSE(Seen("Awards"));
  Tap("ok");
  ExpectTop("CoopMazeHall");
  EXPECT_EQ(Asked("towerdup.php?do=Award"), 0);
}

TEST_F(CoopMazeTour, AVictoryThatNobodyCouldTellOfIsFoundWhenTheTimeIsUp) {
  Change("towerdup.php?do=InTower", [](Json maze) { maze.set("HasInTime", 880); });
  StartAlone();
  // The maze has to be loaded as unfinished first. The victory is then set on the server with no
  // message, so the client can find it only by asking when time runs out.
  Settle();
  Change("towerdup.php?do=InTower", [](Json maze) { maze.set("IsFinish", 1); });
  server.SetAnswer("towerdup.php?do=RecoverSta", R"({"status": 2})");
  server.SetAnswer("towerdup.php?do=Award", R"({"data": {"Score": 870}})");
  StepFor(25);
  Read("870");
}

TEST_F(CoopMazeTour, RoomsThatAreNotThere) {
  EnterHub();
  coopmaze::Join(1, 9, "1002");
  Read("The party cannot be found.");
  Back();
  ExpectTop("MainInterface");
  // Tower 6 is still closed to this player, which is told before the room is even looked for.
  coopmaze::Join(6, 9, "1002");
  Read("You have not unlocked this maze.");
  Back();
  ExpectTop("MainInterface");
  ExpectLogged("MemberInfo");
  // Announces three members but brings none. It is logged and otherwise ignored.
  Hear(MemberListNotify{.count = 3});
}

TEST_F(CoopMazeTour, AnAutomaticRunIsPaidAlsoAfterAFailure) {
  EnterHall();
  ExpectLogged("towerdup.php");
  int claims = 0;
  for (const auto& [fault, told] :
       {std::pair(sample::Fault::Refusal, kRefusal),
        std::pair(sample::Fault::Status500, std::string_view("cannot be reached"))}) {
    server.Next(fault, "towerdup.php?do=Award");
    Tap("auto");
    Read(told);
    Settle();
    // Each round costs two claims, the failed one and its repetition, so the totals are 2 and then
    // 4. The macro evaluates its arguments once, which makes the addition inside it sound.
    EXPECT_EQ(Asked("towerdup.php?do=Award"), claims += 2) << told;
    Back();
  }
}

TEST_F(CoopMazeTour, AnAutomaticRunThatBeganUnseenIsPaid) {
  EnterHall();
  ExpectLogged("towerdup.php");
  // The run has begun on the server, though the client never got the answer. The changed
  // experience shows that it was claimed all the same.
  server.Next(sample::Fault::HangUp, "towerdup.php?do=InTower");
  const auto experience = Player().Exp();
  Tap("auto");
  Settle();
  StepFor(1);
  EXPECT_NE(Player().Exp(), experience);
}

TEST_F(CoopMazeTour, AwardsThatTheTablesLack) {
  EnterHub();
  UISystem::CreateMessageBox(CoopMazeResultBox::kPath);
  StepUntil([] { return UISystem::FindMessageBox<CoopMazeResultBox>() != nullptr; });
  // 3725 seconds are shown as 62:05, since 62 * 60 + 5 = 3725. Id 99999 is in no table: the prop
  // keeps its number without a name and the card becomes "N/A", while a name sent along, as for
  // "Coins", is used.
  UISystem::FindMessageBox<CoopMazeResultBox>()->Init(true, 0, Json::Parse(R"({"UseTime": "3725", "Award": {
      "TrialStone": 4, "Score": {"Prop": {"PropId": 99999, "Num": 7}},
      "First": {"Card": [{"Id": "99999", "Num": 2}, {"Id": "1", "Name": "Coins", "Num": 5}]}}})"));
  for (const char* text : {"62:05", " x7", "Trial stones x4", "N/A x2", "Coins\nx5"}) Read(text);
}
