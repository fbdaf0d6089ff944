/*
 * Starts each piece of work with std::async and keeps the running objects in a list without a
 * lock, so they are created, destroyed and waited for on one thread.
 */
#include "platform/system/Background.h"

#include <vector>

static std::vector<const Background*>& All() {
  static auto* all = new std::vector<const Background*>;  // tasks may end after the program's last line
  return *all;
}

Background::Background(std::function<void()> work) : end_(std::async(std::launch::async, std::move(work))) {
  All().push_back(this);
}

Background::~Background() {
  std::erase(All(), this);
}

bool Background::done() const {
  return end_.wait_for(std::chrono::seconds(0)) == std::future_status::ready;
}

void Background::WaitForAll() {
  for (const Background* each : All()) each->end_.wait();
}
