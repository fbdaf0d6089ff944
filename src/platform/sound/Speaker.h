#pragma once

#include <cstdint>
#include <memory>

class Clip;

// The sound device. Only for what stands in Sound.h.
namespace Speaker {

void Open();  // when it is not open yet; without a device, a silent one

// Starts a clip and answers the number of its voice, by which it can be changed while it sounds. 0: it does
// not, for there are too many.
std::uint64_t Start(const Clip& clip, float volume, float pitch = 1, bool loop = false);
void SetVolume(std::uint64_t voice, float volume);
void Pause(std::uint64_t voice, bool paused);
void Stop(std::uint64_t voice);
void SetVolume(float volume);  // of everything

}  // namespace Speaker
