#pragma once

#include "features/evilwave/season/Entry.h"
#include "ui/framework/UIMessageBox.h"
#include "ui/kit/widgets/Mark.h"

// Which boosts the next run is to have. The first one gets both, for nothing.
class EvilWaveBuyOption : public UIMessageBox {
 public:
  static constexpr std::string_view kPath = "GUI/EvilWave/EvilWaveBuyOptionNew";
  void Init(bool first, const evilwave::Entry& prices, Callback<evilwave::Boosts> chosen);

  void OnClickExtendCard() { Toggle(extendCard_tick_icon); }
  void OnClickRecruit() { Toggle(recruit_tick_icon); }
  void OnClickRight();
  CALLS(EvilWaveBuyOption, OnClickExtendCard, OnClickRecruit, OnClickRight)

  MARK(extendCard_tick_icon, recruit_tick_icon);
  FIELD(Label, m_labExtendCardPropNum, m_labAddCardPropNum, m_labTips, m_btnRight);
  FIELDS(Object, m_pobjDifferentBtn);  // with a boost, and without

 private:
  evilwave::Boosts State() const { return {extendCard_tick_icon, recruit_tick_icon}; }
  void Toggle(Mark& tick);
  void ShowButton();
  Callback<evilwave::Boosts> chosen_;
  bool isfirst = false;
};

// The pages that a newcomer reads before the first run.
class EvilWaveGuide : public UIMessageBox {
 public:
  static constexpr std::string_view kPath = "GUI/EvilWave/EvilWaveGUide";
  void init(const Json& pages);

  void OnClickNext() { Turn(1); }
  void OnClickPrev() { Turn(-1); }
  Task<> OnClickFinish();
  CALLS(EvilWaveGuide, OnClickNext, OnClickPrev, OnClickFinish)

  FIELD(Label, m_LabGuideTips);
  FIELD(Texture, m_TexGuideImg);
  FIELD(Button, m_btnPrev);
  MARK(m_btnNext, m_btnFinish);

 private:
  void Turn(int pages);
  void ShowPage(const Json& page);
  Json Guide_list;
  int page_ = 0;
};
