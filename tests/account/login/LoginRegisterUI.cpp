#include "account/login/LoginRegisterUI.h"

#include "net/NetTest.h"
#include "platform/drawing/Pictures.h"
#include "platform/files/Assets.h"
#include "platform/files/PackageCache.h"

namespace {

using sample::Fault;

// The sign-in with a saved passport, without its pictures.
class SignInTest : public NetTest {
 protected:
  SignInTest() {
    for (std::string path : Assets::List("Imgs/Scenery", ".svg")) {
      pictures_.push_back(Pictures::Load(path.erase(path.rfind('.'))));
    }
    Log::Listen([this](Log::Level level, std::string_view text) {
      log.append(text) += '\n';
      constexpr std::string_view kExpected[] = {"收到来自", "without JSON", "no data", "Error: "};
      if (level == Log::Level::Info) return;
      EXPECT_TRUE(std::ranges::any_of(kExpected, [&](auto part) { return text.find(part) != text.npos; }))
          << text;
    });
  }

  static LoginRegisterUI* Window() { return dynamic_cast<LoginRegisterUI*>(UISystem::TopWindow()); }
  static bool Entered() { return Window() && Window()->effect_entergame->playing(); }
  static bool WaitsForTouch() { return Window() && Window()->isTopLayer() && Window()->label_hint->shown(); }

  // Starts anew, with nothing kept from the last time, and closes whatever box comes until the player is in
  // the game or may try again.
  bool SignIn() {
    client.Logout();
    client.SetCachedHttpVersion(-1);
    PackageCache::Clear();
    UserPassportData::writePassPort(server.Passport());
    UserPassportData::writeLocalType(3);
    bool arrived = false;
    for (int step = 1; !arrived && step < 5000; ++step) {
      Step(step % 200 ? 0.3 : 121);  // in the end no answer is waited for any longer
      UIMessageBox* box = UISystem::TopMessageBox();
      if (dynamic_cast<AlphaBox*>(box)) box->Confirm();
      if (dynamic_cast<AgreeCancelRechargeBox*>(box)) box->Cancel();  // no energy is bought now
      arrived = Entered() || WaitsForTouch();
    }
    server.Release();
    return arrived;
  }

 private:
  std::vector<std::shared_ptr<const Picture>> pictures_;  // in use all the time, so that they are drawn once
};

class SignInFaults : public SignInTest, public testing::WithParamInterface<Fault> {};

// Each answer on the way fails once.
TEST_P(SignInFaults, EndWherePlayersCanAct) {
  // A download may take as long as it likes while it comes; this one is needed only the first time.
  if (GetParam() != Fault::Late) server.Next(GetParam(), "/content/android/poster_spring_1.patch9");
  EXPECT_TRUE(SignIn());
  const std::size_t before = server.Requests().size();
  ASSERT_TRUE(SignIn());
  ASSERT_TRUE(Entered());

  std::vector<sample::Request> road = server.Requests();
  road.erase(road.begin(), road.begin() + static_cast<std::ptrdiff_t>(before));
  const bool mends = GetParam() != Fault::Late && GetParam() != Fault::Failure2;  // which is a logout
  bool signedIn = false;
  for (const sample::Request& request : road) {
    SCOPED_TRACE(request.operation);
    if (GetParam() == Fault::Late && request.operation.starts_with('/')) continue;
    server.Next(GetParam(), request.operation);
    EXPECT_TRUE(SignIn());
    if (signedIn && mends) EXPECT_TRUE(Entered()) << "what only looks is asked again";
    signedIn |= request.operation == "login.php?do=PassportLogin";
  }
  EXPECT_TRUE(SignIn());
  EXPECT_TRUE(Entered()) << "afterwards all is well again";
}

TEST_F(SignInTest, TheWindowIsReadyAgainForWhoDoesNotNameAHero) {
  client.m_links = std::vector<std::string>{"-", "", "https://example.org/", "ftp://example.org"};
  server.SetAnswer("login.php?do=PassportLogin", R"({"data": {"Uid": "1001", "isSetNick": "1"}})");
  client.Logout();
  LoginRegisterUI& window = *Window();
  UserPassportData::writePassPort(server.Passport());
  UserPassportData::writeLocalType(3);
  std::string links;
  for (auto& link : window.m_links) links += link->shown() ? 'x' : '-';
  EXPECT_EQ(links, "--x--");

  ASSERT_TRUE(StepUntil([] { return UISystem::InWindow("SetNickUI"); }));
  StepFor(1);
  UISystem::TopWindow()->OnEscape();
  StepFor(1);
  EXPECT_TRUE(WaitsForTouch());
  window.OnClick();
  EXPECT_TRUE(UISystem::InWindow("LoginMainMessagebox"));
  EXPECT_TRUE(StepUntil([] { return !UISystem::inLoading(); }));
}

TEST_F(SignInTest, AGameServerOutOfReachIsToldOnce) {
  client.Logout();
  UserPassportData::writePassPort(server.Passport());
  UserPassportData::writeLocalType(3);
  for (int i = 0; i < 4; ++i) server.Next(Fault::HangUp, "login.php?do=cdnurl");
  ASSERT_TRUE(StepUntil([] { return dynamic_cast<AlphaBox*>(UISystem::TopMessageBox()); }));
  EXPECT_EQ(CloseBox(), seams::FillByKey("http_io"));
  StepFor(1);
  EXPECT_FALSE(UISystem::TopMessageBox());
}

INSTANTIATE_TEST_SUITE_P(All, SignInFaults,
                         testing::Values(Fault::Late, Fault::Twice, Fault::Garbage, Fault::Status500,
                                         Fault::HangUp, Fault::Failure1, Fault::Failure2, Fault::Failure3,
                                         Fault::Failure4));

}  // namespace
