/*
 * Shows a good of a season's shop and carries out its exchange. Refresh keeps the good, its shop
 * and the callback, and draws name, prices and limit from them. A click checks whether the
 * purchase is blocked, asks for confirmation, checks again, and then sends the exchange through
 * QuestController. These checks use the controller's newest detail of the shop rather than the one
 * the cell was drawn with.
 */
#include "features/activitycentre/rewardstore/RewardStoreGood.h"

#include "features/activitycentre/quests/QuestController.h"
#include "features/activitycentre/quests/QuestRow.h"
#include "features/activitycentre/rewardstore/RewardStorePurchaseConfirmBox.h"
#include "net/Ask.h"
#include "ui/kit/boxes/GeneralMessageBoxController.h"
#include "ui/kit/common/Common.h"
#include "ui/kit/lists/FillGrid.h"
#include "ui/kit/text/HeldOfNeeded.h"

using namespace rewardstore;

namespace {

constexpr const char* SoldOutMessage = "该商品已达到限购次数，无法继续兑换。";
constexpr const char* InsufficientCurrencyMessage = "当前货币不足，无法兑换。";
constexpr const char* UnavailableMessage = "当前无法兑换该商品。";

constexpr Color Rgb(float red, float green, float blue) {
  return {red / 255, green / 255, blue / 255, 1};
}
constexpr Color FrameTopFreeColor = Rgb(248, 255, 142), FrameTopPaidColor = Rgb(255, 198, 84);
constexpr Color FrameDecorateFreeColor = Rgb(236, 234, 95), FrameDecoratePaidColor = Rgb(253, 159, 89);

RewardStoreGood::Shop Newest(const RewardStoreGood::Shop& shop) {
  const auto detail = QuestController::Instance().GetShopDetail(shop->ShopUUID);
  // If the controller has no detail for this shop, the cell's own copy serves instead.
  return detail ? detail : shop;
}

// Tells the player why.
bool IsBlocked(const Good& good, const RewardStoreGood::Shop& shop) {
  using enum PurchaseBlockReason;
  const PurchaseBlockReason reason = BlockReasonOf(good, *Newest(shop));
  if (reason == None) return false;
  // Every reason other than SoldOut and Unavailable is reported as a lack of currency, so a new
  // block reason needs its own branch here.
  const std::string message = reason == SoldOut       ? SoldOutMessage
                              : reason == Unavailable ? UnavailableMessage
                                                      : InsufficientCurrencyMessage;
  GeneralMessageBoxController::Pop("", Common::FillByKey(message));
  return true;
}

}  // namespace

void RewardStoreCurrency::Show(const CurrencyCost& amount) {
  quests::SetIconTexture(*tex_icon, amount.iconName);
  txt_count->text = PriceText(amount.cost, amount.held);
}

// The shop must not be null: its prices are read below without a check.
void RewardStoreGood::Refresh(const Good& good, Shop shop, Callback<> exchanged) {
  itemData = good;
  shop_ = std::move(shop);
  exchangeSuccessCallback = std::move(exchanged);

  // Awards of type 0 are passed over; the first other one supplies the icon and, if the good has
  // no name, the name. With none, the icon is hidden.
  const auto award =
      std::ranges::find_if(good.Award, [](const rest::Award& it) { return it.AwardType != 0; });
  const bool hasAward = award != good.Award.end();
  commonReward->object().Show(hasAward);
  if (hasAward) commonReward->SetData(award->UiRecord());
  text_name->text = good.Name.empty() && hasAward ? award->DisplayName() : good.Name;

  // An empty list of costs is what makes a good free: it shows the free sign and picks both frame
  // colours.
  const std::vector<CurrencyCost> costs = CostsOf(good, *shop_);
  FillGrid(grid_currenies, obj_currenies, costs, &RewardStoreCurrency::Show);
  obj_free->Show(costs.empty());
  spr_frame_top->color = costs.empty() ? FrameTopFreeColor : FrameTopPaidColor;
  spr_frame_decorate->color = costs.empty() ? FrameDecorateFreeColor : FrameDecoratePaidColor;

  // A limit below 1 means no limit is shown. The count is held within the limit, so 7 exchanges of
  // 5 read 5/5.
  text_daily_limit->text =
      good.Limit < 1 ? ""
                     : Common::FillByKey("LimitBuyNum") +
                           fmt::format("{0}/{1}", std::clamp(good.ExchangedCount, 0, good.Limit), good.Limit);
  obj_sold_out->Show(good.IsSoldOut());
}

Task<> RewardStoreGood::OnClickButton() {
  // Held until the coroutine ends, thus across the question and the exchange.
  Once once(this, "exchange");
  // The list may give this cell another good while the question is open.
  const Good good = itemData;
  const Shop shop = shop_;
  Callback<> exchanged = exchangeSuccessCallback;
  if (!shop || IsBlocked(good, shop)) co_return;
  // The second check is needed because the player's points or the stock may change while the box
  // is open. It runs only after a yes, so a cancelled purchase gives no message. The price in the
  // question comes from the newest detail as well.
  if (!co_await RewardStorePurchaseConfirmBox::Show(CostsOf(good, *Newest(shop))) || IsBlocked(good, shop))
    co_return;

  const auto exchange = co_await Act(this, [&] {
    return QuestController::Instance().ExchangeShopItem(shop->ShopUUID, good.ItemId,
                                                        good.GetDefaultAwardIndex(), true);
  });
  if (!exchange) co_return;
  // Reached only after a successful exchange, so whoever listens may take the shop's data as
  // changed.
  exchanged();
}
