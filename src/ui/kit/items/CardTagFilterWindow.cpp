/*
 * Keeps the tags and their marks in one list, redraws the grid from it after each change and
 * reports the marked names on confirmation. An option knows its position in that list and sends it
 * up with a click, so grid and list must stay in the same order.
 */
#include "ui/kit/items/CardTagFilterWindow.h"

#include <algorithm>
#include <ranges>

#include "ui/framework/UISystem.h"
#include "ui/kit/common/Common.h"
#include "ui/kit/common/ImgLoader.h"
#include "ui/kit/lists/FillGrid.h"

void CardTagOption::SetTag(int index, const std::string& tagName, bool isSelected) {
  Index = index;
  txt_tag_name->text = tagName;
  txt_tag_name_disable->text = tagName;
  ShowSelected(isSelected);
}

void CardTagOption::ShowSelected(bool selected) {
  obj_normal->Show(selected);
  obj_disable->Show(!selected);
}

void CardTagOption::SetSkillIcon(std::string_view skillId) {
  ImgLoader::Show(tex_icon, fmt::format("UIAtlas/CardRuneObject/icon_skill_{}", skillId));
}

void CardTagFilterWindow::OnLoad(Navigation& navigation) {
  navigation.transparent = true;
  tag_all->SetTag(-1, Common::FillByKey("card_tags_all"), true);
}

CardTagFilterWindow& CardTagFilterWindow::SetTags(const std::map<std::string, bool>& tags) {
  options.resize(std::max(options.size(), tags.size()));  // what is not replaced stays
  auto option = options.begin();
  // The map is sorted by name, so the list runs backwards: a, b, c become c, b, a.
  for (const auto& [name, selected] : std::views::reverse(tags)) *option++ = {name, selected};
  ShowTags();
  return *this;
}

CardTagFilterWindow& CardTagFilterWindow::SetCallBack(Callback<const Names&> callback) {
  onConfirm = std::move(callback);
  return *this;
}

void CardTagFilterWindow::ShowTags() {
  FillGrid(grid_tags, template_tag_option, options, [](CardTagOption& option, const Tag& tag, int index) {
    option.SetTag(index, tag.name, tag.selected);
  });
  // An empty list satisfies both tests, so the hook and the "all" option then show together.
  spr_hooked->Show(std::ranges::all_of(options, &Tag::selected));
  tag_all->ShowSelected(std::ranges::none_of(options, &Tag::selected));
}

void CardTagFilterWindow::SelectAll(bool selected) {
  for (Tag& tag : options) tag.selected = selected;
  ShowTags();
}

void CardTagFilterWindow::OnClickTagOption(int index) {
  Tag& tag = options.at(static_cast<std::size_t>(index));
  tag.selected = !tag.selected;
  ShowTags();
}

void CardTagFilterWindow::OnClickButtonSelectAll() {
  // The hook is shown just when every tag is selected, so it tells which way to switch: with 2 of
  // 5 selected a press selects all 5, and the next one clears them.
  SelectAll(!spr_hooked->shown());
}

void CardTagFilterWindow::OnClickButtonConfirm() {
  if (destroyed) return;
  UISystem::Backward(this);
  Names names;
  for (const Tag& tag : options) {
    if (tag.selected) names.push_back(tag.name);
  }
  onConfirm(names);
}
