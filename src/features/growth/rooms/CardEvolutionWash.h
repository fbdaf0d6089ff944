#pragma once

#include <optional>

#include "features/growth/rooms/PairPanel.h"
#include "ui/kit/text/PriceLabel.h"
#include "ui/kit/text/StringIDLabel.h"

// Evolves a card of level 10, which learns a skill by it, or washes that skill out for another one. After
// some washes the player chooses the skill. "GUI/StrengthenRoom/Panels/EvolutionWash".
class CardEvolutionWash : public PairPanel {
 public:
  void init() override;
  void OnEvolution() { SetMode(true); }
  void OnWash() { SetMode(false); }
  void setSkillBackward(const std::string& skillId);  // the player's choice has been saved

  Task<> OnClickSelectCard();
  Task<> OnButtonPreview();
  Task<> OnButtonEvolution();
  CALLS(CardEvolutionWash, OnEvolution, OnWash, OnClickSelectCard, OnButtonPreview, OnButtonEvolution)

  FIELD(Object, btn_evolution, btn_wash, btn_canSelectSkills, tex_evoCard, tex_washCard);
  FIELD(Object, m_pobjEvoObj, m_pobj_Tips1, m_pobj_Tips2);
  FIELD(Object, btn_evo_flag, btn_wash_flag);
  FIELD(StringIDLabel, lb_needCoin, lb_number);
  FIELD(PriceLabel, m_coins);
  FIELD(Label, m_washLevel, m_skillName, m_washTime);

 private:
  bool OnCanShow_Material(const UserCardInfo& card) const override;
  bool KeepsTarget(const UserCardInfo& card) const override;
  bool KeepsMaterial(const UserCardInfo& card) const override;
  void ShowChoice() override;

  Task<> AskStarLimit();
  Task<bool> AskWashSettings();
  void SetMode(bool evolution);
  void setFlagStatus();
  void ShowAction();
  bool ChoosesSkill() const;
  Form Choice() const;
  Task<bool> SendPreview();
  void RevealSkill(const UserCardInfo& before, std::string skill, std::string level);

  bool m_bIsEvolution = true;
  int m_n32MaxStar = 0;
  std::optional<std::int64_t> m_nWashSelectNum;  // from so many washes on the player chooses the skill
  std::int64_t m_nRefreshCashs = 0;
  Json preview_;  // of the cards that are shown
};
