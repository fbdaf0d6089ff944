#pragma once

#include "features/arena/DuelWindow.h"

// A player of the ranked season, with his title, his points and the cards that defend him.
class RankBattleSeasionTarget : public CompetitorRow {
 public:
  void Init(const Json& entry) override;
  CALLS(RankBattleSeasionTarget)

  FIELD(Label, m_labelTitle, m_labelHonour);
  FIELDS(Texture, m_CardGroup);
  MARK(m_objHonour);  // its list shows it during the honour phase
};
