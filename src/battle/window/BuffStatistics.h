#pragma once

#include <map>

#include "platform/widgets/Widgets.h"

// One kind of buff, and how many stacks of it a side's cards carry.
class BuffStat : public Component {
 public:
  void Set(int kind, int stack);
  CALLS(BuffStat)
  FIELD(Texture, texBuffIcon);
  FIELD(Label, labelStackCount);

 private:
  int effect = 0;
};

// Counts the buffs that the season is about, for one side. It is hidden in a battle that has none.
class BuffStatistics : public Component {
 public:
  void Init(const std::vector<int>& effects);  // in place of those that it has counted
  void Set(int effect, int stack);
  bool Has(int effect) const { return dictBuffStats.contains(effect); }

  void Created() override {
    line_ = spriteBackground->size();
    perLine_ = grid->perLine;
  }
  CALLS(BuffStatistics)

  FIELD(Sprite, spriteBackground);  // laid out for one line of the grid
  FIELD(Grid, grid);
  FIELD(Template, objBuffStatTemplate);

 private:
  Vec2 line_;
  int perLine_ = 1;
  std::map<int, Ref<BuffStat>> dictBuffStats;
};
