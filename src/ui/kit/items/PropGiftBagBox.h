#pragma once

#include "net/Form.h"
#include "platform/scene/Task.h"
#include "ui/framework/UIWindow.h"
#include "ui/kit/items/PropGiftBagBoxRewards.h"
#include "ui/kit/lists/SelectedRow.h"
#include "ui/kit/lists/UIGridCenterSort.h"

// What is in a gift bag, or what a stage awards. The player's own bags can be opened here.
//
//   PropGiftBagBox::Create()->Init(item, PropGiftBagBox::kOpen, {this, &Warehouse::OnUsed});
class PropGiftBagBox : public UIWindow {
 public:
  enum OpenType { kOpen = 1, kPreview = 2 };
  using Refresh = Callback<int, bool>;  // told 1 after an opening, and whether no bag is left

  static PropGiftBagBox* Create();  // null when it is open already
  static void Preview(const Json& item);
  void Init(const Json& item, OpenType type, Refresh refresh = {});  // "Name" and "PropId"
  void Init_stageUi(int level, std::string_view stageid, bool nightmare, bool isSeason,
                    std::string_view DLCType);

  void OnLoad(Navigation& navigation) override;
  void OnToggleRewardItem(int index);
  void OnClickReceiveRewards();
  void OnClickReceiveRewardsForTen();
  CALLS(PropGiftBagBox, OnToggleRewardItem, OnClickReceiveRewards, OnClickReceiveRewardsForTen)

  FIELD(Label, m_labTitle, m_labTips);
  FIELD(Label, m_custom_count);
  FIELD(Template, m_pobjRewardsItem);
  FIELD(UIGridCenterSortV2, m_grid);
  FIELDS(Button, m_pobjBtnType);  // to open one, to close, to open up to ten

 private:
  Task<> ShowBag();
  Task<> ShowStage(std::string operation, Form form);
  void ShowRewards(const Json& fixed, const Json& random);
  void ShowButtons();
  bool needsChoice() const { return type != "3"; }
  std::int64_t Held() const;
  Task<> OpenBags(Form form, std::int64_t count);

  std::string propID, type;
  OpenType openType = kPreview;
  Refresh refresh;
  SelectedRow<PropGiftBagBoxRewards> selected_;  // by its number, which only certain awards have
};
