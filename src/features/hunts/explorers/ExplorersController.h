#pragma once

#include <map>
#include <string>
#include <vector>

#include "core/Session.h"
#include "data/player/UserCardInfo.h"
#include "data/player/UserRuneInfo.h"

namespace explorers {

// The enemy of one mission.
struct MissionConfig {
  std::string ID, Hp, Name, Point;
  int Level = 0;
  std::vector<UserCardInfo> cards, contracts;
  std::vector<UserRuneInfo> runes;
};

struct MissionAward {
  std::string ID;
  Json FirstAward, RepeatAward;
  bool firstStatus = false, repeatStatus = false;  // still to be won
};

// A card or a piece of equipment that earns more points here, or has a skill more.
struct MissionAddition {
  enum { kScore = 1, kStrength = 2 };
  std::string CardId;
  std::int64_t Type = 0;
  std::string Value, Times;  // the points, or the skill's id
  bool isEquipment() const { return Json(CardId).integer() > 20000; }
};

// A skill that all enemies have, the stronger the later the mission.
struct MissionTheme {
  std::string SkillId;
  Json times;
  std::int64_t Item(int index) const { return times[index].integer(); }
};

}  // namespace explorers

// The secret land as the server has last told it, for all its windows.
class ExplorersController : public PerPlayer<ExplorersController> {
 public:
  void DecodeJson(const Json& data);  // lists that it does not speak of stay as they were

  const explorers::MissionConfig* GetMissionConfigByID(int id) const;
  const explorers::MissionAward* GetMissionAwardByID(int id) const;
  const std::map<int, explorers::MissionAward>& GetAwardDic() const { return AwardDic; }

  std::string Energy() const { return m_tempJsondata["Energy"].text(); }
  std::int64_t EnergyTimes() const { return m_tempJsondata["EnergyTimes"].integer(); }  // purchases left
  std::string Price() const { return m_tempJsondata["Price"].text(); }
  void SetEnergy(const Json& times, const Json& price, const Json& energy);
  std::string FightOverDate() const { return m_tempJsondata["FightOverDate"].text(); }
  std::string OverDate() const { return m_tempJsondata["OverDate"].text(); }        // of the exchange
  int ThroughNum() const;                                                           // missions passed
  int PresentMission() const;                                                       // below 1: none is chosen
  std::int64_t RankPoint() const { return m_tempJsondata["RankPoint"].integer(); }  // all that were earned
  std::string ValidPoint() const { return m_tempJsondata["ValidPoint"].text(); }    // left to spend
  void SetValidPoint(const std::string& points) { m_tempJsondata.set("ValidPoint", points); }

  std::string CurrentRank;  // as of the last ranking
  std::vector<explorers::MissionTheme> MissionTheme;
  std::vector<explorers::MissionAddition> StrengthAdditions, ScoreAddtions;

 private:
  Json m_tempJsondata = Json::Object();
  std::map<int, explorers::MissionConfig> ConfigDic;
  std::map<int, explorers::MissionAward> AwardDic;
};
