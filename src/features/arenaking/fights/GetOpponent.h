#pragma once

#include "features/arenaking/StandingWindow.h"
#include "platform/widgets/Arrange.h"
#include "ui/kit/rewards/NamedAward.h"

// Up to three opponents to choose from, the player's place, and what the next war zone brings. Every return
// to it asks for new ones.
class GetOpponent : public arenaking::StandingWindow {
 public:
  static constexpr std::string_view kPath = "GUI/Arenaking/GetOpponent";

  void OnLoad(Navigation& navigation) override;
  void OnRefresh(Navigation&) override { Load(); }

  void OnClickThieve(const std::string& id);
  Task<> OnClickFight();
  void OnClickRank();
  void OnClickBattleList();
  void OnClickRevengeList();
  void LoadAnew() { Load(); }
  CALLS(GetOpponent, OnClickThieve, OnClickFight, OnClickRank, OnClickBattleList, OnClickRevengeList,
        LoadAnew)

  FIELD(Template, m_objThieveElement);
  FIELD(Grid, m_gridParent);
  FIELD(Label, m_labelCurRank, m_labelCurPoint);
  FIELD(StringIDLabel, m_warzonename1, m_warzonename2);  // this zone, and the next
  FIELD(Sprite, m_warPicZone);
  FIELD(Object, m_warUp, m_objNext);
  FIELD(AwardCell, m_nextAward);
  FIELD(Button, m_btnFight);

 private:
  Task<> Load();
  void Select(const std::string& id);
  void ShowZone(const Json& fightInfo);

  int m_WarZone = 1;
  std::string m_strSelect;
};
