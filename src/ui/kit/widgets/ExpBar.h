#pragma once

#include <span>

#include "ui/kit/widgets/SlicedProgressBar.h"

// How far a card or rune has come within its level: a bar that says "35/120". Layouts take in
// "GUI/Common/ExpBar", which is 300 units long.
//
//   m_expBar->Show(base.ExpArray(), card.Level(), card.Exp(), CardData::MaxLevel);
class ExpBar : public Component {
 public:
  // `begins` has the experience at which each level begins. From the cap on, and where that table ends, the
  // bar is full and says "max".
  void Show(std::span<const int> begins, int level, std::int64_t exp, int cap);
  void ShowMax();
  void Clear();
  CALLS(ExpBar)

  FIELD(SlicedProgressBar, m_bar);
  FIELD(Label, m_labExp);
};
