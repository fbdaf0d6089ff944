/*
 * Holds the maze's decisions and texts as functions that keep no state, so the windows can share
 * them. They work out pages, locks and joinable rooms, write texts for labels and links, and
 * reduce what a member relays to his own deeds.
 */
#include "features/coopmaze/Rules.h"

#include <fmt/format.h>

#include <algorithm>

#include "platform/values/Text.h"
#include "ui/kit/time/Duration.h"

namespace coopmaze {

using namespace CoopMazeProtocol;

// Counts at least one page: 0 portals give 1, 5 give 2, and more than 16 still give 4.
int PageCount(std::size_t portals) {
  const int shown = static_cast<int>(std::clamp<std::size_t>(portals, 1, kPortalSlots));
  return (shown + kPortalsOnPage - 1) / kPortalsOnPage;
}

// Maps 9 to 12 are on page 1 and 13 begins page 2. A smaller id gives page 1, one too large the
// last page.
int PageOfMap(std::int64_t mapId, int pages) {
  constexpr std::int64_t kFirstMap = 9;
  return static_cast<int>(
      std::min<std::int64_t>((std::max(mapId, kFirstMap) - kFirstMap) / kPortalsOnPage + 1, pages));
}

bool IsLocked(const Json& hall) {
  return hall["islock"].integer(1) == 0;  // so the server has it
}

string OpenTimes(const Json& periods) {
  string times;
  for (Json period : periods) times += period["start"].text() + "-" + period["end"].text() + "  ";
  // Cuts the trailing blanks. Without periods nothing is found, npos + 1 is 0, and the text stays
  // empty.
  return times.erase(times.find_last_not_of(' ') + 1);
}

const RoomInfo* FirstJoinable(std::span<const RoomInfo> rooms, std::int64_t legionId) {
  const auto found = std::ranges::find_if(rooms, [&](const RoomInfo& room) {
    return room.members < kRoomSize && (room.condition != SameLegion || room.legionId == legionId);
  });
  return found == rooms.end() ? nullptr : &*found;
}

string RoomText(const Json& room) {
  const string json = room.dump();
  string text;
  for (std::size_t i = 0; i < json.size(); ++i) {
    const bool escaped = json[i] == '\\';
    const char letter = json[escaped ? ++i : i];
    if (letter == '"' && !escaped) {
      text += '@';
    } else if (std::string_view("\"@<>&'").find(letter) != string::npos) {
      text += fmt::format("\\u{:04x}", int{letter});
    } else {
      if (escaped) text += '\\';
      text += letter;
    }
  }
  return text;
}

// Keeps only the sender's own place: where he says that the others stand may be outdated, or a lie.
static Json WithStanceOf(const string& uid, Json data) {
  // A seat "7_12" becomes "12" if member 12 relays it and 0 if member 5 does. The number of seats
  // stays the same.
  Json stance = Json::Array();
  for (Json seat : data["Stance"])
    stance.push(std::ranges::count(Text::Split(seat.text(), "_"), uid) > 0 ? Json(uid) : Json(0));
  data.set("Stance", stance);
  return data;
}

Json RelayedData(const SyncData& sync) {
  const Json data = Json::TryParse(sync.param2)["data"];
  const auto isSender = [&](const Json& uid) { return uid && uid.text() == sync.uid; };
  switch (sync.op) {
    case Move:
      // A move that set off an event counts only if the event is the sender's own.
      return data["Stance"].isArray() && (!data["IsEvent"].flag() || isSender(data["Events"]["uid"]))
                 ? WithStanceOf(sync.uid, data)
                 : Json();
    case Battle:
      return isSender(data["ExtData"]["Uid"]) ? data : Json();
    case Revive:
      return isSender(data["Uid"]) ? WithStanceOf(sync.uid, data) : Json();
    default:
      return {};
  }
}

// The amount is either one number or a list of shares by uid; without a share for the event's uid
// it is 0.
std::int64_t EventAmount(const Json& event) {
  if (!event["num"].isArray()) return event["num"].integer();
  std::int64_t amount = 0;
  for (Json share : event["num"])
    if (share["uid"].text() == event["uid"].text()) amount = share["num"].integer();
  return amount;
}

string Minutes(double seconds) {
  // Negative time shows as zero, and the upper bound keeps the number within an int.
  return MinutesAndSeconds(static_cast<int>(std::clamp(seconds, 0., 1e9)));
}

}  // namespace coopmaze
