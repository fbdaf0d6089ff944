/*
 * Runs the expedition's two shops on a shared base: an exchange of points for awards, and a store
 * that takes crystals. Loading calls the shop's own GetData, which passes its entries to
 * ShowEntries, and each becomes an item. A click on an item goes up to the shop's onClickBuy, and
 * a successful purchase loads the entries again, so that what is left and what can be paid are up
 * to date.
 */
#include "features/expedition/StarExpeditionShops.h"

#include "data/player/UserData.h"
#include "data/player/UserInfo.h"
#include "features/expedition/StarExpeditionInterface.h"
#include "features/store/Offers.h"
#include "net/Ask.h"
#include "ui/framework/AskToOpen.h"
#include "ui/kit/common/Common.h"
#include "ui/kit/common/ImgLoader.h"
#include "ui/kit/lists/FillGrid.h"
#include "ui/kit/rewards/TakeAwards.h"
#include "ui/kit/text/HeldOfNeeded.h"

using enum award::Type;

namespace expedition {

void IShopItem::OnClickBuy() {
  // Both shops take the same call. Exchange items leave the price at 0, and their shop ignores it.
  object().GetAbove<Shop>()->onClickBuy(GetID(), Price());
}

void Shop::OnLoad(Navigation& navigation) {
  navigation.startLoading = true;
  GetData();
}

void Shop::ShowTitle(bool isSeason) {
  m_title[0]->Show(!isSeason);
  m_title[1]->Show(isSeason);
}

void Shop::ShowEntries(const Json& entries, std::int64_t held) {
  FillGrid(m_shopList, m_shopitemPrefab, entries,
           [held](IShopItem& item, const Json& entry) { item.Init(entry, held); });
}

}  // namespace expedition

// The exchange

void StarExpeditionJiangliItem::Init(const Json& entry, std::int64_t points) {
  occultId = entry["goodsId"].text();
  // Kept as text because it can be a word: "max" turns const_bg off, "0" changes the wording and
  // blocks the button, and a number such as 3 goes into the text.
  const std::string left = entry["buyTimes"].text();
  const_bg = left != "max";
  const_xn->text =
      Common::FillByKey(left == "0" ? "StarExpeditionRemainder2" : "StarExpeditionRemainder3", {left});
  const_je->text = PriceText(entry["point"], points);
  m_btnBuy->interactable = left != "0";
  m_award->Show(
      entry,
      {.count = "AwardNum", .shown = {kCoins, kDiamonds, kTickets, kCard, kChips, kItem}, .anyCard = true});
}

void StarExpeditionJiangli::OnLoad(Navigation& navigation) {
  // Not waited for; the shop's own request starts right after it.
  UserData::RequestUserInfo();
  Shop::OnLoad(navigation);
}

Task<> StarExpeditionJiangli::GetData() {
  const auto answer = co_await AskToOpen(this, "pve.php?do=GetAwardInfo");
  if (answer.Status() != 1) co_return expedition::Close(*this);
  ShowEntries(answer.Data(), answer.Body["Point"].integer());
  m_points->text = answer.Body["Point"].text();
}

// The id is taken by value, as the coroutine outlives the click and GetID returns a reference into
// the item.
Task<> StarExpeditionJiangli::onClickBuy(std::string id, std::int64_t) {
  if (co_await Act(this, "pve.php?do=Exchange", {{"GoodsId", id}}, [] { FetchAwards(); })) GetData();
}

// The secret store

void StarExpeditionShopItem::Init(const Json& entry, std::int64_t) {
  // Status "1" hides the price with its surroundings, turns the button off and shows m_SXObj
  // instead.
  const bool onSale = entry["status"].text() != "1";
  occultId = entry["OccultId"].text();
  price_ = entry["price"].integer();
  m_titleText->text = entry["title"].text();
  m_introduce->text = entry["info"].text();
  ImgLoader::Show(m_titleImage, "UIAtlas/StarExpedition/shopIcon/icon_" + entry["iconId"].text());
  m_const->Show(price_, &UserInfo::Cash);
  m_const->object().parent()->Show(onSale);
  m_remainder->Format({entry["validNum"].text()});
  m_btnBuy = onSale;
  m_SXObj = !onSale;
}

Task<> StarExpeditionSecretStore::GetData() {
  const auto answer = co_await AskToOpen(this, "pve.php?do=GetOccult");
  ShowEntries(answer.Data(), UserData::Info()->Cash());
  // The entries are already on show while the player's cards are fetched; if that fails, the store
  // closes.
  if (!co_await UserData::RequestUserCards(Asker::Player)) expedition::Close(*this);
}

Task<> StarExpeditionSecretStore::onClickBuy(std::string id, std::int64_t price) {
  const auto pay = [price] { UserData::Info()->Gain("Cash", -price); };
  if (co_await Act(this, "pve.php?do=BuyOccult", {{"OccultId", id}}, pay)) GetData();
}

void StarExpeditionSecretStore::OnClickBuyGem() {
  TreasureShopWindow::Show(TreasureShopWindow::Module::InoriStone);
}
