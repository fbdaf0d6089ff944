/*
 * Holds the activity centre's lists by channel and keeps the selection on an entry that can be
 * seen. Rebuild, Select and SwitchFilter all end in EnsureCurrentModuleSelectionVisible, which
 * corrects the index after a change of list, channel or filter.
 */
#include "features/activitycentre/window/Channels.h"

#include <algorithm>

#include "platform/values/Json.h"
#include "platform/values/Text.h"

namespace activitycentre {

std::optional<Channel> ChannelOfClass(std::string_view seasonClass) {
  if (seasonClass == "activity") return Channel::Activity;
  if (seasonClass == "daily") return Channel::Daily;
  if (seasonClass == "other") return Channel::Other;
  return std::nullopt;
}

int PageOfTemplate(std::string_view viewTempl, int pages) {
  const std::string name = Text::Lower(viewTempl);
  std::int64_t page = Json(name).integer(-1);
  if (name.empty() || name == "default") page = static_cast<int>(ModuleType::QuestCollection);
  if (name == "reward-list") page = static_cast<int>(ModuleType::Consumption);
  // Compared before narrowing, so a number too large for an int also gives -1.
  return page >= 0 && page < pages ? static_cast<int>(page) : -1;
}

void Channels::Rebuild(Lists lists) {
  // A copy, because the current entry lies in the lists that are replaced next.
  const std::optional<Entry> before = Current() ? std::optional(*Current()) : std::nullopt;
  lists_ = std::move(lists);
  Select(channel_, 0);
  // Only the channel that Select has settled on is searched; if the entry is not there, the
  // selection from index 0 stands.
  for (int index = 0; before && At(index); ++index) {
    if (At(index)->IsSame(*before)) return Select(channel_, index);
  }
}

void Channels::Select(Channel channel, int index) {
  channel_ = Channel::Activity;
  // The wanted channel comes first, then the fixed order; if all are empty it stays Activity.
  for (Channel candidate : {channel, Channel::Activity, Channel::Daily, Channel::Other}) {
    if (!HasActivities(candidate)) continue;
    channel_ = candidate;
    break;
  }
  index_ = index;
  EnsureCurrentModuleSelectionVisible();
}

void Channels::SwitchFilter() {
  redOnly_ = !redOnly_;
  EnsureCurrentModuleSelectionVisible();
}

void Channels::EnsureCurrentModuleSelectionVisible() {
  if (IsVisible(index_)) return;
  const std::vector<int> visible = Visible();
  // Without the filter every index is visible, so the nearest one is taken: 9 in a list of 4
  // becomes 3.
  index_ = visible.empty() ? -1 : redOnly_ ? visible.front() : std::clamp(index_, 0, visible.back());
}

const Entry* Channels::At(int index) const {
  const std::vector<Entry>& list = ListOf(channel_);
  return index >= 0 && index < std::ssize(list) ? &list[index] : nullptr;
}

bool Channels::IsVisible(int index) const {
  return At(index) && (!redOnly_ || hasRedHint_(*At(index)));
}

std::vector<int> Channels::Visible() const {
  std::vector<int> visible;
  for (int index = 0; At(index); ++index) {
    if (IsVisible(index)) visible.push_back(index);
  }
  return visible;
}

}  // namespace activitycentre
