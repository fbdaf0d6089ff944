/*
 * Holds the signed-in player's passport as one Json object in memory, with a copy in the protected
 * store and a list of the passports used last. Init loads it at the start; writePassPort and
 * writePassNewPort replace it, store it and put it at the head of the list. The readers take
 * single fields from memory, some with a fallback for when the passport lacks them. Setters change
 * the object and then call Keep, which sends it through writePassPort again, so memory, store and
 * list are updated together.
 */
#include "account/UserPassportData.h"

#include <algorithm>

#include "account/Edition.h"
#include "account/GameServerItem.h"
#include "account/PassportServer.h"
#include "account/PluginConnect.h"
#include "core/GameClient.h"
#include "core/Session.h"
#include "data/player/UserSettings.h"
#include "platform/files/Preferences.h"
#include "platform/files/ProtectedStore.h"
#include "platform/values/Text.h"

namespace {

constexpr std::string_view kPassport = "PassPort", kLast = "PassPortArray", kLocalType = "localType";
// The current passport is included in this number.
constexpr std::size_t kMost = 10;

Json passport;  // absent when nobody has signed in
bool idCardBound = false, abnormalIDCard = false;
// Only the marks of the identity card go here; the passport itself stays until it is deleted or
// replaced.
const AtSignOut kForget([] {
  idCardBound = abnormalIDCard = false;
  UserPassportData::BindCardUserName.clear();
});

bool IsChineseChannel() {
  return Edition::HasChannel() && Edition::Speaks("chs");
}

// Editions whose players must not lose their access token when a login brings none.
bool KeepsTokens() {
  const std::string& name = *GameClient::Instance().m_strGameName;
  return !Edition::Speaks("en") &&
         ((name == "MIRVANE-ANDROID-CHS" && !Edition::HasChannel()) || name == "MIRVANE-IPHONE-CHS");
}

bool Store(std::string_view key, std::string_view value) {
  ProtectedStore::SetText(key, value);
  return ProtectedStore::Save();
}

// Moves what older versions have kept in the open into the protected store.
void MoveOldEntry(std::string_view key) {
  if (!Preferences::Has(key)) return;
  // The open copy is deleted only once the protected one has been saved, so a failed save loses
  // nothing and the next Init tries again. An entry already in the protected store wins over the
  // old one.
  if (!ProtectedStore::Has(key) && !Store(key, Preferences::Text(key))) return;
  Preferences::Delete(key);
  Preferences::Save();
}

std::string Entry(std::string_view key) {
  return passport[key].text();
}

// The passport in a list that bears the same name as the current one.
Json Namesake(const std::vector<Json>& list) {
  auto found = std::ranges::find(list, Entry("GS_USER_NAME"),
                                 [](const Json& one) { return one["GS_USER_NAME"].text(); });
  return found == list.end() ? Json() : *found;
}

std::vector<Json> Last() {
  std::vector<Json> all;
  // A list that is missing or unreadable counts as empty, so the next Remember starts a new one.
  if (const Json list = Json::TryParse(ProtectedStore::Text(kLast)); list.isArray()) {
    for (Json one : list) all.push_back(one);
  }
  return all;
}

void Remember() {
  if (!passport["GS_USER_NAME"]) return;
  const std::vector<Json> last = Last();
  if (KeepsTokens() && !passport["ppAccessToken"]) {
    if (const Json known = Namesake(last)) {
      // Neither passport has a token, so the list is left as it stands.
      if (!known["ppAccessToken"]) return;
      passport.set("ppAccessToken", known["ppAccessToken"]);
    }
  }
  // The newest comes first, and an older entry of the same name is dropped, so a name is not
  // listed twice. With ten other names in the list, the first nine are kept and the last falls
  // off.
  Json all = Json::Array({passport});
  for (const Json& one : last) {
    if (all.size() < kMost && one["GS_USER_NAME"].text() != Entry("GS_USER_NAME")) all.push(one);
  }
  Store(kLast, all.dump());
}

void Keep() {
  // writePassPort parses this text and assigns the passport anew, and it drops one that has no
  // "key". The current object therefore needs its key for a change to survive.
  const std::string text = passport.dump();
  UserPassportData::writePassPort(text);
}

// The server that a channel's player has confirmed; none when he has switched to a passport for another one.
GameServerItem ChannelsServer() {
  if (!Edition::HasChannel()) return {};
  const GameServerItem& server = PluginConnect::Instance().m_currentServer();
  // A passport without "GS_ID" falls back to the server's own id and so matches. With "5" in the
  // passport and "7" on the server, the player has switched, and the empty item sends callers to
  // the passport's own fields.
  return passport["GS_ID"].text(server.gsId()) == server.gsId() ? server : GameServerItem();
}

// What the account is bound to. The service writes the list as such, or as a text that holds it.
Json BoundTo() {
  const Json types = passport["LOGIN_TYPE"];
  return types.isText() ? Json::TryParse(types.text()) : types;
}

}  // namespace

void UserPassportData::Init() {
  // Both entries move before anything is read, since the rest of the code looks for them in the
  // protected store alone.
  MoveOldEntry(kPassport);
  MoveOldEntry(kLast);
  if (!GameClient::Instance().isPassport() || !ProtectedStore::Has(kPassport)) return;
  passport = Json::TryParse(ProtectedStore::Text(kPassport));
  // A stored passport without a key cannot sign anybody in, so it is removed and the player starts
  // without one.
  if (!passport["key"]) deletePassPort();
}

bool UserPassportData::writePassPort(std::string_view json) {
  if (Json::TryParse(json)["key"]) return writePassNewPort(json);
  // Only the copy in memory is dropped; what is stored stays.
  passport = {};
  return false;
}

bool UserPassportData::writePassNewPort(std::string_view json) {
  passport = Json::TryParse(json);
  // Unlike writePassPort this asks for no "key", only for an object. Anything else empties the
  // memory and leaves the store untouched.
  if (!passport.isObject()) {
    passport = {};
    return false;
  }
  Store(kPassport, json);
  // Remember and GameServerID both read the passport in memory, so they have to come after it has
  // been replaced.
  Remember();
  UserSettings::CachedAccounts::SaveGSID(GameServerID());
  return true;
}

void UserPassportData::deletePassPort() {
  // The list of last passports is kept, so the player can still choose an account from it;
  // forgetPassports removes that too.
  SetIDCardBound(false);
  ProtectedStore::Delete(kPassport);
  ProtectedStore::Save();
  passport = {};
}

void UserPassportData::forgetAccount(std::string_view userName) {
  Json others = Json::Array();
  for (const Json& one : Last()) {
    // Compares "userName", whereas Remember tells entries apart by "GS_USER_NAME". Entries of one
    // account under different names there all go.
    if (one["userName"].text() != userName) others.push(one);
  }
  Store(kLast, others.dump());
}

void UserPassportData::forgetPassports() {
  // Not saved here, because deletePassPort saves the store right after and so covers both
  // deletions.
  ProtectedStore::Delete(kLast);
  deletePassPort();
}

bool UserPassportData::hasPassPort() {
  if (!ProtectedStore::Has(kPassport)) return false;
  // Reads the store and not the memory. The question has an effect as well: a stored passport
  // without a key or login type is deleted on the spot.
  const Json stored = Json::TryParse(ProtectedStore::Text(kPassport));
  if (stored["key"] && stored["pp_login_type"]) return true;
  deletePassPort();
  return false;
}
bool UserPassportData::hasLoginGameKey() {
  // The English edition also needs a stored local type; -1 is what getLocalType gives when none
  // was written.
  return GameClient::Instance().isPassport() && hasPassPort() &&
         !(Edition::Speaks("en") && getLocalType() == -1);
}
bool UserPassportData::haveLoginCache() {
  return passport.isObject();
}

std::vector<Json> UserPassportData::getPassportArray() {
  std::vector<Json> all = Last();
  // Outside the English edition an entry without an access token is left out of the result, though
  // it stays in the store.
  if (!Edition::Speaks("en")) std::erase_if(all, [](const Json& one) { return !one["ppAccessToken"]; });
  return all;
}

void UserPassportData::writeLocalType(int type) {
  Preferences::SetWhole(kLocalType, type);
  Preferences::Save();
}
int UserPassportData::getLocalType() {
  return Preferences::Whole(kLocalType, -1);
}

bool UserPassportData::isBindType(std::string_view kind) {
  return std::ranges::any_of(BoundTo(), [&](const Json& one) { return one.text() == kind; });
}

void UserPassportData::addLoginType(std::string_view kind) {
  if (!haveLoginCache()) return;
  if (!isBindType(kind)) {
    // Starts a new list when there is none yet or when it is not an array. BoundTo has already
    // unpacked a list that came as text, so from here on it is stored as a true array.
    Json types = BoundTo().isArray() ? BoundTo() : Json::Array();
    types.push(kind);
    passport.set("LOGIN_TYPE", types);
  }
  Keep();
}

void UserPassportData::delLoginType(std::string_view kind) {
  if (BoundTo().empty()) return;
  Json others = Json::Array();
  for (Json one : BoundTo()) {
    if (one.text() != kind) others.push(one.text());
  }
  passport.set("LOGIN_TYPE", others);
  Keep();
}

std::string UserPassportData::Key() {
  return Entry("key");
}
std::string UserPassportData::Uid() {
  return Entry("U_ID");
}
std::string UserPassportData::UserName() {
  return Entry("userName");
}
std::string UserPassportData::Timestamp() {
  return Entry("timestamp");
}
std::string UserPassportData::Invitation() {
  return Entry("invite_code");
}
std::string UserPassportData::GameServerID() {
  return Entry("GS_ID");
}
std::string UserPassportData::GameServerIP() {
  return Entry("GS_IP");
}
std::string UserPassportData::ServerName() {
  return Entry("GS_DESC");
}
std::string UserPassportData::PP_GS_USER_NAME() {
  return Entry("GS_USER_NAME");
}

std::string UserPassportData::ChatIP() {
  // The server confirmed through the channel comes first, then the passport's own address, and
  // last the game's host without its scheme and slashes.
  if (const GameServerItem server = ChannelsServer()) return server.gsChatIp();
  if (passport["GS_CHAT_IP"]) return Entry("GS_CHAT_IP");
  return Text::Replace(Text::Replace(GameClient::Instance().m_strHost, "http://", ""), "/", "");
}
std::string UserPassportData::ChatPort() {
  if (const GameServerItem server = ChannelsServer()) return server.gsChatPort();
  return passport["GS_CHAT_PORT"].text("8000");
}

std::string UserPassportData::Telephone() {
  return passport["telephone"].text(Entry("phone"));
}
std::string UserPassportData::Bindemailphone() {
  const std::string phone = Entry("telephone");
  // The service may write the word "null" for a missing number, so that text counts as none.
  return phone.empty() || phone == "null" ? Entry("bindphone") : phone;
}
void UserPassportData::SetBindemailphone(std::string_view phone) {
  if (!haveLoginCache()) return;
  passport.set("telephone", phone);
  Keep();
}
bool UserPassportData::hasBindEmail() {
  // A passport that says nothing of the mail counts as bound.
  return passport["uEmailState"].text("1") == "1";
}
void UserPassportData::SetHasBindEmail() {
  if (!haveLoginCache()) return;
  passport.set("uEmailState", "1");
  Keep();
}

std::string UserPassportData::ppAccessToken() {
  if (!haveLoginCache() || Edition::Speaks("en")) return {};
  if (!passport["ppAccessToken"]) {
    // The token is taken from the listed passport of the same name. It is put into memory only, so
    // the store does not change by reading.
    passport.set("ppAccessToken", Namesake(getPassportArray())["ppAccessToken"].text());
  }
  return Entry("ppAccessToken");
}

std::string UserPassportData::PP_Login_Type() {
  if (passport["pp_login_type"]) return Entry("pp_login_type");
  if (IsChineseChannel()) return "device";
  if (!Edition::Speaks("en")) return {};
  // Local type 0 means signing in by user name; any other value, also -1 for none stored, means
  // the device.
  return getLocalType() == 0 ? "username" : "device";
}

std::string UserPassportData::User_Identifier() {
  const std::string type = PP_Login_Type();
  // The login type is looked at before the channel, so a phone or user name wins over the
  // channel's id. For "device" the English edition uses the user name, and the others outside a
  // Chinese channel use the device's id.
  if (type == "phone") return Telephone();
  if (type == "username") return UserName();
  if (IsChineseChannel()) return PP::PassportServer::UDID_FOR_PP;
  if (type != "device") return {};
  return Edition::Speaks("en") ? UserName() : PP::PassportServer::UDID;
}
std::string UserPassportData::UserDisplayName() {
  return PP_Login_Type() == "phone" ? Telephone() : UserName();
}

bool UserPassportData::isIDCardBound() {
  return !Edition::AsksForIdentity() || idCardBound;
}
void UserPassportData::SetIDCardBound(bool bound) {
  // Where no identity is asked for, this stores true even when told false, so deletePassPort
  // cannot make such a player look unbound.
  idCardBound = !Edition::AsksForIdentity() || bound;
}
bool UserPassportData::isAbnormalIDCard() {
  return !Edition::AsksForIdentity() || abnormalIDCard;
}
void UserPassportData::SetAbnormalIDCard(bool abnormal) {
  abnormalIDCard = !Edition::AsksForIdentity() || abnormal;
}
