#pragma once

#include "data/static/Record.h"

// The player's part in a battle of factions across game servers: its teams, where it is fought, and the
// ticket for it. What it lacks reads as an empty text.
class CrossServerInfo : public Record {
 public:
  using Record::Record;
  std::string GetBattleType() const { return Act()["Type"].text(); }
  std::string GetBetType() const { return Act()["BetType"].text(); }
  bool isGold() const { return GetBetType() != "1"; }
  std::string GetActRound() const { return Act()["Round"].text(); }
  std::string OpenLevel() const { return Act()["OpenLevel"].text(); }

  Json GetTeamInfo() const { return All()["actStatus"]["teamInfo"]; }
  std::string GetBattleId() const { return GetTeamInfo()["BattleId"].text(); }
  std::string GetBattleServer() const { return GetTeamInfo()["BattleServer"]["Domain"].text(); }
  std::string GetBattleServerPort() const { return GetTeamInfo()["BattleServer"]["Port"].text(); }
  std::string Gettime() const { return All()["time"].text(); }
  std::string GetSign() const { return All()["sign"].text(); }

  // The player, as those of other servers see it.
  Json GetMyTeam() const;  // absent before the player has a faction
  std::string myServerName() const { return GetMyTeam()["ServerName"].text(); }
  std::string myCrossUID() const;
  std::string myCrossName() const;

 private:
  Json All() const { return OriginalData()["actTeamInfo"]; }
  Json Act() const { return All()["actInfo"]; }
};
