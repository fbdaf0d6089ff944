#pragma once

#include "features/decks/Offers.h"

// What the server asks for an operation.
struct PriceQuote {
  struct Material {
    std::string id, held, needed;
    bool isProp = true;  // else the fragments of a card
  };
  std::vector<Material> materials;
  std::int64_t coins = 0, cash = 0;
};

// A card that is worked on, and the materials and money that this takes. A window uses the layout
// "GUI/StrengthenRoom/TargetPanel", or names this class or an heir in one of its own:
//
//   SelectBase::Open(m_panel->m_SelectElementData, eCard, {});         // on `choose`
//
//   if (m_panel->ShowResultIfDue()) return;                            // in OnRefresh
//   if (m_panel->ShowSelectCard()) m_panel->AskQuote("evolution.php?do=Preview", ReadPrice);
//
//   m_panel->ExpectResult({this, &Evolution::ShowResult});             // when the reveal window opens,
//   m_panel->OnRevealOver();                                           // and when that tells of its end
class TargetPanel : public Component {
 public:
  SelectElementData m_SelectElementData;          // its first id is the target
  UserCardInfo target() const;                    // none when the player no longer has it
  UserCardInfo ShowSelectCard();                  // with no price; quotes that are on their way are dropped
  static void Forget(SelectElementData& record);  // its choice, sort and filters

  // Sends the target's "UserCardId", without the loading box. Only the latest quote is shown.
  Task<> AskQuote(std::string operation, std::function<PriceQuote(const Json& data)> read);
  void ShowQuote(PriceQuote quote);  // as many materials as there are slots

  void ExpectResult(Callback<> show) { showResult_ = std::move(show); }
  void OnRevealOver() { isEnchantOver = true; }
  bool ShowResultIfDue();

  void Created() override;
  void OnClickTarget() { choose.Send(); }
  void OnClickDetails();
  void OnGetUserInfo() { showCostGenGold(); }
  void OnUpdateUserInfo() { showCostGenGold(); }
  CALLS(TargetPanel, OnClickTarget, OnClickDetails, OnGetUserInfo, OnUpdateUserInfo)

  EVENT(choose);  // the player wants another target
  SETTING(int, slots, 6);
  FIELD(UICardElement, m_view);
  FIELD(Grid, m_gridMaterials);
  FIELD(Template, m_slot);
  OPTIONAL_FIELD(Object, m_details, m_noTarget);
  OPTIONAL_FIELD(Label, m_labHaveCoins, m_labNeedCoins, m_labHaveCash, m_labNeedCash);

 private:
  void showCostGenGold();

  PriceQuote quote_;
  int asked_ = 0;
  Callback<> showResult_;
  bool isEnchantOver = false;
};
