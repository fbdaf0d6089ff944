/*
 * Keeps the arrangement of blessings in a fixed row of slots, where an empty record means an empty
 * slot. CanBeEquip holds the rules on capacity, open slots and level, while Equip only refuses
 * empty records, duplicates and a full row. A caller that needs the rules must therefore ask
 * CanBeEquip first.
 */
#include "features/xeno/bless/BlessChoice.h"

namespace xeno {

BlessChoice::BlessChoice(UserBlessInfo info) : info_(std::move(info)) {
  const auto mods = info_.BlessmodList();
  for (const std::string& id : info_.RoleChoosedMod()) {
    if (const auto mod = std::ranges::find(mods, id, &BlessmodByLevel::Id); mod != mods.end()) Equip(*mod);
  }
}

std::optional<int> BlessChoice::SlotOf(std::string_view id) const {
  for (int slot = 0; slot < kSlots; ++slot) {
    if (at(slot) && at(slot).Id() == id) return slot;
  }
  return {};
}

Ids BlessChoice::ids() const {
  Ids all;
  for (const BlessmodByLevel& mod : slots_) {
    // Gaps are left out, so the position in the list need not be the slot.
    if (mod) all.push_back(mod.Id());
  }
  return all;
}

std::int64_t BlessChoice::Cost() const {
  std::int64_t sum = 0;
  for (const BlessmodByLevel& mod : slots_) sum += mod.Cost();
  return sum;
}

bool BlessChoice::CanBeEquip(const BlessmodByLevel& mod, int level) const {
  return Affords(mod) && std::ssize(ids()) < std::min(info_.RoleSlotNum(), kSlots) &&
         level >= mod.Deblockinglevel() && !SlotOf(mod.Id());
}

std::optional<int> BlessChoice::Equip(const BlessmodByLevel& mod) {
  if (!mod || SlotOf(mod.Id())) return {};
  for (int slot = 0; slot < kSlots; ++slot) {
    if (at(slot)) continue;
    slots_[slot] = mod;
    return slot;
  }
  return {};
}

LevelOffer NextLevelOffer(const UserBlessInfo& info, const Levels& levels) {
  const std::int64_t lacking = levels.Begin(levels.At(info.RoleExp()) + 1) - info.RoleExp();
  // If 250 are lacking and a unit brings 100 for 5 stones, two units are charged, 10 stones, for
  // all 250.
  const std::int64_t units = info.BuyExp() > 0 ? lacking / info.BuyExp() : 0;
  return {static_cast<int>(lacking), units * info.BuyExpConsumeStone()};
}

}  // namespace xeno
