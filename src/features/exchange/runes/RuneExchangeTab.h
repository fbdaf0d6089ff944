#pragma once

#include "data/static/RuneData.h"
#include "features/exchange/ExchangePage.h"
#include "ui/kit/lists/ListCycle.h"
#include "ui/kit/widgets/Mark.h"

// A rune for fragments, or a better fragment for lesser ones.
class RuneInfoPanel : public Component {
 public:
  void Init(const RuneData& rune, bool selected);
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
  FIELD(Label, m_labChip1, m_labChip2, m_labChip3);
  FIELD(Button, m_btnExchange);
  MARK(m_objSuccessTip);

 private:
  void ShowSuccess(bool show);

  std::vector<RuneData> m_objRunes;
  std::string m_strSelect;
};
