#pragma once

#include "platform/scene/Component.h"

// Shows one picture after another on the sprite beside it, from the moment it is shown.
class SpriteAnimation : public Component {
 public:
  EVENT(finished);                                // once it has shown the last one for its time
  SETTING(std::vector<std::string>, frames, {});  // names of the sprite's atlas
  SETTING(double, rate, 12);                      // pictures a second, of the game's time
  SETTING(bool, loop, false);

  void Play();  // from the first picture
  void Stop() { playing_ = false; }
  bool playing() const { return playing_; }
  double length() const;  // infinite when it loops

  void Created() override { Play(); }
  void Frame() override;
  CALLS(SpriteAnimation, Play, Stop)

 private:
  void ShowPicture(double at);
  bool playing_ = false;
  int started_ = 0;  // in which frame
  double at_ = 0;
};
