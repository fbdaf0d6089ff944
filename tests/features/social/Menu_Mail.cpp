/*
 * Plays the mail window through the hub's own buttons and checks both what the player sees and
 * which ticket requests reach the scripted server. MailTour adds the way into the window and a
 * count of the awards drawn; tapping, reading and counting requests come from HubTour. Faults and
 * answers are set before the tap that sends the request. Tests that claim coins compare with the
 * balance taken at their start, so they do not depend on its size.
 */
#include "features/social/mail/Menu_Mail.h"

#include "Tour.h"
#include "core/GameClient.h"
#include "data/player/UserData.h"
#include "data/player/UserInfo.h"
#include "ui/framework/UISystem.h"

namespace {

constexpr const char *kList = "ticket.php?do=GetTicket", *kRead = "ticket.php?do=ReadTicket",
                     *kDelete = "ticket.php?do=DelTicket";

class MailTour : public HubTour {
 protected:
  static void Enter() {
    Tap("m_pobjMenuButton");
    Tap("m_pobjMailButton");
    Settle();
  }
  // Counts below the top window, so the opened mail has to be on top when this is called.
  static std::size_t Awards() { return UISystem::TopWindow()->object().AllBelow<EmailAward>(true).size(); }
};

TEST_F(MailTour, IsReadClaimedAndDeleted) {
  const auto coins = UserData::Info()->Coins();
  Enter();
  Read("2024-03-01 Sorry about the fog");
  Shoot("mail");
  Tap("A cat has");
  Read("Card Dockside Cat");
  // Opening this mail sends no read request, so the refusal set below is still there for the coin
  // mail.
  EXPECT_EQ(Asked(kRead), 0);
  Shoot("mail-card");
  Back();
  FailNext(kRead);
  Tap("Sorry about");
  Read(kRefusal);
  Back();
  // A refused read must leave the mark, so that the next tap asks again and brings the 500 coins.
  EXPECT_TRUE(Seen("000/m_status"));
  Tap("Sorry about");
  Read(" X 500");
  Read("Brass Key X 2");
  Shoot("mail-open");
  EXPECT_EQ(UserData::Info()->Coins(), coins + 500);
  Tap("close");
  EXPECT_FALSE(Seen("000/m_status"));

  // With nothing selected the button is off; the tick on row 001 is what makes the next tap work.
  EXPECT_FALSE(*Seen("deleteAll")->Get<Button>()->interactable);
  Tap("001/m_check");
  Tap("deleteAll");
  Tap("sure");
  Settle();
  EXPECT_FALSE(Seen("A cat has"));
  EXPECT_TRUE(Seen("Welcome to"));
  Back();
  ExpectTop("MainInterface");
  EXPECT_EQ(UserData::Info()->NewEmail(), 0);
}

TEST_F(MailTour, ABatchReadsBeforeItDeletesAndStopsAtAFailure) {
  const auto coins = UserData::Info()->Coins();
  Enter();
  // Notes the number of requests before the taps, so that the returned text holds only the reads
  // and deletes of this batch, in the order in which the server got them.
  const auto deleteAll = [&] {
    const std::size_t before = server.Requests().size();
    Tap("m_checkAll");
    Tap("deleteAll");
    Tap("sure");
    Settle();
    std::string steps;
    std::vector<sample::Request> requests = server.Requests();
    for (std::size_t i = before; i < requests.size(); ++i) {
      const std::string& operation = requests[i].operation;
      if (operation == kRead || operation == kDelete)
        steps += (operation == kRead ? " read " : " delete ") + requests[i].fields["TicketPostId"];
    }
    return steps;
  };
  FailNext(kRead);
  // The refused read of 73 is the last step: nothing is deleted, not even the mails that need no
  // reading.
  EXPECT_EQ(deleteAll(), " read 73");
  Back();
  EXPECT_EQ(Asked(kList), 2);
  // Only 73 is read, then all three are deleted from the highest id down. Its 500 coins are booked
  // once although it was asked for twice.
  EXPECT_EQ(deleteAll(), " read 73 delete 73 delete 72 delete 71");
  Read("is empty");
  EXPECT_EQ(UserData::Info()->Coins(), coins + 500);
}

TEST_F(MailTour, TheTickForAllFollowsTheMails) {
  Enter();
  Menu_Mail& window = *UISystem::FindWindow<Menu_Mail>();
  Tap("m_checkAll");
  // Taking one mail out of a full selection clears the tick for all; putting it back makes the
  // selection full again and must restore the tick.
  window.Select(0, false);
  EXPECT_FALSE(window.m_checkAll->checked);
  EXPECT_TRUE(*window.m_btnDeleteAll->interactable) << "the others are still selected";
  window.Select(0, true);
  EXPECT_TRUE(window.m_checkAll->checked);
}

TEST_F(MailTour, ABatchIsBookedAlsoWhenTheWindowHasGone) {
  const auto coins = UserData::Info()->Coins();
  Enter();
  Tap("m_checkAll");
  Tap("deleteAll");
  // Holds the read's answer back until Release, so that the window can close while the batch still
  // waits for it.
  server.Next(sample::Fault::Late, kRead);
  Tap("sure");
  UISystem::Backward(UISystem::TopWindow());
  StepFor(1);
  server.Release();
  StepUntil([&] { return UserData::Info()->Coins() == coins + 500; }, 5);
}

TEST_F(MailTour, StrangeMailsShowWhatFits) {
  // The award list travels as text within JSON, hence the backslashes. Each of the nine entries
  // ends in a comma, and the last comma becomes the closing bracket.
  std::string many = "[";
  for (int i = 0; i < 9; ++i) many += R"({\"AwardType\": 1, \"AwardValue\": 5},)";
  many.back() = ']';
  server.SetAnswer(kList, fmt::format(R"({{"data": [
    {{"TicketPostId": "1", "Status": "1", "Title": "[ff0000]none", "AddDate": "today"}},
    {{"TicketPostId": "2", "Status": "1", "Title": "torn", "Award": "[{{"}},
    {{"TicketPostId": "3", "Status": "1", "Title": "many", "Award": "{}"}},
    {{"TicketPostId": "4", "Status": "1", "Title": "unknown",
      "Award": "[{{\"AwardType\": 4, \"AwardValue\": 777}}, {{\"AwardType\": 88}}]"}},
    {{"Status": "0", "Title": "nameless"}}]}})",
                                      many));
  Enter();
  for (auto [title, awards] :
       {std::pair{"today [ff0000]none", 0u}, {"torn", 0u}, {"many", 9u}, {"unknown", 0u}}) {
    Tap(title);
    EXPECT_TRUE(Seen("m_detailView")) << title;
    EXPECT_EQ(Awards(), awards) << title;
    Back();
  }
  // Index 4 is the mail without a TicketPostId: it must neither open nor send a read request.
  UISystem::FindWindow<Menu_Mail>()->OnReadMail(4);
  Settle();
  EXPECT_FALSE(Seen("m_detailView"));
  EXPECT_EQ(Asked(kRead), 0);
}

TEST_F(MailTour, OtherEditionsDeleteOneAndComplain) {
  GameClient::Instance().m_strLanguage = "de";
  Enter();
  Tap("A cat has");
  EXPECT_EQ(Awards(), 0u);
  Tap("m_btnDelete");
  EXPECT_EQ(Sent(kDelete)["TicketPostId"], "72");
  EXPECT_FALSE(Seen("A cat has"));

  Tap("m_btnComplaint");
  Type("m_inputTitle", "Fog");
  std::string words;
  for (int i = 0; i < 12; ++i) words += "I cannot see my own lantern in it at all. ";
  // Twelve sentences of 42 characters make 504; the cut to 480 ends within a word, so no trailing
  // blank can blur the comparison below.
  words.resize(480);
  Type("m_inputContent", words);
  Shoot("mail-complaint");
  ExpectLogged("transfer closed");
  // The hang-up leaves open whether the complaint arrived. The second press of send must therefore
  // ask first, and the count stays at 1 until the player is sure.
  server.Next(sample::Fault::HangUp, "ticket.php?do=SetTicket");
  Tap("send");
  Back();
  Tap("send");
  Read("may have arrived already");
  EXPECT_EQ(Asked("ticket.php?do=SetTicket"), 1);
  Tap("sure");
  Read("has been sent");
  EXPECT_EQ(Sent("ticket.php?do=SetTicket")["Title"], "Fog");
  EXPECT_EQ(Sent("ticket.php?do=SetTicket")["Content"], words);
  Back();
  Back();
  EXPECT_FALSE(Seen("m_inputTitle"));
  ExpectTop("Menu_Mail");
}

}  // namespace
