#pragma once

#include <span>

#include "features/coopmaze/CoopMazeProtocol.h"
#include "platform/values/Json.h"

// What the windows of the co-op maze decide and write.
namespace coopmaze {

constexpr int kPortalsOnPage = 4, kPortalSlots = 16;
int PageCount(std::size_t portals);
int PageOfMap(std::int64_t mapId, int pages);  // counted from 1
bool IsLocked(const Json& hall);
std::string OpenTimes(const Json& periods);

// The room that a quick join takes; null when none fits.
const CoopMazeProtocol::RoomInfo* FirstJoinable(std::span<const CoopMazeProtocol::RoomInfo> rooms,
                                                std::int64_t legionId);
// A room as a chat link carries it: JSON with "@" for its quotes, and nothing in it that markup minds.
std::string RoomText(const Json& room);

// The data of an answer that a member has relayed; absent unless it tells of that member's own deed.
// It moves no other hero.
Json RelayedData(const CoopMazeProtocol::SyncData& sync);
std::int64_t EventAmount(const Json& event);  // for whoever has set it off
std::string Minutes(double seconds);          // "02:05"

}  // namespace coopmaze
