#pragma once

#include "features/gacha/Goods.h"
#include "platform/widgets/Widgets.h"
#include "ui/kit/rewards/CommonReward.h"
#include "ui/kit/widgets/Mark.h"

// One result of a prayer, with the mark that has it decomposed.
class PrayResultItem : public Component {
 public:
  void Init(const gacha::Goods& goods, Callback<> onSwitch);
  void Select(bool decompose);

  void OnClickIsSelect();
  void OnClickCard();
  CALLS(PrayResultItem, OnClickIsSelect, OnClickCard)

  MARK(m_pobjDecompose, m_pobjKeep);
  MARK(m_texUrBg);  // of the rarest, until they have been presented: their mark cannot be switched
  MARK(tex_new);    // the album has this card
  FIELD(CommonReward, m_icon);
  FIELD(Label, m_labName, decomposeNum);
  FIELDS(Object, m_pobjRarity);  // the commonest have no frame

 private:
  gacha::Goods goods_;
  Callback<> onSwitch_;
};
