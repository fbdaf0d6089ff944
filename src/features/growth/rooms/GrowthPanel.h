#pragma once

#include <functional>

#include "data/player/UserCardInfo.h"
#include "features/decks/Offers.h"
#include "features/growth/result/Price.h"
#include "net/GameServer.h"
#include "ui/framework/UIWindow.h"

// One way to grow a card or a contract. All go the same road: the player picks a target, sees what
// it costs, and pays; then come the reveal and the result window. The window around a panel calls `Enter`
// when it shows it, and passes on its own refreshes and "OnEnchantOver".
class GrowthPanel : public Component {
 public:
  virtual void init() = 0;   // asks for what does not depend on a target
  virtual void CleanView();  // forgets what was picked
  virtual void Enter();      // does both
  void Refresh();            // the result after a reveal, else what is picked
  void OnEnchantOver() { isEnchantOver = true; }
  bool resultDue() const { return isEnchantOver && afterReveal_; }

  void LoadAnew() { CleanView(), init(); }
  CALLS(GrowthPanel, LoadAnew)

 protected:
  using Show = std::function<void()>;
  virtual void ShowChoice() = 0;

  static std::string First(const SelectElementData& record);  // empty when nothing is picked
  static void PickCard(SelectElementData& record, SelectElementData::IsCanSure canShow, bool checkBox = true);
  static void PayCoins(std::int64_t coins);

  // `result` follows the reveal. It holds all that it shows, as the choice may be another one by then.
  void Reveal(const UserCardInfo& card, Show result);
  void Reveal(const UserRuneInfo& rune, Show result);
  void RevealContract(const UserCardInfo& card, Show result);
  Task<> WhenCardsHaveCome(Show result);  // asks for them; without an answer it shows what has been booked

  // An upgrade whose outcome only a new list of cards tells, which is asked for on every road.
  Task<GameServer::Response> AskAndReload(std::string operation, Form form, growth::Price price);
  Task<> NeedDecks();  // materials are what no deck holds
  void Leave();        // closes the window around it, which cannot do without what has failed

  SelectElementData m_SelectData;  // its first id is the target

 private:
  bool isEnchantOver = false;
  Show afterReveal_;
};

// A window that holds one panel.
class GrowthPanelWindow : public UIWindow {
 public:
  SETTING(bool, enters, true);  // false: who opens it starts the panel

  void OnLoad(Navigation& navigation) override;
  void OnRefresh(Navigation&) override { m_panel->Refresh(); }
  void OnEnchantOver() { m_panel->OnEnchantOver(); }
  CALLS(GrowthPanelWindow, OnEnchantOver)

  FIELD(GrowthPanel, m_panel);
};
