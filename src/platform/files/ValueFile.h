#pragma once

#include <functional>
#include <set>
#include <string>
#include <string_view>

#include "platform/values/Json.h"

// Named values in memory with one of the client's own files behind them: what the preferences and the
// protected store have in common. A damaged file is put aside under a name of its own, with one warning, and
// all starts empty. One that cannot be read now is not damaged: whoever needs a value gets an exception, and
// the next use tries again.
class ValueFile {
 public:
  // The form in which the file holds the text. Unpacking throws what is not in that form.
  using Form = std::function<std::string(const std::string&)>;
  static std::string Plain(const std::string& text) { return text; }
  // The key is a second file, without which the first is of no use: it is put aside with it.
  explicit ValueFile(std::string name, Form pack = Plain, Form unpack = Plain, std::string keyName = {});

  void Load() { Values(); }        // else with the first use
  Json Get(std::string_view key);  // absent when there is none
  void Set(std::string_view key, const Json& value);
  void Delete(std::string_view key);
  void DeleteAll(std::string_view spared = {});  // but for those whose keys begin so
  bool Save();                                   // writes only what has changed; false while that fails
  bool IsSaved(std::string_view key) const { return !changed_.contains(key); }

 private:
  Json& Values();
  void ReadFile();
  void PutAside() const;

  const std::string name_, keyName_;
  const Form pack_, unpack_;
  Json values_;
  int folder_ = -1;                             // Files::FolderChanges() when it was read
  std::set<std::string, std::less<>> changed_;  // what the file does not have yet
};
