/*
 * Runs two talks that end by showing a circle and hiding their button. The first types its text,
 * keeps the panel open for its least time and then ends itself as a click would; the second
 * changes from one tip to the other on a click.
 */
#include "features/tutorial/dialogs/Advice.h"

#include "core/LanguageSystem.h"
#include "platform/values/Text.h"
#include "ui/kit/common/Common.h"

namespace {

constexpr double kLetterSeconds = 0.1;
constexpr std::size_t kShortText = 23;

}  // namespace

Task<> Guide_1_2::init() {
  const std::string tips = Common::FillByKey("NewbieTask_NoviceGuide");
  m_circle->Hide();
  const Vec3 place = m_labTip->object().position();
  m_labTip->object().SetPosition(
      {place.x, Text::Utf16Length(*m_labTip->text) < kShortText ? 120.f : 140.f, place.z});
  if (tips.empty()) co_return;

  IsTalking = true;
  SetPanelOpening(true);
  // With a talkTime of 5, 30 letters take 3 seconds and 2 are left to wait; 60 letters leave -1,
  // and the panel closes without that wait.
  double remaining = talkTime;
  for (std::string_view rest = tips; !rest.empty(); remaining -= kLetterSeconds) {
    std::string typed = *m_labTip->text;
    Text::Append(typed, Text::Next(rest));
    m_labTip->text = std::move(typed);
    co_await Seconds(kLetterSeconds);
  }
  IsTalking = false;
  if (remaining > 0) co_await Seconds(remaining);
  SetPanelOpening(false);
  co_await Seconds(1);
  OnClicked();
}

void Guide_1_2::SetPanelOpening(bool open) {
  // The tween runs only on a change, so CloseTalk does not reverse a panel that init has already
  // closed.
  if (std::exchange(PanelOpening, open) != open) open ? m_tipPanel->Play() : m_tipPanel->Reverse();
}

void Guide_1_2::OnClicked() {
  m_circle->Show();
  m_tipPanel->object().Hide();
  m_button->Hide();
}

void Guide_1_2::CloseTalk() {
  IsTalking = false;
  SetPanelOpening(false);
}

void Guide_1_5::InitSelf() {
  if (LanguageSystem::lang() == "en") tip1 = "Try to set more cards, and that will be easy to win the fight.";
  m_labTip->text = *tip1;
  m_circle->Hide();
}

void Guide_1_5::OnClicked() {
  if (LanguageSystem::lang() == "en") tip2 = "Alright, let me join the fight!";
  m_labTip->text = *tip2;
  m_circle->Show();
  m_button->Hide();
}
