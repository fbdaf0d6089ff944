#include "features/activitycentre/consumption/ActivityConsumption.h"

#include <fmt/format.h>

#include <regex>

#include "ui/kit/common/Ratio.h"

namespace {

// Puts the progress in place of the first pair like "0/1,000", else of the last number that stands alone.
std::string WithProgress(std::string text, const std::string& progress) {
  static const std::regex pair(R"(\d[\d,]*\s*/\s*\d[\d,]*)");
  static const std::regex number(R"((?:^|[^A-Za-z0-9])(\d[\d,]*)(?![A-Za-z0-9]))");
  std::smatch found;
  if (std::regex_search(text, found, pair)) return text.replace(found.position(), found.length(), progress);
  for (std::sregex_iterator it(text.begin(), text.end(), number), end; it != end; ++it) found = *it;
  return found.empty() ? text : text.replace(found.position(1), found.length(1), progress);
}

}  // namespace

std::string ActivityConsumptionObj::BuildDescriptionText(const QuestSeasonTaskData& task) {
  if (task.Description.empty()) return "";
  const auto [progress, target] = quests::GetProgressValue(task);
  return quests::WithRewardTimes(WithProgress(task.Description, fmt::format("{0}/{1}", progress, target)),
                                 task);
}

void ActivityConsumptionObj::Refresh(const QuestSeasonTaskData& task, const std::string& currentSeasonUUID) {
  Bind(task, currentSeasonUUID);
  txt_desc->text = BuildDescriptionText(task);
  const auto [progress, target] = quests::GetProgressValue(task);
  spr_progress_bar->value = Ratio(progress, target);
  spr_progress_bar->foreground->Show(progress > 0);

  rewardItemKeys.resize(rewardItems.size());
  for (std::size_t i = 0; i < rewardItems.size(); ++i) {
    const bool used = i < std::min(task.Award.size(), MaxRewardItemCount) && task.Award[i].AwardType != 0;
    rewardItems[i]->object().Show(used);
    if (!used) continue;
    const Json award = task.Award[i].UiRecord();
    if (const std::string key = award.dump(); std::exchange(rewardItemKeys[i], key) != key)
      rewardItems[i]->SetData(award);
  }
}

quests::Quests ActivityConsumption::InDisplayOrder(quests::Quests tasks) {
  std::ranges::sort(tasks, {}, [](const QuestSeasonTaskData& task) {
    return std::pair(task.Rewarded() ? 2 : task.Finished() ? 0 : 1, task.QuestId);
  });
  return tasks;
}

void ActivityConsumption::Init() {
  scrollView->SetBindHandler([this](ActivityConsumptionObj& row, int index) {
    if (index < std::ssize(displayItems)) row.Refresh(displayItems[index], seasonUUID_);
  });
  QuestSeasonModule::Init();
}

void ActivityConsumption::ShowSeason(bool, bool resetScrollPosition) {
  displayItems = InDisplayOrder(QuestController::Instance().CurrentQuests());
  seasonUUID_ = QuestController::Instance().CurrentSeasonUUID();
  ShowRows(displayItems.size(), resetScrollPosition);
}
