/*
 * Declares the ranking window and the window of awards that it opens. The first asks the server
 * for its rows, while the second builds them from the boss's record, one HonorAwardElement for
 * each AwardLine.
 */
#pragma once

#include "features/bosswar/BossAwards.h"
#include "ui/framework/UIWindow.h"
#include "ui/kit/rewards/NamedAward.h"

// The players by their honour, ten at a time.
class BossWarRanks : public UIWindow {
 public:
  static constexpr std::string_view kPath = "GUI/BossWar/BossWarRanks";
  void OnLoad(Navigation& navigation) override;
  void Init(std::int64_t honor, Json boss);  // both are for the window of awards

  void OnTopRanks() { NetSGetRanks(1); }
  void OnMyRanks() { NetSGetRanks(m_n32MyRanking); }
  void OnAwards();
  CALLS(BossWarRanks, OnTopRanks, OnMyRanks, OnAwards)

  FIELD(Grid, m_Rankparent);
  FIELD(Template, m_objRankingElement);

 private:
  Task<> NetSGetRanks(std::int64_t startRank);

  // The rank starts at 1, so OnMyRanks shows the top until an answer has told the real one.
  std::int64_t m_n32MyRanking = 1, m_n32MyHonor = 0;
  Json boss_;
};

class HonorAwardElement : public Component {
 public:
  void Show(const bosswar::AwardLine& line);
  CALLS(HonorAwardElement)

  FIELD(Label, m_strLabRankType, m_labelRankNum);
  FIELD(AwardCell, m_award);
};

// All that the boss war pays.
class BossHonorAwards : public UIWindow {
 public:
  static constexpr std::string_view kPath = "GUI/BossWar/BossHonorAwards";
  void OnLoad(Navigation& navigation) override;
  // Uses both values at once and keeps neither, unlike BossWarRanks::Init, which stores them for a
  // later click.
  void Init(std::int64_t honor, const Json& boss);
  CALLS(BossHonorAwards)

  FIELD(Grid, m_Rankparent);
  FIELD(Template, m_objHonorAwardElement);
  FIELD(Label, m_labelMyHonor);
};
