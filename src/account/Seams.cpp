// What lower rooms ask of the account.

#include "data/player/Seams.h"

#include "account/PassportServer.h"
#include "account/PluginConnect.h"
#include "account/UserAntindulgence.h"
#include "account/UserPassportData.h"
#include "net/Seams.h"
#include "ui/framework/Seams.h"
#include "ui/kit/Seams.h"

namespace seams {

// Gathers the fields as they are at the time of the call, so it has to be asked again after
// another sign-in.
Passport SavedPassport() {
  return {.UserName = UserPassportData::UserName(),
          .Timestamp = UserPassportData::Timestamp(),
          .Key = UserPassportData::Key(),
          .Uid = UserPassportData::Uid(),
          .GameServerIP = UserPassportData::GameServerIP()};
}
ChatAddress SavedChatAddress() {
  return {UserPassportData::ChatIP(), UserPassportData::ChatPort()};
}
// The callback may run before this returns, as it does in overseas editions, or after the service
// has answered.
void CheckIdentity(Callback<> mayPlay) {
  UserAntindulgence::checkedBindIDStart(std::move(mayPlay));
}

std::string GameServerID() {
  return UserPassportData::GameServerID();
}
// Either binding is enough. Editions that do not ask for identity count the card as bound, so the
// answer there is true.
bool IsAccountBound() {
  return UserPassportData::isIDCardBound() || UserPassportData::isPhoneBound();
}

void ChannelLevelUp() {
  PluginConnect::Instance().LevelUp();
}
bool QuitThroughChannel() {
  return PluginConnect::Instance().QuitByDialog();
}

}  // namespace seams
