/*
 * Covers what the player sees, and what the server is asked, while the client loads its data. The
 * hub tests raise the server's data version, let RequestUserInfo notice it, and take
 * CachedHttpVersion reaching the new number as the end of the load.
 */
#include "Tour.h"
#include "account/UserPassportData.h"
#include "core/GameClient.h"
#include "data/player/UserData.h"
#include "ui/framework/UISystem.h"
#include "ui/kit/boxes/GeneralBoxes.h"

using sample::Fault;

// What loads is no box to be closed.
TEST_F(StartTour, TheBackKeyOffersToLeaveTheGameWhileThePlayerLoads) {
  UserPassportData::writePassPort(server.Passport());
  UserPassportData::writeLocalType(3);
  server.Next(Fault::Late, "activity.php?do=ActivityInfo");
  Read("Lighting the lanterns");
  Back();
  Read("Leave the game?");
  Shoot("signin-leave");
  // The second press only closes the question; the loading behind it goes on.
  Back();
  Read("Lighting the lanterns");
  server.Release();
  ExpectTop("MainInterface");
}

// The server's data changes, and again while the client fetches it. Meanwhile a message comes in front.
TEST_F(HubTour, NoNewDataIsMissedOrLoadedTwiceAtATime) {
  constexpr const char *kTables = "card.php?do=GetAllCard", *kContent = "login.php?do=cdnurl";
  // Both were asked for before the test began, so only the differences count.
  const int tables = Asked(kTables), content = Asked(kContent);
  server.SetDataVersion(2);
  // Keeps the load of version 2 unfinished, so that version 3 arrives in the middle of it.
  server.Next(Fault::Late, "/public/wp8/registry_android.patch9");
  UserData::RequestUserInfo();
  StepUntil([&] { return Asked(kTables) == tables + 1; });
  AlphaBox::Tell("ui_copyToClipboard", {}, UILayer::Layer_Dialogue);
  StepFor(0.5);
  Back();
  StepFor(0.5);
  EXPECT_EQ(Asked(kContent), content + 1);

  server.SetDataVersion(3);
  UserData::RequestUserInfo();
  StepFor(0.5);
  server.Release();
  StepUntil([] { return GameClient::Instance().CachedHttpVersion() == 3; });
  // One round of tables for version 2 and one for version 3, the second only after the first was
  // released.
  EXPECT_EQ(Asked(kTables), tables + 2);
  Settle();
  ExpectTop("MainInterface");
}

TEST_F(HubTour, NewDataThatCannotBeHadIsNoNewsForThePlayer) {
  constexpr const char *kTables = "card.php?do=GetAllCard", *kContent = "login.php?do=cdnurl";
  const int before = Asked(kTables) + Asked(kContent);
  for (const char* asked : {kTables, kContent}) server.Next(Fault::Refusal, asked);
  server.SetDataVersion(2);
  UserData::RequestUserInfo();
  StepUntil([&] { return Asked(kTables) + Asked(kContent) == before + 2; });
  StepFor(1);
  EXPECT_EQ(UISystem::TopMessageBox(), nullptr) << OnScreen();

  // Nothing here asks again, so the client has to retry by itself, which needs a longer limit.
  StepUntil([] { return GameClient::Instance().CachedHttpVersion() == 2; }, 600);
}
