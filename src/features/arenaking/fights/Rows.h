#pragma once

#include "ui/kit/rewards/NamedAward.h"
#include "ui/kit/rows/RankRow.h"
#include "ui/kit/text/StringIDLabel.h"

// The rows of the arena king's lists.
namespace arenaking {

// What all rows of players show: "GUI/Arenaking/Parts/Player".
class PlayerRow : public RankRow {
 public:
  CALLS(PlayerRow)
  OPTIONAL_FIELD(Label, m_labelWinRate);
  MARK(m_objWinFlag, m_objFailFlag);

 protected:
  void ShowPlayer(const Json& record, std::string_view outcomeKey = {});  // "1" is won, "2" lost

  Json m_JsData;
};

// Where a ranked player is heading.
struct ZoneMove {
  std::string_view arrow;  // a sprite; empty for a player who stays
  int zone;
};
ZoneMove MoveOf(int zone, const Json& record);

extern const AwardForm kAwards;

}  // namespace arenaking

class GetOpponentItem : public arenaking::PlayerRow {
 public:
  void Init(const Json& record);
  void OnClickRecord();
  void OnCancelSelect(const std::string& selectedId);
  CALLS(GetOpponentItem, Init, OnClickRecord, OnCancelSelect)
  FIELD(Sprite, m_objWarZone);

 private:
  std::string m_strID;  // empty for the player's own row, which is always marked
};

class ArenakingRankItem : public arenaking::PlayerRow {
 public:
  void Init(int zone, const Json& record);
  CALLS(ArenakingRankItem)
  FIELD(Sprite, m_objWarZoneUp);
  FIELD(StringIDLabel, m_labelWarZone);
};

// A past battle; its button replays it.
class ArenakingFightRecordItem : public arenaking::PlayerRow {
 public:
  void Init(const Json& record);
  virtual void OnClickRecord();
  CALLS(ArenakingFightRecordItem, Init, OnClickRecord)
  FIELD(Label, m_labelChallenger, m_labelTime);
};

// A past battle whose button fights back.
class ArenakingRevengeListItem : public ArenakingFightRecordItem {
 public:
  void OnClickRecord() override;
  CALLS(ArenakingRevengeListItem)
};

// The award of a range of places or, without one, of a war zone.
class ArenakingRankAwardsItem : public Component {
 public:
  void Init(int zone, const std::string& range, const Json& award);
  CALLS(ArenakingRankAwardsItem)
  FIELD(Label, m_labelRankNum);
  FIELD(StringIDLabel, m_objSprLabel);
  FIELD(Sprite, m_objSprZone);
  FIELD(AwardCell, m_award);
};
