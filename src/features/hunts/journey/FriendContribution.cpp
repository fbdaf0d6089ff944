/*
 * Lists the points that friends have contributed and collects them for one friend or for the whole
 * list. Each collecting request is given Book, which books the targets in its answer. A successful
 * single request and a finished run both end in ShowCollected, which shows the points with the
 * reached targets and then calls Refresh, so the list comes from the server again.
 */
#include "features/hunts/journey/FriendContribution.h"

#include "features/hunts/HuntRules.h"
#include "net/Ask.h"
#include "platform/values/Numbers.h"
#include "ui/framework/AskToOpen.h"
#include "ui/framework/UISystem.h"
#include "ui/kit/boxes/LoadingBoxes.h"
#include "ui/kit/common/Common.h"
#include "ui/kit/common/ImgLoader.h"
#include "ui/kit/rewards/ShowBonuses.h"

namespace {

constexpr const char* kCollect = "Journey.php?do=GetContributePoints";

void Book(const GameServer::Response& told) {
  hunts::BookTargets(told.Data());
}

}  // namespace

void FriendItem::Init(const Json& entry) {
  // OnClickPoint sends this id, so the row must be filled before it is clicked.
  friendId_ = entry["friendId"].text();
  m_labName->text = entry["nickName"].text();
  m_labLevel->text = entry["level"].text();
  m_labContributed->text = entry["contributePoint"].text();
  m_labTotal->text = entry["totalPoint"].text();
  ImgLoader::Show(m_texHead, Common::GetCardHeadPath(entry["avatar"].text()));
}

void FriendContribution::OnLoad(Navigation& navigation) {
  navigation.startLoading = true;
  Refresh();
}

Task<> FriendContribution::Refresh() {
  const auto answer = co_await AskToOpen(this, "Journey.php?do=GetFriendContributeList");
  m_labFriends->text = answer["friendNum"].text();
  m_JsData = answer["friendPointsList"];
  m_btnAll->interactable = !m_JsData.empty();
  m_list->Refill(m_JsData, &FriendItem::Init);
}

// The uid is taken by value because the coroutine can outlive the caller's string.
Task<> FriendContribution::Collect(std::string friendUid) {
  const auto answer = co_await Act(this, kCollect, {{"friendUid", friendUid}}, Book);
  if (answer) ShowCollected(answer["point"].integer(), hunts::ReachedTargets(answer.Data()));
}

// One request at a time; the first failure ends the run with what it has brought so far.
Task<> FriendContribution::OnClickGetAll() {
  Once once(this, "all");
  // Held locally because the loop suspends, and a Refresh in between assigns a new list to
  // m_JsData.
  const Json friends = m_JsData;
  std::int64_t points = 0;
  hunts::Bonuses targets;
  {
    const Ref<LoadingProgress> progress =
        (co_await Reply<Object*>([](Callback<Object*> created) {
          UISystem::StartLoading(LoadingProgress::kPath, std::move(created));
        }))->Get<LoadingProgress>();
    const Loading loading(this);  // takes that box down on every road
    progress->Init({}, static_cast<int>(friends.size()));
    for (int done = 0; const Json& entry : friends) {
      const auto answer = co_await Act(
          GameServer::Request(kCollect, {{"friendUid", entry["friendId"].text()}}, Asker::Actor), Book, this);
      // The box may be gone after the wait, hence the test. A failed request still moves the bar,
      // as the break comes after.
      if (progress) progress->SetValue(static_cast<float>(++done));
      if (!answer) break;
      // Friends giving 10 and 20 before a third one fails leave 30, shown as JourneyPoint_30.
      points = SaturatedSum(points, answer["point"].integer());
      std::ranges::move(hunts::ReachedTargets(answer.Data()), std::back_inserter(targets));
    }
  }
  co_await ShowCollected(points, std::move(targets));
}

Task<> FriendContribution::ShowCollected(std::int64_t points, std::vector<std::string> targets) {
  // The points go in front, ahead of the targets.
  targets.insert(targets.begin(), fmt::format("JourneyPoint_{}", points));
  co_await ShowBonuses(std::move(targets));
  Refresh();
}
