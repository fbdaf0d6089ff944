#pragma once

#include <map>
#include <random>

#include "sample/Server.h"

// Makes the sample game hostile: by chance its answers fail, break off, come late, or are spoilt in a few
// places.
class Mischief : public sample::Meddler {
 public:
  explicit Mischief(unsigned seed) : chance_(seed) {}

  std::optional<sample::Fault> FaultFor(const sample::Request& request) override;
  void Change(const sample::Request& request, Json answer) override;

  // While no request is under way:
  void SetRate(double rate) { rate_ = rate; }  // how many of the answers are troubled, at most
  std::string TakeDeeds() { return std::exchange(deeds_, {}); }

 private:
  std::size_t Below(std::size_t count) { return chance_() % count; }
  std::string Spoil(Json container);

  std::mt19937 chance_;
  std::map<std::string, int> troubles_;
  double rate_ = 0;
  bool spoils_ = false;
  std::string deeds_;
};
