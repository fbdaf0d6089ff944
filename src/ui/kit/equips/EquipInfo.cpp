/*
 * Shows a piece of equipment, or an empty slot for one, and opens the explanation of a touched
 * skill. init stores the piece and the counts of its skills, which Explain reads later; InitBg
 * clears the piece, so that touches on an empty slot do nothing. ShowKind serves both, and each
 * skill slot is drawn through EquipSkillSlot::Draw.
 */
#include "ui/kit/equips/EquipInfo.h"

#include "data/static/SkillDataBase.h"
#include "platform/values/Text.h"
#include "ui/framework/UISystem.h"
#include "ui/kit/common/Common.h"
#include "ui/kit/common/ImgLoader.h"

namespace {

// The entries are in the order of Tier's fields, and level 1 is the first row.
constexpr EquipLook::Tier kTiers[] = {
    {"[f39760]", "UI_Equip_yijie", "fangju1_icon", "yijiezhuangbei_di", "wuqi1_icon", "daojukuang1"},
    {"[ffffff]", "UI_Equip_erjie", "fangju2_icon", "erjiezhuangbei_di", "wuqi2_icon", "daojukuang2"},
    {"[ffcb4d]", "UI_Equip_sanjie", "fangju3_icon", "sanjiezhuangbei_di", "wuqi3_icon", "daojukuang3"}};
constexpr std::string_view kKinds[] = {"UI_Equip_wuqi", "UI_Equip_fangju", "UI_Equip_fujian"};
constexpr std::string_view kSlots[] = {"UI_Equip_guyou", "UI_Equip_fuzu", "UI_Equip_ewai"};
constexpr std::string_view kBackgrounds[] = {"tejixiaoguo_di", "erchonggongming_di", "sanchonggongming_di"};
constexpr float kFaint = 0.3f;

}  // namespace

const EquipLook::Tier* EquipLook::TierOf(int level) {
  // Levels 1 to 3 give rows 0 to 2; anything else gives null, which callers have to test.
  return level >= 1 && level <= std::ssize(kTiers) ? &kTiers[level - 1] : nullptr;
}

std::string EquipLook::HpBonus(const UserEquipInfo& item) {
  // A value of "12" becomes "[5BFC5F]+12", with the colour in front of the plus.
  return item.ForgeProcess() == "0" ? "+0" : "[5BFC5F]+" + item.ForgeProcess();
}

void EquipLook::ShowPicture(Texture* texture, const UserEquipInfo& item) {
  ImgLoader::Show(texture, "Imgs/Equips/Equip_" + item.EquipId());
}

bool HoldsEquip(const std::vector<UserEquipInfo>& list, const UserEquipInfo& item) {
  // Pieces are compared by UserCardId, so two of the same kind remain distinct.
  return std::ranges::count(list, item.UserCardId(), &UserEquipInfo::UserCardId) > 0;
}

void EquipSkillSlot::Draw(std::string text, float alpha, std::string_view icon, std::string_view background) {
  m_labName->text = std::move(text);
  m_labName->SetAlpha(alpha);
  m_sprCategory->Show(!icon.empty());
  m_sprCategory->sprite = icon;
  m_sprBackground->sprite = background;
}

void EquipSkillSlot::ShowEmpty(std::string_view nameId) {
  Draw(Common::FillByKey(nameId), kFaint, {}, kBackgrounds[0]);
}

void EquipSkillSlot::ShowLocked() {
  Draw(Common::FillByKey("UI_Equip_weijiesuo"), kFaint, "texiaosuo_icon", "weijiesuo_di");
}

void EquipSkillSlot::Show(const SkillData* skill, std::size_t resonance) {
  // The resonance indexes both the colours and kBackgrounds, so it must be from 0 to 2, as
  // Resonance::Level returns it. A null skill leaves the name blank.
  Draw(fmt::format("[{}]{}", Resonance::Colour(resonance), skill ? skill->Name() : ""), 1,
       Resonance::Icon(skill), kBackgrounds[resonance]);
}

void EquipInfo::ShowKind(int kind) {
  m_sprWeapon->Show(kind == 1);
  m_sprFangju->Show(kind == 2);
  m_sprFujian->Show(kind == 3);
  // Kinds count from 1 and the table from 0. Any other kind hides all three sprites and leaves the
  // heading empty.
  m_labelHeadDesc->text = kind >= 1 && kind <= 3 ? Common::FillByKey(kKinds[kind - 1]) : "";
  if (m_labelType) m_labelType->text = *m_labelHeadDesc->text;
  m_labelHpDesc->text = Common::FillByKey("UI_Equip_yingxiongshengming");
}

void EquipInfo::InitBg(int kind) {
  userEquip = {};
  m_labelName->text = "";
  if (m_labelJiedeng) m_labelJiedeng->text = "";
  m_texPicture->Hide();
  m_sprLevel->Hide();
  m_Obj_wearInfo = false;
  ShowKind(kind);
  m_labelHpValue->text = "+0";
  // The list of skill slots needs at least three entries, here and in init.
  for (std::size_t slot = 0; slot < std::size(kSlots); ++slot) skills.at(slot)->ShowEmpty(kSlots[slot]);
}

void EquipInfo::init(const UserEquipInfo& item, const std::vector<UserEquipInfo>& worn, bool colourSkills) {
  userEquip = item;
  m_sprLevel->Show();
  // For a level without a tier, the name, sprites and caption keep what they had.
  if (const EquipLook::Tier* tier = EquipLook::TierOf(item.Level())) {
    m_labelName->text = fmt::format("{}{}", tier->colour, item.Name());
    m_sprLevel->sprite = isSlot() ? tier->slotIcon : tier->icon;
    m_sprFrame->sprite = isSlot() ? tier->slotFrame : tier->frame;
    if (m_labelJiedeng) m_labelJiedeng->text = Common::FillByKey(tier->caption);
  }
  ShowKind(Text::IntOr(item.EquipType()));
  m_texPicture->Show();
  EquipLook::ShowPicture(m_texPicture, item);
  m_labelHpValue->text = EquipLook::HpBonus(item);
  m_Obj_wearInfo = isSlot() && HoldsEquip(worn, item);

  // With empty counts Resonance::Level gives 0 for each skill, so they all appear in the plain
  // colour.
  skill_Num = colourSkills ? Resonance::Count(item, worn) : Resonance::Counts();
  const auto ids = Resonance::SkillsOf(item);
  for (std::size_t slot = 0; slot < ids.size(); ++slot) {
    // SkillsOf returns an empty id for a supplementary or new skill that is "0", and that slot
    // appears as locked.
    if (ids[slot].empty()) {
      skills.at(slot)->ShowLocked();
    } else {
      const SkillData* skill = SkillDataBase::Instance().GetSkillData(ids[slot]);
      skills.at(slot)->Show(skill, Resonance::Level(skill_Num, ids[slot]));
    }
  }
}

Task<> EquipInfo::Explain(std::size_t slot) {
  // The index matches the order of SkillsOf, which is also the order in which init fills the
  // slots.
  const std::string skill = userEquip ? Resonance::SkillsOf(userEquip)[slot] : "";
  if (skill.empty()) co_return;
  if (auto box = co_await UISystem::OpenBox<SkillResonance>()) box->init(skill, skill_Num, season());
}
