#pragma once

#include <random>

#include "ui/framework/UISystem.h"
#include "walk/Places.h"
#include "walk/Targets.h"

// A player who knows nothing of the game: he touches what can be touched, types, drags, taps twice and goes
// back, and he prefers what he has not tried yet. In the hub he also takes the testers' side doors. The same
// seed gives the same walk.
class Walker {
 public:
  explicit Walker(unsigned seed) : chance_(seed) {}
  virtual ~Walker() = default;

  void Look();  // before the first step, and when something else has changed the screen
  void TakeStep();
  void Pass(double seconds);

 protected:
  static constexpr double kFrame = 1 / 20.0;
  virtual void Frame() = 0;  // of that length, in which what was asked before is answered
  virtual bool HasAsked();   // the server, in the last frame
  virtual void Note(const std::string& what) {}

  static bool AsksToQuit();
  int Below(std::size_t count) { return static_cast<int>(chance_() % count); }
  void Make(const Target* target, bool oddly = false);  // null: the back key

  Places places_;
  std::vector<Target> targets_;
  Places::Moves moves_;       // those of the targets, then the back key
  Ref<UILayer> layer_;        // the one on top
  int idle_ = 0, bored_ = 0;  // steps without a new move: in this layer, and anywhere

 private:
  float Around(float most) { return most * static_cast<float>(Below(201) - 100) / 100; }
  void Write(const char* word);
  void FillIn();
  void Hurry(const Target* target);
  void Drum();
  bool Persist(const Target& target);  // false when there was nothing to go on with

  std::mt19937 chance_;
  Ref<UILayer> stay_;          // the one on top, but for the question whether to quit
  std::string last_, opener_;  // what was touched last, and before this layer came
  bool asked_ = false;         // the server, in this step
};
