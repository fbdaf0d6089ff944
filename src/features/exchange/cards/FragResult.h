#pragma once

#include "ui/framework/UIWindow.h"
#include "ui/kit/rewards/CommonReward.h"

// An award with its value below it. A tap on a card or its chips tells all about the card.
class FragDecoAward : public Component {
 public:
  void Init(const Json& award);
  CALLS(FragDecoAward)

  FIELD(CommonReward, m_reward);
  FIELD(Label, m_LabelName, m_LabelValue);
};

// What a decomposition has yielded in all.
class FragResult : public UIWindow {
 public:
  static constexpr std::string_view kPath = "GUI/StrengthenRoom/FragResult";

  void OnLoad(Navigation&) override {}
  void Init(const Json& info);
  void OnDetail();
  CALLS(FragResult, OnDetail)

  FIELD(Label, m_pobjjyzcNum);
  FIELD(Grid, m_gridItem);
  FIELD(Template, m_cell);

 private:
  Json ucid;  // what each card has yielded, by its id
};

// One card, and the first three things that it has yielded.
class FragDetailItem : public Component {
 public:
  void Init(const Json& yields);
  CALLS(FragDetailItem)

  FIELDS(FragDecoAward, Items);
};

// What a decomposition has yielded, card by card.
class FragDetail : public UIWindow {
 public:
  static constexpr std::string_view kPath = "GUI/StrengthenRoom/FragDetail";

  void OnLoad(Navigation&) override {}
  void Init(const Json& ucid);
  CALLS(FragDetail)

  FIELD(Grid, m_gridItem);
  FIELD(Template, m_row);
};
