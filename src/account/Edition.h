#pragma once

#include "core/GameClient.h"

// What the account room asks about the edition of the game.
namespace Edition {

inline bool Speaks(std::string_view language) {
  return *GameClient::Instance().m_strLanguage == language;
}
inline bool Is(std::string_view name) {
  return *GameClient::Instance().m_strGameName == name;
}
// The channel that the build is sold through signs its players in.
inline bool HasChannel() {
  return !GameClient::Instance().hasPlatform(GameClient::AuthPlatform::None);
}
// Minors may only play so much, and everybody has to prove who he is.
inline bool AsksForIdentity() {
  return Speaks("chs") && !HasChannel();
}
// The terms have to be accepted before anything is sent, not only before the player enters the game.
inline bool AsksForTermsFirst() {
  return Is("MIRVANE-ANDROID-CHS-TAPTAP");
}
// The phone's carrier can tell the player's number.
inline bool HasOneKeyLogin() {
  return Is("MIRVANE-ANDROID-CHS") || Is("MIRVANE-ANDROID-CHS-TAPTAP") || Is("MIRVANE-IPHONE-CHS");
}

}  // namespace Edition
