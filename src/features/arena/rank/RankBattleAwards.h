/*
 * Declares the award window and its rows; the type given to Init also reaches every row, where it
 * chooses the title.
 */
#pragma once

#include "ui/framework/UIWindow.h"
#include "ui/kit/lists/DynamisObj.h"
#include "ui/kit/rewards/NamedAward.h"
#include "ui/kit/text/StringIDLabel.h"
#include "ui/kit/widgets/Mark.h"

// What the places of a ranking earn.
class RankBattleAwards : public UIWindow {
 public:
  static constexpr std::string_view kPath = "GUI/Arena/RankBattle/RankBattleAwards";
  // The values index the row titles, and those of season and honour are sent to the server, so
  // neither their order nor their numbers can change alone.
  enum Type { kArena, kSeason, kHonour };

  void OnLoad(Navigation& navigation) override { navigation.startLoading = navigation.transparent = true; }
  Task<> Init(Type type);
  CALLS(RankBattleAwards)

  FIELD(DynamisObj, m_Cycle);
  FIELD(Label, m_labelRank);
  MARK(m_objRankTitle, m_objHonourTitle);
};

class RankBattleAwardTarget : public Component {
 public:
  void Init(const Json& entry, RankBattleAwards::Type type);
  CALLS(RankBattleAwardTarget)

  FIELD(Label, m_labelRankNum);
  FIELD(StringIDLabel, m_labelRankTitle);
  FIELD(AwardCell, m_award);
};
