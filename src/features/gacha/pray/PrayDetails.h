#pragma once

#include "platform/values/Json.h"
#include "platform/widgets/Widgets.h"
#include "ui/framework/UIMessageBox.h"
#include "ui/kit/widgets/TabPages.h"

// What a pool holds and at what rates, a tab for each rarity.
class PrayDetails : public UIMessageBox {
 public:
  static constexpr std::string_view kPath = "GUI/Pray/PrayDetails";

  Task<> Init(std::int64_t poolType);
  void OnRarityTab(int tab);
  CALLS(PrayDetails, OnRarityTab)

  FIELD(Object, m_upSection);
  FIELD(Grid, m_gridUp);
  FIELD(Template, m_upCard);
  FIELD(Label, m_labDescription, m_labRules, m_labUpRate, m_labGoods, m_labRate);
  FIELD(Texture, m_texRarity);
  FIELD(TabPages, m_tabs);

 private:
  Json details_;
};
