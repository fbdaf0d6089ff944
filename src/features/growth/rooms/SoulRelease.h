#pragma once

#include "features/growth/result/GraceFromGodItem.h"
#include "features/growth/result/TargetView.h"
#include "features/growth/rooms/GrowthPanel.h"
#include "platform/widgets/Arrange.h"
#include "ui/kit/items/EnhanceMaterial.h"
#include "ui/kit/text/PriceLabel.h"

// What the two halves of SoulRelease have in common: a target, and what it costs.
class SoulReleaseHalf : public Component {
 public:
  CALLS(SoulReleaseHalf)

  std::string id;       // of the card that is shown
  Json record;          // what the server has told of that card
  growth::Price price;  // the price in that record
  bool priced = false;  // the record has come, and what it offers has not been bought

  FIELD(TargetView, m_target);
  FIELD(PriceLabel, m_labCoins, m_labCash);
  FIELDS(EnhanceMaterial, m_materials);
  FIELD(Grid, m_grid);  // of related cards, or of camps
  FIELD(Template, m_item);
};

// Soul fetters, which add attack and HP, and the grace of a camp: "GUI/StrengthenRoom/Panels/SoulRelease".
// Each half has a target of its own.
class SoulRelease : public GrowthPanel {
 public:
  void init() override;
  void CleanView() override;

  void OnGoUP() { ShowHalf(false); }
  void OnGoDown() { ShowHalf(true); }
  void onSelectCard() { Pick(m_SelectData, 1); }
  void onSelectCamp() { Pick(m_SelectGodElementData, 2); }
  Task<> OnButtonPreview();
  Task<> OnClearON();
  Task<> OnClearGodON();
  void OnClickRule();
  CALLS(SoulRelease, OnGoUP, OnGoDown, onSelectCard, onSelectCamp, OnButtonPreview, OnClearON, OnClearGodON,
        OnClickRule)

  FIELD(SoulReleaseHalf, m_soul, m_grace);

 private:
  Task<> AskHoldings();
  static void Pick(SelectElementData& record, int soulMark);
  void ShowHalf(bool soul);
  void ShowChoice() override;
  Task<> ShowTarget(bool soul, std::string id);
  void ShowSoulRecord();
  void ShowGraceRecord();
  static void ShowCosts(SoulReleaseHalf& half, const Json& costs);
  void OnSelectTab(GraceFromGodItem* tab);

  bool isSoulSworn = true;
  SelectElementData m_SelectGodElementData;
  Ref<GraceFromGodItem> m_graceFromGodItem;  // the camp that is selected
};
