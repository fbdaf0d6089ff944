#include "ui/kit/equips/EquipInfo.h"

#include "data/static/SkillDataBase.h"
#include "platform/values/Text.h"
#include "ui/framework/UISystem.h"
#include "ui/kit/common/Common.h"
#include "ui/kit/common/ImgLoader.h"

namespace {

struct Tier {
  std::string_view colour, icon, frame;
};
constexpr Tier kTiers[] = {{"[f39760]", "fangju1_icon", "yijiezhuangbei_di"},
                           {"[ffffff]", "fangju2_icon", "erjiezhuangbei_di"},
                           {"[ffcb4d]", "fangju3_icon", "sanjiezhuangbei_di"}};
constexpr std::string_view kKinds[] = {"UI_Equip_wuqi", "UI_Equip_fangju", "UI_Equip_fujian"};
constexpr std::string_view kSlots[] = {"UI_Equip_guyou", "UI_Equip_fuzu", "UI_Equip_ewai"};
constexpr std::string_view kBackgrounds[] = {"tejixiaoguo_di", "erchonggongming_di", "sanchonggongming_di"};
constexpr float kFaint = 0.3f;

}  // namespace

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
  Draw(fmt::format("[{}]{}", Resonance::Colour(resonance), skill ? skill->Name() : ""), 1,
       Resonance::Icon(skill), kBackgrounds[resonance]);
}

void EquipInfo::ShowKind(int kind) {
  m_sprWeapon->Show(kind == 1);
  m_sprFangju->Show(kind == 2);
  m_sprFujian->Show(kind == 3);
  m_labelHeadDesc->text = kind >= 1 && kind <= 3 ? Common::FillByKey(kKinds[kind - 1]) : "";
  m_labelHpDesc->text = Common::FillByKey("UI_Equip_yingxiongshengming");
}

void EquipInfo::InitBg(int kind) {
  userEquip = {};
  m_labelName->text = "";
  m_texPicture->Hide();
  m_sprLevel->Hide();
  m_Obj_wearInfo = false;
  ShowKind(kind);
  m_labelHpValue->text = "+0";
  for (std::size_t slot = 0; slot < std::size(kSlots); ++slot) skills.at(slot)->ShowEmpty(kSlots[slot]);
}

void EquipInfo::init(const UserEquipInfo& item, const std::vector<UserEquipInfo>& worn, bool colourSkills) {
  userEquip = item;
  m_sprLevel->Show();
  if (item.Level() >= 1 && item.Level() <= 3) {
    const Tier& tier = kTiers[item.Level() - 1];
    m_labelName->text = fmt::format("{}{}", tier.colour, item.Name());
    m_sprLevel->sprite = tier.icon;
    m_sprFrame->sprite = tier.frame;
  }
  ShowKind(static_cast<int>(Text::Whole(item.EquipType()).value_or(0)));
  m_texPicture->Show();
  ImgLoader::Show(m_texPicture, "Imgs/Equips/Equip_" + item.EquipId());
  m_labelHpValue->text = item.ForgeProcess() == "0" ? "+0" : "[5BFC5F]+" + item.ForgeProcess();
  m_Obj_wearInfo = std::ranges::count(worn, item.UserCardId(), &UserEquipInfo::UserCardId) > 0;

  skill_Num = colourSkills ? Resonance::Count(item, worn) : Resonance::Counts();
  const auto ids = Resonance::SkillsOf(item);
  for (std::size_t slot = 0; slot < ids.size(); ++slot) {
    if (ids[slot].empty()) {
      skills.at(slot)->ShowLocked();
    } else {
      const SkillData* skill = SkillDataBase::Instance().GetSkillData(ids[slot]);
      skills.at(slot)->Show(skill, Resonance::Level(skill_Num, ids[slot]));
    }
  }
}

Task<> EquipInfo::Explain(std::size_t slot) {
  const std::string skill = userEquip ? Resonance::SkillsOf(userEquip)[slot] : "";
  if (skill.empty()) co_return;
  if (auto box = co_await UISystem::OpenBox<SkillResonance>()) box->init(skill, skill_Num, season());
}
