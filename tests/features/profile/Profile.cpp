/*
 * Plays through the settings and the profile windows as a player does, with taps, drags, typed
 * text and Escape, and checks what is shown and what the client has booked. ProfileTour signs in
 * as a guest to reach the hub, while the Chinese test loads its player by hand. Answers and faults
 * are planted on the sample server ahead of the step that asks for them, since a later one would
 * miss its request. Settle stands between steps so that the next tap does not meet a window that
 * is still loading.
 */
#include "Tour.h"
#include "account/PassportServer.h"
#include "account/UserPassportData.h"
#include "core/AudioSystem.h"
#include "core/GameClient.h"
#include "core/LanguageSystem.h"
#include "data/player/UserData.h"
#include "data/player/UserInfo.h"
#include "data/player/UserSettings.h"
#include "features/hub/Offers.h"
#include "features/profile/Menu_SetInterface.h"
#include "features/profile/Offers.h"
#include "net/GameServer.h"
#include "platform/files/Preferences.h"
#include "platform/scene/Input.h"
#include "platform/system/Device.h"
#include "ui/framework/UISystem.h"

namespace {

class ProfileTour : public StartTour {
 protected:
  // Signs in as a guest and leaves the hub free of the news, which opens over it and would be in
  // the way of the taps that follow.
  static void EnterHub() {
    Tap("Touch to set sail");
    Tap("guest");
    Tap("enter");
    Read("What is new");
    Input::Key("Escape");
    StepFor(1);
  }
  static void Settle() {
    // The fixed 0.6 starts after the loading has ended, so it is added to however long that took.
    EXPECT_TRUE(StepUntil([] { return !UISystem::inLoading(); }));
    StepFor(0.6);
  }
};

// A player turns the music down and looks around in the settings.
TEST_F(ProfileTour, Settings) {
  EnterHub();
  Tap("m_pobjMenuButton");
  StepFor(0.5);
  Tap("settings");
  Settle();
  // The drag goes 220 to the left. A bound is checked and not an exact volume, so the test bears
  // small shifts of the slider.
  Drag({320, 180}, {-220, 0});
  EXPECT_LT(AudioSystem::BGMVolume(), 0.6f);
  Tap("m_pobjAutoBattleOn");
  Shoot("settings");
  Tap("records");
  Read("lighthouse");
  Settle();
  Shoot("settings-records");
  Tap("lighthouse");
  StepFor(0.3);
  Shoot("settings-record");
  for (int step = 0; step < 2; ++step) {  // to the list, and out
    Input::Key("Escape");
    Settle();
  }
  Tap("help");
  ExpectTop("Menu_Help");
  Back();
  Tap("Privacy");
  Settle();
  Shoot("settings-privacy");
  Input::Key("Escape");
  for (const char* tab : {"tabCity", "tabGirl", "tabSystem"}) {
    Tap(tab);
    Settle();
    Shoot(fmt::format("settings-{}", tab));
  }
  // The two planted keys must fare differently. Clearing the cache drops ShopData_All and the
  // stored passports, but iap_order_77 has to keep its text, or the record of an order would be
  // lost with the cache.
  Preferences::SetText("iap_order_77", "paid");
  Preferences::SetText("ShopData_All", "goods");
  Tap("clearCache");
  Read("signs you out");
  StepFor(0.3);
  Shoot("settings-clear");
  Tap("sure");
  Read("Touch to set sail");
  EXPECT_TRUE(UserPassportData::getPassportArray().empty());
  EXPECT_FALSE(Preferences::Has("ShopData_All"));
  EXPECT_EQ(Preferences::Text("iap_order_77"), "paid");
}

TEST_F(ProfileTour, ShortSettings) {
  EnterHub();
  // From 0.3 the first tap on the switch has to bring 0 and the second 1, so it goes between
  // silent and full and does not return to the volume from before.
  AudioSystem::SetBGMVolume(0.3f);
  auto& window = *UISystem::CreateWindow<Menu_SetInterface>(Menu_SetInterface::kPath);
  Settle();
  Shoot("settings-short");
  EXPECT_FALSE(Seen("m_pobjBGBind")) << "this build has no Facebook";
  for (const float volume : {0.f, 1.f}) {
    Tap("m_pobjBGMOn");
    EXPECT_EQ(AudioSystem::BGMVolume(), volume);
  }
  const bool automatic = UserSettings::AutoBattle();
  Tap("m_pobjAutoBattleOn");
  EXPECT_NE(UserSettings::AutoBattle(), automatic);

  Tap("Companion");
  // The list is turned by a drag of 70 before the entry with index 1 is tapped. Name and ID come
  // from that same entry, so the check holds whoever stands there.
  Drag({0, 0}, {0, 70}, 1);
  StepFor(1);
  Tap(PosterGirlController::PostGirlInfo[1].Name);
  Settle();
  EXPECT_EQ(PosterGirlController::DefaultID(), PosterGirlController::PostGirlInfo[1].ID);
  Tap("Picture");
  Read("stands for you");
  Back();
  Tap("Name");
  Read("A new name");
  Back();
  EXPECT_TRUE(window.isAtop && !Seen("A new name"));
  Tap("clearCache");
  Tap("sure");
  Read("Touch to set sail");
}

TEST_F(ProfileTour, TheTitleIsKnownWhenTheAnswerWasLost) {
  EnterHub();
  Tap("avatar");
  Settle();
  Tap("Titles");
  StepFor(0.3);
  Tap("Soup Taster");
  ExpectLogged("transfer closed");
  // The connection drops while the title is being set, so the client cannot tell from the answer
  // whether the change was made. The player reads that the server cannot be reached, and still
  // UserData has to end up with the new title as the one worn.
  server.Next(sample::Fault::HangUp, "user.php?do=SetGlory");
  Tap("wear");
  Read("cannot be reached");
  Settle();
  const auto& titles = UserData::Appellation();
  // The member Default serves as the test here, so this finds the title that is worn. The
  // assertion below it keeps the end iterator from being read.
  const auto borne = std::ranges::find_if(titles, &AppellationInfo::Default);
  ASSERT_NE(borne, titles.end());
  EXPECT_EQ(borne->Name(), "Honorary Soup Taster");
}

TEST_F(ProfileTour, ShowsWhatWasWonSinceTheSignIn) {
  EnterHub();
  Tap("avatar");
  Settle();
  // Planted after the sign-in, so Champion can appear only if opening the titles asks the server
  // again.
  server.SetAnswer("user.php?do=GetGlory",
                   R"({"data": [{"GloryName": "Champion", "Glory": "c", "Hold": "1"}]})");
  Tap("Titles");
  Read("Champion");
  Back();
  FailNext("user.php?do=GetGlory");
  Tap("Titles");
  Read("Champion");  // what is known will do
  Back();
  Tap("achievements");
  ExpectTop("Menu_Achievement");
  Settle();
  // Three empty boxes fill the places 0 to 2, which puts the open one at index 3. Its lock can
  // vanish only if the profile is asked for again once the achievements close.
  server.SetAnswer("peruser.php?do=GetUserInfo",
                   R"({"data": {"Boxs": [{}, {}, {}, {"Id": "8", "Status": "1"}]}})");
  Back();
  Settle();
  EXPECT_FALSE(UISystem::FindWindow<PlayerInfo>()->m_cards[3]->m_objLock->shown());

  server.SetAnswer("friend.php?do=GetFriends", R"({"data": {"Friends": [{"Uid": "1020"}]}})");
  PlayerInfo::ShowOther("1020", true);
  Settle();
  EXPECT_TRUE(Seen("End the friendship"));
}

// A player changes all that others see of him.
TEST_F(ProfileTour, MyProfile) {
  constexpr const char* kTitles = "user.php?do=GetGlory";
  // The first request for the titles fails, so none are known when the player opens them. A second
  // failure must then be told to him, unlike in the test above, where a known list stands in.
  FailNext(kTitles);
  EnterHub();
  Tap("avatar");
  Read("Lv.32 Ada Wick");
  Settle();
  PlayerInfo& window = *UISystem::FindWindow<PlayerInfo>();
  Shoot("profile");

  Tap("Picture");
  Read("stands for you");
  Settle();
  Shoot("profile-heads");
  // A drag over no distance is a short press on whatever lies at that spot.
  Drag({-190, 129}, {}, 0.05);
  Settle();
  Input::Key("Escape");
  Settle();

  FailNext(kTitles);
  Tap("Titles");
  Read("cannot be reached");
  Back();
  Tap("Titles");
  StepFor(0.3);
  Tap("Soup Taster");
  Shoot("profile-titles");
  Tap("wear");
  Settle();
  EXPECT_EQ(*window.m_appellationtxt->text, "Honorary Soup Taster");

  Tap("m_objBtnChangeName");
  Settle();
  Tap("m_input");
  Input::Type("Ada of the Lamps");
  StepFor(0.2);
  Shoot("profile-name");
  Tap("Take this name");
  Read("Will you be called");
  StepFor(0.3);
  Tap("sure");
  Read("Lv.32 Ada of the Lamps");
  Settle();
  EXPECT_EQ(UserData::Info()->Cash(), 660);

  Tap("achievements");
  ExpectTop("Menu_Achievement");
  Back();
  Settle();

  Tap("Gift code");
  Read("Enter your gift code");
  Tap("m_inputCode");
  Input::Type("LANTERN");
  Tap("OK");
  Read("5");
  Settle();
  Shoot("profile-gift");
  Input::Key("Escape");
  Settle();

  Tap("editCards");
  Settle();
  Shoot("profile-cards");
  Tap("CardElement_0");
  Tap("star");
  Drag({0, 0}, {0, 70}, 1);
  StepFor(1);
  Tap("1 star");
  StepFor(1);
  Shoot("profile-cards-chosen");
  // The fault is set for GetUserInfo, which renews the profile, and not for the request that saves
  // the cards. After the refusal the profile must still be there and its editor must still open.
  FailNext("peruser.php?do=GetUserInfo");
  Tap("save");
  Read(kRefusal);
  Back();
  ExpectTop("PlayerInfo");
  Tap("editCards");
  ExpectTop("DisplayCardsSet");
  Settle();
  Back();
  Shoot("profile-changed");
  Tap("account");
  Read("Nobody else");
  Settle();
  Shoot("profile-account");
  Tap("exit");
  Read("Sign out");
  StepFor(0.3);
  Tap("sure");
  Read("Touch to set sail");
}

TEST_F(ProfileTour, AStrangeProfileShowsWhatFits) {
  EnterHub();
  // Both huge numbers are cut to 9007199254740992, which is 2 to the power of 53. The floor shown
  // is the layer plus one, so it ends in 993, and the 90 hard stars bring the sum to
  // 9007199254741082. The text in place of a card must not keep the profile from opening.
  server.SetAnswer("peruser.php?do=GetUserInfo", R"({"data": {"NickName": "Osk",
      "DungeonLayer": 9223372036854775807, "mapStar": "9223372036854775800", "mapHardStar": 90,
      "Boxs": [{"Cards": ["no card"]}]}})");
  PlayerInfo::ShowOther("1004", true);
  Read("Osk");
  const PlayerInfo& window = *UISystem::FindWindow<PlayerInfo>();
  EXPECT_EQ(*window.m_strlabDungeonLv->text, "9007199254740993");
  EXPECT_EQ(*window.m_labMapStars->text, "9007199254741082");
}

// Another player becomes a friend no more.
TEST_F(ProfileTour, OtherProfile) {
  EnterHub();
  PlayerInfo::ShowOther("1004", true);
  Read("Osk the Loud");
  Settle();
  Shoot("profile-other");
  Tap("Hear no more");
  Shoot("profile-other-muted");
  Tap("chat");
  Read("To Osk the Loud:");
  Back();
  PlayerInfo::ShowOther("1002", true);  // a name in the chat
  Read("Ben Saltlace");
  PlayerInfo::ShowOther("1004", true);
  Read("Osk the Loud");
  Settle();
  Tap("End the friendship");
  Read("End this friendship?");
  StepFor(0.3);
  Tap("sure");
  Settle();
  Tap("m_objBtnAddFriend");
  Read("has been sent");
  StepFor(0.3);
  Shoot("profile-other-stranger");
  Input::Key("Escape");
  StepFor(0.5);
  Tap("close");
  Settle();
  EXPECT_TRUE(UISystem::InWindow("GUI/MainInterface/MainInterface"));
}

}  // namespace

// A Chinese player looks at his profile and is asked to keep his account safe.
TEST_F(Tour, ProfileInChinese) {
  LanguageSystem::Instance().SetCurrentLanguage("chs");
  GameClient::Instance().m_strGameName = "MIRVANE-ANDROID-CHS";
  PP::PassportServer::Init();
  Json passport = Json::Parse(server.Passport());
  passport.set("uEmailState", "0");
  UserPassportData::writePassPort(passport.dump());
  // Steps until the task has ended, which does not say that it went well. As && stops at the first
  // failure, the user data is not asked for before the login is over.
  const auto done = [](auto task) { return StepUntil([&] { return !task.running(); }); };
  ASSERT_TRUE(done(GameServer::Login()) && done(UserData::RequestUserInfo()));
  ASSERT_TRUE(done(UserData::RequestAppellation()) && done(UserData::RequestUserCards()));
  PlayerInfo::ShowMyself();
  Read("战绩");
  StepFor(1);
  Shoot("profile-chinese");
  Tap("m_BtnUUID");
  Read("客服码已复制");
  EXPECT_EQ(Device::Clipboard(), "lantern-7f3a-0c51");
  Input::Key("Escape");
  StepFor(0.5);
  Tap("m_objBtnChangeName");
  StepFor(0.5);
  Shoot("profile-chinese-name");
  for (int step = 0; step < 2; ++step) {
    Input::Key("Escape");
    StepFor(1);
  }
  UISystem::CreateWindow("GUI/Menu_Set/NewSetPanel/NewMenuSet");
  StepFor(1);
  Shoot("settings-chinese");
  Tap("bindPhone");
  Read("绑定手机");
  // UserData is shared by the whole program, so this player would otherwise live on into the next
  // test.
  UserData::Clear();
}
