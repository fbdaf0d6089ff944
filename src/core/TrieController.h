#pragma once

#include <algorithm>
#include <map>
#include <string>
#include <string_view>
#include <vector>

// Finds the objects whose texts begin with a prefix. In a sorted map these stand side by side, right behind
// the prefix itself.
template <class T>
class TrieController {
 public:
  void InsertString(std::string_view text, T object) {
    if (text.empty()) return;
    std::vector<T>& objects = objects_[std::string(text)];
    if (!Holds(objects, object)) objects.push_back(std::move(object));
  }

  // Each once, in the order of their texts; nothing for an empty prefix.
  std::vector<T> Search(std::string_view prefix) const {
    std::vector<T> found;
    if (prefix.empty()) return found;
    for (auto at = objects_.lower_bound(prefix); at != objects_.end() && at->first.starts_with(prefix);
         ++at) {
      std::ranges::copy_if(at->second, std::back_inserter(found),
                           [&](const T& object) { return !Holds(found, object); });
    }
    return found;
  }

  // Without those that begin with another one.
  std::vector<std::string> GetAllString() const {
    std::vector<std::string> texts;
    for (const auto& [text, objects] : objects_) {
      if (texts.empty() || !text.starts_with(texts.back())) texts.push_back(text);
    }
    return texts;
  }

  int stringCount() const { return static_cast<int>(objects_.size()); }

 private:
  static bool Holds(const std::vector<T>& objects, const T& object) {
    return std::ranges::find(objects, object) != objects.end();
  }
  std::map<std::string, std::vector<T>, std::less<>> objects_;
};
