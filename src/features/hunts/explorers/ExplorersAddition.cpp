/*
 * Fills a window with the cards and equipment that get a bonus, either in points or as a skill.
 * The window's Init picks one of the controller's two lists by type, splits it into cards and
 * equipment, pads both and fills two grids, whose cells look their ids up in the static tables. A
 * click on a card's skill goes up to the window, which holds the details view for all its cards.
 */
#include "features/hunts/explorers/ExplorersAddition.h"

#include "data/static/CardDataBase.h"
#include "data/static/EquipDataBase.h"
#include "data/static/SkillDataBase.h"
#include "features/hunts/explorers/ExplorersRules.h"
#include "ui/kit/common/Common.h"
#include "ui/kit/common/ImgLoader.h"
#include "ui/kit/lists/FillGrid.h"

using explorers::MissionAddition;

void ExplorersAdditionCard::Init(const MissionAddition& addition) {
  const CardData* card = CardDataBase::Instance().GetCardForID(addition.CardId);
  if (!card) return;
  CardObject::Create(CardObject::Type::Small, m_cardAnchor)->Init(card);
  m_objScore = addition.Type == MissionAddition::kScore;
  m_labScore->text = "+" + addition.Value;
  // Value holds points for one type and a skill id for the other, so the lookup is made for
  // strength alone. Otherwise skill stays null and the method ends before it reads a name and an
  // icon from it.
  if (addition.Type == MissionAddition::kStrength)
    skill = SkillDataBase::Instance().GetSkillData(addition.Value);
  m_objStrength = skill != nullptr;
  if (!skill) return;
  m_labSkill->text = explorers::ShortSkillName(skill->Name());
  ImgLoader::Show(m_texSkill, ExplorersSkillDetails::IconOf(*skill));
}

void ExplorersAdditionCard::OnClickShowSkill() {
  object().GetAbove<ExplorersAddition>()->m_skillDetails->Init(skill);
}

void ExplorersAdditionEquip::Init(const MissionAddition& addition) {
  const EquipData* equip = EquipDataBase::Instance().GetEquipForCardId(addition.CardId);
  if (!equip) return;
  m_labName->text = equip->Name();
  ImgLoader::Show(m_texIcon, "Imgs/Equips/Equip_" + equip->ImageId());
  if (addition.Type == MissionAddition::kScore) m_labEffect->text = "+" + addition.Value;
  const SkillData* skill = SkillDataBase::Instance().GetSkillData(addition.Value);
  if (addition.Type == MissionAddition::kStrength && skill)
    m_labEffect->text = Common::FillByKey("Explorers_Equip_Label", {skill->Name(), addition.Times});
}

void ExplorersAddition::Init(int type) {
  constexpr std::size_t kScoreSlots = 5, kStrengthSlots = 4, kEquipSlots = 3;
  const bool score = type == MissionAddition::kScore;
  m_labTitle->stringID = score ? "text_jifenjiachang" : "text_qiangdujiacheng";
  m_labCards->stringID = score ? "ui_Explorers_ScoreAddition" : "ui_Explorers_StrengthAddition";
  m_labEquips->stringID = score ? "ui_Explorers_ScoreAddition_Equip" : "ui_Explorers_StrengthAddition_Equip";

  const auto& land = ExplorersController::Instance();
  std::vector<MissionAddition> cards, equips;
  // An id of 20001 goes to the equipment, 20000 to the cards.
  for (const MissionAddition& addition : score ? land.ScoreAddtions : land.StrengthAdditions)
    (addition.isEquipment() ? equips : cards).push_back(addition);
  // This pads and never cuts: 2 score cards get 3 blank entries to fill the 5 slots, while 7 stay
  // 7. A blank entry names no card, so its cell's Init returns early.
  cards.resize(std::max(cards.size(), score ? kScoreSlots : kStrengthSlots));
  equips.resize(std::max(equips.size(), kEquipSlots));
  FillGrid(m_gridCards, m_card, cards, &ExplorersAdditionCard::Init);
  FillGrid(m_gridEquips, m_equip, equips, &ExplorersAdditionEquip::Init);
}
