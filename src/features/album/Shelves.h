#pragma once

#include <vector>

#include "platform/scene/Task.h"
#include "platform/values/Json.h"

class AlbumData;

// Which items stand under which tab.
namespace album {

constexpr int kRelic = 12, kUsable = 100, kGiftBag = 200;  // types of items

struct Shelf {
  int key;
  std::vector<Json> items;  // records of the catalogue
};

std::vector<Shelf> RelicShelves(const AlbumData& data);      // all relics, by their rounds
std::vector<Shelf> WarehouseShelves(const AlbumData& data);  // what the player holds, by its types

// Asks for the catalogue, then for what the player holds, and tells AlbumData of each success.
Task<bool> RequestProps();

}  // namespace album
