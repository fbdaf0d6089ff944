#include "platform/files/ValueFile.h"

#include <fmt/format.h>

#include <exception>
#include <utility>

#include "platform/files/Files.h"
#include "platform/system/Log.h"

ValueFile::ValueFile(std::string name, Form pack, Form unpack)
    : name_(std::move(name)), pack_(std::move(pack)), unpack_(std::move(unpack)) {}

Json ValueFile::Get(std::string_view key) {
  return Values()[key];
}

void ValueFile::Set(std::string_view key, const Json& value) {
  Values().set(key, value);
  changed_ = true;
}

void ValueFile::Delete(std::string_view key) {
  Values().erase(key);
  changed_ = true;
}

void ValueFile::DeleteAll(std::string_view spared) {
  Json kept = Json::Object();
  for (auto [key, value] : Values().members()) {
    if (!spared.empty() && key.starts_with(spared)) kept.set(key, value.clone());
  }
  values_ = kept;
  changed_ = true;
}

void ValueFile::Save() {
  const Json& values = Values();
  if (!changed_) return;
  Log::Guard("saving " + name_, [&] { changed_ = !Files::Write(name_, pack_(values.dump())); });
}

Json& ValueFile::Values() {
  if (std::exchange(folder_, Files::FolderChanges()) != Files::FolderChanges()) Load();
  return values_;
}

void ValueFile::Load() {
  values_ = Json::Object();
  changed_ = false;
  if (!Files::Has(name_)) return;
  try {
    Json found = Json::Parse(unpack_(Files::Read(name_).value()));
    if (!found.isObject()) throw JsonError("no object");
    values_ = found;
  } catch (const std::exception&) {  // its text might quote what the file holds
    const std::string aside = name_ + ".damaged";
    Files::Rename(name_, aside);
    Log::Warning(
        fmt::format("{} is damaged. It is kept as {}, and all its values start anew.", name_, aside));
  }
}
