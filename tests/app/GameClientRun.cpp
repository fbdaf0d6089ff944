/*
 * Runs the hub to see what the client does over whatever window is open: it answers keys, offers
 * new data and signs the player out. Each test sets off one cause, by key or by a fault or data
 * version given to the sample server, and then checks which window or box is on top.
 */
#include "Tour.h"
#include "core/DebugLog.h"
#include "core/GameClient.h"
#include "data/player/UserData.h"
#include "platform/scene/Input.h"
#include "platform/widgets/Widgets.h"
#include "ui/framework/UISystem.h"
#include "ui/kit/details/CardRuneDetailsWindow.h"

TEST_F(HubTour, TheClientsOwnKeys) {
  Back();
  Read("Leave the game?");
  Shoot("client-quit");
  Back();
  EXPECT_EQ(UISystem::TopMessageBox(), nullptr);

  Input::Key("F1");
  StepFor(0.2);
  EXPECT_TRUE(DebugLog::Instance()->m_pobjLogPanel->shown());
  Shoot("client-console");
  Input::Key("F1");
  StepFor(0.2);
  EXPECT_FALSE(DebugLog::Instance()->m_pobjLogPanel->shown());
  Input::Key("`");
  StepFor(0.2);
  Shoot("client-testers");
}

TEST_F(HubTour, WhoIsInTheGameNeedNotWaitForNewData) {
  server.Next(sample::Fault::Late, "login.php?do=cdnurl");
  server.SetDataVersion(9);
  UserData::RequestUserInfo();
  ExpectTop("UpdateMessagebox");
  StepFor(0.5);
  Shoot("client-update");
  Tap("m_close");
  ExpectTop("MainInterface");
  // The answer to cdnurl is held back until here, so the box was closed and play went on while it
  // was outstanding. Afterwards the new data must arrive without the box coming back.
  server.Release();
  StepFor(299);
  EXPECT_EQ(UISystem::TopMessageBox(), nullptr);
  StepUntil([] { return GameClient::Instance().CachedHttpVersion() == 9; });
}

TEST_F(HubTour, TheServerSignsThePlayerOutOverHisBoxes) {
  CardRuneDetailsWindow::ShowBaseCard("7");
  Settle();
  ASSERT_TRUE(UISystem::FindMessageBox<CardRuneDetailsWindow>());
  server.Next(sample::Fault::Failure2, "user.php?do=GetUserinfo");
  UserData::RequestUserInfo();
  Read(kRefusal);
  Settle();
  // To be the top box is not enough: a panel of the card window with an equal order could still be
  // drawn over the refusal.
  for (UIPanel* behind : UISystem::FindMessageBox<CardRuneDetailsWindow>()->object().AllBelow<UIPanel>())
    EXPECT_LT(*behind->sortingOrder, UISystem::TopMessageBox()->SortingOrder());
  Shoot("client-signed-out");
  Back();
  ExpectTop("LoginRegister");
  EXPECT_EQ(UISystem::FindMessageBox<CardRuneDetailsWindow>(), nullptr);
}
