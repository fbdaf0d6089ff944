#pragma once

#include "platform/motion/Clips.h"
#include "platform/scene/Object.h"
#include "platform/sound/Sound.h"

// A figure that plays motions and moves its mouth with a voice. The motions are the clips "01" to "14" of its
// object, each of which begins and ends at rest.
class CharacterModel : public Component {
 public:
  static constexpr int kIdle = 1, kMotions = 14;

  void Play(std::int64_t motion);  // from its start; an unknown one is the idle one
  int motion() const { return motion_; }
  bool finished() const { return !clips().playing(); }
  void Speak(std::shared_ptr<const Clip> voice);  // which begins to sound now

  void Created() override { rest_ = figure->position(); }
  void LateFrame() override;
  CALLS(CharacterModel)

  FIELD(Object, figure, mouth);    // the mouth is closed at a height of 0, and wide open at 1
  SETTING(float, closeSpeed, 1);   // loudness a second
  SETTING(float, multiple, 7.5f);  // from loudness to the mouth's height

 private:
  Clips& clips() const { return object().Need<Clips>(); }
  void OpenMouth(float loudness);

  int motion_ = kIdle;
  Vec3 rest_;
  std::shared_ptr<const std::vector<std::int16_t>> samples;  // of the voice, while it sounds
  double startTime = 0;
  std::size_t lastIndex = 0;
  float vol = 0;
};

// The files that make up the model of a guest character.
class CollabAssistantController : public Component {
 public:
  SETTING(std::string, mocFile, {});
  SETTING(std::string, physicsFile, {});
  SETTING(std::string, poseFile, {});
  SETTING(std::vector<std::string>, textureFiles, {});
  CALLS(CollabAssistantController)
};
