/*
 * Turns resource paths into shared clips and plays them through Speaker, either once and forgotten
 * or from a SoundSource that holds on to its voice. A SoundSource keeps its own time: Play sets a
 * begin and an end on the real clock, Frame starts the voice once the begin has come, and
 * playing() compares clocks without asking the mixer. A voice of 0 means there is nothing in the
 * mixer to change or stop.
 */
#include "platform/sound/Sound.h"

#include <SDL2/SDL_mixer.h>

#include <map>

#include "platform/files/Assets.h"
#include "platform/files/Newer.h"
#include "platform/sound/SoundStandIns.h"
#include "platform/sound/Speaker.h"
#include "platform/system/Log.h"
#include "platform/system/Time.h"

std::shared_ptr<const Clip> Clip::Load(std::string_view path) {
  if (auto newer = FindNewer<Clip>(path)) return newer;
  // Failures are kept as null, so a missing or broken sound is not tried again. What FindNewer
  // returns never enters this table.
  static auto* known = new std::map<std::string, std::shared_ptr<const Clip>, std::less<>>;
  if (auto found = known->find(path); found != known->end()) return found->second;
  std::shared_ptr<const Clip> clip;
  std::string file = std::string(path) + ".ogg";
  std::optional<std::string> bytes = Assets::Read(file);
  if (!bytes) bytes = Assets::Read(file = std::string(path) + ".wav");
  if (!bytes) bytes = SoundStandIn(path);
  if (bytes) Log::Guard("cannot load a sound", [&] { clip = Decode(std::move(*bytes), file); });
  return known->emplace(path, clip).first->second;
}

std::shared_ptr<const Clip> Clip::Decode(std::string bytes, std::string name) {
  Speaker::Open();
  std::shared_ptr<Clip> clip(new Clip);
  clip->name_ = std::move(name);
  // The clip must own the bytes before SDL reads them, because SDL_RWFromConstMem only points at
  // them.
  clip->bytes_ = std::move(bytes);
  SDL_RWops* file = SDL_RWFromConstMem(clip->bytes_.data(), static_cast<int>(clip->bytes_.size()));
  Mix_Music* sound = file ? Mix_LoadMUS_RW(file, 1) : nullptr;
  if (sound) clip->length_ = Mix_MusicDuration(sound);
  Mix_FreeMusic(sound);
  // Length starts at 0 and the mixer reports an unknown duration as -1, so one check covers both
  // failures.
  if (clip->length_ <= 0)
    throw std::runtime_error(fmt::format("{} is no sound: {}", clip->name_, Mix_GetError()));
  return clip;
}

const std::shared_ptr<const std::vector<std::int16_t>>& Clip::samples() const {
  if (samples_) return samples_;
  auto samples = std::make_shared<std::vector<std::int16_t>>();
  SDL_RWops* file = SDL_RWFromConstMem(bytes_.data(), static_cast<int>(bytes_.size()));
  // Needs the open mixer, which converts to its output format; Decode has opened it. After a
  // failure an empty vector is kept, so callers never get null.
  if (Mix_Chunk* chunk = Mix_LoadWAV_RW(file, 1)) {
    auto* first = reinterpret_cast<const std::int16_t*>(chunk->abuf);
    samples->assign(first, first + chunk->alen / sizeof(std::int16_t));
    Mix_FreeChunk(chunk);
  } else {
    Log::Error(fmt::format("{} cannot be played: {}", name_, Mix_GetError()));
  }
  return samples_ = std::move(samples);
}

namespace {
float& ControlVolume() {
  static float volume = 1;
  return volume;
}
}  // namespace

void Sound::Play(const std::shared_ptr<const Clip>& clip, float volume, float pitch) {
  if (clip && volume > 0) Speaker::Start(*clip, volume, pitch);
}
void Sound::PlayControl(std::string_view path, float volume, float pitch) {
  if (path != "none") Play(Clip::Load(path.empty() ? "Sound/click" : path), ControlVolume() * volume, pitch);
}
void Sound::SetControlVolume(float volume) {
  ControlVolume() = volume;
}
void Sound::SetVolume(float volume) {
  Speaker::SetVolume(volume);
}

void SoundSource::SettingChanged() {
  // Comparing with the path last loaded lets a clip set by code survive changes to the other
  // settings.
  if (loaded_ != *path) clip = Clip::Load(loaded_ = path);
  if (voice_) Speaker::SetVolume(voice_, volume);
}

void SoundSource::Enabled() {
  if (autoplay) Play();
}

void SoundSource::Play(double delay) {
  Stop();
  if (!clip || !active()) return;
  on_ = waiting_ = true;
  begins_ = Time::Real() + delay;
  // A clip of 3 seconds at pitch 2 with a delay of 1 ends 2.5 seconds from now.
  ends_ = begins_ + clip->length() / pitch;
  if (delay <= 0) Begin();
}

void SoundSource::Frame() {
  if (waiting_ && !paused_ && Time::Real() >= begins_) Begin();
}

void SoundSource::Begin() {
  waiting_ = false;
  voice_ = Speaker::Start(*clip, volume, pitch, loop);
}

void SoundSource::Stop() {
  if (voice_) Speaker::Stop(std::exchange(voice_, 0));
  on_ = waiting_ = paused_ = false;
}

void SoundSource::Pause(bool paused) {
  if (!on_ || paused == paused_) return;
  paused_ = paused;
  if (voice_) Speaker::Pause(voice_, paused);
  if (paused) {
    pausedAt_ = Time::Real();
  } else {
    // Both times move by the length of the pause: paused at 10 and resumed at 14, an end of 12
    // becomes 16.
    begins_ += Time::Real() - pausedAt_;
    ends_ += Time::Real() - pausedAt_;
  }
}

bool SoundSource::playing() const {
  return on_ && !paused_ && (loop || Time::Real() < ends_);
}
