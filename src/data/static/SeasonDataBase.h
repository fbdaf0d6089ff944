#pragma once

#include "core/Singleton.h"
#include "platform/values/Json.h"

// The season that the whole game is in. The server tells it at sign-in and with the skills.
class SeasonDataBase : public Singleton<SeasonDataBase> {
 public:
  int SeasonGlobal = 0;
  void Reset(const Json& season);  // anything but a whole number changes nothing
};
