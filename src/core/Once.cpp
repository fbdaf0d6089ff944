/*
 * Keeps a list of the living guards; a constructor that finds its own owner and name there throws
 * before it is listed, so the first guard's entry stays untouched.
 */
#include "core/Once.h"

#include <vector>

#include "core/Session.h"
#include "platform/scene/Task.h"

namespace {
std::vector<const Once*>& Living() {
  static auto* living = new std::vector<const Once*>;  // tasks may end after the program's last line
  return *living;
}
}  // namespace

Once::Once(const Tracked* owner, std::string name)
    : owner_(owner ? owner : &Session::Current()), name_(std::move(name)) {
  for (const Once* other : Living()) {
    if (other->owner_ == owner_ && other->name_ == name_) throw Cancelled();
  }
  Living().push_back(this);
}

Once::~Once() {
  std::erase(Living(), this);
}
