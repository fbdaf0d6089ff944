/*
 * Runs the displays that cover the screen during a wait: a turning picture, a countdown and a
 * progress bar. The first two work from Time::Real() in every Frame, while the bar moves only when
 * SetValue is called. Timeout and cancelling both leave the countdown through End.
 */
#include "ui/kit/boxes/LoadingBoxes.h"

#include "platform/system/Time.h"
#include "ui/framework/UISystem.h"

void LoadingUI::Started() {
  Tween::Alpha(background, 0.2f, 0.35).realTime();
}

void LoadingUI::Frame() {
  Vec3 angles = tex->object().rotation();
  // The floor makes it turn in jumps: at speed 1, after 2.5 seconds it stands at two steps, -28.8
  // degrees.
  angles.z = static_cast<float>(std::fmod(std::floor(Time::Real() * speed) * step, 360));
  tex->object().SetRotation(angles);
}

void LoadingBoxCountdown::Init(std::string_view infoId, double expires, Callback<> expired,
                               Callback<> cancelled) {
  m_pobjInfo->stringID = std::string(infoId);
  total = expires;
  end = Time::Real() + expires;
  onExpired = std::move(expired);
  // Needs onExpired to be set already, as it is the fallback.
  onCancelled = cancelled ? std::move(cancelled) : onExpired;
  m_pobjProgress->value = 0;
}

void LoadingBoxCountdown::Frame() {
  const double left = end - Time::Real();
  // Also guards the division below: with a time of 0 this returns first.
  if (left <= 0) return End(onExpired);
  m_pobjProgress->value = static_cast<float>(1 - left / total);
}

void LoadingBoxCountdown::OnClickCancel() {
  End(onCancelled);
}

// Takes the callback by value, since the members it is copied from are cleared at once. Loading is
// taken down before the report, which may then start a new one.
void LoadingBoxCountdown::End(Callback<> report) {
  onExpired = onCancelled = nullptr;
  UISystem::OnLoadOK();
  report();
}

void LoadingProgress::Init(std::string_view infoId, int total) {
  m_pobjInfo->stringID = std::string(infoId);
  m_pobjInfo->object().Show(!infoId.empty());
  m_pobjNumCurrent->object().parent()->Show(total != 0);
  m_pobjNumTotal->text = fmt::to_string(total);
  Total = total;
  SetValue(0);
}

void LoadingProgress::SetValue(float value) {
  if (Total != 0) {
    m_pobjNumCurrent->text = fmt::to_string(static_cast<int>(value));
    // With a total of 8, a value of 2 shows "2" and fills a quarter of the bar.
    value /= static_cast<float>(Total);
  }
  m_pobjProgress->value = value;
}
