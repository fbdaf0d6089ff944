/*
 * Keeps one index of all items and one of the owned ones, each emptied and refilled from an answer
 * of the server. Index::Add enters an item by id and by type at once, and Spend has to keep both
 * in step.
 */
#include "data/player/AlbumData.h"

#include "core/Session.h"
#include "data/player/UserData.h"
#include "data/static/PropDataBase.h"
#include "platform/values/Numbers.h"

// Signing out drops what was owned, while the catalogue stays.
static const AtSignOut kForget([] { AlbumData::Instance().ForgetOwned(); });

void AlbumData::ResetAllPropData(const Json& answer) {
  if (!answer) return;
  all_ = {};
  for (const Json& record : answer["data"]["Props"]) all_.Add(record);
}

void AlbumData::ResetUserPropData(const Json& answer) {
  if (!answer) return;
  owned_ = {};
  // Creates the entry even if nothing is limited, so that after an answer readers find an empty
  // list there.
  owned_.types[kForATime];
  for (const Json& record : answer["data"]["Props"]) {
    const std::string id = record["PropId"].text();
    const PropData* prop = PropDataBase::Instance().GetPropDataForID(id);
    if (!prop) continue;
    const auto limit = Clock::Read(prop->limitTime());  // none for "0000-00-00 00:00:00"
    // Both times go through the same conversion, so they compare on one scale. An item whose limit
    // is exactly now still counts.
    if (limit && Clock::FromUtc(*limit) < Clock::FromUtc(UserData::Now())) continue;
    owned_.Add(record);
    if (limit) owned_.types[kForATime].push_back(id);
  }
}

void AlbumData::Spend(std::string_view id, std::int64_t count) {
  const auto found = owned_.records.find(id);
  if (found == owned_.records.end()) return;
  // Of 5 held, spending 2 leaves 3; spending 5 or more removes the item altogether.
  if (const std::int64_t held = found->second["Cnt"].integer(); held > count) {
    found->second.set("Cnt", held - count);
    return;
  }
  // An item for a time stands under two types, hence the walk over all. It comes before the erase
  // below, which destroys the id that `found` refers to.
  for (auto& [type, ids] : owned_.types) std::erase(ids, found->first);
  owned_.records.erase(found);
}

// The pointer leads into the catalogue and must not be kept across ResetAllPropData.
const AlbumData::Ids* AlbumData::FindPropsByType(int type) const {
  const auto found = all_.types.find(type);
  return found == all_.types.end() ? nullptr : &found->second;
}

Json AlbumData::Index::Find(std::string_view id) const {
  const auto found = records.find(id);
  return found == records.end() ? Json() : found->second;
}

void AlbumData::Index::Add(const Json& record) {
  const std::string id = record["PropId"].text();
  if (!records.emplace(id, record).second) return;
  const int type = Narrow(record["Type"].integer());
  // Has to come before the next line, whose access creates the type and would hide that it is new.
  if (!types.contains(type)) order.push_back(type);
  types[type].push_back(id);
}
