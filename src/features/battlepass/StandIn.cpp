// Stands in for the battle pass; whoever builds the real thing deletes this file.

#include "features/battlepass/Offers.h"

Task<std::optional<bool>> battlepass::News() {
  co_return std::nullopt;
}
Task<bool> battlepass::Prepare() {
  co_return true;
}
