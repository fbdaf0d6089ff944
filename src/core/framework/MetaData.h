#pragma once

#include <any>
#include <functional>
#include <map>
#include <string>
#include <string_view>
#include <type_traits>
#include <utility>

#include "platform/scene/Component.h"

namespace ZFramework::Utilities {

// Named values of any type that something carries along. They are read as the very type that was stored: an
// int is no std::int64_t. Texts are stored as std::string.
class MetaData {
 public:
  std::map<std::string, std::any, std::less<>> metas;

  template <class T>
  void SetKV(std::string_view key, T val) {
    if constexpr (std::is_convertible_v<T, std::string_view>) {
      metas[std::string(key)] = std::string(std::string_view(val));
    } else {
      metas[std::string(key)] = std::move(val);
    }
  }
  std::any GetKV(std::string_view key) const {
    auto found = metas.find(key);
    return found == metas.end() ? std::any() : found->second;
  }
  // Answers whether there is such a value; if not, `value` becomes the type's default.
  template <class T>
  bool GetKV(std::string_view key, T& value) const {
    std::any stored = GetKV(key);
    T* found = std::any_cast<T>(&stored);
    value = found ? std::move(*found) : T();
    return found;
  }
  template <class T>
  T GetKV(std::string_view key) const {
    T value;
    GetKV(key, value);
    return value;
  }
  int AddKVInt(std::string_view key, int val) {  // the sum
    SetKV(key, GetKV<int>(key) + val);
    return GetKV<int>(key);
  }

  bool ContainsKV(std::string_view key) const { return metas.contains(key); }
  void RemKV(std::string_view key) {
    if (auto found = metas.find(key); found != metas.end()) metas.erase(found);
  }
  void ClearKV() { metas.clear(); }
  void MergeKV(const MetaData& oth) {  // whose values win
    for (const auto& [key, value] : oth.metas) metas[key] = value;
  }
};

// The same on an object of the scene.
class BehaviourWithMeta : public Component, public MetaData {
 public:
  using MetaData::GetKV;
  // Without such a value, `value` stays as it is.
  template <class T>
  bool GetKV(std::string_view key, T& value) const {
    T found;
    if (!MetaData::GetKV(key, found)) return false;
    value = std::move(found);
    return true;
  }
  CALLS(BehaviourWithMeta)
};

}  // namespace ZFramework::Utilities
