#pragma once

#include "platform/values/Json.h"
#include "ui/framework/UIWindow.h"
#include "ui/kit/widgets/Mark.h"

// What passing the map on one day would bring; a panel over the funding.
class RewardDetails : public Component {
 public:
  void Init(const Json& tier, int day);
  void CloseSelf();
  CALLS(RewardDetails, CloseSelf)
  FIELD(Texture, m_texDay);
  FIELD(Label, m_labDay);
  FIELD(Grid, m_gridAwards);
  FIELD(Template, m_cell);
};

class MilitaryFundingDay : public Component {
 public:
  void Init(int day, std::int64_t today, const Json& tier);
  void OnClickRewardDetails();
  CALLS(MilitaryFundingDay, OnClickRewardDetails)
  FIELD(Sprite, m_sprChest);
  FIELD(Label, m_labDay);
  MARK(m_available, m_received);

 private:
  Json tier_;
  int day_ = 0;
};

// The map's awards day by day. Each day belongs to a tier; nothing is claimed here.
class MilitaryFunding : public UIWindow {
 public:
  static constexpr std::string_view kPath = "GUI/EvilWave/MilitaryFunding";
  static Json TierOf(const Json& tiers,
                     std::int64_t day);  // the first that reaches it; absent when none does

  void OnLoad(Navigation& navigation) override;
  CALLS(MilitaryFunding)

  FIELD(Grid, m_gridDays, m_gridAwards);
  FIELD(Template, m_day, m_cell);
  FIELD(Sprite, m_sprChest);
  FIELD(RewardDetails, m_details);

 private:
  Task<> Fill();
};
