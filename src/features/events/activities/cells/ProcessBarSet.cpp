/*
 * Draws progress towards a goal by resizing a straight bar and switching its cap on or off, with
 * one marker a day for goals counted in days.
 */
#include "features/events/activities/cells/ProcessBarSet.h"

#include <algorithm>

#include "ui/kit/common/Common.h"
#include "ui/kit/common/Ratio.h"

static constexpr std::int64_t kMostDays = 62;  // more markers would hide the bar

void ProcessBarSet::Created() {
  // Taken before ReflashBar changes the width; measured later, the full length would be lost.
  m_startForceLength = foreGround->size().x;
  m_startForceCricleLength = foreGroundCricle->size().x;
}

void ProcessBarSet::ReflashBar(std::int64_t now, std::int64_t total) {
  const float ratio = Ratio(now, total);
  // With a scale of 0.9, 45 of 100 gives 0.45 / 0.9, half the full length.
  foreGround->SetSize({std::min(ratio / *m_scale, 1.f) * m_startForceLength, foreGround->size().y});
  foreGround->Show(ratio > 0);
  // At 0.9 the cap lights from a ratio of about 0.995: 996 of 1000 does, 99 of 100 does not.
  foreGroundCricle->fill = (ratio - *m_scale) / (1 - *m_scale) >= 0.95f ? 1.f : 0.f;
  m_nowHave->text = std::to_string(now);
  m_Totalneed->text = std::to_string(total) + (isDiamon ? " (" + Common::FillByKey("晶钻") + ")" : "");
}

void ProcessBarSet::ReflashBarContinuity(std::int64_t days, std::int64_t total) {
  for (Object* marker : m_checks->children()) marker->DestroyNow();
  // The last day gets no marker: a goal of 7 has six.
  for (std::int64_t day = 1; day < total && total <= kMostDays; ++day) {
    Object& marker = check->Create(m_checks);
    const float share = Ratio(day, total);
    marker.SetPosition({(m_startForceLength + m_startForceCricleLength) * share, 0});
    marker.children()[0]->Show(day <= days);
    marker.children()[1]->Show(day > days);
  }
  m_text->Hide();
  ReflashBar(days, total);
}
