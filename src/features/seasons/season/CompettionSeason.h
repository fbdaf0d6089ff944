#pragma once

#include "features/seasons/season/SeasonRewardsType.h"
#include "ui/framework/UIWindow.h"
#include "ui/kit/lists/ListCycle.h"
#include "ui/kit/rows/ClaimRow.h"
#include "ui/kit/rows/RankRow.h"
#include "ui/kit/widgets/TabPages.h"

class CampBonusList;

// The season's title, its time and the player's progress; the way to its map.
class SeasonChallenge : public Component {
 public:
  Task<> init();
  void OnEnterMap();
  void OnRole();
  CALLS(SeasonChallenge, OnEnterMap, OnRole)

  FIELD(Label, m_Title, OverTimetxt, CuttentProgress, SeasonPoint);
  FIELD(Texture, m_Texbanner);
  // The banner's address: in English, and in all other languages.
  SETTING(std::string, m_strBannerEn, {});
  SETTING(std::string, m_strBanner, {});

 private:
  bool isOver = false;
};

class SeasonReawardsItem : public ClaimRow {
 public:
  CALLS(SeasonReawardsItem)
  FIELD(Grid, m_gridItem);
  FIELD(Template, m_pobjSeasonAwardsType);
};

// What the season's points bring.
class SeasonAwards : public Component {
 public:
  Task<> init();
  Task<> OnReceives(std::string threshold);
  CALLS(SeasonAwards, OnReceives)

  FIELD(Template, m_pobjSeasonAwardsItem);
  FIELD(Grid, m_gridItem);

 private:
  Json PointAward;
};

// The season's ranks: the first three, the others, and the player.
class ThePinnacle : public Component {
 public:
  Task<> init();
  void OnClickSeasonRankAwards();
  void OnRole();
  CALLS(ThePinnacle, OnClickSeasonRankAwards, OnRole)

  FIELDS(RankRow, m_heads);
  FIELD(ListCycle, m_list);
  FIELD(RankRow, m_mine);
};

// The competition season, on four pages.
class CompettionSeason : public UIWindow {
 public:
  static constexpr std::string_view kPath = "GUI/CompettionSeason/CompettionSeason";

  void OnLoad(Navigation& navigation) override;
  void OnRefresh(Navigation&) override { OnTab(m_tabs->chosen()); }
  void ShowRedPoint();
  Task<> OnTab(int tab);
  void LoadAnew() { OnTab(m_tabs->chosen()); }
  CALLS(CompettionSeason, OnTab, LoadAnew)

  FIELD(TabPages, m_tabs);
  FIELD(Object, m_sprSeasonReawardTip);
  FIELD(SeasonChallenge, m_objSeasonChallenge);
  FIELD(CampBonusList, m_objCooperationPower);
  FIELD(ThePinnacle, m_objThePinnacle);
  FIELD(SeasonAwards, m_objSeasonAwards);
};

class SeasonRankAwards : public UIWindow {
 public:
  static constexpr std::string_view kPath = "GUI/CompettionSeason/SeasonRankAwards";
  void OnLoad(Navigation& navigation) override;
  CALLS(SeasonRankAwards)

  FIELD(Label, mLabRank);
  FIELD(ListCycle, LC);

 private:
  Task<> Fill();
};
