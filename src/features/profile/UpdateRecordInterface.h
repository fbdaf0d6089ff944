#pragma once

#include <string>

#include "platform/values/Json.h"
#include "platform/widgets/Widgets.h"
#include "ui/framework/UIWindow.h"

// What has changed with each version of the game: a list of titles, and the text of the chosen one.
class UpdateRecordInterface : public UIWindow {
 public:
  static constexpr std::string_view kPath = "GUI/Menu_Set/UpdateRecord";

  void OnLoad(Navigation& navigation) override;
  void OnEscape() override { OnClickBack(); }
  void ShowContent(const std::string& text, const std::string& title);
  void OnClickBack();  // to the list, then out
  CALLS(UpdateRecordInterface, OnClickBack)

  FIELD(Template, m_objRecordPrefab);
  FIELD(Grid, m_objListGrids);
  FIELD(Object, m_objUpdateList, m_objDetailObj);
  FIELD(Label, m_objTitle, m_objDetailContent);
  FIELD(ScrollPanel, m_scroll);

 private:
  Task<> Fill();
};

class UpdateRecordRow : public Component {
 public:
  void Init(const Json& record);
  void OnClickRecord();
  CALLS(UpdateRecordRow, OnClickRecord)

  FIELD(Label, m_objRecordName);

 private:
  std::string m_strContent;
};
