#pragma once

#include "features/hunts/HuntViews.h"
#include "ui/framework/UIWindow.h"
#include "ui/kit/lists/SelectedRow.h"
#include "ui/kit/rewards/NamedAward.h"

// A boss of the journey's list. Once it has points to give, their button stands in place of its state.
class JourneyEle : public QuarryRow {
 public:
  void setThief(const Json& entry);
  void OnClickGet();
  CALLS(JourneyEle, OnClickGet)
  MARK(m_btnGet);
};

// The journey: the bosses that the player and his friends have found, and his points for fighting them.
class JourneyInterface : public UIWindow {
 public:
  static constexpr std::string_view kPath = "GUI/Journey/JourneyInterface";

  void OnLoad(Navigation& navigation) override;
  void OnRefresh(Navigation&) override { Refresh(); }
  Task<> Refresh();

  void OnClickThieve(const std::string& id) { m_strSelectThief.Select(id); }
  void OnClickDetail();
  void OnClickPointAward();
  void OnClickCard();
  void OnClickRank();
  void OnClickFriendContribution();
  void LoadAnew() { Refresh(); }
  CALLS(JourneyInterface, OnClickThieve, OnClickDetail, OnClickPointAward, OnClickCard, OnClickRank,
        OnClickFriendContribution, LoadAnew)

  FIELD(Grid, m_gridBosses);
  FIELD(Template, m_row);
  FIELD(Label, m_labRank, m_labPoints);
  FIELD(StringIDLabel, m_labNextPoint);
  FIELD(AwardCell, m_nextAward);
  FIELD(Button, m_btnDetail);
  MARK(m_objNobody);

 private:
  void ShowNextAward();

  SelectedRow<QuarryRow, std::string> m_strSelectThief;
  Json m_JsNextAward;
};
