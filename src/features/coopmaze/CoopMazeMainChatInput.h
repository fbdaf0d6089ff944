#pragma once

#include "platform/motion/DesignedTween.h"
#include "platform/widgets/Widgets.h"
#include "ui/kit/time/UICountDown.h"

// Slides in for a word to the party. After each line the player has to wait a while.
class CoopMazeMainChatInput : public Component {
 public:
  void Init(Callback<const std::string&> send);
  void Toggle();
  void OnSubmit();
  void Frame() override;
  CALLS(CoopMazeMainChatInput, OnSubmit)

  FIELD(TweenPosition, tweenPosition);  // from where it is shown to where it is hidden
  FIELD(TextInput, inputText);
  FIELD(Object, btnSubmit);
  FIELD(UICountDown, objCountDown);

 private:
  Callback<const std::string&> callback;
  bool show_ = false;
  std::optional<Tween> slide_;
};
