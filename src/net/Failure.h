#pragma once

// The types of failed answers that ask for more than a message.
enum Failure { SignInAgain = 1, SignOut = 2, LacksEnergy = 4 };

inline bool IsSignInLost(int type) {
  return type == SignInAgain || type == SignOut;
}
