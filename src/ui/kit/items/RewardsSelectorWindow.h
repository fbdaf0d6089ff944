#pragma once

#include <optional>
#include <set>

#include "ui/framework/UIWindow.h"
#include "ui/kit/items/PropGiftBagBoxRewards.h"
#include "ui/kit/lists/UIVirtualScrollView.h"

// Lets the player pick some of many rewards, and hands them over. Whoever has opened it claims them, and
// closes it.
//
//   RewardsSelectorWindow::Create()->Init(stage["Awards"], title, tips, {this, &QuestPhase::OnChosen}, 2);
class RewardsSelectorWindow : public UIWindow {
 public:
  struct SelectedRewardInfo : RewardEntry {
    int Index = 0;  // in this window's list
  };
  using Selection = std::vector<SelectedRewardInfo>;  // in the list's order

  static RewardsSelectorWindow* Create();  // null when it is open already
  void Init(const Json& awards, const std::string& title, const std::string& tips,
            Callback<const Selection&> callback, int max = 1);
  void InitPreview(const std::string& title, const std::string& tips) {
    Init({}, title, tips, {}, defaultMaxSelectCount);
  }

  // Another list; nothing of it is picked.
  void SetRewardData(const Json& fixed, const Json& random = {});
  void ClearRewardData() { SetRewardData({}); }
  void SetMaxSelectCount(int max);  // what is picked beyond it no longer is
  Selection GetSelectedRewards() const;
  std::optional<SelectedRewardInfo> GetPrimarySelectedReward() const;

  void OnLoad(Navigation& navigation) override;
  void OnToggleRewardItem(int index);
  void OnClickReceiveRewards();
  CALLS(RewardsSelectorWindow, OnToggleRewardItem, OnClickReceiveRewards)

  SETTING(int, defaultMaxSelectCount, 1);
  FIELD(Label, m_labTitle, m_labTips, text_count);
  FIELD(Button, btn_receiveRewards);
  FIELD(UIVirtualScrollView, scrollview_rewards);

 private:
  void ShowSelection();

  std::vector<RewardEntry> rewardEntries;
  std::set<int> selectedEntryIndices;
  Callback<const Selection&> confirmCallback;
  int maxSelectCount = 1;
};
