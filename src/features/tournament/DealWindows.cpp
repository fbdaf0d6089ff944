/*
 * Shows an entrant's deck and the pool of cards he was dealt, and sells him another deal from
 * either window. Both windows keep the deal in deal_ and share BuyDeal, which replaces it with
 * what the server answers. After a purchase the deck window opens the pool, and from the pool the
 * player goes on to the pick with an empty deck. The tournament is read from TournamentLogicData,
 * so its kind has to be set before these windows load anything.
 */
#include "features/tournament/DealWindows.h"

#include "data/player/UserData.h"
#include "data/player/UserInfo.h"
#include "features/store/Offers.h"
#include "features/tournament/SetCardInterface.h"
#include "net/Ask.h"
#include "platform/values/Text.h"
#include "ui/framework/AskToOpen.h"
#include "ui/kit/boxes/GeneralBoxes.h"
#include "ui/kit/boxes/WillPay.h"
#include "ui/kit/common/Common.h"
#include "ui/kit/lists/FillGrid.h"
#include "ui/kit/navigation/OpenWindow.h"

using namespace tournament;

Task<bool> DealWindow::AskForDeal(bool lineByLine) {
  const auto question = co_await UISystem::OpenBox<AgreeCancelBox>();
  question->Init(TournamentLogicData::Instance().kind->dealQuestion);
  question->Format({std::to_string(deal_.left), std::to_string(deal_.price)});
  // The split comes after Format, so it works on the finished text: "a,b" turns into two lines.
  if (lineByLine) question->info->SetText(Text::Join(Text::Split(question->info->text(), ","), "\n"));
  co_return co_await question->Result() == 1;
}

// Throws Cancelled on each way out before the request, so a caller's code after co_await runs only
// once a request has been made. False then means that the server did not grant the deal.
Task<bool> DealWindow::BuyDeal(bool lineByLine) {
  Once once(this, "deal");
  // The kind is held across the waits, so the check of funds, the deduction and the form all speak
  // of the same tournament.
  const Kind* kind = TournamentLogicData::Instance().kind;
  if (deal_.left < 1) {
    AlphaBox::Tell("cardFightNoResettimes");
    throw Cancelled();
  }
  const auto costs = [this] { return Costs{{deal_.price}}; };
  const auto ask = [this, lineByLine] { return AskForDeal(lineByLine); };
  if (!co_await WillPay(*this, costs, ask)) throw Cancelled();
  // Only who agrees hears what he lacks.
  if (!CanPay({kind == &kCoins ? Cost::InCoins(deal_.price) : Cost::InDiamonds(deal_.price)}))
    throw Cancelled();
  // The price is copied because Take may put the next one into deal_; the deduction has to be the
  // price of this deal.
  const auto book = [kind, price = deal_.price] { UserData::Info()->Gain(kind->currency, -price); };
  const auto answer = co_await Act(this, "melee.php?do=ResetCardGroupAll", {{"type", kind->type}}, book);
  if (answer) {
    deal_.Take(answer.Data());
    // With new cards a deck can be picked again, so OnClickClose may insist on one once more.
    TournamentLogicData::Instance().takesNoDeck = false;
  }
  co_return answer.Success();
}

// The pool

void ChangeCardsInterface::SetCards(const Deal& deal) {
  deal_ = deal;
  UpdateCardList();
}

void ChangeCardsInterface::UpdateCardList() {
  FillGrid(m_grid, m_row, ReadPool(deal_.pool), [](StoreCard& tile, const PoolEntry& card) {
    // A card with an added skill is shown at the highest level, a plain one at level 0. "1023&55"
    // gives card 1023 with skill 55.
    tile.SetCardID({.id = card.cardId,
                    .level = card.skill.empty() ? 0 : Common::Card_Level_Max,
                    .skillNew = card.skill});
  });
  m_panel->ToStart();
}

Task<> ChangeCardsInterface::OnClickChangeCards() {
  if (co_await BuyDeal(false))
    UpdateCardList();
  else
    UISystem::Backward(this);
}

void ChangeCardsInterface::OnGUIRetrun() {
  // The pool is copied first, so the next window can be opened without relying on this one after
  // Backward.
  const std::string pool = deal_.pool;
  UISystem::Backward(this);
  OpenWindow(&SetCardInterface::Init, pool, "");
}

// The deck

void CardElementReadOnly::Draw() {
  ShowCard(DealtCard(id()), CardObject::Type::Small);
}
void CardElementReadOnly::Explain() {
  CardRuneDetailsWindow::ShowUserCard(DealtCard(id()), {.fromBaseCard = true});
}

// Empty slots are filled from the first on; cards beyond kDeckSize find no free slot and are
// dropped.
void CardGroupReadOnly::Show(const std::vector<PoolEntry>& cards) {
  Open(kDeckSize);
  for (const PoolEntry& card : cards) {
    if (DeckSlot* slot = FreeSlot()) slot->Put(card.cardId);
  }
}

void TournamentCardGroupInterface::Init(const std::string& uid, bool readOnly) {
  const Kind& kind = *TournamentLogicData::Instance().kind;
  m_strUid = uid;
  // An empty uid stands for the player himself. Another entrant's deck is read-only whatever the
  // caller passes.
  readOnly_ = readOnly || (!uid.empty() && uid != UserData::Info()->UID());
  m_setCards->interactable = !readOnly_;
  m_newDeal = !readOnly_;
  m_title->stringID = kind.deckTitle;
  m_hint->stringID = kind.deckHint;
  TournamentLogicData::Instance().takesNoDeck = false;  // that was another tournament, perhaps
  Load();
}

void TournamentCardGroupInterface::OnRefresh(Navigation&) {
  if (isTopWindow()) Load();  // not while the player goes on from the pool to the pick
}

// Fills the window from the server's answer and keeps the pool and the deck for the pick. Init, a
// refresh and LoadAnew all come through here.
Task<> TournamentCardGroupInterface::Load() {
  const auto answer =
      co_await AskToOpen(this, "melee.php?do=GetCardGroup",
                         {{"Uid", m_strUid}, {"type", TournamentLogicData::Instance().kind->type}});
  deal_.Take(answer.Data());
  m_entrant->Show(answer.Data());
  m_heroHp->text = answer["HP"].text();
  m_heroCost->text = answer["Cost"].text();

  const std::string prize = answer["PrizeCardId"].text(), others = answer["OtherCardId"].text();
  // The prize card goes last because SetCardInterface::Init takes the last card for the prize.
  deck_ = decks::JoinIds({others, prize});
  // Here the prize card comes first instead: prize "7" and others "1_2" are shown as 7, 1, 2.
  // Without a prize the list is empty, which counts as having no deck.
  const std::vector<PoolEntry> cards = ReadPool(prize.empty() ? "" : prize + "_" + others);
  std::int64_t attack = 0, hp = 0;
  for (const PoolEntry& card : cards) {
    attack += DealtCard(card.cardId).BaseAttack();
    hp += DealtCard(card.cardId).BaseHp();
  }
  m_totalAttack->text = attack;
  m_totalHp->text = hp;
  m_cards->Show(cards);
  m_deckBlock = !cards.empty();
}

void TournamentCardGroupInterface::Frame() {
  // Shares the space between the grid and the last cell out among four steps. On a screen 1000
  // wide, with the grid at 100 and the last cell at -100 from the right, a cell is (1000 - 100 -
  // 100) / 4 = 200 wide.
  const float width = (UISystem::Width() - m_grid->object().position().x + m_lastCell->position().x) / 4;
  m_grid->cell = Vec2{width, m_grid->cell->y};
}

Task<> TournamentCardGroupInterface::SetHint() {
  co_await NextFrame();
  AlphaBox::Tell("cardFightApplySucceed");
}

Task<> TournamentCardGroupInterface::OnClickChangeCards() {
  if (co_await BuyDeal(true)) OpenWindow(&ChangeCardsInterface::SetCards, deal_);
}

void TournamentCardGroupInterface::OnClickSetCards() {
  OpenWindow(&SetCardInterface::Init, deal_.pool, deck_);
}

// Holds the player back only while he could still pick a deck and has none. A pool of fewer than
// seven cards, which includes one that has not loaded yet, lets him go, and so does a refused
// pick; otherwise he would be stuck here.
void TournamentCardGroupInterface::OnClickClose() {
  const bool canPick = std::ssize(ReadPool(deal_.pool)) >= kDeckSize;
  if (m_deckBlock || readOnly_ || !canPick || TournamentLogicData::Instance().takesNoDeck)
    UISystem::Backward(this);
  else
    AlphaBox::Tell("cardFightDeployCardTips");
}
