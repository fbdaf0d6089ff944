#pragma once

#include "platform/values/Json.h"
#include "platform/widgets/Widgets.h"
#include "ui/framework/UIMessageBox.h"

// What the player's prayers have brought, page by page.
class PrayHistory : public UIMessageBox {
 public:
  static constexpr std::string_view kPath = "GUI/Pray/PrayHistory";

  Task<> Init();
  void OnClickNextPage() { IndexPage(page_ + 1); }
  void OnClickPrevious() { IndexPage(page_ - 1); }
  CALLS(PrayHistory, OnClickNextPage, OnClickPrevious)

  FIELD(Grid, m_grid);
  FIELD(Template, itemPrefeb);
  FIELD(Label, m_labPage);
  FIELD(Object, m_empty);
  FIELD(Button, m_btnPrevious, m_btnNext);

 private:
  void IndexPage(int page);

  Json historyData_;
  int page_ = 0;
};

class HistoryItem : public Component {
 public:
  static std::string Describe(const Json& record);  // name and count, in the colour of its rarity
  void Init(const Json& record, int position);
  CALLS(HistoryItem)

  FIELD(Label, m_labType, m_labName, m_labTime, m_labPool);
  FIELD(Sprite, m_sprBg);
};
