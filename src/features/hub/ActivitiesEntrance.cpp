/*
 * Shows a button for each event that is open and arranges the panel around them. Callers report
 * events through setBtn and then call updateLayout once, while the two asking methods do both by
 * themselves. updateLayout counts the visible buttons and passes the result on to the hub, the
 * rotating pictures and the grid. Open and Close animate the panel and lend its Close to the
 * window above it.
 */
#include "features/hub/ActivitiesEntrance.h"

#include "core/Session.h"
#include "features/activitycentre/Offers.h"
#include "features/hub/MainInterface.h"
#include "features/xeno/Offers.h"

namespace {

constexpr double kMotion = 0.2;
constexpr float kFolded = 0.05f;

// Says that something is under way for as long as it lives.
class Underway {
 public:
  // The destructor clears the flag however the coroutine ends, early returns included. Create it
  // after the flag has been tested: a second call that made one first would clear the flag of the
  // call still running.
  explicit Underway(bool& flag) : flag_(flag) { flag_ = true; }
  Underway(const Underway&) = delete;
  Underway& operator=(const Underway&) = delete;
  ~Underway() { flag_ = false; }

 private:
  bool& flag_;
};

}  // namespace

ActivityButton* ActivitiesEntrance::ButtonOf(Activity activity) const {
  for (const Ref<ActivityButton>& button : activityBtns) {
    if (button && button->activity == activity) return button.get();
  }
  return nullptr;
}

void ActivitiesEntrance::setBtn(Activity activity, bool open, int seconds) {
  ActivityButton* button = ButtonOf(activity);
  // A panel without a button for this event ignores the report.
  if (!button) return;
  button->object().Show(open);
  button->ShowTimeLeft(open ? seconds : 0);
}

Task<> ActivitiesEntrance::setBtnXenoFront() {
  if (checkingXenoFront || !ButtonOf(Activity::XenoFront)) co_return;
  Underway checking(checkingXenoFront);
  const auto season = co_await XenoFrontController::GetXenoFrontInfo();
  // An HTTP error says nothing about the season, so the button keeps its state. Any other answer
  // without success hides it.
  if (season.hasHttpError()) co_return;  // it stays as it is
  setBtn(Activity::XenoFront, season.success());
  updateLayout();
}

Task<> ActivitiesEntrance::setBtnActivityCenter() {
  if (checkingActivityCenter || !ButtonOf(Activity::ActivityCenter)) co_return;
  Underway checking(checkingActivityCenter);
  setBtn(Activity::ActivityCenter, co_await activitycentre::HasOpenModule());
  updateLayout();
}

int ActivitiesEntrance::getActiveEntraceNum() const {
  return static_cast<int>(
      std::ranges::count_if(activityBtns, [](const auto& button) { return button->object().shown(); }));
}

void ActivitiesEntrance::updateLayout() {
  const int count = getActiveEntraceNum();
  // Static, so it can be read without a panel; it is reset at sign-out below.
  HaveAnyActivity = count > 0;
  obj_haveActivity->Show(HaveAnyActivity && !m_bEntered);
  if (MainInterface::Instace) MainInterface::Instace->ActivityOpen(count);
  ShowNews();
  if (count == 0) return object().Hide();
  // Three buttons stand one to a line, at x 229 by default. From four on there are two to a line,
  // and the grid moves to x 39.
  const bool oneRow = count < 4;
  m_btnGrid->perLine = oneRow ? 1 : 2;
  Vec3 place = m_btnGrid->object().position();
  place.x = static_cast<float>(oneRow ? m_nGridPosX_oneRow : m_nGridPosX_twoRow);
  m_btnGrid->object().SetPosition(place);
  m_btnGrid->RepositionSoon();
}

// Two events may share a picture: it goes with the one that is over, and comes back with the other.
void ActivitiesEntrance::ShowNews() {
  // Added on each call, which is harmless because AddSprite ignores a name it already has.
  m_news->AddSprite("lantern");
  for (bool open : {false, true}) {
    for (const Ref<ActivityButton>& button : activityBtns) {
      if (button->object().shown() != open) continue;
      open ? m_news->AddSprite(button->icon()) : void(m_news->Remove(button->icon()));
    }
  }
}

void ActivitiesEntrance::Open() {
  // From now on updateLayout leaves the hint hidden, even when another event opens.
  m_bEntered = true;
  obj_haveActivity->Hide();
  object().Show();
  object().GetAbove<UIWindow>()->closesPanel = {this, &ActivitiesEntrance::Close};
  Tween::Alpha(spr_mask, 1, kMotion).from(0);
  Tween::Scale(trans_content, 1, kMotion).from(kFolded).ease(Ease::OutCubic);
  m_btnGrid->Reposition();
  m_scroll->ResetPosition();
}

Task<> ActivitiesEntrance::Close() {
  // A second call during the animation, or on a hidden panel, does nothing.
  if (closing || !object().shown()) co_return;
  Underway leaving(closing);
  object().GetAbove<UIWindow>()->closesPanel = {};
  Tween::Scale(trans_content, kFolded, kMotion);
  // The panel is hidden only after the fade, which lasts as long as the folding.
  co_await Tween::Alpha(spr_mask, 0, kMotion);
  object().Hide();
}

static const AtSignOut kForget([] { ActivitiesEntrance::HaveAnyActivity = false; });
