/*
 * Checks how the client bears refusals, late answers and broken connections on requests that the
 * player did not make himself. RefuseEach records which operations a piece of play sends, then
 * repeats that play with a Refuser set on each of them. The other tests queue faults for chosen
 * operations and count how often these are asked. All of them need a server without answers under
 * way when the faults or counts change.
 */
#include <climits>
#include <set>

#include "Tour.h"
#include "account/login/UpdateMessagebox.h"
#include "core/Session.h"
#include "data/player/UserData.h"
#include "data/player/UserInfo.h"
#include "features/hub/Offers.h"
#include "features/hub/Refuser.h"
#include "net/GameServer.h"
#include "ui/framework/UISystem.h"
#include "ui/kit/boxes/UpdateAnnouncementMgr.h"

namespace {

// What the client asks by itself, at the sign-in and in the hub. The servers refuse each of it in turn, once
// and for good.
class Unasked : public HubTour {
 protected:
  // The play has to be repeatable, as it runs once undisturbed and twice more for each operation
  // found. The limit of boxes holds for a single run.
  void RefuseEach(const std::function<void()>& doing, int mostBoxes) {
    server.TakeRequests();
    doing();
    std::set<std::string> operations;
    for (const sample::Request& request : server.TakeRequests()) operations.insert(request.operation);
    // Guards against a recording that is nearly empty, with which the loop below would pass
    // without testing much.
    EXPECT_GT(operations.size(), 10u);
    Refuser refuser;
    server.SetMeddler(&refuser);
    for (const std::string& operation : operations) {
      // One refusal shows whether the client recovers; INT_MAX refusals, in effect endless, show
      // whether it still stays quiet and leaves the loading screen.
      for (const int times : {1, INT_MAX}) {
        SCOPED_TRACE(fmt::format("{} {}", operation, times));
        // A request left over from the run before would use up the single refusal meant for this
        // one.
        WaitForAnswers();
        refuser.operation = operation;
        refuser.left = times;
        doing();
        EXPECT_FALSE(UISystem::inLoading());
        int boxes = 0;
        UISystem::EachMessageBox([&](UIMessageBox&) { ++boxes; });
        EXPECT_LE(boxes, mostBoxes) << OnScreen();
        while (UISystem::TopMessageBox()) Back();
      }
    }
    // The refuser is a local that the server points to. It must be unhooked before it goes out of
    // scope, after the last answer that could consult it.
    WaitForAnswers();
    server.SetMeddler(nullptr);
  }
};

TEST_F(Unasked, TheHubIsSilentAboutWhatItMissesAndWaitsForNothing) {
  const auto comeAndComeBack = [] {
    // Makes each run a first entry with no notes loaded, so that the update log is requested every
    // time.
    UpdateAnnouncementMgr::m_isFirstMainUIEnter = true;
    UpdateAnnouncementMgr::m_RemoteServerContents = {};
    UISystem::CreateRootWindow(MainInterface::kPath, {0, 0, 0, 0});
    StepFor(0.2);
    UISystem::CreateWindow("GUI/Gallery/CardShelf");
    StepFor(0.3);
    UISystem::BacktoRoot();
    StepFor(0.2);
  };
  comeAndComeBack();
  while (UISystem::TopMessageBox()) Back();  // the notes of the last update, which are shown once
  RefuseEach(comeAndComeBack, 0);

  for (const char* silent : {"nbapi.php?do=GetUpdateLog", "/bpass/api/bpass/get", "shop.php?do=GetWelfare",
                             "user.php?do=GetGlory"})
    server.Next(sample::Fault::Late, silent);
  comeAndComeBack();
  EXPECT_FALSE(UISystem::inLoading());
  server.Release();
}

// The line drops while the player comes in, and the server is in trouble after that.
TEST_F(Unasked, WhatTheClientKeepsIsAskedForUntilItComes) {
  constexpr const char* kKept[] = {"awakingCard.php?do=GetAwakingCard",
                                   "card.php?do=GetSeasonNames",
                                   "mapstage.php?do=GetMapFightInfos",
                                   "mapstage.php?do=GetUserMapStages",
                                   "GodGrace.php?do=GodGraceCamps",
                                   "collectCard.php?do=CollectInfo",
                                   "collectCard.php?do=GetActInfo",
                                   "seasonmapstage.php?do=PointAward",
                                   "kanban.php?do=Default",
                                   "friend.php?do=GetFriends"};
  Session::End();
  server.TakeRequests();
  for (const char* operation : kKept) {
    ExpectLogged("transfer closed");
    server.Next(sample::Fault::HangUp, operation);
    server.Next(sample::Fault::Refusal, operation);
  }
  // Each operation has one hang-up and one refusal queued, so the third try is the first to
  // succeed. A count of 3 after ten seconds also shows that the client stops asking once it has
  // its answer.
  EnterHub();
  StepFor(10);
  for (const char* operation : kKept) EXPECT_EQ(Asked(operation), 3) << operation;
}

TEST_F(Unasked, TheServicesAreAskedOnlyWhileTheHubIsOnTop) {
  constexpr const char* kXeno = "/xeno/api/getXenofront";
  UISystem::CreateWindow("GUI/Gallery/CardShelf");
  StepFor(0.5);
  const int before = Asked(kXeno);
  // New coins make the hub draw itself again, which must not send requests while another window
  // covers it.
  UserData::Info()->SetCoins(7);
  StepFor(0.5);
  EXPECT_EQ(Asked(kXeno), before);
  UISystem::BacktoRoot();
  StepUntil([&] { return Asked(kXeno) == before + 1; });
}

TEST_F(Unasked, TheSignInTellsOnceWhyItFails) {
  // A root other than the hub keeps the hub's own requests out of the recording.
  UISystem::CreateRootWindow("GUI/Gallery/CardShelf", {0, 0, 0, 0});
  const auto signIn = [] {
    Session::End();
    const auto login = GameServer::Login();
    StepUntil([&] { return !login.running(); });
    // Without a login there is no player to load, so the run ends here, with at most the one box
    // about the failure.
    if (!login.result()) return;
    const auto loaded = UpdateMessagebox::LoadPlayer();
    StepUntil([&] { return !loaded.running(); });
    StepFor(0.5);
  };
  RefuseEach(signIn, 1);
}

}  // namespace
