#pragma once

#include "sample/Server.h"

// Refuses one operation, or all, so many times. Set it while no answer is on its way.
class Refuser : public sample::Meddler {
 public:
  std::optional<sample::Fault> FaultFor(const sample::Request& request) override {
    if (!operation.empty() && request.operation != operation) return std::nullopt;
    if (left <= 0) return std::nullopt;
    --left;
    return sample::Fault::Refusal;
  }
  void Change(const sample::Request&, Json) override {}

  std::string operation;  // empty: any
  int left = 0;
};
