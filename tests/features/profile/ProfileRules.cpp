/*
 * Checks the rules behind the profile, the gift codes, the name change, the showcase and the
 * account binding by calling the handlers of the windows directly, without a walk through the hub.
 * ProfileTest loads the player and his cards before a test and clears them after it, because
 * UserData is shared. A test plants an answer or a fault, opens the window, calls its handler and
 * then compares the texts, UserData and the requests that reached the sample server. Where several
 * cases run in one test, the window is closed after each, so that the next one opens afresh.
 */
#include "account/PassportServer.h"
#include "account/UserPassportData.h"
#include "account/binding/UserBindingEmailBox.h"
#include "account/binding/UserBindingIDBox.h"
#include "account/binding/UserBindingPhoneBox.h"
#include "account/profile/GiftCodeInputBox.h"
#include "core/LanguageSystem.h"
#include "data/player/UserCards.h"
#include "data/player/UserData.h"
#include "data/player/UserInfo.h"
#include "features/profile/ChangeNickNameInterface.h"
#include "features/profile/DisplayCardsSet.h"
#include "features/profile/HeadersInterface.h"
#include "features/profile/MenuSystemSetting.h"
#include "features/profile/NewMenuSetInterface.h"
#include "features/profile/Offers.h"
#include "net/NetTest.h"
#include "platform/files/Preferences.h"
#include "ui/kit/rewards/BonusShow.h"

namespace {

class ProfileTest : public NetTest {
 protected:
  // The root window is made before any other window is opened, and both requests are waited for,
  // so a test can read UserData::Info() from its first line.
  ProfileTest() {
    PP::PassportServer::Init();
    UISystem::CreateRootWindow("GUI/Gallery/CardShelf", {});
    Wait(UserData::RequestUserInfo());
    Wait(UserData::RequestUserCards());
  }
  ~ProfileTest() override { UserData::Clear(); }

  static void Settle() {
    EXPECT_TRUE(StepUntil([] { return !UISystem::inLoading(); }));
    StepFor(0.2);
  }
  // Puts the payload under "data". An answer with fields beside "data", such as an errorcode, has
  // to be planted with SetAnswer itself.
  void Answer(const char* operation, const Json& data) {
    server.SetAnswer(operation, Json::Object({{"data", data}}).dump());
  }
  // The reference holds only as long as the window does, so it must not be used after the window
  // is closed or destroyed.
  static PlayerInfo& Open() {
    PlayerInfo::ShowMyself();
    Settle();
    return *UISystem::FindWindow<PlayerInfo>();
  }
  static std::string Text(std::string_view id) { return seams::FillByKey(std::string(id)); }
};

// An empty id and the id 1001 open nothing. For 1004 the request fails: the window stays up under
// the message and goes when the message is closed, as it has no player to show.
TEST_F(ProfileTest, OpensOnlyForOthers) {
  PlayerInfo::ShowOther("", true);
  PlayerInfo::ShowOther("1001", true);
  EXPECT_FALSE(UISystem::FindWindow<PlayerInfo>());
  server.Next(sample::Fault::Failure4, "peruser.php?do=GetUserInfo");
  PlayerInfo::ShowOther("1004", false);
  EXPECT_TRUE(UISystem::FindWindow<PlayerInfo>());
  CloseBox();
  EXPECT_FALSE(UISystem::FindWindow<PlayerInfo>()) << "there is nothing to show";
}

TEST_F(ProfileTest, TellsHowFarAPlayerHasComeAndWhenHeWasHere) {
  struct Case {
    int layer;
    const char *floor, *login, *since;
  };
  // It is the 5th of March 2024, 17:04:09.
  for (const Case& it : {Case{120, "120", "2024-02-04 23:59:59", "Last seen more than a month ago"},
                         Case{1, "2", "2024-02-29 23:59:59", "Last seen 4 d ago"}, Case{1, "2", "never", ""},
                         Case{119, "120", "2024-03-04 16:04:09", "Last seen 1 d ago"},
                         Case{0, "1", "2024-03-05 15:04:10", "Last seen 1 h ago"},
                         Case{7, "8", "2024-03-05 17:03:10", "Here right now"}}) {
    Answer("peruser.php?do=GetUserInfo",
           Json::Object({{"DungeonLayer", it.layer}, {"LastLoginDate", it.login}}));
    PlayerInfo& window = Open();
    EXPECT_EQ(*window.m_strlabDungeonLv->text, it.floor);
    EXPECT_EQ(window.m_labLastLoginDate->text(), it.since);
    window.OnClickClose();
    StepFor(1);
  }
}

TEST_F(ProfileTest, AGiftCodeBringsWhatItSays) {
  PlayerInfo& window = Open();
  // The answer is planted before the box opens, so it is in place when OnSureButton sends the
  // code. Settle then waits until the reply has been dealt with.
  const auto redeem = [&](const char* answer) {
    server.SetAnswer("activityCode.php?do=GetActiveCodeReward", answer);
    window.OnClickInter();
    StepUntil([] { return UISystem::FindMessageBox<GiftCodeInputBox>(); });
    StepFor(0.2);
    auto* box = UISystem::FindMessageBox<GiftCodeInputBox>();
    box->m_inputCode->text = "LANTERN";
    box->OnSureButton();
    Settle();
  };
  redeem(R"({"errorcode": 32})");
  EXPECT_EQ(CloseBox(), Text("gsCodeError6"));
  const auto before = UserData::Info()->DragonGlass();
  // Two of card 2 and the glass make three entries, so the Cash of 0 must not bring one of its
  // own.
  redeem(
      R"({"errorcode": 0, "Cash": "0", "data": {"DragonGlass": "5", "Cards": [{"CardId": "2", "Amount": 2}]}})");
  EXPECT_EQ(UserData::Info()->DragonGlass(), before + 5);
  EXPECT_EQ(BonusShow::m_queueMsg.size(), 3) << "two cards and the glass";
  // The queue is static, so entries left in it would be counted in the next check. Clicking the
  // front one until nothing shows empties it.
  const auto closeAll = [] {
    while (BonusShow::isShowing) {
      BonusShow::m_queueMsg.front()->OnClick();
      StepFor(0.5);
    }
  };
  closeAll();
  const int energy = UserData::Info()->Energy();
  // Here the rewards stand beside the errorcode and not under "data", and both shapes have to be
  // read. The huge amount must not become as many entries: the queue stops at 99.
  redeem(R"({"errorcode": 0, "Energy": "7", "Cards": [{"CardId": "2", "Amount": 9223372036854775807}]})");
  EXPECT_EQ(UserData::Info()->Energy(), energy + 7);
  EXPECT_EQ(BonusShow::m_queueMsg.size(), 99u);
  closeAll();
}

TEST_F(ProfileTest, ChangesAreBookedThoughTheWindowHasGone) {
  PlayerInfo& window = Open();
  window.OnClickChangeNickName();
  Settle();
  auto& panel = *window.object().GetBelow<ChangeNickNameInterface>();
  panel.m_input->text = "Osk";
  panel.OnClickSure();
  // OnClickSure has only put the question, and the request goes out when CloseBox agrees to it, so
  // the fault is still in time here. The answer is then held until Release, long after the window
  // is destroyed, and the old name must stand until it comes.
  server.Next(sample::Fault::Late, "user.php?do=ChangeNick");
  CloseBox();
  UISystem::DestroyWindow(&window);
  StepFor(0.1);
  EXPECT_EQ(UserData::Info()->NickName(), "Ada Wick");
  server.Release();
  EXPECT_TRUE(StepUntil([] { return UserData::Info()->NickName() == "Osk"; }));

  auto heads = Wait(UISystem::OpenBox<HeadersInterface>());
  Settle();
  heads->OnSelectHeader("12");
  // The box is destroyed right after the choice, so booking the new picture cannot depend on the
  // box being there.
  UISystem::DestroyMessageBox(heads.get());
  EXPECT_TRUE(StepUntil([] { return UserData::Info()->Avatar() == "12"; }));
}

TEST_F(ProfileTest, ANewNameHasItsPriceAndItsLimits) {
  struct Case {
    const char *changed, *tried;
    bool can;
  };
  for (const Case& it :
       {Case{"0", "0", true}, Case{"1", "0", false}, Case{"0", "3", false}, Case{"0", "4", true}}) {
    // The answer allows one change a day, so the case with one change already made has to hide the
    // button.
    Answer("user.php?do=GetChangeNickCash", Json::Object({{"Cash", "250"},
                                                          {"ChangeSuccessByDay", it.changed},
                                                          {"TryChangeByDay", it.tried},
                                                          {"MaxSuccessTimes", "1"},
                                                          {"MaxTryTimes", "5"}}));
    PlayerInfo& window = Open();
    window.OnClickChangeNickName();
    Settle();
    auto& panel = *window.object().GetBelow<ChangeNickNameInterface>();
    EXPECT_EQ(panel.m_AvailableButton->shown(), it.can) << it.changed << " " << it.tried;
    // Blanks at the ends do not count. Two spaces are therefore no name, and " Osk " is sent as
    // "Osk". Where no change is allowed, OnClickSure must open no box at all, whatever is typed.
    panel.m_input->text = "  ";
    panel.OnClickSure();
    if (it.can) EXPECT_EQ(CloseBox(), "Type a name");
    EXPECT_FALSE(UISystem::TopMessageBox());
    panel.m_input->text = " Osk ";
    panel.OnClickSure();
    if (it.can) {
      // Read before CloseBox, which agrees to the price and lets the request go. Read later, the
      // sum could already be 250 lower.
      const auto cash = UserData::Info()->Cash();
      CloseBox();
      Settle();
      EXPECT_EQ(server.Requests("user.php?do=ChangeNick").back().fields["NickName"], "Osk");
      EXPECT_EQ(*window.m_labPlayerName->text, "Lv.32 Osk");
      EXPECT_EQ(UserData::Info()->Cash(), cash - 250);
      EXPECT_FALSE(window.object().GetBelow<ChangeNickNameInterface>());
    }
    // After a change the name panel has closed itself and one Escape leaves the profile. Otherwise
    // the first Escape goes to the panel and a second is needed, hence the check before each step.
    for (int step = 0; step < 2 && UISystem::FindWindow<PlayerInfo>(); ++step) {
      UISystem::TopWindow()->OnEscape();
      StepFor(1);
    }
    EXPECT_FALSE(UISystem::FindWindow<PlayerInfo>());
  }
}

TEST_F(ProfileTest, ANameThatIsNotWantedCostsOneTry) {
  // The word list is read from the preferences by init, so it has to be stored first. At the end
  // the key is deleted and init runs again, because LanguageSystem is shared and would go on
  // refusing the word in later tests.
  Preferences::SetText("WordData", R"(["gull"])");
  LanguageSystem::Instance().Sensitive().init(true);
  PlayerInfo& window = Open();
  window.OnClickChangeNickName();
  Settle();
  auto& panel = *window.object().GetBelow<ChangeNickNameInterface>();
  panel.m_input->text = "Sir gull";
  ExpectLogged("user.php");
  server.Next(sample::Fault::HangUp, "user.php?do=TryChangeNick");
  panel.OnClickSure();
  EXPECT_EQ(CloseBox(), Text("net.lost"));
  // The message about the connection comes first and the one about the name after it. The player
  // gets the second even though the answer with his tries was lost.
  EXPECT_EQ(CloseBox(), "This name cannot be used. Tries left today: 2");
  // Ten more seconds show that the lost request is not repeated, as a second one could cost
  // another try.
  StepFor(10);
  EXPECT_EQ(server.Requests("user.php?do=TryChangeNick").size(), 1u);
  EXPECT_TRUE(server.Requests("user.php?do=ChangeNick").empty());
  EXPECT_FALSE(window.object().GetBelow<ChangeNickNameInterface>());
  Preferences::Delete("WordData");
  LanguageSystem::Instance().Sensitive().init(true);
}

TEST_F(ProfileTest, TheShowcaseIsSentWhenItHasChanged) {
  PlayerInfo& window = Open();
  const auto edit = [&](auto change) {
    // Box 5 holds a card the player has, 6 is empty, 7 is locked, 8 holds a card he does not have
    // and 9 is open without a list of cards.
    UISystem::CreateWindow<DisplayCardsSet>(DisplayCardsSet::kPath)->Init(Json::Parse(R"([
      {"Id": "5", "Status": "1", "Cards": [{"UserCardId": "50001"}]}, {"Id": "6", "Status": "1", "Cards": []},
      {"Id": "7", "Status": "0"}, {"Id": "8", "Status": "1", "Cards": [{"UserCardId": "sold"}]}, {"Id": "9", "Status": "1"}])"));
    Settle();
    auto& editor = *UISystem::FindWindow<DisplayCardsSet>();
    change(editor);
    editor.OnClickSave();
    Settle();
    StepFor(1);
    EXPECT_TRUE(window.isAtop);
  };
  // Saving without a change must send nothing, even though box 8 names a card that is gone.
  edit([](DisplayCardsSet&) {});
  EXPECT_TRUE(server.Requests("peruser.php?do=SelectCard").empty());
  edit([](DisplayCardsSet& editor) {
    editor.OnGUIClickCardEquip("50002", true);
    editor.OnGUIUnEquipCard("50001");
  });
  // Card 50002 went to box 6, the first free one, and 50001 left box 5, which is sent as 0. Box 8
  // is sent as 0 too, since its card is gone. The locked box 7 and the untouched box 9 are left
  // out.
  EXPECT_EQ(server.Requests("peruser.php?do=SelectCard").back().fields["Id_Str"], "5_0|6_50002|8_0");
}

// What is bound first is needed for what comes after it.
TEST_F(ProfileTest, TheAccountIsBoundInItsOrder) {
  struct Case {
    const char *language, *phone;
    bool card, email;
    std::string_view box;  // that the e-mail button opens; none when nothing is left to bind
  };
  // In Chinese the phone comes first, then the identity card, then the e-mail, and the button
  // opens the first that is lacking. In English nothing is asked for, though no phone or e-mail is
  // bound.
  for (const Case& it : {Case{"chs", "", false, false, UserBindingPhoneBox::kPath},
                         Case{"chs", "13800138000", false, false, UserBindingIDBox::kPath},
                         Case{"chs", "13800138000", true, false, UserBindingEmailBox::kPath},
                         Case{"chs", "13800138000", true, true, ""}, Case{"en", "", false, false, ""}}) {
    client.m_strLanguage = it.language;
    // The passport is taken afresh from the server in each round, so no case inherits the fields
    // of the one before.
    Json passport = Json::Parse(server.Passport());
    passport.set("telephone", it.phone);
    passport.set("uEmailState", it.email ? "1" : "0");
    UserPassportData::writePassPort(passport.dump());
    UserPassportData::SetIDCardBound(it.card);
    UserPassportData::SetAbnormalIDCard(false);
    UIWindow& window = *UISystem::CreateWindow(NewMenuSetInterface::kPath);
    StepFor(0.5);
    auto& page = *window.object().GetBelow<MenuSystemSetting>();
    EXPECT_EQ(page.m_pobjBindparent->shown(), !it.box.empty()) << it.language << it.phone;
    if (!it.box.empty()) {
      page.OnClickBindEmailRing();
      ASSERT_TRUE(StepUntil([] { return UISystem::TopMessageBox(); }));
      EXPECT_EQ(UISystem::TopMessageBox()->object().name(), UISystem::NameOf(it.box));
      UISystem::TopMessageBox()->Cancel();
      StepFor(0.5);
    }
    window.OnEscape();
    StepFor(1);
  }
}

}  // namespace
