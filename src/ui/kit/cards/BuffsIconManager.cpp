/*
 * Keeps the icons of a card's buffs by buff number and lays them out in two rows. Setting a known
 * buff updates its icon in place.
 */
#include "ui/kit/cards/BuffsIconManager.h"

#include "ui/kit/common/ImgLoader.h"

void BuffsIconManager::SetBuff(const BuffLook& buff) {
  Grid& grid = buff.primary ? *listPrimary : *listSecondary;
  Ref<BuffsIcon>& icon = dictBuffs[buff.buffId];
  if (!icon) {
    const Template& made = buff.primary ? *objBuffPrimaryTemplate : *objBuffSecondaryTemplate;
    icon = &made.Create<BuffsIcon>(&grid.object());
    icon->object().SetName(fmt::format("buff_{}", buff.buffId));
  }
  icon->Reset(buff);
  grid.Reposition();
}

void BuffsIconManager::RemoveBuff(int buffId) {
  auto icon = dictBuffs.extract(buffId);
  if (icon) icon.mapped()->object().DestroyNow();  // its row closes up
}

void BuffsRow::Arrange(const std::vector<Object*>& children) {
  float at = 0;
  for (Object* icon : children) {
    icon->SetPosition({at, 0, icon->position().z});
    // With a cell of 40 and room for 100, five icons stand 100 / 4 = 25 apart. A single icon makes
    // the divisor 0, but the step is not used after it.
    at += std::min(cell->x, room / static_cast<float>(children.size() - 1));
  }
}

void BuffsIcon::Reset(const BuffLook& buff) {
  buff_ = buff;
  // Without stacks the icon is hidden but keeps its entry until RemoveBuff.
  object().Show(buff.stack != 0 && buff.vfx != 0);
  label_stack->text = buff.stack;
  label_stack->Show(buff.stack > 1);
  if (buff.vfx != 0) ImgLoader::Show(tex_icon, fmt::format("Imgs/Buffs/{}", buff.vfx));
}
