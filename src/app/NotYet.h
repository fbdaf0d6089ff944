#pragma once

// Features that the program's start, frame loop and logout call and that do not exist yet. Each goes away
// with the arrival of the real class; this list ends empty.

struct ChatUI {
  static void Clear() {}
};
struct GuideSystem {
  static void Clear() {}
};
struct StoreController {
  static void Init() {}
};
