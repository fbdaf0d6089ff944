#pragma once

#include <cstddef>
#include <string>
#include <vector>

#include "net/GameServer.h"
#include "ui/framework/UIWindow.h"
#include "ui/kit/lists/ListCycle.h"
#include "ui/kit/rewards/NamedAward.h"

// Awards that have come from logins, events and the like while the player did other things. One button
// collects them all; what they have brought is shown in boxes, one after another, and then the window closes.
class AwardInterface : public UIWindow {
 public:
  void OnLoad(Navigation& navigation) override;
  void OnEscape() override;
  Task<> OnClickReceive();
  Task<> OnBoxSure();
  void LoadAnew() { RequestAwards(); }
  CALLS(AwardInterface, OnClickReceive, OnBoxSure, LoadAnew)

  FIELD(ListCycle, m_Cycle);
  FIELD(Label, m_labelCount);
  FIELD(Object, m_objBoxView);
  FIELD(Label, m_labTitle);
  FIELD(ScrollPanel, m_scroll);
  FIELD(Grid, m_gridItem);
  FIELD(Template, m_prefabItem);

 private:
  // What one source has given.
  struct BoxData {
    std::string title;
    std::vector<Json> awards;
  };
  Task<> RequestAwards();
  static std::vector<BoxData> BoxesOf(const GameServer::Response& answer);
  void ShowBox();

  Json awardDic;  // the rows
  std::vector<BoxData> ListBox;
  std::size_t Box_idx = 0;  // the next one to be shown
};

// An award of the list, and where it comes from.
class AwardPrefab : public Component {
 public:
  void Init(const Json& row);
  CALLS(AwardPrefab)
  FIELD(CommonReward, m_reward);
  FIELD(Label, m_LabelName, m_LabelValue);
};

// An award in a box.
class BoxItem : public AwardCell {
 public:
  void Init(const Json& award);
  void OnClickItem();
  CALLS(BoxItem, OnClickItem)
  FIELD(Object, m_objTime);
  FIELD(Label, m_time);  // until when an item can be used

 private:
  Json item;  // as the game's table has it; none for other awards
};
