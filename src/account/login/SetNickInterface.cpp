/*
 * Lets a new player choose a sex and a name and sends both to the server. The name tables load in
 * the background, and Choose runs again once they are there, which draws the first name for a
 * Chinese player. A click on start checks the name and posts it. The window below then either goes
 * on into the game or, after a network error, signs in afresh. Progress is reported alongside,
 * without holding anything up.
 */
#include "account/login/SetNickInterface.h"

#include "account/PluginConnect.h"
#include "account/UserPassportData.h"
#include "core/DebugLog.h"
#include "core/GameClient.h"
#include "core/LanguageSystem.h"
#include "core/ResourceSystem.h"
#include "net/Ask.h"
#include "platform/files/Preferences.h"
#include "platform/scene/Input.h"
#include "platform/values/Text.h"
#include "ui/framework/UISystem.h"
#include "ui/kit/boxes/GeneralBoxes.h"
#include "ui/kit/common/Common.h"

namespace {

constexpr Color kChosen{1, 1, 1, 1}, kOther{96 / 255.f, 96 / 255.f, 96 / 255.f, 1};

bool IsDrawn() {
  return LanguageSystem::lang() == "chs";
}

// How far new players come before they leave.
Task<GameServer::Response> TellProgress(int point) {
  return GameServer::Request("user.php?do=EditLostPoint", {{"LostPoint", point}});
}
Task<> TellOpened() {
  co_await TellProgress(1);
  DebugLog::Log("Receive Lost Point ");
}

// For "chs" and "last_name" the path is Localization/chs/last_name_chs. A missing asset gives an
// empty Json, which OnClickRandom takes as not loaded yet.
Task<Json> Names(std::string list) {
  const std::string& language = LanguageSystem::lang();
  auto names =
      co_await ResourceSystem::LoadAsync<TextAsset>(fmt::format("Localization/{0}/{1}_{0}", language, list));
  co_return names ? Json::TryParse(names->text)["name"] : Json();
}

// The table must not be empty; OnClickRandom makes sure of that before it calls.
std::string Any(const Json& names) {
  return names[Random::Whole(0, static_cast<int>(names.size()))].text();
}

// A number that belongs to the player for good, so that two heroes of one name can be told apart.
std::int32_t NumberOf(std::string_view uid) {
  // Unsigned, because overflow then wraps by definition. The uid "12" gives 49 * 31 + 50 = 1569.
  std::uint32_t hash = 0;
  for (char letter : uid) hash = hash * 31 + static_cast<unsigned char>(letter);
  return static_cast<std::int32_t>(hash);
}

}  // namespace

void SetNickInterface::OnLoad(Navigation&) {
  m_objName->Enable(!IsDrawn());
  // Sets colours and caption at once. The draw inside it does nothing yet, since the tables are
  // still empty.
  Choose(Man);
  LoadNames();
  TellOpened();
}

Task<> SetNickInterface::LoadNames() {
  m_objLastNameTable = co_await Names("last_name");
  m_objManNameTable = co_await Names("man_name");
  m_objWomanNameTable = co_await Names("woman_name");
  // Takes the sex as it is now, for the player may have switched during the wait. A typed name
  // stays untouched, because Choose draws only in Chinese.
  Choose(m_n32Sex);
}

void SetNickInterface::Choose(Sex sex) {
  m_n32Sex = sex;
  m_objManBackground->color = sex == Man ? kChosen : kOther;
  m_objWomanBackground->color = sex == Woman ? kChosen : kOther;
  m_objIconSex->text = !IsDrawn() ? "Name" : sex == Man ? "昵称[男]" : "昵称[女]";
  if (IsDrawn()) OnClickRandom();
}

void SetNickInterface::OnClickRandom() {
  // All three tables are required, although a Chinese name is made from the given name and the
  // number alone.
  if (m_objLastNameTable.empty() || m_objManNameTable.empty() || m_objWomanNameTable.empty()) return;
  const std::string given = Any(m_n32Sex == Man ? m_objManNameTable : m_objWomanNameTable);
  m_objName->text = IsDrawn() ? fmt::format("{}{}", given, NumberOf(GameClient::Instance().UserInfo_UID))
                              : Any(m_objLastNameTable) + given;
}

Task<> SetNickInterface::OnClickStart() {
  const std::string name = *m_objName->text;
  // A view into name, which therefore has to outlive it; it serves the checks only.
  const std::string_view meant = Text::Trim(name);
  if (meant.empty()) {
    AlphaBox::Tell("ui_name_empty");
    co_return;
  }
  if (!LanguageSystem::Instance().Sensitive().GetSensitiveString(meant).empty()) {
    AlphaBox::Tell("sensitive_filter");
    co_return;
  }
  Form form{{"NickName", name}};
  if (const std::string code = UserPassportData::Invitation(); !code.empty()) form.Add("InviteCode", code);
  form.Add("Sex", static_cast<int>(m_n32Sex));
  // Captures nothing, so it does not depend on this window when Act runs it.
  const auto book = [] {
    const GameClient& client = GameClient::Instance();
    if (client.hasPlatform(GameClient::AuthPlatform::ANDROID_QUICK) ||
        client.hasPlatform(GameClient::AuthPlatform::ANDROID_QUICK_Mi)) {
      PluginConnect::Instance().isCreateRole = true;
      DebugLog::Log("SetNickInterface isCreateRole true");
    }
    Preferences::SetText(Common::m_strLoginedGame, "true");
    Preferences::Save();
    TellProgress(2);
  };
  const auto answer = co_await Act(this, "user.php?do=EditNickName", std::move(form), book);
  if (!answer) {
    // Where the name is drawn the input is disabled, so the player has to draw again before the
    // next try.
    m_objName->text = "";
    if (!answer.NetError()) co_return;
    // A new sign-in tells whether the hero has a name.
    if (UIWindow* below = UISystem::Backward(this)) below->object().Call("LoadAnew");
    co_return;
  }

  if (UIWindow* below = UISystem::Backward(this)) below->object().Call("OnSetNicknameFinished");
}

// The position is set in each frame, so the window comes down again by itself once the keyboard is
// gone; x and z are kept.
void SetNickInterface::Frame() {
  const bool covered = m_objName->focused() && Input::HasScreenKeyboard();
  m_objLeft->Show(!covered);
  m_objRight->Show(!covered);
  const Vec3 place = object().position();
  object().SetPosition({place.x, covered ? *m_fKeyboardHeight : 0, place.z});
}
