#pragma once

#include <cstdint>
#include <string>
#include <vector>

#include "platform/values/Json.h"
#include "ui/kit/text/PriceLabel.h"

class EnhanceMaterial;

namespace growth {

// What a step of growth costs.
struct Price {
  struct Material {
    std::string propId;
    std::int64_t held = 0, needed = 0;
  };
  using Slots = std::vector<Ref<EnhanceMaterial>>;
  std::int64_t coins = 0, cash = 0;
  std::vector<Material> materials;

  static Price Of(const Json& record);  // "Coins", "Cash" and "Props"
  // For a press that has only just learned the price: nobody buys at one that was not shown.
  static Task<bool> IsAccepted();
  void Book() const;  // the server has taken it
  void Show(PriceLabel& coinsLabel, PriceLabel& cashLabel, const Slots& slots) const;
  void ShowMaterials(const Slots& slots) const;  // as many as there are slots
};

}  // namespace growth
