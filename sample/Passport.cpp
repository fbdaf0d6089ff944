/*
 * Issues login passports and checks them without storing any. The key is computed from account and
 * timestamp, so IsGenuine only has to compute it again and compare.
 */
#include "sample/Passport.h"

#include <ctime>

#include "sample/Now.h"

namespace sample {
namespace {

std::string KeyOf(const std::string& account, const std::string& timestamp) {
  return Md5("sample passport " + account + " " + timestamp);
}

}  // namespace

Json NewPassport(Game& game) {
  const std::string timestamp = std::to_string(Now());
  // Answer shares its members with the game's state; without the clone, the timestamp and key
  // would be written into the stored answer.
  Json passport = game.Answer("httpService.do?do=startGuestJson")["returnObjs"].clone();
  passport.set("timestamp", timestamp);
  passport.set("key", KeyOf(passport["U_ID"].text(), timestamp));
  return passport;
}

Json SavedPassport(Game& game) {
  Json passport = NewPassport(game);
  const Json server = game.Answer("httpService.do?do=getLoginGameServers")["returnObjs"]["GAME_SERVER"][0];
  passport.set("pp_login_type", "device");
  // Each pair holds the name in the saved passport and then the member of the first listed server
  // that supplies its value.
  for (const auto& [name, source] : {std::pair{"GS_CHAT_PORT", "gsChatPort"},
                                     {"GS_CHAT_IP", "gsChatIp"},
                                     {"GS_NAME", "gsName"},
                                     {"GS_PORT", "gsPort"},
                                     {"GS_DESC", "gsDesc"},
                                     {"GS_IP", "gsIp"},
                                     {"GS_TYPE", "gsServiceType"},
                                     {"GS_ID", "gsId"}})
    passport.set(name, server[source]);
  // A server named "Spring" and a user named "guest" give "Spring-guest".
  passport.set("GS_USER_NAME", server["gsName"].text() + "-" + passport["userName"].text());
  return passport;
}

bool IsGenuine(const std::string& account, const std::string& timestamp, const std::string& key) {
  return key == KeyOf(account, timestamp);
}

}  // namespace sample
