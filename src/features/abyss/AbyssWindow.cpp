#include "features/abyss/AbyssWindow.h"

#include "features/abyss/Rules.h"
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
  return CommonRole::Show(static_cast<int>(rules));
}

Task<> AbyssWindow::NeedAbyss() {
  const Json data = co_await Need(Service::GetAbyss());
  UserAbyssData::ResetAbyssData(data["abyss"]);
}

Task<Json> AbyssWindow::Need(Service::Answer request) {
  const bool opening = !inited();
  if (!opening) UISystem::StartLoading(this);
  const auto answer = co_await request;
  if (answer || !opening) UISystem::OnLoadOK(this);
  if (answer) co_return answer.data();
  if (opening) {
    UISystem::OnWindowLoadFailedAndBackward(this);
  } else {
    UserAbyssData::ResetAbyssData({});  // may no longer be so, and closes the abyss below, too
    OnClickClose();
  }
  throw Cancelled();
}
