#pragma once

#include "features/store/payment/PaymentPopup.h"

// For gifts that other features sell, such as the battle pass. Their records list the channels.
namespace store {

std::vector<std::string> ChannelsOf(const GoodsData& gift);

// Fetches the goods anew behind the loading box, and ends when the PaymentPopup is there, or cannot be.
Task<> OfferChannels(const Component& seller, GoodsData gift, PaymentPopup::Finished finished);

}  // namespace store
