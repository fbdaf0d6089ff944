/*
 * Draws the exchange store's goods as cells, list rows and a box with all about one good. Row and
 * box share ShowAwardAndCosts, which sets the award and the price cells from the good and from
 * what the store's answer says the player has. Both keep the good they show: the row passes it to
 * its click handler, and the box holds it beside canExchange for the exchange itself.
 */
#include "features/activitycentre/exchangestore/ExchangeStoreItem.h"

#include "core/LanguageSystem.h"
#include "core/framework/TimeUtil.h"
#include "data/static/Names.h"
#include "ui/kit/common/Common.h"
#include "ui/kit/lists/FillGrid.h"
#include "ui/kit/text/HeldOfNeeded.h"

namespace TimeUtil = ZFramework::Utilities::TimeUtil;

namespace {

using Good = ExchangeStoreItemData;

constexpr std::size_t kCostSlots = 3;

struct Badge {
  const char *sprite, *textId;
};

// The order decides where several fit: off sale and coming win over sold out, and sold out wins
// over going off sale. A good on sale with stock left has no badge.
std::optional<Badge> BadgeOf(const Good& good) {
  if (good.Status() == Good::Off) return Badge{"biaoti_hui", "ExchangeStore_off"};
  if (good.Status() == Good::Coming) return Badge{"biaoti_lv", "ExchangeStore_willon"};
  if (good.RemainNum() == 0) return Badge{"biaoti_hong", "ExchangeStore_sellout"};
  if (good.Status() == Good::WillOff) return Badge{"biaoti_huang", "ExchangeStore_willoff"};
  return std::nullopt;
}

void ShowAwardAndCosts(const Good& good, const ExchangeStoreData& store, CommonReward& reward, bool needClick,
                       Grid& grid, const Template& slot) {
  const Json award = good.ShownAward();
  // Without an award the display is cleared, or a reused row would still show that of its previous
  // good.
  award ? reward.Init(award, needClick) : reward.ClearDisplay();
  std::vector<Good::Cost> costs = good.Conditions();
  // Costs past the third are not drawn, though CanExchange still asks for them: five become three,
  // two stay two.
  costs.resize(std::min(costs.size(), kCostSlots));
  FillGrid(&grid, &slot, costs, [&store](ExchangeStoreCurrencyItem& cell, const Good::Cost& cost) {
    cell.Show(cost.item, PriceText(cost.count, store.propNum(cost.item)));
  });
}

std::string LocalTime(std::int64_t seconds) {
  return TimeUtil::Format(Common::GetTime_New(seconds, false), "MM.dd HH:mm:ss");
}

// Unlimited is caught first, as its -1 would otherwise be printed as a count. Languages other than
// "chs" get the English words.
std::string StockText(int remaining) {
  const bool chinese = LanguageSystem::lang() == "chs";
  if (remaining == Good::kUnlimited) return chinese ? "库存 不限" : "Available Unlimited";
  return (chinese ? "库存 " : "Available ") + std::to_string(remaining);
}

}  // namespace

void ExchangeStoreCurrencyItem::Show(std::string_view item, const std::string& count) {
  const bool stones = item == ExchangeStoreData::kStones;
  // Stones have a picture and a name of their own instead of those found by item id.
  Common::LoadPropImg(stones ? "00" : item, m_propIcon.get());
  if (m_num) m_num->text = count;
  // Count and name are optional fields, so a cell without them shows just the picture.
  if (!m_name) return;
  m_name->text = stones ? Common::FillByKey("Award_88") : NameOfItem(item);
}

void ExchangeStoreItem::Refresh(const Good& good, const ExchangeStoreData& store, Callback<Good> click) {
  Data = good;
  ClickHandle = std::move(click);
  mLabName->text = good.Title();
  redPoint->Show(good.RedPoint());
  const std::optional<Badge> badge = BadgeOf(good);
  mStateParent->Show(badge.has_value());
  // Without a badge the parent is hidden, so its old sprite and text can stay.
  if (badge) {
    mStateParent->GetBelow<Sprite>()->sprite = badge->sprite;
    mStateParent->GetBelow<Label>()->text = Common::FillByKey(badge->textId);
  }
  ShowAwardAndCosts(good, store, *reward, false, *mGirdCoin, *m_coinList);
}

void ExchangeStoreItemBox::Init(const Good& good, const ExchangeStoreData& store) {
  Data = good;
  canExchange = store.CanExchange(good);
  mLabTitle->text = good.Title();
  // English takes the times as texts from the good; other languages format its seconds here.
  mLabExchangeTime->text = LanguageSystem::lang() == "en"
                               ? good.StartTimeToString() + " - " + good.EndTimeToString()
                               : LocalTime(good.StartTime()) + " -  " + LocalTime(good.EndTime());
  mLabRemain->text = StockText(good.RemainNum());
  ShowAwardAndCosts(good, store, *reward, true, *mGirdCost, *m_coinList);
  Common::setGrayColor(*mSureBtn, !canExchange);
}
