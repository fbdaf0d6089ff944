/*
 * Keeps a contract slot locked, free or filled, and answers a touch on it. setLock is the common
 * reset: setCardID runs it first, which drops the previous id and record, and then puts the new
 * card on top. The card's record comes from the battle's data when that is given, otherwise from
 * the player's own cards and decks.
 */
#include "ui/kit/cards/ContractElement.h"

#include "data/player/UserCardGroups.h"
#include "data/player/UserCards.h"
#include "data/player/UserData.h"
#include "platform/values/Numbers.h"
#include "ui/kit/cards/CardObject.h"
#include "ui/kit/common/Common.h"
#include "ui/kit/details/CardRuneDetailsWindow.h"

namespace {

UserCardInfo FromBattle(const Json& data) {
  auto whole = [&](std::string_view key) { return Narrow(data[key].integer()); };
  UserCardInfo::Values card;
  card.userCardId = data["UserCardId"].text();
  card.baseCardId = data["CardId"].text();
  card.level = whole("Level");
  card.isEvolution = data["Evolution"].text("0") != "0";
  card.newSkill = data["SkillNew"].text();
  card.washTime = whole("WashTime");
  card.superWashTime = whole("SuperWashTime");
  card.superHighWashTime = whole("SeniorWashTimes");
  card.contractSkill = data["ContractCondition"].text("0");
  return UserCardInfo(card);
}

// The player's cards are asked first, and the decks only when those gave nothing. With neither
// loaded the record is empty.
UserCardInfo Owned(const std::string& id) {
  UserCardInfo card = UserData::Cards() ? UserData::Cards()->GetUserCardInfo(id) : UserCardInfo();
  return card || !UserData::CardGroup() ? card : UserData::CardGroup()->GetUserCardInfo(id);
}

}  // namespace

void ContractElement::setLock(bool bLock, bool isSetCon) {
  isLock = bLock;
  isSetContract = isSetCon;
  cardId.clear();
  usercardInfo = {};
  // Shown for a free slot as well as for a locked one; the sprite and the add sign tell the two
  // apart. setCardID hides it once there is a card.
  m_objCardLock->Show();
  // Every reset hides the level, so SetNextLevel has to be called after setLock.
  m_labelNextLevel->object().Hide();
  m_objCardLock_sprite->Show(bLock);
  m_objAdd->Show(!bLock && !isSetCon);
  Common::setGrayColor(*m_objStaticBG, bLock);
  m_transCardParent->Hide();
}

void ContractElement::SetNextLevel(int level) {
  m_labelNextLevel->object().Show();
  m_labelNextLevel->Format({std::to_string(level)});
}

void ContractElement::setCardID(const std::string& id, bool inBattle, bool isSetCon, const Json& data) {
  setLock(false, isSetCon);
  if (id.empty()) return;
  m_objCardLock->Hide();
  cardId = id;
  isBattle = inBattle;
  usercardInfo = data ? FromBattle(data) : Owned(id);
  // The id is already kept here: a card without a record still counts as equipped, and OnClick
  // then shows its details by id alone.
  if (!usercardInfo) return;
  if (!view_) view_ = CardObject::Create(CardObject::Type::Small, m_transCardParent);
  m_transCardParent->Show();
  view_->Init(usercardInfo);
}

Task<> ContractElement::OnClick() {
  // A callback is told of touches on an empty or locked slot too, with an empty id and record.
  if (onClick) co_return onClick(cardId, usercardInfo);
  if (!isEquiped()) co_return;
  using Pressed = CardRuneDetailsOptions::ButtonType;
  CardRuneDetailsOptions options;
  // In a battle the options keep their defaults, since the deck can't be changed from there.
  if (!isBattle) {
    options.btnUp = isSetContract ? Pressed::ConfigureDeck : Pressed::Unequip;
    if (isSetContract && !m_bShowLockBtn) options.btnDown = Pressed::Hide;
  }
  auto box = co_await (usercardInfo ? CardRuneDetailsWindow::ShowUserCard(usercardInfo, options)
                                    : CardRuneDetailsWindow::ShowUserCard(cardId, options));
  if (!box) co_return;
  box->onClosed = {this, [this](Pressed pressed) {
                     if (pressed == Pressed::Unequip) object().CallAbove("OnGUIUnEquipCard", cardId);
                     if (pressed == Pressed::ConfigureDeck) object().CallAbove("OnGUIShowGroupSet");
                   }};
}
