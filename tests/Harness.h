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

  // Time stands still while an answer of the sample game is on its way: what is asked in one frame is
  // answered in the next, in the order of asking. A test that wants a delay asks the server for Fault::Late.
  static void Step(double seconds = 1 / 60.0);  // one frame
  static void StepFor(double seconds);          // frames of a sixtieth
  static void Sleep(double seconds);            // one frame, in which the computer has slept
  // Frames of a sixtieth until the condition holds. False when it has not after so many of the game's
  // seconds.
  static bool StepUntil(const std::function<bool()>& condition, double seconds = 60);
  static void WaitForAnswers();  // as before each frame: then the server has seen all that was sent

  // For tests with a peer or thread of their own: frames wait for nobody, requests run side by side, and
  // StepUntil counts real seconds.
  static void LetTimeRun();

 private:
  std::vector<std::string> expected_;
};
