#pragma once

#include <memory>
#include <unordered_map>

#include "platform/sound/Sound.h"

// One looping piece of music, any number of short effects beside it, and the two volumes that the player
// sets.
class AudioSystem : public Component {
 public:
  static AudioSystem& Instance();
  void Init();  // reads the volumes

  static void PlayBGM(std::shared_ptr<const Clip> clip);  // none stops the music
  static void Stop();
  static bool DisableBGM();
  static void SetDisableBGM(bool disable);  // off again, the piece starts anew
  static void PlaySoundEffect(
      const std::shared_ptr<const Clip>& clip);  // once, however many ask in one frame
  static void SetVolume(float volume);           // of all sound

  static float BGMVolume();
  static void SetBGMVolume(float volume);
  static float SFXVolume();
  static void SetSFXVolume(float volume);

  void Created() override;
  void LateFrame() override;
  CALLS(AudioSystem)

 private:
  SoundSource& Music();
  Ref<SoundSource> m_pobjBGM;
  std::unordered_map<std::shared_ptr<const Clip>, int> clipPlayedTimes;  // frames until it may sound again
};
