#pragma once

#include <sys/resource.h>

#include <csignal>

// While one lives, this process gets no more of something: Limit(RLIMIT_FSIZE, 0) is a full disk, and
// Limit(RLIMIT_NOFILE, 0) opens no files.
class Limit {
 public:
  Limit(int resource, rlim_t most) : resource_(resource) {
    std::signal(SIGXFSZ, SIG_IGN);
    getrlimit(resource, &before_);
    const rlimit lower{most, before_.rlim_max};
    setrlimit(resource, &lower);
  }
  Limit(const Limit&) = delete;
  ~Limit() { setrlimit(resource_, &before_); }

 private:
  int resource_;
  rlimit before_{};
};
