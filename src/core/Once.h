#pragma once

#include <string>

#include "platform/scene/Ref.h"

// For a task that must not run twice at a time. While one of these lives, a second one of the same owner and
// name ends its task without a word:
//
//   Task<> Shop::Buy() {
//     Once once(this, "buy");
class Once {
 public:
  Once(const Tracked* owner, std::string name);  // without an owner: once for the player
  Once(const Once&) = delete;
  Once& operator=(const Once&) = delete;
  ~Once();

 private:
  Ref<const Tracked> owner_;
  std::string name_;
};
