#pragma once

#include "features/arenaking/fights/Lists.h"
#include "ui/kit/widgets/Mark.h"

// A war zone on the wheel, locked until it hears "openZone" with its number.
class WarZoneIcon : public Component {
 public:
  void Created() override;
  void setLock(bool lock);
  void openZone(int zone);
  void OnClick();
  CALLS(WarZoneIcon, openZone, OnClick)

  SETTING(int, m_warZoneID, 1);
  FIELD(Sprite, m_emblem);
  MARK(m_objLock);

 private:
  bool m_isLock = true;
};

// The six war zones on a wheel, beside a glance at the best ten. Picking an open one leads back to the
// ranking, which then shows that zone.
class ArenakingAllWarZone : public arenaking::ZoneRanking {
 public:
  static constexpr std::string_view kPath = "GUI/Arenaking/ArenakingAllWarZone";

  void OnLoad(Navigation& navigation) override;
  void Init(int zone, int own);  // whose best are listed, and the player's
  void ToZoneRank(int zone);
  void OnWarZoneRank() { ToZoneRank(CentredZone()); }
  void OnWarZoneTxt();
  void NetSMyWarZoneRank();
  void NetSGetRanks();
  void NetSGetMyRanks();
  CALLS(ArenakingAllWarZone, ToZoneRank, OnWarZoneRank, OnWarZoneTxt, NetSMyWarZoneRank, NetSGetRanks,
        NetSGetMyRanks)

  FIELD(StringIDLabel, m_objSelectWarZone);
  FIELD(Object, m_objRuleTxt);
  FIELD(ScrollPanel, m_centerObj);

 private:
  Task<> NetSOpenZoneInfo();
  void OnCenterFinished();
  int CentredZone() const;

  int m_maxZone = 0;
};
