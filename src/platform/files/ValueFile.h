#pragma once

#include <functional>
#include <string>
#include <string_view>

#include "platform/values/Json.h"

// Named values in memory with one of the client's own files behind them: what the preferences and the
// protected store have in common. A damaged file is kept under another name, with one warning, and all starts
// empty.
class ValueFile {
 public:
  // The form in which the file holds the text. Unpacking throws what is not in that form.
  using Form = std::function<std::string(const std::string&)>;
  static std::string Plain(const std::string& text) { return text; }
  explicit ValueFile(std::string name, Form pack = Plain, Form unpack = Plain);

  Json Get(std::string_view key);  // absent when there is none
  void Set(std::string_view key, const Json& value);
  void Delete(std::string_view key);
  void DeleteAll(std::string_view spared = {});  // but for those whose keys begin so
  void Save();                                   // writes only what has changed

 private:
  Json& Values();
  void Load();

  const std::string name_;
  const Form pack_, unpack_;
  Json values_;
  int folder_ = -1;  // Files::FolderChanges() when it was read
  bool changed_ = false;
};
