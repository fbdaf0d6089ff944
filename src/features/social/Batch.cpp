#include "features/social/Batch.h"

#include "net/Loading.h"
#include "ui/framework/UISystem.h"
#include "ui/kit/boxes/LoadingBoxes.h"

Task<> social::RunBatch(const Component& window, std::vector<BatchStep> steps) {
  const int total = static_cast<int>(std::ranges::count(steps, true, &BatchStep::counted));
  const auto box = std::make_shared<Ref<LoadingProgress>>();
  const auto show = [box, total](Object* made) {
    *box = made->Get<LoadingProgress>();
    (*box)->Init("", total);
  };
  UISystem::StartLoading(LoadingProgress::kPath, {Forever, show});
  const Loading loading(&window);  // takes it down on every road
  float done = 0;
  for (const BatchStep& step : steps) {
    if (!co_await GameServer::Request(step.operation, step.form)) co_return;
    if (step.counted) ++done;
    if (*box) (*box)->SetValue(done);
  }
}
