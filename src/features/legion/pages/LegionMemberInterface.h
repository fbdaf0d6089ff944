#pragma once

#include "features/legion/LegionParts.h"
#include "ui/kit/lists/ListCycle.h"
#include "ui/kit/lists/SelectedRow.h"
#include "ui/kit/text/StringIDLabel.h"

class LegionMemberPanel : public LegionPlayerRow {
 public:
  void Init(const Json& member);
  void OnClick();
  CALLS(LegionMemberPanel, OnClick)

  FIELD(Label, m_contribution, m_joined);
  FIELD(StringIDLabel, m_duty);
};

// The members of the player's legion: to befriend one, to make one the head, or to expel one.
class LegionMemberInterface : public LegionPart {
 public:
  void Init();
  void SetSelect(std::optional<std::string> uid, const std::string& nickName = {});

  Task<> OnClickAddFriend();
  Task<> OnClickChangeCapital();
  Task<> OnClickReject();
  CALLS(LegionMemberInterface, OnClickAddFriend, OnClickChangeCapital, OnClickReject)

  FIELD(ListCycle, m_list);
  FIELD(Button, m_transfer, m_expel);

 private:
  Task<> Load();
  // Asks the player, then the server, about the selected member.
  Task<bool> Decide(std::string question, std::string operation, std::string field);

  SelectedRow<LegionMemberPanel, std::string> selected_;
  std::string selectedName_;
  bool transferred_ = false;
};
