/*
 * Lists what points can buy, and buys it. GetData asks for the offers and the points held, fills
 * the grid and passes the balance to the controller. A buy event carries the offer's id to
 * onClickBuy, which asks the server for the exchange and on success runs GetData again, so that
 * the remaining counts and the balance are up to date.
 */
#include "features/hunts/explorers/ExplorersPointExchange.h"

#include "data/player/UserData.h"
#include "data/static/CardDataBase.h"
#include "data/static/PropDataBase.h"
#include "features/hunts/explorers/ExplorersRules.h"
#include "net/Ask.h"
#include "ui/framework/AskToOpen.h"
#include "ui/framework/UISystem.h"
#include "ui/kit/common/Common.h"
#include "ui/kit/details/CardRuneDetailsWindow.h"
#include "ui/kit/items/PropDetailBox.h"
#include "ui/kit/lists/FillGrid.h"
#include "ui/kit/rewards/TakeAwards.h"
#include "ui/kit/text/HeldOfNeeded.h"

using enum award::Type;

void ExplorersPointExchangeItem::Init(const Json& offer, std::int64_t points) {
  offer_ = offer;
  m_award->Show(
      offer, {.shown = {kCoins, kDiamonds, kTickets, kCard, kChips, kItem, kDragonGlass}, .anyCard = true});
  const_je->text = PriceText(offer["point"], points);
  // Without a count the text falls back to "0", which also picks the first of the two wordings.
  const std::string left = offer["times"].text("0");
  const_xn->text =
      Common::FillByKey(left == "0" ? "StarExpeditionRemainder2" : "StarExpeditionRemainder3", {left});
  m_labelLimitPoint->Format({offer["limit"].text()});

  // Judged by RankPoint, which counts all points earned, and not by the points held, so spending
  // some doesn't lock an offer again.
  const auto state = explorers::StateOfOffer(offer, ExplorersController::Instance().RankPoint());
  m_btnBuy->interactable = state.canBuy;
  m_objLimitPoint->Show(state.showsLock);
  const_xn->Show(state.showsLeft);
}

Task<> ExplorersPointExchangeItem::OnClickItem() {
  const std::string type = offer_["AwardType"].text(), id = offer_["AwardValue"].text();
  // The id is looked up among both cards and items, so the type has to confirm a match: a card's
  // details open for a card or its chips, the item box for an item.
  if (const CardData* card = CardDataBase::Instance().GetCardForID(id);
      card && (type == kCard || type == kChips))
    CardRuneDetailsWindow::ShowBaseCard(card);
  if (const Json item = PropDataBase::Instance().GetPropForID(id); item && type == kItem)
    (co_await UISystem::OpenBox<PropDetailBox>())->init(item);
}

void ExplorersPointExchange::OnLoad(Navigation& navigation) {
  navigation.startLoading = true;
  UserData::RequestUserInfo();
  GetData();
}

Task<> ExplorersPointExchange::GetData() {
  const auto answer = co_await AskToOpen(this, "SecretLand.php?do=GetExchange");
  const Json points = answer.Body["point"];
  FillGrid(m_gridOffers, m_offer, answer.Data(),
           [held = points.integer()](ExplorersPointExchangeItem& item, const Json& offer) {
             item.Init(offer, held);
           });
  m_labPoints->text = points.text();
  ExplorersController::Instance().SetValidPoint(points.text());
}

Task<> ExplorersPointExchange::onClickBuy(std::string goodsId) {
  if (co_await Act(this, "SecretLand.php?do=Exchange", {{"GoodsId", goodsId}}, [] { FetchAwards(); }))
    GetData();
}
