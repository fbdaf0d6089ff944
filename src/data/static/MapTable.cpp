/*
 * Builds a chain of maps from the server's list and indexes it by rank, map id and stage id. Build
 * fills a local Chain and publishes it only at the end, so a list that throws leaves the previous
 * chain in use. The lookups read whichever chain is current.
 */
#include "data/static/MapTable.h"

#include <fmt/format.h>

#include "core/DebugLog.h"
#include "core/GameClient.h"
#include "data/static/MapDataBase.h"
#include "data/static/MapDataBaseHard.h"

template <class Map>
MapTable<Map>::MapTable(std::string_view copy, std::string_view operation)
    : StaticTable({.copy = copy, .operation = operation, .savesEmpty = true, .loadsEmpty = true}) {
  // Must run in this constructor or later: while StaticTable is being constructed, virtual calls
  // do not yet reach this class's Build.
  LoadCopy();
}

template <class Map>
Form MapTable<Map>::MakeForm() const {
  return {{"stageNum", *GameClient::Instance().m_n32MapStageNum}};
}

template <class Map>
void MapTable<Map>::Build(const Json& list) {
  if (!list.isArray()) throw std::runtime_error("there are no maps");
  const int most = *GameClient::Instance().m_n32MapStageNum;
  Chain chain;
  for (const Json& each : list) {
    // The first map without stages ends the chain, even if others follow it.
    if (std::ssize(chain.maps) >= most || !each["MapStageDetails"]) break;  // the chain ends here
    chain.maps.emplace_back(each);
    if (chain.maps.back().ID().empty()) throw std::runtime_error("a map has no id");
  }

  chain.order.resize(chain.maps.size());
  // Pointers are taken only now that the vector has stopped growing; growth would move the maps
  // and leave them dangling.
  for (const Map& map : chain.maps) {
    const auto rank = static_cast<std::size_t>(map.Rank());
    // Three maps may have the ranks 0 to 2. One with rank 3 is logged and skipped, so neither it
    // nor its stages can be found by id.
    if (rank >= chain.order.size()) {
      DebugLog::LogError("MapUI rank out of range");
      continue;
    }
    chain.order[rank] = &map;
    chain.byId[map.ID()] = &map;
    for (int i = 0; i < map.StageCount(); ++i) {
      if (const StageData* stage = map.Get(i)) {
        chain.stages[stage->ID()] = stage;
        if (!stage->isMaze()) ++chain.stageCount;
      } else {
        DebugLog::LogWarning(fmt::format("The map {} has no stage {}", map.ID(), i));
      }
    }
  }
  // Closes the gaps that skipped ranks leave. With the ranks 0, 2 and 7, slot 1 is empty and the
  // list shrinks to two, so a position in it need not equal a rank.
  std::erase(chain.order, nullptr);
  DebugLog::Log(fmt::format("Map count: {} stage count: {}", chain.order.size(), chain.stages.size()));
  // Moving the chain hands over the vector's buffer, so the maps keep their addresses and the
  // indexes still point at them.
  chain_.Replace(std::move(chain));
}

template <class Map>
const Map* MapTable<Map>::Find(const std::string& id) const {
  const auto found = chain_->byId.find(id);
  return found == chain_->byId.end() ? nullptr : found->second;
}
template <class Map>
const StageData* MapTable<Map>::GetStageData(const std::string& id) const {
  const auto found = chain_->stages.find(id);
  return found == chain_->stages.end() ? nullptr : found->second;
}

// The member templates are defined in this source file, so each map type in use has to be
// instantiated here.
template class MapTable<MapData>;
template class MapTable<NightmareMap>;
