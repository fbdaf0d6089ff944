#pragma once

#include "ui/framework/UIWindow.h"
#include "ui/kit/text/StringIDLabel.h"
#include "ui/kit/widgets/SlicedProgressBar.h"

// How far a tier is, for its tab.
class RechargeTier : public Component {
 public:
  void Init(const Json& tier, std::int64_t paid, std::int64_t begins);
  void ShowSelected(bool selected) { m_sprSelectBtn->Show(selected); }
  CALLS(RechargeTier)
  FIELD(Label, m_labRechargeCash);
  FIELD(Sprite, m_sprSelectBtn, m_sprTips, m_sprAwardBtnBG);
  FIELD(SlicedProgressBar, mProcessBar);

 private:
  void OnAwardsTips(const Json& days);
};

// What a tier gives on one of its days.
class RechargeDay : public Component {
 public:
  void InterfaceShowStatus(const Json& day);
  void OnClickRecieve() { object().CallAbove("OnRecieve", m_n32Days, Object::Receiver::Needed); }
  CALLS(RechargeDay, OnClickRecieve)
  FIELD(StringIDLabel, m_labDays, m_labBtnTextStatus);
  FIELD(Object, m_texReceived, m_sprAvailable, m_sprNotCollectable);
  FIELD(Sprite, m_sprAwardBG);
  FIELD(Object, uiGrids);
  FIELD(Template, m_pobjRechargeAwards);

 private:
  int m_n32Days = 0;  // which one it is
};

// Gifts for those who have bought Inori stones: the more, the higher the tier, and each is given over several
// days.
class FirstAccrualRecharge : public UIWindow {
 public:
  void OnLoad(Navigation& navigation) override { navigation.transparent = true; }
  Task<> init();  // to be called when it has been opened
  void OnClickFirstGear() { Gear(0); }
  void OnClickSecondGear() { Gear(1); }
  void OnClickThirdGear() { Gear(2); }
  Task<> OnRecieve(int day);  // of the chosen tier
  void OnGoRecharge();
  void LoadAnew() { init(); }
  CALLS(FirstAccrualRecharge, init, OnClickFirstGear, OnClickSecondGear, OnClickThirdGear, OnRecieve,
        OnGoRecharge, LoadAnew)

  FIELD(Label, m_labCurrentRecharge);
  FIELDS(RechargeTier, m_tiers);
  FIELDS(RechargeDay, m_days);

 private:
  void Gear(std::size_t tier);

  Json giftInfo;      // the tiers
  Json selectedTier;  // one of them
};
