/*
 * Finds the player's team by his faction and puts that team's server name before his id and name,
 * as in "S1|42"; without a faction nothing stands before the "|".
 */
#include "data/player/CrossServerInfo.h"

#include "data/player/UserData.h"
#include "data/player/UserInfo.h"

Json CrossServerInfo::GetMyTeam() const {
  const std::string& faction = UserData::Instance().MyCrossServerFaction;
  if (faction == "1") return GetTeamInfo()["RedTeam"];
  if (faction == "2") return GetTeamInfo()["BlueTeam"];
  return {};
}
std::string CrossServerInfo::myCrossUID() const {
  return myServerName() + "|" + UserData::Info()->UID();
}
std::string CrossServerInfo::myCrossName() const {
  return myServerName() + "|" + UserData::Info()->NickName();
}
