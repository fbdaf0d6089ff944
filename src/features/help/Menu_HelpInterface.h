#pragma once

#include "platform/values/Json.h"
#include "platform/widgets/Widgets.h"
#include "ui/framework/UIWindow.h"

// The title of one help page.
class HelpRecord : public Component {
 public:
  void Init(const Json& entry);
  void Select(bool selected);
  void OnClickRecord();
  CALLS(HelpRecord, OnClickRecord)

  std::string Content;
  FIELD(Label, m_objRecordName);
  FIELD(Widget, m_objHighlight);
  FIELD(Object, m_objButton);
};

// The help pages of the player's language: their titles, and the text of the chosen one.
class Menu_HelpInterface : public UIWindow {
 public:
  static constexpr std::string_view kPath = "GUI/Menu_Help/Menu_Help";

  void OnLoad(Navigation& navigation) override;
  void Frame() override;
  void ShowContent(HelpRecord& row);
  void ResetContentPos();
  CALLS(Menu_HelpInterface)

  FIELD(Template, m_objRecordPrefab);
  FIELD(Grid, m_objListGrids);
  FIELD(Label, m_objDetailContent, m_objTitle);
  FIELD(Widget, m_objContentBackground);

 private:
  Task<> Fill();
  void TurnPage();
  Tween FadeText(float alpha);

  Ref<HelpRecord> m_selRecord;
  float m_nWidthRecord = 0;
};
