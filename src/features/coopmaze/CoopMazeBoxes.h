#pragma once

#include "platform/values/Json.h"
#include "platform/widgets/Controls.h"
#include "ui/framework/UIMessageBox.h"
#include "ui/kit/text/StringIDLabel.h"

namespace coopmaze {

// One award of the result.
class ResultCell : public Component {
 public:
  void ShowCardChip(const Json& record);
  void ShowProp(const Json& prop);
  void ShowTrialStone(const std::string& count);
  CALLS(ResultCell)
  FIELD(Object, cardParent, stone);
  FIELD(Label, labelName, labelTitle);
  FIELD(Texture, texHead);
};

void CloseQuestions();  // about a party that has gone or has set out

}  // namespace coopmaze

// Victory or defeat, and then what the run has brought.
class CoopMazeResultBox : public UIMessageBox {
 public:
  static constexpr std::string_view kPath = "GUI/CoopMaze/CoopMazeResultBox";
  void Init(bool won, double elapsed, const Json& result);  // absent when nothing was won
  void OnPopFinish();
  void OnSureButton();
  CALLS(CoopMazeResultBox, OnPopFinish, OnSureButton)

  FIELD(Object, objPopup, objBalance, objPopVictory, objPopDefeated);
  FIELD(Object, gridAwardPass, gridAwardFirstwin, gridAwardMVP);
  FIELD(Label, labelScore, labelTime, labelExp);
  FIELD(Template, m_cell);

 private:
  void AddCardChip(Object* grid, const Json& records);
  bool pending = true;
};

// For a fallen hero: reports 2 for the way back to the entrance, 1 for rising on the spot, 0 for giving up.
class CoopMazeThreeButtonMessageBox : public UIMessageBox {
 public:
  static constexpr std::string_view kPath = "GUI/CoopMaze/CoopMazeReviveMessageBox";
  void OnClickLeft() { Return(2); }
  void OnClickMiddle() { Return(1); }
  void OnClickRight() { Cancel(); }
  CALLS(CoopMazeThreeButtonMessageBox, OnClickLeft, OnClickMiddle, OnClickRight)
  FIELD(StringIDLabel, labelTitle);
  FIELD(Button, buttonRise);
};
