/*
 * Keeps one entry with icon and stack count for each kind of buff that Init is given. Set then
 * updates the counts and ignores kinds that Init did not name.
 */
#include "battle/window/BuffStatistics.h"

#include <algorithm>

#include "ui/kit/common/ImgLoader.h"

void BuffStat::Set(int kind, int stack) {
  labelStackCount->text = stack;
  // The icon is loaded when the kind changes, so updates of the count alone do not load it again.
  if (std::exchange(effect, kind) != kind) ImgLoader::Show(texBuffIcon, fmt::format("Imgs/Buffs/{}", kind));
}

void BuffStatistics::Init(const std::vector<int>& effects) {
  // The map is emptied first, so it holds no entry that is being destroyed.
  for (auto& [effect, entry] : std::exchange(dictBuffStats, {})) entry->object().DestroyNow();
  object().Show(!effects.empty());
  if (effects.empty()) return;
  for (int effect : effects) {
    // A kind listed twice gets one entry.
    if (Has(effect)) continue;
    auto& entry = objBuffStatTemplate->Create<BuffStat>(&grid->object());
    entry.object().SetName(fmt::format("buff_stat_{}", effect));
    entry.Set(effect, 0);
    dictBuffStats[effect] = &entry;
  }
  // There is room for two lines. More kinds make them longer, and all of it smaller.
  const int count = static_cast<int>(dictBuffStats.size()), lines = count > perLine_ ? 2 : 1;
  // With room for 4 per line, 10 kinds make lines of 5, a background 1.25 times as long and a
  // scale of 0.8. Up to 8 kinds keep the full size. perLine_ and line_ hold the original layout,
  // so repeated calls do not add up.
  grid->perLine = std::max(perLine_, (count + 1) / 2);
  grid->Reposition();
  const float longer = static_cast<float>(grid->perLine) / static_cast<float>(perLine_);
  spriteBackground->SetSize({line_.x * static_cast<float>(lines), line_.y * longer});
  object().SetScale(1 / longer);
}

void BuffStatistics::Set(int effect, int stack) {
  if (Has(effect)) dictBuffStats[effect]->Set(effect, stack);
}
