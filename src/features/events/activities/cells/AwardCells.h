#pragma once

#include <string>

#include "core/ResourceSystem.h"
#include "platform/scene/Layout.h"
#include "ui/kit/details/CardRuneDetailsWindow.h"
#include "ui/kit/rewards/NamedAward.h"

// What the award cells of the events share: the icon, and the details that a click opens. A cell may be used
// again; nothing stays of the award before.
class AwardFace : public Component {
 public:
  static constexpr int kHighTier = 15, kLowTier = 10;  // levels of contract cards

  Task<> OnClickCard();
  CALLS(AwardFace, OnClickCard)
  FIELD(CommonReward, m_reward);

 protected:
  NamedAward Draw(const Json& award, const AwardForm& form);  // without its count and a card's skill
  void ShowSkillBadge(const std::string& skillId);            // none for a skill that the table lacks
  void ShowContractFrame(bool highTier);

  const CardData* m_cardData = nullptr;
  CardRuneDetailsOptions contract_;  // how a contract card's details are shown

 private:
  const RuneData* m_runeData = nullptr;
  const SkinData* skinData = nullptr;
  Json m_item;
};

// Any award, with its count and where it comes from.
class CardAwardPrefab : public AwardFace {
 public:
  static constexpr std::string_view kPath = "GUI/Activity/NewActive/CardElement";
  void Init(const Json& award);
  CALLS(CardAwardPrefab)
  FIELD(Label, m_LabelName);

 protected:
  void Show(const Json& award, const AwardForm& form);
};

// An award in lists where a card may come with a new skill. It knows no contracts.
class CardAwardPrefabSkillNew : public CardAwardPrefab {
 public:
  static constexpr std::string_view kPath = "GUI/Activity/NewActive/CardElementSkillNew";
  void Init(const Json& award);
  CALLS(CardAwardPrefabSkillNew)
};

// A card that an event asks for or offers, with the skill that goes with it.
class SmallCardAward : public AwardFace {
 public:
  static constexpr std::string_view kPath = "GUI/Activity/NewActive/SmallCardAward";
  void Init(const std::string& cardId, const std::string& condition, int washCount);
  void InitRunes(const std::string& runeId);
  void SetChip() { m_reward->m_texChip->Show(); }
  CALLS(SmallCardAward)

  // Set these before Init.
  std::string skillId;
  int Level = kHighTier;
};

// A SmallCardAward for contracts, whose tier follows from whether there is a skill.
class SmallCardAwardSkillNew : public SmallCardAward {
 public:
  static constexpr std::string_view kPath = "GUI/Activity/NewActive/SmallCardAwardSkillNew";
  void Init(const std::string& cardId, const std::string& condition);
  CALLS(SmallCardAwardSkillNew)

  int m_superWashtime = 0;
};

// One more cell in a grid: `AddAwardCell<CardAwardPrefab>(grid).Init(award)`.
template <class Cell>
Cell& AddAwardCell(Object& parent) {
  return ResourceSystem::Load<Layout>(Cell::kPath)->Create(&parent).template Need<Cell>();
}
