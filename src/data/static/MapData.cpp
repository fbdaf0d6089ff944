/*
 * Turns the nested JSON of a map into stages and levels that can be reached by index. Arrange
 * sizes a list of slots by the number of records and lets each record name its slot; At reads a
 * slot back and gives null for one that stayed empty. MapData then notes where its boss and maze
 * are, so those lookups are plain index reads.
 */
#include "data/static/MapData.h"

#include <fmt/format.h>

#include <functional>

#include "core/DebugLog.h"

namespace {

// Puts each record of a list into the slot that it names itself. What names none of them is left out.
template <class T, class Slot>
std::vector<T> Arrange(const Json& list, Slot slotOf) {
  std::vector<T> slots(list.size());
  for (const Json& each : list) {
    T record(each);
    // A negative slot becomes a huge number in this cast, so the one comparison below rejects both
    // ends. Of two records that name the same slot, the later one stays.
    const auto slot = static_cast<std::size_t>(std::invoke(slotOf, record));
    if (slot < slots.size()) {
      slots[slot] = std::move(record);
    } else {
      DebugLog::LogWarning(fmt::format("There is no place {} for a part of the stage {}",
                                       static_cast<std::int64_t>(slot), each["MapStageDetailId"].text()));
    }
  }
  return slots;
}

template <class T>
const T* At(const std::vector<T>& slots, int index) {
  const auto slot = static_cast<std::size_t>(index);
  // An index of -1 fails the range check in the same way, and a default record in an unfilled slot
  // counts as false.
  return slot < slots.size() && slots[slot] ? &slots[slot] : nullptr;
}

}  // namespace

StageData::StageData(Json data)
    : Record(std::move(data)), levels_(Arrange<MapLevel>(OriginalData()["Levels"], [](const MapLevel& level) {
        // Levels count from 1 and slots from 0: level 3 of three goes to slot 2, and a level
        // without a number is left out.
        return level.ID() - 1;
      })) {}

const MapLevel* StageData::GetLevel(int index) const {
  return At(levels_, index);
}

MapData::MapData(Json data)
    : Record(std::move(data)),
      stages_(Arrange<StageData>(OriginalData()["MapStageDetails"], &StageData::Rank)) {
  for (const StageData& stage : stages_) {
    // A stage's rank is also its slot, so it can be given to Get later. Without such a stage the
    // -1 remains, and Get answers null.
    if (stage && stage.isBoss()) boss_ = stage.Rank();
    if (stage && stage.isMaze()) maze_ = stage.Rank();
  }
}

int MapData::StarMax() const {
  int stars = 0;
  // An empty slot has no levels and adds nothing.
  for (const StageData& stage : stages_) stars += stage.LevelCount();
  return stars;
}

const StageData* MapData::Get(int index) const {
  return At(stages_, index);
}
