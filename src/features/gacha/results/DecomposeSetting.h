#pragma once

#include "features/gacha/results/Decomposition.h"
#include "platform/widgets/Widgets.h"
#include "ui/framework/UIMessageBox.h"

// The player chooses what prayers decompose by default. Saving it is for who has opened the box.
class DecomposeSetting : public UIMessageBox {
 public:
  static constexpr std::string_view kPath = "GUI/Pray/DecomposeSetting";

  void Init(const Json& defaults, Callback<gacha::Selection> onApply);
  void OnClickSelAll(bool all);
  void OnClickApple();
  CALLS(DecomposeSetting, OnClickSelAll, OnClickApple)

  FIELD(CheckBox, m_all);
  FIELDS(CheckBox, m_options);  // in the order of a selection

 private:
  bool AllSelected() const;

  Callback<gacha::Selection> onApply_;
};
