// The operations on an account that exists: its password, and what it is bound to.

#include "account/PassportAccount.h"
#include "account/PassportCodes.h"
#include "account/UserPassportData.h"
#include "data/player/UserData.h"
#include "data/player/UserInfo.h"

namespace PP {
namespace {

using S = PassportServer;
using Answer = PassportAccount::Answer;

// Each Hero() reads the game's data anew, at the moment a question is put together. The name is
// empty as long as there is no user info.
struct Hero {  // the player as the game knows him
  std::string name = UserData::Info() ? UserData::Info()->UserName() : "";
  std::string uid = UserData::Uid();
};

// An empty name stands for the account of the passport. With kUnknown accepted, an answer saying
// that there is no such account counts as a success and shows no message, so the caller has to
// look at ReturnCode() before it tells the player that a code is on its way.
Answer SendPhoneCode(std::string_view service, const std::string& phone, const std::string& password,
                     const std::string& name) {
  return S::Ask(service,
                {{"gameName", S::GameName},
                 {"userName", name.empty() ? UserPassportData::UserName() : name},
                 {"udid", S::UDID},
                 {"userPassword", password},
                 {"locale", S::Locale},
                 {"telephone", phone}},
                {Code::kUnknown});
}

// An account that is named is not the one of this device.
Answer ConfirmPhone(std::string_view service, const std::string& phone, const std::string& code,
                    const std::string& password, const std::string& name) {
  // With the name "ann" the service gets "ann" and an empty udid; with no name it gets the
  // passport's user name and this device's UDID. The two must change together, or a named account
  // would be sent along with the wrong device. Unlike SendPhoneCode this accepts no code, so
  // kUnknown is a failure here and the player is told.
  return S::Ask(service, {{"udid", name.empty() ? S::UDID : ""},
                          {"gameName", S::GameName},
                          {"userName", name.empty() ? UserPassportData::UserName() : name},
                          {"userPassword", password},
                          {"locale", S::Locale},
                          {"telephone", phone},
                          {"telephoneCode", code}});
}

// The name goes out as it is, even when empty; nothing puts the passport's account in its place.
// The accepted codes are answers to the question rather than failures, so callers tell them apart
// by ReturnCode().
Answer AskForCard(std::string_view service, const std::string& name, S::Codes accepted,
                  Asker asker = Asker::Player) {
  return S::Ask(service, {{"udid", S::UDID}, {"gameName", S::GameName}, {"userName", name}},
                std::move(accepted), asker);
}

// The fields hold no device, so the name has to be the right one for the kind of account. Ask adds
// the access token, as it does to every question.
Answer Delete(const std::string& name, const std::string& verification) {
  return S::Ask("deleteUser", {{"userName", name}, {"verifyCode", verification}, {"gameName", S::GameName}});
}

}  // namespace

// MessageFilter shows nothing for kWrongOldPassword, kWrongPassword or kInvalidPassword, so
// whoever calls this has to explain them to the player.
Answer PassportAccount::ChangePwd(std::string name, std::string oldPassword, std::string newPassword) {
  return S::Ask("changePwd", {{"userPassword", oldPassword},
                              {"newPassword", newPassword},
                              {"userName", name},
                              {"udid", S::UDID},
                              {"clientType", S::ClientType},
                              {"releaseChannel", S::ReleaseChannel},
                              {"locale", S::Locale}});
}

Answer PassportAccount::ForgetPwd(std::string name) {
  // This service gets its own word for one locale: "ZH_CN" is sent as "CHS", while any other value
  // goes out unchanged.
  return S::Ask("forgetPwd", {{"userName", name},
                              {"gameName", S::GameName},
                              {"udid", S::UDID},
                              {"clientType", S::ClientType},
                              {"releaseChannel", S::ReleaseChannel},
                              {"locale", S::Locale == "ZH_CN" ? "CHS" : S::Locale}});
}

// Neither the old name nor the old password is sent; what points to the account is the device's
// UDID and the access token that Ask adds. The passport is not touched here, so it still has the
// old name when the answer comes.
Answer PassportAccount::ChangeUserNameAndPwd(std::string newName, std::string newPassword) {
  return S::Ask("changeUserNameAndPwd", {{"newPassword", newPassword},
                                         {"newUserName", newName},
                                         {"gameName", S::GameName},
                                         {"udid", S::UDID},
                                         {"clientType", S::ClientType},
                                         {"releaseChannel", S::ReleaseChannel},
                                         {"locale", S::Locale}});
}

// The new password has to be given at this step, because CheckChangePwdPhoneCode sends only the
// name and the code from the phone.
Answer PassportAccount::ChangePwdPhoneCode(std::string name, std::string newPassword) {
  return S::Ask("changePwdByPhone", {{"userName", name},
                                     {"gameName", S::GameName},
                                     {"udid", S::UDID},
                                     {"newPassword", newPassword},
                                     {"locale", S::Locale},
                                     {"gameRoleId", "12345"}});  // whatever the role
}

Answer PassportAccount::CheckChangePwdPhoneCode(std::string name, std::string code) {
  return S::Ask("checkChangePwdByPhoneCode", {{"userName", name},
                                              {"gameName", S::GameName},
                                              {"udid", S::UDID},
                                              {"telephoneCode", code},
                                              {"locale", S::Locale}});
}

Answer PassportAccount::UserDeleteAccount(std::string verification) {
  // The account is the one that the passport names when the call is made, so the passport must
  // still be there.
  return Delete(UserPassportData::UserName(), verification);
}
Answer PassportAccount::UserDeleteAccountHUAWE(std::string verification) {
  // Here the account goes by the identity in UDID_FOR_PP instead of a user name, so that has to be
  // set before the call.
  return Delete(S::UDID_FOR_PP, verification);
}

void PassportAccount::UpdataNickNameToPP(std::string roleName) {
  // The Task is dropped, so nobody waits for the answer, and with Asker::Client a failure shows no
  // message. The login type, identifier and server are read from the passport at once, so it has
  // to be complete by now.
  S::Ask("updateRoleInfo",
         {{"gameName", S::GameName},
          {"regtype", UserPassportData::PP_Login_Type()},
          {"identifier", UserPassportData::User_Identifier()},
          {"selGsId", UserPassportData::GameServerID()},
          {"roleInfo", roleName},
          {"locale", S::Locale}},
         {}, Asker::Client);
}

Answer PassportAccount::GetPhoneMessageBinding(std::string phone, std::string password, std::string name) {
  // BindingPhone should be given the same name afterwards. Both steps replace an empty one with
  // the passport's user name, so a name at one step only would mean two different accounts.
  return SendPhoneCode("bindTelephone", phone, password, name);
}
Answer PassportAccount::GetGuestPhoneMessageBinding(std::string phone, std::string password,
                                                    std::string name) {
  // The guest's pair differs from the other only in the services it asks; GuestBindingPhone is its
  // second step.
  return SendPhoneCode("guestBindTelephone", phone, password, name);
}
Answer PassportAccount::BindingPhone(std::string phone, std::string code, std::string password,
                                     std::string name) {
  return ConfirmPhone("checkTelephoneCode", phone, code, password, name);
}
Answer PassportAccount::GuestBindingPhone(std::string phone, std::string code, std::string password,
                                          std::string name) {
  return ConfirmPhone("guestCheckTelephoneCode", phone, code, password, name);
}
Answer PassportAccount::GetIsBindPhone(std::string name) {
  // Since kUnknown is accepted, a successful answer does not yet mean that the account exists or
  // has a phone. The caller must read the code, and must give a name, as an empty one is not
  // filled in.
  return S::Ask("isBindPhone", {{"gameName", S::GameName}, {"userName", name}, {"locale", S::Locale}},
                {Code::kUnknown});
}

Answer PassportAccount::BindEmailByPhone(std::string email) {
  // The name and the role are those of the game's own data, not of the passport, so the player
  // should be in the game by now. Without user info the name is sent empty.
  return S::Ask("bindEmailByPhone", {{"userName", Hero().name},
                                     {"gameName", S::GameName},
                                     {"udid", S::UDID},
                                     {"newEmail", email},
                                     {"locale", S::Locale},
                                     {"gameRoleId", Hero().uid}});
}
Answer PassportAccount::GuestBindEmailByPhone(std::string email) {
  // A guest is sent without a user name; the UDID and the role have to do.
  return S::Ask("guestBindEmailByPhone", {{"gameName", S::GameName},
                                          {"udid", S::UDID},
                                          {"newEmail", email},
                                          {"locale", S::Locale},
                                          {"gameRoleId", Hero().uid}});
}
Answer PassportAccount::GetEmailPhoneMessageBinding(std::string code) {
  // The second step after BindEmailByPhone. It does not repeat the address, and it leaves kUnknown
  // to the caller instead of showing a message.
  return S::Ask("checkBindEmailByPhoneCode",
                {{"gameName", S::GameName},
                 {"userName", Hero().name},
                 {"udid", S::UDID},
                 {"telephoneCode", code},
                 {"locale", S::Locale}},
                {Code::kUnknown});
}
Answer PassportAccount::GuestGetEmailPhoneMessageBinding(std::string code) {
  // Unlike GuestBindEmailByPhone this does send the name from the game's data, which may be empty.
  return S::Ask("guestCheckBindEmailByPhoneCode",
                {{"gameName", S::GameName},
                 {"userName", Hero().name},
                 {"udid", S::UDID},
                 {"locale", S::Locale},
                 {"telephoneCode", code}},
                {Code::kUnknown});
}

Answer PassportAccount::BindEmail(std::string name, std::string password, std::string email) {
  // The password vouches for the player here, so no code from a phone is needed, and one question
  // is enough.
  return S::Ask("bindEmail", {{"userName", name},
                              {"gameName", S::GameName},
                              {"udid", S::UDID},
                              {"userPassword", password},
                              {"newEmail", email},
                              {"locale", S::Locale}});
}
Answer PassportAccount::BindingEmail(std::string phone, std::string code, std::string password,
                                     std::string name) {
  return ConfirmPhone("checkTelephoneCode", phone, code, password, name);
}
Answer PassportAccount::CheckEmailIsExists(std::string name) {
  // All three codes are proper answers to the question, so none of them shows a message, and each
  // makes the answer a success.
  CallbackData answer =
      co_await S::Ask("checkEmailIsExists", {{"userName", name}}, {"61100", "61102", Code::kHasEmail});
  // Success alone is not enough: "0", "61100" and "61102" succeed as well, and only kHasEmail may
  // set the mark. The mark is never taken back here.
  if (answer && answer.ReturnCode() == Code::kHasEmail) UserPassportData::SetHasBindEmail();
  co_return answer;
}
Answer PassportAccount::CheckCaptcha(std::string challenge, std::string response) {
  return S::Ask("checkCaptcha", {{"udid", S::UDID},
                                 {"gameName", S::GameName},
                                 {"locale", S::Locale},
                                 {"captchaChallenge", challenge},
                                 {"captchaResponse", response}});
}

Answer PassportAccount::BindIDCard(std::string name, std::string number, std::string legalName) {
  // The kind of player picks the service, and an empty name stands for the passport's account. A
  // card that is bound already gives kHasCard, which is accepted, so binding it twice ends as a
  // success.
  return S::Ask(UserPassportData::IsGuest() ? "guestBindIDCard" : "bindIDCard",
                {{"udid", S::UDID},
                 {"gameName", S::GameName},
                 {"userName", name.empty() ? UserPassportData::UserName() : name},
                 {"idCard", number},
                 {"idCardName", legalName}},
                {Code::kHasCard});
}
Answer PassportAccount::checkBindCard(std::string name, Asker asker) {
  // A bound card and a minor outside the hours of play are both successes here, told apart only by
  // the code. The asker is passed on, so the client can check quietly with Asker::Client, and then
  // not even a network error shows a message.
  return AskForCard("isBindIDCard", name, {Code::kHasCard, Code::kNotAtThisHour}, asker);
}
Answer PassportAccount::checkGuestBindCard(std::string name) {
  // Guests may also get kOddCard as an answer of its own. There is no asker to choose, so the
  // player is told of failures.
  return AskForCard("isGuestBindIDCard", name, {Code::kHasCard, Code::kNotAtThisHour, Code::kOddCard});
}

}  // namespace PP
