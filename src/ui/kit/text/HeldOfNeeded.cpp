/*
 * Builds amounts with colour marks. Holding exactly what is needed counts as enough, and an
 * affordable price stays without marks.
 */
#include "ui/kit/text/HeldOfNeeded.h"

#include <fmt/format.h>

std::string HeldOfNeeded(std::int64_t held, std::int64_t needed, HeldColors colors) {
  return fmt::format("[{}]{}[-]/{}", held < needed ? colors.lacking : colors.enough, held, needed);
}

std::string PriceText(const Json& price, std::int64_t held) {
  return price.integer() > held ? fmt::format("[f08a7c]{}[-]", price.text()) : price.text();
}
