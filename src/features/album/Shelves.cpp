/*
 * Builds the shelves that the album's item pages show under tabs, and requests the data behind
 * them. RequestProps puts its answers into AlbumData, from which the two shelf functions read.
 * Shelves are copies made at that moment, so they have to be built again after new data has come.
 */
#include "features/album/Shelves.h"

#include <algorithm>

#include "data/player/AlbumData.h"
#include "net/GameServer.h"
#include "platform/values/Numbers.h"
#include "platform/values/Text.h"

namespace album {
namespace {

// The order on a shelf: two certain items lead, then greater ids come first. An id that is no number counts
// as the greatest.
auto Standing(const Json& item) {
  std::string id = item["PropId"].text();
  const int lead = id == "9001" ? 2 : id == "9002" ? 1 : 0;
  const std::int64_t number = Text::Whole(id).value_or(INT64_MAX);
  // Sorted with std::greater, 9001 comes first, then 9002, then for instance 250 before 30.
  // Compared as text alone, 30 would come before 250; the text only settles ties between equal
  // numbers.
  return std::tuple(lead, number, std::move(id));
}

Shelf Held(const AlbumData& data, int type) {
  Shelf shelf{type, {}};
  const auto owned = data.GetUserPropType().find(type);
  if (owned == data.GetUserPropType().end()) return shelf;
  for (const std::string& id : owned->second) {
    const Json item = data.FindPropDataByIdInAll(id);
    // A gift bag with none left vanishes from the shelf, while items of other types stay as long
    // as the player's ids include them.
    const bool usedUp =
        item["Type"].integer() == kGiftBag && data.FindPropDataByIdInUser(id)["Cnt"].integer() <= 0;
    if (item && !usedUp) shelf.items.push_back(item);
  }
  std::ranges::sort(shelf.items, std::greater(), Standing);
  return shelf;
}

}  // namespace

std::vector<Shelf> RelicShelves(const AlbumData& data) {
  std::vector<Shelf> shelves;
  const AlbumData::Ids* relics = data.FindPropsByType(kRelic);
  if (!relics) return shelves;
  for (const std::string& id : *relics) {
    const Json relic = data.FindPropDataByIdInAll(id);
    const int round = Narrow(relic["Round"].integer());
    // A round gets its shelf when its first relic turns up, so the tabs follow the order of the
    // ids, not of the round numbers.
    const auto shelf = std::ranges::find(shelves, round, &Shelf::key);
    (shelf == shelves.end() ? shelves.emplace_back(Shelf{round, {}}) : *shelf).items.push_back(relic);
  }
  return shelves;
}

std::vector<Shelf> WarehouseShelves(const AlbumData& data) {
  constexpr int kFirstListed = 5, kNotListed = 99;
  if (data.FindAddType().empty()) return {};
  std::vector<Shelf> shelves{Held(data, AlbumData::kForATime)};
  for (int type : {kGiftBag, kUsable})
    if (data.FindPropsByType(type)) shelves.push_back(Held(data, type));
  for (int type : data.TypesInOrder()) {
    // Types placed above are found here and get no second tab.
    const bool listed = std::ranges::find(shelves, type, &Shelf::key) != shelves.end();
    if (!listed && type >= kFirstListed && type != kRelic && type != kNotListed)
      shelves.push_back(Held(data, type));
  }
  return shelves;
}

Task<bool> RequestProps() {
  const auto all = co_await GameServer::Request("prop.php?do=GetAllProp", {}, Asker::Player);
  if (!all) co_return false;
  AlbumData::Instance().ResetAllPropData(all.Body);
  const auto owned = co_await GameServer::Request("prop.php?do=GetUserProps", {}, Asker::Player);
  if (owned) AlbumData::Instance().ResetUserPropData(owned.Body);
  co_return owned.Success();
}

}  // namespace album
