#pragma once

#include "features/decks/DeckSource.h"
#include "features/decks/overview/UICardUserInfo.h"
#include "features/decks/slots/GroupSlots.h"
#include "ui/framework/UIWindow.h"

// The deck that the player fights with, and the ways to choose another and to change it.
class UICardGroup : public UIWindow {
 public:
  static constexpr std::string_view kPath = "GUI/CardGroup/CardGroup";

  void OnLoad(Navigation& navigation) override;
  void OnRefresh(Navigation& navigation) override;
  const std::string& NowGroupId() const { return m_strNowGroupId; }
  // Lets the player fight with this deck from now on.
  static Task<bool> SetDefault(const Component* asker, std::string id);

  void OnGetUserCardGroup(const GameServer::Response& answer);
  void OnUpdateUserInfo();
  void OnGUIExitGardGroup();
  void OnGUIShowGroupSet();
  void OnGUIShowRunesSet();
  Task<> OnGUIShowCardGroupChg();
  void OnContract();
  Task<> OnExpAdd();
  void LoadAnew() { Reload(); }
  CALLS(UICardGroup, OnGetUserCardGroup, OnUpdateUserInfo, OnGUIExitGardGroup, OnGUIShowGroupSet,
        OnGUIShowRunesSet, OnGUIShowCardGroupChg, OnContract, OnExpAdd, LoadAnew)

  FIELD(UICardUserInfo, m_UICardUserInfo);
  FIELD(UICardMain, m_UICardMain);
  FIELD(UIRuneMain, m_UIRuneMain);
  FIELD(Object, m_pobj_Tips);

 private:
  Task<> Reload();
  void Show(DeckSource deck);
  void ShowDefault();

  std::string m_strNowGroupId;  // the default deck, as the server has last confirmed it
  DeckSource shown_;            // what the editors get
  int slotsOfLevel_ = 0;
};
