/*
 * Keeps the legion rules as one JSON object and stores their text under a single key of
 * Preferences. The constructor reads that copy, and Build takes in whatever settings arrive.
 */
#include "data/static/LegionSetting.h"

#include "core/DebugLog.h"
#include "platform/files/Preferences.h"

namespace {
constexpr std::string_view kKey = "LegionSetting";
}

LegionSetting::LegionSetting() : StaticTable({.copy = kKey, .operation = "legion.php?do=GetSetting"}) {
  // Called here because a virtual call during StaticTable's own construction would not reach the
  // overrides below.
  LoadCopy();
}

void LegionSetting::Build(const Json& settings) {
  // Throwing before the assignment leaves the earlier settings in force.
  if (!IsObject(settings)) throw std::runtime_error("there are no settings");
  settings_ = settings;
  DebugLog::Log("LegionSetting update finish!");
}

std::optional<std::string> LegionSetting::ReadCopy() const {
  // Asking Has first tells a copy that was never stored from one that is empty.
  return Preferences::Has(kKey) ? std::optional(Preferences::Text(kKey)) : std::nullopt;
}
void LegionSetting::WriteCopy(const std::string& text) const {
  Preferences::SetText(kKey, text);
  Preferences::Save();
}
