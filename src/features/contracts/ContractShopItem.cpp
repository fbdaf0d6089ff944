/*
 * Shows one of the goods in the contract shop, opens its details and buys it. Init keeps the
 * goods' data, and both click handlers work from that copy. A purchase is checked against the
 * certificates the client knows of, then sent to the server, and the awards are fetched
 * afterwards.
 */
#include "features/contracts/ContractShopItem.h"

#include "data/player/UserData.h"
#include "data/player/UserInfo.h"
#include "data/static/CardDataBase.h"
#include "data/static/PropDataBase.h"
#include "net/Ask.h"
#include "platform/values/Numbers.h"
#include "ui/framework/UISystem.h"
#include "ui/kit/boxes/GeneralBoxes.h"
#include "ui/kit/details/CardRuneDetailsWindow.h"
#include "ui/kit/items/PropDetailBox.h"
#include "ui/kit/rewards/TakeAwards.h"

namespace {

using enum award::Type;

// ExchangeValue is named twice because its meaning depends on the type: an amount for some goods,
// an id for others.
const AwardForm kGoods{.type = "ExchangeType",
                       .amount = "ExchangeValue",
                       .id = "ExchangeValue",
                       .count = "ExchangeNum",
                       .shown = {kCoins, kDiamonds, kTickets, kCard, kRune, kChips, kItem, kContractTickets},
                       .kinds = {{kContractTickets, AwardKind::kIcon, "Contract_quan", "", "",
                                  "UIAtlas/strengthen/shangcheng_qiyuequan"}},
                       .anyCard = true};

// A contract is shown at the level and with the condition it is sold with, another card at its
// highest level and without a condition. A card that the table does not know opens nothing.
void ShowCard(const Json& goods) {
  const CardData* card = CardDataBase::Instance().GetCardForID(goods["ExchangeValue"].text());
  if (!card) return;
  const bool contract = card->isContract();
  CardRuneDetailsWindow::ShowBaseCard(
      card, {.level = contract ? Narrow(goods["Level"].integer()) : CardData::MaxLevel,
             .spellUltima = goods["SkillNew"].text(),
             .spellBase = contract ? goods["ContractCondition"].text() : ""});
}

}  // namespace

void ContractShopItem::Init(const Json& goods) {
  goods_ = goods;
  object().SetName("goods_" + goods["goodsId"].text());
  m_labPrice->Show(goods["ExchangeSpend"], &UserInfo::ConCertificate);
  m_award->Show(goods, kGoods);
  // Goods of a kind that is not known keep their price but show no award.
  m_award->object().Show(NamedAward(goods, kGoods).known());
}

Task<> ContractShopItem::OnClickItem() {
  const auto type = goods_["ExchangeType"].integer();
  const std::string id = goods_["ExchangeValue"].text();
  if (type == kCard) ShowCard(goods_);
  if (type == kRune) CardRuneDetailsWindow::ShowBaseRune(id);
  if (type == kChips) CardRuneDetailsWindow::ShowBaseCard(id);
  // The id is looked up whatever the type is, so the type has to be tested too: the same number
  // could also name an item.
  if (const Json item = PropDataBase::Instance().GetPropForID(id); type == kItem && item) {
    if (auto box = co_await UISystem::OpenBox<PropDetailBox>()) box->init(item);
  }
}

Task<> ContractShopItem::onClickBuy() {
  // Exactly enough will do: at a price of 50, 49 certificates stop here without a request and 50
  // go on.
  if (UserData::Info()->ConCertificate() < goods_["ExchangeSpend"].integer()) {
    AlphaBox::Tell("Contract_Not_Enough");
    co_return;
  }
  if (co_await Act(this, "contract.php?do=Exchange", {{"GoodsId", goods_["goodsId"].text()}},
                   [] { FetchAwards(); }))
    AlphaBox::Tell("Contract_Buy_success");
}
