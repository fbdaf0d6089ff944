#pragma once

#include <string>

#include "platform/widgets/Widgets.h"

// A tab of the settings, with the panel that it shows.
class Menu_buttons : public Component {
 public:
  SETTING(bool, SelectedThis, false);
  SETTING(std::string, content, {});  // the layout of a panel that is made when it is first shown
  FIELD(Object, m_objBackground);     // of the chosen tab
  FIELD(Label, m_texText);
  FIELD(Object, m_pobjPanel);

  bool CanShow();  // false: its content is not built yet, and the player has been told
  void Started() override { ChangeState(); }
  void SettingChanged() override { ChangeState(); }
  CALLS(Menu_buttons)

 private:
  void ChangeState();
};
