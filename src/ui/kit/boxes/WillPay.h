#pragma once

#include <cstdint>
#include <functional>
#include <limits>
#include <vector>

#include "platform/scene/Task.h"

// What is to be paid, and out of which purse.
struct Cost {
  std::int64_t amount = 0;
  std::int64_t held = std::numeric_limits<std::int64_t>::max();  // else the server looks into the purse
  std::function<void()> tellLack = {};                           // who holds less hears it

  static Cost InCoins(std::int64_t amount);
  static Cost InDiamonds(std::int64_t amount);
};
using Costs = std::vector<Cost>;

// Otherwise the player is told what he lacks first.
bool CanPay(const Costs& costs);

// Whether the player can pay, and agrees when he is asked. Where the price has changed while the question
// stood, he is asked again, so `costs` and `ask` look it up.
//
//   const auto costs = [this] { return Costs{Cost::InCoins(price_)}; };
//   const auto ask = [this] { return AgreeCancelBox::Ask("shop_buy", {std::to_string(price_)}); };
//   if (!co_await WillPay(*this, costs, ask)) co_return;
Task<bool> WillPay(const Component& asker, std::function<Costs()> costs, std::function<Task<bool>()> ask);
