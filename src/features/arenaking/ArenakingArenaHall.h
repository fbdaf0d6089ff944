#pragma once

#include "features/arenaking/StandingWindow.h"
#include "features/decks/Offers.h"

// The arena king's home, once the player has a pool and a deck: one of up to four decks, the player's
// standing, and the ways to the editor, to extra draws and to the opponents.
class ArenakingArenaHall : public arenaking::StandingWindow {
 public:
  static constexpr std::string_view kPath = "GUI/Arenaking/ArenakingArenaHall";

  void OnLoad(Navigation& navigation) override;
  void OnRefresh(Navigation&) override { EnterSelect(); }
  void Init(const Json& entry) { m_UserFightInfoData = entry; }

  void OnEditCards() { showCardsRunesSet(true); }
  void OnEditRunes() { showCardsRunesSet(false); }
  Task<> OnChooseGroup();
  void OnGetCard();
  Task<> OnGetOpponent();
  Task<> OnResetGroup();
  CALLS(ArenakingArenaHall, OnEditCards, OnEditRunes, OnChooseGroup, OnGetCard, OnGetOpponent, OnResetGroup)

  FIELD(UICardMain, m_UICardMain);
  FIELD(UIRuneMain, m_UIRuneMain);
  FIELD(StringIDLabel, m_SLabelGetCardNum, m_SLabelRank);  // extra draws, and the war zone

 private:
  Task<> EnterSelect();
  void setEquipCardsRunes(const std::string& deckId);  // empty: a deck that is still to be made
  void setUserFightInfo(const Json& fightInfo);
  void showCardsRunesSet(bool editCards);
  void ShowSlot(bool isCard, const std::string& id);
  Task<> OnClickCardGroupChg(int id);

  Json m_UserFightInfoData;
  std::string m_strNowGroupId;
  bool m_bIsCreateNewGroud = false;
  std::int64_t m_nResetGroupCash = 0;
};
