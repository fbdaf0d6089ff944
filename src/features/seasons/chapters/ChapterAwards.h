#pragma once

#include "ui/framework/UIWindow.h"
#include "ui/kit/rows/ClaimRow.h"

// A list of the chosen chapter's awards, over the window of the chapters.
class ChapterAwards : public UIWindow {
 public:
  void OnLoad(Navigation& navigation) override { navigation.transparent = true; }
  CALLS(ChapterAwards)

  FIELD(Template, m_rowTemplate);
  FIELD(Grid, m_gridList);
};

// Goals with their awards. What can be claimed stands first, the latest on top; what was claimed goes last.
class ChapterGoals : public ChapterAwards {
 protected:
  struct Goal {
    std::string key, title;
    std::int64_t have, need;
    Json awards;
    ClaimRow::State state;
    bool ended = false;
  };
  void Add(Goal goal);
  void Show();
  void Claimed(const std::string& key);

 private:
  std::vector<Goal> goals_;
};

class PointsAwardDLC : public ChapterGoals {
 public:
  static constexpr std::string_view kPath = "GUI/DLC/PointsAwardDLC";
  void Init(const Json& data);
  Task<> OnClickReceive(std::string threshold);
  CALLS(PointsAwardDLC, OnClickReceive)
};

class AchievementAwardDLC : public ChapterGoals {
 public:
  static constexpr std::string_view kPath = "GUI/DLC/AchievementAwardDLC";
  void Init(const Json& data);
  Task<> OnClickReceive(std::string id);
  CALLS(AchievementAwardDLC, OnClickReceive)
  FIELD(Label, m_DaysRemaining);

 private:
  std::map<std::string, std::string> mapOf_;  // by an achievement's id
};

class RankingAwardDLC : public ChapterAwards {
 public:
  static constexpr std::string_view kPath = "GUI/DLC/RankingAwardDLC";
  void Init(const Json& data);
  Task<> OnClickReceive();
  CALLS(RankingAwardDLC, OnClickReceive)
  FIELD(Label, m_myrank_txt, m_DaysRemaining);
  FIELD(Object, m_ObjRecieve);
};

// A goal's row, whose time can be over.
class DLCAwardItem : public ClaimRow {
 public:
  CALLS(DLCAwardItem)
  MARK(m_obj_end);
};
