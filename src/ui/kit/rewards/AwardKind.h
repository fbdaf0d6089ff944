#pragma once

#include <string_view>

#include "ui/kit/rewards/AwardTypes.h"

class Sprite;
class Texture;

// The awards that are an amount of something: how it is called and what it looks like. Cards, runes, items
// and the like have names and pictures of their own.
struct AwardKind {
  // Who shows it: CommonReward, SimpleAwardHead, SeasonReceiveAward.
  enum Widget : unsigned { kIcon = 1, kCompact = 2, kReceived = 4 };

  int code;               // an award::Type, or a number of a screen's own
  unsigned shownBy;       // other widgets leave it empty
  std::string_view name;  // a text's id; empty for what has none
  std::string_view atlas, sprite;
  std::string_view picture;           // in place of a sprite
  std::string_view description = {};  // a text's id; with one, a click on its icon tells about it

  // Null when it is no amount, or not for this widget. `widget` 0 is any.
  static const AwardKind* Find(std::string_view code, unsigned widget = 0);

  // Shows the sprite or the picture, and hides the other.
  void Draw(Sprite& icon, Texture& image) const;
};
