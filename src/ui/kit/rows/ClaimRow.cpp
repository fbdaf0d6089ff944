/*
 * Shows how far a goal has come and sends its claim. ShowState keeps the state and key that later
 * clicks use, so it has to follow whenever either changes.
 */
#include "ui/kit/rows/ClaimRow.h"

#include <algorithm>

#include "ui/kit/lists/FillGrid.h"

void ClaimRow::ShowState(State state, Arg key) {
  state_ = state;
  key_ = std::move(key);
  // The way to the goal needs both a receiver and its part in the layout; otherwise the plain
  // waiting mark shows.
  const bool leads = !go.operation.empty() && m_objGo.part();
  m_objWaiting = state == State::Waiting && !leads;
  m_objGo = state == State::Waiting && leads;
  m_objReady = state == State::Ready;
  m_objClaimed = state == State::Claimed;
}

void ClaimRow::ShowProgress(std::int64_t have, std::int64_t need) {
  m_objProgress = need > 0;
  if (need <= 0) return;
  // 7 of 5 shows as 5/5 with a full bar. The return above keeps zero out of the division.
  have = std::clamp<std::int64_t>(have, 0, need);
  if (m_labProgress) m_labProgress->text = fmt::format("{}/{}", have, need);
  if (m_barProgress) m_barProgress->value = static_cast<float>(have) / static_cast<float>(need);
}

void ClaimRow::ShowAwards(const Json& awards, const AwardForm& form) {
  std::vector<Json> shown;
  for (const Json& award : awards) {
    if (NamedAward(award, form).known()) shown.push_back(award);
  }
  FillGrid(m_gridAwards, m_awardCell, shown,
           [&](AwardCell& cell, const Json& award) { cell.Show(award, form); });
}

void ClaimRow::OnClickClaim() {
  if (state_ == State::Ready) claim.Send(key_);
}
