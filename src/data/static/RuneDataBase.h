#pragma once

#include <functional>

#include "core/Singleton.h"
#include "data/static/Records.h"
#include "data/static/RuneData.h"
#include "data/static/StaticTable.h"

// Which runes a list shows: flags of elements and of stars.
namespace RuneMask {
enum : unsigned {
  Property_1 = 1,
  Property_2 = 2,
  Property_3 = 4,
  Property_4 = 8,
  Property_All = 15,
  Star_1 = 16,
  Star_2 = 32,
  Star_3 = 64,
  Star_4 = 128,
  Star_5 = 256,
  Star_All = 4080
};
}

// All runes of the game.
class RuneDataBase : public StaticTable, public Singleton<RuneDataBase> {
 public:
  RuneDataBase();

  const RuneData* GetRuneForID(std::string_view id) const { return runes_->Find(id); }
  const RuneData* GetRuneForName(std::string_view name) const;
  const Json& GetAllRunes() const { return list(); }
  Json GetRuneDataForID(int id) const;
  void EachRuneInDic(const std::function<void(const RuneData&)>& action) const;
  std::vector<const RuneData*> GetRunes(unsigned mask) const;  // of RuneMask; the least come first
  // The name of an element in the player's language.
  static std::string GetRuneRaceStringId(std::string_view property);

 private:
  void Build(const Json& list) override;

  Lasting<Records<RuneData>> runes_;
};
