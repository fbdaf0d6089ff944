#pragma once

#include <vector>

#include "platform/scene/Component.h"

// Dots that come one by one and vanish together, over and over, while something goes on:
//
//   <grid field="m_pobjDots" class="RollingDots" cell="16 0"><label text="."/><label text="."/>…</grid>
class RollingDots : public Component {
 public:
  void StartRoll();
  void StopRoll();  // and hides them, as they are from the start

  void Created() override;
  void Frame() override;
  CALLS(RollingDots, StartRoll, StopRoll)

  SETTING(double, m_fInterval, 0.5);  // seconds of real time

 private:
  void Hide();
  std::vector<Ref<Object>> m_szChildren;
  std::size_t index = 0;  // of the next one
  double m_fStartTime = 0;
  bool m_bRolling = false;
};
