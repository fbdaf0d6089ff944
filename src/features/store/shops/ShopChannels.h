#pragma once

#include <string_view>
#include <vector>

#include "features/store/catalogue/Catalogue.h"

// The bar of pay channels in the shop.
namespace store {

int ChannelRank(std::string_view name);  // the lowest comes first
// Those that have goods and can be used on this device, by their rank.
std::vector<PassportPayChannel> ChannelsForBar(const PayChannels& channels, const Catalogue& catalogue);
std::string_view ChannelCaption(std::string_view name);  // a text's id

}  // namespace store
