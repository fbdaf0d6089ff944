/*
 * Presents the end of a run: the picture for a win or a loss, the figures of the run beside the
 * limits of the season, and after a win the badges, stamped one by one at random places. Enter
 * fills the window and hands the four feats to StampBadges in the order of the icons.
 */
#include "features/abyss/run/CrystalAbyssResult.h"

#include "features/abyss/Rules.h"
#include "platform/motion/Sequence.h"
#include "ui/kit/common/Common.h"

void CrystalAbyssResult::Enter(bool won, const abyss::LayerComplete& summary, bool breakThrough,
                               Callback<> callback) {
  m_objSuccess->Show(won);
  m_objFail->Show(!won);
  m_pfuncCallback = std::move(callback);
  // Without a summary the labels stay as they are and no badge is stamped. The picture and the
  // callback are already set, so the window can still be left as usual.
  if (!summary) return;
  m_up_limit->text =
      Common::FillByKey("CrystalAbyss_ResultUpLimit",
                        {abyss::OutOf(season().abcrystal_week(), season().abcrystal_week_limit())});
  m_battleCount->text = abyss::OutOf(summary.fight_num(), season().nob_limits());
  m_baseCollect->text = std::to_string(summary.base_abcrystal());
  m_additionCollect->text = std::to_string(summary.enhance_abcrystal());
  m_awardCollect->text = std::to_string(summary.extra_abcrystal());
  m_retreatLoss->text = std::to_string(summary.loss_abcrystal());
  m_obtain->text = std::to_string(abyss::CrystalsObtained(summary));
  if (won) StampBadges({summary.energy_restore(), breakThrough, summary.new_record(), summary.new_product()});
}

void CrystalAbyssResult::StampBadges(const std::array<bool, 4>& earned) {
  constexpr double kStamp = 0.2, RandomOffect = 10;
  constexpr std::size_t kNewRecord = 2;
  const auto offset = [] { return static_cast<float>(Random::Real(-RandomOffect, RandomOffect)); };
  // A badge takes its anchor out of this copy, so no two share a place. There must be at least as
  // many anchors as badges earned.
  std::vector<Vec3> free;
  for (const auto& anchor : m_vectorArr) free.push_back(anchor->position());

  Sequence stamps(this);
  double second = 0;
  for (std::size_t i = 0; i < earned.size(); ++i) {
    if (!earned[i]) continue;
    const auto anchor = free.begin() + Random::Whole(0, static_cast<int>(free.size()));
    Object& badge = m_icons[i]->object();
    badge.SetPosition({anchor->x + offset(), anchor->y + offset()});
    free.erase(anchor);
    badge.SetRotation({0, 0, static_cast<float>(Random::Whole(-30, 30))});
    badge.SetScale(3);
    badge.Show();
    m_icons[i]->alpha = 0;
    stamps.At(second, Tween::Alpha(m_icons[i], 1, kStamp));
    stamps.At(i == kNewRecord ? 0 : second, Tween::Scale(badge, 1, kStamp));
    // A badge not earned takes no time: with the first and the last earned, they fade in at 0 and
    // 0.2 seconds.
    second += kStamp;
  }
}
