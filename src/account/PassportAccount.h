#pragma once

#include <string>

#include "account/GameServerItem.h"
#include "account/PassportServer.h"

namespace PP {

// What the account service does. Every operation ends with one answer; the player has been told of a failure.
//
//   auto answer = co_await PassportAccount::LoginByUserName(name, password);
//   if (!answer) co_return;
//
// A login may create the account first. It then asks again until there is a passport, also when its window
// has gone; after a minute without one it has failed.
class PassportAccount {
 public:
  using Answer = Task<CallbackData>;

  // The server that the player has chosen. Logins through a channel or as a guest write it into the passport.
  static inline GameServerItem m_DefaultServer;

  // Game servers.
  static Answer GetServerList();
  static Answer GetUsedGameServers(Asker = Asker::Player);  // those on which the player has a role
  static Answer SwitchServer(std::string gsId);

  // Logins by name and by phone leave the passport to their callers.
  static Answer LoginByUserName(std::string name, std::string password);
  static Answer CheckPhoneActivited(std::string phone, bool autoLogin);
  static Answer GetPhoneMessage(std::string phone);
  static Answer PhoneMessageLogin(std::string phone, std::string code);
  static Answer AutoNumberLogin(std::string token);

  // These complete it with the chosen server and store it.
  static Answer LoginByUdid();
  static Answer LoginByOppoSDK(std::string identity);
  static Answer LoginByQuick(std::string userToken, std::string userId, std::string channelCode);
  static Answer LoginByFaceBook(std::string identity);
  static Answer LoginByAppleID(std::string identity);
  static Answer LoginUGame(std::string sid, bool enter);
  static Answer LoginHuaWei(std::string identity, bool enter = true);  // else no server is named
  static Answer LoginByHonor(std::string identity);
  static Answer LoginByYYB(std::string openId, std::string pf, std::string pfKey);
  static Answer LoginByGuaiMao(std::string userId);
  static Answer LoginByXiaoMi(std::string userId);
  static Answer LoginByDownJoy(std::string token, std::string umid);
  static Answer LoginByX7(std::string token);
  static Answer LoginBySteam(std::string token);
  static Answer LoginByWanMe(std::string userId, std::string token);
  static Answer LoginBy360(std::string userId, std::string token);
  static Answer fetch360Token(std::string authorizationCode);

  // Opens a named account for this game, and waits until the service has done so. A code that is accepted
  // ends the wait, too.
  static Answer ActiveUserWithGameServer(std::string name, std::string password,
                                         Json captchaChallenge = nullptr, Json captchaResponse = nullptr,
                                         PassportServer::Codes accepted = {});

  static Answer ActiveUserWithMultiGameServer(std::string name, std::string password,
                                              Json captchaChallenge = nullptr,
                                              Json captchaResponse = nullptr);
  static Answer CheckGameActivatedByUdid(std::string name);

  // Time of play is reported where minors may not play at will.
  static Answer CheckPPGameTime(int seconds);
  static Answer CheckPPGuestGameTime(int seconds);

  // The account itself.
  static Answer ChangePwd(std::string name, std::string oldPassword, std::string newPassword);
  static Answer ForgetPwd(std::string name);
  static Answer ChangeUserNameAndPwd(std::string newName, std::string newPassword);
  static Answer ChangePwdPhoneCode(std::string name, std::string newPassword);
  static Answer CheckChangePwdPhoneCode(std::string name, std::string code);
  static Answer UserDeleteAccount(std::string verification);
  static Answer UserDeleteAccountHUAWE(std::string verification);
  static void UpdataNickNameToPP(std::string roleName);

  // What it is bound to. Without a name it is the account of the passport.
  static Answer GetPhoneMessageBinding(std::string phone, std::string password, std::string name = {});
  static Answer GetGuestPhoneMessageBinding(std::string phone, std::string password, std::string name = {});
  static Answer BindingPhone(std::string phone, std::string code, std::string password,
                             std::string name = {});
  static Answer GuestBindingPhone(std::string phone, std::string code, std::string password,
                                  std::string name = {});
  static Answer GetIsBindPhone(std::string name);
  static Answer BindEmailByPhone(std::string email);
  static Answer GuestBindEmailByPhone(std::string email);
  static Answer GetEmailPhoneMessageBinding(std::string code);
  static Answer GuestGetEmailPhoneMessageBinding(std::string code);
  static Answer BindEmail(std::string name, std::string password, std::string email);
  static Answer BindingEmail(std::string phone, std::string code, std::string password,
                             std::string name = {});
  static Answer CheckEmailIsExists(std::string name);
  static Answer CheckCaptcha(std::string challenge, std::string response);
  static Answer BindIDCard(std::string name, std::string number, std::string legalName);
  static Answer checkBindCard(std::string name, Asker = Asker::Player);
  static Answer checkGuestBindCard(std::string name);

  // Tells the player of a failure that is not told by itself: the account is banned, and until when.
  static void ExplainBan(const CallbackData& answer);

  static void WritePassPort(const CallbackData& answer);
  // What a passport says of its game server, and "GS_USER_NAME".
  static void AddServer(Json passport, const GameServerItem& server);
};

}  // namespace PP
