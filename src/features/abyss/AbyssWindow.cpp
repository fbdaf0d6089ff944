/*
 * Gives the abyss's windows their shared requests, rules and texts. Need either returns the data
 * or closes the window and throws, so code after it can count on an answer.
 */
#include "features/abyss/AbyssWindow.h"

#include "features/abyss/Rules.h"
#include "net/Loading.h"
#include "ui/kit/boxes/CommonRole.h"
#include "ui/kit/common/Common.h"

std::string AbyssWindow::PeriodEnd() {
  return Common::FillByKey("CrystalAbyss_currentPeriodEndTime",
                           {abyss::RealmTime(season().challenge_end_time())});
}

void AbyssWindow::OpenOver(Navigation& navigation) {
  navigation.transparent = true;
  navigation.startTransferEffect = false;
}

Task<> AbyssWindow::ShowRules(Rules rules) {
  // The enum counts on from 12, so Rules::Map is passed as 15.
  return CommonRole::Show(static_cast<int>(rules));
}

// A failure leaves no season, as the known one may be out of date: the abyss below closes, too.
static AbyssServiceController::Answer LearnAbyss(const AbyssWindow&) {
  const auto answer = co_await AbyssServiceController::GetAbyss();
  UserAbyssData::ResetAbyssData(answer ? answer.data()["abyss"] : Json());
  co_return answer;
}

Task<> AbyssWindow::NeedAbyss() {
  // The result is dropped, as LearnAbyss has already put it into UserAbyssData.
  co_await Need(LearnAbyss(*this));
}

Task<Json> AbyssWindow::Need(Service::Answer request) {
  const Loading loading(this);
  const auto answer = co_await request;
  if (answer) co_return answer.data();
  UISystem::OnWindowLoadFailedAndBackward(this);
  // Ends the waiting task as well, so that it does not go on without data.
  throw Cancelled();
}
