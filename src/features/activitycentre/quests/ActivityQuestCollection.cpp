/*
 * Draws the current season from what QuestController keeps: the quests of the chosen tab as rows,
 * red points on the tab buttons, and the stage rewards on one of two progress bars. ShowSeason
 * settles the tab first, because the list is filtered by it, then fills the list and the track.
 * Rows read displayQuests by index when they are bound, so the list is replaced before ShowRows is
 * given its size.
 */
#include "features/activitycentre/quests/ActivityQuestCollection.h"

#include "features/activitycentre/quests/QuestRow.h"

namespace {

constexpr Color SelectedTabTextColor{40 / 255.f, 36 / 255.f, 35 / 255.f, 1};
constexpr Color UnselectedTabTextColor{1, 1, 1, 1};

quests::Quests InTab(int tab) {
  return quests::QuestsInTab(QuestController::Instance().CurrentQuests(), tab);
}

}  // namespace

void ActivityQuestCollection::Init() {
  // The handler reads the fields at the time of binding, so one registration serves every later
  // season and tab.
  scrollView->SetBindHandler([this](ActivityQuestCollectionObj& row, int index) {
    row.Refresh(displayQuests.at(static_cast<std::size_t>(index)), seasonUUID_, expIcon_);
  });
  QuestSeasonModule::Init();
}

// Needs a current season with a known summary. That is enough to start with: until the detail has
// come, the list and the track are drawn empty.
void ActivityQuestCollection::ShowSeason(bool seasonChanged, bool resetScrollPosition) {
  const auto season = QuestController::Instance().CurrentSeasonSummary();
  seasonUUID_ = season->SeasonUUID;
  expIcon_ = season->ExpIcon;
  quests::SetIconTexture(*tex_exp_icon, expIcon_);
  RefreshQuestTabState();
  RefreshQuestList(resetScrollPosition);
  RefreshStageRewards(resetScrollPosition);
}

void ActivityQuestCollection::ClearSeason() {
  displayQuests.clear();
  quests::SetIconTexture(*tex_exp_icon, "");
  sliderButtonGroup->object().Hide();
  RefreshStageRewards(true);
}

void ActivityQuestCollection::OnQuestTabChanged(int index) {
  currentQuestTabIndex = index;
  RefreshQuestList(false);
}

void ActivityQuestCollection::RefreshQuestTabState() {
  // Without a detail nobody knows yet which tabs have quests, so the player's choice is left as it
  // is.
  if (!QuestController::Instance().CurrentSeasonDetail()) return sliderButtonGroup->object().Show();
  const bool daily = !InTab(quests::Daily).empty(), seasonly = !InTab(quests::Seasonly).empty();
  sliderButtonGroup->object().Show(daily || seasonly);
  currentQuestTabIndex = quests::ResolveQuestTabIndex(currentQuestTabIndex, daily, seasonly);
  sliderButtonGroup->SetSelectedIndex(currentQuestTabIndex, false, false);
}

void ActivityQuestCollection::RefreshQuestList(bool resetToTop) {
  displayQuests = InTab(currentQuestTabIndex);
  RefreshTabVisualState();
  ShowRows(displayQuests.size(), resetToTop);
}

// Buttons are matched to tabs by position, so their order must follow the tab numbers. Each red
// point looks at the quests of its own tab, so a tab that is not open can show one too.
void ActivityQuestCollection::RefreshTabVisualState() {
  for (int tab = 0; const auto& button : sliderButtonGroup->buttons) {
    button->object().GetBelow<Label>()->color =
        tab == currentQuestTabIndex ? SelectedTabTextColor : UnselectedTabTextColor;
    button->object()
        .Child("spr-red-point")
        ->Show(std::ranges::any_of(InTab(tab), &QuestSeasonTaskData::HasClaimableReward));
    ++tab;
  }
}

// One stage shows the final bar, two or more show the track, and none hides both. Points read 0
// without a detail.
void ActivityQuestCollection::RefreshStageRewards(bool resetScrollPosition) {
  const auto season = QuestController::Instance().CurrentSeasonDetail();
  const auto stages = QuestController::Instance().CurrentStageRewards();
  const int points = season ? season->ExpCuml : 0;
  txt_prop_count->text = std::to_string(points);
  finalAwardProgressBar->object().Show(stages.size() == 1);
  awardProgressBar->object().Show(stages.size() > 1);
  if (stages.size() == 1) finalAwardProgressBar->Refresh(stages.front(), points, expIcon_);
  if (stages.size() < 2) return;

  const auto nodes = awardProgressBar->RebuildNodes(static_cast<int>(stages.size()), resetScrollPosition);
  std::vector<std::int64_t> steps;
  for (const QuestSeasonStageRewardData& stage : stages) {
    // Before the push, steps.size() is the index of this stage: 0 for the first, 1 for the second.
    // Pushing first would shift each reward by one node.
    nodes[steps.size()]->Get<ActivityQuestPhaseAward>()->Refresh(stage);
    steps.push_back(stage.NeedExp);
  }
  awardProgressBar->SetFilledProgress(points, steps);
  // Other refreshes do not scroll, so the track is not pulled away from where the player looks.
  if (resetScrollPosition)
    awardProgressBar->EnsureNodeVisible(quests::GetFocusStageRewardIndex(stages, points), false);
}
