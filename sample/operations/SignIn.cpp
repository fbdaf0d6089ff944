/*
 * Answers the requests for accounts, passwords and server choice, and the passport check at the
 * game's own login. The sign-in handlers check what they need to, then put a new passport into
 * returnObjs. What has to last between requests is kept in the game's "accounts" answer: passwords
 * by user name, new passwords that wait for a phone code, and the newHero flag. That flag is set
 * when a server is chosen and read at PassportLogin, so the choice of server has to come first.
 */
#include "sample/Operations.h"
#include "sample/Passport.h"

namespace sample {
namespace {

// CheckPassword takes its refusal code from the caller: kWrongPassword at sign-in,
// kWrongOldPassword when the password is changed. kWrongCode serves both a wrong phone code and a
// wrong word on deletion.
constexpr int kWrongPassword = 60037, kWrongOldPassword = 60133, kWrongCode = 90231, kUnknown = 90401,
              kTaken = 90406;
constexpr std::string_view kPhoneCode = "123456";  // that the sample game sends to every phone

// A server list travels as a text inside the answer.
void ListServers(Call& call) {
  // Work on a copy, because GAME_SERVER turns into text here, while HeroOn and RenameRole need it
  // as a list in the game's own answer.
  Json list = call.answer["returnObjs"].clone();
  list.set("GAME_SERVER", list["GAME_SERVER"].dump());
  call.answer.set("returnObjs", list);
}

// The player's hero on a game server; none where there is no hero yet.
Json HeroOn(Game& game, const std::string& server) {
  // The hero that is returned shares its content with the list, so RenameRole can change it in
  // place.
  for (Json hero : game.Answer("httpService.do?do=getUsedGameServers")["returnObjs"]["GAME_SERVER"])
    if (hero["gsId"].text() == server) return hero;
  return {};
}

// On a server without a hero this creates one, and a later changeGameServer to that server then
// clears newHero.
void RenameRole(Call& call) {
  if (Json hero = HeroOn(call.game, call["selGsId"])) {
    hero.set("roleInfo", call["roleInfo"]);
  } else {
    call.game.Answer("httpService.do?do=getUsedGameServers")["returnObjs"]["GAME_SERVER"].push(
        Json::Object({{"gsId", call["selGsId"]}, {"roleInfo", call["roleInfo"]}}));
  }
}

void HandOutPassport(Call& call) {
  call.answer.set("returnObjs", NewPassport(call.game));
}

// The name has to be set after the passport, which replaces the whole of returnObjs.
void HandOutPassport(Call& call, const std::string& name) {
  HandOutPassport(call);
  call.answer["returnObjs"].set("userName", name);
}

// Serves as a check within other handlers and as a handler of its own, where success leaves the
// answer as it was.
void CheckPhoneCode(Call& call) {
  if (call["telephoneCode"] != kPhoneCode) throw Refusal("The code is wrong.", kWrongCode);
}

// The passwords of the accounts that were registered here; an account that was deleted has an empty one.
// Every other name belongs to an account that takes any password but "wrong".
Json Passwords(Game& game) {
  return game.Answer("accounts")["passwords"];
}
// Deletion is tested first, so a deleted account gets its own refusal whatever password is sent.
// An unregistered name with "abc" passes. The word "wrong" is refused for registered names, too,
// even if it is their password.
void CheckPassword(Call& call, int refusal) {
  const Json known = Passwords(call.game)[call["userName"]];
  if (known && known.text().empty()) throw Refusal("The account was deleted.", kUnknown);
  if (call["userPassword"] == "wrong" || (known && known.text() != call["userPassword"]))
    throw Refusal("The password is wrong.", refusal);
}

void SignInByName(Call& call) {
  CheckPassword(call, kWrongPassword);
  HandOutPassport(call, call["userName"]);
}

const Operations kAccounts{
    {"httpService.do?do=getLoginGameServers", ListServers},
    {"httpService.do?do=getUsedGameServers", ListServers},
    {"httpService.do?do=changeGameServer",
     [](Call& call) {
       HandOutPassport(call);
       // Set anew at each choice of a server, so PassportLogin judges by the latest one.
       call.game.Answer("accounts").set("newHero", !HeroOn(call.game, call["selGsId"]));
       if (call["regtype"] == "username") call.answer["returnObjs"].set("userName", call["identifier"]);
     }},
    {"httpService.do?do=updateRoleInfo", RenameRole},
    {"httpService.do?do=startGuestJson", HandOutPassport},
    {"httpService.do?do=startGameJson", HandOutPassport},
    {"httpService.do?do=dashiLoginJson", HandOutPassport},
    {"httpService.do?do=ucLoginJson", HandOutPassport},
    {"httpService.do?do=honorloginJson", HandOutPassport},
    {"httpService.do?do=steamLoginJson", HandOutPassport},
    {"httpService.do?do=xiao7loginJson", HandOutPassport},
    {"httpService.do?do=wmloginJson", HandOutPassport},
    {"httpService.do?do=dangleloginJson", HandOutPassport},
    {"httpService.do?do=quickPhoneLogin", HandOutPassport},
    {"httpService.do?do=checkUserActivedWithUdidJson", HandOutPassport},
    {"httpService.do?do=telephoneLogin",
     [](Call& call) {
       CheckPhoneCode(call);
       HandOutPassport(call);
     }},
    {"httpService.do?do=checkTelephoneCode", CheckPhoneCode},
    {"httpService.do?do=guestCheckTelephoneCode", CheckPhoneCode},
    {"httpService.do?do=checkUserActivedJson", SignInByName},
    {"httpService.do?do=checkUserActiveResult", SignInByName},
    {"httpService.do?do=activeGame",
     [](Call& call) {
       Json passwords = Passwords(call.game);
       // The name of a deleted account has an empty password, so it can be registered again.
       if (!passwords[call["userName"]].text().empty()) throw Refusal("The name is taken.", kTaken);
       passwords.set(call["userName"], call["userPassword"]);
       HandOutPassport(call, call["userName"]);
     }},
    {"httpService.do?do=deleteUser",
     [](Call& call) {
       if (call["verifyCode"] != "DELETE") throw Refusal("The word is wrong.", kWrongCode);
       // The entry is emptied rather than removed: a name without an entry would pass
       // CheckPassword with nearly any password.
       Passwords(call.game).set(call["userName"], "");
     }},
    {"httpService.do?do=changePwd",
     [](Call& call) {
       CheckPassword(call, kWrongOldPassword);
       // For a name that was not registered here this creates the entry, and from then on just the
       // new password is accepted.
       Passwords(call.game).set(call["userName"], call["newPassword"]);
     }},
    {"httpService.do?do=changePwdByPhone",
     [](Call& call) { call.game.Answer("accounts")["wishes"].set(call["userName"], call["newPassword"]); }},
    {"httpService.do?do=checkChangePwdByPhoneCode",
     [](Call& call) {
       // The second step of a change by phone: changePwdByPhone has only noted the wish, and it
       // becomes the password once the code is right.
       CheckPhoneCode(call);
       Passwords(call.game).set(call["userName"], call.game.Answer("accounts")["wishes"][call["userName"]]);
     }},
    {"httpService.do?do=checkBindEmailByPhoneCode", CheckPhoneCode},
    {"httpService.do?do=guestCheckBindEmailByPhoneCode", CheckPhoneCode},
};

const Operations kLogin{
    {"login.php?do=PassportLogin",
     [](Call& call) {
       if (!IsGenuine(call["Password"], call["time"], call["key"]))
         throw Refusal("The passport is not valid.");
       if (call.game.Answer("accounts")["newHero"].flag()) call.answer["data"].set("isSetNick", 1);
     }},
};

}  // namespace
}  // namespace sample
