/*
 * Works out which camp bonuses a deck earns in a season and shows them, and also shows a card's
 * season skills. CampBonusList::Load asks the server for the levels, CampBonus::List groups them
 * and finds each group's active level, and a CampResonance row draws the result. The row keeps its
 * bonus, so that a preview can open with all its levels. CooperationPower wraps the list in a box
 * and closes it when there is nothing to show. Skills take a separate path, from
 * seams::ShowSeasonSkills to FightCooperationPower.
 */
#include "features/seasons/camps/CooperationPower.h"

#include "data/player/GraceFromGodInfo.h"
#include "data/player/UserData.h"
#include "data/static/SeasonDataBase.h"
#include "data/static/SkillDataBase.h"
#include "features/growth/Offers.h"
#include "features/seasons/SeasonRules.h"
#include "net/Ask.h"
#include "platform/values/Text.h"
#include "ui/framework/UISystem.h"
#include "ui/kit/Seams.h"
#include "ui/kit/boxes/CommonRole.h"
#include "ui/kit/boxes/GeneralBoxes.h"
#include "ui/kit/boxes/LayerInFront.h"
#include "ui/kit/common/ImgLoader.h"
#include "ui/kit/details/SkillMarkup.h"
#include "ui/kit/lists/FillGrid.h"
#include "ui/kit/navigation/OpenWindow.h"

namespace {

struct Need {
  std::string camp;
  std::int64_t count;
};

// Reads "3_2&5_2": two cards of camp 3, and two of camp 5.
std::vector<Need> NeedsOf(const Json& level) {
  // A part without "_" is dropped, and a count that cannot be read becomes 0.
  std::vector<Need> needs;
  for (const std::string& part : Text::Split(level["NeedCamp"].text(), "&")) {
    const auto pieces = Text::Split(part, "_");
    if (pieces.size() >= 2) needs.push_back({pieces[0], Text::Whole(pieces[1]).value_or(0)});
  }
  return needs;
}

// The last level that is reached; one of a single camp has to ask more than those before it.
int ActiveLevel(const std::vector<Json>& levels, const CampBonus::Counts& counts) {
  const auto met = [&](const Need& need) {
    const auto held = std::ranges::find(counts, need.camp, &CampBonus::Counts::value_type::first);
    return held != counts.end() && held->second.integer() >= need.count;
  };
  int active = -1;
  std::int64_t best = 0;
  for (std::size_t i = 0; i < levels.size(); ++i) {
    const std::vector<Need> needs = NeedsOf(levels[i]);
    // A level without needs is passed over here, as all_of is true for an empty list and would
    // count it as reached.
    if (needs.empty() || !std::ranges::all_of(needs, met)) continue;
    // With 5 cards held and levels asking 2, 4 and 3 of one camp, the second stays active: 3 is
    // not above the best of 4. Levels of several camps skip this test, so a later one that is met
    // replaces the active one.
    if (needs.size() == 1 && needs[0].count <= best) continue;
    if (needs.size() == 1) best = needs[0].count;
    active = static_cast<int>(i);
  }
  return active;
}

// The ids are taken by value, since they are read after the wait for the box, when the caller's
// string may be gone.
Task<> ShowSkills(std::string ids) {
  using Box = FightCooperationPower;
  (co_await UISystem::OpenBox<Box>(std::string(Box::kPath), LayerInFront(UILayer::Layer_MessageBox_Medium)))
      ->SecInit(ids);
}

}  // namespace

std::vector<CampBonus> CampBonus::List(const Json& levels, const Counts& counts) {
  std::vector<CampBonus> bonuses;
  for (const Json& level : levels) {
    auto bonus = std::ranges::find(bonuses, level["Group"].text(), &CampBonus::group);
    if (bonus == bonuses.end()) bonus = bonuses.insert(bonus, {.group = level["Group"].text()});
    bonus->levels.push_back(level);
  }
  // Only now, when each group has all its levels, as active is an index into them.
  for (CampBonus& bonus : bonuses) bonus.active = ActiveLevel(bonus.levels, counts);
  seasons::BringForward(bonuses, [](const CampBonus& bonus) { return bonus.active >= 0; });
  return bonuses;
}

void CampResonance::Init(const CampBonus& bonus) {
  // An active of -1 becomes 0. The first level exists, since List makes a group only to put a
  // level in it.
  PreviewInit(bonus, std::max(bonus.active, 0));
  object().SetName(bonus.group);
  m_btnDescribe = true;
}

void CampResonance::PreviewInit(const CampBonus& bonus, int index) {
  bonus_ = bonus;
  const Json level = bonus.levels[static_cast<std::size_t>(index)];
  m_labelLv->text = fmt::format("Lv.{}/{}", level["Priority"].text(), level["GroupNum"].text());
  m_labelName->text = level["Name"].text();
  m_labelDescribe->CampResonanceInit(level["Context"].text());
  // With active at -1 no index matches, so a bonus that is not earned shows no mark.
  m_sprActivated = index == bonus.active;
  const std::vector<Need> needs = NeedsOf(level);
  for (std::size_t i = 0; i < m_objCamps.size(); ++i) {
    m_objCamps[i]->Show(i < needs.size());
    if (i >= needs.size()) continue;
    ImgLoader::Show(m_campPictures[i], "Imgs/Camp/Activated/" + needs[i].camp);
    m_campNames[i]->text = fmt::format("({})", UserData::FindForID(needs[i].camp).Name());
    m_campNumbers[i]->text = fmt::format("x{}", needs[i].count);
  }
}

Task<> CampResonance::OnPreview() {
  using Box = SeasonCampPreview;
  (co_await UISystem::OpenBox<Box>(std::string(Box::kPath), UILayer::Layer_MessageBox_Medium))->Init(bonus_);
}

void SeasonCampPreview::Init(const CampBonus& bonus) {
  FillGrid(m_gridItem, m_pobjCampResonance, bonus.levels,
           [&](CampResonance& row, const Json&, int level) { row.PreviewInit(bonus, level); });
}

Task<bool> CampBonusList::Load(CampBonus::Counts counts) {
  const auto answer = co_await Ask(this, "seasonmapstage.php?do=GetCampGain");
  // A failed request gets no message here; this one is for an answer without bonuses. Both end in
  // false.
  if (answer && !answer.Data()) AlphaBox::Tell("SeasonCooperationPowerOver");
  if (!answer || !answer.Data()) co_return false;
  FillGrid(m_gridItem, m_pobjCampResonance, CampBonus::List(answer.Data(), counts), &CampResonance::Init);
  co_return true;
}

void CampBonusList::OnCardGrowth() {
  if (auto* box = object().GetAbove<CooperationPower>()) box->Confirm();  // it would lie over that window
  OpenWindow(&CardGrowth::ChangeIndex, CardGrowth::SoulReleaseTab);
}

void CampBonusList::OnRole() {
  CommonRole::Show(2);
}

Task<> CooperationPower::CampInit(CampBonus::Counts counts) {
  if (!co_await m_list->Load(std::move(counts))) Confirm();
}

void Cooperationskill::Init(const SkillData& skill) {
  m_labSkillName->text = skill.Name();
  const std::string description = skill.GetFullDesc(SeasonDataBase::Instance().SeasonGlobal, 0, false);
  m_labSkillContext->CooperationPowerInit(skill_markup::Describe(skill, description, {}));
  m_labSkillContext->object().Need<HtmlLabel>().Process();  // now: the table asks how high it is
}

void FightCooperationPower::SecInit(std::string_view ids) {
  std::vector<const SkillData*> skills;
  for (const std::string& id : Text::Split(ids, "_")) {
    // Ids that the database does not know are left out, so each row gets a real skill.
    if (const SkillData* skill = SkillDataBase::Instance().GetSkillData(id)) skills.push_back(skill);
  }
  FillGrid(m_grid, m_objCooperationskill, skills,
           [](Cooperationskill& row, const SkillData* skill) { row.Init(*skill); });
  m_grid->Reposition();
}

void seams::ShowSeasonSkills(const std::string& ids) {
  ShowSkills(ids);
}
