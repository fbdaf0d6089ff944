#pragma once

#include <string>
#include <string_view>
#include <vector>

#include "platform/values/Json.h"
#include "platform/values/Numbers.h"

// A thin view over one JSON object that a server has sent. An heir gives each member a line, in the server's
// order:
//
//   class PropData : public Record {
//    public:
//     using Record::Record;
//     std::string PropId() const { return Text("PropId"); }
//     int Price() const { return Whole("Price"); }
//   };
//
// Nothing is copied: a record may be handed around by value, all of them see the same object, and a write
// through one is seen by all. Over anything but an object every member has its default, and writes do
// nothing.
class Record {
 public:
  Record() = default;
  explicit Record(Json data) : data_(std::move(data)) {}
  const Json& OriginalData() const { return data_; }
  explicit operator bool() const { return data_.isObject(); }

 protected:
  // Numbers may come as numbers or as texts. What is missing, null, or cannot be read is the default.
  std::string Text(std::string_view key, std::string_view otherwise = {}) const {
    return data_[key].text(otherwise);
  }
  int Whole(std::string_view key, int otherwise = 0) const { return Narrow(data_[key].integer(otherwise)); }
  // An id, a moment or a boss's health, which may be above the billion that ends a Whole.
  int Large(std::string_view key) const { return static_cast<int>(data_[key].integer()); }
  double Real(std::string_view key, double otherwise = 0) const { return data_[key].real(otherwise); }
  bool Flag(std::string_view key) const { return data_[key].flag(); }
  std::vector<int> Wholes(std::string_view key) const {
    std::vector<int> all;
    for (Json item : data_[key]) all.push_back(Narrow(item.integer()));
    return all;
  }
  bool Has(std::string_view key) const { return data_.has(key); }
  void Write(std::string_view key, const Json& value) {
    if (data_.isObject()) data_.set(key, value);
  }

 private:
  Json data_;
};
