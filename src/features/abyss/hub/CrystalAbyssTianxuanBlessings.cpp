/*
 * Fills the window of destined cards from the season's destiny_card_config: one grid for resource
 * cards, one for enhancement cards, both built from the same card template through setCardID.
 */
#include "features/abyss/hub/CrystalAbyssTianxuanBlessings.h"

#include "data/static/CardDataBase.h"
#include "data/static/SkillDataBase.h"
#include "ui/kit/cards/CardObject.h"
#include "ui/kit/common/Common.h"
#include "ui/kit/lists/FillGrid.h"

void CrystalAbyssTianxuanBlessings::OnLoad(Navigation&) {
  const abyss::DestinyCardConfigData destined = season().destiny_card_config();
  m_moudle1_info->text =
      Common::FillByKey("CrystalAbyss_TianxuanBlessingInfoOne", {std::to_string(destined.resource_rate())});
  FillGrid(m_moudle1_grid, m_obj_cardPrefab, destined.resource_cards(), &CrystalAbyssCardElement::setCardID);
  // With no skill found for the id, the text stays empty but the grid of enhancement cards is
  // filled all the same.
  const SkillData* spell = SkillDataBase::Instance().GetSkillData(std::to_string(destined.enhance_spell()));
  m_moudle2_info->text = spell ? spell->SimpleDesc() : "";
  FillGrid(m_moudle2_grid, m_obj_cardPrefab, destined.enhance_cards(), &CrystalAbyssCardElement::setCardID);
  m_endtime->text = PeriodEnd();
}

void CrystalAbyssCardElement::setCardID(int id) {
  // The card object is made on the first call and kept, so a later id only fills it anew.
  if (!cardObject) cardObject = CardObject::Create(CardObject::Type::Small, &*m_transCardParent);
  cardObject->SetIndependentPanel(false);
  cardObject->Init(CardDataBase::Instance().GetCardForID(std::to_string(id)));
}
