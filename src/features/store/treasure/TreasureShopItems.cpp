/*
 * Fills the items of the treasure shop, which are passes, gift packs and heaps of stones, from a
 * sale, and starts the payment. Each setter keeps the sale in data first, as OnClickBuyButton pays
 * for data.entry and the gift pack's remaining time is read from data.goods.
 */
#include "features/store/treasure/TreasureShopItems.h"

#include <algorithm>

#include "core/Once.h"
#include "core/ResourceSystem.h"
#include "data/player/AlbumData.h"
#include "features/store/StoreController.h"
#include "features/store/goods/GoodsTexts.h"
#include "net/GameServer.h"
#include "ui/kit/common/Common.h"
#include "ui/kit/common/CommonUtil.h"
#include "ui/kit/lists/FillGrid.h"
#include "ui/kit/time/Duration.h"

namespace {

constexpr int kHeapsOfStones = 7;

}  // namespace

Task<> TreasureShopItem::OnClickBuyButton() {
  Once once(this, "buy");  // the loading box is the payment's: a kit may never tell how it has ended
  co_await StoreController::Instance().GSGoodPay(data.entry);
}

Task<> TreasureShopVIPCard::SetData(Sale sale) {
  data = sale;
  txt_title->text = sale.entry.GoodName;
  obj_price->SetPrice(sale.goods);
  FillGrid(grid, reward, StoreController::SetGoodsDataProductIcons(sale.goods), &UIStoreNewIcon::Init);

  // The first pass gets its days from MonthCardDays, the second from the number of its props that
  // the player holds.
  std::int64_t days = sale.entry.ID == "vip1" ? store::MonthCardDays() : 0;
  if (sale.entry.ID == "vip2") {
    AlbumData& items = AlbumData::Instance();
    // If the request fails, props fetched earlier still serve. Without any, the mask is taken off
    // and the days are left alone.
    if (const auto answer = co_await GameServer::Request("prop.php?do=GetUserProps"))
      items.ResetUserPropData(answer.Body);
    else if (items.GetUserPropType().empty())
      co_return tex_mask->Hide();  // nobody knows whether it has run out
    days = items.FindPropDataByIdInUser(PropInoriStoneHeart)["Cnt"].integer();
  }
  txt_remain_time->text = days ? Common::FillByKey("ui_recharge_monthCardTime", {std::to_string(days)}) : "";
  tex_mask->Show(days == 0);
}

void TreasureShopGiftPack::SetGoodData(const Sale& sale) {
  data = sale;
  const GoodsData& goods = sale.goods;
  txt_title->text = goods.productName;
  store::ShowPicture(*tex_icon, sale.entry.IconURL, "Imgs/TreasureShop/parcel");
  obj_price->SetPrice(goods);
  txt_discount->text = CommonPriceShow::GetDisountStr(goods);
  obj_discount->Show(!txt_discount->text->empty());
  RefreshRemainTime();

  // When the limit is reached, the first number turns red: 3 of 3 is written as [FF0000]3[-]/3. A
  // missing number reads as --.
  const std::string bought = goods.data["limitNum"].text("--"), most = goods.data["limitMax"].text("--");
  txt_limit->text = store::LimitText(
      goods, fmt::format(" {}/{} ", bought == most ? "[FF0000]" + bought + "[-]" : bought, most));
  obj_suggest_to_buy->Show(sale.entry.IsSuggest);
  FillGrid(grid, reward, StoreController::SetGoodsDataProductIcons(goods), &UIStoreNewIcon::Init);
  PlaySuggestToBuyTween();
}

// TreasureShopWindow also calls this every second and hides the pack once it returns true. Goods
// without an end show no remaining time.
bool TreasureShopGiftPack::RefreshRemainTime() {
  const auto end = store::EndOf(data.goods);
  const bool ended = store::HasEnded(data.goods);
  SetRemainTime(end && !ended ? CommonUtil::NowOffsetSeconds(*end) : 0);
  return ended;
}

void TreasureShopGiftPack::SetRemainTime(std::int64_t seconds) {
  txt_remain_time->text = seconds > 0 ? FormatRemainTime(seconds) : "";
  obj_remain_time->Show(seconds > 0);
}

void TreasureShopGiftPack::PlaySuggestToBuyTween() {
  // Stopping first keeps a repeated call from leaving two tweens at work on one object, and
  // from(1) starts at normal size even if the last one stopped halfway.
  Tween::StopAll(obj_suggest_to_buy.get());
  Tween::Scale(obj_suggest_to_buy, 1.4f, 1).from(1).ease(Ease::InOutSine).style(TweenStyle::BackAndForth);
}

void TreasureShopInoriStone::SetData(const Sale& sale) {
  data = sale;
  SetIcon(sale.position);
  txt_item_name->text = sale.entry.GoodName;
  txt_price->text = store::PriceText(sale.goods);
}

void TreasureShopInoriStone::SetIcon(int position) {
  // Positions count from 0 and pictures from 01 to 07: position 0 takes 01, 6 takes 07, and a
  // higher one stays at 07.
  const std::string path =
      fmt::format("Imgs/TreasureShop/icon_yongxingshi_{:02}", std::clamp(position + 1, 1, kHeapsOfStones));
  ResourceSystem::LoadAsync<Picture>(path, {this, [this](std::shared_ptr<const Picture> picture) {
                                              // The answer comes later and may be null, which
                                              // hides the icon.
                                              tex_icon->Show(picture != nullptr);
                                              tex_icon->SetPicture(std::move(picture));
                                              tex_icon->MakePixelPerfect();
                                            }});
}
