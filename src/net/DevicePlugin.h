#pragma once

#include <string>

#include "platform/system/Device.h"

// What the account service is told of the device.
struct DevicePlugin {
  static std::string getDeviceUniqueId() { return Device::Id(); }
  static std::string IDFA() { return {}; }  // only Apple's phones have one
};
