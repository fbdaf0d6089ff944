#pragma once

#include "features/campaign/world/Landmark.h"

namespace campaign {

enum class ActivityType {
  moshenshilian,      // the devil trials in their first form,
  moshensinue,        // and in the later one
  moshenruqin,        // the war against the world's boss
  xingchenyuanzheng,  // the star expedition
  ranshaozhengtu,     // the journey
  dixiacheng,         // the dungeon
  mijingtansuo,       // the secret land
  shenmizhita,        // the mystic maze
  wuxianmogong,       // the endless palace
  seasonMap,
  menghuilizhan,  // the DLC chapters
};
constexpr std::string_view NamesOf(ActivityType) {
  return "moshenshilian moshensinue moshenruqin xingchenyuanzheng ranshaozhengtu dixiacheng mijingtansuo "
         "shenmizhita wuxianmogong seasonMap menghuilizhan";
}

bool IsOpen(ActivityType type);  // now, for the player

}  // namespace campaign

// The entrance of a mode outside the city. It is grey when the mode was closed as the map opened, and a tap
// then tells why.
class MapSpecialPoint : public Landmark {
 public:
  void Created() override;
  virtual void InitState();
  virtual void onSelect();
  void OnClick() { onSelect(); }
  CALLS(MapSpecialPoint, OnClick)

  SETTING(campaign::ActivityType, _type, campaign::ActivityType::moshenshilian);
  SETTING(std::string, emblem, {});  // a sprite
  SETTING(std::string, nameId, {});

 private:
  bool isOpen = false;
};

// The season leads to its chapter, or else to the map of an event.
class MapSeasonPoint : public MapSpecialPoint {
 public:
  void InitState() override;
  void onSelect() override;
  CALLS(MapSeasonPoint)

 private:
  enum class State { Closed, EventMap, Chapter };
  State seasonState = State::Closed;
  bool activityOver = true;
};
