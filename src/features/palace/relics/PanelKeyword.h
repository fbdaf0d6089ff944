#pragma once

#include <memory>

#include "features/palace/EndlessPalaceData.h"
#include "platform/widgets/Arrange.h"
#include "platform/widgets/Widgets.h"
#include "ui/framework/UIMessageBox.h"

namespace palace {

// The relic keywords by which a list of relics is narrowed. At first all that the list has are selected.
class KeywordFilter {
 public:
  enum State { kDisabled, kOff, kOn };
  struct Keyword {
    std::string id;
    State state;
  };
  struct Type {
    std::string name;
    std::vector<Keyword> keywords;
  };

  explicit KeywordFilter(const Ids& collected);
  void Toggle(std::size_t type, std::size_t keyword);
  void SelectAll(bool on);
  bool allSelected() const { return In(kOff).empty(); }
  Ids Passing(Ids relics) const;  // those that have a selected keyword
  const std::vector<Type>& types() const { return types_; }

 private:
  Ids In(State state) const;
  std::vector<Type> types_;
};

}  // namespace palace

// A keyword in the filter.
class Keyword1 : public Component {
 public:
  void Init(const palace::KeywordFilter::Keyword& keyword, Callback<> clicked);
  void OnClickedSelf() { ClickedEvent(); }
  CALLS(Keyword1, OnClickedSelf)
  FIELDS(Object, mBottoms);  // disabled, enabled, and what selecting adds
  FIELD(Label, mLabName);

 private:
  Callback<> ClickedEvent;
};

// The keywords of one type.
class ConditionItem : public Component {
 public:
  float Init(const palace::KeywordFilter::Type& type, Callback<std::size_t> clicked);  // its height
  CALLS(ConditionItem)
  FIELD(Grid, mGird);
  FIELD(Label, mLabName);
  FIELD(Sprite, mBottom);
  FIELD(Template, KeywordPre);
};

// Edits a filter in place. Its list is only told when the player confirms.
class PanelKeyword : public UIMessageBox {
 public:
  static constexpr std::string_view kPath = "GUI/EndlessPalace/KeywordPanel";
  void Init(std::shared_ptr<palace::KeywordFilter> filter, Callback<> confirmed);
  void OnClikedSelAll();
  void OnClickedConfirm();
  void OnClickedClose() { Cancel(); }
  CALLS(PanelKeyword, OnClikedSelAll, OnClickedConfirm, OnClickedClose)
  FIELD(Object, mGirdParent, mSelAllObj);
  FIELD(Template, mConditionPre);

 private:
  void Redraw();
  std::shared_ptr<palace::KeywordFilter> KeywordStatusDic;
  Callback<> ConfirmCallBack;
  std::vector<Ref<ConditionItem>> AllKeywords;
};
