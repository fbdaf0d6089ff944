/*
 * Fetches the ranking by honour and lists, in a second window, what the boss pays. BossWarRanks
 * only stores the honour and the record that Init receives, and OnAwards hands them on. The
 * player's own rank comes with each good answer and serves the next OnMyRanks.
 */
#include "features/bosswar/BossWarRanks.h"

#include "ui/framework/AskToOpen.h"
#include "ui/kit/common/Common.h"
#include "ui/kit/lists/FillGrid.h"
#include "ui/kit/navigation/OpenWindow.h"
#include "ui/kit/rows/RankRow.h"

void BossWarRanks::OnLoad(Navigation& navigation) {
  navigation.startLoading = navigation.transparent = true;
  OnTopRanks();
}

void BossWarRanks::Init(std::int64_t honor, Json boss) {
  m_n32MyHonor = honor;
  boss_ = std::move(boss);
}

Task<> BossWarRanks::NetSGetRanks(std::int64_t startRank) {
  constexpr int kAmount = 10;
  // A start of 37 asks for ten players from place 37 on, so the player's own page begins with his
  // rank, not with a round number.
  const auto answer =
      co_await AskToShow(this, "boss.php?do=GetRanks", {{"StartRank", startRank}, {"Amount", kAmount}});
  if (!answer) co_return;
  FillGrid(m_Rankparent, m_objRankingElement, answer["RankUsers"],
           [](RankRow& row, const Json& user) { row.Show(user, {.score = "Honor"}); });
  m_Rankparent->object().GetAbove<ScrollPanel>()->ResetPosition();
  m_n32MyRanking = answer["Rank"].integer();
}

void BossWarRanks::OnAwards() {
  OpenWindow(&BossHonorAwards::Init, m_n32MyHonor, boss_);
}

void HonorAwardElement::Show(const bosswar::AwardLine& line) {
  // Indexed by the value of RankType, so the titles must keep the order of that enum.
  constexpr std::string_view kTitles[] = {"HD_moshenzhanpaimingjiangli", "HD_jibaimoshenjiangli",
                                          "HD_moshengongxunjiangli"};
  m_strLabRankType->text = Common::FillByKey(kTitles[static_cast<int>(line.type)]);
  m_labelRankNum->text = line.range;
  m_award->Show(line.award, {.count = "AwardAmount", .countText = "x {}", .anyCard = true});
}

void BossHonorAwards::OnLoad(Navigation& navigation) {
  // Nothing is requested here: the rows come from the record that Init is given.
  navigation.startLoading = false;
  navigation.transparent = true;
}

void BossHonorAwards::Init(std::int64_t honor, const Json& boss) {
  m_labelMyHonor->text = honor;
  FillGrid(m_Rankparent, m_objHonorAwardElement, bosswar::AwardLines(boss, Common::FillByKey("moreValue")),
           &HonorAwardElement::Show);
}
