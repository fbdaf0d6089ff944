/*
 * Shows what a fighter wears, together with name, head picture and hit points. Init has WornBy
 * turn the equipment among the fighter's cards into items, then gives each slot the items of its
 * type. Each item also receives the whole list of worn pieces.
 */
#include "battle/window/BattleGround_Equip.h"

#include "battle/flow/BattleGroundBase.h"
#include "platform/values/Numbers.h"
#include "ui/kit/common/Common.h"
#include "ui/kit/common/ImgLoader.h"

namespace {

constexpr int kFirstCardId = 20000, kNotShown = 100;

// Equipment comes among the cards of a fighter.
std::vector<UserEquipInfo> WornBy(const Json& fighter) {
  std::vector<UserEquipInfo> worn;
  for (Json card : fighter["Cards"]) {
    const auto cardId = card["CardId"].integer();
    // Equipment ids are offset by 20000: card 20007 becomes EquipId 7, while 20000 itself is
    // passed over.
    if (cardId <= kFirstCardId) continue;
    card.set("EquipId", std::to_string(cardId - kFirstCardId));
    if (cardId - kFirstCardId == kNotShown) continue;
    // The item is built from the card, so the fields added here must be in place before
    // emplace_back. A missing AddHp counts as "0".
    card.set("ForgeProcess", card["AddHp"].text("0"));
    worn.emplace_back(card);
  }
  return worn;
}

}  // namespace

void EquipBattle::init(const UserEquipInfo& item, const std::vector<UserEquipInfo>& worn, bool colourSkills) {
  EquipInfo::init(item, worn, colourSkills);
  // Comes after the base class's init, so that its setting does not have the last word.
  m_Obj_wearInfo = false;
}

std::optional<int> EquipBattle::season() const {
  return object().GetAbove<BattleGroundBase>()->Season;
}

void BattleGround_Equip::Init(const Json& fighter) {
  m_pobjLabelNickName->text = fmt::format("Lv.{} {}", fighter["Level"].text(), fighter["NickName"].text());
  ImgLoader::Show(m_pobjHeadImg, Common::GetCardHeadPath(fighter["Avatar"].text(), fighter["Sex"].text()));
  const std::int64_t hp = Narrow(fighter["HP"].integer());
  const int added = Narrow(fighter["addHP"].integer());
  // "HP" already includes the addition: 1200 with an addHP of 200 reads as 1000 and +200.
  m_pobjHP->text = fmt::format("HP: {}[00ff00] +{}", hp - added, added);

  const std::vector<UserEquipInfo> worn = WornBy(fighter);
  int type = 0;
  for (auto& slot : equips) {
    // Types count from 1 in the order of the slots. A slot without a matching item gets its
    // background and nothing else.
    slot->InitBg(++type);
    for (const UserEquipInfo& item : worn) {
      if (item.EquipType() == std::to_string(type)) slot->init(item, worn, true);
    }
  }
}
