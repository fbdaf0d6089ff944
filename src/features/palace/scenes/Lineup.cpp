/*
 * Shows the enemy of a scene from lists of strings, where the position of a string gives its
 * meaning. PalaceLineup::Init fills the grids of runes, cards and contract cards, moves the blocks
 * below to make room, and turns the equipment into the records used for a player's pieces. Every
 * equipment slot gets the whole line-up, since its skills are coloured by counts over all pieces.
 * Clicks hand the stored ids and levels to the detail windows.
 */
#include "features/palace/scenes/Lineup.h"

#include "data/static/CardDataBase.h"
#include "data/static/EquipDataBase.h"
#include "data/static/RuneDataBase.h"
#include "data/static/SkillDataBase.h"
#include "platform/values/Text.h"
#include "ui/framework/UISystem.h"
#include "ui/kit/cards/RaceFrame.h"
#include "ui/kit/cards/RuneObject.h"
#include "ui/kit/common/Common.h"
#include "ui/kit/common/ImgLoader.h"
#include "ui/kit/details/CardRuneDetailsWindow.h"
#include "ui/kit/lists/FillGrid.h"

using palace::Ids;

void palace::ShowCard(const CardData& card, int level, const std::string& newSkill,
                      const std::string& contractSkill) {
  // Level 10 is still shown unevolved, 11 as evolved.
  constexpr int kUnevolvedMax = 10;
  CardRuneDetailsWindow::ShowUserCard(UserCardInfo(UserCardInfo::Values{.baseCardId = card.CardId(),
                                                                        .level = level,
                                                                        .isEvolution = level > kUnevolvedMax,
                                                                        .newSkill = newSkill,
                                                                        .contractSkill = contractSkill}));
}

void FourSkillCard::Init(CardType type, const Ids& parts) {
  const bool contract = type == CardType::Contract;
  mCardData = CardDataBase::Instance().GetCardForID(parts[0]);
  level = Text::IntOr(parts[1]);
  // The learned skill is taken from the end for both types, so a contract card can have its
  // contract skill before it, at index 2.
  cndSkill = contract ? parts[2] : "";
  skillNewID = parts.back();
  // An unknown card gives an empty path and no header, and clicking it does nothing.
  ImgLoader::Show(mHeadIcon, mCardData ? Common::GetCardHeadPath(parts[0]) : "");
  mForm2->Show(contract);
  m_uiHeaderSprite->Show(!contract && mCardData);
  if (mCardData) m_uiHeaderSprite->sprite = RaceFrame(mCardData->Race());
  const SkillData* skill = SkillDataBase::Instance().GetSkillData(skillNewID);
  mSkillName->text = skill ? skill->Name() : "";
  ImgLoader::Show(mSkillIcon,
                  skill ? fmt::format("UIAtlas/CardRuneObject/icon_skill_{}", skill->SkillCategory()) : "");
}

void FourSkillCard::OnClickCard() {
  if (mCardData) palace::ShowCard(*mCardData, level, skillNewID, cndSkill);
}

void PalaceRuneItem::Init(const Ids& parts) {
  runeID = parts[0];
  runeLv = Text::IntOr(parts[1]);
  // An empty id leaves the place without a rune.
  if (runeID.empty()) return;
  const RuneData* rune = RuneDataBase::Instance().GetRuneForID(runeID);
  if (!rune) Log::Error("runeInfo == null---: " + runeID);
  RuneObject::Create(RuneObject::Type::Head, runeParent)->Init(rune, runeLv);
}

void PalaceRuneItem::OnClickedRune() {
  if (RuneDataBase::Instance().GetRuneForID(runeID))
    CardRuneDetailsWindow::ShowUserRune(UserRuneInfo("", runeID, runeLv));
}

void PalaceEquipItem::init(const PalaceEquipInfo& equip, const std::vector<PalaceEquipInfo>& lineup) {
  constexpr std::string_view kBottoms[] = {"zhuangbeijineng_di1", "zhuangbeijineng_di2",
                                           "zhuangbeijineng_di3"};
  constexpr std::string_view kBadges[] = {"shipin1_icon", "shipin2_icon", "shipin3_icon"};
  for (Widget* part : std::initializer_list<Widget*>{m_labelName, m_sprLevel, m_texPicture})
    part->Show(static_cast<bool>(equip));
  if (equip) {
    // The badge is indexed by level - 1, so level 2 takes shipin2_icon. This counts on TierOf
    // giving a tier only for levels 1 to 3.
    if (const EquipLook::Tier* tier = EquipLook::TierOf(equip.Level())) {
      m_labelName->text = fmt::format("{}{}", tier->colour, equip.Name());
      m_sprLevel->sprite = kBadges[equip.Level() - 1];
    }
    EquipLook::ShowPicture(m_texPicture, equip);
    skillIds_ = Resonance::SkillsOf(equip);
  }
  // Counts over all pieces, not just this one: a skill found on two pieces counts 2, and a blank
  // one is left out.
  for (const PalaceEquipInfo& piece : lineup) {
    for (const std::string& skill : Resonance::SkillsOf(piece)) {
      if (!skill.empty()) ++skill_Num[skill];
    }
  }
  for (std::size_t slot = 0; slot < skillIds_.size(); ++slot) {
    EquipSkillSlot& row = *skills.at(slot);
    // Picks one of the three bottoms below, so it has to stay within 0 to 2.
    const std::size_t resonance = Resonance::Level(skill_Num, skillIds_[slot]);
    skillIds_[slot].empty() ? row.ShowLocked()
                            : row.Show(SkillDataBase::Instance().GetSkillData(skillIds_[slot]), resonance);
    row.m_sprBackground->sprite = kBottoms[resonance];
    row.m_labName->Show(static_cast<bool>(equip));
    row.m_sprCategory->Show(static_cast<bool>(equip));
  }
}

Task<> PalaceEquipItem::Explain(std::size_t slot) {
  if (skillIds_[slot].empty()) co_return;
  if (auto box = co_await UISystem::OpenBox<SkillResonance>()) box->init(skillIds_[slot], skill_Num);
}

void PalaceLineup::Init(const PalaceNPC& enemy) {
  using enum FourSkillCard::CardType;
  FillGrid(girdRune, runePre, enemy.Runes, &PalaceRuneItem::Init);
  FillGrid(girdCard, cardPre, enemy.Cards,
           [](FourSkillCard& card, const Ids& parts) { card.Init(Normal, parts); });
  FillGrid(girdContractCard, cardPre, enemy.ConCards,
           [](FourSkillCard& card, const Ids& parts) { card.Init(Contract, parts); });
  // The layout has room for one row of cards, so only further rows push the blocks down: 3 rows of
  // cells 100 high give 200.
  const float extra = girdCard->cell->y * (palace::RowsOf(enemy.Cards.size(), *girdCard->perLine) - 1);
  for (Object* block : {contractCardTra.get(), equipTra.get()})
    block->SetPosition(block->position() - Vec3{0, extra, 0});

  std::vector<PalaceEquipInfo> equips;
  for (const Ids& parts : enemy.Equips) {
    // CardId is kFirstCard plus the number in EquipId, so 12 gives kFirstCard + 12. The cast makes
    // the sum 64 bits wide.
    equips.emplace_back(Json::Object(
        {{"EquipId", parts[0]},
         {"CardId", std::to_string(EquipDataBase::kFirstCard + std::int64_t{Text::IntOr(parts[0])})},
         {"Level", parts[1]},
         {"SkillNew", parts[2]},
         {"SuppleSkill", parts[3]}}));
  }
  for (std::size_t slot = 0; slot < palaceEquips.size(); ++slot) {
    // Runs after all pieces are built, as each slot counts over all of them. With two pieces,
    // slots 2 and up get an empty one.
    palaceEquips.at(slot)->init(slot < equips.size() ? equips[slot] : PalaceEquipInfo(), equips);
  }
}
