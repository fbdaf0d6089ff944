#pragma once

#include "features/growth/result/TargetView.h"
#include "features/growth/rooms/GrowthPanel.h"
#include "ui/kit/items/EnhanceMaterial.h"
#include "ui/kit/text/PriceLabel.h"
#include "ui/kit/widgets/TabPages.h"

// Raises the attack or the HP of a fully grown card, one force level at a time:
// "GUI/StrengthenRoom/Panels/Enhance".
class EnhanceCard : public GrowthPanel {
 public:
  void init() override;

  Task<> onSelectCard();
  void OnTab();
  Task<> OnClickUpgrade();
  void OnClickRule();
  CALLS(EnhanceCard, onSelectCard, OnTab, OnClickUpgrade, OnClickRule)

  FIELD(TargetView, m_target);
  FIELD(TabPages, m_tabs);  // attack, HP
  FIELD(Label, m_labLevel, m_labValue, m_labNextLevel, m_labNextValue);
  FIELD(PriceLabel, m_labCoins, m_labCash);
  FIELD(Object, m_next, m_highest, m_coinGroup, m_stoneGroup, m_btnUpgrade);
  FIELDS(EnhanceMaterial, m_materials);

 private:
  void ShowChoice() override;
  Task<bool> AskForces();
  Task<> AskRecord(std::string id);
  bool IsAtk() const { return m_tabs->chosen() != 1; }
  Json Force() const { return cardMessage[IsAtk() ? "AtkInfo" : "HpInfo"]; }
  std::string Value(std::string_view when) const;  // "Cur" or "Next"

  Json enHanceCadCfg;  // its keys are the cards that can be enhanced
  std::string shownId_;
  Json cardMessage;        // the force record of that card
  bool outdated_ = false;  // what it offers has been bought, and the next one has not come
};
