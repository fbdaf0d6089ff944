#pragma once

#include <functional>
#include <map>

#include "platform/widgets/Widgets.h"
#include "ui/kit/cards/CardObject.h"
#include "ui/kit/cards/RuneObject.h"

// What a carousel shows: a card or rune of the middle size, with a mark that a tap sets and clears. Windows
// also use them alone, as "GUI/CardGroup/Parts/CardElement" and "RuneElement".
class LoopElement : public Component {
 public:
  using OnGUIClickEquip = std::function<bool(const std::string& id, bool isEquip)>;  // whether it is allowed

  const std::string& id() const { return id_; }
  bool bChecked() const { return checked_; }
  virtual void SetChecked(bool checked) { checked_ = checked; }

  void Reserve(const std::string& id, bool checked);  // it stands for that one, and is empty until it is set

  OnGUIClickEquip onEquip;
  Callback<bool> onSeeDetails;

 protected:
  void Toggle();
  void MarkIf(std::string_view id, bool checked);

  std::string id_;

 private:
  bool checked_ = false;
};

class UICardElement : public LoopElement {
 public:
  void setCard(const std::string& userCardId, bool isSelect = false, bool showLock = false,
               std::string_view AwekenLevel = {});
  void setCard(const std::string& key, bool isSelect, const CardData* cardData);  // as the table has it
  const std::string& cardId() const { return id_; }
  void SetChecked(bool checked) override;
  void updateLock();
  bool isalive() const { return alive_; }
  void SetAlive(bool alive);  // grey when it is not

  // What acts on it, by ids of the caller's. Null takes one away, and taking 0 away shrinks it again.
  void SetCardTrigger(Object* trigger, int id);
  void CleanTrigger() { triggers_.clear(); }

  void OnClick();
  void OnDrag() { onSeeDetails(false); }
  void OnGUIUpCardEquip(std::string_view id) { MarkIf(id, true); }
  void OnGUIDownCardEquip(std::string_view id) { MarkIf(id, false); }
  CALLS(UICardElement, OnClick, OnDrag, OnGUIUpCardEquip, OnGUIDownCardEquip)

  Ref<CardObject> cardObject;  // from the first card on
  SETTING(Vec3, m_vecBaseScale, {0.5f, 0.5f, 1});

 private:
  CardObject& ViewFor(const std::string& id);

  bool alive_ = true, m_bShowLock = false;
  std::map<int, Ref<Object>> triggers_;
};

class UIRuneElement : public LoopElement {
 public:
  void setRune(const std::string& userRuneId, bool isSelect = false);
  const std::string& runeId() const { return id_; }
  void SetChecked(bool checked) override;

  void OnClick() { Toggle(); }
  void OnPress(bool down);
  void OnGUIUpRuneEquip(std::string_view id) { MarkIf(id, true); }
  void OnGUIDownRuneEquip(std::string_view id) { MarkIf(id, false); }
  CALLS(UIRuneElement, OnClick, OnPress, OnGUIUpRuneEquip, OnGUIDownRuneEquip)

  Ref<RuneObject> runeObject;
};
