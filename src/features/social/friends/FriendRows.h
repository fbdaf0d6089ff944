#pragma once

#include "data/player/UserFriends.h"
#include "platform/widgets/Widgets.h"
#include "ui/kit/widgets/Mark.h"

namespace social {

// Energy goes both ways between friends.
struct EnergyWay {
  const char *operation, *doneText, *failure;
  bool (Friend::*open)() const;
  void (Friend::*setOpen)(bool);
  int gain;  // of the player
};
inline constexpr EnergyWay kSendEnergy{"fenergy.php?do=SendFEnergy", "SentEnergyOk",
                                       "send energy frilure",        &Friend::EnergySend,
                                       &Friend::SetEnergySend,       0};
inline constexpr EnergyWay kTakeEnergy{"fenergy.php?do=GetFEnergy", "GetEnergyOk",
                                       "Surplus energy frilure",    &Friend::EnergySurplus,
                                       &Friend::SetEnergySurplus,   1};

Friend FriendOf(std::string_view uid);  // false for a stranger, and before the list has come
std::string CountOfFriends(int count);  // beside the player's limit: "8/40"

// What all lists of players show of one: the pieces "GUI/Society/friend/Parts/Player" and "Fights".
class PlayerRow : public Component {
 public:
  void Show(const Friend& player);
  const std::string& uid() const { return uid_; }
  CALLS(PlayerRow)

  FIELD(Texture, m_texHead);
  FIELD(Label, m_labName, m_labLevel, m_labRank, m_labWinRate);

 private:
  std::string uid_;
};

}  // namespace social

// A friend, with either the record of fights or the buttons for energy.
class friendPanelControl_blue : public social::PlayerRow {
 public:
  void Init(const Friend& one);
  void Status(bool fightView);
  void OnClickFriend();
  void SendEnergy() { Exchange(social::kSendEnergy); }
  void SurplusEnergy() { Exchange(social::kTakeEnergy); }
  CALLS(friendPanelControl_blue, OnClickFriend, SendEnergy, SurplusEnergy)

  FIELD(Object, m_fightPart, m_energyPart);
  FIELD(Button, m_btnSend, m_btnTake);

 private:
  Task<> Exchange(social::EnergyWay way);
};

// Somebody who may become a friend. A click selects the row.
class friendPanelControl_black : public social::PlayerRow {
 public:
  void ShowSelected(bool selected) { shine = selected; }
  void OnClickRow() { click.Send(uid()); }
  CALLS(friendPanelControl_black, OnClickRow)

  EVENT(click);
  MARK(shine);
};

// Somebody on the black list.
class BalckPanelControl_blue : public social::PlayerRow {
 public:
  void OnClickreleaseShielding() { release.Send(uid()); }
  CALLS(BalckPanelControl_blue, OnClickreleaseShielding)

  EVENT(release);
};
