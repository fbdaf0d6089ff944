#pragma once

#include <string>
#include <vector>

#include "net/GameServer.h"

namespace social {

struct BatchStep {
  std::string operation;
  Form form;
  bool counted = true;  // by the progress box
};

// Sends one request after another behind the progress box, up to the first that fails.
Task<> RunBatch(const Component& window, std::vector<BatchStep> steps);

}  // namespace social
