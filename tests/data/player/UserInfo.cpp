/*
 * Checks that the player's profile and the records beside it turn loosely typed server JSON into
 * plain values. A test builds a record from a literal answer and reads it through accessors, so
 * numbers as text, missing fields and empty arrays all pass through the same parsing. Several
 * results also depend on shared state that has to be set before the call: language, console flag,
 * clock, passport and the signed-in player.
 */
#include "data/player/UserInfo.h"

#include "Harness.h"
#include "account/UserPassportData.h"
#include "core/GameClient.h"
#include "data/player/CrossServerInfo.h"
#include "data/player/Thief.h"
#include "data/player/UserData.h"
#include "data/player/UserFriends.h"
#include "data/player/UserRanks.h"
#include "ui/kit/common/Common.h"

// The profile and the small records beside it.

namespace {

using Profile = Harness;

TEST_F(Profile, LevelsOpenSlotsAndDecks) {
  struct Case {
    int level, cards, runes, decks, nextCard, nextRune;
  };
  // Stands for "no further level": the next-slot functions return the largest int once nothing is
  // left to unlock.
  constexpr int kNever = std::numeric_limits<int>::max();
  GameClient::Instance().m_strLanguage = "chs";
  // The rows sit on both sides of a step. At level 39 there are 9 cards and 3 runes with the next
  // of each due at 40; at 40 they become 10 and 4, and both next levels turn to kNever.
  for (auto [level, cards, runes, decks, nextCard, nextRune] : {
           Case{0, 0, 0, 0, 1, 6},
           Case{1, 3, 0, 1, 3, 6},
           Case{6, 5, 1, 1, 10, 20},
           Case{39, 9, 3, 4, 40, 40},
           Case{40, 10, 4, 4, kNever, kNever},
           Case{120, 10, 4, 20, kNever, kNever},
       }) {
    EXPECT_EQ(UserInfo::CardSlotThatLevel(level), cards) << level;
    EXPECT_EQ(UserInfo::RuneSlotThatLevel(level), runes) << level;
    EXPECT_EQ(UserInfo::CardGroupNumThatLevel(level), decks) << level;
    EXPECT_EQ(UserInfo::CardNextSlotLevel(level), nextCard) << level;
    EXPECT_EQ(UserInfo::RuneNextSlotLevel(level), nextRune) << level;
  }
  // The inverse lookup, from slot number to level, has to agree with the rows above: card slot 10
  // appears at 40, rune slot 1 at 6. Deck 21 is past the last one and gives kNever.
  EXPECT_EQ(UserInfo::LevelOfCardUnlock(10), 40);
  EXPECT_EQ(UserInfo::LevelOfRuneUnlock(1), 6);
  EXPECT_EQ(UserInfo::LevelOfDeckUnlock(20), 120);
  EXPECT_EQ(UserInfo::LevelOfDeckUnlock(21), kNever);
  EXPECT_EQ(UserInfo::LevelOfDefenseUnlock(), 15);

  // The deck limit depends on the build as well as the level: level 120 gives 20 decks in "chs",
  // 12 in "en", and 10 once the console flag is set, with the language still "en".
  GameClient::Instance().m_strLanguage = "en";
  EXPECT_EQ(UserInfo::CardGroupNumThatLevel(120), 12);
  GameClient::Instance().bConsole = true;
  EXPECT_EQ(UserInfo::CardGroupNumThatLevel(120), 10);
}

TEST_F(Profile, GuidesOnlyGoOn) {
  // An empty array stands for "no steps yet" and must still accept keyed entries later. Step 4
  // after step 5 is ignored, and the value is kept as text.
  UserInfo info(Json::Parse(R"({"FreshStep": []})"));
  EXPECT_EQ(info.GetFreshStep("1"), 0);
  info.SetFreshStep("1", 5);
  info.SetFreshStep("1", 4);
  EXPECT_EQ(info.FreshStep().dump(), R"({"1":"5"})");
  // Six entries in NewFreshStep leave a guide at 0. With seven, guide "1" reads 21 although
  // FreshStep does not name it, while guide "4" keeps its own 14.
  EXPECT_EQ(UserInfo(Json::Parse(R"({"NewFreshStep": [1, 2, 3, 4, 5, 6]})")).GetFreshStep("4"), 0);
  const UserInfo through(Json::Parse(R"({"NewFreshStep": [1, 2, 3, 4, 5, 6, 7], "FreshStep": {"4": "14"}})"));
  EXPECT_EQ(through.GetFreshStep("1"), 21);
  EXPECT_EQ(through.GetFreshStep("4"), 14);
}

TEST_F(Profile, ReadsWhateverTheServerSends) {
  // The same kind of value comes in several types: coins as text too large for 32 bits, map ids as
  // number and string, flags as true, "1" or 5.
  UserInfo info(Json::Parse(R"({"Coins": "9000000000", "Energy": 3, "OnCard": "2024-03-05 00:00:00",
      "mapStageHardIds": [4, "7"], "actStatus": {"hall": true, "collectAction": "1", "PVP": "1", "lastingLogin": 5}})"));
  EXPECT_EQ(info.Coins(), 9'000'000'000);
  EXPECT_TRUE(info.HallOpen() && info.CollectCard() && info.Compete() && info.LastingLogin());
  EXPECT_TRUE(info.IsHardMap("4") && info.IsHardMap("7") && !info.IsHardMap("5"));
  // Energy is held at zero from below, so -5 is stored as 0.
  info.SetEnergy(-5);
  EXPECT_EQ(info.Energy(), 0);
  EXPECT_TRUE(info.Dirty());
  // A correction overwrites only with real values: null leaves the coins at nine billion, while
  // "7" is taken as a number.
  info.Correct({}, Json::Parse(R"({"Coins": null, "Cash": "", "InoriStone": "7"})"));
  EXPECT_EQ(info.Coins(), 9'000'000'000);
  EXPECT_EQ(info.InoriStone(), 7);

  // The card runs up to the OnCard moment but not into it: one second before midnight it still
  // counts, at midnight it no longer does.
  UserData::SetNow({2024, 3, 4, 23, 59, 59});
  EXPECT_TRUE(info.isCardUser());
  UserData::SetNow({2024, 3, 5});
  EXPECT_FALSE(info.isCardUser());

  // Here actStatus is an empty array instead of an object, and the all-zero date means no card.
  const UserInfo bare(Json::Parse(R"({"actStatus": [], "OnCard": "0000-00-00 00:00:00"})"));
  EXPECT_FALSE(bare.HallOpen() || bare.CardEnhancement() || bare.isCardUser());
  EXPECT_EQ(bare.TimeLimit(), "0");
}

TEST_F(Profile, InviteCodesTellTheirServerWhereThereAreMany) {
  // The prefix of the invite code is generated from the GS_ID in the passport, so that has to be
  // written first. "en" puts it before the code, "ru" shows the code alone.
  UserPassportData::writePassPort(R"({"key": "k", "GS_ID": "1004712002"})");
  const UserInfo info(Json::Object({{"InviteCode", "WICK32"}}));
  GameClient::Instance().m_strLanguage = "en";
  EXPECT_EQ(info.InviteCode(), Common::GenerateGSKey("1004712002") + "WICK32");
  GameClient::Instance().m_strLanguage = "ru";
  EXPECT_EQ(info.InviteCode(), "WICK32");
}

TEST_F(Profile, AFriendsRecordIsSharedByAll) {
  const UserFriends friends(Json::Parse(R"({"Friends": [
      {"Uid": "7", "Win": "1", "Lose": 2, "FriendNum": "05", "FriendNumMax": 30, "FEnergySend": 0}, {"Uid": "8"}]})"));
  // A Friend is a handle on the shared record, so a change through this copy shows up in the list.
  // One win in three games gives 33 percent, and no games give 0 instead of a division by zero.
  Friend ben = friends.GetFriend("7");
  EXPECT_EQ(ben.WinRate(), 33);
  EXPECT_EQ(ben.FriendCondition(), "5/30");
  ben.SetEnergySend(true);
  EXPECT_TRUE(friends.Friends()[0].EnergySend());
  EXPECT_EQ(friends.GetFriend("8").WinRate(), 0);
  EXPECT_FALSE(friends.GetFriend("9"));
}

TEST_F(Profile, RanksKeepTheFirstTenThatAreComplete) {
  // Entry "0" has no Rank and is dropped, yet it still uses up one of the ten places. Entries 0 to
  // 9 are considered, so "9" is found and "10" is not.
  Json users = Json::Array({Json::Object({{"Uid", "0"}, {"NickName", "x"}})});
  for (int i = 1; i < 12; ++i) {
    users.push(Json::Object({{"Uid", fmt::to_string(i)}, {"NickName", "x"}, {"Rank", fmt::to_string(i)}}));
  }
  const UserRanks ranks(Json::Object({{"Competitors", users}}));
  EXPECT_FALSE(ranks.GetRankUser("0"));
  EXPECT_EQ(ranks.GetRankUser("9")->Rank, 9);
  EXPECT_FALSE(ranks.GetRankUser("10"));
}

TEST_F(Profile, ThievesAreFoundByPlaceAndId) {
  const ThievesInfo thieves(
      Json::Parse(R"({"Thieves": [{"UserThievesId": 801, "Type": "2", "Awards": ["a", 1]}]})"));
  EXPECT_TRUE(thieves.Get(0).isElite());
  EXPECT_EQ(thieves.GetByID("801").LastAttackerName(), "--");
  EXPECT_EQ(thieves.Get(0).Awards(), (std::vector<std::string>{"a", "1"}));
  // Get takes a position and GetByID an id. An index past either end, an unknown id and an empty
  // list all give a value that tests false.
  EXPECT_FALSE(thieves.Get(1) || thieves.Get(-1) || thieves.GetByID("802") || ThievesInfo().Get(0));
}

TEST_F(Profile, OtherServersKnowThePlayerByTheTeam) {
  UserData& player = UserData::Instance();
  player.OnAckUserinfo(Json::Object({{"Uid", "1001"}, {"NickName", "Bob"}}));
  // The record is built before the faction is known, and the team is looked up at each call: "1"
  // picks the red team's server name and "2" the blue one's, joined to the player's id or name by
  // a bar.
  const CrossServerInfo info(Json::Parse(R"({"actTeamInfo": {"actInfo": {"BetType": "2"},
      "actStatus": {"teamInfo": {"RedTeam": {"ServerName": "S7"}, "BlueTeam": {"ServerName": "S8"}}}}})"));
  EXPECT_TRUE(info.isGold());
  EXPECT_FALSE(info.GetMyTeam());
  player.MyCrossServerFaction = "1";
  EXPECT_EQ(info.myCrossUID(), "S7|1001");
  player.MyCrossServerFaction = "2";
  EXPECT_EQ(info.myCrossName(), "S8|Bob");
}

}  // namespace
