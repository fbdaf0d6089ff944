/*
 * Shows cards and runes one after another by driving effectCamera. The scene set by Start decides
 * what a touch does and which message Leave sends to the window below. New cards wait in
 * gatchaCards: OnClick, which the effect also calls at its end, moves on to the next, while in a
 * prayer only OnClickSuspend does.
 */
#include "ui/kit/details/CardRuneBornWindow.h"

#include "data/static/CardData.h"
#include "ui/framework/UISystem.h"

void CardRuneBornWindow::OnLoad(Navigation&) {
  effectCamera->object().Hide();
}

// Scenes

void CardRuneBornWindow::Start(Scene scene) {
  currentScene = scene;
  effectCamera->object().Show();
}

void CardRuneBornWindow::InitGatcha(const std::vector<NewCard>& cards) {
  Start(Scene::Gatcha);
  // The card pointer itself is the test, so entries without a card are dropped and the later steps
  // can use it unchecked.
  std::ranges::copy_if(cards, std::back_inserter(gatchaCards), std::identity(), &NewCard::card);
  if (!gatchaCards.empty()) ShowNext();
}

void CardRuneBornWindow::InitCompose(const CardData& card) {
  Start(Scene::Compose);
  effectCamera->InitCompose(card, {this, &CardRuneBornWindow::OnClick});
}
void CardRuneBornWindow::InitEnchant(const UserCardInfo& card) {
  Start(Scene::Enchant);
  effectCamera->InitEnchant(card, {this, &CardRuneBornWindow::OnClick});
}
void CardRuneBornWindow::InitEnchant(const UserRuneInfo& rune) {
  Start(Scene::Enchant);
  effectCamera->InitEnchant(rune, {this, &CardRuneBornWindow::OnClick});
}
void CardRuneBornWindow::InitContract(const UserCardInfo& card) {
  Start(Scene::Contract);
  // Plays just like an enchantment; only the message at the end differs.
  effectCamera->InitEnchant(card, {this, &CardRuneBornWindow::OnClick});
}

void CardRuneBornWindow::ShowNext() {
  // A copy, because pop_front destroys the element.
  const NewCard next = gatchaCards.front();
  gatchaCards.pop_front();
  effectCamera->InitGatcha(next, {this, &CardRuneBornWindow::OnClick});
}

// Prayers

void CardRuneBornWindow::PrayShowDrawCard(const std::vector<NewCard>& cards) {
  Start(Scene::PrayURDraw);
  std::ranges::copy_if(cards, std::back_inserter(gatchaCards), std::identity(), &NewCard::card);
  if (!gatchaCards.empty()) PrayShowGatcha();
}

void CardRuneBornWindow::PrayShowGatcha() {
  const NewCard next = gatchaCards.front();
  gatchaCards.pop_front();
  // Kept for the title, which appears long after `next` is gone.
  cardId = next.card;
  ++PrayNum;
  effectCamera->PrayInitGatcha(next, {this, &CardRuneBornWindow::OnBorn});
}

void CardRuneBornWindow::OnBorn() {
  // The title comes 2 seconds after the light and the confirm button after 6. They share one name,
  // so a single Cancel drops both.
  After(2, [this] { title().Init(cardId->CardName()); }, "title");
  After(6, [this] { m_pobjConfirm->Show(); }, "title");
}

void CardRuneBornWindow::OnClickSuspend() {
  if (gatchaCards.empty()) {
    UISystem::Backward(this);
    return;
  }
  // Otherwise the title and button still due for this card would appear over the next one.
  Cancel("title");
  m_pobjConfirm->Hide();
  title().object().Hide();
  PrayShowGatcha();
}

// Touches

void CardRuneBornWindow::OnClick() {
  if (destroyed) return;
  const bool prayer = currentScene == Scene::PrayURDraw;
  if (effectCamera->playing) {
    // Composing, enchanting and contracts cannot be skipped and run to their end.
    if (!prayer && currentScene != Scene::Gatcha) return;
    effectCamera->Skip();
    // For new cards the effect calls OnClick again once the result has played, and that call moves
    // on.
    if (!prayer) return;
    // A skipped prayer shows title and button at once, so the timed ones must not follow.
    Cancel("title");
    title().OnSkip(cardId->CardName());
    m_pobjConfirm->Show();
    return;
  }
  if (prayer) return;
  gatchaCards.empty() ? Leave() : ShowNext();
}

void CardRuneBornWindow::OnClickSkipButton() {
  if (!destroyed) Leave();
}

void CardRuneBornWindow::Leave() {
  // Indexed by the number of the scene, so the entries must keep the order of Scene. A scene
  // without an entry makes at() throw.
  constexpr std::array kOver = {"OnGatchaOver", "OnGatchaOver", "OnEnchantOver", "OnComposeOver",
                                "OnContractOver"};
  const char* over = kOver.at(static_cast<std::size_t>(currentScene));
  // The message goes to the window that Backward returns, and to nobody if there is none.
  if (UIWindow* top = UISystem::Backward(this)) top->object().Call(over);
}
