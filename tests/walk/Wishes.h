#pragma once

#include <string>

// What walks need of the process that they run in.

std::string Wish(const char* name, const char* otherwise);  // a variable of the environment
unsigned WalkSeed();

// Runs the current test in a new process, with further variables ("A=1 B=2"). 0 when it has passed.
int RunThisTestAlone(const std::string& variables = {});

// While it lasts, links open no browser. It needs the files of a Harness.
class NoBrowser {
 public:
  NoBrowser();
  ~NoBrowser();

 private:
  const std::string path_ = Wish("PATH", "");
};
