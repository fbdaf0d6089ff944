/*
 * Draws the map of the current run and leads the player from fight to fight. The way goes from
 * ShowStage to the battle detail, whose callback starts OnBattle; the result is booked, and then
 * the run either ends through ShowResult or goes on with a redrawn map. A pending blessing has to
 * be chosen before a fight can start. Redraw replaces disturbances_ and m_CurrentStagesData, so
 * code that needs the old values copies them beforehand.
 */
#include "features/abyss/run/CrystalAbyssMapUI.h"

#include "battle/Battle.h"
#include "data/static/SkillDataBase.h"
#include "features/abyss/Rules.h"
#include "features/abyss/run/CrystalAbyssBattleDetail.h"
#include "features/abyss/run/CrystalAbyssBlessing.h"
#include "features/abyss/run/CrystalAbyssEnvironmentalChanges.h"
#include "features/abyss/run/CrystalAbyssResult.h"
#include "net/Ask.h"
#include "ui/framework/OnTop.h"
#include "ui/kit/lists/FillGrid.h"
#include "ui/kit/navigation/OpenWindow.h"

using namespace abyss;
using StageData = AbyssLayerInstanceStagesData;

// An id without a skill shows the "gievup" mark in place of title and entry. The -1 of a player
// who took no blessing passes through here as well.
static void ShowBlessing(Object& item, int id) {
  const SkillData* skill = SkillDataBase::Instance().GetSkillData(std::to_string(id));
  item.Descendant("gievup")->Show(!skill);
  item.Descendant("title")->Get<Label>()->text =
      skill ? UserAbyssData::GetBuffNameById(skill->SkillCategory()) : "";
  auto& entry = *item.GetBelow<CrystalAbyssEntryDetails>();
  entry.object().Show(skill != nullptr);
  entry.Show(id);
}

void CrystalAbyssMapBtn::Init(const StageData& stage, bool isCurrent) {
  m_isBattle = isCurrent;
  m_labelBtnTitle->text = stage.nickname();
  // The markers stand for the events 1, 2, 3 and so on, in the order of the children, so that
  // order must match the event numbers.
  int event = 0;
  for (Object* marker : m_gainChange->object().children()) {
    marker->Show(stage.HasEvent(++event));
    SetGrey(*marker, stage.passed());
  }
  m_gainChange->Reposition();
  m_bg->grey = stage.passed();
  ChangeState(isCurrent        ? AbyssMapState::Battle
              : stage.passed() ? AbyssMapState::FINISHED
                               : AbyssMapState::UnBattle);
}

void CrystalAbyssMapBtn::ChangeState(AbyssMapState state) {
  constexpr Color kAhead{247 / 255.f, 211 / 255.f, 126 / 255.f, 1},
      kPassed{179 / 255.f, 184 / 255.f, 189 / 255.f, 1};
  m_labelBtnTitle->color = state == AbyssMapState::FINISHED ? kPassed : kAhead;
  m_objBattleBtn->Show(state == AbyssMapState::Battle);
  m_light->Show(state == AbyssMapState::Battle);
  m_objFishBtn->Show(state == AbyssMapState::FINISHED);
}

void CrystalAbyssMapBtn::OnClickSelf() {
  // Only the button of the current stage reacts.
  if (m_isBattle) object().GetAbove<CrystalAbyssMapUI>()->ShowStage();
}

void CrystalAbyssMapUI::OnLoad(Navigation&) {
  // The map keeps its own list, because CreatAdditionProp adds to it directly. Zeros are dropped,
  // so they take no cell. Nothing is drawn yet; that waits for the title in RefreshMapUIData.
  blessings_ = run().ins_buff_player();
  std::erase(blessings_, 0);
}

Task<> CrystalAbyssMapUI::LoadAnew() {
  co_await NeedAbyss();
  // The reloaded data may hold no run any more, and then there is no map to show.
  if (!run()) co_return OnClickClose();
  blessings_ = run().ins_buff_player();
  std::erase(blessings_, 0);
  Redraw();
}

void CrystalAbyssMapUI::RefreshMapUIData(const std::string& title) {
  m_AbyssName->text = title;
  Redraw();
}

void CrystalAbyssMapUI::Redraw() {
  constexpr int kDestinedCategory = 32;
  m_CollectCrystalNum->text = std::to_string(run().base_abcrystal() + run().enhance_abcrystal());
  ShowFightsLeft(run().number());
  // Shown for any spell id other than 0.
  m_Tianxuan->Show(season().destiny_card_config().enhance_spell());
  m_TianxuanTitle->text = UserAbyssData::GetBuffNameById(kDestinedCategory);
  disturbances_ = run().modifiers_enemy();
  FillGrid(m_objEntryGrid, m_disturbance, disturbances_, &CrystalAbyssEntryDetails::Show);
  FillGrid(m_objAdditionGird, m_blessing, blessings_, [](Object& item, int id) { ShowBlessing(item, id); });
  const Vec3 first = m_objAdditionGird->object().position();
  // Puts the button right behind the last blessing: with three of them in cells 80 wide it stands
  // 240 to the right of the grid's position.
  m_objAdditionBtn->SetPosition(
      {first.x + static_cast<float>(blessings_.size()) * m_objAdditionGird->cell->x, first.y});
  m_objAdditionBtn->Show(BlessingIsPending(run()));

  // Must be emptied first, since the loop takes the first stage not yet passed only while this is
  // empty. If all are passed it stays empty, and ShowStage does nothing.
  m_CurrentStagesData = {};
  const std::vector<StageData> all = run().stages();
  for (std::size_t i = 0; i < stages.size(); ++i) {
    stages[i]->object().Show(i < all.size());
    if (i >= all.size()) continue;
    const bool current = !m_CurrentStagesData && !all[i].passed();
    if (current) m_CurrentStagesData = all[i];
    stages[i]->Init(all[i], current);
  }
}

void CrystalAbyssMapUI::ShowFightsLeft(int used) {
  m_UseBattleCount->text = OutOf(season().nob_limits() - used, season().nob_limits());
}

// Returns true whenever a blessing is pending, which tells the caller to stop, and not whether a
// window was opened.
bool CrystalAbyssMapUI::OfferBlessing() {
  if (!BlessingIsPending(run())) return false;
  if (auto* window = OpenWindow<CrystalAbyssBlessing>())
    window->callBack = {this, &CrystalAbyssMapUI::CreatAdditionProp};
  return true;
}

void CrystalAbyssMapUI::CreatAdditionProp(int id) {
  // Copied before Redraw loads the new disturbances, so that the two can be compared afterwards.
  const std::vector<int> before = disturbances_;
  blessings_.push_back(id);
  Redraw();
  EnvironmentalChanges(before, {});
}

void CrystalAbyssMapUI::OnClickBattle() {
  // The stage buttons call ShowStage without this check, which is why OnBattle asks again.
  if (!OfferBlessing()) ShowStage();
}

void CrystalAbyssMapUI::ShowStage() {
  if (!m_CurrentStagesData) return;
  OpenWindow(&CrystalAbyssBattleDetail::InIt, *m_AbyssName->text + " - " + m_CurrentStagesData.nickname(),
             m_CurrentStagesData, disturbances_, {this, [this] { OnBattle(); }});
}

Task<> CrystalAbyssMapUI::OnBattle() {
  if (OfferBlessing()) co_return;
  // A copy, because Redraw moves m_CurrentStagesData on to the next stage while the events of the
  // fought one are still needed below.
  const StageData fought = m_CurrentStagesData;
  const std::vector<int> before = disturbances_;
  const battle::End end =
      co_await battle::Fight(&BattleGroundBase::StartCrystalAbyssBattle, fought.stage_id());
  const BattleResult result(end.result);
  // Booked straight after the fight, before any waiting, so that run() is up to date when Redraw
  // reads it.
  UserAbyssData::BookBattle(result);
  co_await OnTop(this);

  const LayerComplete summary = result.layer_complete();
  if (summary.state() == LayerComplete::Cleared || summary.state() == LayerComplete::Lost) {
    const bool cleared = summary.state() == LayerComplete::Cleared;
    // Redraw is not called when the run ends, so the last button is set to finished by hand.
    if (cleared) stages[stages.size() - 1]->ChangeState(CrystalAbyssMapBtn::AbyssMapState::FINISHED);
    ShowResult(cleared, summary, IsBreakThrough(summary));
    co_return;
  }
  if (!summary || summary.state() == LayerComplete::GoesOn) Redraw();
  // Events follow only a won fight in a run that goes on.
  if (!end.won || summary.state() != LayerComplete::GoesOn) co_return;
  Callback<> bless;
  if (fought.HasEvent(StageData::Blessing)) bless = {this, &CrystalAbyssMapUI::OnClickAddition};
  // With both events the blessing is handed to the box as its follow-up, so the changes are seen
  // before the offer opens.
  if (fought.HasEvent(StageData::Disturbance))
    EnvironmentalChanges(before, bless);
  else
    bless();
}

Task<> CrystalAbyssMapUI::EnvironmentalChanges(std::vector<int> before, Callback<> then) {
  // disturbances_ must already hold the new state, so Redraw has to run before this method.
  const DisturbanceChange change = CompareDisturbances(before, disturbances_);
  if (change.after.empty()) co_return;
  auto box = co_await UISystem::OpenBox<CrystalAbyssEnvironmentalChanges>();
  box->OnRefresh(change, then);
}

void CrystalAbyssMapUI::ShowResult(bool won, const LayerComplete& summary, bool breakThrough) {
  ShowFightsLeft(summary.fight_num());
  // Closing the result also closes the map, through the callback.
  OpenWindow(&CrystalAbyssResult::Enter, won, summary, breakThrough, {this, [this] { OnClickClose(); }});
}

Task<> CrystalAbyssMapUI::OnClickGiveUp() {
  auto box = co_await UISystem::OpenBox<CrystalAbyssGiveUp_MsgBox>();
  // Here 1 is the answer that goes on, while in CrystalAbyssPropConsumMsgBox 1 means no.
  if (co_await box->Result() != 1) co_return;
  const auto answer = co_await Act(
      this, [] { return Service::CloseInstance(); },
      [](const auto& told) { UserAbyssData::BookRetreat(told.data()); });
  // Giving up is shown as a lost run. If the request fails, the map simply stays.
  if (answer) ShowResult(false, LayerComplete(answer["layer_complete"]), false);
}

// Moves the row of disturbances one cell to the left with each tap, until its end is reached.
void CrystalAbyssMapUI::OnClickMoveLook() {
  const float item = m_objEntryGrid->cell->x;
  // The farthest position to the left, or 0 if all fits. Five cells of 100 in a panel 350 wide
  // give -150, so taps move from 0 to -100, then to -150, and no further.
  const float lowest =
      std::min(m_objEntryPanel->panel().clipSize->x - item * static_cast<float>(disturbances_.size()), 0.f);
  m_objEntryPanel->MoveTo({std::max(m_objEntryPanel->object().position().x - item, lowest), 0});
}
