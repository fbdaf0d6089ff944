#pragma once

#include <utility>

#include "data/static/Record.h"

// What the server says of one map's nightmare form.
class MapHardState : public Record {
 public:
  using Record::Record;
  bool HardMode() const { return Text("Status") == "1"; }  // the player has upgraded the map to it
  bool CanUpgrade() const { return Text("Pass") == "1"; }
  int UpgradeCost() const { return Whole("Coin"); }
};

// What the server says of the nightmare forms of all maps.
class UserMapHardStates {
 public:
  explicit UserMapHardStates(Json answer) : states_(std::move(answer)) {}
  // An empty record for a map that the server has not named.
  MapHardState Of(std::string_view map) const {
    for (Json state : states_) {
      if (state["MapStageId"].text() == map) return MapHardState(state);
    }
    return {};
  }

 private:
  Json states_;
};
