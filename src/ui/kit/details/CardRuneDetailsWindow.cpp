/*
 * Opens the details window, keeps the one in use in current, and handles what is pressed in it.
 * The static Show methods turn their argument into a Shown record and lead to Open, which closes
 * the window before, waits for the new one and fills it through Refresh, content first and buttons
 * after. RefreshButtons adds the lock button to the options by itself. Pressing that one asks the
 * server and keeps the window, while the other buttons of the row close it and report through
 * onClosed.
 */
#include "ui/kit/details/CardRuneDetailsWindow.h"

#include "core/GameClient.h"
#include "core/Session.h"
#include "data/player/Seams.h"
#include "data/player/UserCardGroups.h"
#include "data/player/UserCards.h"
#include "data/player/UserData.h"
#include "data/player/UserRunes.h"
#include "data/static/CardDataBase.h"
#include "data/static/RuneDataBase.h"
#include "data/static/SkinData.h"
#include "net/Ask.h"
#include "ui/framework/UISystem.h"
#include "ui/kit/Seams.h"
#include "ui/kit/boxes/LayerInFront.h"
#include "ui/kit/cards/CardObject.h"
#include "ui/kit/details/CardRuneDetailsBox.h"

namespace {

constexpr std::string_view kGrowthWindow = "GUI/CardAwake/UICardGrowthWindow";

// Decks keep records of their own.
UserCardInfo InDecks(std::string_view id) {
  // The store can be null, and an empty record, which tests as false, then stands for no card.
  const auto& decks = UserData::CardGroup();
  return decks ? decks->GetUserCardInfo(id) : UserCardInfo();
}
UserCardInfo InCollection(std::string_view id) {
  const auto& cards = UserData::Cards();
  return cards ? cards->GetUserCardInfo(id) : UserCardInfo();
}

// Whether the record is none of the player's, though it may bear the id of one.
bool IsMadeUp(const UserCardInfo& card) {
  const std::string id = card.UserCardId();
  // Both must differ: a match with either the decks or the collection makes the record the
  // player's.
  return card.OriginalData() != InDecks(id).OriginalData() &&
         card.OriginalData() != InCollection(id).OriginalData();
}

// Whether the card is the player's. One with the same id may be another player's, or lie in the arena king's
// pool.
bool IsOwned(const UserCardInfo& card) {
  const std::string id = card.UserCardId();
  // The collection is asked first and the decks only when it has none, the reverse of OwnedCard.
  // The id alone is not enough: the record found must also be of the same card in the table.
  const UserCardInfo owned = InCollection(id) ? InCollection(id) : InDecks(id);
  return owned && owned.CardId() == card.CardId() && !seams::ArenaKingIsOnTop();
}

// Closes the boxes on the screen, which would hide a window. Those that have not been presented yet stay:
// their turn comes.
void CloseSeenBoxes() {
  UISystem::EachMessageBox([](UIMessageBox& box) {
    if (box.SortingOrder() > 0) box.Cancel();
  });
}

bool IsLock(CardRuneDetailsOptions::ButtonType type) {
  using enum CardRuneDetailsOptions::ButtonType;
  return type == Unlock || type == Lock;
}

}  // namespace

// Opening

CardRuneDetailsWindow::Opened CardRuneDetailsWindow::Open(Shown shown, Options options) {
  if (current) UISystem::DestroyMessageBox(current.get());
  // shown and options are held by value, so they outlast this wait.
  auto box = co_await UISystem::OpenBox<CardRuneDetailsWindow>(std::string(kPath),
                                                               LayerInFront(Layer_MessageBox_Medium));
  current = box;
  // Refresh reads both, so they must be in place before it. onClosed is left to the caller, who
  // gets the box once it is filled.
  box->shown = std::move(shown);
  box->Opt = std::move(options);
  box->Refresh();
  co_return box;
}

CardRuneDetailsWindow::Opened CardRuneDetailsWindow::ShowBaseCard(const CardData* card, Options options) {
  return Open({.baseCard = card}, std::move(options));
}
CardRuneDetailsWindow::Opened CardRuneDetailsWindow::ShowBaseCard(std::string_view cardId, Options options) {
  // The id is looked up at once, in a plain function and not a coroutine. A view of a temporary
  // string, as ShowSkinCard passes, therefore only has to last for the call.
  return ShowBaseCard(CardDataBase::Instance().GetCardForID(cardId), std::move(options));
}
CardRuneDetailsWindow::Opened CardRuneDetailsWindow::ShowSkinCard(const SkinData& skin) {
  return ShowBaseCard(std::to_string(skin.CardId()),
                      {.ShowCardFormSkinAward = true, .curShowSkinId = skin.SkinId()});
}
CardRuneDetailsWindow::Opened CardRuneDetailsWindow::ShowUserCard(const UserCardInfo& card, Options options) {
  return Open({.baseCard = card.BaseCard(), .userCard = card}, std::move(options));
}
CardRuneDetailsWindow::Opened CardRuneDetailsWindow::ShowUserCard(std::string_view userCardId,
                                                                  Options options) {
  return ShowUserCard(OwnedCard(userCardId), std::move(options));
}
UserCardInfo CardRuneDetailsWindow::OwnedCard(std::string_view userCardId) {
  const UserCardInfo card = InDecks(userCardId);
  return card ? card : InCollection(userCardId);
}
CardRuneDetailsWindow::Opened CardRuneDetailsWindow::ShowBaseRune(const RuneData* rune, Options options) {
  return Open({.baseRune = rune, .isRune = true}, std::move(options));
}
CardRuneDetailsWindow::Opened CardRuneDetailsWindow::ShowBaseRune(std::string_view runeId, Options options) {
  return ShowBaseRune(RuneDataBase::Instance().GetRuneForID(runeId), std::move(options));
}
CardRuneDetailsWindow::Opened CardRuneDetailsWindow::ShowUserRune(const UserRuneInfo& rune, Options options) {
  return Open({.baseRune = rune.BaseRune(), .userRune = rune, .isRune = true}, std::move(options));
}
CardRuneDetailsWindow::Opened CardRuneDetailsWindow::ShowUserRune(std::string_view userRuneId,
                                                                  Options options) {
  const auto& runes = UserData::Runes();
  const auto& decks = UserData::CardGroup();
  // Runes are looked for in their collection first and in the decks only when it has none, unlike
  // cards in OwnedCard.
  UserRuneInfo rune = runes ? runes->GetUserRuneInfo(userRuneId) : UserRuneInfo();
  if (!rune && decks) rune = decks->GetUserRuneInfo(userRuneId);
  return ShowUserRune(rune, std::move(options));
}

void CardRuneDetailsWindow::OnLoad(Navigation& navigation) {
  UIMessageBox::OnLoad(navigation);
  // The number counts up with the buttons: the first reports Unlock, which is 1, the next Lock,
  // which is 2. The prefab must list them in the order of ButtonType, and RefreshButtons subtracts
  // the same 1 to find a button again.
  int type = static_cast<int>(ButtonType::Unlock);
  for (const Ref<Button>& button : obj_buttons) button->click.Set(object(), "OnClickButton", type++);
}

void CardRuneDetailsWindow::Refresh() {
  shown.isRune ? refreshRune() : refreshCard();
  RefreshButtons();
}

void CardRuneDetailsWindow::RefreshBaseCard(const CardData* card) {
  // The buttons were meant for the card before. The next one comes from the table without a
  // player's record, so it gets none. Assigning a whole Shown also clears isRune, and Refresh
  // takes the path for cards even if a rune was shown.
  Opt.btnUp = Opt.btnDown = ButtonType::Hide;
  shown = {.baseCard = card};
  for (const auto& view : {cardObj, cardBigObj}) {
    // There are no card views yet when the window has shown only a rune.
    if (view) view->InitBack();  // the bonuses of the player's card are not the next one's
  }
  Refresh();
}

// Closing

void CardRuneDetailsWindow::Destroy(Callback<> onFinished) {
  // Only the window in use may clear this. An older one that is destroyed later must not wipe out
  // the reference to its successor.
  if (current == this) current = nullptr;
  UIMessageBox::Destroy(std::move(onFinished));
}

void CardRuneDetailsWindow::OnClickClose() {
  UISystem::DestroyMessageBox(this);
}

// Buttons

void CardRuneDetailsWindow::RefreshButtons() {
  // The row grows with the screen: a width of 1136 gives a scale of 1, and 2272 gives 2.
  obj_buttonGrid->object().parent()->SetScale(UISystem::Width() / 1136);
  ButtonType &up = Opt.btnUp, &down = Opt.btnDown;
  // The lock's button stays once it is there, also when a newer list has replaced the card's record.
  if (shown.userCard && (IsLock(up) || IsLock(down) || !IsMadeUp(shown.userCard))) {
    // The button names the action and not the state, so a locked card gets Unlock. None, Unlock
    // and Lock come first in ButtonType, so "<= Lock" finds a place that is free or already holds
    // the lock. With Equip in up and None in down, the lock goes to down. If both hold other
    // buttons or Hide, it is left out.
    const ButtonType toggle = shown.userCard.Lock() ? ButtonType::Unlock : ButtonType::Lock;
    if (up <= ButtonType::Lock) {
      up = toggle;
    } else if (down <= ButtonType::Lock) {
      down = toggle;
    }
  }
  // All are hidden first, so that a button from an earlier refresh does not stay, such as Lock
  // after it has become Unlock.
  for (const Ref<Button>& button : obj_buttons) button->object().Hide();
  for (const ButtonType type : {up, down}) {
    if (type == ButtonType::None || type == ButtonType::Hide) continue;
    Object& button = obj_buttons.at(static_cast<std::size_t>(type) - 1)->object();
    button.Show();
    // Moving each shown button to the end puts down after up, whatever their order in obj_buttons.
    // Reposition must wait until both have been moved.
    button.SetIndex(obj_buttons.size() - 1);  // the last of the row
  }
  obj_buttonGrid->Reposition();
  strengthenBtn->Show(shown.baseCard && Opt.canStrengthen && !UserData::Instance().InBattle &&
                      !UISystem::HasWindow(kGrowthWindow));
}

void CardRuneDetailsWindow::OnClickButton(int type) {
  const auto pressed = static_cast<ButtonType>(type);
  if (IsLock(pressed)) {
    SwitchLock();
    return;
  }
  // The callback and the button are copied into the closure, since it runs after the closing, when
  // the window's own members may be gone.
  UISystem::DestroyMessageBox(this, {Forever, [closed = onClosed, pressed] { closed(pressed); }});
}

Task<> CardRuneDetailsWindow::SwitchLock() {
  if (!shown.userCard) co_return;
  const std::string id = shown.userCard.UserCardId();
  const bool lock = !shown.userCard.Lock();
  // Changes the player's stored record, apart from the copy in shown. It holds its own id and lock
  // and nothing of the window, so it does not depend on the window being there.
  const auto book = [id, lock] {
    UserData::ChangeCard(id, [lock](UserCardInfo& card) { card.SetLock(lock); });
  };
  // After a failure nothing in the window changes, and the button still offers the same action.
  if (!co_await Act(this, "card.php?do=LockCard", {{"Lock", lock ? "1" : "0"}, {"UserCardId", id}}, book))
    co_return;
  shown.userCard.SetLock(lock);  // it may be of an older list
  RefreshButtons();
}

void CardRuneDetailsWindow::OnClickBtnSeasonCardSkill() {
  seams::ShowSeasonSkills(ExtraSkills);
}

void CardRuneDetailsWindow::OnClickStrengthenBtn() {
  if (!shown.baseCard) return;
  const bool owned = !Opt.fromBaseCard && IsOwned(shown.userCard);
  // Stays empty for a card that is not the player's. It is a copy because this window is itself a
  // message box and may be among those closed next.
  const UserCardInfo mine = owned ? shown.userCard : UserCardInfo();
  CloseSeenBoxes();
  // In the next frame, since whoever waits for one of the closed boxes may close a window of his own first.
  GameClient::NextTick(
      {&Session::Current(), [card = shown.baseCard, mine] { seams::GrowCard(*card, mine); }});
}

// Links

void CardRuneDetailsWindow::OnLinkClicked(const std::string& linkText) {
  constexpr std::string_view kCard = "card:";
  // Links to skills and keywords open a popup of their own, while a card replaces the content of
  // this window. "card:12" leaves "12" for the lookup.
  if (!linkText.starts_with(kCard)) {
    CardRuneDetailsBox::Open(linkText);
    return;
  }
  RefreshBaseCard(CardDataBase::Instance().GetCardForID(linkText.substr(kCard.size())));
}

// The card

std::string CardRuneDetailsWindow::baseId() const {
  // Empty when neither table has what is shown.
  if (shown.baseCard) return shown.baseCard->CardId();
  return shown.baseRune ? shown.baseRune->RuneId() : "";
}

bool CardRuneDetailsWindow::isFragment() const {
  // The mark lives in the card's view. Without one, as for a rune, this is false and SetFragment
  // does nothing.
  return cardObj && cardObj->isFragment;
}
void CardRuneDetailsWindow::SetFragment(bool fragment) {
  if (cardObj) cardObj->isFragment = fragment;
}

void CardRuneDetailsWindow::ShowActSubscript() {
  // Has to follow the refresh done by Open, because ShowMarks sets the same superscript from the
  // deck's limit. A later refresh of the card does so again.
  obj_superscript->Show();
  label_superscript->stringID = "event_card";
}

void CardRuneDetailsWindow::RefreshCardSkin(int skinId) {
  for (const auto& view : {cardObj, cardBigObj}) {
    if (view) view->refreshShowCardSkin(skinId);
  }
}

void CardRuneDetailsWindow::ShowBigCard() {
  obj_cardBigParent->Show();
  // Set only while the enlarged card is up; HideBigCard clears it.
  closesPanel = {this, &CardRuneDetailsWindow::HideBigCard};
}

void CardRuneDetailsWindow::ShowBigCardImage() {
  showImageOnly ? HideBigCard() : ShowImageOnly(true);
}

void CardRuneDetailsWindow::HideBigCard() {
  obj_cardBigParent->Hide();
  closesPanel = {};
  // Puts the picture back into its frame, so that the next ShowBigCard begins with the whole card
  // again.
  ShowImageOnly(false);
}

void CardRuneDetailsWindow::ShowImageOnly(bool alone) {
  constexpr Vec2 kInFrame{272, 388}, kAlone{290, 406};
  showImageOnly = alone;
  Texture& picture = *cardBigObj->tex_main;
  // Alone, the picture grows by 18 each way, from 272 x 388 to 290 x 406, and moves by 10 in depth
  // against the rest of the card. Both are set in either case, so switching back restores the
  // frame.
  picture.object().SetPosition({0, 0, showImageOnly ? -10.f : 0.f});
  picture.SetSize(showImageOnly ? kAlone : kInFrame);
}
