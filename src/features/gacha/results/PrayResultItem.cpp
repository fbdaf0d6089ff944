/*
 * Shows one result and passes a click on its mark to onSwitch_. The item does not change its own
 * mark on a click: Select displays the state it is given.
 */
#include "features/gacha/results/PrayResultItem.h"

#include "data/player/UserCardAlbum.h"
#include "data/player/UserData.h"
#include "ui/kit/common/Common.h"

void PrayResultItem::Init(const gacha::Goods& goods, Callback<> onSwitch) {
  goods_ = goods;
  onSwitch_ = std::move(onSwitch);
  goods.Draw(*m_icon);
  m_labName->text = goods.Name();
  decomposeNum->text = goods.points();
  m_texUrBg = goods.rarity() == gacha::Goods::ur;
  int rarity = 0;
  // The first frame belongs to rarity 1. A rarity beyond the last frame matches none, so all stay
  // hidden.
  for (const Ref<Object>& frame : m_pobjRarity) frame->Show(++rarity == goods.rarity());
  tex_new = goods.isCard() && UserData::CardAlbum() && UserData::CardAlbum()->Contains(goods.id());
}

void PrayResultItem::Select(bool decompose) {
  m_pobjDecompose = decompose;
  m_pobjKeep = !decompose;
}

void PrayResultItem::OnClickIsSelect() {
  if (!m_texUrBg) onSwitch_();
}

void PrayResultItem::OnClickCard() {
  goods_.ShowDetails(Common::Card_Level_Max);
}
