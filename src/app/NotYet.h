#pragma once

#include <string_view>

// Features that the program's start, frame loop and logout call and that do not exist yet. Each goes away
// with the arrival of the real class; this list ends empty.

struct UserPassportData {
  static void Init() {}
  static void deletePassPort() {}
};
struct UserAntindulgence {
  static void Clear() {}
};
struct ChatUI {
  static void Clear() {}
};
struct GuideSystem {
  static void Clear() {}
};
struct PluginConnect {
  static void initSDK() {}
  static void exitGameMes() {}
};
struct PassportServer {
  static void Init(std::string_view, std::string_view, std::string_view, std::string_view, std::string_view,
                   std::string_view) {}
};
struct StoreController {
  static void Init() {}
};
