#pragma once

#include <cstdint>
#include <string>

#include "platform/values/Json.h"

namespace sample {

// The player of the sample game: a view of the profile that the client is told. Amounts are named as there:
// "Coins", "Cash", "InoriStone", "Ticket", "Energy".
class Player {
 public:
  explicit Player(Json profile) : profile_(std::move(profile)) {}

  std::string id() const { return profile_["Uid"].text(); }
  Json profile() const { return profile_; }

  std::int64_t Amount(const std::string& name) const { return profile_[name].integer(); }
  void Gain(const std::string& name, std::int64_t amount) { profile_.set(name, Amount(name) + amount); }
  void Pay(const std::string& name, std::int64_t amount);  // throws Refusal when the player has less

 private:
  Json profile_;
};

}  // namespace sample
