#include <climits>

#include "Tour.h"
#include "account/login/UpdateMessagebox.h"
#include "core/Session.h"
#include "features/hub/Offers.h"
#include "net/GameServer.h"
#include "sample/Request.h"
#include "ui/framework/UISystem.h"

namespace {

// Refuses one operation so many times.
class Refuser : public sample::Meddler {
 public:
  std::optional<sample::Fault> FaultFor(const sample::Request& request) override {
    if (request.operation != operation || left <= 0) return std::nullopt;
    --left;
    return sample::Fault::Refusal;
  }
  void Change(const sample::Request&, Json) override {}
  std::string operation;
  int left = 0;
};

// What the client asks by itself, at the sign-in and in the hub. The servers refuse each of it in turn, once
// and for good.
class Unasked : public HubTour {
 protected:
  void RefuseEach(const std::function<void()>& doing, int mostBoxes) {
    server.TakeRequests();
    doing();
    std::set<std::string> operations;
    for (const sample::Request& request : server.TakeRequests()) operations.insert(request.operation);
    EXPECT_GT(operations.size(), 10u);
    server.SetMeddler(&refuser_);
    for (const std::string& operation : operations) {
      for (const int times : {1, INT_MAX}) {
        SCOPED_TRACE(fmt::format("{} {}", operation, times));
        WaitForAnswers();
        refuser_.operation = operation;
        refuser_.left = times;
        doing();
        EXPECT_FALSE(UISystem::inLoading());
        int boxes = 0;
        UISystem::EachMessageBox([&](UIMessageBox&) { ++boxes; });
        EXPECT_LE(boxes, mostBoxes) << OnScreen();
        while (UISystem::TopMessageBox()) Back();
      }
    }
    WaitForAnswers();
    server.SetMeddler(nullptr);
  }

 private:
  Refuser refuser_;
};

TEST_F(Unasked, TheHubIsSilentAboutWhatItMisses) {
  const auto comeAndGo = [] {
    UISystem::CreateRootWindow(MainInterface::kPath, {0, 0, 0, 0});
    StepFor(1);
    UISystem::CreateWindow("GUI/Gallery/CardShelf");
    StepFor(0.5);
    UISystem::CreateRootWindow("GUI/Gallery/CardShelf", {0, 0, 0, 0});
    StepFor(0.5);
  };
  RefuseEach(comeAndGo, 0);
}

TEST_F(Unasked, TheSignInTellsOnceWhyItFails) {
  UISystem::CreateRootWindow("GUI/Gallery/CardShelf", {0, 0, 0, 0});
  const auto signIn = [this] {
    Session::End();
    server.TakeRequests();
    const auto login = GameServer::Login();
    StepUntil([&] { return !login.running(); });
    if (!login.result()) return;
    const auto loaded = UpdateMessagebox::LoadPlayer();
    StepUntil([&] { return !loaded.running(); });
    StepFor(0.5);
  };
  RefuseEach(signIn, 1);
}

}  // namespace
