/*
 * Checks the sounds the program brings along, the loading of clips from files, and sources that
 * play on stage time. Each SoundTest has a source on an object of its own; StepFor moves the clock
 * on which playing() depends, so lengths can be checked without waiting for real sound.
 */
#include "platform/sound/Sound.h"

#include "Harness.h"
#include "TempAssets.h"
#include "platform/motion/Tween.h"
#include "platform/sound/SoundStandIns.h"

namespace {

class SoundTest : public Harness {
 protected:
  SoundSource& source = Object::Create("radio").Add<SoundSource>();
};

TEST_F(SoundTest, StandInsAreSoftCleanAndShort) {
  const std::pair<const char*, double> sounds[] = {{"click", 0.1},  {"back", 0.3},          {"open", 0.3},
                                                   {"error", 0.5},  {"sfx_cardslide", 0.3}, {"reward", 1.5},
                                                   {"bgm_main", 60}};
  for (auto [name, longest] : sounds) {
    auto clip = Clip::Load(fmt::format("Sound/{}", name));
    ASSERT_TRUE(clip) << name;
    EXPECT_LE(clip->length(), longest) << name;
    const auto& samples = *clip->samples();
    // Samples of two channels alternate, so half their number divided by the rate is the length in
    // seconds.
    EXPECT_NEAR(static_cast<double>(samples.size()) / 2 / Clip::kRate, clip->length(), 0.001) << name;
    // Starts with the step from the last frame back to the first in one channel; the loop compares
    // each sample with the one before it in the same channel.
    int peak = 0,
        jump = std::abs(samples.front() - samples[samples.size() - 2]);  // heard when it is repeated
    for (std::size_t i = 2; i < samples.size(); ++i) {
      peak = std::max(peak, std::abs(samples[i]));
      jump = std::max(jump, std::abs(samples[i] - samples[i - 2]));
    }
    EXPECT_GT(peak, 32767 / 20) << name;
    EXPECT_LT(peak, 32767 / 3) << name;
    EXPECT_LT(jump, peak / 2) << name << " crackles";
  }
  EXPECT_FALSE(Clip::Load("Sound/Sfx_nothing"));
}

TEST_F(SoundTest, FilesComeFirstAndBrokenOnesAreToldOnce) {
  TempAssets assets;
  assets.Write("Sound/click_of_a_file.wav", *SoundStandIn("reward"));
  assets.Write("Sound/broken.ogg", "OggS and then nothing");
  EXPECT_NEAR(Clip::Load("Sound/click_of_a_file")->length(), 1.1, 0.001);
  ExpectLogged("Sound/broken.ogg is no sound");
  EXPECT_FALSE(Clip::Load("Sound/broken"));
  EXPECT_FALSE(Clip::Load("Sound/broken"));
}

TEST_F(SoundTest, ASourceLastsOnTheClockOfTheStage) {
  source.path = "Sound/reward";  // 1.1 seconds
  // Starts after 0.5 and ends at 1.6; at 1.5 it still plays, and the 5 seconds of pause do not
  // count.
  source.Play(0.5);
  StepFor(1.5);
  EXPECT_TRUE(source.playing());
  source.Pause();
  StepFor(5);
  EXPECT_FALSE(source.playing());
  source.Pause(false);
  EXPECT_TRUE(source.playing());
  StepFor(0.2);
  EXPECT_FALSE(source.playing());

  // Twice the speed halves 1.1 seconds to 0.55, between the two checks at 0.5 and 0.6.
  source.pitch = 2;
  source.Play();
  StepFor(0.5);
  EXPECT_TRUE(source.playing());
  StepFor(0.1);
  EXPECT_FALSE(source.playing());
}

TEST_F(SoundTest, MusicGoesOnUntilItIsStoppedOrHidden) {
  source.path = "Sound/bgm_main";
  source.loop = true;
  source.Play();
  Tween::Volume(source, 0, 1);
  // 1000 seconds go far beyond one round; a volume of 0 does not end the source either.
  for (int i = 0; i < 100; ++i) Stage::Step(10);
  EXPECT_TRUE(source.playing());
  EXPECT_EQ(source.volume, 0);
  source.object().Hide();
  EXPECT_FALSE(source.playing());
  source.object().Show();
  source.Play();
  source.Stop();
  EXPECT_FALSE(source.playing());
}

TEST_F(SoundTest, MoreSoundsThanTheDeviceTakesAreNoTrouble) {
  auto clip = Clip::Load("Sound/click");
  for (int i = 0; i < 100; ++i) Sound::Play(clip, 0.5f, 1 + 0.01f * static_cast<float>(i));
  Sound::Play(nullptr);
  Sound::PlayControl("Sound/click");
}

}  // namespace
