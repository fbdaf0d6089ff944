#pragma once

#include "features/hunts/thieves/ThieveWar.h"
#include "platform/widgets/Arrange.h"
#include "ui/kit/lists/SelectedRow.h"

class ThieveElement : public QuarryRow {
 public:
  void setThief(const Thief& thief);
  CALLS(ThieveElement)
};

// The thieves that the player and his friends have found. It shows every answer about them, whoever has
// asked.
class ThieveList : public ThiefWindow {
 public:
  static constexpr std::string_view kPath = "GUI/ThieveWar/ThieveList";

  void OnLoad(Navigation& navigation) override;
  void OnRefresh(Navigation&) override { OnRefreshList(); }

  Task<> OnRefreshList();
  void OnGetThieves(const GameServer::Response& answer);
  void OnClickThieve(const std::string& id) { Select(id); }
  Task<> OnFight();
  void LoadAnew() { OnRefreshList(); }
  CALLS(ThieveList, OnRefreshList, OnGetThieves, OnClickThieve, OnFight, LoadAnew)

  FIELD(Grid, m_gridThieves);
  FIELD(Template, m_row);
  FIELD(Button, m_btnFight);
  MARK(m_objNobody);

 private:
  void Select(const std::optional<std::string>& id);
  SelectedRow<QuarryRow, std::string> m_strSelectThief;
};

// Beside a button of the hub that tells of a thief.
class ThieveNoticeBtnMsg : public Component {
 public:
  void OnClick() { object().CallAbove("OnClickThieveWar"); }
  CALLS(ThieveNoticeBtnMsg, OnClick)
};
