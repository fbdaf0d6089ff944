#include "sample/Passport.h"

#include <ctime>

namespace sample {
namespace {

std::string KeyOf(const std::string& account, const std::string& timestamp) {
  return Md5("sample passport " + account + " " + timestamp);
}

}  // namespace

Json NewPassport(Game& game) {
  const std::string timestamp = std::to_string(std::time(nullptr));
  Json passport = game.Answer("httpService.do?do=startGuestJson")["returnObjs"].clone();
  passport.set("timestamp", timestamp);
  passport.set("key", KeyOf(passport["U_ID"].text(), timestamp));
  return passport;
}

bool IsGenuine(const std::string& account, const std::string& timestamp, const std::string& key) {
  return key == KeyOf(account, timestamp);
}

}  // namespace sample
