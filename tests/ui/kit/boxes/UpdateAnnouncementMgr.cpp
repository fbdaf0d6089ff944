/*
 * Asks a sample server for announcements and reads them from the box that appears, if one does.
 * The manager keeps its answers and its first-entry mark in static members, so Restart resets them
 * around each test and also plays a new start of the program within one.
 */
#include "ui/kit/boxes/UpdateAnnouncementMgr.h"

#include "net/NetTest.h"
#include "ui/kit/boxes/CommonRole.h"

namespace {

using Manager = UpdateAnnouncementMgr;

class Announcement : public NetTest {
 protected:
  Announcement() {
    client.m_strUpdateLogURL = server.address() + "nbapi.php?do=GetUpdateLog";
    Restart();
  }
  ~Announcement() override { Restart(); }
  static void Restart() {
    Manager::m_RemoteServerContents = Manager::m_LocalServerContents = {};
    Manager::m_isFirstMainUIEnter = true;
  }
  // Closes the box and gives its text; empty when none was shown.
  static std::string Read(const Task<>& request) {
    Wait(request);
    auto* box = UISystem::FindMessageBox<CommonRole>();
    if (!box) return {};
    // Copied before the box is closed, as the box may be gone after the step.
    std::string text = box->m_labRule->text;
    box->CloseSelf();
    StepFor(0.2);
    return text;
  }
};

TEST_F(Announcement, EachIsShownOnceByItself) {
  std::string text = Read(Manager::RequerUpdateTips(true));
  EXPECT_TRUE(text.starts_with("2024-03-01\n\nThe ferry")) << text;
  EXPECT_FALSE(Manager::m_isFirstMainUIEnter);
  Restart();
  // The restart has emptied the static members, yet nothing appears: that this announcement was
  // shown is remembered elsewhere. Passing false, as below, shows it regardless.
  EXPECT_EQ(Read(Manager::RequerUpdateTips(true)), "");
  EXPECT_EQ(Read(Manager::RequerUpdateTips(false)), text);
  // One request before the restart and one after; the third call is served from what the second
  // has fetched.
  EXPECT_EQ(server.Requests("nbapi.php?do=GetUpdateLog").size(), 2u);
}

TEST_F(Announcement, AFailureIsAskedForAgain) {
  server.Next(sample::Fault::Failure3);
  EXPECT_EQ(Read(Manager::RequerUpdateTips(false)), "");
  // The failed answer was not kept, otherwise this call would find nothing again.
  EXPECT_NE(Read(Manager::RequerUpdateTips(false)), "");
}

TEST_F(Announcement, NoNewsIsSaidSo) {
  server.SetAnswer("nbapi.php?do=GetUpdateLog", R"({"data": {"ShowStatus": "0", "LogInfo": {"Date": "1"}}})");
  EXPECT_EQ(Read(Manager::RequerUpdateTips(true)), "There is no news today.");
  EXPECT_EQ(Read(Manager::RequerUpdateTips(true)), "");
  server.SetAnswer("updateLog.php?do=GetLogInfo",
                   R"({"data": {"LogInfo": {"Date": "May", "Content": "none"}}})");
  // The date stands alone, since a content of "none" is not printed.
  EXPECT_EQ(Read(Manager::RequestLocalServerUpTips(false)), "This server: May\n\n");
}

}  // namespace
