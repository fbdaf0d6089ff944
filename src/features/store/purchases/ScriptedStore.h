#pragma once

#include <string_view>

#include "platform/scene/Component.h"

// Plays Google's store for the sample game: every purchase is paid at once, with a proof that only the sample
// game's account service believes, and brought again at each start until it is finished.
class ScriptedStore : public Component {
 public:
  static constexpr std::string_view kEdition = "CARDBATTLE-DESKTOP-EN";

  void Created() override;
  void Destroyed() override;
  CALLS(ScriptedStore)
};
