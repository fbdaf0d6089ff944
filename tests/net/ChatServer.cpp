/*
 * Checks how ChatServer turns messages into chat lines and side effects, and how it behaves on a
 * connection. Some tests hand packed messages straight to the client's handler and read the
 * resulting list at once; others log in to the sample server and step frames until something
 * arrives or a time limit passes. The chat, the player's data and the black list are shared
 * singletons, so the fixture sets them anew before each test. The normal and the cross-server chat
 * write into one common list of lines.
 */
#include "net/ChatServer.h"

#include "data/player/BlackList.h"
#include "data/player/UserData.h"
#include "data/player/UserInfo.h"
#include "data/player/UserLegion.h"
#include "data/static/CardDataBase.h"
#include "net/ChatMarkup.h"
#include "net/NetTest.h"
#include "platform/system/Time.h"
#include "sample/Chat.h"

namespace {
using namespace ChatProtocol;

class ChatTest : public NetTest {
 protected:
  // The expectations below rest on these values: the player is 1001 in faction 1 and legion 700,
  // and lines from 666 are dropped.
  ChatTest() {
    UserData::Instance().OnAckUserinfo(Json::Object({{"Uid", "1001"}, {"NickName", "Ada Wick"}}));
    UserData::Instance().MyFaction = "1";
    UserData::UpdateLegion(Json::Object({{"LegionId", 700}}));
    BlackList::Instance().black_list = {{"666", "Troll"}};
    chat.ClearChat();
  }

  // Goes past the network: the message is packed and handled within this call, so its effects can
  // be checked without stepping a frame.
  template <class M>
  void Receive(const M& message, ChatServer& by = ChatServer::Instance()) {
    by.Client().Handle(ProtocolBase::Pack(message));
  }
  void Say(std::string channel, std::string text, ChatServer& by = ChatServer::Instance()) {
    Receive(ServerToChannel{ChatMessageType_Channel, "1002", "Ben", std::move(channel), std::move(text)}, by);
  }
  // "sys: Welcome | wisper Ben: hi"
  static std::string Lines() {
    std::string all;
    for (const ChatServer::Chat& line : ChatServer::Chats()) {
      all += all.empty() ? "" : " | ";
      // A line without a sender loses the space before the name too, which gives "sys: Welcome"
      // and not "sys : Welcome".
      all += line.channelName + (line.srcName.empty() ? "" : " " + line.srcName) + ": " + line.content();
    }
    return all;
  }

  void LogIn() {
    chat.StartWork();
    // A failed ASSERT leaves this helper but not the test that called it, so the test would run on
    // without a login.
    ASSERT_TRUE(StepUntil([&] { return server.chat().guests() == 1; }));
  }
  static bool Hears(const std::string& text) {
    return StepUntil([&] {
      // Looks through the whole list, not just its end. A text that is already there counts as
      // heard at once, so each use needs a text of its own.
      return std::ranges::any_of(ChatServer::Chats(), [&](auto& line) { return line.content() == text; });
    });
  }

  ChatServer& chat = ChatServer::Instance();
};

TEST_F(ChatTest, EachLineGoesWhereItBelongs) {
  struct Case {
    int type, kind;
    const char *from, *name, *to, *content, *line;
  };
  // The channel name decides where kind 101 goes. Legion_700 is the player's own legion, while
  // Legion_701 and the unreadable Legion_x give no line; a name such as "anywhere" falls back to
  // the world. An empty last column means that no line may appear. Markup is kept in the news of
  // kind 100 but escaped in kind 106 and in a player's name.
  for (auto [type, kind, from, name, to, content, line] : {
           Case{112, 101, "1002", "Ben", "chat_world", "hi", "world Ben: hi"},
           Case{112, 101, "1002", "Ben", "anywhere", "hi", "world Ben: hi"},
           Case{112, 101, "1002", "Ben", "Legion_700", "hi", "legion Ben: hi"},
           Case{112, 101, "1002", "Ben", "Legion_701", "hi", ""},
           Case{112, 101, "1002", "Ben", "Legion_x", "hi", ""},
           Case{112, 101, "1002", "Ben", "Faction_1", "hi", "faction Ben: hi"},
           Case{112, 101, "1002", "Ben", "FactionAll", "hi|1", "FactionAll Ben: hi|1"},
           Case{112, 101, "1002", "Ben", "_coopParty_", "{}", ""},
           Case{112, 101, "php1", "php1", "chat_world", "hi", "world: hi"},
           Case{112, 101, "666", "Troll", "chat_world", "hi", ""},
           Case{112, 100, "php1", "php1", "", "<b>News</b>", "sys: <b>News</b>"},
           Case{112, 100, "php1", "php1", "", "", ""},
           Case{112, 106, "1002", "Ben", "", "<b>", "legion Ben: &lt;b&gt;"},
           Case{112, 122, "", "", "", "The wall fell", "faction: The wall fell"},
           Case{112, 199, "", "", "", "?", ""},
           Case{113, 101, "1002", "<Ben>", "1001", "psst", "wisper &lt;Ben&gt;: psst"},
           Case{113, 101, "php1", "php1", "1001", "psst", "wisper php1: psst"},
           Case{113, 200, "", "", "", "Lost", "legion: Lost"},
           Case{113, 201, "", "", "", "Hear", "sys: Hear"},
           Case{113, 100, "", "", "", "pay", ""},
       }) {
    chat.ClearChat();
    ProtocolBase::Message message(static_cast<std::uint16_t>(type));
    // The fields are added one by one instead of through the message structs, so the test also
    // fixes their order: kind, sender, name, target, content.
    message.AddObject(kind);
    for (const char* text : {from, name, to, content}) message.AddObject(text);
    chat.Client().Handle(message.Result());
    EXPECT_EQ(Lines(), line) << type << " " << kind << " " << to;
    // This also needs ClearChat to take Dirty back: the Legion_701 case follows one that has set
    // it, and must find it false.
    EXPECT_EQ(chat.Dirty, *line != '\0');
  }
}

TEST_F(ChatTest, KeepsTheLastHundredLines) {
  // Of 103 lines the first three fall out, so the list begins with "4".
  for (int i = 1; i <= 103; ++i) Say("chat_world", std::to_string(i));
  ASSERT_EQ(ChatServer::Chats().size(), 100u);
  EXPECT_EQ(ChatServer::Chats().front().content(), "4");
  const int last = ChatServer::Chats().back().counter;
  // The index is that of the first line newer than the given counter. For the newest line it
  // equals the size, 100, which means nothing is new; two counters earlier it is 98, leaving the
  // last two lines.
  EXPECT_EQ(ChatServer::GetNewChatIndex(last), 100u);
  EXPECT_EQ(ChatServer::GetNewChatIndex(last - 2), 98u);
  EXPECT_EQ(ChatServer::GetNewChatIndex(0), 0u);
}

TEST_F(ChatTest, ALegionBattlesEndIsToldLater) {
  const ServerToChannel end{ChatMessageType_LegionBattleEnd, "", "", "", "{}"};
  Receive(end);
  Say("chat_world", "a");
  // The line is held back for about ten minutes: after 599 seconds it is still missing, and two
  // seconds later it is there.
  Step(599);
  EXPECT_EQ(Lines(), "world Ben: a");
  Step(2);
  EXPECT_EQ(Lines(), "world Ben: a | sys: {}");
  // The late line stands second but has the lower counter, so counters need not rise from one line
  // to the next.
  EXPECT_LT(ChatServer::Chats()[1].counter, ChatServer::Chats()[0].counter);

  Receive(end);
  // Clearing must also drop what is still held back, or the news would turn up in the next
  // player's chat.
  chat.ClearChat();  // the player has signed out
  Step(700);
  EXPECT_EQ(Lines(), "");
}

TEST_F(ChatTest, BossAwards) {
  CardDataBase::Instance().Refresh();
  // The texts name cards, so the card data has to be loaded before the notice is handled.
  ASSERT_TRUE(StepUntil([] { return CardDataBase::Instance().IsLoaded(); }));
  const std::string begin = "The world boss has fallen! These heroes are rewarded:";
  ExpectLogged("boss awards: no such card or rune: 7999");
  // Numbers and strings are mixed on purpose, as both must be read alike. Ben has no Honor, which
  // leaves two spaces before "honour" in his line. Dee's card 7999 does not exist: it is logged
  // and her line is left out, while the others still appear.
  Receive(ServerToChannel{ChatMessageType_BossAwardNotice, "php", "php", "", R"({
      "RankAwards": [{"AwardType": "1", "AwardValue": 500, "NickName": "<Ada>", "Uid": "1001", "Honor": 7},
                     {"AwardType": "7", "AwardValue": "2", "AwardAmount": 2, "NickName": "Ben", "Uid": 1002}],
      "LastAwards": [{"AwardType": "4", "AwardValue": "2", "NickName": "Cy", "Uid": "1003"},
                     {"AwardType": "4", "AwardValue": "7999", "NickName": "Dee", "Uid": "1004"}]})"});
  EXPECT_EQ(ChatServer::Chats().back().content(),
            begin +
                "\n<a href=\"event:user_1001\"><u>&lt;Ada&gt;</u></a> receives Coins x500 for 7 honour"
                "\n<a href=\"event:user_1002\"><u>Ben</u></a> receives Card chips Dockside Cat x2 for  honour"
                "\n<a href=\"event:user_1003\"><u>Cy</u></a> struck the last blow and receives Card "
                "<a href=\"event:card_2\"><u>[Dockside Cat]</u></a>");
  ExpectLogged("boss awards");
  Receive(ServerToChannel{ChatMessageType_BossAwardNotice, "", "", "", "no JSON"});
  // Content that cannot be parsed still gives the opening sentence, with no awards after it.
  EXPECT_EQ(ChatServer::Chats().back().content(), begin);
}

TEST_F(ChatTest, BansAndFailures) {
  // A ban by level becomes a line of chat and leaves BannedTime empty, while a ban until a date is
  // stored there. The unreadable "level_x" yields no line.
  Receive(Ban{"level_20"});
  Receive(Ban{"level_x"});
  Receive(ReturnCodeAck{ChatErrorType_Target_OffLine});
  EXPECT_EQ(Lines(),
            "sys: You can chat from level 20 on. | "
            "wisper: Your message could not be delivered: the player is not here right now.");
  EXPECT_EQ(chat.BannedTime, "");
  Receive(Ban{"2024-03-05"});
  EXPECT_EQ(chat.BannedTime, "2024-03-05");
}

TEST_F(ChatTest, TheCrossServerChatHearsOnlyItsOwnChannels) {
  ChatServer& cross = ChatServer::CrossServer();
  Say("chat_world", "a", cross);
  Say("TeamServerBattle_1", "b", cross);
  Say("TeamServerBattle_bothSide", "c", cross);
  // The world line is ignored here. TeamServerBattle_1 ends in the player's faction and so counts
  // as the faction channel, and bothSide as the channel of both factions.
  EXPECT_EQ(Lines(), "faction Ben: b | FactionAll Ben: c");
  EXPECT_TRUE(ChatServer::Chats()[0].bIsCrossServer);
}

TEST_F(ChatTest, OthersMayTakeALine) {
  // A listener that returns true has taken the line, and it does not enter the list; on false it
  // goes its usual way.
  chat.onServerToChannel.push_back([](const ServerToChannel& line) { return line.content == "mine"; });
  Say("chat_world", "mine");
  Say("chat_world", "yours");
  EXPECT_EQ(Lines(), "world Ben: yours");
}

TEST_F(ChatTest, PlayersTalk) {
  std::vector<bool> logins;
  chat.onLoginAck.push_back({Forever, [&](bool accepted) { logins.push_back(accepted); }});
  chat.StartWork();
  ASSERT_TRUE(StepUntil([&] { return !logins.empty(); }));
  // Comparing the whole vector shows that the login was answered exactly once, and with success.
  EXPECT_EQ(logins, std::vector{true});
  EXPECT_EQ(ChatServer::Chats().size(), 3u);  // the welcome
  EXPECT_FALSE(ChatServer::Chats()[0].bBroadCast);

  chat.SendToWorldChannel("to all");
  EXPECT_TRUE(Hears("to all"));
  EXPECT_TRUE(ChatServer::Chats().back().bIsMe);
  chat.SendToLegion("to the legion");
  EXPECT_TRUE(Hears("to the legion"));
  chat.SendToFaction("1", "to the faction");
  EXPECT_TRUE(Hears("to the faction"));
  chat.SendToAllFaction("to both|1");
  EXPECT_TRUE(Hears("to both|1"));
  // The player writes to their own id, so one client is enough to see a private line arrive.
  chat.SendToTarget("1001", "to me");
  EXPECT_TRUE(Hears("to me"));
  EXPECT_EQ(ChatServer::Chats().back().channelName, "wisper");
  // Nobody is logged in as 1009, so the server's refusal comes back as a line of its own.
  chat.SendToTarget("1009", "to nobody");
  EXPECT_TRUE(Hears("Your message could not be delivered: the player is not here right now."));
}

TEST_F(ChatTest, FollowsThePlayerToAnotherLegionAndName) {
  LogIn();
  UserData::UpdateLegion(Json::Object({{"LegionId", 701}}));
  // The client needs some frames to follow the change before the next line is sent; the same holds
  // for the new name further down.
  StepFor(1);
  chat.SendToLegion("to the new ones");
  EXPECT_TRUE(Hears("to the new ones"));
  server.SetAnswer("user.php?do=GetUserinfo", R"({"data": {"Uid": "1001", "NickName": "Eve"}})");
  UserData::RequestUserInfo();
  StepFor(1);
  chat.SendToLegion("it is me");
  EXPECT_TRUE(Hears("it is me"));
  EXPECT_EQ(ChatServer::Chats().back().srcName, "Eve");
}

// The first two lines are settled before the server falls silent, one by being heard and one by
// being refused. Neither may be reported as perhaps unheard later.
TEST_F(ChatTest, WhatPerhapsNobodyHasHeardIsToldWhenTheLineTurnsOutDead) {
  LogIn();
  StepFor(1);
  chat.SendToLegion("heard");
  ASSERT_TRUE(Hears("heard"));
  chat.SendToTarget("1009", "refused");
  StepFor(12);
  server.chat().SetManners(sample::Chat::Manners::Silent);
  // Clears away what was settled, so that the final comparison holds just the two reports.
  chat.ClearChat();
  chat.SendToWorldChannel("<b>");
  chat.SendToTarget("1002", "psst");
  StepFor(20);
  // Each report appears in the channel its line was meant for, and the player's own "<b>" is
  // escaped in it like text from others.
  EXPECT_EQ(Lines(),
            "world: The connection was lost. Perhaps nobody has heard this: &lt;b&gt; | "
            "wisper: The connection was lost. Perhaps nobody has heard this: psst");
}

TEST_F(ChatTest, TenThousandLinesArriveInOrder) {
  int next = 0;
  chat.onServerToChannel.push_back([&](const ServerToChannel& line) {
    EXPECT_EQ(line.content, std::to_string(next));
    ++next;
    // Taking each line keeps it out of the list, which would hold no more than the last hundred.
    return true;
  });
  LogIn();
  for (int i = 0; i < 10'000; ++i) {
    server.chat().Tell(
        sample::Frame(112).Number(101).Text("1002").Text("Ben").Text("w").Text(std::to_string(i)));
  }
  // Frames of this test take no time, else the client would miss an answer to its heartbeat.
  for (int frame = 0; next < 10'000 && frame < 100'000; ++frame) {
    Step(0.0001);
  }
  EXPECT_EQ(next, 10'000);
}

TEST_F(ChatTest, ComesBackAfterHalfAnHourOfFaults) {
  using Manners = sample::Chat::Manners;
  int problems = 0;
  // Listen hands back the listener it replaces. That one is put in place again at the end, since
  // this one refers to a local variable.
  auto log = Log::Listen([&](Log::Level level, std::string_view) { problems += level == Log::Level::Error; });
  // Steps half a second at a time until the condition holds or the time is used up. The condition
  // is asked before each step, so it may act as well, as the sending below does.
  auto live = [](double seconds, const std::function<bool()>& until) {
    for (; seconds > 0 && !until(); seconds -= 0.5) {
      Step(0.5);
    }
  };
  chat.StartWork();
  // Forty rounds with faults of 45 seconds on average make up the half hour.
  for (int round = 0; round < 40; ++round) {
    server.chat().SetManners(static_cast<Manners>(Random::Whole(1, 5)));
    live(Random::Real(0, 90), [] { return false; });
    server.chat().SetManners(Manners::Good);
    const std::string text = fmt::format("after round {}", round);
    // A line sent while the connection is down may be lost, so it is sent again every half second,
    // up to 2000 times, until it is the newest in the list.
    live(1000, [&] {
      chat.SendToWorldChannel(text);
      return !ChatServer::Chats().empty() && ChatServer::Chats().back().content() == text;
    });
    EXPECT_EQ(ChatServer::Chats().back().content(), text);
  }
  Log::Listen(log);
  // Without a single logged error the faults would not have reached the client, and the test would
  // have shown nothing.
  EXPECT_GT(problems, 0);
}

// Sits on a message box and writes down the calls that reach it, with a space after each, so that
// their number and order can be compared.
class Hearing : public Component {
 public:
  void OnFactionNotice(const std::string& text) { heard += text + " "; }
  void OnFightEnd() { heard += "end "; }
  CALLS(Hearing, OnFactionNotice, OnFightEnd)
  std::string heard;
};

TEST_F(ChatTest, NewsReachWhomTheyConcern) {
  seams::PopBox("chat_welcome", {});
  ASSERT_TRUE(StepUntil([] { return UISystem::TopMessageBox(); }));
  auto& box = UISystem::TopMessageBox()->object().Add<Hearing>();
  Receive(ServerToChannel{ChatMessageType_FactionNotice, "", "", "", "Won"});
  for (const char* word : {"boss", "pay", "box", "friend", "exitlegion", "?"}) {
    Receive(ServerToTarget{ChatMessageType_System, "", "", "", word});
  }
  Receive(ServerToChannel{ChatMessageType_BossStartNotice, "", "", "", ""});
  Receive(ServerToChannel{ChatMessageType_System, "", "", "", "Ada is Ranked #1 in the Arena today!"});
  // The exact text also shows that none of the other news calls these two methods again.
  EXPECT_EQ(box.heard, "Won end ");
  const UserInfo player = *UserData::Info();
  EXPECT_EQ(player.SalaryCount(), 1);
  EXPECT_EQ(player.FriendApplyNum(), 1);
  EXPECT_TRUE(player.Boss());
  // The requests go out in later frames, so each is waited for instead of being looked up at once.
  for (const char* news : {"user.php?do=GetUserinfo", "card.php?do=GetUserCards", "rune.php?do=GetUserRunes",
                           "arena.php?do=GetRankUsers"}) {
    EXPECT_TRUE(StepUntil([&] { return !server.Requests(news).empty(); })) << news;
  }
  CloseBox();

  // The name comes from this answer and not from the message, so the answer must be set before the
  // news arrives. Its colour code stays in the text of the box.
  server.SetAnswer("legion.php?do=GetUserLegion",
                   R"({"data": {"LegionId": "9", "LegionName": "[ff0000]Owls"}})");
  Receive(ServerToTarget{ChatMessageType_System, "", "", "", "joinlegion"});
  EXPECT_EQ(CloseBox(), "You are now a member of the clan [[ff0000]Owls.");
  EXPECT_EQ(UserData::Legion()->LegionID(), 9);
}

TEST_F(ChatTest, ManyNewsOfTheArenaAreLookedIntoOnce) {
  const auto asked = [&] { return server.Requests("arena.php?do=GetRankUsers").size(); };
  // The first request answers for the news that came before it, and one more covers the rest: two
  // requests for twenty lines.
  for (int i = 0; i < 20; ++i) Say("chat_world", "Ranked #1 in the Arena today!");
  StepFor(4);
  EXPECT_EQ(asked(), 1u);
  StepFor(20);
  EXPECT_EQ(asked(), 2u) << "some came after the first answer";
}

TEST_F(ChatTest, WhatPlayersSendIsCut) {
  const std::string endless(60'000, 'W');
  Say("chat_world", endless);
  EXPECT_EQ(ChatServer::Chats().back().content().size(), ChatMarkup::kLongestLine);
  // A link's address does not count towards the limit on a line, so 9000 characters of it stay
  // whole and the text after them is cut.
  const std::string invitation = ChatMarkup::Link("teammaze_" + std::string(9000, 'd'), "Join");
  Say("chat_world", invitation + endless.substr(10'000));
  EXPECT_TRUE(ChatServer::Chats().back().content().starts_with(invitation))
      << "it describes its tower at length";
  EXPECT_LT(ChatServer::Chats().back().content().size(), invitation.size() + ChatMarkup::kLongestLine);
  // The visible text of a link does count. The extra 100 leave room for the tags around it.
  Say("chat_world", ChatMarkup::Link("card_1", endless));
  EXPECT_LT(ChatServer::Chats().back().content().size(), ChatMarkup::kLongestLine + 100);
  Receive(ServerToChannel{ChatMessageType_Channel, "1002", endless, "chat_world", "hi"});
  EXPECT_EQ(ChatServer::Chats().back().srcName, endless.substr(0, 64));
  Receive(ServerToChannel{ChatMessageType_System, "", "", "", endless});
  EXPECT_EQ(ChatServer::Chats().back().content(), endless) << "the server's";

  // A name of 120,000 characters must not keep the player from logging in.
  UserData::Info()->SetNickName(endless + endless);
  LogIn();
}

TEST_F(ChatTest, ASecondLoginSignsThisOneOut) {
  LogIn();
  server.chat().Tell(sample::Frame(5).Number(1));
  ASSERT_TRUE(StepUntil([] { return UISystem::TopMessageBox(); }));
  // Half a minute gives the client time to connect again, which it must not do after being signed
  // out. The old lines stay until the player has left for the login.
  StepFor(30);
  EXPECT_FALSE(chat.Client().Connected());
  EXPECT_FALSE(ChatServer::Chats().empty());

  CloseBox();
  LeaveLogin();
  EXPECT_TRUE(ChatServer::Chats().empty());
}

}  // namespace
