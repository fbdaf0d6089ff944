#pragma once

#include <string>
#include <vector>

#include "platform/scene/Component.h"

// The advertising identifier of Chinese phones (OAID). The phone's native side reads it once it has accepted
// the application's certificate, and delivers it later.
class OaidUtil : public Component {
 public:
  static OaidUtil& Instance();
  bool Init();
  bool InitCert(const std::string& certificate);
  int GetOAID();                            // asks for it; gives the native side's return code
  void onGetOAID(const std::string& text);  // the native side delivers it
  bool ready() const { return !oaid.empty(); }

  std::string oaid;
  bool initSucc = false, certSucc = false;
  std::vector<Callback<>> onResult;  // called each time it is delivered
  CALLS(OaidUtil, onGetOAID)
};
