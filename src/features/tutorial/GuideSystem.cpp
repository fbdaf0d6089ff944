/*
 * Queues the events that windows raise and hands them one at a time to the guides of the player
 * who is signed in. Raise starts HandleAll unless it is at work already, and HandleAll waits for a
 * running talk to end before it begins. Handle then gives the event to the running guide, lines up
 * the guides that it starts, and activates the first in line. InitGuideData has to come first:
 * until then an event reaches only the listener.
 */
#include "features/tutorial/GuideSystem.h"

#include <algorithm>
#include <map>
#include <memory>

#include "core/Session.h"
#include "data/player/UserData.h"
#include "data/player/UserInfo.h"
#include "features/tutorial/DialogueShowController.h"
#include "features/tutorial/Guide.h"
#include "platform/files/Preferences.h"
#include "platform/system/Log.h"
#include "ui/framework/UISystem.h"

namespace {

using tutorial::Guide;
using tutorial::GuidePlan;
using Guides = std::deque<std::shared_ptr<Guide>>;

std::function<void(GuideEvent)> theListener;

struct EventInstance {
  GuideEvent condition;
  tutorial::Wrapper wrapper;
};

// The guides of the player who is signed in.
class GuideEngine : public PerPlayer<GuideEngine> {
 public:
  void Raise(EventInstance event);
  void Clear();

  // A guide may stand in this list and in the line below at once. Leaving this one is what makes
  // it complete for IsGuideComplete.
  Guides m_objGuidesData;    // those that are not complete
  Guides m_queActiveGuides;  // the first one runs
  bool m_bInit = false;

 private:
  Task<> HandleAll();
  void Handle(const EventInstance& event);
  void Finish(const std::shared_ptr<Guide>& guide);

  std::deque<EventInstance> eventQueue;
  bool handling_ = false;
};

void GuideEngine::Raise(EventInstance event) {
  if (!m_bInit || m_objGuidesData.empty()) return;
  eventQueue.push_back(std::move(event));
  // An event raised while another is handled only joins the queue; the loop that is running takes
  // it up, so no step changes in the middle of another's change.
  if (!std::exchange(handling_, true)) HandleAll();
}

// A guide would leave the map on which the story is being told.
Task<> GuideEngine::HandleAll() {
  co_await Until([] { return !DialogueShowController::Talking(); });
  // Asked anew each time, since handling an event may clear the engine.
  while (m_bInit && !eventQueue.empty()) {
    const EventInstance next = std::move(eventQueue.front());
    eventQueue.pop_front();
    // A failure between two steps would otherwise leave the touches off.
    if (!Log::Guard("a guide's event", [&] { Handle(next); })) UISystem::EnableControl(true);
  }
  handling_ = false;
}

// A guide opens windows, and those may clear the engine: each is held while it is at work.
void GuideEngine::Handle(const EventInstance& event) {
  if (!m_queActiveGuides.empty()) {
    const auto running = m_queActiveGuides.front();
    if (running->OnEvent(event.condition, event.wrapper) == Guide::Result::Finish) Finish(running);
  }

  // Gathered after the running guide has had the event, so a guide whose predecessor has just
  // finished can start on the same one. Lower priorities go first: 5, 2, 5 line up as 2, 5, 5,
  // equal ones in the order of the list.
  std::multimap<int, std::shared_ptr<Guide>> starting;
  for (const auto& guide : m_objGuidesData) {
    if (guide->StartsOn(event.condition)) starting.emplace(guide->plan.priority, guide);
  }
  for (const auto& [priority, guide] : starting) {
    guide->m_bPrepared = true;
    m_queActiveGuides.push_back(guide);
  }

  // A guide that finishes at once is taken out by Finish, and the next in line gets the same
  // event.
  while (!m_queActiveGuides.empty() && !m_queActiveGuides.front()->m_bActive) {
    const auto next = m_queActiveGuides.front();
    if (next->Activate(event.condition, event.wrapper) == Guide::Result::Finish) Finish(next);
  }
}

void GuideEngine::Finish(const std::shared_ptr<Guide>& guide) {
  const GuidePlan& plan = guide->plan;
  UISystem::EnableControl(true);
  std::erase(m_queActiveGuides, guide);
  std::erase(m_objGuidesData, guide);
  // Nothing is sent when a step has already reported stepMax.
  if (UserData::Info()->GetFreshStep(plan.id) < plan.stepMax) tutorial::ReportDone(plan);
}

void GuideEngine::Clear() {
  m_objGuidesData.clear();
  m_queActiveGuides.clear();
  // handling_ stays as it is: a loop at work finds the queue empty and resets it itself.
  eventQueue.clear();
}

// These flags belong to the class and not to the player's engine, so the next player would inherit
// them.
const AtSignOut kForget([] {
  GuideSystem::Guide_1_2 = GuideSystem::Guide_1_5 = GuideSystem::StrengthSteps = false;
});

}  // namespace

void GuideSystem::Listen(std::function<void(GuideEvent)> listener) {
  theListener = std::move(listener);
}

void GuideSystem::OnEvent(GuideEvent event, IUIWrapper* wrapper) {
  if (theListener) theListener(event);
  GuideEngine::Instance().Raise({event, wrapper});
}

void GuideSystem::InitGuideData() {
  GuideEngine& engine = GuideEngine::Instance();
  if (engine.m_bInit || !UserData::Info()) return;
  Clear();
  for (const GuidePlan& plan : tutorial::BuiltInGuides()) {
    // The limit itself is included: with a limit of 3, a guide at 3 is built and one at 4 is not.
    if (UserData::Info()->GetFreshStep(plan.id) <= plan.buildLimit)
      engine.m_objGuidesData.push_back(std::make_shared<Guide>(plan));
  }
  engine.m_bInit = true;
}

void GuideSystem::Clear() {
  GuideEngine& engine = GuideEngine::Instance();
  engine.m_bInit = false;
  // Before engine.Clear(), which takes the running guide out of the line.
  if (InAnyGuide()) engine.m_queActiveGuides.front()->LetGo();
  engine.Clear();
  UISystem::EnableControl(true);
  if (UISystem::Dialogue()) UISystem::DestroyGuideDialog();
}

bool GuideSystem::InAnyGuide() {
  return !GuideEngine::Instance().m_queActiveGuides.empty();
}

bool GuideSystem::IsBattleGuide() {
  return InAnyGuide() && GuideEngine::Instance().m_queActiveGuides.front()->plan.id == "1";
}

bool GuideSystem::IsGuideComplete(const std::string& id) {
  // Whatever is not in the list counts as complete, so also an unknown id, and every id before
  // InitGuideData.
  return std::ranges::none_of(GuideEngine::Instance().m_objGuidesData,
                              [&](const auto& guide) { return guide->plan.id == id; });
}

void GuideSystem::RemoveGuide(const std::string& id) {
  std::erase_if(GuideEngine::Instance().m_objGuidesData,
                [&](const auto& guide) { return guide->plan.id == id; });
}

void GuideSystem::NewBieTaskSkipGuide() {
  // The key is the nickname with a 3 behind it, as in "Ann3". It is written as soon as the talk
  // falls due, so a second call turns the flag off.
  const std::string told = UserData::Info()->NickName() + "3";
  Guide_1_2 = !Preferences::Has(told);
  if (Guide_1_2) Preferences::SetText(told, "1");
}
