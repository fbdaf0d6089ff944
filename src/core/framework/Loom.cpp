/*
 * Queues callbacks on one current scheduler component and runs them from its Frame. The static
 * calls reach it through Current, which finds or creates it when needed. Each action runs under
 * Log::Guard, while the two waiting tasks bypass the queues.
 */
#include "core/framework/Loom.h"

#include "platform/scene/Stage.h"
#include "platform/system/Log.h"
#include "platform/system/Time.h"

namespace ZFramework::Utilities {
namespace {
Ref<Loom> current;

double Clock(bool ignoreTimeScale) {
  return ignoreTimeScale ? Time::Real() : Time::Now();
}
}  // namespace

Loom& Loom::Current() {
  if (!current) current = Stage::Find<Loom>();
  if (!current || !current->active()) current = &Object::Create("Loom").Add<Loom>();
  return *current;
}

void Loom::Created() {
  if (current && current != this && current->alone_) object().DestroyNow();
}

void Loom::RunNextFrame(Callback<> action) {
  if (action) Current().actionsInstant.push_back(std::move(action));
}

void Loom::RunAfterDelay(Callback<> action, double delayTime, bool ignoreTimeScale) {
  if (!action) return;
  // Kept as a point on the chosen clock: a delay of 15 asked for at 100 is due in the first frame
  // at or after 115.
  Current().actionsDelayed.push_back(
      {Clock(ignoreTimeScale) + delayTime, ignoreTimeScale, std::move(action)});
}

Task<> Loom::WaitNextFrame() {
  co_await NextFrame();
}

Task<> Loom::WaitForTime(double time, bool ignoreTimeScale) {
  if (ignoreTimeScale) {
    co_await RealSeconds(time);
  } else {
    co_await Seconds(time);
  }
}

void Loom::Frame() {
  // The actions may ask for more, which waits for the next frame.
  for (const Callback<>& action : std::exchange(actionsInstant, {}))
    ::Log::Guard("next frame's action", action);

  std::vector<ActionDelayed> waiting, due;
  for (ActionDelayed& delayed : std::exchange(actionsDelayed, {})) {
    (delayed.time <= Clock(delayed.ignoreTimeScale) ? due : waiting).push_back(std::move(delayed));
  }
  // Put back before the due actions run, since these may append to the list; assigning it
  // afterwards would lose what they added.
  actionsDelayed = std::move(waiting);
  for (const ActionDelayed& delayed : due) ::Log::Guard("delayed action", delayed.action);
}

}  // namespace ZFramework::Utilities
