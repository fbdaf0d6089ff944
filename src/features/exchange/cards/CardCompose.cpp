/*
 * Shows the card chips in pages of twenty and composes the selected card. The rows are drawn from
 * m_FragData, the last good answer; TakeChips replaces it without touching the rows, and
 * UpdateList redraws them and drops the selection. Composing checks the chips, asks before
 * universal ones are spent, sends the request, lowers the row's count and then fetches the chips
 * again. Emptied data is the sign for Refresh to ask once more.
 */
#include "features/exchange/cards/CardCompose.h"

#include "data/player/UserData.h"
#include "data/player/UserInfo.h"
#include "data/static/CardDataBase.h"
#include "net/Ask.h"
#include "platform/values/Text.h"
#include "ui/kit/boxes/GeneralBoxes.h"
#include "ui/kit/details/CardRuneBornWindow.h"
#include "ui/kit/details/CardRuneDetailsWindow.h"
#include "ui/kit/lists/FillGrid.h"
#include "ui/kit/navigation/OpenWindow.h"

static constexpr const char* kGetChips = "cardchip.php?do=GetCardChip";

void FragMaterialCard::Init(const Json& entry, std::int64_t poolSize) {
  m_strID = entry["CardId"].text();
  m_star = exchange::PoolOf(entry);
  m_nNeedCoins = entry["Coins"].integer();
  const CardData* card = CardDataBase::Instance().GetCardForID(m_strID);
  const bool pool = exchange::IsPool(m_strID);
  // The row of a pool counts the pool itself as its own chips and has no universal ones. The row
  // of a card has its own chips, with the pool's as the universal ones.
  chips = {.own = pool ? poolSize : entry["ChipNum"].integer(),
           .universal = pool ? 0 : poolSize,
           .needed = entry["ChipAmount"].integer(),
           .minimum = card ? card->SelfFragNeed() : 0};

  object().SetName("chips" + m_strID);
  // The head is created once; a later Init fills the same one again.
  if (!m_chipObj) m_chipObj = CardObject::Create(CardObject::Type::Head, m_tranChipParent);
  m_chipObj->Init(card, {.isFrag = true});
  m_labelName->text = card ? card->CardName() : "";
  m_labNonSynthetic = chips.needed == 0;
  UpdateNum();
}

void FragMaterialCard::UpdateNum() {
  m_ChipNum->text = chips.Counter();
  m_AllFargNum->text = exchange::IsPool(m_strID) ? "-" : std::to_string(chips.universal);
  m_objCanCompose = chips.ready();
}

void FragMaterialCard::OnUpdateAllFarg(const std::string& news) {
  const auto pieces = Text::Split(news, "_");
  // News that is malformed or about another pool is ignored, and an amount that cannot be read
  // leaves the count as it was.
  if (pieces.size() != 2 || pieces[0] != m_star) return;
  chips.universal = Text::Whole(pieces[1]).value_or(chips.universal);
  UpdateNum();
}

void FragMaterialCard::OnCardHead() {
  if (const CardData* card = CardDataBase::Instance().GetCardForID(m_strID))
    CardRuneDetailsWindow::ShowBaseCard(card);
}

void CardCompose::Refresh() {
  if (active() && !m_FragData) NetSGetCardChip();  // the first answer was a refusal
}

Task<> CardCompose::NetSGetCardChip() {
  if (co_await RequestChips()) TurnTo(m_nPage);
}

Task<> CardCompose::OnNewChips() {
  if (!TakeChips(co_await GameServer::Request(kGetChips))) co_return;
  // UpdateList clears the selection and fills the rows anew, so the choice is remembered by card
  // id and not by row. If the card is no longer on this page, nothing is selected.
  const std::string chosen = m_mSelectFragCard ? m_mSelectFragCard->m_strID : "";
  UpdateList();
  for (FragMaterialCard* view : m_objGrid->object().AllBelow<FragMaterialCard>(true)) {
    if (view->m_strID == chosen) OnSelectCard(view);
  }
}

Task<bool> CardCompose::RequestChips() {
  co_return TakeChips(co_await Ask(this, kGetChips));
}

bool CardCompose::TakeChips(const GameServer::Response& answer) {
  if (!answer) return false;
  m_FragData = answer.Body;
  // Rounds up: 41 entries give (41 + 19) / 20 = 3 pages, while none give 0, which is raised to 1
  // so that a page always exists.
  m_MaxPage = std::max(1, (static_cast<int>(entries().size()) + m_cnOnePageNum - 1) / m_cnOnePageNum);
  // When 41 entries shrink to 40, a player on page 3 is moved to page 2.
  m_nPage = std::min(m_nPage, m_MaxPage);
  m_objFrag1->text = exchange::PoolSize(m_FragData, "3");
  m_objFrag2->text = exchange::PoolSize(m_FragData, "4");
  m_objFrag3->text = exchange::PoolSize(m_FragData, "5");
  m_objFrag4->text = exchange::PoolSize(m_FragData, "6");
  return true;
}

void CardCompose::TurnTo(int page) {
  // Turning the page doubles as another try while there is no data.
  if (!m_FragData) return Refresh();
  if (page < 1 || page > m_MaxPage) return;
  m_nPage = page;
  UpdateList();
  m_objGrid->object().GetAbove<ScrollPanel>()->ResetPosition();
}

void CardCompose::UpdateList() {
  if (!m_FragData) return OnSelectCard(nullptr);  // what is shown stays until it has come
  std::vector<Json> shown;
  // Page 2 covers the entries 20 to 39; the last page ends early at the first entry that is
  // absent.
  for (int i = (m_nPage - 1) * m_cnOnePageNum; i < m_nPage * m_cnOnePageNum && entries()[i]; ++i)
    shown.push_back(entries()[i]);
  FillGrid(m_objGrid, m_FragMaterialCard, shown, [this](FragMaterialCard& view, const Json& entry) {
    view.Init(entry, exchange::PoolSize(m_FragData, exchange::PoolOf(entry)));
  });
  m_objPage->text = fmt::format("{}/{}", m_nPage, m_MaxPage);
  OnSelectCard(nullptr);
}

// Null selects nothing: the mark goes off on each row and the price becomes 0.
void CardCompose::OnSelectCard(FragMaterialCard* entry) {
  m_mSelectFragCard = entry;
  for (FragMaterialCard* view : m_objGrid->object().AllBelow<FragMaterialCard>())
    view->m_objSelectCompose = view == entry;
  m_objNeedCoin->Show(entry ? entry->m_nNeedCoins : 0, &UserInfo::Coins);
}

Task<> CardCompose::OnCompose() {
  const Once once(this, "compose");
  const Ref<FragMaterialCard> entry = m_mSelectFragCard;
  if (!entry) co_return co_await AlphaBox::Tell("exchange.chooseChips");
  if (!entry->chips.CanCompose()) co_return co_await AlphaBox::Tell("exchange.lacksChips");
  // The id, the price and the order of use are copied before the first wait on the player, since
  // the selection, the switch and the row can change while the question is open. What is sent is
  // then what was asked about.
  const std::string id = entry->m_strID;
  const std::int64_t price = entry->m_nNeedCoins;
  const bool universalFirst = m_IsSuper;
  const std::int64_t universal = entry->chips.userAllFarg(universalFirst);
  // The question comes only when universal chips would really be spent, and it names how many.
  if (universal > 0 && !co_await AgreeCancelBox::Ask("superCardUseTips$0", {std::to_string(universal)}))
    co_return;

  const auto answer = co_await Act(this, "cardchip.php?do=CompositeChip",
                                   {{"ChipId", id}, {"IsSuper", universalFirst ? 1 : 0}}, [price] {
                                     UserData::Info()->SetCoins(UserData::Info()->Coins() - price);
                                     UserData::RequestUserCards();
                                   });
  if (!answer) co_return;
  // The row is lowered by the same order of use that was sent, so its count is already right if
  // the next request fails.
  entry->chips.subNum(universalFirst);
  entry->UpdateNum();
  const bool listed = co_await RequestChips();
  if (!listed) m_FragData = {};  // Refresh asks again; the card is his all the same
  // With a known card the born window opens and the list is not redrawn here;
  // ExchangeWindow::OnComposeOver does that. Without one, the list is redrawn at once, but only
  // from a fresh answer.
  if (const CardData* card = CardDataBase::Instance().GetCardForID(id))
    OpenWindow(&CardRuneBornWindow::InitCompose, *card);
  else if (listed)
    UpdateList();
}
