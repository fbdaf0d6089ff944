#pragma once

#include <cstdint>
#include <memory>
#include <string>
#include <string_view>
#include <vector>

#include "platform/scene/Component.h"

// A sound as it comes from a file: Ogg Vorbis or WAV. Loaded once and shared.
class Clip {
 public:
  static constexpr int kRate = 44100;  // samples a second, on each side

  // By resource path: "Sound/bgm_main". Null when there is none, or when it is broken, which is logged once.
  static std::shared_ptr<const Clip> Load(std::string_view path);
  // Throws std::runtime_error for bytes that are no sound.
  static std::shared_ptr<const Clip> Decode(std::string bytes, std::string name = {});

  const std::string& name() const { return name_; }
  const std::string& bytes() const { return bytes_; }
  double length() const { return length_; }  // in seconds
  // Left, right, left, ... Unpacked when first asked for, which takes a moment for a piece of music.
  const std::shared_ptr<const std::vector<std::int16_t>>& samples() const;

 private:
  Clip() = default;
  std::string name_, bytes_;
  double length_ = 0;
  mutable std::shared_ptr<const std::vector<std::int16_t>> samples_;
};

// A machine without a sound device plays all of this in silence, and nobody notices.
namespace Sound {

// Once, beside all others. Pitch 2 is an octave up, and half as long.
void Play(const std::shared_ptr<const Clip>& clip, float volume = 1, float pitch = 1);

// The sounds that buttons and the like make by themselves, at a volume of their own. An empty path is the
// usual click, "none" is none.
void PlayControl(std::string_view path, float volume = 1, float pitch = 1);
void SetControlVolume(float volume);

void SetVolume(float volume);  // of everything together

}  // namespace Sound

// Something that sounds for a while and can be stopped: the music, a voice, the hum of a machine. It falls
// silent when its object is hidden or destroyed.
//
//   m_music->clip = Clip::Load("Sound/bgm_main");
//   m_music->loop = true;
//   m_music->Play();
//   Tween::Volume(m_music, 0, 0.5);
class SoundSource : public Component {
 public:
  SETTING(std::string, path, {});  // of its clip; code may write `clip` itself
  SETTING(float, volume, 1);
  SETTING(float, pitch, 1);  // from the next Play on, like `loop`
  SETTING(bool, loop, false);
  SETTING(bool, autoplay, false);  // whenever it is shown
  std::shared_ptr<const Clip> clip;

  void Play(double delay = 0);  // from the start, after so many real seconds
  void Stop();
  void Pause(bool paused = true);  // Play ends a pause, too
  bool playing() const;            // or waiting to; not while paused

  void SettingChanged() override;
  void Enabled() override;
  void Frame() override;
  void Disabled() override { Stop(); }
  CALLS(SoundSource, Stop)

 private:
  void Begin();
  std::string loaded_;            // the path that `clip` came from
  double begins_ = 0, ends_ = 0;  // on the clock of Time::Real
  double pausedAt_ = 0;
  bool on_ = false, waiting_ = false, paused_ = false;
  std::uint64_t voice_ = 0;
};
