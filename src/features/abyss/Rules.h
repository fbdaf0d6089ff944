#pragma once

#include <span>

#include "features/abyss/service/AbyssRecords.h"

// What decides in the abyss's windows.
namespace abyss {

// A time of the service, "2026-01-05T12:00:00+08:00", as "2026/01/05 12:00". Empty for what is none.
std::string RealmTime(std::string_view time);
std::string TimeAsWritten(std::string_view time);  // without regard to its zone

// Layers and runs.

enum class Entry { Unreachable, OtherRunOpen, Enter, Continue };
Entry GetLayerBattleStatus(const AbyssRecordsData& layer, const AbyssLayerInstanceData& run);
int LayerToFocus(const AbyssData& season);  // its index; -1 without layers
bool BlessingIsPending(const AbyssLayerInstanceData& run);
bool ItemsPayRefresh(const AbyssData& season, int itemsOwned);
bool IsBreakThrough(const LayerComplete& summary);
int CrystalsObtained(const LayerComplete& summary);

// The last digit of a disturbance is its level, the others name its family.
struct DisturbanceChange {
  enum Status { Raised, Lowered, Added };
  std::vector<int> before, after;
  Status status = Raised;  // of the last one that changed
  friend bool operator==(const DisturbanceChange&, const DisturbanceChange&) = default;
};
DisturbanceChange CompareDisturbances(const std::vector<int>& before, const std::vector<int>& after);

// The shop.

int PriceOf(const CargoProductsData& product);
bool IsLocked(const CargoProductsData& product);
std::optional<int> PiecesLeft(const CargoProductsData& product);  // nothing without a limit
inline bool IsSoldOut(const CargoProductsData& product) {
  return PiecesLeft(product) == 0;
}
int MostPieces(const CargoProductsData& product, std::int64_t crystals, std::int64_t prayerStones);
int PiecesAt(float slider, int most);  // between two counts, the greater
std::string RemainderTime(int seconds);

// One cover over neighbouring products of a row that wait for the same thing.
struct Cover {
  static constexpr int kSealed = -1;
  int first = 0, cells = 0;
  int level = kSealed;  // the depth that frees them, unless the player can
  friend bool operator==(const Cover&, const Cover&) = default;
};
std::vector<Cover> CoversOf(std::span<const CargoProductsData> row);

template <class T>
std::vector<std::vector<T>> InRowsOf(std::size_t length, const std::vector<T>& all) {
  std::vector<std::vector<T>> rows((all.size() + length - 1) / length);
  for (std::size_t i = 0; i < all.size(); ++i) rows[i / length].push_back(all[i]);
  return rows;
}

}  // namespace abyss
