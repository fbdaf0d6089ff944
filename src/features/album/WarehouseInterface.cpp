/*
 * Lists what the player holds and carries an item from a touch to its use. OnClickHeld sends
 * usable items and gift bags to OfferToUse, which asks first; Use then opens the box for the type
 * and hands it Refresh, which requests the data again and rebuilds the shelves. Other items just
 * show their details.
 */
#include "features/album/WarehouseInterface.h"

#include "core/LanguageSystem.h"
#include "data/player/AlbumData.h"
#include "platform/system/Time.h"
#include "ui/framework/UISystem.h"
#include "ui/kit/boxes/GeneralBoxes.h"
#include "ui/kit/common/Common.h"
#include "ui/kit/items/PropConsumeBox.h"
#include "ui/kit/items/PropConsumeMultiBox.h"
#include "ui/kit/items/PropGiftBagBox.h"

namespace {

Json Owned(const Json& item) {
  return AlbumData::Instance().FindPropDataByIdInUser(item["PropId"].text());
}

}  // namespace

void WarehouseItem::Init(const Json& record, const Json& owned) {
  ShengwuElement::Init(record, owned);
  m_time->text = record["Creat_time"].text();
  // Text that Clock::Read can't turn into a value hides the time part.
  m_objTime->Show(Clock::Read(*m_time->text).has_value());
}

void WarehouseItem::OnClickHeld() {
  const auto type = item["Type"].integer();
  if (type != album::kUsable && type != album::kGiftBag) return OnClickItem();
  object().GetAbove<WarehouseInterface>()->OfferToUse(item);
}

void WarehouseInterface::InitPanelData() {
  shelves_ = album::WarehouseShelves(AlbumData::Instance());
  m_virtualList->SetBindHandler(
      [this](WarehouseItem& cell, int index) { cell.Init(ItemAt(index), Owned(ItemAt(index))); });
}

std::string WarehouseInterface::TabName(int type) const {
  const std::string name = Common::FillByKey(fmt::format("ui_warehouse_Type_{}", type));
  return name.empty() ? Common::FillByKey("album.otherItems") : name;
}

Task<> WarehouseInterface::OfferToUse(Json item) {
  // A gift bag's text in English wraps at 350 instead of 460.
  const bool narrow = item["Type"].integer() == album::kGiftBag && LanguageSystem::lang() == "en";
  const auto arrange = [narrow](PropConsumeBox& box) {
    Label& text = *box.m_labContent;
    text.pivot = Pivot::Left;
    text.object().SetPosition({-230, 38, text.object().position().z});
    text.lineWidth = narrow ? 350 : 460;
  };
  if (co_await PropConsumeBox::Ask(
          item["Description"].text(),
          {.no = Common::FillByKey("agree"), .yes = Common::FillByKey("Use"), .arrange = arrange}))
    Use(item);
}

Task<> WarehouseInterface::Use(Json item) {
  // The count is read after the player has agreed, as it may have changed while the question was
  // open.
  const Json stock = Owned(item)["Cnt"];
  const Callback<int, bool> refresh{this, &WarehouseInterface::Refresh};
  if (stock.integer() <= 0) {
    AlphaBox::Tell("UI_Equip_LackProp");
  } else if (item["Type"].integer() == album::kUsable) {
    if (auto box = co_await UISystem::OpenBox<PropConsumeMultiBox>()) box->Init(item, stock.text(), refresh);
  } else if (PropGiftBagBox* bag = PropGiftBagBox::Create()) {
    bag->Init(item, PropGiftBagBox::kOpen, refresh);
  }
}

Task<> WarehouseInterface::Refresh(int state, bool usedUp) {
  if (state != 1) co_return;
  // Reaches AlbumInterface::OnItemUsed, which outdates the card and rune pages.
  object().CallAbove("OnItemUsed");
  // If a request fails, the shelves are built from what AlbumData still holds.
  co_await album::RequestProps();
  shelves_ = album::WarehouseShelves(AlbumData::Instance());
  // The list keeps its position while some of the item is left, and gives it up once the item is
  // used up.
  ShowShelf(!usedUp);
}
