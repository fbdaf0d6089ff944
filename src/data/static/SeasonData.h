#pragma once

#include <map>
#include <string>

#include "core/Singleton.h"
#include "platform/values/Json.h"

// The maps of seasons and DLC chapters, which come and go.
class SeasonData : public Singleton<SeasonData> {
 public:
  void Load();                                                // asks the server for both kinds
  std::map<std::string, Json, std::less<>> DLC_MapStageData;  // by id; a newer one replaces the older
};
