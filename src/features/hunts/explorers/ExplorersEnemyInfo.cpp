/*
 * Shows what a mission holds: Enter looks the mission up, opens the panel, then fills grids with
 * themes, enemy cards, contracts and runes. Cards and contracts share one template and
 * ExplorersEnemyCard::Init, and InSlots brings their lists to a fixed length. A click on a card or
 * rune opens its details with the up and down buttons hidden.
 */
#include "features/hunts/explorers/ExplorersEnemyInfo.h"

#include "data/static/CardDataBase.h"
#include "data/static/SkillDataBase.h"
#include "features/hunts/explorers/ExplorersRules.h"
#include "features/hunts/explorers/ExplorersSkillDetails.h"
#include "platform/values/Numbers.h"
#include "ui/kit/cards/RaceFrame.h"
#include "ui/kit/common/Common.h"
#include "ui/kit/common/ImgLoader.h"
#include "ui/kit/details/CardRuneDetailsWindow.h"
#include "ui/kit/lists/FillGrid.h"

using namespace explorers;

namespace {

constexpr std::size_t kMaxCard = 12, kMaxRune = 4, kMaxContract = 6;
const CardRuneDetailsOptions kNoButtons{.btnUp = CardRuneDetailsOptions::ButtonType::Hide,
                                        .btnDown = CardRuneDetailsOptions::ButtonType::Hide};

// Takes the list by value, so the resize leaves the controller's record as it was. It both pads
// and cuts: with 12 slots, 5 cards get 7 blank ones after them, and 14 lose the last 2.
template <class Record>
std::vector<Record> InSlots(std::vector<Record> records, std::size_t slots) {
  records.resize(slots);
  return records;
}

}  // namespace

void ExplorersEnemyCard::Init(const UserCardInfo& card) {
  card_ = card;
  const CardData* base = card ? card.BaseCard() : nullptr;
  // A blank slot and a card that the table lacks both end here, with the mark off and the other
  // widgets untouched.
  m_objCard = base != nullptr;
  if (!base) return;
  Common::LoadCardHead(card.CardId(), m_texHead);
  m_stars->setStarNum(Narrow(Json(base->Star()).integer()), true);
  fram->sprite = RaceFrame(base->Race());
  const SkillData* skill =
      card.HasNoSkillNew() ? nullptr : SkillDataBase::Instance().GetSkillData(card.SkillNew());
  Skill->text = skill ? skill->Name() : "";
  ImgLoader::Show(SkillBg, skill ? ExplorersSkillDetails::IconOf(*skill) : "");
}

void ExplorersEnemyCard::OnClickCard() {
  CardRuneDetailsWindow::ShowUserCard(card_, kNoButtons);
}

void ExplorersEnemyRune::OnRuneClick() {
  CardRuneDetailsWindow::ShowUserRune(m_view->userRuneInfo(), kNoButtons);
}

void ExplorersEnemyInfo::Enter(int mission) {
  const auto& land = ExplorersController::Instance();
  const MissionConfig* config = land.GetMissionConfigByID(mission);
  if (!config) return;
  Open();
  m_labName->text = config->Name;
  m_labelReward->text = "X" + config->Point;

  std::vector<std::string> themes;
  for (const MissionTheme& one : land.MissionTheme) {
    // Missions count from 1 and a theme's times from 0, so mission 3 reads times[2]. A theme whose
    // skill is unknown is left out.
    if (const SkillData* skill = SkillDataBase::Instance().GetSkillData(one.SkillId))
      themes.push_back(fmt::format("{} {} ", skill->Name(), one.Item(mission - 1)));
  }
  FillGrid(themeGrid, theme, themes, [](Label& label, const std::string& text) { label.text = text; });
  FillGrid(enemySwpan, enemy, InSlots(config->cards, kMaxCard), &ExplorersEnemyCard::Init);
  FillGrid(enemyCondition, enemy, InSlots(config->contracts, kMaxContract), &ExplorersEnemyCard::Init);
  // Runes get no blank slots: 2 stay 2, and 6 are cut to 4.
  FillGrid(runes, rune, InSlots(config->runes, std::min(config->runes.size(), kMaxRune)),
           &ExplorersEnemyRune::Init);
}
