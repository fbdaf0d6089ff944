#pragma once

#include <algorithm>
#include <array>
#include <map>
#include <optional>
#include <string>
#include <vector>

#include "core/Session.h"
#include "platform/values/Json.h"

namespace palace {

using Ids = std::vector<std::string>;
inline bool Has(const Ids& ids, std::string_view id) {
  return std::ranges::find(ids, id) != ids.end();
}

// That so many cells of a grid take; at least one. `perLine` 0 has no limit.
inline float RowsOf(std::size_t cells, int perLine) {
  return perLine > 0 && cells > 0 ? static_cast<float>((static_cast<int>(cells) - 1) / perLine + 1) : 1;
}

// Something that a run uses up, and that crystals buy back in bundles.
struct Supply {
  enum Kind { kTicket = 9001, kLifePoint, kActionPower };
  int Max = 0, Now = 0, BuyNum = 0, Price = 0, BuyType = 0;
};

}  // namespace palace

// A relic.
struct HolyModel {
  explicit HolyModel(const Json& entry);
  bool equippable() const { return Status == 1 || Status == 2; }
  std::string PropId, Name, Price, Description;
  palace::Ids KeyWords;
  int Status;
};

// A rule of a scene.
struct KeyWordLevel {
  explicit KeyWordLevel(const Json& entry);
  int ID;
  std::string Name, Launchtype, Launchcondition, AffectValue, AffectValue2, Description;
};

// A property of relics. It activates the scene keywords that it relates to.
struct KeyWordHoly {
  explicit KeyWordHoly(const Json& entry);
  int ID;
  std::string Name, Description;
  palace::Ids KwLeIDs;
};

// The enemy of a scene. Each entry is a list of parts.
struct PalaceNPC {
  explicit PalaceNPC(const Json& entry);
  int ID, Difficulty;
  std::vector<palace::Ids> Cards;     // card, level, new skill
  std::vector<palace::Ids> ConCards;  // card, level, contract skill, new skill
  std::vector<palace::Ids> Equips;    // equipment, level, new skill, supplementary skill, one more
  std::vector<palace::Ids> Runes;     // rune, level
};

// A scene: a fight, or an event without one.
struct PalaceLevelData {
  explicit PalaceLevelData(const Json& entry);
  std::string ID, Name, Type;
  int ActionPower, LiftPoint, Fight, IsBoss;
  palace::Ids keyIds;
  std::optional<PalaceNPC> NPC;
};

// All that is known of the endless palace. A run climbs layers of up to three scenes.
class EndlessPalaceData : public PerPlayer<EndlessPalaceData> {
 public:
  void InitHomeData(const Json& data);  // what it does not mention stays
  void InitHolyData(const Json& body);
  void InitKwLevelData(const Json& body);
  void InitKwHolyData(const Json& body);
  void InitKwHolyTypeData(const Json& data);
  void InitCurHolyData(const Json& data);

  // Null for what a table lacks.
  const HolyModel* GetHolyModelData(const std::string& id) const;
  const KeyWordHoly* GetKeyWordHolyData(const std::string& id) const;
  const KeyWordLevel* GetKeyWordLevelData(const std::string& id) const;

  void SetHolyStatus(const std::string& id, int status);
  void SetCurHolyList(palace::Ids ids);
  // An award that has just arrived. Its coins and crystals go into the profile here, however often it is
  // shown.
  void SetLevelAwardData(const Json& award);

  palace::Ids KeywordsOf(const palace::Ids& relics) const;  // each once
  // Those of a scene's keywords that a relic keyword relates to, and those that these relics activate.
  palace::Ids Related(const std::string& keyword, const palace::Ids& sceneKeywords) const;
  palace::Ids Activated(const palace::Ids& relics, const palace::Ids& sceneKeywords) const;

  palace::Supply& supply(palace::Supply::Kind kind);
  std::string GetTicketDisplay() const;
  std::string GetLifePointDisplay() const;
  std::string GetActionPowerDisplay() const;
  std::string GetHolySpiritDisplay() const { return std::to_string(HolySpirit_Now); }

  bool InChallenge = false;  // a run is under way
  std::string ActivityTime, Describe, LayerNow;
  int HolySpirit_Max = 0, HolySpirit_Now = 0;  // the money of its shops
  palace::Supply Ticket, LifePoint, ActionPower;
  std::array<std::optional<PalaceLevelData>, 3> PalaceLevelDatas;
  palace::Ids selHolyList;                 // the relics to take into a run
  palace::Ids curHolyList, curHolyKwList;  // the relics last asked for, and their keywords
  palace::Ids canActiveLvKwIDs;
  Json LevelAwardData;                                           // waits to be shown
  std::vector<std::pair<std::string, palace::Ids>> HolyTypeDic;  // relic keywords by their type's name
  int TakeHolyNumMax = 0, EquipHolyNumMax = 0;                   // relics for a run, and for a scene

 private:
  bool ReadLayer(const Json& layer);
  std::map<std::string, HolyModel> allHolyDic;
  std::map<std::string, KeyWordLevel> allKwLevelDic;
  std::map<std::string, KeyWordHoly> allKwHolyDic;
};
