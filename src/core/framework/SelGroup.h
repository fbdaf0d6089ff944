#pragma once

#include <algorithm>
#include <functional>
#include <list>
#include <vector>

#include "platform/scene/Callback.h"

namespace ZFramework::Utilities {

// What the two groups below have in common: who decides about a selection, and who hears of it. They are
// called in the order of the lists. A handler leaves with its owner, or when it is erased.
class SelGroup {
 public:
  std::list<std::function<bool(int)>> checkDataIndexSelectable;  // the last answer counts; none is a no
  std::list<Callback<int>> onSelected, onUnselect;

 protected:
  bool Selectable(int index) const {
    bool selectable = false;
    for (const auto& check : checkDataIndexSelectable) selectable = check(index);
    return selectable;
  }
  static void Raise(std::list<Callback<int>> handlers, int index) {  // a copy: they may change the list
    for (const auto& handler : handlers) handler(index);
  }
};

// A row of items of which one is selected, by its index.
class SelGroupSingle : public SelGroup {
 public:
  int dataIndex = 0;  // -1 after an unselect

  void OnSelect(int index) {
    if (!Selectable(index)) return;
    dataIndex = index;
    Raise(onSelected, index);
  }
  void OnUnselect(int index) {
    dataIndex = -1;
    Raise(onUnselect, index);
  }
};

// A row of items of which up to MaxCount are selected. The same one may be selected several times.
class SelGroupMultiple : public SelGroup {
 public:
  int MaxCount = 0;
  std::vector<int> dataIndexSelected;  // in the order of selection

  bool isFullFilled() const { return std::ssize(dataIndexSelected) == MaxCount; }

  void OnSelect(int index) {
    if (std::ssize(dataIndexSelected) >= MaxCount || !Selectable(index)) return;
    dataIndexSelected.push_back(index);
    Raise(onSelected, index);
  }
  void OnUnselect(int index) {
    auto found = std::ranges::find(dataIndexSelected, index);
    if (found != dataIndexSelected.end()) dataIndexSelected.erase(found);
    Raise(onUnselect, index);
  }
};

}  // namespace ZFramework::Utilities
