#include "battle/window/BuffStatistics.h"

#include "ui/kit/common/ImgLoader.h"

void BuffStat::Set(int kind, int stack) {
  labelStackCount->text = stack;
  if (std::exchange(effect, kind) != kind) ImgLoader::Show(texBuffIcon, fmt::format("Imgs/Buffs/{}", kind));
}

void BuffStatistics::Init(const std::vector<int>& effects) {
  for (auto& [effect, entry] : std::exchange(dictBuffStats, {})) entry->object().DestroyNow();
  object().Show(!effects.empty());
  if (effects.empty()) return;
  for (int effect : effects) {
    if (Has(effect)) continue;
    auto& entry = objBuffStatTemplate->Create<BuffStat>(&grid->object());
    entry.object().SetName(fmt::format("buff_stat_{}", effect));
    entry.Set(effect, 0);
    dictBuffStats[effect] = &entry;
  }
  grid->Reposition();
  const int count = static_cast<int>(dictBuffStats.size());
  const int lines = grid->perLine > 0 ? (count - 1) / grid->perLine + 1 : 1;
  spriteBackground->SetSize({fBackgroundWidth * static_cast<float>(lines), spriteBackground->size().y});
}

void BuffStatistics::Set(int effect, int stack) {
  if (Has(effect)) dictBuffStats[effect]->Set(effect, stack);
}
