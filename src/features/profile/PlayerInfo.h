#pragma once

#include <string>

#include "features/profile/AppellationTypeName.h"
#include "features/profile/DisplayCardItem.h"
#include "net/GameServer.h"
#include "ui/framework/UIWindow.h"
#include "ui/kit/lists/SelectedRow.h"
#include "ui/kit/text/StringIDLabel.h"

// A player's profile. On the own one everything about the player can be changed; another player can be
// befriended, written to, fought, or kept out of the chat.
class PlayerInfo : public UIWindow {
 public:
  static constexpr std::string_view kPath = "GUI/PlayerInfo/PlayerInfo";
  static inline bool isShowGSCode = false;  // this game server takes gift codes

  static void ShowMyself();
  static void ShowOther(const std::string& uid, bool canFight);  // nothing for no uid, and for the player's

  void OnLoad(Navigation& navigation) override;
  void OnRefresh(Navigation& navigation) override;
  void OnEscape() override;
  void Init(std::string uid, bool canFight);
  Task<> RequestPlayerInfo();

  std::string UID, NickName;
  bool IsMe = false;

  void OnClickClose() override;

  // Of the own profile
  void OnClickEditAvatar();
  void OnClickChangeNickName();
  Task<> OnClickEditCards();
  void OnClickAchievement();
  Task<> OnClickAccountSwitch();
  Task<> OnClickInter();  // a gift code
  Task<> OnClickUUID();   // a token by which the maker's service knows the player
  Task<> OnClickAppellation();
  void OnClickAppellationCancel() { m_objAppellation->Hide(); }
  Task<> OnClickAppellationConfirm();
  void OnSelectTab(const std::string& title);

  // Of another player's
  Task<> OnClickAddFriend();
  Task<> OnClickDelFriend();
  void OnClickAddToBlackList();
  void OnClickRemoveFromBlackList();
  void OnClickChat();
  void OnClickFight();

  // What other parts of the client tell.
  void OnUpdateUserInfo();
  void OnGetUserFriends(const GameServer::Response& answer);

  void LoadAnew();
  CALLS(PlayerInfo, OnClickEditAvatar, OnClickChangeNickName, OnClickEditCards, OnClickAchievement,
        OnClickAccountSwitch, OnClickInter, OnClickUUID, OnClickAppellation, OnClickAppellationCancel,
        OnClickAppellationConfirm, OnSelectTab, OnClickAddFriend, OnClickDelFriend, OnClickAddToBlackList,
        OnClickRemoveFromBlackList, OnClickChat, OnClickFight, OnUpdateUserInfo, OnGetUserFriends, LoadAnew)

  FIELD(Label, m_labPlayerName, m_appellationtxt, m_labServerName);
  FIELD(Texture, m_texAvatar);
  FIELD(StringIDLabel, m_labLastLoginDate, m_strlabLevelBeated);
  FIELD(Label, m_strlabDungeonLv, m_labMapStars, m_strlabFriendsNum);
  FIELD(Label, m_labArenaRank, m_labArenaWinRate, m_labLevel, m_labLevelRank);
  FIELD(Label, m_labCollectionRank, m_labCollectedCount, m_labCollectedRate);
  FIELDS(DisplayCardItem, m_cards);

  FIELD(Object, m_objBtnsIsMe, m_objBtnsIsOthers);
  FIELD(Object, m_objBtnChangeName, m_objViewDetailsMask, m_ObjInter, m_BtnUUID);
  FIELD(StringIDLabel, m_labAccountSwitch);
  FIELD(Grid, m_gridOthers);
  FIELD(Object, m_objBtnAddFriend, m_objBtnDelFriend, m_objBtnFight);
  FIELD(Object, m_objBtnAddToBlackList, m_objBtnRemoveFromBlackList);

  FIELD(Template, m_objChangeNamePrefab);
  FIELD(Object, m_objAppellation);
  FIELD(Button, m_btnWear);
  FIELD(Template, m_Appellation_prefabItem);
  FIELD(Grid, m_Appellation_gridItem);
  FIELD(ScrollPanel, m_Appellation_drgpanelItems);

 private:
  void Fill(const GameServer::Response& profile);
  Task<bool> ShowNewCards();
  void ShowHead(const std::string& avatar, const std::string& sex);
  void ShowName(const std::string& level);
  void ShowStandings(const Json& data);
  void ShowLastLogin(const GameServer::Response& answer);
  void ShowCards(const Json& boxes);
  void ListTitles();
  void Offer(Object& one, Object& other, bool first);  // of two buttons for other players
  void ShowFriendButtons();
  void ShowBlackListButtons();

  Json m_jsCardsData;                                       // the showcase; absent while it is not known
  Ref<Object> m_objChangeName;                              // the open panel
  SelectedRow<AppellationTypeName, std::string> selected_;  // a title, as the server calls it
};
