#pragma once

#include <optional>
#include <string>

#include "net/RestServiceClient.h"

// Tells the maker's ad-trace service when the game is started, a player signs in and something is bought.
// Only one edition does so; in all others nothing is ever sent. The player never hears of it, whatever goes
// wrong.
class ADTraceServiceController {
 public:
  static constexpr std::string_view GameEVTypeLaunch = "launch", GameEVTypeLogin = "login",
                                    GameEVTypePurchase = "purchase";

  static void Init(std::string host);  // and tells of the start, with the phone's OAID if there is one
  static bool isADTraceOn();

  // Nobody needs to wait for it. Nothing when the service is off.
  static Task<std::optional<RestServiceClient::Response>> sendGameDeviceEvent(std::string_view eventType,
                                                                              std::string eventParam);
  static std::string ServerHost;
};
