/*
 * Handles one view of the carousel, which shows a card or a rune and answers taps. Reserve gives
 * it an entry and hides the old pictures; setCard or setRune shows them again for that entry. A
 * tap goes through Toggle, which asks the owner by onEquip, marks the view and reports to the
 * objects above by name.
 */
#include "features/decks/lists/LoopElements.h"

#include "core/DebugLog.h"
#include "features/decks/lists/CardLoop.h"
#include "features/decks/lists/Owned.h"
#include "ui/kit/common/ImgLoader.h"

void LoopElement::Toggle() {
  const Ref<LoopElement> self = this;
  // Id and new state are fixed before onEquip runs, as the owner may fill its list there and
  // change both members through Reserve.
  const CardLoop::EquipStruct change{id_, !checked_};
  const bool allowed = onEquip && onEquip(change.id, change.equip);
  if (!self) return;  // the owner has filled its list anew
  if (allowed) {
    SetChecked(change.equip);
    object().CallAbove("OnEquipElement", change, Object::Receiver::Needed);
  }
  // Sent after a refusal too, so the strip still goes to the tapped entry.
  if (self) object().CallAbove("OnClickCard", this);
}

void LoopElement::Reserve(const std::string& id, bool checked) {
  id_ = id;
  SetChecked(checked);
  for (Object* view : object().children()) view->Hide();
}

void LoopElement::MarkIf(std::string_view id, bool checked) {
  if (id == id_) SetChecked(checked);
}

CardObject& UICardElement::ViewFor(const std::string& id) {
  id_ = id;
  if (!cardObject) {
    cardObject = CardObject::Create(CardObject::Type::Middle, &object());
    cardObject->SetIndependentPanel(false);
    if (cardObject->touch) cardObject->touch->Enable(false);
  }
  cardObject->object().Show();
  // A view used again may still be grey from its last entry.
  SetAlive(true);
  return *cardObject;
}

void UICardElement::setCard(const std::string& userCardId, bool isSelect, bool showLock,
                            std::string_view AwekenLevel) {
  const UserCardInfo card = decks::OwnedCard(userCardId);
  if (!card) DebugLog::LogError("usercardInfo == null---: " + userCardId);
  CardObject& view = ViewFor(userCardId);
  if (card && card.BaseCard())
    view.Init(card);
  else
    view.InitBack();
  SetChecked(isSelect);
  if (!AwekenLevel.empty() && AwekenLevel != "0" && view.tex_awakeLevel) {
    ImgLoader::Show(view.tex_awakeLevel.get(), fmt::format("Imgs/CardAwakening/{}", AwekenLevel));
    view.tex_awakeLevel->object().Show();
  }
  m_bShowLock = showLock;
  updateLock();
}

void UICardElement::setCard(const std::string& key, bool isSelect, const CardData* cardData) {
  ViewFor(key).Init(cardData);
  // The key is not the id of an owned card, and with this off updateLock does not look it up as
  // one.
  m_bShowLock = false;
  SetChecked(isSelect);
}

void UICardElement::SetChecked(bool checked) {
  LoopElement::SetChecked(checked);
  // Reserve can come before the first drawing, when there is no card object yet; setCard repeats
  // the mark once there is.
  if (cardObject) cardObject->check = checked;
}

void UICardElement::updateLock() {
  if (cardObject) cardObject->locked = m_bShowLock && decks::OwnedCard(id_).Lock();
}

void UICardElement::SetAlive(bool alive) {
  if (std::exchange(alive_, alive) != alive && cardObject) cardObject->SetMonochrome(!alive);
}

void UICardElement::SetCardTrigger(Object* trigger, int id) {
  if (trigger) {
    triggers_[id] = trigger;
    return;
  }
  triggers_.erase(id);
  // Only the removal of trigger 0 restores the scale.
  if (id == 0) object().SetScale(*m_vecBaseScale);
}

void UICardElement::OnClick() {
  // Comes before Toggle, in which the owner can destroy this element.
  onSeeDetails(false);
  Toggle();
}

void UIRuneElement::setRune(const std::string& userRuneId, bool isSelect) {
  const UserRuneInfo rune = decks::OwnedRune(userRuneId);
  id_ = userRuneId;
  if (!runeObject) {
    runeObject = RuneObject::Create(RuneObject::Type::Middle, &object());
    runeObject->SetIndependentPanel(false);
  }
  runeObject->object().Show();
  if (rune) {
    runeObject->Init(rune);
  } else {
    // An unknown rune is logged and shows its back, but keeps its id and mark.
    DebugLog::LogError("usercardInfo == null---: " + userRuneId);
    runeObject->InitBack();
  }
  SetChecked(isSelect);
}

void UIRuneElement::SetChecked(bool checked) {
  LoopElement::SetChecked(checked);
  if (runeObject) runeObject->check = checked;
}

void UIRuneElement::OnPress(bool down) {
  if (down) onSeeDetails(false);
}
