#pragma once

#include <string>
#include <vector>

#include "features/chat/Offers.h"
#include "features/hub/ActivitiesEntrance.h"
#include "features/hub/MainInterfaceAnim.h"
#include "features/hub/PosterGirlController.h"
#include "features/hub/UserInfoNotice.h"
#include "platform/motion/DesignedTween.h"
#include "ui/framework/UIWindow.h"
#include "ui/kit/time/TimeCountdown.h"

// The hub: the screen in which a player lives, and from which everything else is opened. It is the root
// window until the player signs out. Opening it starts the services that a signed-in player needs; its status
// component keeps it up to date.
class MainInterface : public UIWindow {
 public:
  static constexpr std::string_view kPath = "GUI/MainInterface/MainInterface";
  static inline Ref<MainInterface> Instace;  // null while there is none

  void Created() override { Instace = this; }
  void OnLoad(Navigation& navigation) override;
  void OnAtop(const Navigation& navigation) override;
  void OnRefresh(Navigation& navigation) override;
  void OnHide(const Navigation& navigation) override;
  void OnIndexChanged(bool shown) override { m_pobjBackground->Show(shown); }
  void Frame() override;
  void Destroyed() override;

  // What the player presses. Entrances that do no more than open a window stand in a table
  // (MainInterfaceEntrances.cpp); they have names of the same kind, and layouts call them like these.
  void OnClickArenan();
  void OnClickAvatar();
  void OnClickActivity();
  void OnNewsLetter() { OnClickActivity(); }
  void OnClickCollections();
  void OnClickActivityCenter();
  void OnClickChat();
  void OnWisperToFriend(const std::string& uid);
  void OnShop();
  void OnClickTreasureShop();
  void OnRewardStore();
  void OnClickBuyGem();
  Task<> OnClickDiamondExchangeForMainInterface();
  void OnClickCurrencyExchange();
  void OnClickDevilTrials();     // the trials in their first form
  void OnClickNewDevilTrials();  // and in their later one
  void OnOpenUpWasteland();
  Task<> OnClickBattlePass();
  Task<> OnClickXenoFront();
  void OnSeasonMap();
  void OnClickExpState();
  void OnClickFirstPay();
  void OnClickOpenActivityPanel();
  void OnClickCloseActivityPanel() { activityPanel->Close(); }
  void OnClickGift();
  void OnClickInteraction() { m_pobjCharModel->Call("OnClickInteraction"); }
  Task<> OnMenu();
  void OnClickBlank();
  void _onClickChangeMenuBtn();

  bool MenuOpen() const { return m_bMenuOpen; }
  void SetMenuOpen(bool open);
  void CloseMenu() { SetMenuOpen(false); }
  void ClosePanels();  // whatever lies over the hub's own buttons
  bool HasNoviceTime() const { return newBieTasktime > 0; }

  // What others tell it.
  void OnGetUserInfo(const GameServer::Response& answer);
  void OnMainBG();                        // the player has chosen another dress for the city
  void KanbanAmi(std::string_view girl);  // she stands here now
  void SetYourWifeChanged() { m_bReloadYourWife = true; }
  void ShowFirstPay(bool shown);  // the welfare of the first purchase can be had
  void ActivityOpen(int count) { m_pobjActivity->Show(count > 0); }
  void SetRealtimeBattleHint(bool shown) { m_pobjRealtimeBattleHints->Show(shown); }
  void SetUserOnLine(bool online);
  void SetLeftBtnsStatusAndReposition();
  void ShowDLCBtnStyle();

  // What other windows read here, or leave for others.
  bool isFightFail = false;  // the last battle was lost
  std::string NoReceive;     // "True": rewards of the season wait

  CALLS(MainInterface, OnClickArenan, OnClickAvatar, OnClickActivity, OnNewsLetter, OnClickCollections,
        OnClickActivityCenter, OnClickChat, OnWisperToFriend, OnShop, OnClickTreasureShop, OnRewardStore,
        OnClickBuyGem, OnClickDiamondExchangeForMainInterface, OnClickCurrencyExchange, OnClickDevilTrials,
        OnClickNewDevilTrials, OnOpenUpWasteland, OnClickBattlePass, OnClickXenoFront, OnSeasonMap,
        OnClickExpState, OnClickFirstPay, OnClickOpenActivityPanel, OnClickCloseActivityPanel, OnClickGift,
        OnClickInteraction, OnGetUserInfo, OnMenu, OnClickBlank, _onClickChangeMenuBtn, CloseMenu,
        SetRealtimeBattleHint)

  // The scenery, and who stands in it.
  FIELD(Object, m_pobjBackground);
  FIELD(MainInterfaceAnim, m_btnAnim);
  FIELD(MainInterfaceBackground, m_pobjOldMain, m_pobjNewMain);
  FIELD(PosterGirlController, m_YourWife);

  // What moves about some of the girls, by their ids. The tenth can also be talked to when the buttons have
  // made way.
  FIELD(Object, m_objKanban9, m_pobjCharModel, m_objKanban11);
  FIELD(Object, m_objEyeAnim);  // closed eyes
  FIELD(Object, m_pobjInteraction);
  FIELD(TweenPosition, _btnTalk);

  // Entrances that come and go.
  FIELD(ActivitiesEntrance, activityPanel);
  FIELD(Object, m_pobjActivity, m_objAward, m_objNewLastingLogin);
  FIELD(Object, m_pobjRechargeGiftOpen, m_pobjAddExpInfoOpen, m_pobjGrowthFundOpen);
  FIELD(ZButton, m_objOpenUpWasteland, m_battlePassBtn, m_objSeason, m_btnExchangeStore);
  FIELD(Object, m_pobjFirstPay, m_firstPayPanel);
  FIELD(TimeCountdown, m_Timelimit);
  FIELD(Grid, m_pobjLiftButtonParent, m_pobjRightButtonParent);
  FIELD(Texture, m_DLC_Btn_BG);
  FIELD(Object, m_DLC_New);
  SETTING(std::string, m_strDLCPictures, {});  // where pictures of later chapters come from

  FIELD(Object, m_pobjRealtimeBattleHints, m_pobjNewBindIDRing);
  FIELDS(Object, m_onLineObj);  // shown while the account service answers, and while it does not

  // The slide-out menu, and the groups of buttons that make way for the scenery.
  FIELD(TweenPosition, m_objMenuParent);
  FIELD(Sprite, m_sprBtnMenu, _spriteHide);
  FIELD(TweenPosition, BtnMenu, topRightBar, topLeftBar, FolderBtns, bottomLeftBar);

  // The last words of the world's chat.
  FIELD(Object, m_pobjChatHints);  // stands there while there are none
  FIELD(ScrollPanel, chat_Panel);
  FIELD(ChatMessage, message1, message2);

 private:
  static const CallTable& Entrances();
  CallsOfClass entrances_{this, Entrances()};

  void StartServices();
  Task<> OnNewbieTask();
  Task<> CheckBindIDCard();
  Task<> requestPPNickName();
  Task<> SeasonRewardNoReceive();
  Task<> SetbattlePassBtnState();
  Task<> OpenCrystalAbyssNotice();
  void FirstPayTimeLimit();
  void ShowChat();
  void BlinkEyes();

  int newBieTasktime = 0;
  int _btnMenuStatu = 0;  // 0: all buttons are shown, 1: but the menu's, 2: none
  int chatShown_ = 0;     // the counter of the newest line that the preview knows
  double timer = 0;       // until she blinks
  bool interactionPossible = false;
  bool m_bMenuOpen = false, isEnterCurrency = false;
  bool bFirstBlood = true;  // until it has been on top
  bool m_bReloadYourWife = false, isReadCrystalAbyssNotice = false;
  Ref<Object> m_pobjGiftEffect;
  bool giftComes_ = false;  // the effect is being loaded
};
