#pragma once

#include <array>
#include <functional>
#include <optional>
#include <string>
#include <vector>

namespace activitycentre {

enum class Channel { Activity, Daily, Other };
enum class ModuleType { TreasureTower, Gacha, QuestCollection, Consumption };

// What the list offers. Every quest season is a QuestCollection, whichever page shows it.
struct Entry {
  bool IsSame(const Entry& other) const {
    return moduleType == other.moduleType && seasonUUID == other.seasonUUID;
  }

  ModuleType moduleType = ModuleType::TreasureTower;
  std::string buttonName;
  std::string seasonUUID = {};
};

std::optional<Channel> ChannelOfClass(std::string_view seasonClass);
int PageOfTemplate(std::string_view viewTempl, int pages);  // of a season; -1 for none

// The entries of the three channels, the filter, and what is selected. An index counts all entries of the
// current channel, also those that the filter hides.
class Channels {
 public:
  using Lists = std::array<std::vector<Entry>, 3>;
  explicit Channels(std::function<bool(const Entry&)> hasRedHint) : hasRedHint_(std::move(hasRedHint)) {}

  void Rebuild(Lists lists);                // what was selected stays so, if it is still there
  void Select(Channel channel, int index);  // or what comes nearest
  void SwitchFilter();
  void EnsureCurrentModuleSelectionVisible();  // after red hints have changed

  Channel CurrChannelType() const { return channel_; }
  int CurrModuleIndex() const { return index_; }  // -1 for none
  bool IsFilterRedOnly() const { return redOnly_; }
  bool HasActivities(Channel channel) const { return !ListOf(channel).empty(); }
  const Entry* At(int index) const;
  const Entry* Current() const { return At(index_); }
  bool IsVisible(int index) const;
  std::vector<int> Visible() const;

 private:
  const std::vector<Entry>& ListOf(Channel channel) const { return lists_.at(static_cast<int>(channel)); }

  std::function<bool(const Entry&)> hasRedHint_;
  Lists lists_;
  Channel channel_ = Channel::Activity;
  int index_ = -1;
  bool redOnly_ = false;
};

}  // namespace activitycentre
