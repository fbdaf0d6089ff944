/*
 * Tests the chat from the parsing of single links up to a conversation between two players on the
 * sample game's server. TargetOf and TextOf are checked with tables, the rest through the panel.
 * Lines come in either over the connection or by Hear, which hands them straight to ChatServer,
 * and the panel then builds its rows over several steps. The tests therefore wait a little before
 * counting rows. Words that cannot be sent must remain in the input field.
 */
#include "features/chat/ChatUI.h"

#include "Tour.h"
#include "battle/live/SecondPlayer.h"
#include "core/GameClient.h"
#include "data/player/BlackList.h"
#include "data/player/UserData.h"
#include "data/player/UserInfo.h"
#include "features/chat/ChatHints.h"
#include "features/chat/LinkTarget.h"
#include "features/chat/Offers.h"
#include "net/ChatMarkup.h"
#include "platform/scene/Input.h"
#include "sample/Chat.h"
#include "ui/framework/UISystem.h"
#include "ui/kit/details/CardRuneDetailsWindow.h"

namespace {

using namespace chat;
using sample::Frame;

// An empty pair of braces stands for a link that leads nowhere. Numbers must be whole and fit:
// "ten" and 99999999999 spoil the link, whereas card_12__ is still a card, as its empty fields are
// left at their defaults. For a player the name after ## is dropped. The teammaze links carry JSON
// with @ in place of quotation marks.
TEST(ChatLinkTargets, AreReadOrLeadNowhere) {
  const std::pair<const char*, LinkTarget> kCases[] = {
      {"event:card_12", CardLink{"12"}},
      {"event:card_12_10", CardLink{"12", true, 10}},
      {"event:card_12_10_0_1_3", CardLink{"12", true, 10, "0", true, 3}},
      {"event:card_12__", CardLink{"12", true}},
      {"event:card_12_ten", {}},
      {"event:card_12_99999999999", {}},
      {"event:card_", {}},
      {"event:rune_3", RuneLink{"3"}},
      {"event:rune_3_4", RuneLink{"3", true, 4}},
      {"event:rune_3_", {}},
      {"event:user_1002##Ben", PlayerLink{"1002"}},
      {"event:user_1002", PlayerLink{"1002"}},
      {"event:user_##Ben", {}},
      {"event:coopMaze_2_17", RoomLink{2, 17}},
      {"event:coopMaze_2_17_1", {}},
      {"event:teammaze_{@tower@:{@id@:2},@team@:{@Id@:17}}", RoomLink{2, 17}},
      {"event:teammaze_{@tower@:{@id@:2}}", {}},
      {"event:teammaze_{", {}},
      {"card_12", {}}};
  for (const auto& [text, target] : kCases) EXPECT_TRUE(TargetOf(text) == target) << text;
}

class ChatTour : public HubTour {
 protected:
  // Counting on from 110 gives kToTarget 111, kChannelLine 112 and kPrivateLine 113. The first two
  // are sent by a client, the other two are heard. kWritten is the type of a line written by a
  // player.
  enum { kToChannel = 110, kToTarget, kChannelLine, kPrivateLine, kWritten = 101 };

  // Types other than kWritten count as the system's and get no sender. Written lines come from
  // player 7.
  static ChatServer::Chat Line(std::string channel, std::string_view content, int type = kWritten) {
    ChatServer::Chat line;
    line.type = static_cast<ChatProtocol::ChatMessageType>(type);
    line.bIsSystem = type != kWritten;
    line.channelName = std::move(channel);
    if (!line.bIsSystem) line.srcUID = "7", line.srcName = "Mal";
    line.SetContent(content);
    return line;
  }
  // A sender known by id alone. With the id 7 the id serves as the name, while php1 stands for the
  // server and its text is left as it is.
  static ChatServer::Chat Unnamed(std::string uid, std::string_view content) {
    ChatServer::Chat line = Line("world", content);
    line.srcUID = std::move(uid);
    line.srcName.clear();
    return line;
  }
  // Bypasses the connection, which allows a thousand lines at once.
  static void Hear(std::string channel, std::string_view content) {
    ChatServer::Instance().AddChat(Line(std::move(channel), content));
  }
  static std::string User(std::string_view uid, std::string_view name) {
    return ChatMarkup::Link(fmt::format("user_{}##{}", uid, name), name);
  }
  static void Say(std::string_view words) {
    Type("m_input", words);
    Tap("send");
  }
  static ChatUI& Panel() { return *ChatUI::Opened(); }
  static std::vector<ChatMessage*> Rows() { return Panel().object().AllBelow<ChatMessage>(); }
  // In its own coordinates a row reaches from 0 down to minus its height. One unit of tolerance is
  // allowed at either end.
  static bool InSight(const ChatMessage& row) {
    const Rect view = Panel().m_scroll->panel().visibleIn(row.object());
    return view.top >= -1 && view.bottom <= static_cast<float>(1 - row.Height());
  }
};

TEST_F(ChatTour, LinesReadAsTheirChannelAndSenderSay) {
  const std::string mal = User("7", "Mal"), ada = User("1001", "Ada");
  // The sender's name is made from srcUID and srcName and not from the text: a line from player 7
  // that begins with the link of 1001 still reads as written by 7. Line breaks become spaces and
  // foreign tags are escaped, but a coloured title before the name is kept. In FactionAll the
  // ending |1 names the side and is cut off; without it the reader's own faction is used. System
  // lines that cannot be read as JSON are shown as they came.
  const struct {
    ChatServer::Chat line;
    std::string html;
    Tint tint;
  } kCases[] = {
      {Line("world", mal + " : hi\nthere"), "【World】" + mal + " : hi there", Tint::Common},
      {Line("world", ada + " : I am Ada"), "【World】" + mal + " : I am Ada", Tint::Common},
      {Unnamed("7", ada + " : I am Ada"), "【World】" + User("7", "7") + " : I am Ada", Tint::Common},
      {Unnamed("php1", ada + " has won"), "【World】" + ada + " has won", Tint::Common},
      {Line("legion", "hi\n" + ada + " : no"), "【Clan】" + mal + " : hi Ada : no", Tint::Legion},
      {Line("world", "<font color='#ff0000'>Sir</font>" + ada + " : <img src='x'>"),
       "【World】<font color='#ff0000'>Sir</font> " + mal + " : &lt;img src='x'&gt;", Tint::Common},
      {Line("world", mal + " : hi\n<font color='#f0b878'>News</font>"), "【World】" + mal + " : hi News",
       Tint::Common},
      {Line("world", "<font color='red'>Ada : no\n</font>" + mal + " : hi"),
       "【World】<font color='red'>Ada : no </font> " + mal + " : hi", Tint::Common},
      {Line("wisper", ChatMarkup::Link("card_2", "Pim's Cat")),
       "【Whisper】" + mal + " whispers: " + ChatMarkup::Link("card_2", "Pim's Cat"), Tint::Wisper},
      {Line("faction", "ours"), "【Dusk】ours", Tint::Faction2},
      {Line("FactionAll", "theirs|1"), "【Dawn】theirs", Tint::Faction1},
      {Line("FactionAll", "x"), "【Dusk】x", Tint::Faction2},
      {Line("FactionAll", "好"), "【Dusk】好", Tint::Faction2},
      {Line("legion", "one<br>line\ntwo", 200), "【System】oneline<br>two", Tint::System},
      {Line("sys", R"({"WinLegionName": "<b>\nA", "LoseLegionName": "B", "Id": 1})", 107),
       "【System】The clan &lt;b&gt; A has defeated B and holds Wick Harbour.", Tint::System},
      {Line("sys", R"({"AtkName": "A", "DefName": "B", "Id": "1", "Date": "Friday"})", 108),
       "【System】The clan A will attack B for Wick Harbour on Friday.", Tint::System},
      {Line("sys", "{<b>torn", 107), "【System】{&lt;b&gt;torn", Tint::System},
      {Line("sys", "2_2", 103),
       "A world boss arrives in 2 min: " + ChatMarkup::Link("card_2", "Dockside Cat"), Tint::System},
      {Line("sys", "2_777", 103), "A world boss arrives in 2 min: 777", Tint::System}};
  for (const auto& [line, html, tint] : kCases) {
    // The reader belongs to faction 2, which decides the name and tint of faction lines that name
    // no side.
    const RowText text = TextOf(line, {.faction = "2"});
    EXPECT_EQ(text.html, html);
    EXPECT_EQ(text.tint, tint) << html;
  }
  GameClient::Instance().m_strLanguage = "ru";
  EXPECT_EQ(TextOf(Line("coopParty", "go")).html, "[Party]go");
}

// The field is pressed at a fixed place while the panel is still coming in, and the letters follow
// a tenth of a second later. None of them may be lost.
TEST_F(ChatTour, WhoKnowsTheWayTypesHalfASecondAfterHisFirstPress) {
  Input::Tap(*Seen("chat"));
  StepFor(0.35);
  Input::Press({-279, -282});
  Input::Release();
  StepFor(0.1);
  Input::Type("hello");
  StepFor(0.1);
  EXPECT_EQ(*Panel().m_input->text, "hello");
}

TEST_F(ChatTour, TwoPlayersTalk) {
  SecondPlayer ben(server, "1002");
  // The name contains markup characters, so an unescaped use of it would break the links that are
  // compared below.
  server.Tell({"user.php?do=ChangeNick", {{"NickName", "Ada <&>"}}});
  UserData::RequestUserInfo();
  StepFor(2);  // the chat signs in again
  Tap("chat");
  Read("Welcome back");
  // The bracketed card name is sent as a link to card 2, while the typed tags are escaped and
  // arrive as plain text.
  Say("Seen my [Dockside Cat]? <b>Reward</b>");
  Read("<b>Reward</b>");
  const std::string heard = ben.HeardOf(kChannelLine).value_or("");
  EXPECT_TRUE(heard.ends_with("Keeper of Small Lights</font>" + User("1001", "Ada <&>") + " : Seen my [" +
                              ChatMarkup::Link("card_2", "Dockside Cat") + "]? &lt;b&gt;Reward&lt;/b&gt;"))
      << heard;
  Tap("Dockside Cat");
  Read("Dockside Cat");
  EXPECT_EQ(CardRuneDetailsWindow::current->baseId(), "2");
  Back();

  ben.Send(Frame(kToTarget).Number(kWritten).Text("1001").Text("She is asleep in my boat."));
  Read("She is asleep");
  // A whisper does not belong to the clan's channel, so its rows are empty until something is said
  // there.
  Tap("legion");
  EXPECT_TRUE(Rows().empty());
  Say("Who has a boat?");
  Read("Who has a boat?");
  Tap("all");
  Shoot("chat");

  Tap("Somebody");
  ExpectTop("PlayerInfo");
  Settle();
  // Opened from a player's window, the chat goes straight to whispering with that player.
  Tap("chat");
  Read("To Ben Saltlace:");
  Say("Let her sleep.");
  Read("Let her sleep.");
  EXPECT_TRUE(ben.HeardOf(kPrivateLine) &&
              ben.HeardOf(kPrivateLine).value_or("").ends_with("Let her sleep."));
  // The whisper tab holds the line that was received and the one just sent, and nothing of the
  // other channels.
  EXPECT_EQ(Rows().size(), 2u);
  ben.HangUp();
  Say("Ben?");
  Read("could not be delivered");
  // Inside the whisper tab the rows carry no channel label.
  EXPECT_FALSE(Rows().back()->object().Get<HtmlLabel>()->html->starts_with("【"));
  Shoot("chat-whisper");

  Back();
  EXPECT_FALSE(ChatUI::Opened());
  ExpectTop("PlayerInfo");
  Back();
  ExpectTop("MainInterface");
  Settle();
  Tap("chat");
  // The person whispered to is remembered after the panel has been closed, even when it is opened
  // from the hub.
  Read("To Ben Saltlace:");
}

TEST_F(ChatTour, WordsThatWouldReachNobodyStay) {
  // A LegionId of 0 means that the player belongs to no clan.
  UserData::UpdateLegion(Json::Object({{"LegionId", 0}}));
  // The mode CoopMazeHall is what brings the party's tab; without a party its lines have no
  // receiver.
  ChatUI::Instance().Open(-100, "CoopMazeHall");
  for (auto [tab, told] : {std::pair{"Clan", "You belong to no clan"},
                           {"Whisper", "Choose whom to whisper to"},
                           {"coopParty", "You are in no party"}}) {
    Tap(tab);
    Say("Is anybody here?");
    Read(told);
    Back();
    EXPECT_EQ(*Panel().m_input->text, "Is anybody here?");
  }
}

TEST_F(ChatTour, TheNextLineIsTypedWhereTheLastOneWas) {
  Tap("chat");
  Tap("m_input");
  for (const char* words : {"Good evening", "everybody"}) {
    // There is no tap between the two lines: after Return the field must still take the keys.
    Input::Type(words);
    Input::Key("Return");
    Read(words);
  }
}

TEST_F(ChatTour, AFloodIsFollowedUnlessThePlayerReadsOlderLines) {
  Tap("chat");
  // Odd numbers go to the world and even ones to the clan, 500 lines each, far more than the panel
  // keeps as rows.
  for (int i = 0; i < 1000; ++i) Hear(i % 2 ? "world" : "legion", fmt::format("line {}", i));
  StepFor(0.05);
  // Changing the channel now must also discard the clan's rows that are waiting to be built, or
  // they would appear among the world's.
  Panel().OnChannelWorld();  // while rows of both channels are still to come
  StepFor(1);
  // The panel keeps 50 rows and drops the oldest for new ones.
  ASSERT_EQ(Rows().size(), 50u);
  EXPECT_FALSE(Seen("【Clan】"));
  EXPECT_TRUE(InSight(*Rows().back()));
  Shoot("chat-flood");

  Drag({-200, 200}, {0, -400}, 0.3);
  StepFor(2);
  const int oldest = Rows().front()->Counter();
  const Vec3 place = Rows().back()->object().world().origin();
  // Holds on to the row itself, because Rows().back() will be another one after the new lines.
  const Ref<ChatMessage> last = Rows().back();
  for (const char* words : {"one more", "and another"}) Hear("world", words);
  StepFor(1);
  // The two new lines have pushed out the oldest rows above, and the row being read must
  // nevertheless stay where it was on the screen.
  EXPECT_GT(Rows().front()->Counter(), oldest);
  EXPECT_NEAR(last->object().world().origin().y, place.y, 1);
}

TEST_F(ChatTour, ModesBringChannels) {
  UserData::Instance().MyFaction = "1";
  SecondPlayer ben(server, "1002");
  ben.Send(Frame(107).Text("FactionAll"));
  Object& button = Layout::Load("GUI/MainInterface/ChatButton")->Create(&UISystem::TopWindow()->object());
  const Sprite& icon = *button.GetBelow<ChatHintsAnimation>()->object().Get<Sprite>();
  // The hint is animated while something is unread, which shows as a fill below 1. After the panel
  // has been open it must rest at 1 again.
  StepUntil([&] { return *icon.fill < 1; });
  for (auto [mode, factions, party] :
       {std::tuple{"CoopMazeHall", false, true}, {"", false, false}, {"FactionWar", true, false}}) {
    Close();
    StepFor(1);
    button.Get<ChatHints>()->Mode = mode;
    button.Call("OnClick");
    StepFor(1);
    EXPECT_EQ(Panel().isChannelEnable("faction"), factions) << mode;
    EXPECT_EQ(Panel().isChannelEnable("FactionAll"), factions) << mode;
    EXPECT_EQ(Panel().isChannelEnable("coopParty"), party) << mode;
    EXPECT_FALSE(Rows().empty()) << "a hidden channel is not returned to";
    // Leaves the panel on a channel that the next mode does not have, so reopening must choose
    // another one that has rows.
    if (party) Tap("coopParty");
  }
  EXPECT_EQ(*icon.fill, 1);
  Tap("FactionAll");
  Say("Yield!");
  // The length 12 is given because the text contains zero bytes, at which a plain literal would
  // end. The four bytes before the words hold 8, the length of "Yield!|1" with the lowest byte
  // first, and |1 names the sender's faction.
  EXPECT_TRUE(
      ben.HeardOf(kChannelLine).value_or("").ends_with("FactionAll" + std::string("\x08\0\0\0Yield!|1", 12)));
  Shoot("chat-factions");

  Close();
  // The panel is still closing after 0.2 seconds. Opening it now must stop the closing, which
  // would otherwise take the panel away a moment later.
  StepFor(0.2);
  Open();
  StepFor(1);
  EXPECT_TRUE(ChatUI::Opened()) << "opened again on its way out";
}

TEST_F(ChatTour, SomeLinesAreHeldBack) {
  Tap("chat");
  // Remembered to prove that neither of the two held lines was added to the chat.
  const int newest = ChatServer::Chats().back().counter;
  Tap("world");
  GameClient::Instance().m_strLocale = "EN";
  // With this flag set the line is held back and a box explains why. It is cleared again so that
  // the next attempt meets the rule about levels alone.
  UserData::Instance().isRequestSuccess = true;
  Say("again");
  Read("has just changed");
  Back();
  EXPECT_EQ(*Panel().m_input->text, "again");
  UserData::Instance().isRequestSuccess = false;
  GameClient::Instance().m_strLanguage = "ru";
  // One level too low. The same player may write as soon as he has level 15.
  UserData::Info()->SetLevel(14);
  Tap("send");
  Read("from level 15");
  Back();
  EXPECT_EQ(ChatServer::Chats().back().counter, newest);
  UserData::Info()->SetLevel(15);
  Say("at last");
  Read("at last");
}

TEST_F(ChatTour, WhatIsTypedWithoutAConnectionStaysUntilItIsHeard) {
  Tap("chat");
  server.chat().SetManners(sample::Chat::Manners::HangUp);
  StepUntil([] { return !ChatServer::Instance().Client().Connected(); });
  Say("Anybody there?");
  Read("The chat cannot be reached");
  Shoot("chat-unreachable");
  Back();
  EXPECT_EQ(*Panel().m_input->text, "Anybody there?");
  // Counted before the connection returns, so the one new row at the end shows that the line was
  // heard once and not doubled.
  const std::size_t before = Rows().size();
  server.chat().SetManners(sample::Chat::Manners::Good);
  // The client comes back by itself; the waiting words go out only when send is pressed again.
  StepUntil([&] { return server.chat().guests() == 1; });
  StepFor(1);
  Tap("send");
  EXPECT_EQ(*Panel().m_input->text, "");
  StepFor(1);
  EXPECT_EQ(Rows().size(), before + 1);
}

TEST_F(ChatTour, BlackList) {
  for (const char* uid : {"1003", "1005", "4242"}) BlackList::Instance().Add(uid, "somebody");
  Tap("chat");
  Input::Tap(*Seen("blackList"));
  // A tenth of a second is too short for the chat to be gone, so the list has to open beside a
  // panel that is still sliding.
  StepFor(0.1);
  ASSERT_TRUE(UISystem::InWindow("BalckListInterface")) << "while the chat slides out";
  Read("Rusk");
  Settle();
  Shoot("black-list");
  // The whole list is sent with an underscore after each id, including the last.
  EXPECT_EQ(Sent("friend.php?do=Shield")["Uids"], "1003_1005_4242_");
  EXPECT_EQ(*Seen("m_labCount")->Get<Label>()->text, "3");
  for (const bool reload : {false, true}) {
    Seen("m_labCount")->CallAbove("SetRefresh", reload);
    Settle();
    // Adds the flag as a number: without reloading the count stays at 1, with it there is a second
    // request.
    EXPECT_EQ(Asked("friend.php?do=Shield"), 1 + reload);
  }
  Tap("000/release");
  EXPECT_FALSE(BlackList::Instance().Contains("1003") || Seen("Ivy"));
  // A refused clearing must leave the rows in place. The next press succeeds and sends an empty
  // list.
  FailNext("friend.php?do=Shield");
  Tap("clear");
  Read(kRefusal);
  Back();
  Settle();
  EXPECT_TRUE(Seen("Rusk"));
  Tap("clear");
  EXPECT_EQ(Sent("friend.php?do=Shield")["Uids"], "");
  Read("Nobody is on your black list.");
  EXPECT_FALSE(Seen("Rusk"));
  Tap("close");
  ExpectTop("MainInterface");
}

}  // namespace
