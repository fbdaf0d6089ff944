#pragma once

#include "data/static/Record.h"

// One game server that players can choose, as the account service lists it.
class GameServerItem : public Record {
 public:
  using Record::Record;
  GameServerItem(std::string_view id, std::string_view name, std::string_view ip, std::string_view chatIp,
                 std::string_view chatPort, std::string_view state)
      : Record(Json::Object({{"gsId", id},
                             {"gsName", name},
                             {"gsIp", ip},
                             {"gsChatIp", chatIp},
                             {"gsChatPort", chatPort},
                             {"gsState", state}})) {}

  std::string gsId() const { return Text("gsId"); }
  std::string gsName() const { return Text("gsName"); }
  std::string gsDesc() const { return Text("gsDesc"); }  // its name as shown in the game
  std::string gsIp() const { return Text("gsIp"); }
  std::string gsPort() const { return Text("gsPort"); }
  std::string gsChatIp() const { return Text("gsChatIp"); }
  std::string gsChatPort() const { return Text("gsChatPort"); }
  std::string gsState() const { return Text("gsState"); }
  std::string gsServiceType() const { return Text("gsServiceType"); }
  std::string gsServiceUrl() const { return Text("gsServiceUrl"); }
  std::string gsPlatform() const { return Text("gsPlatform"); }
  std::string gsCreateDate() const { return Text("gsCreateDate"); }
  std::string userCount() const { return Text("userCount"); }
  bool InMaintenance() const { return gsState() == "6"; }

  // Where a player is sent who has chosen none: the server of the last time if it is still listed, else the
  // recommended one. None without a recommendation.
  static GameServerItem Default(const Json& list, const Json& recommended, std::string_view last);
};
