#pragma once

#include <optional>
#include <string>
#include <string_view>
#include <utility>
#include <vector>

#include "ui/kit/rewards/AwardKind.h"
#include "ui/kit/rewards/CommonReward.h"

// How the awards of one screen differ from the usual ones:
//
//   const AwardForm kPalaceAwards{.type = "type", .amount = "value", .id = "value", .count = "num"};
//   const AwardForm kWelfare{.codes = {{1, 4}, {2, 5}}, .countText = "x {}"};
struct AwardForm {
  // Keys of the record, separated by blanks: the first that it has is read.
  std::string_view type = "AwardType";
  std::string_view amount = "AwardValue";               // of coins and the like
  std::string_view id = "AwardValue";                   // of a card, rune or item,
  std::string_view count = "AwardAmount AwardNum Num";  // and how many of it; one without

  std::vector<std::pair<int, int>> codes;  // the screen's own numbers for types, each with the usual one
  std::vector<int> shown;                  // the types that it knows, by their usual numbers; empty is all
  std::vector<AwardKind> kinds;            // amounts of its own, and those that look otherwise here
  std::string_view countText = "x{}";
  bool anyCard = false;  // also a card or rune that the tables lack, without a name
};

// An award of a list: what it is called, how many there are of it, and what it looks like.
struct NamedAward {
  explicit NamedAward(const Json& award, const AwardForm& form = {});

  bool known() const { return known_; }  // the screen has its type, and the tables its card or rune
  std::string Describe() const;          // "100 Coins", "Warm Bun X 3"
  std::string Caption() const;           // of its kind: "Coins", "Item"
  void Draw(CommonReward& icon) const;   // without its count; the icon hides for what is not known

  Json record;  // with the usual keys and numbers
  std::string type, name, count;

 private:
  std::optional<AwardKind> kind_;
  bool known_ = false;
};

// An award with the labels that its layout has. Without one for the count, that stands on the icon.
//
//   FillGrid(m_grid, m_cell, awards, [](AwardCell& cell, const Json& award) { cell.Show(award,
//   kPalaceAwards); });
class AwardCell : public Component {
 public:
  void Show(const Json& award, const AwardForm& form = {});
  CALLS(AwardCell)
  FIELD(CommonReward, m_reward);
  OPTIONAL_FIELD(Label, m_labCaption, m_labName, m_labCount);
};
