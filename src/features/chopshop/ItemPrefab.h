#pragma once

#include "platform/values/Json.h"
#include "platform/widgets/Widgets.h"

// So many points, and what they bring. "GUI/ChopShop/ItemInfoPrefab" is its layout, 560 by 56.
class ItemPrefab : public Component {
 public:
  void Init(const Json& target);
  void InitJourney(const Json& target);
  CALLS(ItemPrefab)

  FIELD(Label, m_strlabelName, m_strlabelPoint, m_strlabelStatus, m_strLabelPrefix);
  FIELD(Object, m_uiSprite, m_UILabelUnAchievement);

 private:
  void ShowState(std::string_view text, bool received);
  void ShowReward(const Json& reward, bool journey);
  void ShowCard(const Json& id, const Json* chips);
};
