#pragma once

#include <cstdint>
#include <limits>
#include <map>
#include <set>

#include "data/player/UserEquipInfo.h"

// What decides in the windows of the hero's equipment.
namespace equipment {

using Items = std::vector<UserEquipInfo>;
using Props = std::map<std::string, std::int64_t>;  // how many the player holds of each

// What the server keeps of what the hero wears: at most one piece of each kind.
struct Group {
  std::string groupId;  // empty while there is none
  Items userEquip;

  static Group From(const Json& info);                   // without the pieces that the player lacks
  std::string Wearing(const UserEquipInfo& item) const;  // the ids that are worn then, joined by "_"
  std::string Without(const UserEquipInfo& item) const;
};

std::string JoinedIds(const Items& items);
void Remove(Items& items, const std::string& userCardId);
UserEquipInfo Owned(std::string_view userCardId);
Items AllOwned();  // the newest first

struct Filter {
  enum Order { kAsGot, kLeastFirst, kMostFirst };  // by the bonus of hit points

  EquipType kind = EquipType::wuqi;
  int Sort_level = 0;  // the tier; 0 is any
  Order Sort_Get = kAsGot;
  std::set<std::string> Sort_type;  // the card ids that are let through

  Items operator()(Items items) const;
};

// How far a piece has been forged within its tier.
struct ForgeProgress {
  explicit ForgeProgress(const Json& info);
  bool full() const { return now == max; }
  double share() const;  // 0 to 1
  std::string Percent() const;

  double now = 0, min = 0, max = 0;
};
std::string Written(double number);  // in full, and without a point when it is whole
// The piece as it was before its last advance: each new tier has brought one skill.
UserEquipInfo BeforeAdvance(const UserEquipInfo& item);

// What it costs to make a piece.
struct Recipe {
  enum Lack { kNothing, kCoins, kCash, kProps };
  struct Material {
    std::string id;
    std::int64_t needed;
  };

  explicit Recipe(const Json& entry, std::size_t mostMaterials = std::numeric_limits<std::size_t>::max());
  Lack CheckMateriaEnough(std::int64_t heldCoins, std::int64_t heldCash,
                          const Props& held) const;  // the first

  std::int64_t coins = 0, cash = 0;
  std::vector<Material> materials;
};
std::int64_t Held(const Props& props, const std::string& id);

// The server's list of what can be made, as the pieces that would come of it.
Items Makeable(const Json& info, const Props& held);
bool IsAffordable(const UserEquipInfo& makeable);

}  // namespace equipment
