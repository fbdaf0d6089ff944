#pragma once

#include <vector>

#include "platform/scene/Component.h"

namespace ZFramework::Utilities {

// Lets code of the main thread wait: for the next frame, or for a time on the game's clock or the real one.
// Other threads hand their work over with ::Loom.
//
//   Loom::RunAfterDelay({this, &Store::OnLoadTimeout}, 15, true);
//   co_await Loom::WaitForTime(0.15, false);
//
// Each frame runs first what waited for it and then the delayed actions that are due, both in the order in
// which they were asked for.
class Loom : public Component {
 public:
  static Loom& Current();

  static void RunNextFrame(Callback<> action);
  static void RunAfterDelay(Callback<> action, double delayTime, bool ignoreTimeScale);
  static Task<> WaitNextFrame();
  static Task<> WaitForTime(double time, bool ignoreTimeScale);
  static void AsyncCall(const Callback<>& action) { action(); }  // at once

  // From now on this is the only one: a scheduler that a new scene brings along goes, and its object with it.
  void Init() { alone_ = true; }

  void Created() override;
  void Frame() override;
  CALLS(Loom)

 private:
  struct ActionDelayed {
    double time;  // when it is due
    bool ignoreTimeScale;
    Callback<> action;
  };
  std::vector<Callback<>> actionsInstant;
  std::vector<ActionDelayed> actionsDelayed;
  bool alone_ = false;
};

}  // namespace ZFramework::Utilities
