#include "sample/Operations.h"
#include "sample/Passport.h"

namespace sample {
namespace {

constexpr int kWrongPassword = 60037, kWrongCode = 90231;
constexpr std::string_view kPhoneCode = "123456";  // that the sample game sends to every phone

// A server list travels as a text inside the answer.
void ListServers(Call& call) {
  Json list = call.answer["returnObjs"].clone();
  list.set("GAME_SERVER", list["GAME_SERVER"].dump());
  call.answer.set("returnObjs", list);
}

void RenameRole(Call& call) {
  for (Json server : call.game.Answer("httpService.do?do=getUsedGameServers")["returnObjs"]["GAME_SERVER"])
    if (server["gsId"].text() == call["selGsId"]) server.set("roleInfo", call["roleInfo"]);
}

void HandOutPassport(Call& call) {
  call.answer.set("returnObjs", NewPassport(call.game));
}

void CheckPhoneCode(Call& call) {
  if (call["telephoneCode"] != kPhoneCode) throw Refusal("The code is wrong.", kWrongCode);
}

const Operations kAccounts{
    {"httpService.do?do=getLoginGameServers", ListServers},
    {"httpService.do?do=getUsedGameServers", ListServers},
    {"httpService.do?do=changeGameServer", HandOutPassport},
    {"httpService.do?do=updateRoleInfo", RenameRole},
    {"httpService.do?do=startGuestJson", HandOutPassport},
    {"httpService.do?do=startGameJson", HandOutPassport},
    {"httpService.do?do=dashiLoginJson", HandOutPassport},
    {"httpService.do?do=ucLoginJson", HandOutPassport},
    {"httpService.do?do=honorloginJson", HandOutPassport},
    {"httpService.do?do=quickPhoneLogin", HandOutPassport},
    {"httpService.do?do=checkUserActivedWithUdidJson", HandOutPassport},
    {"httpService.do?do=telephoneLogin",
     [](Call& call) {
       CheckPhoneCode(call);
       HandOutPassport(call);
     }},
    {"httpService.do?do=checkTelephoneCode", CheckPhoneCode},
    {"httpService.do?do=guestCheckTelephoneCode", CheckPhoneCode},
    {"httpService.do?do=checkUserActivedJson",
     [](Call& call) {
       if (call["userPassword"] == "wrong") throw Refusal("The password is wrong.", kWrongPassword);
       HandOutPassport(call);
       call.answer["returnObjs"].set("userName", call["userName"]);
     }},
};

const Operations kLogin{
    {"login.php?do=PassportLogin",
     [](Call& call) {
       if (!IsGenuine(call["Password"], call["time"], call["key"]))
         throw Refusal("The passport is not valid.");
     }},
};

}  // namespace
}  // namespace sample
