/*
 * Logs in through the developers' window and follows where it leads: into the hub, to the naming
 * of a hero, or back to the window after a failure. Open fills in the server, name and password,
 * and the tests press the login button by calling its handler.
 */
#include "features/gm/DevLoginUI.h"

#include "account/LoginTest.h"

namespace {

class DevLogin : public LoginTest {
 protected:
  DevLoginUI& Open() {
    auto& window = *UISystem::CreateWindow<DevLoginUI>(DevLoginUI::kPath);
    // The blanks around the address are deliberate: login has to work in spite of them.
    window.gsUrl = " " + server.address() + "  ";
    StepFor(0.3);
    window.userName->text = "dev";
    window.password->text = "hidden-word";
    return window;
  }
};

TEST_F(DevLogin, LeadsIntoTheGame) {
  English();
  UserPassportData::writePassPort(server.Passport());  // the hub finds its chat there
  DevLoginUI& window = Open();
  // Both failures must be used up by the first press, since the second press has to get through to
  // the hub.
  for (int tries = 0; tries < 2; ++tries) server.Next(sample::Fault::Failure3, "aacrole.php?do=getUrl");
  window.OnClickLogin();
  ASSERT_TRUE(StepUntil([] { return UISystem::FindMessageBox<AlphaBox>(); }));
  while (UISystem::TopMessageBox()) CloseBox();
  EXPECT_TRUE(UISystem::InWindow("DevLoginUI"));

  window.OnClickLogin();
  EXPECT_TRUE(StepUntil([] { return UISystem::IsRootWindow("GUI/MainInterface/MainInterface"); }));
  EXPECT_EQ(server.Requests("login.php?do=Login").back().fields["UserName"], "dev");
  EXPECT_EQ(log.find("hidden-word"), log.npos);
  client.Logout();
  LeaveLogin();
}

TEST_F(DevLogin, ANewPlayerNamesTheHeroFirst) {
  English();
  server.SetAnswer("login.php?do=Login", R"({"data": {"isSetNick": "1", "Uid": "1002"}})");
  Wait(Open().OnClickLogin());
  EXPECT_TRUE(UISystem::InWindow("SetNickUI"));
  EXPECT_EQ(client.UserInfo_UID, "1002");
  // Without a hero's name there is no profile to ask for yet.
  EXPECT_EQ(server.Requests("user.php?do=GetUserinfo").size(), 0u);
}

TEST_F(DevLogin, ConsolesKnowTheDeveloper) {
  client.bConsole = true;
  DevLoginUI& window = *UISystem::CreateWindow<DevLoginUI>(DevLoginUI::kPath);
  window.consoleUserName = "dev";
  Navigation navigation;
  // The name is read while loading, so OnLoad is called by hand after it has been set.
  window.OnLoad(navigation);
  EXPECT_EQ(*window.userName->text, "dev");
}

}  // namespace
