/*
 * Plays the new player for the guide tests by setting up what the sample server tells, entering
 * the hub and then reacting to whatever the guide shows. SetPlayer prepares the profile before
 * Begin enters the hub, and StartAgain signs in anew to see what outlives a restart. FollowTo and
 * FollowThrough both rest on FollowUntil, which waits for a dialog or a box, answers it and asks
 * again whether the goal is reached.
 */
#include "features/tutorial/GuideTour.h"

#include "account/login/UpdateMessagebox.h"
#include "features/tutorial/BuiltInGuides.h"
#include "features/tutorial/Offers.h"
#include "features/tutorial/dialogs/Box.h"
#include "features/tutorial/dialogs/StepDialog.h"
#include "net/GameServer.h"
#include "platform/scene/Input.h"
#include "platform/values/Text.h"
#include "sample/Game.h"
#include "ui/framework/UISystem.h"
#include "ui/kit/boxes/UpdateAnnouncementMgr.h"

GuideTour::GuideTour() : Tour("Main/Gallery", {.newPlayer = true}) {}

void GuideTour::Begin(int level, const std::set<std::string>& guides) {
  SetPlayer(level, guides);
  EnterHub();
}

// The order matters: the sign-in has to be done before the player is loaded, and the player loaded
// before the hub window is created.
void GuideTour::StartAgain() {
  Restart();
  UpdateAnnouncementMgr::m_isFirstMainUIEnter = false;
  StepUntil([] { return UISystem::TopWindow() != nullptr; });
  const auto login = GameServer::Login();
  StepUntil([&] { return login.done(); });
  const auto loaded = UpdateMessagebox::LoadPlayer();
  StepUntil([&] { return loaded.done(); });
  UISystem::CreateRootWindow("GUI/MainInterface/MainInterface", {0, 0, 0, 0});
  StepFor(2);
}

void GuideTour::SetPlayer(int level, const std::set<std::string>& guides) {
  sample::Game files("sample/answers");
  const Json answer = files.Answer("user.php?do=GetUserinfo");
  Json profile = answer["data"];
  for (const auto& [name, value] : files.Answer("newcomer")["profile"].members()) profile.set(name, value);
  profile.set("Level", level);
  // Guides outside the set are stored at their last step and so count as done: {"3"} leaves the
  // third one open. The changes reach answer because profile shares its data.
  for (const tutorial::GuidePlan& plan : tutorial::BuiltInGuides()) {
    if (!guides.contains(plan.id)) profile["FreshStep"].set(plan.id, plan.stepMax);
  }
  server.SetAnswer("user.php?do=GetUserinfo", answer.dump());
}

std::string GuideTour::Dialog() {
  return UISystem::Dialogue() ? UISystem::Dialogue()->name() : "";
}

bool GuideTour::Says(std::string_view text) {
  const auto says = [&](Label* label) { return label->text->find(text) != std::string::npos; };
  return UISystem::Dialogue() && std::ranges::any_of(UISystem::Dialogue()->AllBelow<Label>(true), says);
}

bool GuideTour::Barred() {
  return UISystem::uiCamera()->Child("_static_board");
}

void GuideTour::Touch(Vec2 point) {
  Input::Press(point);
  Input::Release();
  StepFor(0.3);
}

void GuideTour::SkipGuide() {
  Input::Tap(*UISystem::Dialogue()->Descendant("Buy_Btn"));
  StepFor(0.5);
}

void GuideTour::FollowUntil(const std::function<bool()>& done, Line line) {
  for (int touches = 0; touches < 80; ++touches) {
    // The goal is checked first and again after settling, so no touch is made once it is reached.
    // After 80 rounds the test gives up and names the dialog it is stuck at.
    StepUntil([&] { return done() || UISystem::Dialogue() || UISystem::TopMessageBox(); }, 60, line);
    Settle(line);
    if (done()) return;
    if (!film.empty()) Shoot(fmt::format("{}-{:02}", film, ++shots_));
    if (UISystem::TopMessageBox()) {
      Back();
    } else if (Object* dialog = UISystem::Dialogue()) {
      // A box without a hole is left alone unless it has GuideContent, and the next round looks
      // again, as the hole may still be coming.
      const auto* box = dialog->GetBelow<tutorial::Box>();
      if (box && box->hole())
        Touch(box->hole()->centre());
      else if (!box || dialog->Get<GuideContent>())
        Touch({0, 0});
    }
  }
  GiveUp(fmt::format("the guide does not get past \"{}\"", Dialog()), line);
}

void GuideTour::FollowTo(std::string_view dialog, Line line) {
  FollowUntil([&] { return Dialog() == dialog; }, line);
}

void GuideTour::FollowThrough(const std::string& guide, Line line) {
  ASSERT_FALSE(GuideSystem::IsGuideComplete(guide));
  FollowUntil([&] { return GuideSystem::IsGuideComplete(guide); }, line);
}

std::string GuideTour::Reports(std::string_view operation) const {
  std::vector<std::string> told;
  for (const sample::Request& request : server.Requests(operation))
    told.push_back(request.fields.front().second);
  return Text::Join(told, " ");
}
