/*
 * Turns a price record into coins, cash and materials, which can then be shown or deducted from
 * the player's local data. Asking for agreement and booking are separate steps, and neither calls
 * the other.
 */
#include "features/growth/result/Price.h"

#include "data/player/AlbumData.h"
#include "data/player/UserData.h"
#include "data/player/UserInfo.h"
#include "ui/kit/boxes/GeneralBoxes.h"
#include "ui/kit/items/EnhanceMaterial.h"

namespace growth {

Price Price::Of(const Json& record) {
  Price price{record["Coins"].integer(), record["Cash"].integer(), {}};
  for (const Json& prop : record["Props"])
    price.materials.push_back(
        {prop["PropId"].text("0"), prop["HaveNum"].integer(), prop["NeedNum"].integer()});
  return price;
}

Task<bool> Price::IsAccepted() {
  return AgreeCancelBox::Ask("growth.new_price");
}

// Each call deducts again and does not compare with what is held, so it belongs after a settled
// payment, once.
void Price::Book() const {
  UserInfo& player = *UserData::Info();
  player.SetCoins(player.Coins() - coins);
  player.SetCash(player.Cash() - cash);
  for (const Material& material : materials) AlbumData::Instance().Spend(material.propId, material.needed);
}

void Price::Show(PriceLabel& coinsLabel, PriceLabel& cashLabel, const Slots& slots) const {
  coinsLabel.Show(coins, &UserInfo::Coins);
  cashLabel.Show(cash, &UserInfo::Cash);
  ShowMaterials(slots);
}

void Price::ShowMaterials(const Slots& slots) const {
  for (std::size_t i = 0; i < slots.size(); ++i) {
    // Slots beyond the materials are filled with id "0", which overwrites what an earlier price
    // showed there.
    const Material material = i < materials.size() ? materials[i] : Material{"0"};
    slots[i]->Init(material.propId, std::to_string(material.held), std::to_string(material.needed), true);
  }
  // Reads the first slot, so `slots` must not be empty.
  if (auto* grid = slots.front()->object().GetAbove<Grid>()) grid->Reposition();
}

}  // namespace growth
