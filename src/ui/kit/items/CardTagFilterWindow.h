#pragma once

#include <map>

#include "ui/framework/UIWindow.h"
#include "ui/kit/lists/UIGridCenterSort.h"

// One tag, selected or not.
class CardTagOption : public Component {
 public:
  void SetTag(int index, const std::string& tagName, bool isSelected);
  void ShowSelected(bool selected);
  void SetSkillIcon(std::string_view skillId);
  void OnBtnClick() { object().CallAbove("OnClickTagOption", Index); }
  CALLS(CardTagOption, OnBtnClick)

  int Index = 0;
  FIELD(Object, obj_normal, obj_disable);  // selected, and not
  FIELD(Label, txt_tag_name, txt_tag_name_disable);
  OPTIONAL_FIELD(Texture, tex_icon);
};

// Asks which tags the cards of a list shall have. None is as good as all.
//
//   auto* window = UISystem::CreateWindow<CardTagFilterWindow>(CardTagFilterWindow::kPath);
//   window->SetTags(tags_).SetCallBack({this, &CardList::OnTags});
class CardTagFilterWindow : public UIWindow {
 public:
  static constexpr std::string_view kPath = "GUI/CommonWindows/CardOperate/CardTagFilterWindowPrefab";
  using Names = std::vector<std::string>;

  CardTagFilterWindow& SetTags(const std::map<std::string, bool>& tags);  // and which are selected
  CardTagFilterWindow& SetCallBack(Callback<const Names&> callback);      // told those that are in the end

  void OnLoad(Navigation& navigation) override;
  void OnClickTagOption(int index);
  void OnClickAllCards() { SelectAll(false); }
  void OnClickButtonSelectAll();
  void OnClickButtonConfirm();
  CALLS(CardTagFilterWindow, OnClickTagOption, OnClickAllCards, OnClickButtonSelectAll, OnClickButtonConfirm)

  FIELD(Object, spr_hooked);  // all are selected
  FIELD(Template, template_tag_option);
  FIELD(CardTagOption, tag_all);  // all cards, whatever their tags
  FIELD(UIGridCenterSortV2, grid_tags);

 private:
  struct Tag {
    std::string name;
    bool selected = false;
  };
  void SelectAll(bool selected);
  void ShowTags();

  std::vector<Tag> options;
  Callback<const Names&> onConfirm;
};
