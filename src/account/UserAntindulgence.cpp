/*
 * Keeps what the account service says of the player's age, time left and money left, and acts on
 * it. Check asks at sign-in and either runs the caller's callback or shows a refusal; after
 * StartRequestPPHeart, Frame sends a report at each interval, and Report passes the answer through
 * Learn into the static fields. RequestPPHeartCheckTips turns those into a warning or a farewell,
 * while checkPay compares a price with them without asking the service. Check and Report drop an
 * answer that arrives after their session has ended, so it is not laid to the next player.
 */
#include "account/UserAntindulgence.h"

#include <cmath>

#include "account/Edition.h"
#include "account/PassportAccount.h"
#include "account/PassportCodes.h"
#include "account/UserPassportData.h"
#include "account/binding/UserBindingIDBox.h"
#include "core/DebugLog.h"
#include "core/GameClient.h"
#include "core/Session.h"
#include "data/player/UserData.h"
#include "data/player/UserInfo.h"
#include "platform/scene/Object.h"
#include "platform/scene/Stage.h"
#include "platform/values/Text.h"
#include "ui/framework/UISystem.h"
#include "ui/kit/boxes/GeneralMessageBoxController.h"

namespace {

using UserAge = UserAntindulgence::UserAge;
using PP::CallbackData;
using PP::Code;
using PP::PassportAccount;

constexpr double kOften = 3, kSeldom = 30;  // seconds between reports

bool idCardBound = false, adult = false;
Ref<AgreeCancelBox> bindWarning;

// The callback is taken away first, so that closing the box is not mistaken for the player's
// answer. Only the top box can be cancelled in the usual way; one lying beneath it is destroyed.
void CloseUnanswered(UIMessageBox& box) {
  box.SetCallback({});
  &box == UISystem::TopMessageBox() ? box.Cancel() : box.object().DestroyNow();
}

bool InLogin() {
  return UISystem::InWindow("GUI/LoginRegister/LoginRegister");
}

void SignOut() {
  GameClient::Instance().Logout();
  UISystem::OnLoadOK();
}

// What the service says of the player. Numbers that cannot be read leave all of them as they were.
void Learn(const Json& said) {
  // The age is taken even if the numbers below cannot be read. It also decides whether the player
  // counts as bound.
  UserAntindulgence::setUserAge(said["age"].text());
  const auto time = Text::Whole(said["gametime"].text()), month = Text::Whole(said["monthQuota"].text()),
             day = Text::Whole(said["quota"].text());
  // All three are checked before the first is stored, so time and money never come from different
  // answers.
  if (!time || !month || !day) return;
  UserAntindulgence::_surplusTime = static_cast<int>(*time);
  UserAntindulgence::_monthCost = static_cast<double>(*month);
  UserAntindulgence::_dayCost = static_cast<double>(*day);
}

// "20240305" is "2024/03/05".
std::string WithSlashes(std::string day) {
  // The later slash goes in first, because the earlier one would shift its place: "20240305"
  // becomes "202403/05", then "2024/03/05". Texts of six characters or fewer stay as they are.
  if (day.size() > 6) day.insert(6, "/").insert(4, "/");
  return day;
}

}  // namespace

UserAntindulgence& UserAntindulgence::Instance() {
  static Ref<UserAntindulgence> instance;
  // The reference can become empty when the object is gone, so the stage is searched again before
  // a new one is made.
  if (!instance) instance = Stage::Find<UserAntindulgence>();
  if (!instance) instance = &Object::Create("UserAntindulgence").Add<UserAntindulgence>();
  return *instance;
}

bool UserAntindulgence::isBindIdentity() {
  return !Edition::AsksForIdentity() || idCardBound;
}
void UserAntindulgence::SetBindIdentity(bool bound) {
  idCardBound = !Edition::AsksForIdentity() || bound;
}
bool UserAntindulgence::isAdult() {
  return !Edition::AsksForIdentity() || adult;
}

void UserAntindulgence::setUserAge(std::string_view age) {
  struct Class {
    std::string_view words;
    UserAge age;
  };
  // Words that match none of the four leave the age unknown, and then the player counts as
  // unbound. "16-8" gives EightToSixteen, bound but not adult, with a report every 3 seconds;
  // "18+" gives an adult, with 30 seconds unless he is a guest.
  userAge = UserAge::UnKonw;
  for (auto [words, meant] : {Class{"18+", UserAge::Audlt}, Class{"18-16", UserAge::SixteenToEighteen},
                              Class{"16-8", UserAge::EightToSixteen}, Class{"8-", UserAge::UnderEight}}) {
    if (age == words) userAge = meant;
  }
  adult = userAge == UserAge::Audlt;
  SetBindIdentity(userAge != UserAge::UnKonw);
  Instance().RepeatTime = adult && !UserPassportData::IsGuest() ? kSeldom : kOften;
}

void UserAntindulgence::Clear() {
  _surplusTime = -1;
  _dayCost = _monthCost = 0;
  _finalDay.clear();
  idCardBound = adult = isAbnormalIDCard = false;
  userAge = UserAge::UnKonw;
  // Looks for the component instead of calling Instance(), which would create one merely to reset
  // it.
  if (auto* instance = Stage::Find<UserAntindulgence>()) {
    instance->m_bInRepeating = false;
    instance->CloseRefusals();
  }
}
static const AtSignOut kForget(UserAntindulgence::Clear);

// Closes the boxes that tell of refusals: they are not meant for whoever signs in next.
void UserAntindulgence::CloseRefusals() {
  // The list is swapped for an empty one before the boxes close, so a change to refusals_ in the
  // meantime cannot disturb the loop.
  for (const Ref<AlphaBox>& box : std::exchange(refusals_, {})) {
    if (box) CloseUnanswered(*box);
  }
  if (const auto box = std::exchange(bindWarning, nullptr)) CloseUnanswered(*box);
}

// Signing in.

void UserAntindulgence::checkedBindIDStart(Callback<> mayPlay) {
  // Overseas editions have no limits, so the callback runs at once and the service is not asked.
  if (GameClient::Instance().isChsOverseas()) {
    SetBindIdentity(true);
    _surplusTime = -1;
    mayPlay();
  } else {
    Instance().Check(std::move(mayPlay));
  }
}

Task<> UserAntindulgence::Check(Callback<> mayPlay) {
  // Turns empty when the session ends, which is how the code after the wait knows that the answer
  // is no longer wanted.
  const Ref<Session> session = &Session::Current();
  const bool guest = UserPassportData::IsGuest();
  if (guest) DebugLog::Log("登录方式是游客登录");
  const std::string name = UserPassportData::UserName();
  const CallbackData answer =
      co_await (guest ? PassportAccount::checkGuestBindCard(name) : PassportAccount::checkBindCard(name));
  if (!session) co_return;

  const std::string code = answer.ReturnCode();
  // An odd card is let through for a registered player and noted below; for a guest it is a
  // failure like the others.
  if (!answer && (guest || code != Code::kOddCard)) {
    SetBindIdentity(false);
    SignOut();
    co_return;
  }
  if (code == Code::kNotAtThisHour) {
    SignOutAfter("AntiDulgenrence_10", !guest);
    co_return;
  }
  if (code == Code::kOddCard) isAbnormalIDCard = true;
  if (!guest || code != Code::kOddCard) SetBindIdentity(code != "0");
  // Learn sets the bound state again from the age, so an answer that brings an object overrides
  // what was set just above.
  if (const Json said = answer.returnObjs()) {
    Learn(said);
    if (said.has("lastDate")) _finalDay = said["lastDate"].text();
  }
  // The order decides: a child under eight is refused whatever time is left, and an adult passes
  // whatever time is left. Others need more than 30, so 31 lets them in and 30 does not.
  if (userAge == UserAge::UnderEight) {
    SignOutAfter("AntiDulgenrence_12", !guest);
  } else if (userAge == UserAge::Audlt || _surplusTime > 30) {
    mayPlay();
  } else {
    SignOutAfter("AntiDulgenrence_7", false, mayPlay);
  }
}

// The player reads why first. In the login window there may be nobody to be signed out.
Task<> UserAntindulgence::SignOutAfter(std::string_view text, bool alsoInLogin, Callback<> otherwise) {
  const Ref<Session> session = &Session::Current();
  Ref<AlphaBox> box = co_await GeneralMessageBoxController::Pop(std::string(text));
  refusals_.push_back(box);
  // The box is already in refusals_, so CloseRefusals closes it too if the session ended while it
  // was opening.
  if (!session) co_return CloseRefusals();
  co_await box->Result();
  std::erase_if(refusals_, [&](const Ref<AlphaBox>& open) { return !open || open.get() == box.get(); });
  // With alsoInLogin false, a player who is still in the login window is not signed out; the
  // otherwise callback runs instead. Check hands its mayPlay over this way.
  if (alsoInLogin || !InLogin()) {
    SignOut();
  } else {
    otherwise();
    UISystem::OnLoadOK();
  }
}

// Reports of the time of play.

void UserAntindulgence::StartRequestPPHeart() {
  UserAntindulgence& instance = Instance();
  // A second call while reports are running changes nothing, so the opening tip is not shown
  // again.
  if (std::exchange(instance.m_bInRepeating, true)) return;
  instance.showMainTips = true;
  instance.RepeatTime = kOften;
}

void UserAntindulgence::Frame() {
  if (!m_bInRepeating || Time::Real() < PerviousTime + RepeatTime) return;
  Report();
  // Counted from the sending and not from the answer, so a slow service does not stretch the
  // interval.
  PerviousTime = Time::Real();
}

void UserAntindulgence::Focused(bool focused) {
  if (focused && m_bInRepeating) Report();
}
void UserAntindulgence::RequestPPHeart() {
  Instance().Report();
}
void UserAntindulgence::upDateAntiduInfo() {
  Instance().isRefresh = true;
  Instance().Report();
}

Task<> UserAntindulgence::Report() {
  const Ref<Session> session = &Session::Current();
  if (std::exchange(showMainTips, false)) enterMainTip();
  // The time reported is the current interval in whole seconds, 3 or 30. A refresh reports 5
  // instead, and its flag is used up here.
  const int costTime = std::exchange(isRefresh, false) ? 5 : static_cast<int>(std::nearbyint(RepeatTime));
  DebugLog::Log(fmt::format("costTime: {}", costTime));
  const CallbackData answer =
      co_await (UserPassportData::IsGuest() ? PassportAccount::CheckPPGuestGameTime(costTime)
                                            : PassportAccount::CheckPPGameTime(costTime));
  if (!session) co_return;
  if (answer) {
    if (const Json said = answer.returnObjs()) {
      Learn(said);
      RequestPPHeartCheckTips();
    }
    SetUserOnLine(true);
  } else if (answer.ReturnCode() == Code::kNotAtThisHour) {
    // Reports go on while the box is open, so a farewell that is still running is not started
    // again.
    if (!farewell_.running()) farewell_ = SignOutAfter("AntiDulgenrence_10");
  } else if (answer.ReturnCode() == Code::kUnknown) {
    GameClient::Instance().Logout();
  } else {
    // Any other failure tells the listeners and brings the interval back to 3 seconds, so that a
    // recovery is noticed soon.
    SetUserOnLine(false);
  }
}

void UserAntindulgence::SetUserOnLine(bool online) {
  std::erase_if(UserOnLineEvent, [](const auto& listener) { return !listener; });
  // Goes through a copy, because a listener may add or remove listeners while it is being told.
  for (const auto& listener : std::vector(UserOnLineEvent)) listener(online);
  if (!online) Instance().RepeatTime = kOften;
}

void UserAntindulgence::RequestPPHeartCheckTips() {
  if (farewell_.running()) return;
  if (isBindIdentity() && userAge == UserAge::UnderEight) {
    farewell_ = SignOutAfter("AntiDulgenrence_12");
  } else if (_surplusTime == 0) {
    // No time is left to report, so the reports stop before the farewell is shown. A bound player
    // in the login window is not signed out; an unbound one is.
    m_bInRepeating = false;
    farewell_ =
        isBindIdentity() ? SignOutAfter("AntiDulgenrence_7", false) : SignOutAfter("AntiDulgenrence_0");
  } else if (_surplusTime >= 270 && _surplusTime <= 330 && !warning_.running()) {
    warning_ = AlphaBox::Tell("AntiDulgenrence_5");
  }
}

Task<> UserAntindulgence::enterMainTip() {
  if (isBindIdentity()) {
    if (userAge == UserAge::EightToSixteen) AlphaBox::Tell("AntiDulgenrence_4");
    if (userAge == UserAge::SixteenToEighteen) AlphaBox::Tell("AntiDulgenrence_6");
    co_return;
  }
  auto box = co_await UISystem::OpenBox<AgreeCancelBox>(std::string(AgreeCancelBox::kPath),
                                                        UILayer::Layer_MessageBox_High);
  // Remembered so that CloseRefusals can take the box away at sign-out.
  bindWarning = box;
  box->Init("BindIdWarning");
  box->Format({WithSlashes(_finalDay) + " 0点"});
  if (co_await box->Result() != 1) co_return;
  // Level 3 is the first that opens the binding box. Below it, or before the player's data is
  // there, he gets a message instead.
  if (UserData::Info() && UserData::Info()->Level() > 2) {
    UISystem::CreateMessageBox(UserBindingIDBox::kPath);
  } else {
    GeneralMessageBoxController::Pop("AntiDulgenrence_13");
  }
}

// Spending.

bool UserAntindulgence::checkPay(double price) {
  if (GameClient::Instance().isChsOverseas() || isAdult()) return true;
  // The first reason that fits is the one shown. With 100 left for the month and 30 for the day, a
  // price of 50 gives "AntiDulgenrence_9", while 30 passes. Nothing is deducted here; the amounts
  // change only with what the service says.
  const char* refusal = !isBindIdentity()    ? "AntiDulgenrence_1"
                        : price > _monthCost ? "AntiDulgenrence_8"
                        : price > _dayCost   ? "AntiDulgenrence_9"
                                             : nullptr;
  if (refusal) AlphaBox::Tell(refusal);
  return !refusal;
}

void UserAntindulgence::enterPayTip() {
  if (!isBindIdentity()) return;
  if (userAge == UserAge::EightToSixteen) AlphaBox::Tell("AntiDulgenrence_2");
  if (userAge == UserAge::SixteenToEighteen) AlphaBox::Tell("AntiDulgenrence_3");
}
