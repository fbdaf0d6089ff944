/*
 * Fills three small views of contracts: a card that is to be ended, a row of two such cards, and
 * the contract's part of the result window. Cards come from the player's collection by id, names
 * and stars from the static tables.
 */
#include "features/contracts/ContractPieces.h"

#include "core/DebugLog.h"
#include "data/static/CardData.h"
#include "data/static/SkillDataBase.h"
#include "features/decks/Offers.h"
#include "ui/kit/common/Common.h"
#include "ui/kit/common/ImgLoader.h"

// An id that is not owned blanks the fields instead of leaving those of the previous card.
void MaterialContract::SetCard(const std::string& userCardId) {
  const UserCardInfo card = decks::OwnedCard(userCardId);
  const CardData* base = card.BaseCard();
  m_strID = userCardId;
  m_labName->text = base ? base->CardName() : "";
  m_labLevel->text = card ? std::to_string(card.Level()) : "";
  m_stars->setStarNum(base ? base->Star() : 0);
  ImgLoader::Show(m_texHead, card ? Common::GetCardHeadPath(card.CardId()) : "");
}

void MateriaSellItem::init(const std::string& first, const std::string& second) {
  m1->SetCard(first);
  m2->object().Show(!second.empty());
  if (!second.empty()) m2->SetCard(second);
}

void ContractObj::Init(std::string_view userCardId, std::string_view strSkillNew,
                       const std::string& strSkillLevel, std::string_view strSkillOld, int washTime,
                       bool isPreview) {
  if (!decks::OwnedCard(userCardId)) return DebugLog::LogError("userCard == null");
  const auto name = [](std::string_view id) {
    const SkillData* skill = SkillDataBase::Instance().GetSkillData(id);
    return skill ? skill->Name() : "none";
  };
  // A given old skill counts as one more wash: washTime 2 shows 3, but 2 if strSkillOld is empty.
  m_labelWashTime->text = std::to_string(strSkillOld.empty() ? washTime : washTime + 1);
  m_labelMaxLevel->text = strSkillLevel;
  m_labelSkilEl->text = name(strSkillOld);
  // An empty id leaves this label untouched, while an unknown one writes "none".
  if (!strSkillNew.empty()) m_labelSkilE2->text = name(strSkillNew);
  m_LabelPreview->Show(isPreview);
}
