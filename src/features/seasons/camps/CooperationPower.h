#pragma once

#include "ui/framework/UIMessageBox.h"
#include "ui/kit/details/SkillDiscrptionHtml.h"
#include "ui/kit/widgets/Mark.h"

class SkillData;

// In a season, a deck with enough cards of some camps earns bonuses. Each bonus is a group of levels.
struct CampBonus {
  using Counts = std::vector<std::pair<std::string, Json>>;  // a deck's cards, by camp id

  static std::vector<CampBonus> List(const Json& levels, const Counts& counts);  // the active ones first

  std::string group;
  std::vector<Json> levels;
  int active = -1;
};

// One level of a bonus.
class CampResonance : public Component {
 public:
  void Init(const CampBonus& bonus);                    // its active level, or its first
  void PreviewInit(const CampBonus& bonus, int level);  // among all its levels
  Task<> OnPreview();
  CALLS(CampResonance, OnPreview)

  FIELD(Label, m_labelLv, m_labelName);
  FIELD(SkillDiscrptionHtml, m_labelDescribe);
  FIELDS(Object, m_objCamps);
  FIELDS(Texture, m_campPictures);
  FIELDS(Label, m_campNames);
  FIELDS(Label, m_campNumbers);
  MARK(m_btnDescribe, m_sprActivated);

 private:
  CampBonus bonus_;
};

// All bonuses, as a deck earns them: in a box of its own, and on a page of the season's window.
class CampBonusList : public Component {
 public:
  Task<bool> Load(CampBonus::Counts counts);  // false: there are none, and the player has been told
  void OnCardGrowth();
  void OnRole();
  CALLS(CampBonusList, OnCardGrowth, OnRole)

  FIELD(Template, m_pobjCampResonance);
  FIELD(Grid, m_gridItem);
};

class CooperationPower : public UIMessageBox {
 public:
  static constexpr std::string_view kPath = "GUI/CompettionSeason/CardGroupSeasonCamp";
  Task<> CampInit(CampBonus::Counts counts);
  void OnClickClose() { Confirm(); }
  CALLS(CooperationPower, OnClickClose)
  FIELD(CampBonusList, m_list);
};

class SeasonCampPreview : public UIMessageBox {
 public:
  static constexpr std::string_view kPath = "GUI/CompettionSeason/SeasonCampPreview";
  void Init(const CampBonus& bonus);
  void OnClickClose() { Confirm(); }
  CALLS(SeasonCampPreview, OnClickClose)

  FIELD(Template, m_pobjCampResonance);
  FIELD(Grid, m_gridItem);
};

class Cooperationskill : public Component {
 public:
  void Init(const SkillData& skill);
  CALLS(Cooperationskill)

  FIELD(Label, m_labSkillName);
  FIELD(SkillDiscrptionHtml, m_labSkillContext);
};

// The skills that a card has in a season only.
class FightCooperationPower : public UIMessageBox {
 public:
  static constexpr std::string_view kPath = "GUI/CompettionSeason/FightCooperationPower";
  void SecInit(std::string_view ids);  // joined by "_"
  void OnClickClose() { Cancel(); }
  CALLS(FightCooperationPower, OnClickClose)

  FIELD(Table, m_grid);
  FIELD(Template, m_objCooperationskill);
};
