#pragma once

#include "features/album/ItemPage.h"

// The page of relics, with a tab for each round.
class Menu_Halidom : public ItemPage {
 public:
  void InitPanelData();
  CALLS(Menu_Halidom)

 private:
  std::string TabName(int round) const override;
};
