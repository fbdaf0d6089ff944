/*
 * Ends the guide whose id was broadcast to it, or the first unfinished one when no id has come. A
 * click marks the guide done, clears the engine and builds the remaining guides anew from the
 * saved progress.
 */
#include "features/tutorial/dialogs/Guide_Skip.h"

#include "core/DebugLog.h"
#include "data/player/UserData.h"
#include "data/player/UserInfo.h"
#include "features/hub/Offers.h"
#include "features/tutorial/Guide.h"
#include "features/tutorial/Offers.h"
#include "ui/framework/UISystem.h"
#include "ui/kit/common/Common.h"

namespace {

using tutorial::GuidePlan;

constexpr float kOffScreen = 3000;

const GuidePlan* FirstUnfinished() {
  for (const GuidePlan& plan : tutorial::BuiltInGuides()) {
    if (UserData::Info()->GetFreshStep(plan.id) < plan.stepMax) return &plan;
  }
  return nullptr;
}

void MarkDone(const GuidePlan& plan) {
  // Saved here at once and not only after the server's answer, because Btn_Skip builds the guides
  // again right away.
  UserData::Info()->SetFreshStep(plan.id, plan.stepMax);
  DebugLog::Log(fmt::format("跳过新手引导{}_{}", plan.id, plan.stepMax));
  tutorial::ReportDone(plan);
}

}  // namespace

void Guide_Skip::Created() {
  MoveTo(kOffScreen);
  object().Child("Buy_Btn/name")->Get<Label>()->text = Common::FillByKey("skipGuide");
}

// Guide::OnDialog broadcasts the id when a step's dialog is up, and that brings the button into
// view.
void Guide_Skip::OnSkip_Guide_id(const std::string& id) {
  _curGuide_id = id;
  MoveTo(0);
}

void Guide_Skip::MoveTo(float x) {
  object().SetPosition({x, object().position().y, object().position().z});
}

void Guide_Skip::Btn_Skip() {
  SkipGuide_Message();
  GuideSystem::Clear();  // takes this dialog away
  // Does nothing unless Clear has run before, since an engine that is set up is not filled twice.
  GuideSystem::InitGuideData();
  const MainInterface* hub = UISystem::FindWindow<MainInterface>();
  if (GuideSystem::StrengthSteps && hub && hub->HasNoviceTime()) tutorial::GuideToDecks();
}

void Guide_Skip::SkipGuide_Message() const {
  const GuidePlan* plan = _curGuide_id == "0" ? FirstUnfinished() : tutorial::FindGuide(_curGuide_id);
  if (!plan) return;
  MarkDone(*plan);
  if (plan->id == "1") {  // the next one goes on with its story
    DebugLog::Log("skip_Guid_2");
    MarkDone(*tutorial::FindGuide("2"));
  }
  // Makes the talk due that Btn_Skip then opens through GuideToDecks.
  if (plan->id == "3") GuideSystem::NewBieTaskSkipGuide();
}
