/*
 * Supplies a skin's story and name, with a common text for a missing story and the card's name, or
 * nothing for an unknown card, when the name is missing.
 */
#include "data/static/SkinData.h"

#include "data/static/CardDataBase.h"
#include "net/Seams.h"

std::string SkinData::SkinStory() const {
  return Has("SkinStory") ? Text("SkinStory") : seams::FillByKey("CardSkin_DefaultSkin");
}
std::string SkinData::SkinName() const {
  if (Has("SkinName")) return Text("SkinName");
  const CardData* card = CardDataBase::Instance().GetCardForID(Text("CardId"));
  return card ? card->CardName() : "";
}
