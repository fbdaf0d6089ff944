#pragma once

#include "ui/kit/rewards/CommonReward.h"

// One of the awards that a player may get.
struct RewardEntry {
  Json AwardData;
  int ConsumeIndex = 0;  // its place in the server's list, by which it is asked for
  bool IsFixed = true;   // otherwise luck decides

  static std::vector<RewardEntry> Join(const Json& fixed, const Json& random);
};

// Such an award in a list, with a mark for a certain or a lucky one. A click tells all about it. When it can
// be chosen, a button calls "OnToggleRewardItem" of the window around with the award's number, and the window
// decides what is selected.
class PropGiftBagBoxRewards : public Component {
 public:
  void Init(const RewardEntry& entry, int number, bool canBeChosen);
  void ShowSelected(bool selected);
  void OnClickSecectRewards() { object().CallAbove("OnToggleRewardItem", selectNum); }
  void OnClickCard();
  CALLS(PropGiftBagBoxRewards, OnClickSecectRewards, OnClickCard)

  FIELD(CommonReward, m_reward);
  FIELD(Object, m_texFiexd, m_texRandom);  // the marks
  FIELD(Object, m_pobjSelectBtn, m_spr_SelectIcon);
  FIELD(Sprite, m_spr_Bg, m_pobjSelectBtnBG);
  FIELD(Label, m_labTitle);  // of the button

 private:
  int selectNum = 0;
  std::string propId_;  // when it is an item
};
