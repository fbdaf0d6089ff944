/*
 * Lists a season's tasks in one scroll view, a row showing the task's text with its progress, a
 * bar and the awards. ShowSeason sorts the controller's current tasks, keeps them with the
 * season's id and then has the rows drawn; the handler bound in Init fills a row from that kept
 * list by its index. The list and the id must therefore be replaced before ShowRows is called.
 */
#include "features/activitycentre/consumption/ActivityConsumption.h"

#include <fmt/format.h>

#include "ui/kit/common/Ratio.h"

namespace {

bool IsDigit(char c) {
  return c >= '0' && c <= '9';
}

// Puts the progress in place of the first pair like "0/1,000", else of the last number that stands alone.
std::string WithProgress(std::string text, const std::string& progress) {
  // Commas count as part of a number, so "1,000" is taken as one. With 250/1000 as progress,
  // "Spend 0 / 1,000 stones" becomes "Spend 250/1000 stones": blanks around the slash go too.
  constexpr std::string_view kNumber = "0123456789,", kBlanks = " \t\n\v\f\r";
  const auto after = [&](std::string_view letters, std::size_t from) {
    return std::min(text.find_first_not_of(letters, from), text.size());
  };
  const auto isWord = [&](std::size_t at) {
    return at < text.size() && std::isalnum(static_cast<unsigned char>(text[at]));
  };
  std::size_t last = text.size(), length = 0;
  for (std::size_t at = 0, end = 0; at < text.size(); at = end) {
    end = at + 1;
    if (!IsDigit(text[at])) continue;
    end = after(kNumber, at);
    const std::size_t slash = after(kBlanks, end);
    const std::size_t second =
        slash < text.size() && text[slash] == '/' ? after(kBlanks, slash + 1) : text.size();
    if (second < text.size() && IsDigit(text[second]))
      return text.replace(at, after(kNumber, second) - at, progress);
    // A number that touches a letter belongs to a word: in "Day7: spend 300" the 7 is passed over
    // and 300 is replaced. Later numbers overwrite earlier ones, and a length still 0 at the end
    // leaves the text as it is.
    if ((at == 0 || !isWord(at - 1)) && !isWord(end)) last = at, length = end - at;
  }
  return length == 0 ? text : text.replace(last, length, progress);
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
    // The index is checked before the award is read, as there may be more slots than awards.
    const bool used = i < std::min(task.Award.size(), MaxRewardItemCount) && task.Award[i].AwardType != 0;
    rewardItems[i]->object().Show(used);
    if (!used) continue;
    const Json award = task.Award[i].UiRecord();
    // A slot is filled again only when its award differs from the last one it got. A hidden slot
    // keeps its key, so the same award can return without a new SetData.
    if (const std::string key = award.dump(); std::exchange(rewardItemKeys[i], key) != key)
      rewardItems[i]->SetData(award);
  }
}

quests::Quests ActivityConsumption::InDisplayOrder(quests::Quests tasks) {
  std::ranges::sort(tasks, {}, [](const QuestSeasonTaskData& task) {
    // Rewarded is asked first, so a rewarded task goes last even if it also counts as finished.
    // Rewarded 3, unfinished 5 and finished 9 come out as 9, 5, 3; equals go by QuestId.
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
