/*
 * Opens the progress box, then awaits the steps in order and moves the bar after each success.
 * Steps that are not counted are sent but do not move it: three steps with one uncounted make a
 * total of 2.
 */
#include "features/social/Batch.h"

#include "data/player/UserData.h"
#include "net/Ask.h"
#include "ui/framework/UISystem.h"
#include "ui/kit/boxes/LoadingBoxes.h"

Task<> social::RunBatch(const Component& window, std::vector<BatchStep> steps) {
  const int total = static_cast<int>(std::ranges::count(steps, true, &BatchStep::counted));
  // The box is made by a callback and may come after the first steps. Both sides share this
  // reference, and the loop skips the bar while it is null.
  const auto box = std::make_shared<Ref<LoadingProgress>>();
  const auto show = [box, total](Object* made) {
    *box = made->Get<LoadingProgress>();
    (*box)->Init("", total);
  };
  UISystem::StartLoading(LoadingProgress::kPath, {Forever, show});
  const Loading loading(&window);  // takes it down on every road
  const auto book = [asker = Ref<const Component>(&window)] {
    if (!asker) UserData::RequestUserInfo();
  };
  float done = 0;
  for (const BatchStep& step : steps) {
    if (!co_await Act(GameServer::Request(step.operation, step.form, Asker::Actor), book, &window)) co_return;
    if (step.counted) ++done;
    if (*box) (*box)->SetValue(done);
  }
}
