#pragma once

#include <cstdint>
#include <string>
#include <string_view>

#include "platform/values/Json.h"

struct HeldColors {
  std::string_view lacking = "FF2700", enough = "23F80B";
};

// "3/5" for a label: what the player holds is red while it is less than what is needed, and green from then
// on.
std::string HeldOfNeeded(std::int64_t held, std::int64_t needed, HeldColors colors = {});

// A price in a list of goods: red while the player holds less. Its button still works where the server, or a
// message, tells him what he lacks.
std::string PriceText(const Json& price, std::int64_t held);
