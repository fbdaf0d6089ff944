#pragma once

#include "features/events/activities/cells/AwardCells.h"
#include "features/events/activities/exchanges/ExchangeRules.h"
#include "ui/kit/widgets/Mark.h"

// A material: how many of it the player has, of how many. A card that is missing may be bought from the
// legion.
class CardMaterialItem : public AwardFace {
 public:
  void Init(const events::Material& material);
  void Offer(bool chosen, Callback<> onChoose);  // as one of several, of which the player gives one
  void OnHuanChengTaClicked();
  Task<> OnClickExChange();
  CALLS(CardMaterialItem, OnHuanChengTaClicked, OnClickExChange)

  FIELD(Sprite, m_foreGround);
  FIELD(Label, m_nowHave, m_totalNeed);
  MARK(yiXuanZhong, huanChengTa, m_buy);  // it is chosen; the button that chooses it

 private:
  std::string m_n32ID;
  Callback<> onChoose_;
};

// An arrow that bounces to say that a list goes on, until the list's end has been seen.
class MoreArrow : public Component {
 public:
  void showDownTips(bool wanted);
  CALLS(MoreArrow)
  SETTING(Vec3, upPos, {0, 10, 0});
  SETTING(Vec3, downPos, {});
  FIELD(Object, m_arrow);
  OPTIONAL_FIELD(ScrollBar, m_bar);  // without one it never stops

 private:
  void TipsDown();
};

// What the pages of all exchanges have: dates, the exchanges that are left, and the materials.
class MaterialsPage : public Component {
 public:
  CALLS(MaterialsPage)
  FIELD(Label, m_timeLabel, m_rewardCount);
  FIELD(Grid, m_materilGrid);
  FIELD(Template, m_material);
  FIELD(MoreArrow, m_materialTips);

 protected:
  // Whether this is another event than before, whose lists begin at their start.
  bool ShowHead(const std::string& activityId, const Json& dates, const std::string& timesLeft,
                const std::vector<events::Material>& materials);

 private:
  std::string shown_;
};

// A card for a whole collection of others.
class CardCollectionSet : public MaterialsPage {
 public:
  void Reflash(const events::ExchangeEvent& event, const Json& materials);
  CALLS(CardCollectionSet)
  FIELD(SmallCardAward, m_itemCrad);
  FIELD(Label, m_labName);
  FIELD(Button, m_btnExchange);
};
