#pragma once

#include <cstdint>
#include <string>
#include <vector>

#include "platform/values/Json.h"

// What the novice tasks' window reads from the server's answer.
namespace novice {

inline constexpr std::string_view kWaiting = "0", kClaimable = "1", kClaimed = "2";  // a "TaskStatus"

float Ratio(std::int64_t done, std::int64_t total);  // 0 without a total
std::vector<Json> SortedTasks(const Json& tasks);    // what can be claimed, then what is nearly done

// Whether the award of `stage` has been claimed. The last stage of the list that is no later one decides;
// without one it stays as it was.
bool StageReceived(const Json& received, const std::string& stage, bool before);

// The first condition for the next stage is a stage of the campaign, all others are days since registering.
bool ConditionHolds(const Json& state, std::size_t index);
bool IsUnlocked(const Json& state);

float PhaseProgress(std::int64_t stage, std::size_t stages, float ofThisStage);

}  // namespace novice
