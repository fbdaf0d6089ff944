#pragma once

#include "platform/values/Json.h"
#include "ui/framework/UIWindow.h"
#include "ui/kit/text/StringIDLabel.h"

// One tile: in colour when the player has it.
class MagicCard : public Component {
 public:
  void SetMagicCard(int index, bool owned);
  void OnClick() { object().CallAbove("OnSetTipText", m_n32Index, Object::Receiver::Needed); }
  CALLS(MagicCard, OnClick)

  FIELD(Texture, m_Tex);

 private:
  int m_n32Index = 0;
};

// The fragments of the magic card, and where each of them is to be had.
class MagicCardFragment : public UIWindow {
 public:
  static constexpr std::string_view kPath = "GUI/Store/MagicCardFragment";

  void OnLoad(Navigation& navigation) override;
  void OnSetTipText(int index);
  CALLS(MagicCardFragment, OnSetTipText)

  FIELDS(MagicCard, m_MagicCards);
  FIELD(StringIDLabel, m_tipText);

 private:
  Task<> Fill();
  void ShowTiles();
  Json MagicCardData(int index) const { return m_MagicDatas[std::to_string(index + 1)]; }

  Json m_MagicDatas;
};
