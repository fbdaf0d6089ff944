#pragma once

#include "features/abyss/service/AbyssRecords.h"
#include "platform/widgets/Widgets.h"

// The rows of ranks and their awards, in the abyss and at the xeno front. Their looks lie in
// "GUI/CrystalAbyss/Parts/".
namespace abyss {

// A player of the xeno front.
struct XenoFrontRank {
  std::string Nickname, Avatar, Sex, Glory, ServeName;
  int Score = 0, Atkscore = 0, Defscore = 0, Rank = 0, RankAtk = 0, RankDef = 0;
};

// "RankItem", 1000 by 72. What the own row lacks is taken from the player's profile.
class RankItem : public Component {
 public:
  void ShowRankItem(const RankData& data, bool isSelf);
  // Type 0 is the whole rank, 1 that of attacks, 2 that of defences.
  void ShowXenoFrontRank(const std::optional<XenoFrontRank>& data, int type, bool isSelf);
  CALLS(RankItem)

  FIELD(Label, m_rank_label, m_name, m_title, m_deep, m_server);
  FIELD(Texture, m_head_icon);
  FIELDS(Object, m_rank_type);  // three medals, and the mark of all others

 private:
  void ShowRank(int rank, bool isSelf);
  void ShowPlayer(const std::string& name, const std::string& avatar, const std::string& sex);
};

}  // namespace abyss

// "RankingAwardItem", 760 by 96.
class RankingAwardItem : public Component {
 public:
  void SetRankAwardData(const abyss::AbyssRankAwardData& range, int myRank);
  CALLS(RankingAwardItem)

  FIELD(Object, m_MyRankRange_BG, m_CommonRangeAward_BG);
  FIELD(Label, m_Range);
  FIELD(Grid, m_Grid);
  FIELD(Template, m_prefab);
};
