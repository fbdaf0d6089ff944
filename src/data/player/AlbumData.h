#pragma once

#include <map>
#include <string>
#include <string_view>
#include <vector>

#include "core/Singleton.h"
#include "platform/values/Json.h"

// The items of the game and those that the player owns, by their ids and by their types. Whoever has asked
// the server for them tells the others here:
//
//   auto answer = co_await GameServer::Request("prop.php?do=GetUserProps");
//   AlbumData::Instance().ResetUserPropData(answer.Body);
//   ... AlbumData::Instance().FindPropDataByIdInUser(id)["Cnt"].integer() ...
class AlbumData : public Singleton<AlbumData> {
 public:
  using Ids = std::vector<std::string>;
  using Types = std::map<int, Ids>;
  static constexpr int kForATime =
      100000;  // a type beside the server's: what the player owns for a time only

  // An answer that never came changes nothing.
  void ResetAllPropData(const Json& answer);
  void ResetUserPropData(const Json& answer);           // what has expired is left out
  void Spend(std::string_view id, std::int64_t count);  // the server has taken so many
  void ForgetOwned() { owned_ = {}; }

  Json FindPropDataByIdInAll(std::string_view id) const {
    return all_.Find(id);
  }  // absent for an unknown one
  Json FindPropDataByIdInUser(std::string_view id) const { return owned_.Find(id); }
  const Ids* FindPropsByType(int type) const;  // of all items; null when there are none
  const Types& FindAddType() const { return all_.types; }
  const std::vector<int>& TypesInOrder() const { return all_.order; }  // as the catalogue first names them
  const Types& GetUserPropType() const { return owned_.types; }

 private:
  struct Index {
    std::map<std::string, Json, std::less<>> records;
    Types types;
    std::vector<int> order;
    Json Find(std::string_view id) const;
    void Add(const Json& record);  // the first one of an id counts
  };
  Index all_, owned_;
};
