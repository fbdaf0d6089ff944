/*
 * Shows the skins a player has for a card and equips one of them. The choice is written both to
 * the card's wardrobe and to the cards themselves.
 */
#include "sample/Operations.h"
#include "sample/world/Lists.h"

namespace sample {
namespace {

// Absent for a card of which the player has no skin.
Json WardrobeOf(Call& call) {
  return Find(call.game.Data("userCardSkins.php?do=GetUserCardSkins"), "CardId", call["cardId"]);
}

const Operations kSkins{
    {"userCardSkins.php?do=GetUserCardSkinsById",
     [](Call& call) {
       const Json wardrobe = WardrobeOf(call);
       call.answer.set("data", wardrobe ? wardrobe : Json::Array());
     }},
    {"userCardSkins.php?do=EquipCardSkin",
     [](Call& call) {
       const std::int64_t skin = Json(call["skinId"]).integer();
       Json wardrobe = WardrobeOf(call);
       // Skin 0 needs no owning, so it passes even where there is no wardrobe.
       bool owned = skin == 0;
       for (const Json& one : wardrobe["Skins"]) owned = owned || one.integer() == skin;
       if (!owned) throw Refusal("You do not have this skin.");
       if (wardrobe) wardrobe.set("Default", skin);
       // Every copy of the card changes its skin, not just one.
       for (Json card : call.game.Data("card.php?do=GetUserCards")["Cards"]) {
         if (card["CardId"].text() == call["cardId"]) card.set("SkinId", skin);
       }
     }},
};

}  // namespace
}  // namespace sample
