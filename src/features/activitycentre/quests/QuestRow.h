#pragma once

#include "features/activitycentre/quests/QuestRecords.h"
#include "platform/widgets/Widgets.h"

// A quest in a list, with one of three buttons: go there, claim, claimed (the piece
// "GUI/ActivityCenter/QuestButtons"). Heirs draw the rest.
class QuestRow : public Component {
 public:
  Task<> OnClickForward();
  Task<> OnClickReceive();
  CALLS(QuestRow, OnClickForward, OnClickReceive)

  FIELD(Object, btn_forward, btn_receive, btn_received);

 protected:
  void Bind(const QuestSeasonTaskData& data, const std::string& currentSeasonUUID);

 private:
  QuestSeasonTaskData taskData;
  std::string seasonUUID;
};

// A quest that brings the season's points.
class ActivityQuestCollectionObj : public QuestRow {
 public:
  void Refresh(const QuestSeasonTaskData& data, const std::string& currentSeasonUUID,
               const std::string& expIconName);
  CALLS(ActivityQuestCollectionObj)

  FIELD(Texture, tex_icon);
  FIELD(Label, txt_award_num, txt_desc, txt_progress);
};

namespace quests {

void SetIconTexture(Texture& texture, const std::string& iconName);  // hidden without a name

}  // namespace quests
