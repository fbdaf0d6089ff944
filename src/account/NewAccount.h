#pragma once

#include "account/PassportServer.h"
#include "platform/system/Time.h"

namespace PP {

// The service takes its time to make a new account: until then it answers without a passport.
class NewAccount {
 public:
  static constexpr double kPause = 3, kLongest = 60;  // seconds of the game's time

  bool IsMade(const CallbackData& answer) const { return static_cast<bool>(answer.returnObjs()); }
  // Gives up by making a failure of the last answer, and tells the player.
  bool GivesUp(CallbackData& answer) const {
    if (Time::Now() < until_) return false;
    answer.res = -2;
    answer.err = "The account service has made no passport";
    PassportServer::ShowPassportError("passport_svrerror");
    return true;
  }

 private:
  double until_ = Time::Now() + kLongest;
};

}  // namespace PP
