/*
 * Plays music through one source of its own and hands effects to Sound. The volumes and the switch
 * for the music belong to the whole program, not to the component, so they can be set before there
 * is an instance. Instance finds the component in the scene or creates it on first use. The table
 * of clips is filled by PlaySoundEffect and run down by LateFrame.
 */
#include "core/AudioSystem.h"

#include "platform/files/Preferences.h"
#include "platform/scene/Stage.h"

namespace {
Ref<AudioSystem> audio;
float m_fBGMVolume = 0, m_fSFXVolume = 0;  // until Init
bool m_bDisableBGM = false;

void Store(std::string_view key, float value) {
  Preferences::SetReal(key, value);
  Preferences::Save();
}
}  // namespace

AudioSystem& AudioSystem::Instance() {
  if (!audio) audio = Stage::Find<AudioSystem>();
  if (!audio) audio = &Object::Create("AudioSystem").Add<AudioSystem>();
  return *audio;
}

void AudioSystem::Created() {
  // A second component gives way to the one already known.
  if (audio && audio != this) return object().DestroyNow();
  audio = this;
}

void AudioSystem::Init() {
  // An existing music source is taken as the sign that this has run. Call it before PlayBGM, which
  // creates that source; afterwards the stored volumes are not read.
  if (m_pobjBGM) return;
  Music();
  m_fBGMVolume = static_cast<float>(Preferences::Real("BGMVolume", 1));
  m_fSFXVolume = static_cast<float>(Preferences::Real("SFXVolume", 1));
  Sound::SetControlVolume(m_fSFXVolume);
}

SoundSource& AudioSystem::Music() {
  if (!m_pobjBGM) m_pobjBGM = &Object::Create("BGM", &object()).Add<SoundSource>();
  return *m_pobjBGM;
}

void AudioSystem::PlayBGM(std::shared_ptr<const Clip> clip) {
  SoundSource& music = Instance().Music();
  if (!clip) return music.Stop();
  music.clip = std::move(clip);
  music.loop = true;
  music.volume = m_fBGMVolume;
  music.Play(0.1);
  // While music is disabled the source still receives the clip, so SetDisableBGM(false) finds it
  // there and can start it.
  if (m_bDisableBGM) music.Pause();
}

void AudioSystem::Stop() {
  if (audio && audio->m_pobjBGM) audio->m_pobjBGM->Stop();
}

bool AudioSystem::DisableBGM() {
  return m_bDisableBGM;
}
void AudioSystem::SetDisableBGM(bool disable) {
  m_bDisableBGM = disable;
  if (disable)
    Stop();
  else
    PlayBGM(Instance().Music().clip);
}

float AudioSystem::BGMVolume() {
  return m_fBGMVolume;
}
void AudioSystem::SetBGMVolume(float volume) {
  if (volume == m_fBGMVolume) return;
  m_fBGMVolume = volume;
  Store("BGMVolume", volume);
  if (audio && audio->m_pobjBGM) audio->m_pobjBGM->volume = volume;
}

float AudioSystem::SFXVolume() {
  return m_fSFXVolume;
}
void AudioSystem::SetSFXVolume(float volume) {
  if (volume == m_fSFXVolume) return;
  m_fSFXVolume = volume;
  Sound::SetControlVolume(volume);
  Store("SFXVolume", volume);
}

void AudioSystem::PlaySoundEffect(const std::shared_ptr<const Clip>& clip) {
  // While the clip is in the table emplace adds nothing, and the request stays silent. Starting
  // from 2, the entry goes at the second LateFrame from now.
  if (clip && Instance().clipPlayedTimes.emplace(clip, 2).second) Sound::Play(clip, m_fSFXVolume);
}

void AudioSystem::LateFrame() {
  for (auto& [clip, frames] : clipPlayedTimes) --frames;
  std::erase_if(clipPlayedTimes, [](const auto& played) { return played.second < 1; });
}

void AudioSystem::SetVolume(float volume) {
  Sound::SetVolume(volume);
}
