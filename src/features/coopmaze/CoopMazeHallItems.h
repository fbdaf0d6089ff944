/*
 * Declares the rows of the hall's two lists, which are filled through Init and report clicks by a
 * key they have kept.
 */
#pragma once

#include "features/coopmaze/CoopMazeProtocol.h"
#include "ui/kit/text/StringIDLabel.h"

// A room in the hall's list.
class CoopMazeHallPartyItem : public Component {
 public:
  void Init(const CoopMazeProtocol::RoomInfo& info, bool selected);
  void OnClickRow();
  CALLS(CoopMazeHallPartyItem, OnClickRow)
  FIELD(Label, Name, Legion, Label_Number);
  FIELD(StringIDLabel, Label_Conditon);
  FIELD(Object, Highlight);

 private:
  // The room's number, handed to OnSelectParty on a click.
  int id = 0;
};

// A member of the player's room.
class CoopMazeHallMemberItem : public Component {
 public:
  void Init(const CoopMazeProtocol::MemberInfo& info, bool isMyself, bool selected);
  void OnClickRow();
  void OnClickReady();
  CALLS(CoopMazeHallMemberItem, OnClickRow, OnClickReady)
  FIELD(Label, Name, Label_Level);
  FIELD(StringIDLabel, Status, labelPrepare);
  FIELD(Object, Icon_Master, Highlight);
  FIELD(Texture, Head);
  FIELD(Button, ButtonPrepare);

 private:
  // A copy, so a click still works after the hall's list has changed. It goes to OnSelectMember.
  std::string uid;
};
