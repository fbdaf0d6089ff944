/*
 * Keeps a JSON object in memory and reads or writes it as a whole, through the pack and unpack
 * functions given at construction. Reads and changes reach the object through Values(), which
 * first calls ReadFile() when the folder counter differs from the one noted at the last read. Keys
 * that were touched gather in changed_ until a write succeeds, and a new read drops them.
 */
#include "platform/files/ValueFile.h"

#include <fmt/format.h>

#include <exception>
#include <stdexcept>
#include <system_error>
#include <utility>

#include "platform/files/Files.h"
#include "platform/system/Log.h"

ValueFile::ValueFile(std::string name, Form pack, Form unpack, std::string keyName)
    : name_(std::move(name)),
      keyName_(std::move(keyName)),
      pack_(std::move(pack)),
      unpack_(std::move(unpack)) {}

Json ValueFile::Get(std::string_view key) {
  return Values()[key];
}

void ValueFile::Set(std::string_view key, const Json& value) {
  Values().set(key, value);
  changed_.emplace(key);
}

void ValueFile::Delete(std::string_view key) {
  Values().erase(key);
  changed_.emplace(key);
}

void ValueFile::DeleteAll(std::string_view spared) {
  Json kept = Json::Object();
  for (auto [key, value] : Values().members()) {
    // An empty prefix would match any key, so it has to be ruled out first.
    if (!spared.empty() && key.starts_with(spared)) {
      kept.set(key, value.clone());
    } else {
      changed_.emplace(key);
    }
  }
  values_ = kept;
}

bool ValueFile::Save() {
  bool saved = false;
  Log::Guard("saving " + name_, [&] {
    const Json& values = Values();
    // With nothing changed this is true without a write. A failed write leaves changed_ as it is,
    // so the next call writes again.
    saved = changed_.empty() || Files::Write(name_, pack_(values.dump()));
    if (saved) changed_.clear();
  });
  return saved;
}

Json& ValueFile::Values() {
  if (folder_ != Files::FolderChanges()) ReadFile();
  return values_;
}

void ValueFile::ReadFile() {
  Json values = Json::Object();
  if (const auto file = Files::ReadOrThrow(name_)) {
    try {
      values = Json::Parse(unpack_(*file));
      if (!values.isObject()) throw JsonError("no object");
    } catch (const std::system_error&) {  // the key cannot be read
      throw;
    } catch (const std::exception&) {  // its text might quote what the file holds
      PutAside();
      values = Json::Object();
    }
  }
  // An exception above skips these lines, so folder_ stays outdated and the next use reads again.
  values_ = values;
  changed_.clear();
  folder_ = Files::FolderChanges();
}

void ValueFile::PutAside() const {
  const auto aside = [](const std::string& name, int count) {
    return fmt::format("{}.damaged-{}", name, count);
  };
  // Both files get the same number, so that a pair can be recognised: if either name with 1 is
  // taken, both use 2.
  int count = 1;
  while (Files::Has(aside(name_, count)) || Files::Has(aside(keyName_, count))) ++count;
  for (const std::string& name : {name_, keyName_}) {
    if (Files::Has(name) && !Files::Rename(name, aside(name, count)))
      throw std::runtime_error(name + " is damaged, and cannot be put aside");
  }
  Log::Warning(fmt::format("{} is damaged. It is kept as {}, and all its values start anew.", name_,
                           aside(name_, count)));
}
