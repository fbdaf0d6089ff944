/*
 * Flattens the server's lists, one for each card, into one vector and indexes it by card and by
 * joined key. The indexes point into that vector, and all three are replaced together.
 */
#include "data/static/SkinDataBase.h"

#include <fmt/format.h>

#include <algorithm>

#include "core/DebugLog.h"

SkinDataBase::SkinDataBase()
    : StaticTable({.copy = "AllSkins", .operation = "cardSkins.php?do=GetAllCardSkins"}) {
  LoadCopy();
}

void SkinDataBase::Build(const Json& list) {
  if (!list.isArray()) throw std::runtime_error("there is no list");
  Skins skins;
  for (const Json& ofCard : list) {
    // The card's own look is made up here with SkinId 0, taking the card's id from its first skin.
    if (!ofCard.empty())
      skins.all.emplace_back(Json::Object({{"CardId", ofCard[0]["CardId"]}, {"SkinId", 0}}));
    for (Json skin : ofCard) skins.all.emplace_back(std::move(skin));
  }
  // Pointers are taken only now that the vector is full, as growing would move its records.
  for (const SkinData& skin : skins.all) {
    const std::string card = fmt::to_string(skin.CardId());
    const std::string key = fmt::format("{}{}", card, skin.SkinId());
    // A repeated key refuses the whole list, and the earlier skins stay.
    if (!skins.byKey.emplace(key, &skin).second) throw std::runtime_error("two skins have the key " + key);
    skins.byCard[card].push_back(&skin);
  }
  DebugLog::Log(fmt::format("Cards with skins: {}", skins.byCard.size()));
  // Moving a vector leaves its elements in place, so the pointers stay good.
  skins_.Replace(std::move(skins));
}

const std::vector<const SkinData*>* SkinDataBase::GetSkinDatasForCardID(const std::string& cardId) const {
  const auto found = skins_->byCard.find(cardId);
  return found == skins_->byCard.end() ? nullptr : &found->second;
}
const SkinData* SkinDataBase::GetSkinForID(const std::string& key) const {
  const auto found = skins_->byKey.find(key);
  return found == skins_->byKey.end() ? nullptr : found->second;
}
void SkinDataBase::EachSkinInDic(const std::function<void(const SkinData&)>& action) const {
  if (action) std::ranges::for_each(skins_->all, action);
}
