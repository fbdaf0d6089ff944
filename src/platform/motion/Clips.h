#pragma once

#include <map>

#include "platform/motion/Sequence.h"
#include "platform/scene/Component.h"

// The motions that an object knows by name, of which it plays one at a time: a chest that waits, shakes and
// opens. They stand in its layout as <clip> (docs/layouts.md), or code defines them.
//
//   m_chest->Define("shake", [this](Sequence& clip) { clip.At(0, Tween::Punch(m_lid, {4, 4}, 0.3)); });
//   m_chest->Play("wait");
//   co_await m_chest->Play("open");
//
// However long a frame is, all that falls into it happens in the order of its time, and an event finds things
// as they stand at its own second. One that sets the speed to 0 or plays another clip does so right there.
class Clips : public Component {
 public:
  EVENT(finished);                     // with its name, when a clip that does not loop has reached its end
  SETTING(double, speed, 1);           // times the game's time; 0 holds it
  SETTING(std::string, autoplay, {});  // the clip that it begins with

  using Build = std::function<void(Sequence& clip)>;  // called each time the clip starts
  void Define(std::string name, Build build, bool loop = false);
  bool Has(std::string_view name) const;

  // From its start, and what stands at second 0 happens at once. The one before is stopped, and tasks that
  // wait for that one end. Throws std::invalid_argument for a name that it does not know.
  Sequence& Play(std::string_view name);
  void Stop();  // things stay as they are
  bool playing() const { return playing_; }
  const std::string& current() const { return current_; }  // the last one played, also when it is over
  double time() const { return sequence_ ? sequence_->time() : 0; }  // seconds from its start
  double length() const { return sequence_ ? sequence_->length() : 0; }

  void Started() override;
  void Frame() override;
  CALLS(Clips, Stop)

 private:
  struct Definition {
    Build build;
    bool loop = false;
  };
  Definition Find(std::string_view name) const;

  std::map<std::string, Definition, std::less<>> defined_;
  std::shared_ptr<Sequence> sequence_;
  std::string current_;
  bool playing_ = false, loop_ = false;
  int started_ = 0;  // in which frame
};

// What the operation of a <cue> is given.
struct Cue {
  std::string text;
  int number = 0;
};
