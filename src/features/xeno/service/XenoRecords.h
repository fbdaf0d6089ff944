/*
 * Gives typed access to the JSON that the service answers with. Each record wraps one JSON object
 * and reads a member when its accessor is called, so inner records and lists are built anew on
 * each call and are worth keeping in a local when used repeatedly. XenoFrontController stores some
 * of the outer records in UserXenoFrontData, from where the windows read them. UserBlessInfo is
 * the one that also writes, to book a bought level without asking the service again.
 */
#pragma once

#include "features/abyss/Offers.h"
#include "features/events/Offers.h"

// What the xeno front's service answers. Members that nothing shows travel along in `OriginalData`.
namespace xeno {

using Ids = std::vector<std::string>;

// A record with lists and with records inside.
class Nested : public Record {
 public:
  using Record::Record;

 protected:
  // The result can be tested as a bool, which is how XenoFrontController finds out whether an
  // answer has the parts it needs.
  template <class T>
  T Inner(std::string_view key) const {
    return T(OriginalData()[key]);
  }
  template <class T>
  std::vector<T> List(std::string_view key) const {
    return abyss::ListOf<T>(OriginalData()[key]);
  }
  // Keeps the order and any duplicates of the array, as each item is appended in turn.
  Ids Texts(std::string_view key) const {
    Ids all;
    for (const Json item : OriginalData()[key]) all.push_back(item.text());
    return all;
  }
  // A list that cannot be read gives no awards instead of an error, so callers cannot tell it from
  // an empty one.
  rest::Awards AwardList(std::string_view key) const {
    return rest::Answer(OriginalData()[key], rest::List<rest::Award>).value_or(rest::Awards());
  }
};

// The season

class DailyScoreAward : public Nested {
 public:
  using Nested::Nested;
  int FightTimes() const { return Whole("fight_times"); }  // also what it is claimed by
  int HighestScore() const { return Whole("highest_score"); }
  rest::Awards Awards() const { return AwardList("awards"); }
  // Only a status of 1 counts as received; any other value, whatever it means, reads as not
  // received.
  bool Received() const { return Whole("status") == 1; }
};

class SeasonScoreAward : public Nested {
 public:
  using Nested::Nested;
  // What GetSeasonaward takes, where a daily award goes by its number of fights.
  int Id() const { return Whole("id"); }
  int TotalScore() const { return Whole("total_score"); }
  rest::Awards ScoreAward() const { return AwardList("score_award"); }
  bool Received() const { return Whole("status") == 1; }
};

// What a claim has brought.
class XenoFrontAward : public Nested {
 public:
  using Nested::Nested;
  rest::Awards awards() const { return AwardList("awards"); }
};

// The running season, as the player sees it.
class Showdata : public Nested {
 public:
  using Nested::Nested;
  std::string SeasonNum() const { return Text("season_num"); }
  std::string StartTime() const { return Text("start_time"); }
  std::string EndTime() const { return Text("end_time"); }
  std::string BannerAdress() const { return Text("banner_adress"); }
  auto DailyAwards() const { return List<DailyScoreAward>("daily_score_award"); }
  auto SeasonAwards() const { return List<SeasonScoreAward>("season_score_award"); }
  Ids Themeids() const { return Texts("themeids"); }
  int AtkScore() const { return Whole("atk_score"); }
  // Read from the JSON as a 64-bit number, unlike the scores that are returned as int.
  std::int64_t DefScore() const { return OriginalData()["def_score"].integer(); }
  std::int64_t ResetTimes() const { return OriginalData()["reset_times"].integer(); }
  int FightStatus() const { return Whole("fight_status"); }  // 1: a fight is going on
  int ThemeStatus() const { return Whole("theme_status"); }  // 1: the blessings have news
  int FightDailyTimes() const { return Whole("fight_daily_times"); }
  int RoleHighestScore() const { return Whole("role_highest_score"); }
  // Left as raw JSON because Levels reads it itself, by the keys "1", "2" and so on up to the
  // first one missing.
  Json BlessExps() const { return OriginalData()["bless_exps"]; }
  bool RoleDefDeskStatus() const { return Flag("role_def_desk_status"); }               // he may fight
  bool RoleDefDeskBeforeStatus() const { return Flag("role_def_desk_before_status"); }  // he may practise
  int FightTimesRemain() const { return Whole("fight_times_left"); }
};

// A ranked player.
class AtkMy : public Nested {
 public:
  using Nested::Nested;
  int Rank() const { return Whole("rank"); }
  int RankAtk() const { return Whole("rank_atk"); }
  int RankDef() const { return Whole("rank_def"); }
  // The values are matched by position, so their order must follow that of abyss::XenoFrontRank. A
  // swap between two texts or two numbers would still compile.
  abyss::XenoFrontRank Shown() const {
    return {Text("nickname"), Text("avatar"),    Text("sex"),       Text("glory"), Text("serve_name"),
            Whole("score"),   Whole("atkscore"), Whole("defscore"), Rank(),        RankAtk(),
            RankDef()};
  }
};

// The end of this season, and what the last one has left to collect.
class Settle : public Nested {
 public:
  using Nested::Nested;
  bool SeasonChallangeEnd() const { return Flag("season_challange_end"); }
  bool NeedSettle() const { return Flag("need_settle"); }
  // Each part is made of a score, a rank and the awards. The rank comes from a record of its own
  // and from a different member in each: RankDef() of "rank_def", RankAtk() of "rank_atk", but
  // Rank() of "rank".
  CrystalAbyssReceiveReward::XenoFrontSettle Shown() const {
    using Range = abyss::AbyssSettleAwardsData;
    return {.ID = Whole("season_id"),
            .defence = {Whole("def_score"), Inner<AtkMy>("rank_def").RankDef(), Inner<Range>("awards_def")},
            .attack = {Whole("atk_score"), Inner<AtkMy>("rank_atk").RankAtk(), Inner<Range>("awards_atk")},
            .total = {Whole("score"), Inner<AtkMy>("rank").Rank(), Inner<Range>("awards")}};
  }
};

// GetXenoFrontInfo counts an answer as failed unless both parts are there, so a stored record has
// them.
class XenoFrontInfo : public Nested {
 public:
  using Nested::Nested;
  Showdata showdata() const { return Inner<Showdata>("showdata"); }
  Settle settle() const { return Inner<Settle>("settle"); }
};

// Ranks

class XenoFrontRankDate : public Nested {
 public:
  using Nested::Nested;
  // Counts from 0, while the type for GetRankAward counts from 1: Attack is 1 here and 2 there, so
  // one cannot be passed for the other.
  enum Kind { Total, Attack, Defence };
  auto Ranks(int kind) const { return List<AtkMy>(Prefix(kind) + "rank"); }
  AtkMy My(int kind) const { return Inner<AtkMy>(Prefix(kind) + "my"); }
  std::string OverTime() const { return Text("over_time"); }

 private:
  // Attack reads "atk_rank" and "atk_my", Defence "def_rank" and "def_my". Total and any unknown
  // kind get no prefix and read "rank" and "my".
  static std::string Prefix(int kind) { return kind == Attack ? "atk_" : kind == Defence ? "def_" : ""; }
};

class XenoFrontRankAward : public Nested {
 public:
  using Nested::Nested;
  auto RankAwards() const { return List<abyss::AbyssRankAwardData>("rank_awards"); }
  int My() const { return Whole("my"); }  // below 1: unranked
  std::string OverTime() const { return Text("over_time"); }
};

// Blessings

class BlessmodByLevel : public Nested {
 public:
  using Nested::Nested;
  std::string Id() const { return Text("id"); }  // of its skill
  // XenoFrontSetBlessWindow sorts its list of all blessings by this, lowest first.
  int Deblockinglevel() const { return Whole("deblockinglevel"); }
  int Cost() const { return Whole("cost"); }
  // There are just two looks, so any rarity other than 1 is shown as common.
  bool Rare() const { return Whole("rarity") == 1; }
};

class UnlockLevelInfo : public Nested {
 public:
  using Nested::Nested;
  // The numbers are those that the service sends: 1, 2 and 3. A new type must not be put between
  // them. Reach acts on the last two and passes over UnLockMod.
  enum Type { UnLockMod = 1, UnLockAddCost, UnLockAddSlotNum };
  int UnlockType() const { return Whole("unlock_type"); }
  // What it means depends on the type: for UnLockAddCost and UnLockAddSlotNum it is the amount
  // that Reach adds.
  int UnlockValue() const { return Whole("unlock_value"); }
};

// What a level brings.
class LevelShow : public Nested {
 public:
  using Nested::Nested;
  int Level() const { return Whole("level"); }
  auto Unlocks() const { return List<UnlockLevelInfo>("unlock_level_info"); }
};

class UserBlessInfo : public Nested {
 public:
  using Nested::Nested;
  // The experience in total, not within the level. The level is not read from this record but
  // worked out from this number by UserXenoFrontData::userLv().
  int RoleExp() const { return Whole("role_exp"); }
  int BuyExp() const { return Whole("buy_exp"); }  // so much is sold for ...
  int BuyExpConsumeStone() const { return Whole("buy_exp_consume_stone"); }
  auto BlessmodList() const { return List<BlessmodByLevel>("blessmods"); }
  // Gives a false record for a level that is not listed. RefreshPage counts upwards until it meets
  // one, and Reach then finds no unlocks to add.
  LevelShow ShowOf(int level) const { return LevelShow(OriginalData()["level_show"][std::to_string(level)]); }
  Ids RoleChoosedMod() const { return Texts("role_choosed_mod"); }
  // Also true for a level just bought, since Reach appends it to the same list.
  bool IsNewLevel(int level) const { return std::ranges::count(Wholes("new_level"), level) > 0; }
  int RoleCosts() const { return Whole("role_costs"); }  // what the chosen ones may cost together
  // Slots count from 0, so with 2 the slots 0 and 1 are open and those from 2 on show their lock.
  int RoleSlotNum() const { return Whole("role_slot_num"); }

  // Changes the number alone. What a new level brings is added by Reach, which AddBoughtExp calls
  // right after.
  void SetRoleExp(int exp) { Write("role_exp", exp); }
  void Reach(int level);  // it is new, and brings its capacity and slots
};

// Squads and battles

class Card : public Nested {
 public:
  using Nested::Nested;
  // The keys of cards, runes and squads are spelled with capitals, unlike the lower case with
  // underscores in most records here, and must be matched exactly.
  int CardId() const { return Whole("CardId"); }
  int Attack() const { return Whole("Attack"); }
  int Hp() const { return Whole("HP"); }
  std::string SkillNew() const { return Text("SkillNew"); }
  int ContractCondition() const { return Whole("ContractCondition"); }
};

class Rune : public Nested {
 public:
  using Nested::Nested;
  std::string RuneId() const { return Text("RuneId"); }
};

// A squad, as the service keeps it.
class RoleDesk : public Nested {
 public:
  using Nested::Nested;
  std::string Nickname() const { return Text("Nickname"); }
  std::string Sex() const { return Text("Sex"); }
  std::string Avatar() const { return Text("Avatar"); }
  std::string Glory() const { return Text("Glory"); }
  auto Cards() const { return List<Card>("Cards"); }
  // Contracts have the same form as the cards and share their type, but stand in a list of their
  // own.
  auto Contracts() const { return List<Card>("Contracts"); }
  auto Runes() const { return List<Rune>("Runes"); }
  // Plain texts, where cards and runes are records.
  Ids HeroSpells() const { return Texts("HeroSpells"); }
};

class XenoFrontBattleResultInfo : public Nested {
 public:
  using Nested::Nested;
  // Names two of the statuses with which a match does not go on; goesOn() lists those with which
  // it does.
  enum Status { OutOfTime = 2, SquadChanged = 3 };
  int matchStatus() const { return Whole("match_status"); }
  // Status 4 goes on, while 2, 3 and a missing status that reads as 0 do not. StartMatch demands a
  // squad to fight only when this is true.
  bool goesOn() const { return matchStatus() == 1 || matchStatus() == 4 || matchStatus() == 5; }
  bool isWin() const { return Whole("is_win") == 1; }
  int continueTimes() const { return Whole("continue_times"); }  // wins in a row
  // The change alone, whereas atkScore() is the sum that results; the same holds for addExp() and
  // roleExp().
  int addScore() const { return Whole("add_score"); }
  int atkScore() const { return Whole("atk_score"); }  // after the battle
  int addExp() const { return Whole("add_exp"); }
  int roleExp() const { return Whole("role_exp"); }  // after the battle
};

class XenoFrontResult : public Nested {
 public:
  using Nested::Nested;
  // RoleMatchInfo inherits this, so the status of a match and the outcome of a battle are read in
  // the same way.
  auto result() const { return Inner<XenoFrontBattleResultInfo>("result"); }
};

// Whom the player is to fight.
class RoleMatchInfo : public XenoFrontResult {
 public:
  using XenoFrontResult::XenoFrontResult;
  RoleDesk Desk() const { return Inner<RoleDesk>("role_desk"); }
  // A text here, and shown as it comes, while the score of an old battle is a number.
  std::string MatchDefScore() const { return Text("match_def_score"); }
  // Spelled with a capital M, unlike "def_blessmod" in ReplaceSquadInfo; the two keys are not
  // interchangeable.
  Ids DefBlessMod() const { return Texts("def_blessMod"); }
};

// The squad that an upload would store, and the one that defends so far.
class ReplaceSquadInfo : public Nested {
 public:
  using Nested::Nested;
  // The squad that would be stored; the keys ending in "_before" hold the one that defends so far.
  // The record may be empty as a whole, which Store accepts for this type alone.
  RoleDesk Desk() const { return Inner<RoleDesk>("def_cardgroup"); }
  Ids DefBlessMod() const { return Texts("def_blessmod"); }
  RoleDesk RoleDeskBefore() const { return Inner<RoleDesk>("def_cardgroup_before"); }
  Ids DefBlessModBefore() const { return Texts("def_blessmod_before"); }
};

// An old battle. Name, squad and blessings are the other side's.
class BattleReport : public Nested {
 public:
  using Nested::Nested;
  std::string BattleId() const { return Text("battle_id"); }
  std::string BattleTime() const { return Text("battle_time"); }
  bool Win() const { return Whole("win") == 1; }
  std::string Nickname() const { return Text("nickname"); }
  int Score() const { return Whole("score"); }
  RoleDesk Desk() const { return Inner<RoleDesk>("desk"); }
  Ids BlessMods() const { return Texts("bless_mods"); }
};

class BattleFieldReport : public Nested {
 public:
  using Nested::Nested;
  // Attacks and defences come as separate lists of the same type, so a report does not itself tell
  // its side. PlayBattleReport needs that as a type, and the caller has to remember which list it
  // came from.
  auto AtkBattleReport() const { return List<BattleReport>("atk_battle_report"); }
  auto DefBattleReport() const { return List<BattleReport>("def_battle_report"); }
};

}  // namespace xeno
