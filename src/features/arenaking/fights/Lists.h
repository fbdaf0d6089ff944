#pragma once

#include "features/arenaking/ModeWindow.h"
#include "net/GameServer.h"
#include "ui/framework/UIWindow.h"
#include "ui/kit/lists/DynamisObj.h"
#include "ui/kit/text/StringIDLabel.h"

namespace arenaking {

// A window around a list of players. Without its first answer it does not open; a later failure leaves it.
class ListWindow : public UIWindow, public ModeWindow {
 public:
  void OnLoad(Navigation& navigation) override { navigation.startLoading = navigation.transparent = true; }
  void OnRankAwards();
  void OnWarLog();
  CALLS(ListWindow, OnRankAwards, OnWarLog)
  FIELD(DynamisObj, m_DynamisObj);

 protected:
  Task<> Fill(std::string operation);
  // After a failure the task ends here.
  Task<GameServer::Response> Load(std::string operation, Form form = {});
  void ShowRows(const Json& records);
  virtual void ShowRow(Object& row, const Json& record) { row.Call("Init", record); }
};

// A ranking under the name and the emblem of its war zone.
class ZoneRanking : public ListWindow {
 public:
  CALLS(ZoneRanking)
  FIELD(StringIDLabel, m_warZone);
  FIELD(Sprite, m_sprWarZone);

 protected:
  void ShowZone(int zone);
  Task<> Rank(int zone, std::string operation, Form form);

  int m_iwarzone = 1, ownZone_ = 1;
};

}  // namespace arenaking

// The ranking of a war zone, or the places around the player's.
class ArenakingRank : public arenaking::ZoneRanking {
 public:
  static constexpr std::string_view kPath = "GUI/Arenaking/ArenakingRank";

  void Init(int zone, bool own);
  void NetSGetRanks() { RankZone(m_iwarzone); }
  void NetSGetMyRanks();
  void OnAllWarZone();
  CALLS(ArenakingRank, NetSGetRanks, NetSGetMyRanks, OnAllWarZone)

 private:
  void RankZone(int zone);
  void ShowRow(Object& row, const Json& record) override;
};

// What places and war zones are awarded.
class ArenakingRankAwards : public UIWindow, public arenaking::ModeWindow {
 public:
  static constexpr std::string_view kPath = "GUI/Arenaking/ArenakingRankAwards";

  void OnLoad(Navigation& navigation) override;
  CALLS(ArenakingRankAwards)
  FIELD(Grid, m_Rankparent);
  FIELD(Template, m_objAwardElement);

 private:
  Task<> NetSGetRankAwards();
};

// The player's recent battles.
class ArenakingFightRecord : public arenaking::ListWindow {
 public:
  static constexpr std::string_view kPath = "GUI/Arenaking/ArenakingFightRecord";

  void OnLoad(Navigation& navigation) override;
  CALLS(ArenakingFightRecord)
};

// Those who have attacked the player, and can be fought back.
class ArenakingRevengeList : public arenaking::ListWindow {
 public:
  static constexpr std::string_view kPath = "GUI/Arenaking/ArenakingRevengeList";

  void OnLoad(Navigation& navigation) override;
  Task<> NetSRevenge(std::string opponent);
  void LoadAnew() { NetSRevengeList(); }
  CALLS(ArenakingRevengeList, NetSRevenge, LoadAnew)

 private:
  Task<> NetSRevengeList();
};
