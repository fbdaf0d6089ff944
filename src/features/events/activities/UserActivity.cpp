/*
 * Asks the server for its events and keeps the answers for the activity window and the red marks
 * to read. Keep spreads one combined answer over the fields for recharging, levels and the update
 * log, while the requests for collections, skills and the thief each fill a field of their own. A
 * failed request leaves the former value in place. After an exchange, OnExchanged stores a new
 * fetch in news, and its broadcast of "ShowNote" lets the window take over the fresh lists.
 */
#include "features/events/activities/UserActivity.h"

#include <algorithm>

#include "core/DebugLog.h"
#include "data/player/Seams.h"
#include "data/player/UserData.h"
#include "data/player/UserInfo.h"
#include "features/events/Offers.h"
#include "features/events/activities/exchanges/ExchangeRules.h"
#include "features/events/activities/tiers/TierSheet.h"
#include "net/Ask.h"
#include "net/Patiently.h"
#include "ui/kit/navigation/OpenWindow.h"
#include "ui/kit/rewards/TakeAwards.h"

using events::ActivityType;

static constexpr const char *kActInfo = "collectCard.php?do=GetActInfo",
                            *kCollections = "collectCard.php?do=CollectInfo",
                            *kSkills = "collectCard.php?do=FindExchangeCard";

// With false no window opens: the main answer is awaited first, then the lists with red marks.
// With true the window opens once the main answer is kept, and goes on to the exchange tab if
// GuideCreate is set.
Task<> UserActivity::init(bool isCreate) {
  if (!isCreate) {
    co_await UntilItComes([] { return Instance().OnReflash(); });
    co_await UntilItComes([] { return Instance().FetchNews(); });
    co_return;
  }
  if (!Keep(co_await Ask(nullptr, kActInfo))) co_return;
  DebugLog::Log(GuideCreate ? "true" : "false");
  auto* window = OpenWindow<ActiveInterface>();
  if (!window) co_return;
  window->Announcement->Init(AnnouncementInterface::TabType::Activity);
  if (!GuideCreate) co_return;
  window->object().SetPosition({0, 0, -100});
  window->OnExchangeBtnClick();
}

// The client asks by itself, here and for the news, so the player is told of no failure.
Task<bool> UserActivity::OnReflash() {
  co_return Keep(co_await GameServer::Request(kActInfo));
}

void UserActivity::OnExchanged() {
  FetchAwards();
  // Stored in a member so that AwardContent::OnClickExchange can wait for this same fetch.
  Instance().news = Instance().FetchNews();
}

// The two lists stand alone. If collections fail and skills succeed, the old collections stay, the
// new skills are kept, the marks are still redrawn, and the result is false.
Task<bool> UserActivity::FetchNews() {
  const auto collections = co_await GameServer::Request(kCollections);
  if (collections) m_collectCards = collections.Body;
  const auto skills = co_await GameServer::Request(kSkills);
  if (skills) m_exchangeSkill = skills.Body;
  UISystem::BroadcastMessage("ShowNote");
  co_return collections.Success() && skills.Success();
}

bool UserActivity::Keep(const GameServer::Response& answer) {
  if (!answer) return false;
  const Json data = answer.Data();
  m_accumulativePen = data["AccumulativePen"];
  m_updateLog = data["UpdateLog"];
  m_sinlePen = data["SinlePen"];
  m_continuity = data["Continuity"];
  m_levelWelfare = data["Welfare"]["LevelWelfare"];
  m_payWelfare = data["Welfare"]["PayWelfare"];
  m_quota = data["Quota"];
  return true;
}

// The whole body is kept, since hasNote looks for "data" in it.
UserActivity::Answer UserActivity::GetCollectCards() {
  const auto answer = co_await GameServer::Request(kCollections, {}, Asker::Player);
  if (answer) m_collectCards = answer.Body;
  co_return answer;
}

UserActivity::Answer UserActivity::GetSkillExchange() {
  const auto answer = co_await GameServer::Request(kSkills, {}, Asker::Player);
  if (answer) m_exchangeSkill = answer.Body;
  co_return answer;
}

// This list is not kept, nor is that of GetCardExchange, so callers must use the returned answer.
UserActivity::Answer UserActivity::GetExchangeContract() {
  return GameServer::Request("collectCard.php?do=FindExchangeContract", {}, Asker::Player);
}

UserActivity::Answer UserActivity::GetCardExchange() {
  return GameServer::Request("cardExchange.php?", {}, Asker::Player);
}

UserActivity::Answer UserActivity::GetThief() {
  const auto answer = co_await GameServer::Request("thieve.php?do=ActThive", {}, Asker::Player);
  if (answer) m_thief = answer.Body["info"];
  co_return answer;
}

bool UserActivity::hasNote() const {
  const auto any = [](ActivityType type, const Json& list) {
    return std::ranges::any_of(list, [type](const Json& entry) { return events::HasNote(type, entry); });
  };
  return any(ActivityType::CardCollection, m_collectCards["data"]) ||
         any(ActivityType::SkillExchange, m_exchangeSkill["data"]) || levelNote();
}

bool UserActivity::levelNote() const {
  // Info is tested first, so that no level is read, and no mark shown, while there is no player
  // info.
  return UserData::Info() && events::LevelAwardWaits(m_levelWelfare, UserData::Info()->Level());
}

bool UserActivity::payNote() const {
  return events::PayAwardWaits(m_payWelfare);
}

Task<> events::RefreshActivities() {
  co_await UserActivity::Instance().OnReflash();
}

bool events::HasActivityNotes() {
  return UserActivity::Instance().hasNote() || UserActivity::Instance().payNote();
}

void seams::InitUserActivity() {
  UserActivity::Instance().init(false);
}
