#pragma once

#include <cstdint>
#include <string>
#include <vector>

#include "platform/values/Json.h"
#include "platform/widgets/Widgets.h"

class EnhanceMaterial;

namespace growth {

// What a step of growth costs.
struct Price {
  struct Material {
    std::string propId;
    std::int64_t held = 0, needed = 0;
  };
  std::int64_t coins = 0, cash = 0;
  std::vector<Material> materials;

  static Price Of(const Json& record);  // "Coins", "Cash" and "Props"
  // For a press that has only just learned the price: nobody buys at one that was not shown.
  static Task<bool> IsAccepted();
  void Book() const;                                                         // the server has taken it
  void ShowMaterials(const std::vector<Ref<EnhanceMaterial>>& slots) const;  // as many as there are slots
};

}  // namespace growth
