/*
 * Fills the panels that show a piece of equipment: the detail box in front of the picker, the plan
 * or piece on a page, the comparison after an advance and the tile in a list. Most build on init
 * of EquipInfo and then switch their own marks or buttons; the tile draws itself through
 * EquipLook. The panels decide nothing about the equipment, but take that from the rules in
 * equipment.
 */
#include "features/equipment/EquipPanels.h"

#include "ui/kit/common/Common.h"

void EquipShown::OnTiHuanEquip() {
  // Outside a message box there is nothing to close and the tap does nothing.
  if (auto* box = object().GetAbove<UIMessageBox>()) box->Cancel();
}

void EquipDetail::initDetail(const UserEquipInfo& item, const equipment::Items& worn) {
  init(item, worn, true);
  m_btn_TiHuan->Show(!HoldsEquip(worn, item));
  m_btn_XieXia->Show(HoldsEquip(worn, item));
}

void EquipDetail::OnTiHuanEquip() {
  // Closed comes before the action, and it must leave this panel alive, as the next callback is
  // read from it.
  Closed();
  Tihuan();
}

void EquipDetail::OnXieXiaEquip() {
  Closed();
  XieXia();
}

void EquipMap::initBg(Background background) {
  bg_type = background;
  m_objBg1->Show(background == kPiece);
  m_objBg2->Show(background == kPlan);
  for (Object* mark : {m_obj_Lock.get(), m_obj_UnLock.get(), m_ObjMaterInfo.get()}) mark->Hide();
  InitBg(0);
}

void EquipMap::initDetail(const UserEquipInfo& item) {
  // Depends on the background from the last initBg; a piece shown on kPiece never gets this note.
  m_ObjMaterInfo->Show(bg_type == kPlan && equipment::IsAffordable(item));
  m_obj_Lock->Show(item.Lock());
  m_obj_UnLock->Show(!item.Lock());
  init(item, {}, false);
}

void EquipChange::InitDetail(const UserEquipInfo& item, bool before) {
  init(before ? equipment::BeforeAdvance(item) : item, {}, false);
  userEquip = {};
}

void EquipAdvanced::Init(const UserEquipInfo& equip) {
  constexpr float kSecondSkill = -97, kThirdSkill = -132;
  m_pobj_Equip_1->InitDetail(equip, true);
  m_pobj_Equip_2->InitDetail(equip, false);
  const Vec3 at = m_Tex_NewGet->position();
  // Only the height changes. A SkillNew of "0" means that the advance brought the second skill,
  // otherwise the third.
  m_Tex_NewGet->SetPosition({at.x, equip.SkillNew() == "0" ? kSecondSkill : kThirdSkill, at.z});
}

void EquipTile::Show(const UserEquipInfo& item) {
  EquipLook::ShowPicture(m_texPicture, item);
  m_labelHp->text = EquipLook::HpBonus(item);
  const EquipLook::Tier* tier = EquipLook::TierOf(item.Level());
  m_labelName->text = fmt::format("{}{}", tier ? tier->colour : "", item.Name());
  m_sprLevel->Show(tier);
  if (m_labelLevel) m_labelLevel->text = tier ? Common::FillByKey(tier->caption) : "";
  // Without a tier the level sprite is hidden and the frame keeps the picture it had.
  if (!tier) return;
  m_sprLevel->sprite = tier->icon;
  m_sprFrame->sprite = tier->frame;
}
