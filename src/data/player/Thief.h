#pragma once

#include <string>
#include <vector>

#include "data/static/Record.h"

// A thief whom players have met while exploring, and can fight until it flees.
class Thief : public Record {
 public:
  using Record::Record;
  std::string ID() const { return Text("UserThievesId"); }
  std::string TypeID() const { return Text("ThievesId"); }
  int Type() const { return Whole("Type"); }
  bool isElite() const { return Type() == 2; }
  int Status() const { return Whole("Status"); }
  bool isNew() const { return Status() == 0; }
  bool isDead() const { return Status() == 2; }
  int FleeTime() const { return Whole("FleeTime"); }  // seconds left
  int Time() const { return Large("Time"); }
  int Round() const { return Whole("Round"); }
  int HPMax() const { return Large("HPCount"); }
  int HP() const { return Large("HPCurrent"); }

  // The player who has found it.
  std::string UID() const { return Text("Uid"); }
  std::string NickName() const { return Text("NickName"); }
  std::string Avatar() const { return Text("Avatar"); }
  std::string Sex() const { return Text("Sex"); }

  std::string MaxAttackUid() const { return Text("MaxAttackUid"); }
  std::string MaxAttackName() const { return Text("MaxAttackName"); }
  std::string LastAttackerUid() const { return Text("LastAttackerUid"); }
  std::string LastAttackerName() const { return Text("LastAttackerName", "--"); }

  // Its own name and look, if it has any.
  std::string ThievesName() const { return Text("thievesName"); }
  std::string ThievesAvatar() const { return Text("thievesAvatar"); }
  std::string ThievesSex() const { return Text("thievesSex"); }

  std::vector<std::string> Awards() const {
    std::vector<std::string> awards;
    for (Json award : OriginalData()["Awards"]) awards.push_back(award.text());
    return awards;
  }
};

// Those whom the player can fight now.
class ThievesInfo : public Record {
 public:
  using Record::Record;
  int CoolDown() const { return Whole("Countdown"); }  // seconds until the next fight
  int Count() const { return static_cast<int>(OriginalData()["Thieves"].size()); }
  Thief Get(int index) const { return Thief(OriginalData()["Thieves"][index]); }  // false past the end
  Thief GetByID(std::string_view id) const {
    for (Json thief : OriginalData()["Thieves"]) {
      if (Thief(thief).ID() == id) return Thief(thief);
    }
    return {};
  }
};
