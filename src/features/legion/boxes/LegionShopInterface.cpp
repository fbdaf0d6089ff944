#include "features/legion/boxes/LegionShopInterface.h"

#include "data/player/UserData.h"
#include "data/static/CardDataBase.h"
#include "data/static/LegionSetting.h"
#include "features/legion/LegionRules.h"
#include "net/Ask.h"
#include "ui/kit/boxes/AskWithRecharge.h"
#include "ui/kit/boxes/GeneralMessageBoxController.h"
#include "ui/kit/cards/CardObject.h"
#include "ui/kit/details/CardRuneDetailsWindow.h"
#include "ui/kit/lists/FillGrid.h"
#include "ui/kit/time/ShortTime.h"

static int InSeconds(std::int64_t time) {
  return static_cast<int>(std::clamp<std::int64_t>(time, 0, INT32_MAX));
}

void ShopCard::Init(const Json& cardId) {
  cardId_ = cardId.text();
  const CardData* card = CardDataBase::Instance().GetCardForID(cardId_);
  m_price->text = card ? std::to_string(card->Glory()) : "";
  m_locator->Show(card);
  if (!card) return;
  if (!view_) view_ = CardObject::Create(CardObject::Type::Small, m_locator);
  view_->Init(card);
}

void ShopCard::OnClickCard() {
  if (const CardData* card = CardDataBase::Instance().GetCardForID(cardId_))
    CardRuneDetailsWindow::ShowBaseCard(card);
}

void ShopCard::OnClickExChange() {
  object().GetAbove<LegionShopInterface>()->Buy(cardId_);
}

// The shop itself looks for new cards when their time has come, and tries again after a failure.
Task<> LegionShopInterface::Load(bool again) {
  constexpr const char* kShop = "legion.php?do=Shop";
  constexpr int kPause = 10;  // seconds
  Cancel("RefreshAllTime");
  const auto answer = co_await (again ? GameServer::Request(kShop) : Ask(this, kShop));
  if (!answer && !again) co_return OnClickBack();
  if (!answer) {
    patience_ = kPause;
    co_return Every(1, 1, "RefreshAllTime");
  }
  FillGrid(m_grid, m_card, answer["CardIds"], [](ShopCard& cell, const Json& id, int index) {
    cell.object().SetName(fmt::format("{:06}", index));
    cell.Init(id);
  });
  m_honour->text = legion::MyInfo()["Honor"].text();
  m_level->text = answer["ShopLevel"].text("0");
  m_levelLine->Show(!legion::MyLegion().empty() && *m_level->text != "0");
  SetCooldown(answer["BuyTime"].integer());
  refresh_ = InSeconds(answer["RefreshTime"].integer());
  patience_ = again && refresh_ == 0 ? kPause : 1;
  m_refresh->text = ShortTime(refresh_);
  Every(1, 1, "RefreshAllTime");
  if (!again) m_scroll->ResetPosition();
}

void LegionShopInterface::SetCooldown(std::int64_t seconds) {
  cooldown_ = InSeconds(seconds);
  m_cooldown->text = cooldown_ > 0 ? ShortTime(cooldown_) : "00:00:00";
}

void LegionShopInterface::RefreshAllTime() {
  SetCooldown(cooldown_ - 1);
  if (refresh_ > 0)
    m_refresh->text = ShortTime(--refresh_);
  else if (--patience_ <= 0)
    Load(true);
}

Task<> LegionShopInterface::Buy(std::string cardId) {
  if (co_await AskWithRecharge("buyCardLegionShopTip") != 1) co_return;
  const auto answer = co_await Act(this, "legion.php?do=Buy", {{"CardId", cardId}}, [](const auto& bought) {
    Json me = legion::MyInfo();
    if (me.isObject() && !me.empty()) me.set("Honor", bought["Honor"].integer());
    UserData::RequestUserCards();
  });
  if (!answer) co_return;
  SetCooldown(answer["BuyTime"].integer());
  m_honour->text = legion::MyInfo()["Honor"].text();
  GeneralMessageBoxController::Pop("LegionShopExchanged");
}

Task<> LegionShopInterface::OnClickCountDown() {
  if (cooldown_ < 1) co_return;
  const LegionSetting& rules = LegionSetting::Instance();
  const auto price =
      legion::ClearingPrice(cooldown_, rules.shop_clear_user_cd_time(), rules.shop_clear_user_cd_cash());
  if (co_await AskWithRecharge("LegionShopPayTip", {std::to_string(price)}) != 1) co_return;
  const auto pay = [](const auto& answer) { legion::SpendCash(answer["Cash"].integer()); };
  if (co_await Act(this, "legion.php?do=ClearBuyTime", {}, pay)) SetCooldown(0);
}
