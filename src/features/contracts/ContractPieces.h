#pragma once

#include "ui/kit/cards/StarNumManager.h"

// A card whose contract is to be ended. A touch takes it back: OnRemoveCard(id) is called above it.
class MaterialContract : public Component {
 public:
  void SetCard(const std::string& userCardId);
  void OnClick() { object().CallAbove("OnRemoveCard", std::string(m_strID), Object::Receiver::Needed); }
  CALLS(MaterialContract, OnClick)

  std::string m_strID;
  FIELD(Label, m_labName, m_labLevel);
  FIELD(StarNumManager, m_stars);
  FIELD(Texture, m_texHead);
};

// A row of two such cards.
class MateriaSellItem : public Component {
 public:
  void init(const std::string& first, const std::string& second);  // the second may be empty
  CALLS(MateriaSellItem)
  FIELD(MaterialContract, m1, m2);
};

// The contract's part of the result window: "GUI/StrengthenRoom/ContractObj".
class ContractObj : public Component {
 public:
  void Init(std::string_view userCardId, std::string_view strSkillNew, const std::string& strSkillLevel,
            std::string_view strSkillOld, int washTime, bool isPreview);
  CALLS(ContractObj)

  FIELD(Label, m_labelWashTime, m_labelMaxLevel, m_labelSkilEl, m_labelSkilE2);
  FIELD(Object, m_LabelPreview);
};
