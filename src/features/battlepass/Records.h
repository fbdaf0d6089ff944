#pragma once

#include "features/events/Offers.h"

// What the battle-pass service answers.
namespace battlepass {

using rest::Award;
using rest::Awards;

// How far the player has come.
struct Roleinfo {
  static Roleinfo Read(const Json& json);
  std::int64_t Level = 0;
  std::int64_t Exp = 0;     // within the level
  std::int64_t ExpCum = 0;  // what counts against the cap
  std::int64_t Bpcoins = 0;
  std::int64_t Vip = 0;  // the grade: 0 none bought, 1 the first, 2 the top one

  bool hasTopGrade() const { return Vip != 0 && Vip != 1; }
};

// The season.
struct Confinfo {
  static Confinfo Read(const Json& json);
  std::int64_t LevelExp = 0;
  std::int64_t LevelConsume = 0;  // Inori stones for a level
  std::int64_t ExpLimit = 0;
  std::string StartTime;  // tells one season from the next
  std::string LeftTime;   // seconds
  std::string ImgUrl;     // the banner of the purchase window
};

// A task.
struct Daily {
  enum class Kind { Daily, Seasonly, Weekly };
  static Daily Read(const Json& json);
  std::int64_t QuestId = 0;
  Kind Class = Kind::Daily;
  std::int64_t Type = 0;
  std::int64_t Value = 0;  // what Progress has to reach
  std::int64_t Exp = 0;
  std::string Description = {}, Jump = {};
  std::int64_t Progress = 0;
  bool Finished = false, Rewared = false;
  rest::Awards Awards = {};
};

struct Quests {
  static Quests Read(const Json& json);
  std::vector<battlepass::Daily> Daily, Weekly, Seaonly, VipCheck;
};

struct Product {
  enum class Period { Day, Season, Week };
  enum class Frame { R, Sr, Ssr, Ur };
  static Product Read(const Json& json);
  std::int64_t ProductId = 0;
  std::string Description = {};
  Period Limit = Period::Day;
  Frame Rarity = Frame::R;
  std::int64_t UnlockLevel = 0;
  std::int64_t PriceRaw = 0, PriceDiscount = 0;
  std::int64_t Quantity = 0;  // the period's stock
  rest::Award Award = {};
  bool Finished = false;
  bool Newquantity = false;   // there is new stock to look at
  std::int64_t Progress = 0;  // bought in this period

  std::int64_t price() const { return PriceDiscount != 0 ? PriceDiscount : PriceRaw; }
  std::int64_t remaining() const;
};

// What one level gives: to everybody, and to those who have bought the pass.
struct Awardscfg {
  static Awardscfg Read(const Json& json);
  std::int64_t Level = 0;
  Awards Vip0Awards = {}, Vip1Awards = {}, Vip2Awards = {};
};

// The top level's awards come again with every further level; so many of them wait.
struct MaxInfo {
  static MaxInfo Read(const Json& json);
  std::int64_t Maxlevel = 0, RecNum = 0, RecAdvanceNum = 0;
};

struct LevelAward {
  static LevelAward Read(const Json& json);
  std::vector<battlepass::Awardscfg> Awardscfg;
  std::vector<std::int64_t> RecNormal, RecAdvanced;  // the levels that are claimed
  battlepass::MaxInfo MaxInfo;
};

struct AwardStage {
  static AwardStage Read(const Json& json);
  std::int64_t UpgCum = 0;  // passes that must have been bought
  rest::Awards Awards = {};
};

// What all players get for the passes that are bought on their servers.
struct GlobalAward {
  static GlobalAward Read(const Json& json);
  std::int64_t VipPurchased = 0, BpassLevelLimit = 0;
  std::vector<std::int64_t> AwardReceived;  // indices of stages
  std::vector<AwardStage> AwardStages;

  bool isClaimed(std::size_t stage) const;
};

// What the purchase window promises.
struct UpAward {
  static UpAward Read(const Json& json);
  Awards AwardVip1, AwardVip2;
  std::vector<std::int64_t> Vip1Preview;  // levels
};

struct BattlePassAllInfo {
  static BattlePassAllInfo Read(const Json& json);
  battlepass::Roleinfo Roleinfo;
  battlepass::Confinfo Confinfo;
  battlepass::Quests Quests;
  std::vector<Product> Stores;
  battlepass::LevelAward LevelAward;
  battlepass::GlobalAward GlobalAward;
  battlepass::UpAward UpAward;
  std::string WeekTime;  // seconds until the weekly tasks begin anew
};

struct ParticipateServerData {
  static ParticipateServerData Read(const Json& json);
  std::string realm, name;
};

// The answer to a claim or a purchase: the parts of the pass that it has changed, and what it has brought.
struct Change {
  static Change Read(const Json& json);
  std::optional<battlepass::Roleinfo> Roleinfo;
  std::optional<battlepass::LevelAward> LevelAward;
  std::optional<battlepass::MaxInfo> MaxInfo;
  std::optional<battlepass::GlobalAward> GlobalAward;
  std::optional<std::vector<Product>> Store;
  std::int64_t levelAdd = 0, stoneConsume = 0;
  rest::Awards Awards;
};

}  // namespace battlepass
