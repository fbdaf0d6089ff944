#pragma once

#include "features/growth/window/GrowthPage.h"
#include "net/GameServer.h"

class GraceFromGodItem;

// Two sub-pages: soul fetters raise a card's attack and HP, grace from god moves it to another camp.
class SoulLiberatePage : public GrowthPage {
 public:
  static constexpr std::string_view kGetOffer = "SoulFetters.php?do=GetUserCardSoulFetters";

  void onSoulSwornResd(const GameServer::Response& answer);
  void onGraceFromGodResd(const GameServer::Response& answer);
  void Refresh();  // the window is back on top

  void OnSoulPage();
  void OnGodPage();
  void OnClickConfirmBtn();
  CALLS(SoulLiberatePage, OnSoulPage, OnGodPage, OnClickConfirmBtn)

  FIELDS(Object, m_pageList);  // all three lists: first soul fetters, then grace
  FIELDS(Object, m_btnList);   // the buttons that confirm
  FIELDS(Object, m_tabList);   // the highlights of the tabs
  FIELD(Label, m_labLevel, m_labCurCamp, m_labNextCamp);
  FIELD(PriceLabel, m_coins, m_cash);
  FIELD(PropertyItem, m_atkProp, m_hpProp);
  FIELDS(EnhanceMaterial, itemList);
  FIELD(Grid, m_gridRelation, m_gridCamp);
  FIELD(Template, m_relationItem, m_campItem);

 private:
  struct Offer {
    Json data;              // absent before the first answer
    bool outdated = false;  // the offer has been bought, and the next one has not come
  };

  Task<> ShowSelectCard();
  Task<> ShowSelectGodCard();
  void ShowSubPage(bool soul);
  void OnSoulSwornRefresh();
  void OnGraceFromGodRefresh();
  void OnSelectTab(GraceFromGodItem* tab);
  growth::Price price() const;

  Task<> washCard();
  Task<> sureWash();
  void Reveal(Offer& bought);
  void showWashResult();
  Task<> showCampResult();

  bool isSoulSworn = true;
  Offer CardSworn, CardGodSworn;
  std::string selectCamp, selectCampName, oldCampName;
  bool isEnchantOver = false;  // the result is still to be shown
};
