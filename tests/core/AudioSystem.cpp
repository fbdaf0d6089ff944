/*
 * Checks that volumes are remembered and that music starts, stops and resumes as it is told.
 * Playing lets a moment pass before it looks, since a source does not begin at once.
 */
#include "core/AudioSystem.h"

#include "Harness.h"
#include "platform/files/Preferences.h"

namespace {

class AudioSystemTest : public Harness {
 protected:
  AudioSystem& audio = AudioSystem::Instance();
  std::shared_ptr<const Clip> tune = Clip::Load("Sound/bgm_main");
  SoundSource& Music() { return *audio.object().GetBelow<SoundSource>(); }
  bool Playing() {
    StepFor(0.2);  // it begins after a moment
    return Music().playing();
  }
};

TEST_F(AudioSystemTest, VolumesAreFullAtFirstAndKept) {
  audio.Init();
  EXPECT_EQ(AudioSystem::BGMVolume(), 1);
  EXPECT_EQ(AudioSystem::SFXVolume(), 1);
  AudioSystem::SetBGMVolume(1);
  // Setting the volume it already has writes nothing.
  EXPECT_FALSE(Preferences::Has("BGMVolume"));

  AudioSystem::PlayBGM(tune);
  AudioSystem::SetBGMVolume(0);
  EXPECT_EQ(Music().volume, 0);
  EXPECT_TRUE(Playing());  // silently
  AudioSystem::SetSFXVolume(0.5f);
  // From here on the member audio refers to a destroyed object; Instance makes a new one, which
  // must find the volumes in the preferences.
  audio.object().DestroyNow();
  AudioSystem::Instance().Init();
  EXPECT_EQ(AudioSystem::BGMVolume(), 0);
  EXPECT_EQ(AudioSystem::SFXVolume(), 0.5f);
}

TEST_F(AudioSystemTest, MusicStopsAndComesBack) {
  audio.Init();
  AudioSystem::PlayBGM(tune);
  EXPECT_TRUE(Playing());
  AudioSystem::PlayBGM(nullptr);
  EXPECT_FALSE(Playing());
  AudioSystem::SetDisableBGM(true);
  AudioSystem::PlayBGM(tune);
  EXPECT_FALSE(Playing());
  // The tune asked for while music was disabled is remembered and starts without another PlayBGM.
  AudioSystem::SetDisableBGM(false);
  EXPECT_TRUE(Playing());
}

TEST_F(AudioSystemTest, ThereIsOne) {
  Ref<Object> second = &Object::Create("second");
  second->Add<AudioSystem>();
  EXPECT_FALSE(second);
  EXPECT_EQ(&AudioSystem::Instance(), &audio);
}

}  // namespace
