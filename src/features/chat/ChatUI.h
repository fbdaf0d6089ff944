#pragma once

#include <deque>

#include "features/chat/ChatMessage.h"
#include "features/chat/ChatText.h"
#include "ui/framework/UIWindow.h"

// The chat panel. It slides in over whatever window is open, shows the lines of one channel and sends what
// the player types. It is no window of the stack: it is made when it is first needed, and goes when it has
// slid out. The channel and the partner of whispers are remembered until the player signs out.
class ChatUI : public Component, public PanelOwner {
 public:
  static constexpr std::string_view kPath = "GUI/MainInterface/ChatUI";
  static ChatUI& Instance();
  static ChatUI* Opened();  // null while there is none, or it slides out
  static void Shutdown();
  static int ChannelNameToIndex(std::string_view channel);  // its tab; the first for an unknown one
  static std::string GetUserName(const std::string& uid);   // of somebody who was whispered to

  // A mode that begins with "Faction", "CrossServer" or "CoopMaze" brings further channels.
  void Open(float z, std::string openMode = {});
  bool isFaction() const { return mode.starts_with("Faction"); }
  bool isCrossServerBattle() const { return mode.starts_with("CrossServer"); }
  bool isCoopMaze() const { return mode.starts_with("CoopMaze"); }
  const std::string& Faction() const;  // the player's
  Color ColorOf(chat::Tint tint) const;

  void OnSwitchChannel(std::string channel);
  void EnableChannel(int index, bool enable);
  bool isChannelEnable(std::string_view channel) const;
  void WisperToTarget(std::string uid, std::string name);
  void OnWisperToFriend(const std::string& uid);

  void OnChannelAll() { OnSwitchChannel("all"); }
  void OnChannelWorld() { OnSwitchChannel("world"); }
  void OnChannelLegion() { OnSwitchChannel("legion"); }
  void OnChannelWisper() { OnSwitchChannel("wisper"); }
  void OnChannelFaction() { OnSwitchChannel("faction"); }
  void OnChannelAllFaction() { OnSwitchChannel("FactionAll"); }
  void OnChannelCoopParty() { OnSwitchChannel("coopParty"); }
  void OnSubmit();
  void ShutdownSelf() { Shutdown(); }
  void OnClickscreenShield();
  void Frame() override;
  int SortingOrder() const override;
  CALLS(ChatUI, OnChannelAll, OnChannelWorld, OnChannelLegion, OnChannelWisper, OnChannelFaction,
        OnChannelAllFaction, OnChannelCoopParty, OnSubmit, ShutdownSelf, OnClickscreenShield)

  SETTING(Color, m_colorCommon, {});
  SETTING(Color, m_colorSystem, {});
  SETTING(Color, m_colorLegion, {});
  SETTING(Color, m_colorWisper, {});
  SETTING(Color, m_colorFaction_1, {});
  SETTING(Color, m_colorFaction_2, {});
  SETTING(float, m_fInputHeight,
          500);  // how far the rows and the input make way for a keyboard on the screen
  FIELD(Object, m_slider, m_rowArea, m_rows, m_bottomLine);
  FIELD(TouchArea, m_closer);
  FIELD(Widget, m_background);
  FIELD(Grid, m_tabGrid);
  FIELDS(Button, m_tabs);
  FIELD(ScrollPanel, m_scroll);
  FIELD(Template, m_row);
  FIELD(TextInput, m_input);
  FIELD(Label, m_labPrefix);

 private:
  void SetUpTabs();
  void ShowTabs(std::string_view channel);
  void SlideOut();
  void TakeNewLines();
  bool EndIsInSight() const;
  void CreateMessage(const ChatServer::Chat& line);
  bool Send(const std::string& content);  // false: the player keeps it
  Vec3 Outside() const { return {-m_background->size().x, 0, 0}; }

  std::string mode;
  std::deque<Ref<ChatMessage>> m_listMessages;  // the oldest first
  int m_n32LastChatCounter = 0;
  bool m_bFirstBlood = true, m_bInited = false, leaving_ = false;
  Ref<UIWindow> below_;     // whose back key closes the panel,
  Callback<> belowCloses_;  // and what it did before
};
