#pragma once

#include <functional>

#include "core/Singleton.h"
#include "data/static/Records.h"
#include "data/static/SkinData.h"
#include "data/static/StaticTable.h"

// The skins of all cards.
class SkinDataBase : public StaticTable, public Singleton<SkinDataBase> {
 public:
  SkinDataBase();

  // The card's own look comes first. Null for a card that has no skins.
  const std::vector<const SkinData*>* GetSkinDatasForCardID(const std::string& cardId) const;
  const SkinData* GetSkinForID(const std::string& key) const;  // card id and skin id in one: "1232"
  void EachSkinInDic(const std::function<void(const SkinData&)>& action) const;

 private:
  struct Skins {
    std::vector<SkinData> all;
    std::unordered_map<std::string, const SkinData*> byKey;
    std::unordered_map<std::string, std::vector<const SkinData*>> byCard;
  };
  void Build(const Json& list) override;

  Lasting<Skins> skins_;
};
