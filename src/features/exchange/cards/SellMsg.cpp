/*
 * Lets the player pick cards and runes, shows them with their price and sells them in one request.
 * Init gives both selections their rules from ExchangeRules, and the selection windows write the
 * picked ids into m_CardData and m_RuneData. Refresh is the one place that draws from these lists,
 * so whatever changes them calls it afterwards. OnSell empties them only after the server has
 * agreed.
 */
#include "features/exchange/cards/SellMsg.h"

#include "data/player/UserData.h"
#include "data/player/UserInfo.h"
#include "features/exchange/cards/ExchangeRules.h"
#include "features/growth/Offers.h"
#include "net/Ask.h"
#include "platform/values/Numbers.h"
#include "platform/values/Text.h"
#include "ui/kit/boxes/GeneralBoxes.h"

namespace {
const SelectBase::Options kBothBoxes{.activeAllSelect = true, .activeCheckBox = true};
}

void SellMsg::Init() {
  m_CardData.m_IsCanShowCallback = exchange::IsCardListedToSell;
  m_CardData.m_IsCanSelectCallback = exchange::IsCardSellable;
  m_CardData.refusal = [](const std::string& id) {
    // Asked with false, so the reason does not depend on whether the list is narrowed to
    // unstrengthened cards.
    return exchange::IsCardSellable(id, false) ? "" : "exchange.cardNotSellable";
  };
  m_RuneData.m_IsCanShowCallback = exchange::IsRuneListedToSell;
  // The filter flag is dropped because IsRuneSellable applies the strict rule in either case.
  m_RuneData.m_IsCanSelectCallback = [](const std::string& id, bool) { return exchange::IsRuneSellable(id); };
  m_RuneData.refusal = [](const std::string& id) {
    return exchange::IsRuneSellable(id) ? "" : "exchange.runeNotSellable";
  };
  Refresh();
  UserData::RequestUserCardGroup();
}

void SellMsg::Refresh() {
  // Refused ids go first, so that the rows and the price below cover the same cards and runes.
  m_CardData.DropRefused();
  m_RuneData.DropRefused();
  const decks::Ids &cards = m_CardData.m_strIDs, &runes = m_RuneData.m_strIDs;
  m_DynamisObj_Card->Init(MateriaCardTwo::Rows(cards), [](MateriaCardTwo& row, const Json& ids) {
    row.SetCard(ids["One"].text(), ids["Two"].text());
  });
  m_DynamisObj_Rune->Init(MateriaCardTwo::Rows(runes), [](MateriaCardTwo& row, const Json& ids) {
    row.SetRune(ids["One"].text(), ids["Two"].text());
  });
  m_uilabPrice->text = exchange::PriceOf(cards, runes);
}

// Picked cards stay. Entering the sell tab relies on this, and OnSell uses it to finish its
// clearing with a single redraw.
void SellMsg::ClearSellRune() {
  m_RuneData.m_strIDs.clear();
  Refresh();
}

void SellMsg::OnSelectCard() {
  SelectBase::Open(m_CardData, SelectBase::InterfaceType::eCardMaterial, kBothBoxes);
}

void SellMsg::OnSelectRune() {
  SelectBase::Open(m_RuneData, SelectBase::InterfaceType::eRuneMaterial, kBothBoxes);
}

void SellMsg::OnRemoveCard(const std::string& id) {
  std::erase(m_CardData.m_strIDs, id);
  Refresh();
}

void SellMsg::OnRemoveRune(const std::string& id) {
  std::erase(m_RuneData.m_strIDs, id);
  Refresh();
}

Task<> SellMsg::OnSell() {
  if (exchange::IsPreciousToSell(m_CardData.m_strIDs, m_RuneData.m_strIDs) &&
      !co_await AgreeCancelBox::Ask("四星符文卡牌出售提示"))
    co_return;
  // The picks may have changed or become unsellable while the question was open, so they are
  // checked again before they are copied.
  Refresh();
  // Copies, because the member lists can change while the request is under way, and the callback
  // must refer to what was sent.
  const decks::Ids cards = m_CardData.m_strIDs, runes = m_RuneData.m_strIDs;
  const auto answer =
      co_await Act(this, "card.php?do=SaleCardRunes",
                   {{"Cards", Text::Join(cards, "_")}, {"Runes", Text::Join(runes, "_")}},
                   [=, price = exchange::PriceOf(cards, runes)] {
                     UserData::Info()->SetCoins(SaturatedSum(UserData::Info()->Coins(), price));
                     if (!cards.empty()) UserData::RequestUserCards();
                     if (!runes.empty()) UserData::RequestUserRunes();
                   });
  // After a failure the picks remain, so the player can try again.
  if (!answer) co_return;
  m_CardData.m_strIDs.clear();
  ClearSellRune();
}
