#pragma once

#include "features/growth/result/ResultPieces.h"
#include "features/growth/result/TargetView.h"
#include "features/growth/rooms/GrowthPanel.h"
#include "ui/kit/lists/DynamisObj.h"
#include "ui/kit/text/PriceLabel.h"
#include "ui/kit/widgets/ExpBar.h"

// Feeds cards to a card, or runes to a rune: "GUI/StrengthenRoom/Panels/Strengthen". A window for runes calls
// `CleanView` and `Init(false)` in place of `Enter`.
class CardRuneMsg : public GrowthPanel {
 public:
  void init() override;
  void Init(bool isCard);
  void CleanView() override;
  void Enter() override;

  void OnClickSelectCard();
  void OnClickSelectMaterial();
  Task<> OnClickAutoSelect();
  Task<> OnButtonPreview();
  Task<> OnButtonStrengthen();
  void OnRemoveCard(std::string_view id);
  void OnRemoveRune(std::string_view id) { OnRemoveCard(id); }
  void OnGetUserCardGroup(const GameServer::Response& answer);
  CALLS(CardRuneMsg, OnClickSelectCard, OnClickSelectMaterial, OnClickAutoSelect, OnButtonPreview,
        OnButtonStrengthen, OnRemoveCard, OnRemoveRune, OnGetUserCardGroup)

  FIELD(TargetView, m_Cardparent);
  FIELD(Object, m_expLine);
  FIELD(ExpBar, m_expBar);
  FIELD(Label, m_labLevel);
  FIELD(PriceLabel, m_uilabPrice);
  FIELD(DynamisObj, m_DynamisObj);

 private:
  struct Target;  // a card or a rune, by the mode
  Target target() const;
  std::vector<std::string>& materials() { return m_MaterialData.m_strIDs; }

  void ShowChoice() override;
  void SetStrengthenOpData();
  void ShowMaterialRows();
  void SelectMaterialsAuto();
  bool IsComplete();  // else the player is told what is missing
  Form Choice();
  growth::LevelGain Gain(const Target& before, const GameServer::Response& answer) const;
  Task<> StrengthenCard();
  Task<> StrengthenRune();

  bool m_bIsCard = true;
  bool eliminates_ = false;  // the automatic choice spares the cards of events
  SelectElementData m_MaterialData;
};
