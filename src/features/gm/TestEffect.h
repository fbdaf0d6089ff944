#pragma once

#include "platform/widgets/DebugPanel.h"

// One button that shows an effect in the middle of the screen, for whoever designs it to put into a scene:
//
//   <object class="TestEffect" m_strEffectName="fx_ui_unclock"/>
class TestEffect : public DebugPanel {
 public:
  SETTING(std::string, m_strEffectName, {});
  CALLS(TestEffect)

 private:
  void Controls() override;
};
