/*
 * Fills the rows of the rank lists and of the award list. ShowRankItem and ShowXenoFrontRank turn
 * two different records into the same row and share ShowRank and ShowPlayer for the parts they
 * have in common.
 */
#include "features/abyss/ranks/RankRows.h"

#include "data/player/UserData.h"
#include "data/player/UserInfo.h"
#include "features/abyss/AbyssWindow.h"
#include "ui/kit/common/Common.h"
#include "ui/kit/common/ImgLoader.h"
#include "ui/kit/lists/FillGrid.h"
#include "ui/kit/rewards/CommonReward.h"

namespace abyss {

void RankItem::ShowRank(int rank, bool isSelf) {
  // Ranks 1 to 3 pick the marks 0 to 2, and all from 4 on pick mark 3: rank 7 gives min(7, 4) - 1
  // = 3. Without a rank the index is -1, which matches no mark. The own row leaves its marks as
  // they are.
  if (!isSelf) ShowOnly(m_rank_type, rank < 1 ? -1 : std::min(rank, 4) - 1);
  m_rank_label->text = rank > 0 ? std::to_string(rank) : Common::FillByKey("CrystalAbyss_NoRnak");
}

// Each empty value is replaced on its own by the one from the player's profile, so a record with a
// name but no avatar keeps its name.
void RankItem::ShowPlayer(const std::string& name, const std::string& avatar, const std::string& sex) {
  const UserInfo& me = *UserData::Info();
  m_name->text = name.empty() ? me.NickName() : name;
  ImgLoader::Show(&*m_head_icon, Common::GetCardHeadPath(avatar.empty() ? me.Avatar() : avatar,
                                                         sex.empty() ? std::to_string(me.Sex()) : sex));
}

void RankItem::ShowRankItem(const RankData& data, bool isSelf) {
  ShowRank(data.rank(), isSelf);
  ShowPlayer(data.nickname(), data.avatar(), data.sex());
  m_title->text = data.glory();
  // Level 12 with number 3 and limit 8 gives "12 (3/8)".
  m_deep->text =
      data.level() > 0
          ? Common::FillByKey("CrystalAbyss_Depth",
                              {fmt::format("{} ({}/{})", data.level(), data.number(), data.limit())})
          : Common::FillByKey("CrystalAbyss_no_record");
  std::string server = data ? data.serve_name() : "-";
  if (data.serve_rank() >= 1)
    server += " (" + Common::FillByKey("CrystalAbyss_ServerRank", {std::to_string(data.serve_rank())}) + ")";
  m_server->text = server;
}

void RankItem::ShowXenoFrontRank(const std::optional<XenoFrontRank>& data, int type, bool isSelf) {
  // No data counts as an empty record: the rank text says there is none, the score stays blank,
  // and ShowPlayer falls back to the profile.
  const XenoFrontRank it = data.value_or(XenoFrontRank());
  const int score = type == 0 ? it.Score : type == 1 ? it.Atkscore : it.Defscore;
  ShowRank(type == 0 ? it.Rank : type == 1 ? it.RankAtk : it.RankDef, isSelf);
  ShowPlayer(it.Nickname, it.Avatar, it.Sex);
  m_title->text = it.Glory;
  m_server->text = it.ServeName;
  m_deep->text = score > 0 ? std::to_string(score) : "";
}

}  // namespace abyss

void RankingAwardItem::SetRankAwardData(const abyss::AbyssRankAwardData& range, int myRank) {
  // Both ends belong to the range: ranks 4 to 10 include 4 and 10. A missing rank of 0 matches no
  // range that starts at 1.
  const bool mine = range.rank_start() <= myRank && myRank <= range.rank_end();
  m_MyRankRange_BG->Show(mine);
  m_CommonRangeAward_BG->Show(!mine);
  m_Range->text = fmt::format("{}~{}", range.rank_start(), range.rank_end());
  FillGrid(m_Grid, m_prefab, range.awards(),
           [](CommonReward& cell, const abyss::AbyssCommonAwardData& award) {
             cell.SetData(award.OriginalData());
           });
}
