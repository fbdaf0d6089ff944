#pragma once

#include "features/growth/result/ResultPieces.h"
#include "features/growth/result/TargetView.h"
#include "ui/framework/UIWindow.h"
#include "ui/kit/widgets/ExpBar.h"

class SkillData;

// Before and after: the window that ends every growth of a card or rune, and shows its preview. Whoever opens
// it calls one of its initialisers, with the id of the player's card or rune:
//
//   OpenWindow(&StrengthenResult::CardCamp, id, "The Lamp", "The Root");
class StrengthenResult : public UIWindow {
 public:
  static constexpr std::string_view kPath = "GUI/StrengthenRoom/StrengthenResult";
  static constexpr int kHighestForce = 10;

  void InitCard(std::string_view id, const growth::LevelGain& gain);
  void InitRune(std::string_view id, const growth::LevelGain& gain);
  void InitEnhanceCard(std::string_view id, bool isAtk, std::string_view lastAddValue,
                       std::string_view nextValue, int level1, int level2);
  void CardAwekening(std::string_view id, const SkillData* oldSkill, const SkillData* newSkill,
                     std::string_view oldLevel, std::string_view newLevel);
  void InitEvolutionWashCard(std::string_view id, const growth::SkillChange& change, bool isEvolution);
  void InitContractCard(std::string_view id, std::string_view strSkillNew, std::string_view strSkillOld);
  void SoulSwornCard(std::string_view id, std::int64_t AddAtk, std::int64_t AddHp, std::int64_t AtkOld,
                     std::int64_t HpOld);
  void CardCamp(std::string_view id, std::string_view oldCamp, std::string_view Camp);

  void OnLoad(Navigation& navigation) override;
  CALLS(StrengthenResult)

  FIELD(TargetView, m_Cardparent);
  FIELD(Object, m_ParentObj, m_objExpLine);
  FIELD(Label, m_uilabLevel);
  FIELD(ExpBar, m_expBar);
  FIELD(Template, m_StrengthenCardObj, m_StrengthenRuneObj, m_EvolutionObj, m_WashObj, m_ContractObj);
  FIELD(Template, m_EnhanceCardObj, m_CardAwakeningObj, m_SoulReleaseObj, m_GraceFromGodObj);

 private:
  UserCardInfo PlaceCard(std::string_view id, std::string_view awakening = {});  // none when it is not owned
  void ShowExp(const UserCardInfo& card, int level, int exp, int cap);
};
