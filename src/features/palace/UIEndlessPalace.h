#pragma once

#include "features/palace/EndlessPalaceControl.h"
#include "platform/widgets/Widgets.h"
#include "ui/framework/UIWindow.h"

// What lies over the palace's window, inside it. The back key closes it first.
class PalacePanel : public Component {
 public:
  virtual void OnClickedClose() { object().Destroy(); }
  CALLS(PalacePanel, OnClickedClose)
};

// The palace's counters, with the buttons that top them up.
class PalaceBar : public Component {
 public:
  void UpdateTopDisplay();
  void OnClickedBuyHP() { EndlessPalaceControl::Instance().OnBuyItem(palace::Supply::kLifePoint); }
  void OnClicekdBuyEnergy() { EndlessPalaceControl::Instance().OnBuyItem(palace::Supply::kActionPower); }
  void OnClickedBuyHicket() { EndlessPalaceControl::Instance().OnBuyItem(palace::Supply::kTicket); }
  void OnClickedBuyDiamo() { EndlessPalaceControl::BuyDiamo(); }
  CALLS(PalaceBar, OnClickedBuyHP, OnClicekdBuyEnergy, OnClickedBuyHicket, OnClickedBuyDiamo)
  FIELD(Label, mLab_Ticket, mLab_HolySpirit, mLab_LifePoint, mLab_ActionPower);
  FIELD(Object, mBtnBuyHp, mBtnBuyEnergy);
};

// The home of the endless palace: the gate before a run, and the scenes of its layer during one.
class UIEndlessPalace : public UIWindow {
 public:
  void OnLoad(Navigation& navigation) override;
  void OnEscape() override;
  void Frame() override;
  void UpdateTopDisplay();  // also of the panels in it
  void UpdateHomeDisplay();
  Task<> Reload(EndlessPalaceControl::Asked change);  // after a change of the run that has succeeded

  Task<> OnClickedStart();
  Task<> OnClickedReset();
  Task<> OnClickedChooseShengwu();
  Task<> OnClickedShengwu();
  void OnClickedPalaceShop();
  void OnClickedRank();
  void OnClickedCardGroup();
  void OnShopClickedClicked();
  void OnClickedRole() { mRole->Show(); }
  void OnClickedRoleClose() { mRole->Hide(); }
  void LoadAnew();
  CALLS(UIEndlessPalace, OnClickedStart, OnClickedReset, OnClickedChooseShengwu, OnClickedShengwu,
        OnClickedPalaceShop, OnClickedRank, OnClickedCardGroup, OnShopClickedClicked, OnClickedRole,
        OnClickedRoleClose, LoadAnew)

  FIELD(PalaceBar, mBar);
  FIELD(Label, mLab_Stage, mLab_Time);
  FIELD(Object, mBtn_Start, mBtn_Holy, mBtn_HolyChoose, mGate, mRole);
  FIELD(Button, m_btnReset);
  FIELDS(Object, mLevelParents);
  FIELDS(Object, mRoles);  // the rules in Chinese, and in any other language
  FIELD(Template, mShengwuPre, mShengwuChoosePre, mLevelPre);
  SETTING(float, breathSpeed, 1);  // of the start button, in alpha a second

 private:
  Task<> LoadAll();
  void ShowChoice();
  bool isLight = false;
};
