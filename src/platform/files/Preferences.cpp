/*
 * Reads and changes settings by key in one shared ValueFile, which is made at the first use. Each
 * reader checks the kind of the stored value and falls back to `otherwise`, so a setting of the
 * wrong kind does no harm to its caller. Setting changes the values only; Save is a call of its
 * own.
 */
#include "platform/files/Preferences.h"

#include <charconv>

#include "platform/files/ValueFile.h"

namespace Preferences {
namespace {
ValueFile& Values() {
  static auto* values =
      new ValueFile("preferences.json");  // never destroyed: the end of the program still saves
  return *values;
}
}  // namespace

std::string Text(std::string_view key, std::string_view otherwise) {
  Json value = Values().Get(key);
  return value.isText() ? value.text() : std::string(otherwise);
}
std::int64_t Whole(std::string_view key, std::int64_t otherwise) {
  Json value = Values().Get(key);
  if (value.kind() != Json::Kind::Integer) return otherwise;
  const std::string digits = value.text();  // as it was saved: integer() would bound it
  std::int64_t whole = otherwise;
  // A number too large for 64 bits, such as 9223372036854775808, leaves `whole` as it was, and so
  // gives `otherwise`.
  std::from_chars(digits.data(), digits.data() + digits.size(), whole);
  return whole;
}
double Real(std::string_view key, double otherwise) {
  Json value = Values().Get(key);
  // Whole numbers are another kind: what SetWhole stored is not read here.
  return value.kind() == Json::Kind::Real ? value.real() : otherwise;
}

void SetText(std::string_view key, std::string_view value) {
  Values().Set(key, value);
}
void SetWhole(std::string_view key, std::int64_t value) {
  Values().Set(key, value);
}
void SetReal(std::string_view key, double value) {
  Values().Set(key, value);
}

bool Has(std::string_view key) {
  // True for a value of any kind, so Text may still give `otherwise` for a key that is there.
  return Values().Get(key).kind() != Json::Kind::Absent;
}
void Delete(std::string_view key) {
  Values().Delete(key);
}
void DeleteAll(std::string_view spared) {
  Values().DeleteAll(spared);
}
bool Save() {
  return Values().Save();
}
void Load() {
  Values().Load();
}

}  // namespace Preferences
