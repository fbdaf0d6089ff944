/*
 * Keeps a list of rewards and the set of picked indices, and shows both in a virtual scroll view.
 * A click on a row's button arrives in OnToggleRewardItem, which changes the set; ShowSelection
 * then brings counter, confirm button and visible rows up to date. Confirming hands copies of the
 * picked entries to the callback, and the window neither closes nor clears itself.
 */
#include "ui/kit/items/RewardsSelectorWindow.h"

#include "ui/framework/UISystem.h"

RewardsSelectorWindow* RewardsSelectorWindow::Create() {
  return UISystem::CreateWindow<RewardsSelectorWindow>(
      "GUI/CommonWindows/PropInfoBox/UIRewardsSelectorWindow");
}

void RewardsSelectorWindow::OnLoad(Navigation& navigation) {
  navigation.startTransferEffect = false;
  navigation.transparent = true;
  // Runs whenever the view binds a row to an index. ShowSelected must follow Init, which resets
  // the row to unselected.
  scrollview_rewards->SetBindHandler([this](PropGiftBagBoxRewards& row, int index) {
    row.Init(rewardEntries.at(static_cast<std::size_t>(index)), index, true);
    row.ShowSelected(selectedEntryIndices.contains(index));
  });
}

void RewardsSelectorWindow::Init(const Json& awards, const std::string& title, const std::string& tips,
                                 Callback<const Selection&> callback, int max) {
  // Callback and limit are set before the list, because SetRewardData ends in ShowSelection, which
  // already prints the limit.
  confirmCallback = std::move(callback);
  maxSelectCount = std::max(max, 1);
  m_labTitle->text = title;
  m_labTips->text = tips;
  SetRewardData(awards);
}

void RewardsSelectorWindow::SetRewardData(const Json& fixed, const Json& random) {
  rewardEntries = RewardEntry::Join(fixed, random);
  // The indices belong to the old list, so they go before the view is told the new count and may
  // bind rows.
  selectedEntryIndices.clear();
  scrollview_rewards->SetItemCount(static_cast<int>(rewardEntries.size()));
  ShowSelection();
}

void RewardsSelectorWindow::SetMaxSelectCount(int max) {
  maxSelectCount = std::max(max, 1);
  // The highest indices go first, whatever was clicked last: {1, 4, 6} with a limit of 2 becomes
  // {1, 4}.
  while (std::ssize(selectedEntryIndices) > maxSelectCount) {
    selectedEntryIndices.erase(std::prev(selectedEntryIndices.end()));
  }
  ShowSelection();
}

void RewardsSelectorWindow::OnToggleRewardItem(int index) {
  // erase returns 0 when the index was not picked, so a click on a picked row only takes it out.
  if (selectedEntryIndices.erase(index) == 0) {
    if (maxSelectCount == 1) selectedEntryIndices.clear();  // the new one takes its place
    // With a limit above one, a further pick is ignored until another is taken back: at {0, 3} and
    // a limit of 2, a click on 5 changes nothing.
    if (std::ssize(selectedEntryIndices) == maxSelectCount) return;
    selectedEntryIndices.insert(index);
  }
  ShowSelection();
}

void RewardsSelectorWindow::ShowSelection() {
  text_count->text = fmt::format("{}/{}", selectedEntryIndices.size(), maxSelectCount);
  btn_receiveRewards->interactable = !selectedEntryIndices.empty();
  // Rows out of view have no object here; the bind handler marks them when they come in.
  for (int index = 0; index < std::ssize(rewardEntries); ++index) {
    Object* item = scrollview_rewards->GetVisibleItem(index);
    if (item) item->GetBelow<PropGiftBagBoxRewards>()->ShowSelected(selectedEntryIndices.contains(index));
  }
}

RewardsSelectorWindow::Selection RewardsSelectorWindow::GetSelectedRewards() const {
  Selection selection;
  for (int index : selectedEntryIndices) {
    selection.push_back({rewardEntries.at(static_cast<std::size_t>(index)), index});
  }
  return selection;
}

std::optional<RewardsSelectorWindow::SelectedRewardInfo> RewardsSelectorWindow::GetPrimarySelectedReward()
    const {
  // The primary reward is the picked one with the lowest index, not the one clicked first.
  if (selectedEntryIndices.empty()) return std::nullopt;
  return GetSelectedRewards().front();
}

void RewardsSelectorWindow::OnClickReceiveRewards() {
  if (!selectedEntryIndices.empty()) confirmCallback(GetSelectedRewards());
}
