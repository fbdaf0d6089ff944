/*
 * Fetches two update logs, one from a configured address and one from the player's game server,
 * and shows them in a box. Both requests store a good answer and reuse it, while a failed one
 * stores nothing and is tried again at the next call. Both end in Show, which decides whether an
 * automatic announcement is still due.
 */
#include "ui/kit/boxes/UpdateAnnouncementMgr.h"

#include "core/GameClient.h"
#include "core/Session.h"
#include "net/Ask.h"
#include "net/Loading.h"
#include "platform/files/Preferences.h"
#include "ui/framework/UISystem.h"
#include "ui/kit/boxes/CommonRole.h"
#include "ui/kit/common/Common.h"

// The next player may be on another game server.
static const AtSignOut kForget([] { UpdateAnnouncementMgr::m_LocalServerContents = {}; });

// The dates and paragraphs of a log; its content is a list within a text.
static std::string TextOf(const Json& log) {
  if (!log) return {};
  std::string text = log["Date"].text() + "\n\n";
  for (Json paragraph : Json::TryParse(log["Content"].text())) text += paragraph.text() + "\n\n";
  return text;
}

Task<> UpdateAnnouncementMgr::RequerUpdateTips(bool isAutoShow) {
  if (isAutoShow) m_isFirstMainUIEnter = false;
  if (!m_RemoteServerContents) {
    // The indicator lives in this block, so it is gone before the box opens. An automatic request
    // runs without one.
    std::optional<Loading> loading;
    if (!isAutoShow) loading.emplace(nullptr);
    auto answer = co_await GameServer::RequestNoFilter(*GameClient::Instance().m_strUpdateLogURL);
    if (!answer) co_return;
    m_RemoteServerContents = answer;
  }
  Json data = m_RemoteServerContents.Data();
  // With another status the log stays empty, and so do its date and text; Show then writes that
  // there is no announcement.
  Json log = data["ShowStatus"].text() == "1" ? data["LogInfo"] : Json();
  co_await Show(log["Date"].text(), TextOf(log), isAutoShow);
}

Task<> UpdateAnnouncementMgr::RequestLocalServerUpTips(bool isAutoShow) {
  if (!m_LocalServerContents) {
    auto answer = co_await Ask(nullptr, "updateLog.php?do=GetLogInfo");
    if (!answer) co_return;
    m_LocalServerContents = answer;
  }
  Json log = m_LocalServerContents.Data()["LogInfo"];
  std::string text = log ? Common::FillByKey("Local_Server") + " " + TextOf(log) : "";
  co_await Show(log["Date"].text(), std::move(text), isAutoShow);
}

Task<> UpdateAnnouncementMgr::Show(std::string sign, std::string text, bool isAutoShow) {
  constexpr std::string_view kShown = "UpdateAnnouncementTimerSign";
  if (isAutoShow) {
    if (Preferences::Has(kShown) && Preferences::Text(kShown) == sign) co_return;
    co_await Until(
        [] { return UISystem::TopWindow() == UISystem::RootWindow(); });  // the player may have left
    // Stored after the wait, so an announcement that never got its turn is still due next time.
    Preferences::SetText(kShown, sign);
  }
  auto box = co_await UISystem::OpenBox<CommonRole>();
  box->init(text.empty() ? Common::FillByKey("UI_NotAnnouncement") : text);
}
