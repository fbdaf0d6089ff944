/*
 * Plays clips through SDL_mixer: one long loop as streamed music, everything else as unpacked
 * samples on a channel. Start hands out a number from one counter shared by both kinds, and the
 * volume, pause and stop calls use it to find the sound again. Once a channel has been given to
 * another voice, the old number finds nothing and such calls do nothing.
 */
#include "platform/sound/Speaker.h"

#include <SDL2/SDL.h>
#include <SDL2/SDL_mixer.h>

#include <algorithm>
#include <array>
#include <cmath>

#include "platform/sound/Sound.h"
#include "platform/system/Log.h"

namespace Speaker {
namespace {

constexpr double kLong = 15;  // seconds from which on a loop is unpacked while it plays

// The chunk only points into the samples, so both must stay alive and in place while the mixer's
// thread reads them.
struct Voice {
  std::uint64_t number = 0;
  std::shared_ptr<const std::vector<std::int16_t>> samples;
  Mix_Chunk chunk{};
};
// The music streams from these bytes while it plays. Its volume is kept without the overall one.
struct Music {
  std::uint64_t number = 0;
  std::string bytes;
  Mix_Music* music = nullptr;
  float volume = 1;
};
struct State {
  std::array<std::unique_ptr<Voice>, 32> voices;  // by the mixer's channel
  Music music;
  std::uint64_t count = 0;
  float volume = 1;
};
State& Get() {
  static State* state = new State;  // the mixer's thread may play until the program's last moment
  return *state;
}

int Level(float volume) {
  return static_cast<int>(std::lround(std::clamp(volume, 0.f, 1.f) * MIX_MAX_VOLUME));
}

// A finished voice stays in its place until the channel is reused, so its number may still find a
// silent channel.
int ChannelOf(std::uint64_t voice) {
  auto& voices = Get().voices;
  auto found = std::ranges::find_if(voices, [&](auto& it) { return it && it->number == voice; });
  return found == voices.end() ? -1 : static_cast<int>(found - voices.begin());
}

std::shared_ptr<const std::vector<std::int16_t>> Pitched(const std::vector<std::int16_t>& from,
                                                         double pitch) {
  auto to = std::make_shared<std::vector<std::int16_t>>();
  const std::size_t frames = from.size() / 2;
  to->reserve(static_cast<std::size_t>(static_cast<double>(from.size()) / pitch) + 2);
  // Stopping one frame early keeps the right neighbour in range. At pitch 1.5 the second step is
  // at 1.5, halfway between frames 1 and 2.
  for (double at = 0; at + 1 < static_cast<double>(frames); at += pitch) {
    const auto i = static_cast<std::size_t>(at) * 2;
    const double part = at - std::floor(at);
    for (std::size_t side : {i, i + 1}) {
      to->push_back(static_cast<std::int16_t>(std::lerp(from[side], from[side + 2], part)));
    }
  }
  return to;
}

std::uint64_t StartMusic(const Clip& clip, float volume) {
  State& state = Get();
  // The old music has to be halted and freed before its bytes are replaced.
  Mix_HaltMusic();
  Mix_FreeMusic(std::exchange(state.music.music, nullptr));
  state.music.bytes = clip.bytes();
  state.music.music = Mix_LoadMUS_RW(
      SDL_RWFromConstMem(state.music.bytes.data(), static_cast<int>(state.music.bytes.size())), 1);
  // The number comes first, since SetVolume recognises the music by it.
  state.music.number = ++state.count;
  SetVolume(state.music.number, volume);
  Mix_PlayMusic(state.music.music, -1);
  return state.music.number;
}

}  // namespace

void Open() {
  [[maybe_unused]] static const bool opened = [] {
    auto open = [] {
      // SDL answers -1 when it cannot list the devices, so only 0 counts as having none.
      return SDL_InitSubSystem(SDL_INIT_AUDIO) == 0 && SDL_GetNumAudioDevices(0) != 0 &&
             Mix_OpenAudio(Clip::kRate, AUDIO_S16SYS, 2, 2048) == 0;
    };
    if (!open()) {
      Log::Info("there is no sound device: playing silence");
      SDL_QuitSubSystem(SDL_INIT_AUDIO);
      SDL_SetHint(SDL_HINT_AUDIODRIVER, "dummy");
      if (!open()) Log::Error(fmt::format("sounds cannot be played: {}", SDL_GetError()));
    }
    // One channel for each place in the array, so a channel number is always a valid index.
    Mix_AllocateChannels(static_cast<int>(Get().voices.size()));
    return true;
  }();
}

std::uint64_t Start(const Clip& clip, float volume, float pitch, bool loop) {
  Open();
  State& state = Get();
  // There is only one music stream. While it is taken, even by paused music, another long loop is
  // unpacked like any other sound.
  if (loop && pitch == 1 && clip.length() >= kLong && !Mix_PlayingMusic()) return StartMusic(clip, volume);
  auto voice = std::make_unique<Voice>();
  voice->number = ++state.count;
  voice->samples = pitch == 1 ? clip.samples() : Pitched(*clip.samples(), std::clamp(pitch, 0.1f, 10.f));
  voice->chunk.abuf = reinterpret_cast<Uint8*>(const_cast<std::int16_t*>(voice->samples->data()));
  voice->chunk.alen = static_cast<Uint32>(voice->samples->size() * sizeof(std::int16_t));
  voice->chunk.volume = static_cast<Uint8>(Level(volume));
  // The mixer picks a free channel. When all are busy the new voice is dropped and the caller gets
  // 0.
  const int channel = Mix_PlayChannel(-1, &voice->chunk, loop ? -1 : 0);
  if (channel < 0) return 0;
  auto& place = state.voices[static_cast<std::size_t>(channel)];
  place = std::move(voice);  // what sounded there is over
  return place->number;
}

void SetVolume(std::uint64_t voice, float volume) {
  Music& music = Get().music;
  if (voice == music.number) {
    music.volume = volume;
    // The mixer's master volume does not reach music, so the overall volume is multiplied in here:
    // 0.5 of 0.5 gives level 32 of 128.
    Mix_VolumeMusic(Level(volume * Get().volume));
  } else if (int channel = ChannelOf(voice); channel >= 0) {
    Mix_VolumeChunk(&Get().voices[static_cast<std::size_t>(channel)]->chunk, Level(volume));
  }
}

void Pause(std::uint64_t voice, bool paused) {
  if (voice == Get().music.number)
    paused ? Mix_PauseMusic() : Mix_ResumeMusic();
  else if (int channel = ChannelOf(voice); channel >= 0)
    paused ? Mix_Pause(channel) : Mix_Resume(channel);
}

void Stop(std::uint64_t voice) {
  if (voice == Get().music.number)
    Mix_HaltMusic();
  else if (int channel = ChannelOf(voice); channel >= 0)
    Mix_HaltChannel(channel);
}

void SetVolume(float volume) {
  Open();
  Get().volume = volume;
  Mix_MasterVolume(Level(volume));
  // Applies the new overall volume to the music at its own volume. Before any music has started
  // both numbers are 0, so this still takes the music branch.
  SetVolume(Get().music.number, Get().music.volume);
}

}  // namespace Speaker
