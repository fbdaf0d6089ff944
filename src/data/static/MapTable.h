#pragma once

#include "data/static/MapData.h"
#include "data/static/Records.h"
#include "data/static/StaticTable.h"

// A chain of maps, as the story and its nightmare form have one each. Map is the type of its maps.
template <class Map>
class MapTable : public StaticTable {
 public:
  const std::vector<const Map*>& MapArray() const { return chain_->order; }  // by rank
  const StageData* GetStageData(const std::string& id) const;
  int StageCount() const { return IsLoaded() ? chain_->stageCount : 0; }  // without mazes

 protected:
  MapTable(std::string_view copy, std::string_view operation);
  const Map* Find(const std::string& id) const;

 private:
  struct Chain {
    std::vector<Map> maps;
    std::vector<const Map*> order;
    std::unordered_map<std::string, const Map*> byId;
    std::unordered_map<std::string, const StageData*> stages;
    int stageCount = 0;
  };
  Form MakeForm() const override;
  void Build(const Json& list) override;

  Lasting<Chain> chain_;
};
