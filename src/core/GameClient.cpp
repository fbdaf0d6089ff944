/*
 * Holds what tells one edition of the game from another, keeps track of its data version, and
 * offers delayed calls, the frame rate and the freeing of memory. The single instance is found in
 * the scene, created from its layout, or built bare if there is no layout. CheckVersion notes a
 * version and starts an update when one is due; OnUpgradeFinish stores that version and lets the
 * next update begin. The key it is stored under contains the name, locale and language, so
 * editions do not share it.
 */
#include "core/GameClient.h"

#include "core/ResourceSystem.h"
#include "platform/files/Preferences.h"
#include "platform/files/ProtectedStore.h"
#include "platform/scene/Stage.h"
#include "platform/system/Device.h"
#include "platform/system/Log.h"
#include "platform/system/Time.h"
#include "platform/values/Encoding.h"
#include "platform/values/Text.h"

namespace {
Ref<GameClient> client;
double lastCollection = 0;

std::string DataVersionKey(const GameClient& edition) {
  return "PatchVersion_" + edition.TableScope();
}
}  // namespace

GameClient& GameClient::Instance() {
  if (!client) client = Stage::Find<GameClient>();
  if (!client) {
    auto layout = Layout::Load("Main/GameClient");
    Object& object = layout ? layout->Create(nullptr) : Object::Create("GameClient");
    client = &object.Need<GameClient>();
    object.SetName("GameClient");
  }
  return *client;
}

void GameClient::Created() {
  // A second client is destroyed before it can change the frame rate.
  if (client && client != this) return object().DestroyNow();
  client = this;
  auto trim = [](Setting<std::string>& text) { text = std::string(Text::Trim(*text)); };
  trim(m_strOrigin);
  trim(m_strLocale);
  trim(m_strLanguage);
  Log::Info("==============================\n    GameClient has awaken\n==============================");
  SetTargetFrameRate(targetFrameRate);
}

void GameClient::SetTargetFrameRate(int rate) {
  targetFrameRate = rate;
  Device::SetFrameRate(rate);
}

bool GameClient::isChsOverseas() const {
  return *m_strGameName == "MIRVANE-ANDROID-CHS-GOOGLE" || *m_strGameName == "MIRVANE-IPHONE-CHS-INTL";
}

std::string GameClient::UDID() const {
  // Without ownDevice this fixed id is returned. Otherwise an id is made on the first call and
  // saved, so that later calls give the same one.
  if (!ownDevice) return "00:00:00:00:00:00";
  std::string id = ProtectedStore::Text("UDID");
  if (id.empty()) {
    id = Device::NewId();
    ProtectedStore::SetText("UDID", id);
    ProtectedStore::Save();
  }
  return id;
}

std::string GameClient::ResolveLocaleForLanguage(std::string_view language, std::string_view locale) {
  // Case and outer spaces do not count: " Thai " gives "THAI_WP". A language that is not listed
  // keeps the locale passed in, so "de" with "EU" gives "EU".
  std::string code = Text::Lower(Text::Trim(language));
  if (code == "en") return "EN";
  if (code == "ru") return "RU";
  if (code == "thai") return "THAI_WP";
  return std::string(locale);
}

std::string GameClient::Param() const {
  return fmt::format("phpp={}&phpl={}&pvc={}&pvb={}", *m_strOrigin, RequestLocale(), *m_strGameVersion,
                     Encoding::Url(*m_strBuildTime));
}

std::string GameClient::TableScope() const {
  return fmt::format("{}_{}_{}", *m_strGameName, RequestLocale(), *m_strLanguage);
}

int GameClient::CachedHttpVersion() const {
  // -1 means that no version has been stored for this edition.
  return static_cast<int>(Preferences::Whole(DataVersionKey(*this), -1));
}
void GameClient::SetCachedHttpVersion(int version) {
  Preferences::SetWhole(DataVersionKey(*this), version);
  Preferences::Save();
}

void GameClient::CheckVersion(int version) {
  HttpVersion = version;
  if (m_bUpdating || !HasNewVersion()) return;
  // Raised before StartUpdate, so that a call of CheckVersion during the update does not start
  // another.
  m_bUpdating = true;
  StartUpdate();
}

void GameClient::OnUpgradeFinish() {
  m_bUpdating = false;
  // Stored only at the end, so an update that was broken off leaves the earlier version on record.
  SetCachedHttpVersion(HttpVersion);
}

namespace {
Task<> DelayCall(Callback<> action, double delay) {
  // Even a delay of 0 waits for the next frame, so the action does not run inside the call to
  // NextTick.
  if (delay == 0)
    co_await NextFrame();
  else
    co_await Seconds(delay);
  action();
}
}  // namespace

void GameClient::NextTick(Callback<> action, double delay) {
  if (action) DelayCall(std::move(action), delay);
}

void GameClient::GC(bool releasePackages) {
  // Taken from real time, for lastGC to report. Packages are released only when the caller asks
  // for it.
  lastCollection = Time::Real();
  Layout::Forget();
  Device::FreeMemory();
  if (releasePackages) ResourceSystem::Release();
}
double GameClient::lastGC() {
  return lastCollection;
}
