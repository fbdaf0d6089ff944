/*
 * Fills a ranking row from an entry whose member names the caller supplies. Show also keeps the
 * uid, which clicks on the row and the head send later.
 */
#include "ui/kit/rows/RankRow.h"

#include "ui/kit/Seams.h"
#include "ui/kit/common/Common.h"
#include "ui/kit/common/ImgLoader.h"

void RankRow::Show(const Json& entry, const RankKeys& keys) {
  uid_ = entry[keys.uid].text();
  for (auto [label, key] : {std::pair{m_labelRank.get(), keys.rank},
                            {m_labelName.get(), keys.name},
                            {m_labelLevel.get(), keys.level},
                            {m_labelRate.get(), keys.score}}) {
    // Labels are optional, so a layout may leave out what it does not show.
    if (!label) continue;
    label->marks = false;
    label->text = entry[key].text();
  }
  m_objLevel = entry.has(keys.level);
  if (m_sprLeftBG) m_sprLeftBG->sprite = Badge(entry[keys.rank].text());
  ImgLoader::Show(m_objHeaderTex,
                  Common::GetCardHeadPath(entry[keys.avatar].text("0"), entry[keys.sex].text("0")));
}

std::string RankRow::Badge(std::string_view rank) {
  // Place 2 gives icon_rank_2; place 17, like all others below the third, gives icon_rank_4.
  return fmt::format("icon_rank_{}", rank == "1" || rank == "2" || rank == "3" ? rank : "4");
}

void RankRow::OnClickAvatar() {
  seams::ShowPlayer(uid_, canFight);
}
