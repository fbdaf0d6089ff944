/*
 * Plays the friend list and the windows reached from it: energy, requests, search, invitation and
 * details. The tests begin at the hub, and most enter through Enter, which waits for the list to
 * settle. Faults are set just before the tap they are meant for, and the checks compare the friend
 * count on screen, the player's energy and the requests the server received.
 */
#include "Tour.h"
#include "battle/PlayBattle.h"
#include "data/player/UserData.h"
#include "data/player/UserInfo.h"
#include "features/gm/TestersPanel.h"
#include "features/social/Offers.h"
#include "ui/kit/navigation/OpenWindow.h"

namespace {

constexpr const char *kFriends = "friend.php?do=GetFriends", *kSend = "fenergy.php?do=SendFEnergy",
                     *kTake = "fenergy.php?do=GetFEnergy", *kAnswer = "friend.php?do=DisposeFriendApply";

class FriendsTour : public HubTour {
 protected:
  static void Enter() {
    Tap("m_pobjSocietyButton");
    ExpectTop("FriendListInterface");
    Settle();
  }
  // Reads a message, closes it and lets the screen settle, so that the next tap meets the window
  // beneath. The default argument takes the caller's line, which puts a failure where Told was
  // called.
  static void Told(std::string_view text, Line line = Line::current()) {
    Read(text, line);
    Back();
    Settle(line);
  }
};

TEST_F(FriendsTour, EnergyIsSentAndTaken) {
  Enter();
  Read("8/40");
  Read("69%");
  Shoot("friends");
  const int energy = UserData::Info()->Energy();
  Tap("energy");
  FailNext(kTake);
  Tap("000/m_btnTake");
  Told(kRefusal);
  Tap("000/m_btnTake");
  Told("that Ben Saltlace has sent");
  // The energy from this row is already taken, so a further tap must send nothing: two requests
  // remain, one refused and one granted, and the energy has risen by 1.
  Tap("000/m_btnTake");
  EXPECT_EQ(Asked(kTake), 2);
  EXPECT_EQ(UserData::Info()->Energy(), energy + 1);
  Tap("002/m_btnSend");
  Told("energy to Osk the Loud");
  EXPECT_EQ(UserData::Info()->Energy(), energy + 1);
  Shoot("friends-energy");

  Tap("batch");
  Shoot("friends-batch");
  // Holds the answer back so that the progress can be photographed. The energy + 4 after it is the
  // 1 taken singly plus 3 from this batch.
  server.Next(sample::Fault::Late, kTake);
  Tap("takeAll");
  Shoot("friends-progress");
  server.Release();
  Settle();
  EXPECT_EQ(UserData::Info()->Energy(), energy + 4);
  for (int i = 0; i < 2; ++i) {  // nobody is left the second time
    Tap("batch");
    Tap("sendAll");
    Settle();
    // One request went to Osk above and one to 1006 in the first round; the second round must add
    // none.
    EXPECT_EQ(Asked(kSend), 2);
    EXPECT_EQ(Sent(kSend)["Fid"], "1006");
  }
  Tap("close");
  Tap("Ivy");
  ExpectTop("PlayerInfo");
  Settle();
  Tap("End the friendship");
  Tap("sure");
  Settle();
  Back();
  Read("7/40");
  Tap("close");
  ExpectTop("MainInterface");
}

TEST_F(FriendsTour, WhoHasNobodyToSendEnergyToLeavesAtTheFirstPress) {
  server.SetAnswer(kFriends, R"({"data": {"Friends": []}})");
  Enter();
  Tap("energy");
  // In the test above one close ends the energy view and another leaves the list. With no friends
  // a single close has to reach the hub.
  Tap("close");
  ExpectTop("MainInterface");
}

TEST_F(FriendsTour, RequestsAreAnswered) {
  Enter();
  FailNext("friend.php?do=GetFriendApplys");
  Tap("requests");
  Told(kRefusal);
  // The refused request must keep the mark; only the list that arrives sets the number of
  // applicants to 0.
  EXPECT_TRUE(Seen("m_requestMark"));
  Tap("requests");
  Read("Vex");
  EXPECT_EQ(UserData::Info()->FriendApplyNum(), 0);
  // Dereferences what Seen finds, so the button must be on screen, lit or not.
  const auto lit = [](const char* button) { return *Seen(button)->Get<Button>()->interactable; };
  EXPECT_FALSE(lit("agree") || lit("reject")) << "nobody is chosen";
  Tap("Nine-Feathers");
  // Only one applicant is chosen at a time: this tap must put out the shine of row 001, and the
  // answer then goes to 1010.
  Tap("Vex");
  EXPECT_FALSE(Seen("001/shine"));
  Shoot("friends-requests");
  // Lowers the limit in the data behind UserInfo, so that the 8 friends and Vex fill the list.
  // After that agreeing must be off while rejecting still works.
  Json(UserData::Info()->OriginalData()).set("FriendNumMax", 9);
  Tap("agree");
  Read("9/9");
  EXPECT_EQ(Sent(kAnswer)["ApplyUid"], "1010");
  Tap("Nine-Feathers");
  EXPECT_FALSE(lit("agree")) << "the list is full";
  Tap("reject");
  EXPECT_EQ(Sent(kAnswer)["type"], "reject");
  Told("Nobody is asking");
  ExpectTop("FriendListInterface");
  Read("9/40");
  EXPECT_FALSE(Seen("m_requestMark"));
}

TEST_F(FriendsTour, WhoWasAcceptedIsInTheListThoughTheAnswerIsLost) {
  Enter();
  Tap("requests");
  Tap("Vex");
  ExpectLogged("transfer closed");
  // The acceptance counts at the server although the connection is cut, so the window must reach
  // 9/40 even after the error message.
  server.Next(sample::Fault::HangUp, kAnswer);
  Tap("agree");
  Told("cannot be reached");
  Read("9/40");
  Tap("close");
  ExpectTop("FriendListInterface");
  Read("9/40");
}

TEST_F(FriendsTour, PlayersAreFoundAndAsked) {
  Enter();
  Tap("search");
  Read("Sister Furnace");
  Tap("search");
  Told("enter a word");
  EXPECT_EQ(Asked("friend.php?do=Search"), 0);
  Tap("apply");
  Told("choose a player first");
  Tap("Sister Furnace");
  Shoot("friends-search");
  Tap("apply");
  Told("has been sent");
  EXPECT_EQ(Sent("friend.php?do=Apply")["FUid"], "1012");
  // Lower case and the blank at the end must not keep the search from finding Ada Wick.
  Type("m_input", "ada w ");
  FailNext("friend.php?do=Search");
  Tap("search");
  Told(kRefusal);
  // Checked at once, the next line would pass even if m_word turned up a moment later.
  StepFor(0.1);
  EXPECT_FALSE(Seen("m_word")) << "nobody knows whether there is one";
  Tap("search");
  Tap("Ada Wick");
  EXPECT_FALSE(Seen("Sister Furnace"));
  Tap("apply");
  Told("with yourself");
  const int loads = Asked(kFriends);
  Tap("close");
  ExpectTop("FriendListInterface");
  Settle();
  EXPECT_EQ(Asked(kFriends), loads + 1);
}

TEST_F(FriendsTour, WhoWasFoundStaysThoughAnAnswerIsLost) {
  Enter();
  Tap("search");
  Type("m_input", "quill");
  Tap("search");
  Tap("Quill");
  ExpectLogged("transfer closed");
  server.Next(sample::Fault::HangUp, "friend.php?do=Apply");
  Tap("apply");
  Told("cannot be reached");
  EXPECT_TRUE(Seen("Quill"));
}

TEST_F(FriendsTour, AFailedListClosesOnlyTheTopWindow) {
  FailNext(kFriends);
  Tap("m_pobjSocietyButton");
  Told(kRefusal);
  ExpectTop("MainInterface");
  Enter();
  Tap("search");
  Settle();
  // The list now lies beneath the search. Its failed load must close neither window, and the
  // friends already loaded must still be there after Back.
  FailNext(kFriends);
  UserData::RequestFriendList();
  StepFor(0.5);
  ExpectTop("SearchFriendInterface");
  Back();
  Read("Ben Saltlace");
}

TEST_F(FriendsTour, DetailsAndInvitation) {
  Enter();
  ShowTestersPanel();
  // Repeats the tap until it reports success, since the panel need not be ready at once.
  StepUntil([] { return TapTestersButton("Invitation"); });
  Read("WICK32");
  Settle();
  Shoot("friends-invite");
  Back();
  Settle();
  ShowTestersPanel();
  StepUntil([] { return TapTestersButton("Friend details"); });
  Read("The Night Ferry");
  Settle();
  Back();
  Settle();
  OpenWindow(&FriendDetailInfo::Init, UISystem::FindWindow<friendList>(), "1005");
  Read("No clan");
  Read("3/40");
  Settle();
  Shoot("friends-details");
  Tap("whisper");
  Read("To Rusk:");
  Back();
  Tap("fight");
  PlayBattle();
  // Deleting from the details must close them and bring the count from 8 down to 7.
  Tap("delete");
  Tap("sure");
  ExpectTop("FriendListInterface");
  Read("7/40");
}

}  // namespace
