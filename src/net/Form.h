#pragma once

#include <fmt/format.h>

#include <initializer_list>
#include <string>
#include <string_view>
#include <type_traits>
#include <utility>
#include <vector>

// What an operation is told: named texts and numbers, sent in the order in which they stand.
//
//   Form form{{"GoodsId", goods.id()}, {"Num", count}};
//   if (batch) form.Add("TenTimesBatch", 1);
class Form {
 public:
  struct Value {
    Value(const char* text) : text(text) {}
    Value(std::string text) : text(std::move(text)) {}
    Value(std::string_view text) : text(text) {}
    template <class Number>
      requires std::is_arithmetic_v<Number>
    Value(Number number) : text(fmt::to_string(number)) {}
    Value(bool) = delete;  // scripts differ on how a flag is written
    std::string text;
  };
  using Fields = std::vector<std::pair<std::string, std::string>>;

  Form() = default;
  Form(std::initializer_list<std::pair<std::string_view, Value>> fields) {
    for (auto& [name, value] : fields) Add(name, value);
  }
  void Add(std::string_view name, Value value) { fields_.emplace_back(name, std::move(value.text)); }
  const Fields& fields() const { return fields_; }

 private:
  Fields fields_;
};
