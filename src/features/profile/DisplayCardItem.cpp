/*
 * Keeps one showcase box: its lock, its card and the text that reports it. Init sets the lock and
 * empties the box, so a card has to be set afterwards, and both SetCard overloads ignore a locked
 * box. Only the overload that takes an id leaves userCardID_ filled, and both Upload and the
 * unequip button depend on it.
 */
#include "features/profile/DisplayCardItem.h"

#include "data/player/UserCards.h"
#include "data/player/UserData.h"
#include "ui/kit/boxes/GeneralMessageBoxController.h"
#include "ui/kit/details/CardRuneDetailsWindow.h"

using ButtonType = CardRuneDetailsWindow::ButtonType;

void DisplayCardItem::Created() {
  // Must exist before Init, which uses it through Clear.
  m_cardObj = CardShowObject::Create(m_tsfCardParent.get());
  Init({});
}

void DisplayCardItem::Init(const Json& box) {
  BoxID = box["Id"].text();
  _isLock = !box || box["Status"].text() == "0";
  m_strNeedAchievementName = box["AchievementName"].text();
  m_objLock->Show(_isLock);
  m_objUnlock->Show(!_isLock);
  Clear();
}

void DisplayCardItem::Clear() {
  userCardID_.clear();
  m_cardObj->InitBack();
  m_cardObj->object().Hide();
}

void DisplayCardItem::SetCard(const UserCardInfo& card) {
  if (_isLock) return;
  userCardID_.clear();
  m_cardObj->object().Show();
  m_cardObj->Init(card);
}

void DisplayCardItem::SetCard(std::string_view userCardId) {
  if (_isLock) return;
  const UserCardInfo card =
      UserData::Cards() ? UserData::Cards()->GetUserCardInfo(userCardId) : UserCardInfo();
  if (!card) return Clear();  // it has been sold
  SetCard(card);
  // Set last, because the SetCard call above clears it.
  userCardID_ = userCardId;
}

std::string DisplayCardItem::Upload() const {
  if (_isLock || BoxID.empty()) return {};
  // An unlocked box without one of the player's own cards reports "0" as its card.
  return fmt::format("{}_{}|", BoxID, userCardID_.empty() ? "0" : userCardID_);
}

void DisplayCardItem::OnClickLock() {
  if (m_strNeedAchievementName.empty()) return;
  GeneralMessageBoxController::Pop("ui_playerInfo_unlockTip", std::vector{m_strNeedAchievementName});
}

Task<> DisplayCardItem::OnClickCard() {
  // A box that shows no card has no details to open.
  if (!m_cardObj->Inited()) co_return;
  const bool canTake = m_bShowBtns && !userCardID_.empty();
  auto box = co_await CardRuneDetailsWindow::ShowUserCard(
      m_cardObj->UserCardInfoForShow(), {.btnUp = canTake ? ButtonType::Unequip : ButtonType::Hide,
                                         .btnDown = canTake ? ButtonType::None : ButtonType::Hide});
  // The id is copied when the details open, so the button takes off that card even if the box has
  // changed since.
  box->onClosed = {this, [this, id = userCardID_](ButtonType pressed) {
                     if (pressed == ButtonType::Unequip) object().CallAbove("OnGUIUnEquipCard", id);
                   }};
}
