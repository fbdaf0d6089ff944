#pragma once

#include <vector>

#include "data/player/UserCardInfo.h"

namespace evilwave {

// What the team's cards are listed for.
enum class ContentType { SelectedNomal, Meditate, FightSelect, RevertConfirm };

struct CardShowSimple {
  UserCardInfo card;
  int race = 0, star = 0;
  int level = 0, atk = 0, stamina = 0, cost = 0;
  bool enable = true, selected = false;
};

// The team's cards behind the chooser: which are listed, in what order, and which are chosen.
class TeamList {
 public:
  TeamList() = default;
  TeamList(const Json& entries, ContentType type);  // cards that the table lacks are left out

  // A race or star of 0 is all. Orders: level, attack, stamina, cost, each rising, then falling. A single
  // choice that is not listed any more is dropped.
  void List(int race, int star, int order);
  bool Toggle(std::size_t card);  // false when it cannot be chosen
  std::vector<UserCardInfo> Chosen() const;
  std::string CountText() const;

  std::vector<CardShowSimple> cards;
  std::vector<std::size_t> shown;  // of `cards`
  int MaxSelectedCount = 0;        // for a fight; -1 is any number

 private:
  ContentType type_ = ContentType::SelectedNomal;
};

}  // namespace evilwave
