#pragma once

#include <string>

#include "platform/Callback.h"
#include "platform/Task.h"

// What the sign-in asks of rooms above it, which define it.
namespace seams {

void InitStore();  // the player has agreed to what it sends

// The bridges to the phone's own ways to sign in.
Task<std::string> AskForPhoneToken();  // from the carrier, for the account service; "-1" for none
// 0 with who the player is, 1 for a failure, 2 when the system is too old.
void SignInWithApple(Callback<int, const std::string&> answered);
void ExitThroughChannel(Callback<> agreed);  // it may want to ask the player
void SignOutOfChannel();                     // its kit forgets him

}  // namespace seams
