/*
 * Reads version numbers as lists of integers and compares them with what the service requires and
 * recommends. The check stores the service's answer in the shared info, from which the offer later
 * takes its text, its address and whether refusing it ends the game. A single prompt is built at
 * the first offer and shown again for later ones.
 */
#include "account/login/AppVersionCheckController.h"

#include "core/GameClient.h"
#include "core/ResourceSystem.h"
#include "net/GameServer.h"
#include "platform/scene/Stage.h"
#include "platform/system/Device.h"
#include "platform/values/Text.h"
#include "ui/framework/UISystem.h"
#include "ui/kit/boxes/GeneralBoxes.h"

namespace {

using Version = std::vector<std::int64_t>;

// "2.4.0"; empty for what is no version.
Version Read(std::string_view text) {
  // "2.4.0" becomes {2, 4, 0}; one part that is no whole number, as in "2.x", empties the whole
  // result.
  Version parts;
  for (const std::string& part : Text::Split(text, ".")) {
    const auto number = Text::Whole(part);
    if (!number) return {};
    parts.push_back(*number);
  }
  return parts;
}

Version Installed() {
  return Read(*GameClient::Instance().m_strGameVersion);
}

// Compares only the parts that both have: 2.4 is not older than 2.4.1.
bool IsOlder(Version version, Version than) {
  // Without the cut, {2, 4} would sort before {2, 4, 1}, since a vector that is a prefix of
  // another is the smaller one. If either is empty, nothing is left to compare and the answer is
  // false.
  const std::size_t common = std::min(version.size(), than.size());
  version.resize(common);
  than.resize(common);
  return version < than;
}

}  // namespace

// Compares all parts: 2.4.0 counts as newer than 2.4.
bool AppVersionCheckController::hasNewVersion(std::string_view version) {
  // An unreadable version gives an empty list, which is greater than no other, so it never leads
  // to an offer.
  return Read(version) > Installed();
}

Task<AppVersionCheckController::Result> AppVersionCheckController::checkVersionUpdate() {
  const GameClient& client = GameClient::Instance();
  const auto answer = co_await GameServer::RequestNoFilter(
      *client.m_strVersionCheckURL, {{"name", *client.m_strGameName}, {"pform", "android"}});
  const Json told = answer.Data()[0];
  if (!told.isObject()) co_return Failed;
  // Replaced only by a proper object, so a failed request leaves the earlier answer in place for
  // the buttons.
  info = told;

  const std::string required = info["version"].text(), recommended = info["version_recommend"].text();
  // The flag is ignored by a client older than the required version; the setting then stays as it
  // was.
  if (info.has("facebook_login") && !IsOlder(Installed(), Read(required))) {
    enableFacebookLogin = info["facebook_login"].flag();
  }
  // The required version goes first and returns, so that the milder offer cannot overwrite its
  // text in the shared prompt.
  if (hasNewVersion(required)) {
    OfferRequired();
    co_return MustUpdate;
  }
  // A recommended version is only offered; the caller may go on while the prompt is still up.
  if (hasNewVersion(recommended)) Offer("appUpdate_newVersionAttention", recommended);
  co_return MayGoOn;
}

void AppVersionCheckController::OfferRequired() {
  Offer("appUpdate_newVersionForceUpdateTips", info["version"].text());
}

// The offer has the layout of AgreeCancelBox, but is no message box: this component answers its buttons.
AppVersionCheckController* AppVersionCheckController::Instance() {
  if (instance_) return instance_;
  auto layout = ResourceSystem::Load<Layout>(AgreeCancelBox::kPath);
  // Without a layout or a camera there is no prompt, and Offer does nothing. Nothing is stored
  // either, so the next call tries again.
  if (!layout || !UISystem::uiCamera()) return nullptr;
  Object& prompt = layout->Create(UISystem::uiCamera());
  prompt.SetName("UpdateAppPlugin");
  prompt.SetPosition({0, 0, -1});
  prompt.Remove(*prompt.Get<AgreeCancelBox>());
  for (UIPanel* panel : prompt.AllBelow<UIPanel>()) panel->SetSortingOrder(UISystem::MessageBox - 1);
  Object& wall = Object::Create("wall", &prompt);  // keeps touches from the window behind
  wall.SetPosition({0, 0, 0.5f});
  wall.Add<TouchArea>().size = Vec2{4096, 4096};
  return instance_ = &prompt.Add<AppVersionCheckController>();
}

bool AppVersionCheckController::isOffering() {
  return instance_ && instance_->object().shown();
}

void AppVersionCheckController::Offer(std::string_view text, const std::string& version) {
  AppVersionCheckController* prompt = Instance();
  if (!prompt) return;
  prompt->object().Show();
  auto& stringIDLabel = *prompt->object().Descendant("info")->Get<StringIDLabel>();
  stringIDLabel.stringID = std::string(text);
  stringIDLabel.Format({version});
}

void AppVersionCheckController::OnSureButton() {
  // The prompt is not hidden here, so isOffering stays true after the address has been opened.
  Device::OpenAddress(info["url"].text());
}

void AppVersionCheckController::OnCancelButton() {
  object().Hide();
  if (info["isForce"].flag()) Stage::Quit();
}
