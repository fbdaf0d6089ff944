#pragma once

class Component;

// Shows the loading box for as long as it lives. Somebody who waits for several things at once has the box,
// and the window that opens behind it, until the last of them has come.
class Loading {
 public:
  explicit Loading(const Component* source);  // the window that waits, or something in it; null for none
  Loading(const Loading&) = delete;
  Loading& operator=(const Loading&) = delete;
  ~Loading();

 private:
  const Component* source_;
};
