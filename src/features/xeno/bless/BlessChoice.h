#pragma once

#include <array>

#include "features/xeno/service/Levels.h"
#include "features/xeno/service/XenoRecords.h"

namespace xeno {

// The blessings in the player's slots while he arranges them. Capacity and open slots are read from the
// record each time, so a level that is bought counts at once.
class BlessChoice {
 public:
  static constexpr int kSlots = 6;

  BlessChoice() = default;
  explicit BlessChoice(UserBlessInfo info);  // of its chosen ones, those that it lists and that have a slot
  void Know(UserBlessInfo info) { info_ = std::move(info); }  // as it is now; what he has arranged stays

  const BlessmodByLevel& at(int slot) const { return slots_.at(slot); }  // false when it is empty
  std::optional<int> SlotOf(std::string_view id) const;
  Ids ids() const;  // as they are saved
  std::int64_t Cost() const;
  bool Affords(const BlessmodByLevel& mod) const { return Cost() + mod.Cost() <= info_.RoleCosts(); }
  bool CanBeEquip(const BlessmodByLevel& mod, int level) const;

  std::optional<int> Equip(const BlessmodByLevel& mod);  // into the first empty slot
  void Unload(int slot) { slots_.at(slot) = {}; }
  void Swap(int one, int other) { std::swap(slots_.at(one), slots_.at(other)); }

 private:
  UserBlessInfo info_;
  std::array<BlessmodByLevel, kSlots> slots_;
};

// The experience that the next level lacks, and its price in prayer stones. A part of a unit is free.
struct LevelOffer {
  int buyExp = 0;
  std::int64_t currency = 0;
};
LevelOffer NextLevelOffer(const UserBlessInfo& info, const Levels& levels);

}  // namespace xeno
