/*
 * Builds the list of events at the left and shows the page of the selected one. BuildList asks for
 * one kind after another and hands each to Build, which adds its buttons and may select it. Every
 * change of selection goes through ChangeSelect, which redraws the buttons and lets GetSelectInfo
 * fetch and show the page. The counters list_ and selection_ tell a waiting call that a newer one
 * has taken its place, so they must be compared after each wait for the server.
 */
#include "features/events/activities/exchanges/AwardContent.h"

#include <algorithm>

#include "features/events/activities/UserActivity.h"
#include "net/Ask.h"
#include "platform/scene/Input.h"
#include "ui/kit/common/Common.h"
#include "ui/kit/rewards/BonusShow.h"

using events::ActivityType;
using events::ExchangeEvent;

namespace {

struct Kind {
  ActivityType type;
  std::string_view titleId;
  // One pointer serves both BuildList and GetSelectInfo, so list and page ask in the same way.
  UserActivity::Answer (UserActivity::*list)();
};

// In the order in which they are asked for and listed. The level's awards follow, which need no request.
constexpr Kind kKinds[] = {
    {ActivityType::CardCollection, "text_kapaishouji", &UserActivity::GetCollectCards},
    {ActivityType::SkillExchange, "text_jinengduihuan", &UserActivity::GetSkillExchange},
    {ActivityType::ContractExchange, "text_contractExchange", &UserActivity::GetExchangeContract},
    {ActivityType::CardExchange, "jiangliduihuan_zi", &UserActivity::GetCardExchange},
    {ActivityType::Thief, "text_jibaidaozei", &UserActivity::GetThief},
};

}  // namespace

// With the selection cleared, Build selects the first heading that comes. Raising selection_ makes
// a page request still under way drop its answer.
void AwardContent::OnRewardInit() {
  m_Select = {};
  ++selection_;
  ShowOnly(nullptr);
  BuildList();
}

// A collection's page needs its entry in m_Btns, which BuildList has just cleared, so it waits for
// the lists. Other selected events are fetched at once.
Task<> AwardContent::ReflashBtn() {
  ShowOnly(nullptr);  // what it offers may be gone
  const Task<> lists = BuildList();
  // The pages of skills, conditions and trades ask for their own list; the others show what these tell.
  if (m_Select.m_strActivityId.empty() || GetCurActivity() == ActivityType::CardCollection) co_await lists;
  RefalshInterface();
}

void AwardContent::ReflashExchangeInterface() {
  const UserActivity& known = UserActivity::Instance();
  const auto& [id, type, data] = known.m_exchangeSkillData;
  // The event must be in the newest skill list and its heading already built, as ChangeSelect
  // counts on both.
  if (m_Btns.contains(type) &&
      std::ranges::count(events::EventsOf(type, known.m_exchangeSkill), id, &ExchangeEvent::activityID))
    ChangeSelect(id, type);
}

Task<> AwardContent::BuildList() {
  // If call 1 still waits when call 2 starts, list_ is 2, and call 1 ends at its next check
  // without adding buttons to the new list.
  const int list = ++list_;
  m_Btns.clear();
  for (Object* button : m_grid->object().children()) button->DestroyNow();
  for (const Kind& kind : kKinds) {
    const auto answer = co_await (UserActivity::Instance().*kind.list)();
    if (list != list_) co_return;
    // A kind whose request fails is left out, and the next is still asked for.
    if (!answer) continue;
    if (kind.type == ActivityType::Thief) {
      if (!answer.Body["info"].empty()) Build(kind.type, kind.titleId, {});
    } else if (auto listed = events::EventsOf(kind.type, answer.Body); !listed.empty()) {
      Build(kind.type, kind.titleId, std::move(listed));
    }
  }
  Build(ActivityType::LevelReward, "text_dengjijiangli", {});
}

void AwardContent::Build(ActivityType type, std::string_view titleId, std::vector<ExchangeEvent> list) {
  // Must be read before m_Btns[type] adds the entry, or it would be false even for the first
  // heading.
  const bool first = m_Btns.empty();
  Group& group = m_Btns[type];
  group.events = std::move(list);
  group.title = &BigBtnTitle->Create<BigTitleBtnSet>(&m_grid->object());
  group.title->Init(Common::FillByKey(titleId), {this, [this, type] { OnTitle(type); }});
  group.title->m_logoMask->Show(!group.events.empty());
  for (const ExchangeEvent& event : group.events) {
    auto& button = RewardBtnPrefab->Create<SmallTitleBtnSet>(&m_grid->object());
    // The id is captured by value, because the events may be replaced while the button lives.
    // Buttons are added in the order of the events, and ShowButtons relies on equal indexes.
    button.Init(event.title, {this, [this, type, id = event.activityID] { ChangeSelect(id, type); }});
    group.buttons.emplace_back(&button);
  }
  // Selects the first kind to arrive, or shows the page again for a current kind without events,
  // such as the level's awards.
  if (GetCurActivity() == ActivityType::None || (GetCurActivity() == type && group.events.empty()))
    ChangeSelect("", type);
  ShowButtons();
  // Later headings leave the scroll position alone, so the list does not jump while it grows.
  if (first) m_grid->object().GetAbove<ScrollPanel>()->ResetPosition();
}

void AwardContent::OnTitle(ActivityType type) {
  Group& group = m_Btns.at(type);
  group.isRotate = !group.isRotate;
  Input::ShowsOthers(group.title->object());
  group.title->ReflashLogo(group.isRotate);
  // Pressing the current heading folds it but keeps the selected event; pressing another selects
  // that kind's first event.
  ChangeSelect("", type);
  m_grid->object().GetAbove<ScrollPanel>()->RestrictWithinBounds(false);
}

void AwardContent::ChangeSelect(std::string activityId, ActivityType type) {
  if (!activityId.empty()) {
    m_Select = {std::move(activityId), type};
  } else if (type != GetCurActivity()) {
    // The kind must already have its heading here, since at() throws for a missing one. A kind
    // without events is selected with an empty id.
    const auto& listed = m_Btns.at(type).events;
    m_Select = {listed.empty() ? "" : listed.front().activityID, type};
  }
  ShowButtons();
  GetSelectInfo();
}

void AwardContent::ShowButtons() {
  for (const auto& [type, group] : m_Btns) {
    const bool shown = type == GetCurActivity();
    group.title->SetSelected(shown);
    for (std::size_t i = 0; i < group.buttons.size(); ++i) {
      SmallTitleBtnSet& button = *group.buttons[i];
      button.object().Show(group.isRotate);
      button.SetSelected(shown && group.events[i].activityID == m_Select.m_strActivityId);
      button.Note = events::HasNote(type, group.events[i].data);
    }
  }
  m_grid->Reposition();
}

void AwardContent::Frame() {
  // Read anew each frame, since this mark depends on the player's level and not on a list.
  if (const auto level = m_Btns.find(ActivityType::LevelReward); level != m_Btns.end())
    level->second.title->Note = UserActivity::Instance().levelNote();
}

void AwardContent::ShowOnly(const Component* page) {
  for (Object* child : m_pages->children()) child->Show(page && child == &page->object());
}

// The pointer leads into m_Btns and dies when the list is rebuilt, so look it up again after each
// wait instead of keeping it.
const ExchangeEvent* AwardContent::SelectedCollection() {
  const auto group = m_Btns.find(ActivityType::CardCollection);
  if (group == m_Btns.end() || GetCurActivity() != group->first) return nullptr;
  const auto& listed = group->second.events;
  const auto found = std::ranges::find(listed, m_Select.m_strActivityId, &ExchangeEvent::activityID);
  return found == listed.end() ? nullptr : &*found;
}

Task<> AwardContent::GetSelectInfo() {
  const int selection = ++selection_;
  const std::string id = m_Select.m_strActivityId;
  const ActivityType type = GetCurActivity();
  if (type == ActivityType::Thief) {
    ShowOnly(ThiefReward);
    ThiefReward->init();
  } else if (type == ActivityType::LevelReward) {
    ShowOnly(LevelReward);
    LevelReward->Enter();
  }
  // The thief and the level's awards have no events, so they end here with their page already
  // shown.
  if (id.empty()) co_return;

  Loading loading(this);
  if (type == ActivityType::CardCollection) {
    const auto answer =
        co_await GameServer::Request("collectCard.php?do=CollectDetail", {{"ActivityId", id}}, Asker::Player);
    // The collection may have left the list during the wait even if the selection is unchanged, so
    // both are checked.
    if (selection != selection_ || !SelectedCollection()) co_return;
    if (!answer) co_return ShowOnly(nullptr);  // what is open may be another event
    ShowOnly(RewardContent);
    RewardContent->Reflash(*SelectedCollection(), answer.Data());
    co_return;
  }

  const auto answer =
      co_await (UserActivity::Instance().*std::ranges::find(kKinds, type, &Kind::type)->list)();
  if (selection != selection_) co_return;
  if (!answer) co_return ShowOnly(nullptr);
  // The page is drawn from this fresh answer, not from the events stored with the buttons.
  const std::vector<ExchangeEvent> listed = events::EventsOf(type, answer.Body);
  const auto event = std::ranges::find(listed, id, &ExchangeEvent::activityID);
  if (event == listed.end()) {
    ShowOnly(nullptr);  // it has ended
  } else if (type == ActivityType::SkillExchange) {
    ShowOnly(SkillReward);
    SkillReward->ReflashSkillExchange(event->data);
  } else if (type == ActivityType::ContractExchange) {
    ShowOnly(ContractExchange);
    ContractExchange->ReflashContractExchange(event->data);
  } else {
    ShowOnly(CardExchangeReward);
    CardExchangeReward->Show(answer.Body, id);
  }
}

Task<> AwardContent::OnClickExchange() {
  if (!SelectedCollection() || SelectedCollection()->cardId.empty()) co_return;
  // Copied because the list may be rebuilt while the exchange is under way.
  const ExchangeEvent event = *SelectedCollection();
  Once once(this, "exchange");
  Loading loading(this);
  const auto book = [card = event.cardId] {
    UserActivity::OnExchanged();
    BonusShow::AddBonus("Card_" + card);
    BonusShow::Show();
  };
  if (!co_await Act(this, "collectCard.php?do=Exchange", {{"ActivityId", event.activityID}}, book)) co_return;
  // This is the fetch that OnExchanged started in book, so it can be awaited only after Act. The
  // page is then drawn again from the new state.
  if (!co_await UserActivity::Instance().news) co_return ask::OnLostAct(nullptr);
  co_await GetSelectInfo();
}

void AwardContent::ShowNote() {
  const UserActivity& known = UserActivity::Instance();
  for (auto& [type, group] : m_Btns) {
    if (type != ActivityType::CardCollection && type != ActivityType::SkillExchange) continue;
    const std::vector<ExchangeEvent> fresh = events::EventsOf(
        type, type == ActivityType::CardCollection ? known.m_collectCards : known.m_exchangeSkill);
    // Events are overwritten in place and none is added or removed, so indexes still match the
    // buttons. One that is gone from the fresh list keeps its old data.
    for (ExchangeEvent& event : group.events) {
      const auto found = std::ranges::find(fresh, event.activityID, &ExchangeEvent::activityID);
      if (found != fresh.end()) event = *found;
    }
  }
  ShowButtons();
}
