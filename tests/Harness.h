#pragma once

#include <gtest/gtest.h>

#include <string>
#include <vector>

#include "platform/scene/Stage.h"

// What every test of the scene stands on: an empty stage, clocks and chance that only the test moves, no
// files of the client's own, and a log that fails the test when an error or warning turns up that it did not
// expect.
class Harness : public testing::Test {
 protected:
  Harness();
  ~Harness() override;

  // The next error or warning that holds this text is wanted: once, and the test fails when it never comes.
  void ExpectLogged(std::string text) { expected_.push_back(std::move(text)); }

  // Steps frames of a sixtieth of a second until the condition holds; for what needs a real socket or thread.
  // Answers whether it came true before a generous deadline.
  static bool StepUntil(const std::function<bool()>& condition);
  static void StepFor(double seconds);  // frames of a sixtieth

 private:
  std::vector<std::string> expected_;
};
