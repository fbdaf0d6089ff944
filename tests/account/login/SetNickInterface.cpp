/*
 * Opens the window in which a hero is named above a small window that counts what it is told, and
 * checks which count each outcome raises. Every test begins with Open, which sets the language
 * first, because with "chs" names are drawn and with "en" they are typed. What was really sent is
 * read from the requests the test server has received.
 */
#include "account/login/SetNickInterface.h"

#include <regex>
#include <set>

#include "core/LanguageSystem.h"
#include "net/NetTest.h"
#include "platform/files/Preferences.h"

namespace {

// The window below, which is told when the hero has a name.
struct HeroTaker : UIWindow {
  void OnLoad(Navigation&) override {}
  void OnSetNicknameFinished() { ++told; }
  void LoadAnew() { ++askedAnew; }
  CALLS(HeroTaker, OnSetNicknameFinished, LoadAnew)
  int told = 0, askedAnew = 0;
};

// The window that listens is created before the one under test, so that it lies on top again once
// that one closes. Until Open has run, below refers to nothing.
struct SetNickTest : NetTest {
  SetNickInterface& Open(const char* language) {
    client.m_strLanguage = language;
    LanguageSystem::Instance().Init();
    client.UserInfo_UID = "1001";
    below = &Object::Create("below", UISystem::uiCamera()).Add<HeroTaker>();
    UISystem::Init();
    auto& window = *UISystem::CreateWindow<SetNickInterface>(SetNickInterface::kPath);
    StepFor(1);
    return window;
  }
  Ref<HeroTaker> below;
  std::size_t Sent() const { return server.Requests("user.php?do=EditNickName").size(); }
};

TEST_F(SetNickTest, ChineseNamesAreDrawn) {
  SetNickInterface& window = Open("chs");
  std::set<std::string> men, women, numbers;
  // The first group takes no hyphen, so a minus sign goes to the number: "Ada-12" gives "Ada" and
  // "-12".
  const std::regex parts("([^-0-9]+)(-?[0-9]+)");
  for (int i = 0; i < 60; ++i) {
    i % 2 ? window.OnClickWoman() : window.OnClickMan();
    std::smatch found;
    const std::string name = *window.m_objName->text;
    ASSERT_TRUE(std::regex_match(name, found, parts)) << name;
    (i % 2 ? women : men).insert(found[1]);
    numbers.insert(found[2]);
  }
  EXPECT_EQ(numbers.size(), 1) << "it is the player's own";
  EXPECT_GT(men.size(), 5);
  for (const std::string& name : women) EXPECT_FALSE(men.contains(name)) << name;
  // The last round, 59, is odd, so the woman is still chosen.
  EXPECT_EQ(*window.m_objIconSex->text, "昵称[女]");
  window.m_objName->Focus();
  EXPECT_FALSE(window.m_objName->focused());
}

TEST_F(SetNickTest, OthersWriteTheirs) {
  SetNickInterface& window = Open("en");
  window.m_objName->text = "  ";
  Wait(window.OnClickStart());
  EXPECT_EQ(Sent(), 0);
  EXPECT_EQ(CloseBox(), "Type a name");

  window.m_objName->text = " Ada ";
  window.OnClickWoman();
  // With a typed name, choosing the sex draws no new one.
  EXPECT_EQ(*window.m_objName->text, " Ada ");
  server.Next(sample::Fault::Failure3, "user.php?do=EditNickName");
  Wait(window.OnClickStart());
  // After a failed answer the field is emptied, but the window stays for another try.
  EXPECT_EQ(*window.m_objName->text, "");
  EXPECT_TRUE(window.isTopWindow());
  CloseBox();

  window.OnClickRandom();
  EXPECT_NE(*window.m_objName->text, "");
  Wait(window.OnClickStart());
  // The blank name never left the client, so these are the failed " Ada " and the drawn name.
  EXPECT_EQ(Sent(), 2);
  EXPECT_EQ(server.Requests("user.php?do=EditNickName")[0].fields["NickName"], " Ada ");
  EXPECT_EQ(Preferences::Text("loginedGame"), "true");
  EXPECT_EQ(below->told, 1);
  EXPECT_TRUE(below->isTopWindow());
}

TEST_F(SetNickTest, ALostAnswerLeadsBackToTheSignInWhichKnows) {
  SetNickInterface& window = Open("en");
  window.m_objName->text = "Ada";
  ExpectLogged("transfer closed");
  server.Next(sample::Fault::HangUp, "user.php?do=EditNickName");
  window.OnClickStart();
  CloseBox();
  StepFor(1);
  EXPECT_TRUE(below->isTopWindow());
  // After a hang-up nobody can tell whether the name arrived, so the window below loads anew
  // instead of being told of success.
  EXPECT_EQ(below->told, 0);
  EXPECT_EQ(below->askedAnew, 1);
}

}  // namespace
