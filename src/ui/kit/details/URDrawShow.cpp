/*
 * Plays the title's slides and brings in three late widgets, after a wait or at once. Created must
 * run first, since it collects the slides that Start plays.
 */
#include "ui/kit/details/URDrawShow.h"

namespace {
constexpr double kLate = 4;  // seconds
}

void URDrawShow::Created() {
  // Start sets a tween's delay to 0 when skipping, so the layout's value is kept here for the next
  // Init.
  for (DesignedTween* tween : {m_pobjLine.get(), m_pobjCardDetails.get()})
    slides_.push_back({tween, tween->delay});
  for (const Ref<DesignedTween>& tween : m_texTypeface) slides_.push_back({tween, tween->delay});
}

void URDrawShow::Init(std::string_view cardName) {
  Start(cardName, false);
  for (Widget* late : {m_pobjURTitle.get(), m_pobjURBG.get(), m_texStar.get()}) late->Hide();
  After(kLate, [this] { ShowLate(); });
}

void URDrawShow::OnSkip(std::string_view cardName) {
  Start(cardName, true);
  ShowLate();
}

void URDrawShow::Start(std::string_view cardName, bool atOnce) {
  object().Show();
  // This drops a ShowLate that an earlier Init may still have waiting.
  CancelAll();
  m_labName->text = cardName;
  for (const Slide& slide : slides_) {
    slide.tween->delay = atOnce ? 0 : slide.delay;
    slide.tween->Reset();
    slide.tween->Play();
  }
}

void URDrawShow::ShowLate() {
  for (Widget* late : {m_pobjURTitle.get(), m_pobjURBG.get(), m_texStar.get()}) {
    late->Show();
    late->SetAlpha(0.5f);
  }
}
