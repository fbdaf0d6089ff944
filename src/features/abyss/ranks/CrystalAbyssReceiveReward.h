#pragma once

#include "features/abyss/AbyssWindow.h"

// How a season of the abyss or of the xeno front has ended, and its awards. Receiving them settles it.
class CrystalAbyssReceiveReward : public AbyssWindow {
 public:
  static constexpr std::string_view kPath = "GUI/CrystalAbyss/CrystalAbyssReceiveReward";
  struct XenoFrontSettle {
    struct Standing {
      int score = 0, rank = 0;
      abyss::AbyssSettleAwardsData awards;
    };
    int ID = 0;
    Standing defence, attack, total;
  };

  void OnLoad(Navigation& navigation) override { OpenOver(navigation); }
  // When `settled` is called, UserAbyssData has the new season, or none.
  void Init(const abyss::AbyssSettleData& settle, Callback<> settled);
  void Init(const XenoFrontSettle& settle, std::function<Service::Answer()> settlement);
  Task<> OnClickReceive();
  CALLS(CrystalAbyssReceiveReward, OnClickReceive)

  FIELD(Template, m_awardPrefab);
  FIELD(Grid, m_awardGrid);
  FIELD(Label, m_tips);

 private:
  void AddAwards(const abyss::AbyssSettleAwardsData& range);
  Callback<> m_funCall;
  std::function<Service::Answer()> settleXenoFront_;
};
