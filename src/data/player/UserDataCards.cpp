// The player's cards, runes and decks, and the arena king's in their place.

#include "core/DebugLog.h"
#include "core/Session.h"
#include "data/player/Look.h"
#include "data/player/UserCardGroups.h"
#include "data/player/UserCards.h"
#include "data/player/UserData.h"
#include "data/player/UserEquips.h"
#include "data/player/UserInfo.h"
#include "data/player/UserRunes.h"
#include "platform/system/Background.h"
#include "platform/values/Text.h"
#include "ui/framework/UISystem.h"

namespace {

constexpr const char* kCards = "card.php?do=GetUserCards";
constexpr int kCardsPerFrame = 200;

// Thousands of cards: another thread reads the answer, and the new set is filled over some frames. The old
// one stays in use until it is complete.
Task<Known<UserCards>> StreamedCards() {
  const std::optional<std::string> text = co_await GameServer::RequestStreamParseJson(kCards);
  // Null stands for failure; LoadCardStream then leaves the old set where it is.
  if (!text) co_return nullptr;
  Json body;
  // The thread reads text and writes body by reference. Both are declared before it, so they
  // outlive it, and body must not be touched until done() is true.
  const Background reading([&] { body = Json::TryParse(*text); });
  do co_await NextFrame();
  while (!reading.done());
  const GameServer::Response answer(body);
  if (!answer) DebugLog::LogError("解析失败: " + answer.ErrorMessage());
  // An error above is only logged; it is the missing Cards that ends the load.
  if (!answer["Cards"]) co_return nullptr;  // everybody has cards

  auto cards = std::make_shared<UserCards>();
  int count = 0;
  for (Json card : answer["Cards"]) {
    cards->SetUserCardInfo(UserCardInfo(card));
    // Gives the frame back after every 200 cards, so 1000 cards are spread over five further
    // frames.
    if (++count % kCardsPerFrame == 0) co_await NextFrame();
  }
  co_return cards;
}

}  // namespace

void UserData::OnAckUserCardGroup(const Json& data) {
  if (const Json limits = data["ConCardLimit"]; !limits.empty()) {
    // Limits that are absent or empty leave the old ones standing; a filled value that is no
    // object, such as a list, resets them to none.
    ConCardLimit = limits.isObject() ? limits : Json::Object();
  }
  cardGroup_ = std::make_shared<UserCardGroups>(data);
  // The decks have just been made anew, so the default that the profile names must be set on them
  // again.
  SetDefaultDeck();
}

void UserData::UpdateEquips(const Json& equips) {
  Instance().equips_ = std::make_shared<UserEquips>(equips);
}

// Changes a card in the collection and in every deck that holds it: each has a record of its own.
void UserData::ChangeCard(std::string_view userCardId, const std::function<void(UserCardInfo&)>& change) {
  UserData& my = Instance();
  UserCardInfo card = my.cards_ ? my.cards_->GetUserCardInfo(userCardId) : UserCardInfo();
  // The same change is also handed to the decks, so it must not count on running just once.
  // Without a loaded collection only the decks are tried.
  if (card) change(card);
  if (my.cardGroup_) my.cardGroup_->ChangeCard(userCardId, change);
}
// Decks and collection hold records of their own, so both are told; a part that is not loaded is
// passed over.
void UserData::UpdateCard(std::string_view userCardId, int level, int exp) {
  UserData& my = Instance();
  if (my.cardGroup_) my.cardGroup_->UpdateCard(userCardId, level, exp);
  if (my.cards_) my.cards_->UpdateCard(userCardId, level, exp);
}
void UserData::UpdateCard(std::string_view userCardId, std::string_view skill) {
  UserData& my = Instance();
  if (my.cardGroup_) my.cardGroup_->UpdateCard(userCardId, skill);
  if (my.cards_) my.cards_->UpdateCard(userCardId, skill);
}
void UserData::UpdateRune(std::string_view userRuneId, int level, int exp) {
  UserData& my = Instance();
  if (my.cardGroup_) my.cardGroup_->UpdateRune(userRuneId, level, exp);
  if (my.runes_) my.runes_->UpdateRune(userRuneId, level, exp);
}

void UserData::setArenakingCardGroup(std::string_view defaultDeck, const Json& decks) {
  Instance().arenaKingCardGroup_ = std::make_shared<UserCardGroups>(defaultDeck, decks);
}

void UserData::setArenakingCards(const Json& cards) {
  constexpr int kLevel = 15;
  auto set = std::make_shared<UserCards>();
  // Slots are read as "1" up to the number of entries, so the keys must have no gaps. The slot
  // number becomes the card's own id: the same CardId in slots 1 and 2 gives two cards, "1" and
  // "2".
  for (std::size_t i = 1; i <= cards.size(); ++i) {
    const std::string id = fmt::to_string(i);
    const std::string card = cards[id]["CardId"].text(), skill = cards[id]["NewSkill"].text();
    set->addCardInfo(UserCardInfo(UserCardInfo::Values{
        .userCardId = id, .baseCardId = card, .level = kLevel, .isEvolution = true, .newSkill = skill}));
  }
  Instance().arenaKingCards_ = std::move(set);
}

void UserData::setArenakingRunes(std::string_view ids) {
  constexpr int kLevel = 4;
  auto set = std::make_shared<UserRunes>();
  for (const std::string& id : Text::Split(ids, "_")) {
    // Empty pieces are skipped, so an empty text gives a set that is known but holds nothing.
    if (!id.empty()) set->addRuneInfo(UserRuneInfo(id, id, kLevel));
  }
  Instance().arenaKingRunes_ = std::move(set);
}

Task<bool> UserData::StreamRequestCards() {
  return Instance().LoadCardStream();
}

Task<bool> UserData::LoadCardStream() {
  const Ref<Session> session = &Session::Current();
  Look look(kCards);
  Known<UserCards> cards = co_await StreamedCards();
  // Loading takes many frames, in which another request can cross it. It is then read a second
  // time under a new Look, but not a third: after that only IsTheLatest decides.
  if (cards && session && look.IsCrossed()) {
    look = Look(kCards);
    cards = co_await StreamedCards();
  }
  // Cards that arrive after their session has ended must not reach the next player. The old set
  // stays, no window is told, and the caller gets false.
  if (!cards || !session || !look.IsTheLatest()) co_return false;
  cards_ = std::move(cards);
  // Decks that cannot follow the new cards are fetched anew. Nobody waits for that, so the windows
  // hear of the cards first.
  if (cardGroup_ && !cardGroup_->Follow(*cards_)) RequestUserCardGroup();
  UISystem::BroadcastMessage("CardJsonStreamParseFinished");
  co_return true;
}
