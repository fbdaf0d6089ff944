/*
 * Each window here is one list filled from one server answer: Fill sends the operation, and each
 * entry of the answer goes to the Init of a row. The row types are separate components that know
 * only their own entry, so a click on a row works from what its Init has kept. DungeonMain opens
 * the ranking of today through SetFloor, which hands over the count of cleared floors.
 */
#pragma once

#include "net/Form.h"
#include "ui/framework/UIWindow.h"
#include "ui/kit/lists/ListCycle.h"
#include "ui/kit/rows/RankRow.h"

// A window that is the list of one answer.
class DungeonList : public UIWindow {
 public:
  // A window that overrides OnLoad replaces this one, so it must call it or set both flags itself.
  // Records does not override it and takes both flags from here.
  void OnLoad(Navigation& navigation) override { navigation.startLoading = navigation.transparent = true; }
  CALLS(DungeonList)
  FIELD(ListCycle, m_Cycle);

 protected:
  // Each row hears "Init" with its entry. Without a member, the list is the answer's data.
  Task<> Fill(std::string operation, Form form, std::string member);
};

class TodayRankTarget : public RankRow {
 public:
  void Init(const Json& entry);
  CALLS(TodayRankTarget, Init)
  OPTIONAL_FIELD(Label, m_labelTime);
};

class DungeonTodayRank : public DungeonList {
 public:
  static constexpr std::string_view kPath = "GUI/Arena/Dungeon/TodayRank";
  void OnLoad(Navigation& navigation) override;
  void SetFloor(int cleared) { cleared_ = cleared; }
  void OnClickRank();
  void OnClickHistory();
  CALLS(DungeonTodayRank, OnClickRank, OnClickHistory)

 private:
  int cleared_ = 0;
};

namespace dungeon {

class HistoryRank : public DungeonList {
 public:
  static constexpr std::string_view kPath = "GUI/Arena/Dungeon/HistoryRank";
  void OnLoad(Navigation& navigation) override;
  CALLS(HistoryRank)
};

class RankAwardTarget : public Component {
 public:
  void Init(const Json& entry);
  CALLS(RankAwardTarget, Init)
  FIELD(Label, m_labelRank, m_labelRes);
  FIELD(Texture, m_texHead);
};

class RankAward : public DungeonList {
 public:
  static constexpr std::string_view kPath = "GUI/Arena/Dungeon/RankAward";
  void OnLoad(Navigation& navigation) override;
  CALLS(RankAward)
  FIELD(Label, m_labelCurFoor);
};

class RecordItem : public Component {
 public:
  void Init(const Json& entry);
  void OnClickPlay();
  CALLS(RecordItem, Init, OnClickPlay)
  FIELD(Label, m_pobjName, m_pobjLevel);

 private:
  std::string m_strUrl;
};

// How other players have won a floor.
class Records : public DungeonList {
 public:
  static constexpr std::string_view kPath = "GUI/Arena/Dungeon/Records";
  // The empty member makes the answer's data itself the list.
  void Init(const std::string& floor) { Fill("dungeon.php?do=GetStrategy", {{"Layer", floor}}, {}); }
  CALLS(Records)
};

}  // namespace dungeon
