#pragma once

#include <set>

#include "features/growth/result/TargetView.h"
#include "features/growth/rooms/GrowthPanel.h"
#include "ui/kit/text/PriceLabel.h"

// One of the two washes: what it takes, and its button.
class SuperClearHalf : public Component {
 public:
  SETTING(std::string, script, {});    // of the server
  SETTING(std::string, countKey, {});  // under which that tells how often a card was washed
  SETTING(std::string, rules, {});     // their box

  void ShowTarget(const UserCardInfo& card);
  Task<> AskDefault();
  Task<bool> AskCards();
  Task<> AskCost();
  std::string Operation(std::string_view name) const { return fmt::format("{}?do={}", *script, name); }
  CALLS(SuperClearHalf)

  bool told = false, isClear = false;  // the server has said whether it is open, and that it is
  std::optional<growth::Price> price;  // of the next wash of this card, once it has told that
  std::optional<std::set<std::string>> showUserCardId;  // that can be washed
  std::string id;                                       // of the card that is shown

  FIELD(Label, m_labelClearTime);
  FIELD(PriceLabel, m_labelGold, m_labelGen);
  FIELDS(Label, labelIconArr);
  FIELDS(Texture, textTureIconArr);
  FIELD(Button, m_pobjButtonClearon);

 private:
  void ShowCost(const Json& cost);
  void clearBtnState() { m_pobjButtonClearon->interactable = isClear && !id.empty(); }
};

// The super wash and the senior wash, which roll a card's evolution skill again for items. They share their
// target. "GUI/StrengthenRoom/Panels/SuperClear".
class SuperClear : public GrowthPanel {
 public:
  void init() override;

  void OnGoUP() { ShowHalf(true); }
  void OnGoDown() { ShowHalf(false); }
  Task<> onSelectCard();
  void OnClearON() { Wash(IsSenior(), Warning::OfLostSkill); }
  void washCard() { Wash(false, Warning::None); }
  void HighwashCard() { Wash(true, Warning::None); }
  void OnExplain() { Explain(IsSenior()); }
  void OnNewExplain() { Explain(true); }
  CALLS(SuperClear, OnGoUP, OnGoDown, onSelectCard, OnClearON, washCard, HighwashCard, OnExplain,
        OnNewExplain)

  FIELD(TargetView, m_target);
  FIELD(SuperClearHalf, m_pobjStandard, m_pobjHighOrder);

 private:
  enum class Warning { None, OfLostSkill };
  Task<> Wash(bool senior, Warning warning);
  void Explain(bool senior);
  void ShowChoice() override;
  void ShowHalf(bool senior);
  bool IsSenior() const { return m_pobjHighOrder->object().shown(); }
  std::array<SuperClearHalf*, 2> halves() const { return {m_pobjStandard, m_pobjHighOrder}; }
};
