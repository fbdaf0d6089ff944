#pragma once

#include <optional>
#include <span>
#include <string>
#include <vector>

#include "platform/scene/Task.h"
#include "ui/kit/cards/CardChoices.h"

// Which of the player's contract cards a window lists, and in what order. The cards must have come.
struct ContractList {
  using Ids = std::vector<std::string>;

  void ConstractPick(std::span<const std::string> conditions, bool ascending);  // only cards that have one
  const Ids& Arrange(UICardSortType sort);    // sorts the player's collection, too
  bool FromStart(UICardSortType sort) const;  // else what is arranged is shown from its end
  bool byCondition() const {
    return m_eUIContranctSortType == UIContranctSortType::OrderByContranctCondition;
  }
  static Task<UIContranctSortType> ChooseSort(UIContranctSortType current);

  bool reOder = true;  // conditions ascend
  UIContranctSortType m_eUIContranctSortType{};
  std::optional<Ids> cards;  // all, until the first list is made; only a pick widens it again
};
