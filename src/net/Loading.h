#pragma once

#include <cstddef>

class Component;

// The loading box is up for as long as one of these lives. A window that opens while it waits is shown when
// the last of its own has ended.
class Loading {
 public:
  explicit Loading(const Component* source);  // the window that waits, or something in it; null for none
  Loading(const Loading&) = delete;
  Loading& operator=(const Loading&) = delete;
  ~Loading();
  static std::size_t Count();

 private:
  const Component* source_;
};
