/*
 * Runs the whole update behind one progress bar. OnEnter starts Update, which first fetches the
 * basic data of a player who has signed in, then starts tables, content and the remaining player
 * data together. The box confirms only if all of them succeed, and cancels otherwise. LoadPlayer
 * wraps this for the sign-in and ends the session if anything is lacking.
 */
#include "account/login/UpdateMessagebox.h"

#include "core/DebugLog.h"
#include "core/GameClient.h"
#include "core/ResourceSystem.h"
#include "core/Session.h"
#include "data/player/UserData.h"
#include "data/static/DatabaseController.h"
#include "net/GameServer.h"
#include "net/Loading.h"
#include "net/Patiently.h"
#include "platform/system/Time.h"
#include "platform/values/Numbers.h"
#include "ui/framework/UISystem.h"
#include "ui/kit/items/PropConsumeMultiBox.h"

Task<bool> UpdateMessagebox::LoadPlayer() {
  auto box = co_await UISystem::OpenBox<UpdateMessagebox>();
  box->bRequestUserData = true;
  // Noted before the wait, so that afterwards it shows whether this session is still there to be
  // ended.
  const Ref<Session> session = &Session::Current();
  if (co_await box->Result() != 0) {
    Loading loading(nullptr);
    // A confirmed box is not enough: without the service addresses the sign-in fails as well.
    if (co_await GameServer::GetIndepServicesURLs()) co_return true;
  }
  if (session)
    Session::End();  // half a player is none: the next sign-in must not be signed with this one's id
  co_return false;
}

// Who signs in waits for some twenty answers, and would begin again for one of them. So even what has been
// refused is asked for anew. To everybody else all this happens by itself.
Task<bool> UpdateMessagebox::Load(std::function<Task<bool>(Asker)> part) {
  // The second try runs only if the first has failed and player data is wanted. part is held by
  // value, so its captures last through both waits.
  co_return co_await part(Asker::Client) || (bRequestUserData && co_await part(Asker::Player));
}

Task<> UpdateMessagebox::Update() {
  if (std::exchange(entered_, true)) co_return;
  if (bRequestUserData && !co_await Load(UserData::RequestUserInfo)) co_return Cancel();
  GameClient& client = GameClient::Instance();
  const int version = client.HttpVersion;
  const Task<bool> parts[] = {UpdateTables(), Load([this](Asker asker) { return UpdateContent(asker); }),
                              RequestUserDatas()};
  bool all = true;
  // There is no early exit: &= keeps a failure but still awaits the other parts, so none of them
  // is running when the box closes.
  for (const Task<bool>& part : parts) all &= co_await part;
  if (!all) co_return Cancel();

  DebugLog::Log(fmt::format("Updated from ver: {} to ver: {}", client.CachedHttpVersion(), version));
  // If the version was 5 at the start and is 6 by now, OnUpgradeFinish works with 5, which is what
  // was loaded, and CheckVersion then hears of 6.
  const int newest = std::exchange(client.HttpVersion, version);  // the data may have changed meanwhile
  client.OnUpgradeFinish();
  client.CheckVersion(newest);
  Confirm();
}

static Task<bool> UpdateAll(bool force, Asker asker) {
  // Turns the controller's callback into an awaitable result. Capturing by reference works because
  // force and asker live in this coroutine's frame during the wait.
  co_return co_await Reply<bool>(
      [&](Callback<bool> done) { DatabaseController::UpdateAll(force, std::move(done), asker); });
}

Task<bool> UpdateMessagebox::UpdateTables() {
  co_await Until([] { return !DatabaseController::Updating; });  // for a player who has left meanwhile
  // Load calls the same stored lambda for both tries, so all keeps its state between them: with a
  // new version, force is true first and false on the retry.
  const bool updated = co_await Load([all = GameClient::Instance().HasNewVersion()](Asker asker) mutable {
    return UpdateAll(std::exchange(all, false), asker);  // later only what has failed
  });
  if (updated) UntilItComes([] { return UserData::RequestUserStage(); });  // it needs the maps
  co_return updated;
}

Task<bool> UpdateMessagebox::UpdateContent(Asker asker) {
  const auto answer = co_await GameServer::Request("login.php?do=cdnurl", {}, asker);
  if (!answer) co_return false;
  ResourceSystem& content = ResourceSystem::Instance();
  const std::string address = answer["cdnurl"].text();
  UserData::Instance().CDN_URL = address;
  content.SetUpdateUrl(address);
  if (Json level = answer["maxlevel"]) PropConsumeMultiBox::maxlevel = Narrow(level.integer());
  // Set just before the check, so the bar stays at 0 until then instead of showing progress from
  // before.
  checking_ = true;
  co_await content.Check({});
  // Success is read from the status; whatever is not UptoDate counts as a failure and may be
  // retried by Load.
  co_return content.status() == ResourceSystem::Status::UptoDate;
}

static Task<bool> RequestActivities(Asker asker) {
  const Form form{{"GameName", *GameClient::Instance().m_strGameName}};
  co_return (co_await GameServer::Request("activity.php?do=ActivityInfo", form, asker)).Success();
}

Task<bool> UpdateMessagebox::RequestUserDatas() {
  // Nothing to fetch counts as success, or Update would cancel for a player who has the data
  // already.
  if (!bRequestUserData) co_return true;
  UntilItComes([] { return UserData::RequestSensitive(); });  // nobody waits for these two
  // These five are started before the first wait, so they run while the activities are awaited.
  const Task<bool> things[] = {Load(UserData::RequestThieves), Load(UserData::RequestLegion),
                               Load(UserData::RequestUserCardGroup), Load(UserData::RequestUserCards),
                               Load(UserData::RequestUserRunes)};
  UntilItComes([] { return UserData::RequestFriendList(); });
  bool all = co_await Load(RequestActivities);
  for (const Task<bool>& thing : things) all &= co_await thing;
  co_return all;
}

void UpdateMessagebox::OnEscape() {
  bRequestUserData ? UISystem::CreateQuitMessageBox() : Cancel();
}

void UpdateMessagebox::Frame() {
  const double part = checking_ ? ResourceSystem::Instance().Progress() : 0;
  m_bar->value = static_cast<float>(part);
  // The cast cuts off the fraction: 0.999 shows as 99%, and 100% appears only when part reaches 1.
  m_pobjRate->text = fmt::format("{}%", static_cast<int>(part * 100));
}
