#pragma once

#include "platform/values/Json.h"
#include "platform/widgets/Widgets.h"

// One row of a PlayerForm, which can be switched off.
class PlayerFormInputController : public Component {
 public:
  void Set(bool enabled);
  CALLS(PlayerFormInputController)

  bool Enabled = true;
  FIELD(Widget, spriteGrayCover);
  FIELD(Label, labelTitle);
};

// One side of a developer's battle, typed in by hand and kept for the next run. Lists are separated by
// commas; a card is "id" or "id_skill", a contract "id_condition_skill".
class PlayerForm : public Component {
 public:
  void Init(std::string side);  // "atk" or "def"
  // The player as the battle service wants it. Absent when an id is no whole number.
  Json Get();
  void SetState(bool enabled);
  CALLS(PlayerForm, SetState)

  std::string Side;
  bool Enabled = true;
  FIELD(TextInput, inputHP, inputHeroSpells, inputRunes, inputContracts, inputCards);
  FIELD(CheckBox, checkEnabled, checkShuffleOrNot);

 private:
  std::string Key() const { return "local_battle_player_" + Side; }
};
