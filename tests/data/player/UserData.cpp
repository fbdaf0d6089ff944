/*
 * Drives the player's data against the sample game: requests fill the parts of UserData, and an
 * Audience on a message box writes down which operations are told to windows. Many tests hold an
 * answer back with Fault::Late, change what the server says next and then call Release, to see
 * that an older answer does not overwrite newer data. Raising Deed::done plays an act of the
 * player in between. Others follow side effects of the profile, such as level-ups, login days and
 * timers, or check that signing out clears what belongs to one player.
 */
#include "data/player/UserData.h"

#include "account/login/UpdateMessagebox.h"
#include "core/LanguageSystem.h"
#include "core/Session.h"
#include "data/player/LegionList.h"
#include "data/player/Seams.h"
#include "data/player/Thief.h"
#include "data/player/UserCardAlbum.h"
#include "data/player/UserCardGroups.h"
#include "data/player/UserCards.h"
#include "data/player/UserEquips.h"
#include "data/player/UserFriends.h"
#include "data/player/UserInfo.h"
#include "data/player/UserLegion.h"
#include "data/player/UserRanks.h"
#include "data/player/UserRuneAlbum.h"
#include "data/player/UserRunes.h"
#include "data/player/UserStages.h"
#include "features/tutorial/Offers.h"
#include "net/Ask.h"
#include "net/Deed.h"
#include "net/NetTest.h"
#include "net/Seams.h"
#include "platform/files/Preferences.h"
#include "platform/system/Time.h"
#include "platform/values/Text.h"
#include "ui/kit/boxes/NoticeUI.h"
#include "ui/kit/cards/CardSkinManager.h"
#include "ui/kit/rewards/BonusShow.h"

// The player's things, with the sample game behind them.

namespace {

using sample::Fault;

// Defines a handler that notes its own name, followed by a blank on success and by an exclamation
// mark and a blank on failure. Tests compare the whole string, so order and number of calls matter
// too.
#define HEARS(Operation)                                \
  void Operation(const GameServer::Response& answer) {  \
    heard += answer ? #Operation " " : #Operation "! "; \
  }

class Audience : public Component {
 public:
  HEARS(OnGetUserInfo)
  HEARS(OnGetUserRanks)
  HEARS(OnGetThieves)
  HEARS(OnGetUserLegion)
  HEARS(OnGetLegionList)
  HEARS(OnGetUserCardGroup)
  HEARS(OnGetUserCards)
  HEARS(OnGetUserEquips)
  HEARS(OnGetUserRunes)
  HEARS(OnGetUserFriends)
  HEARS(OnRequestFriendList)
  HEARS(OnGetUserCardAlbum)
  HEARS(OnGetUserRuneAlbum)
  void OnUpdateUserInfo() { heard += "OnUpdateUserInfo "; }
  void CardJsonStreamParseFinished() { heard += "CardJsonStreamParseFinished "; }
  CALLS(Audience, OnGetUserInfo, OnGetUserRanks, OnGetThieves, OnGetUserLegion, OnGetLegionList,
        OnGetUserCardGroup, OnGetUserCards, OnGetUserEquips, OnGetUserRunes, OnGetUserFriends,
        OnRequestFriendList, OnGetUserCardAlbum, OnGetUserRuneAlbum, OnUpdateUserInfo,
        CardJsonStreamParseFinished)
  std::string heard;
};

class UserDataTest : public NetTest {
 protected:
  UserDataTest() {
    // The box is there to carry the Audience; its object must stay alive for window to stay valid.
    seams::PopBox("agree", {});
    EXPECT_TRUE(StepUntil([] { return UISystem::TopMessageBox(); }));
    window = &UISystem::TopMessageBox()->object().Add<Audience>();
  }
  // Empties the record, so each call tells what came since the last one.
  std::string Heard() { return std::exchange(window->heard, ""); }

  // A profile of the sample game with another value.
  void SetProfile(std::string_view key, const Json& value) {
    Json profile = Json::Object({{"Uid", "1001"}, {"Level", 32}, {"LoginContinueTimesXX", 3}});
    profile.set(key, value);
    server.SetAnswer("user.php?do=GetUserinfo", Json::Object({{"data", profile}}).dump());
  }

  UserData& player = UserData::Instance();
  Audience* window;
};

TEST_F(UserDataTest, AnAnswerReplacesItsPartAndIsTold) {
  // Each case brings a request, a check that its data has arrived, and the names told; an empty
  // text means that no handler of the Audience is called.
  struct Case {
    Task<bool> (*request)();
    std::function<bool()> known;  // what only the answer can have told
    const char* heard;
  };
  for (const Case& each : {
           Case{[] { return UserData::RequestUserRanks(); },
                [] { return UserData::Ranks()->GetRankUser("1002"); }, "OnGetUserRanks "},
           Case{[] { return UserData::RequestThieves(); }, [] { return UserData::Thieves()->Count() > 0; },
                "OnGetThieves "},
           Case{[] { return UserData::RequestLegion(); }, [] { return UserData::Legion()->LegionID() > 0; },
                "OnGetUserLegion "},
           Case{[] { return UserData::RequestLegionList(); }, [] { return UserData::Legions()->Count() > 0; },
                "OnGetLegionList "},
           Case{[] { return UserData::RequestFriendList(); },
                [] { return bool(UserData::Friends()->GetFriend("1002")); },
                "OnGetUserFriends OnRequestFriendList "},
           Case{[] { return UserData::RequestUserCards(); },
                [] { return UserData::Cards()->UserCardsNum() > 0; }, "OnGetUserCards "},
           Case{[] { return UserData::RequestUserRunes(); },
                [] { return UserData::Runes()->UserRunesNum() > 0; }, "OnGetUserRunes "},
           Case{[] { return UserData::RequestUserCardGroup(); },
                [] { return UserData::CardGroup()->hasDefenseGroup(); }, "OnGetUserCardGroup "},
           Case{[] { return UserData::RequestUserCardAlbum(); },
                [] { return UserData::CardAlbum()->Contains("12"); }, "OnGetUserCardAlbum "},
           Case{[] { return UserData::RequestUserRuneAlbum(); },
                [] { return UserData::RuneAlbum()->Count() > 0; }, "OnGetUserRuneAlbum "},
           Case{UserData::RequestAppellation, [] { return UserData::Appellation().at(0).Hold(); }, ""},
           Case{[] { return UserData::RequestCamp(); },
                [] { return UserData::FindForID("2").Name() == "The Root"; }, ""},
           Case{UserData::BattleGuideInfo, [] { return !UserData::Instance().BattleGUideDate.empty(); }, ""},
       }) {
    EXPECT_TRUE(Wait(each.request())) << each.heard;
    EXPECT_TRUE(each.known()) << each.heard;
    EXPECT_EQ(Heard(), each.heard);

    server.Next(Fault::Failure3);  // what was known stays, and whoever waits is told
    EXPECT_FALSE(Wait(each.request())) << each.heard;
    EXPECT_TRUE(each.known()) << each.heard;
    // Turns OnGetThieves into its failed form, OnGetThieves!, and does so for both names of the
    // friend list.
    EXPECT_EQ(Heard(), Text::Replace(each.heard, " ", "! "));
  }
}

// Windows that hear of equipment do not ask whether there is any news.
TEST_F(UserDataTest, EquipmentIsToldOnlyWhenItHasCome) {
  // The failure comes first and the record stays empty; the same request heard afterwards proves
  // that the Audience was listening.
  server.Next(Fault::Failure3);
  EXPECT_FALSE(Wait(UserData::RequestUserEquip()));
  EXPECT_EQ(Heard(), "");
  EXPECT_TRUE(Wait(UserData::RequestUserEquip()));
  EXPECT_EQ(Heard(), "OnGetUserEquips ");
  EXPECT_EQ(UserData::Equips()->GetUserEquipIDs().size(), 5u);
}

TEST_F(UserDataTest, ManyCardsComeAsAStream) {
  // Builds an answer whose ids are the prefix and a running number, such as new0 to new2.
  const auto cards = [](const char* id, int count) {
    Json all = Json::Array();
    for (int i = 0; i < count; ++i) {
      all.push(Json::Object({{"UserCardId", id + fmt::to_string(i)}, {"CardId", "12"}, {"Level", 1}}));
    }
    return Json::Object({{"data", Json::Object({{"Cards", all}})}}).dump();
  };
  const char* const operation = "card.php?do=GetUserCards";
  server.SetAnswer(operation, cards("old", 2000));
  const Task<bool> old = UserData::StreamRequestCards();
  // The first request has to reach the server before the answer changes, or both streams would
  // carry the new cards.
  ASSERT_TRUE(StepUntil([&] { return !server.Requests(operation).empty(); }));
  server.SetAnswer(operation, cards("new", 3));
  EXPECT_TRUE(Wait(UserData::StreamRequestCards()));
  // The result is not checked, since a stream that was overtaken may report failure; it must only
  // have ended before the cards are compared.
  Wait(old);
  EXPECT_EQ(UserData::Cards()->GetUserCardIDs(), (std::vector<std::string>{"new0", "new1", "new2"}));
  EXPECT_EQ(Heard(), "CardJsonStreamParseFinished ");

  ExpectLogged("解析失败");
  server.Next(Fault::Failure3);
  EXPECT_FALSE(Wait(UserData::StreamRequestCards()));
  // An answer without data fails like a broken one: the three cards stay and nobody is told.
  server.SetAnswer(operation, "{}");
  EXPECT_FALSE(Wait(UserData::StreamRequestCards()));
  EXPECT_EQ(UserData::Cards()->UserCardsNum(), 3);
  EXPECT_EQ(Heard(), "");
}

TEST_F(UserDataTest, ADeckLosesWhatThePlayerHasLost) {
  const auto holds = [] { return UserData::CardGroup()->GetUserCardGroup("301")->HasCard("50001"); };
  EXPECT_TRUE(Wait(UserData::RequestUserCardGroup()));
  ASSERT_TRUE(holds());
  server.SetAnswer("card.php?do=GetCardGroup", R"({"data": {"Groups": [{"GroupId": "301"}]}})");
  server.SetAnswer("card.php?do=GetUserCards", R"({"data": {"Cards": [{"UserCardId": "50002"}]}})");
  // Only the cards are requested here. That 50001 is missing from them has to reach the deck by
  // itself, which may take a few steps.
  EXPECT_TRUE(Wait(UserData::RequestUserCards()));
  EXPECT_TRUE(StepUntil([&] { return !holds(); }));
}

// Of two looks the first one's answer may come last, and the player may act between a look and its answer.
TEST_F(UserDataTest, NoAnswerReplacesWhatIsNewer) {
  // The $ in data is where set puts the number, and known reads that number back from UserData.
  struct Case {
    Task<bool> (*request)();
    const char *operation, *data;
    std::function<std::int64_t()> known;
  };
  for (const Case& each : {
           Case{[] { return UserData::RequestUserInfo(); }, "user.php?do=GetUserinfo",
                R"({"Uid": "1001", "Coins": $})", [] { return UserData::Info()->Coins(); }},
           Case{[] { return UserData::RequestUserRunes(); }, "rune.php?do=GetUserRunes",
                R"({"Runes": [{"UserRuneId": "7", "Level": $}]})",
                [] { return UserData::Runes()->GetUserRuneInfo("7").Level(); }},
           Case{UserData::StreamRequestCards, "card.php?do=GetUserCards",
                R"({"Cards": [{"UserCardId": "7", "CardId": "12", "Level": $}]})",
                [] { return UserData::Cards()->GetUserCardInfo("7").Level(); }},
           Case{[] { return UserData::RequestUserStage(); }, "mapstage.php?do=GetUserMapStages",
                R"([{"MapStageDetailId": "7", "FinishedStage": $}])",
                [] { return UserData::Stages()->GetStage("7").Star(); }},
       }) {
    const std::string operation = each.operation;
    const auto set = [&](const char* value) {
      const std::string data = Text::Replace(each.data, "$", value);
      server.SetAnswer(operation, fmt::format(R"({{"data": {}}})", data));
    };
    // Starts a request whose answer, with a 1, is held back, then lets the server say 2 to the
    // next one. If a 1 showed up in known afterwards, the late answer would have been taken.
    const auto askInVain = [&] {
      set("1");
      server.Next(Fault::Late, operation);
      const Task<bool> late = each.request();
      // Time for the request to reach the server while it still says 1.
      StepFor(0.1);
      set("2");
      return late;
    };
    const Task<bool> older = askInVain();
    EXPECT_TRUE(Wait(each.request())) << operation;
    server.Release();
    EXPECT_TRUE(Wait(older) || each.request == UserData::StreamRequestCards) << operation;
    EXPECT_EQ(each.known(), 2) << operation;

    const Task<bool> lacking = askInVain();
    // An act between the look and its answer makes the held answer out of date, so the same
    // operation is asked once more, which brings the 2.
    ++Deed::done;
    // Clears the record of requests, so that the count below sees just the repeated one.
    server.TakeRequests();
    server.Release();
    EXPECT_TRUE(Wait(lacking)) << operation;
    EXPECT_EQ(each.known(), 2) << operation;
    EXPECT_EQ(server.Requests(operation).size(), 1u);
  }
}

TEST_F(UserDataTest, AListThatActsHaveCrossedAgainIsLookedUpLater) {
  constexpr const char* kRunes = "rune.php?do=GetUserRunes";
  EXPECT_TRUE(Wait(UserData::RequestUserInfo()));
  server.SetAnswer(kRunes, R"({"data": {"Runes": [{"UserRuneId": "7"}]}})");
  server.Next(Fault::Late, kRunes);
  const Task<bool> look = UserData::RequestUserRunes();
  StepFor(0.1);
  // The first act spoils the look in flight; the second look, which replaces it, is held back as
  // well and spoiled by the next act.
  ++Deed::done;
  server.Next(Fault::Late, kRunes);
  server.Release();
  StepFor(0.1);
  server.SetAnswer(kRunes, R"({"data": {"Runes": []}})");  // it has been sold
  ++Deed::done;
  server.Release();
  // The look ends in success although acts crossed both answers; the list is looked up again
  // within the six seconds below.
  EXPECT_TRUE(Wait(look));
  StepFor(6);
  EXPECT_EQ(UserData::Runes()->UserRunesNum(), 0);
}

// The server has acted, a look tells of it, and then the answer comes that is booked.
TEST_F(UserDataTest, WhatALookTellsInAdvanceCountsOnce) {
  const auto coins = [] { return UserData::Info()->Coins(); };
  SetProfile("Coins", 100);
  EXPECT_TRUE(Wait(UserData::RequestUserInfo()));
  server.Next(Fault::Late);
  // The act is held back at the server and will book -60 when its answer comes.
  const auto spends = Act(GameServer::Request("friend.php?do=GetFriends", {}, Asker::Actor),
                          [] { UserData::Info()->Gain("Coins", -60); });
  SetProfile("Coins", 40);
  const Task<bool> look = UserData::RequestUserInfo();
  StepFor(0.5);
  // The look already brings 40, but it waits for the open act. Taking it at once would make 40 -
  // 60 = -20 when the act is booked.
  EXPECT_EQ(coins(), 100);
  server.Release();
  Wait(spends);
  EXPECT_EQ(coins(), 40);
  EXPECT_TRUE(Wait(look));
  EXPECT_EQ(coins(), 40);
}

TEST_F(UserDataTest, WhatAWindowIsToldOfHisMoneyCountsUnlessItIsOutOfDate) {
  constexpr const char* kLook = "friend.php?do=GetFriends";
  const auto coins = [] { return UserData::Info()->Coins(); };
  SetProfile("Coins", 100);
  EXPECT_TRUE(Wait(UserData::RequestUserInfo()));
  server.SetAnswer(kLook, R"({"data": {"Coins": 90}})");
  UserData::Info()->Correct(Wait(GameServer::Request(kLook)));
  EXPECT_EQ(coins(), 90);

  // This look belongs to the time of the 90 but is released after the purchase has brought 390, so
  // Correct must leave the newer number alone.
  server.Next(Fault::Late, kLook);
  const auto look = GameServer::Request(kLook);
  StepFor(0.1);
  SetProfile("Coins", 390);
  seams::OnPurchase();
  EXPECT_TRUE(StepUntil([&] { return coins() == 390; }));
  server.Release();
  UserData::Info()->Correct(Wait(look));
  EXPECT_EQ(coins(), 390);
}

// Starts the next act as soon as the last has been answered, so there is no pause between acts.
// The flag is held by reference and has to outlive the task, which is why the test waits for the
// task before it returns.
static Task<> ActWithoutPause(const bool& goesOn) {
  while (goesOn) co_await Act(GameServer::Request("friend.php?do=GetFriends", {}, Asker::Actor));
}

TEST_F(UserDataTest, TheProfileComesAlsoWhileThePlayerNeverRests) {
  EXPECT_TRUE(Wait(UserData::RequestUserInfo()));
  SetProfile("Coins", 40);
  bool goesOn = true;
  const Task<> acts = ActWithoutPause(goesOn);
  StepFor(0.5);
  // A profile that waited for a moment without open acts would not come here.
  EXPECT_TRUE(Wait(UserData::RequestUserInfo()));
  EXPECT_EQ(UserData::Info()->Coins(), 40);
  goesOn = false;
  Wait(acts);
}

TEST_F(UserDataTest, ABookThatCannotBeSeenIsLookedUpLaterAndNoOther) {
  EXPECT_TRUE(Wait(UserData::RequestUserInfo()));
  SetProfile("Coins", 40);
  server.Next(Fault::Failure3);
  EXPECT_FALSE(Wait(UserData::RequestUserInfo()));
  // The failed look is repeated without a further request from the test, within these six seconds.
  StepFor(6);
  EXPECT_EQ(UserData::Info()->Coins(), 40);
  EXPECT_TRUE(server.Requests("card.php?do=GetUserCards").empty());
}

TEST_F(UserDataTest, WhoHasSignedOutHearsOfNoCards) {
  EXPECT_TRUE(Wait(UserData::RequestUserInfo()) && Wait(UserData::RequestUserCards()));
  const auto learning = seams::LearnBooks(true);
  // Signing out while the books are being learned leaves the outcome in doubt instead of known.
  Session::End();
  EXPECT_EQ(Wait(learning), seams::Books::InDoubt);
}

TEST_F(UserDataTest, TheArenaKingsCardsTakeTheirPlace) {
  EXPECT_TRUE(Wait(UserData::RequestUserCardGroup()) && Wait(UserData::RequestUserInfo()));
  EXPECT_EQ(UserData::CardGroup()->DefaultGroup, "301");
  UserData::setArenakingCardGroup("2", Json::Parse(R"({"1": {"GroupId": "2"}})"));
  UserData::setArenakingCards(
      Json::Parse(R"({"1": {"CardId": "12"}, "2": {"CardId": 6, "NewSkill": "115"}})"));
  UserData::setArenakingRunes("101_102");
  EXPECT_TRUE(Wait(UserData::RequestUserCards()));
  const auto learning = seams::LearnBooks(true);
  UIWindow* window = UISystem::CreateWindow("GUI/Arenaking/ArenakingRunes");
  EXPECT_EQ(Wait(learning), seams::Books::Known);
  EXPECT_FALSE(UISystem::uiCamera()->GetBelow<NoticeUI>()) << "no card has come";
  EXPECT_EQ(UserData::Cards()->GetUserCardInfo("2").SkillNew(), "115");
  EXPECT_EQ(UserData::Runes()->GetUserRuneIDs(), (std::vector<std::string>{"101", "102"}));
  UserInfo& info = *UserData::Info();
  EXPECT_EQ(info.DefaultGroup(), "2");
  // Sets the mode's default deck only: the player's own, 301, is back once the window is gone.
  info.SetDefaultGroup("3");
  EXPECT_EQ(info.DefaultGroup(), "3");
  UIWindow* above = UISystem::CreateWindow("GUI/MainInterface/FirstAccrualRecharge");
  EXPECT_EQ(info.DefaultGroup(), "301") << "the mode's windows alone are served";
  UISystem::DestroyWindow(above);
  EXPECT_EQ(info.DefaultGroup(), "3");
  UISystem::DestroyWindow(window);
  EXPECT_EQ(info.DefaultGroup(), "301");
}

TEST_F(UserDataTest, ANewLevelIsCelebratedOnceTheBonusesHaveBeenShown) {
  int levelsTold = 0;
  // The listener refers to a local variable, so it is removed again before the test ends.
  GuideSystem::Listen([&](GuideEvent event) { levelsTold += event == GuideEvent::UserLevelUP; });
  EXPECT_TRUE(Wait(UserData::RequestUserInfo()));
  EXPECT_EQ(UserData::Info()->Level(), 32);
  EXPECT_EQ(player.m_n32TagLevel_Card, 32);
  EXPECT_EQ(Heard(), "OnGetUserInfo OnUpdateUserInfo ");
  EXPECT_EQ(levelsTold, 0);  // nobody has risen: it is the first profile

  SetProfile("Level", 33);
  // While bonuses are showing, the rise from 32 to 33 is held back; Show, with none having been
  // added, lets it through.
  BonusShow::isShowing = true;
  EXPECT_TRUE(Wait(UserData::RequestUserInfo()));
  EXPECT_EQ(levelsTold, 0);
  BonusShow::Show();
  EXPECT_EQ(levelsTold, 1);
  GuideSystem::Listen(nullptr);
  // Keeps the level of the first profile; the rise does not move it.
  EXPECT_EQ(player.m_n32TagLevel_Card, 32);
  ASSERT_TRUE(StepUntil([] { return UISystem::uiCamera()->GetBelow<NoticeUI>(); }));
  EXPECT_EQ(UISystem::uiCamera()->GetBelow<NoticeUI>()->m_pobjNoticeLabel->text(), "You are now level 33!");
}

TEST_F(UserDataTest, NoProfileComesDuringABattleButAfterIt) {
  EXPECT_TRUE(Wait(UserData::RequestUserInfo()));
  const std::int64_t coins = UserData::Info()->Coins();
  Heard();
  player.InBattle = true;
  SetProfile("Coins", 40);
  // In a battle the request fails and nobody is told. It is remembered, and once InBattle is false
  // the profile is fetched without being asked for again.
  EXPECT_FALSE(Wait(UserData::RequestUserInfo()));
  StepFor(6);
  EXPECT_EQ(UserData::Info()->Coins(), coins);
  EXPECT_EQ(Heard(), "");
  player.InBattle = false;
  StepFor(6);
  EXPECT_EQ(UserData::Info()->Coins(), 40);
  EXPECT_TRUE(server.Requests("card.php?do=GetUserCards").empty()) << "only the profile was missed";
}

TEST_F(UserDataTest, RemembersWhenThePlayerWasHere) {
  // Plays a login on a day of March 2024 and returns what was stored: the date and a count of days
  // in a row.
  const auto login = [&](int day) {
    Clock::Set(Clock::FromLocal({2024, 3, day, 9, 8, 7}));
    player.OnAckUserinfo(Json::Object({{"Uid", "7"}, {"LoginContinueTimesXX", 3}}));
    return Preferences::Text("LastLoginTime" + UserPassportData::Uid());
  };
  // The first known login counts 0; the day after makes 1, the same day changes nothing, and a
  // gap, from the 2nd to the 4th, starts again at 1.
  EXPECT_EQ(login(1), "2024_3_1_0");
  EXPECT_FALSE(player.hasNewSignAward);  // nothing is known of the player's last day
  EXPECT_EQ(Preferences::Text("7_LastGetUserInfo"), "2024-03-01 09:08:07");
  EXPECT_EQ(Preferences::Text("7LoginTimes"), "3");
  EXPECT_EQ(login(2), "2024_3_2_1");
  EXPECT_TRUE(player.hasNewSignAward);
  EXPECT_EQ(login(2), "2024_3_2_1");
  EXPECT_TRUE(std::exchange(player.hasNewSignAward, false));  // it waits for its box
  EXPECT_EQ(login(2), "2024_3_2_1");
  EXPECT_FALSE(player.hasNewSignAward);
  EXPECT_EQ(login(4), "2024_3_4_1");
  EXPECT_EQ(login(5), "2024_3_5_2");
}

TEST_F(UserDataTest, ChangesAreToldOnceAFrame) {
  player.OnAckUserinfo(Json::Object({{"Coins", 5}, {"ContractTicket", "3"}}));
  UserInfo& info = *UserData::Info();
  info.SetCoins(5);
  Step(0.1);
  EXPECT_EQ(Heard(), "");
  // Two changes before the next step make one call, and the step after that adds none.
  info.SetCoins(4);
  info.SetCash(1);
  Step(0.1);
  Step(0.1);
  EXPECT_EQ(Heard(), "OnUpdateUserInfo ");
  info.SetContractTicket(3);  // some are told also when they stay the same
  Step(0.1);
  EXPECT_EQ(Heard(), "OnUpdateUserInfo ");
}

TEST_F(UserDataTest, RefreshesProfileAndRanksUntilLogout) {
  // The two answers may come in either order, so both names are searched for; the record is
  // emptied for the next round.
  const auto hearsBoth = [&] {
    const bool both = StepUntil([&] {
      return window->heard.find("OnGetUserInfo ") != std::string::npos &&
             window->heard.find("OnGetUserRanks ") != std::string::npos;
    });
    Heard();
    return both;
  };
  UserData::StartRequestUserInfo();
  // A second start must not double the timer: two rounds of profile and ranks make 4 requests, not
  // 8.
  UserData::StartRequestUserInfo();
  Step(299);
  EXPECT_TRUE(server.Requests().empty());
  Step(1);
  EXPECT_TRUE(hearsBoth());
  Step(300);
  EXPECT_TRUE(hearsBoth());
  EXPECT_EQ(server.Requests().size(), 4u);

  Session::End();
  Step(400);
  StepFor(0.2);
  EXPECT_EQ(server.Requests().size(), 4u);
  UserData::StartRequestUserInfo();
  Sleep(300);
  EXPECT_TRUE(hearsBoth());
}

TEST_F(UserDataTest, AnswersToWhoHasLeftAreDropped) {
  Wait(UserData::RequestThieves());
  Wait(UserData::RequestCamp());
  LegionsOp::Instance().m_n32CurListPage = 4;
  player.MyFaction = "1";
  server.Next(Fault::Late);
  Task<bool> late = UserData::RequestLegion();
  // The request must be under way before the session ends; otherwise no late answer would be left
  // to drop.
  ASSERT_TRUE(StepUntil([&] { return !server.Requests("legion.php?do=GetUserLegion").empty(); }));
  Heard();

  Session::End();
  EXPECT_FALSE(UserData::Thieves());
  EXPECT_EQ(player.MyFaction, "");
  EXPECT_EQ(LegionsOp::Instance().m_n32CurListPage, 1);
  EXPECT_EQ(UserData::Cemp().size(), 5u);  // the same for everybody
  server.Release();
  EXPECT_FALSE(Wait(late));
  EXPECT_FALSE(UserData::Legion());
  EXPECT_EQ(Heard(), "");
}

TEST_F(UserDataTest, NothingOfAPlayerReachesTheNext) {
  // Each store is filled first, so that finding it empty after the logout means something.
  Wait(UserData::RequestUserEquip());
  Wait(UserData::RequestUserCardAlbum());
  Wait(UserData::RequestAppellation());
  Wait(CardSkinManager::GetUserCardSkins());
  EXPECT_EQ(CardSkinManager::GetCardDefaultSkin(11), 1);
  BonusShow::AddBonus("Coins_5");
  GameServer::Instance().aacrole_token = "hers";
  NoticeUI::Create("agree");
  StepFor(0.1);
  EXPECT_TRUE(Stage::Find<NoticeUI>());

  client.Logout();
  LeaveLogin();
  EXPECT_FALSE(UserData::Equips() || UserData::CardAlbum());
  EXPECT_TRUE(UserData::Appellation().empty());
  EXPECT_EQ(CardSkinManager::GetCardDefaultSkin(11), 0);
  EXPECT_EQ(BonusShow::GetCount(), 0);
  EXPECT_EQ(GameServer::Instance().aacrole_token, "");
  EXPECT_FALSE(Stage::Find<NoticeUI>());
}

TEST_F(UserDataTest, WithoutDataAProfileHasFailedCardsStayAndTheRestIsEmpty) {
  Wait(UserData::RequestUserCards());
  Wait(UserData::RequestUserRunes());
  for (const char* operation :
       {"user.php?do=GetUserinfo", "card.php?do=GetUserCards", "rune.php?do=GetUserRunes"})
    server.SetAnswer(operation, "{}");
  // An answer of {} carries no data, and each part takes it differently: cards keep the old list,
  // runes become empty and the profile request fails.
  Wait(UserData::RequestUserCards());
  Wait(UserData::RequestUserRunes());
  EXPECT_FALSE(Wait(UserData::RequestUserInfo()));
  EXPECT_TRUE(Heard().ends_with("OnGetUserInfo! "));
  EXPECT_FALSE(UserData::Info());
  EXPECT_GT(UserData::Cards()->UserCardsNum(), 0);
  EXPECT_EQ(UserData::Runes()->UserRunesNum(), 0);
}

TEST_F(UserDataTest, ASignInThatFailsKeepsNoProfile) {
  CloseBox();
  // Three failures are queued, so that a repeated request for the runes fails too. One missing
  // part is enough for the profile and cards to be given up.
  for (int tries = 0; tries < 3; ++tries) server.Next(Fault::Failure3, "rune.php?do=GetUserRunes");
  EXPECT_FALSE(Wait(UpdateMessagebox::LoadPlayer()));
  EXPECT_FALSE(UserData::Info() || UserData::Cards());
}

TEST_F(UserDataTest, TheServersClockGoesOnByItself) {
  // Year 1 is what a clock shows that has not been set.
  EXPECT_EQ(UserData::Now().year, 1);
  UserData::SetNow({2024, 5, 6, 7, 8, 9});
  Time::SetScale(8);
  // Ten steps of a second add 10 to the 9 seconds. Neither the time scale of 8 nor the reset
  // device clock may change that.
  for (int i = 0; i < 10; ++i) Step(1);
  Clock::Set(0);
  EXPECT_EQ(Clock::FromUtc(UserData::Now()), Clock::FromUtc({2024, 5, 6, 7, 8, 19}));

  // Thailand counts years from the Buddhist era, 543 ahead: 2567 is 2024. Either number has to end
  // up as 2024.
  setenv("LC_ALL", "th_TH.UTF-8", 1);
  for (int year : {2567, 2024}) {  // servers have told both
    UserData::SetNow({.year = year});
    EXPECT_EQ(UserData::Now().year, 2024);
  }
  unsetenv("LC_ALL");
}

TEST_F(UserDataTest, ContractSlotsOpenByLevel) {
  struct Case {
    int level, open, next;
  };
  player.ConCardLimit = Json::Parse(R"({"1": "20", "2": 40, "3": "60"})");
  // A slot opens at exactly its level: 59 has two and waits for 60. With all three open there is
  // no next level and the result is 1.
  for (auto [level, open, next] : {Case{19, 0, 20}, Case{20, 1, 40}, Case{59, 2, 60}, Case{60, 3, 1}}) {
    player.OnAckUserinfo(Json::Object({{"Level", level}}));
    EXPECT_EQ(UserData::ContractOpenNum(), open) << level;
    EXPECT_EQ(UserData::ContractOpenNextLevel(), next) << level;
  }
}

TEST_F(UserDataTest, AsksForForbiddenWordsWhereThereAreSome) {
  const SensitiveTable& words = LanguageSystem::Instance().Sensitive();
  // Returns the sample text as filtered by the current words, with new appended when
  // isRequestSuccess is set after the request.
  const auto ask = [&](const char* data) {
    server.SetAnswer("Sensitive.php?do=GetMinGanCi", fmt::format(R"({{"data": {}}})", data));
    Wait(UserData::RequestSensitive());
    return words.Filter("ab cd", false) + (player.isRequestSuccess ? " new" : "");
  };
  constexpr const char* kUnchanged = R"({"Type": "1", "WordInfo": "False"})";
  client.m_strLocale = "EN";
  EXPECT_EQ(ask(kUnchanged), "ab cd");
  EXPECT_TRUE(server.Requests("Sensitive.php?do=GetMinGanCi").empty());
  client.m_strLocale = "ZH_CN";
  EXPECT_EQ(ask(R"({"Type": "2", "WordInfo": {"md5": "x1", "words": ["ab"]}})"), "** cd");
  EXPECT_EQ(ask(kUnchanged), "** cd");
  // The md5 of the words at hand is sent along, as a quoted JSON string.
  EXPECT_EQ(server.Requests("Sensitive.php?do=GetMinGanCi").back().fields["key_md5"], "\"x1\"");
  // A later list replaces the earlier one, so ab is allowed again.
  EXPECT_EQ(ask(R"({"Type": "2", "WordInfo": {"md5": "x2", "words": ["cd"]}})"), "ab ** new");
  EXPECT_EQ(ask(kUnchanged), "ab **");
}

TEST_F(UserDataTest, RemembersWhichHintsWereSeen) {
  EXPECT_FALSE(player.ReadPomptIDArray());
  // The quote inside the second id checks that it survives saving and reading.
  player.PomptIdList = {"3", "a\"b"};
  player.SavePomptIDArray();
  // Overwritten in memory, so the list below can only have come from storage.
  player.PomptIdList = {"4"};
  EXPECT_TRUE(player.ReadPomptIDArray());
  EXPECT_EQ(player.PomptIdList, (std::vector<std::string>{"3", "a\"b"}));
}

}  // namespace
