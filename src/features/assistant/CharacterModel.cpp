/*
 * Plays numbered clips on a figure and moves its mouth by the samples of a voice. Speak starts a
 * clock, and LateFrame measures from it how far the sound has come until the samples run out.
 */
#include "features/assistant/CharacterModel.h"

#include <algorithm>
#include <cmath>

#include "platform/system/Time.h"

void CharacterModel::Play(std::int64_t motion) {
  // 3 plays "03"; 0 and 15 both play "01".
  motion_ = motion > kIdle && motion <= kMotions ? static_cast<int>(motion) : kIdle;
  clips().Stop();
  // A clip stopped halfway leaves the figure out of place, so the pose is reset before the next
  // one.
  figure->SetPosition(rest_);
  figure->SetRotation({});
  figure->SetScale(1);
  clips().Play(fmt::format("{:02}", motion_));
}

void CharacterModel::Speak(std::shared_ptr<const Clip> voice) {
  samples = voice ? voice->samples() : nullptr;
  startTime = Time::Real();
  lastIndex = 0;
  OpenMouth(0);
}

// The mouth opens at once with the loudness since the last frame, and closes at its own pace.
void CharacterModel::LateFrame() {
  if (!samples) return;
  constexpr std::size_t kSides = 2;
  const auto index = static_cast<std::size_t>((Time::Real() - startTime) * Clip::kRate);
  if (index >= samples->size() / kSides) return Speak(nullptr);
  if (index <= lastIndex) return;
  float sum = 0;
  // Averages one of the two sides, scaled from 16 bits to at most 1.
  for (std::size_t i = lastIndex + 1; i < index; ++i)
    sum += std::abs(static_cast<float>((*samples)[i * kSides])) / 32768;
  const float loudness = sum / static_cast<float>(index - lastIndex);
  lastIndex = index;
  OpenMouth(std::max(loudness, vol - closeSpeed * static_cast<float>(Time::Delta())));
}

void CharacterModel::OpenMouth(float loudness) {
  vol = loudness;
  mouth->SetScale({1, std::min(1.f, multiple * vol), 1});
}
