/*
 * Two boxes shown before a run: one collects the boosts and hands them to a callback, the other
 * pages through the guide. In the first, each accepted toggle redraws the button from the ticks,
 * which are the only record of the choice. In the second, page_ decides which buttons can be used.
 */
#include "features/evilwave/season/EntryBoxes.h"

#include "features/evilwave/season/EvilWave.h"
#include "net/Ask.h"
#include "ui/kit/common/Common.h"
#include "ui/kit/common/ImgLoader.h"

void EvilWaveBuyOption::Init(bool first, const evilwave::Entry& prices, Callback<evilwave::Boosts> chosen) {
  isfirst = first;
  chosen_ = std::move(chosen);
  // For the first run both ticks start set and Toggle refuses to change them.
  extendCard_tick_icon = first;
  recruit_tick_icon = first;
  m_labExtendCardPropNum->text = first ? 0 : prices.CostOf({.extraChoice = true});
  m_labAddCardPropNum->text = first ? 0 : prices.CostOf({.strongerPool = true});
  m_labTips->text = Common::FillByKey(first ? "EvilWave_GuideSelectTips" : "EvilWave_GemTicketOption");
  ShowButton();
}

void EvilWaveBuyOption::Toggle(Mark& tick) {
  if (isfirst) return;
  tick = !tick;
  ShowButton();
}

void EvilWaveBuyOption::ShowButton() {
  const bool any = State().any();
  m_btnRight->text = Common::FillByKey(any ? "HD_confirm" : "EvilWave_DoWithout");
  m_pobjDifferentBtn[0]->Show(any);
  m_pobjDifferentBtn[1]->Show(!any);
}

void EvilWaveBuyOption::OnClickRight() {
  Cancel();
  // The callback is moved out before it runs, so the box no longer holds it.
  std::exchange(chosen_, nullptr)(State());
}

void EvilWaveGuide::init(const Json& pages) {
  Guide_list = pages;
  Turn(0);
  if (pages.has("1")) ShowPage(pages["1"]);
}

void EvilWaveGuide::Turn(int pages) {
  // An empty list also gives 0 here, which keeps the clamp's bounds in order.
  const int last = std::max(static_cast<int>(Guide_list.size()) - 1, 0);
  page_ = std::clamp(page_ + pages, 0, last);
  m_btnPrev->interactable = page_ > 0;
  m_btnNext = page_ < last;
  m_btnFinish = page_ == last;
  if (pages != 0) ShowPage(Guide_list[page_]);
}

void EvilWaveGuide::ShowPage(const Json& page) {
  m_LabGuideTips->text = page["Dialogue"].text();
  ImgLoader::ShowWeb(*m_TexGuideImg, page["Url"].text());
}

Task<> EvilWaveGuide::OnClickFinish() {
  // A failed request leaves the guide open.
  if (!co_await Act(this, "evilWave.php?do=SetNoviceGuide", {{"NoviceGuide", 1}})) co_return;
  Confirm();
  EvilWave::Return();
}
