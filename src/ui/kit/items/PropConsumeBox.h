#pragma once

#include <functional>

#include "ui/framework/UIMessageBox.h"

// Asks before an item or money is spent, in front of the box that this is done in.
//
//   if (!co_await PropConsumeBox::Ask(question, {.prop = "3", .yes = Common::FillByKey("Use")})) co_return;
class PropConsumeBox : public UIMessageBox {
 public:
  static constexpr std::string_view kPath = "GUI/CommonWindows/PropInfoBox/PropConsumeBoxPrefab";

  struct Look {
    std::string prop = {};          // whose picture is shown, if any
    std::string no = {}, yes = {};  // the buttons, else "Cancel" and "OK"
    bool hasAnimation = false;      // which may be skipped
    std::string layout{kPath};
    std::function<void(PropConsumeBox&)> arrange = {};  // what stands elsewhere than in the layout
  };
  // Whether the player agrees.
  static Task<bool> Ask(std::string question, Look look);
  static Task<bool> Ask(std::string question) { return Ask(std::move(question), Look()); }

  // Whether animations are to be skipped, which each player decides once and for all.
  static bool SkipsAnimation();

  void OnClickLeft() { Cancel(); }
  void OnClickRight() { Confirm(); }
  void OnClickChick();
  CALLS(PropConsumeBox, OnClickLeft, OnClickRight, OnClickChick)

  FIELD(Label, m_labContent, m_btnLeft, m_btnRight);
  FIELD(Texture, m_texPropIcon);
  OPTIONAL_FIELD(Texture, m_texCashIcon);
  FIELD(Object, m_checkBtn, m_confirm);  // the box to tick, and the tick
};
