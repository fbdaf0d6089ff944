#pragma once

#include "data/static/RuneData.h"
#include "features/exchange/ExchangePage.h"
#include "ui/kit/lists/ListCycle.h"
#include "ui/kit/widgets/Mark.h"

// A rune for fragments, or a better fragment for lesser ones.
class RuneInfoPanel : public Component {
 public:
  using Pieces = std::array<std::int64_t, 3>;  // the player's fragments for runes of 3, 4 and 5 stars
  void Init(const RuneData& rune, bool selected, const Pieces& held);
  void OnClickRune() { object().CallAbove("SelectRune", m_strRuneId); }
  void OnClickRuneInfo();
  CALLS(RuneInfoPanel, OnClickRune, OnClickRuneInfo)

  std::string m_strRuneId;
  FIELD(Texture, m_objRuneTex);
  FIELD(Label, m_LabelRuneName, m_LabelContent, m_labChipNum);
  FIELD(Sprite, m_sprChip, m_spritePiece);
  MARK(m_objSelectIcon);
};

// Spends the fragments that meditation has brought. The server alone judges whether there are enough.
class RuneExchangeTab : public ExchangePage {
 public:
  void Init() override;
  Task<> RequestPieces();

  void SelectRune(const std::string& id);  // a second time: none
  Task<> OnClickExchange();
  void OnClickTip() { ShowSuccess(false); }
  CALLS(RuneExchangeTab, SelectRune, OnClickExchange, OnClickTip)

  FIELD(ListCycle, m_list);
  FIELDS(Label, m_labChips);  // as in Pieces
  FIELD(Button, m_btnExchange);
  MARK(m_objSuccessTip);

 private:
  void ShowSuccess(bool show);

  std::vector<RuneData> m_objRunes;
  std::string m_strSelect;
  RuneInfoPanel::Pieces pieces_{INT64_MAX, INT64_MAX, INT64_MAX};  // not known yet
};
