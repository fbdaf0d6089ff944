#pragma once

#include "ui/framework/UIWindow.h"
#include "ui/kit/lists/ListCycle.h"
#include "ui/kit/lists/SelectedRow.h"
#include "ui/kit/rewards/CommonReward.h"
#include "ui/kit/rows/RankRow.h"

// The best in the palace, or those around the player.
class PalaceRank : public UIWindow {
 public:
  static constexpr std::string_view kPath = "GUI/EndlessPalace/PalaceRank";
  void OnLoad(Navigation& navigation) override;
  void ItemClicked(const std::string& uid) {
    if (!uid.empty()) selItem.Select(uid);
  }
  void OnClickedTop() { GetRank(0); }
  void OnClickedMyRank() { GetRank(1); }
  void OnClickedRankAward();
  CALLS(PalaceRank, ItemClicked, OnClickedTop, OnClickedMyRank, OnClickedRankAward)
  FIELD(ListCycle, LC);

 private:
  Task<> GetRank(int start);
  SelectedRow<RankRow, std::string> selItem;
};

// What a range of ranks is awarded; "GUI/EndlessPalace/RankAwardItem", 760 by 96.
class PalaceRankAwardItem : public Component {
 public:
  void Init(const Json& entry);  // "range", "type", "value", "num" and "id"
  void OnClickTex();
  CALLS(PalaceRankAwardItem, OnClickTex)
  FIELD(Label, m_labelRankNum, m_strlabelType, m_lblAwardDetailName, m_lblAwardCount);
  FIELD(CommonReward, m_reward);

 private:
  Json m_JsData;
};

// Other modes with such awards derive from it; their layouts use "GUI/EndlessPalace/Parts/RankAwards".
class PalaceRankAwards : public UIWindow {
 public:
  static constexpr std::string_view kPath = "GUI/EndlessPalace/PalaceRankAwards";
  void OnLoad(Navigation& navigation) override;
  CALLS(PalaceRankAwards)
  FIELD(ListCycle, LC);
  FIELD(Label, mLabRank);

 private:
  virtual std::string operation() const { return "palace.php?do=RankAward"; }
  Task<> Fill();
};
