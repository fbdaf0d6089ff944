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

// Sends one request after another behind the progress box, up to the first that fails. Afterwards the window
// asks for what has changed; when it has gone meanwhile, the profile is asked for here.
Task<> RunBatch(const Component& window, std::vector<BatchStep> steps);

}  // namespace social
