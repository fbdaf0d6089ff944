/*
 * Slides a chat panel in and out and hands typed lines to the callback given to Init, which also
 * parks the panel hidden at its far end. After a line is sent the submit button stays hidden until
 * the count-down brings it back.
 */
#include "features/coopmaze/CoopMazeMainChatInput.h"

#include "net/ChatServer.h"
#include "platform/scene/Input.h"
#include "ui/kit/common/Common.h"

constexpr int kPauseAfterLine = 10;  // seconds

void CoopMazeMainChatInput::Init(Callback<const std::string&> send) {
  callback = std::move(send);
  inputText->hint = Common::FillByKey("ui_chat_defaultText");
  tweenPosition->object().SetPosition(*tweenPosition->to);
  tweenPosition->object().Hide();
}

void CoopMazeMainChatInput::Toggle() {
  Object& panel = tweenPosition->object();
  show_ = !show_;
  if (slide_) slide_->Stop();
  panel.Show();
  slide_ = Tween::Position(panel, show_ ? *tweenPosition->from : *tweenPosition->to, tweenPosition->duration);
  if (!show_) slide_->then({&panel, &Object::Hide});
}

void CoopMazeMainChatInput::Frame() {
  if (show_ && inputText->focused() && Input::HasScreenKeyboard()) return;
  Object& panel = tweenPosition->object();
  if (const Vec3 at = panel.position(); at.y != 0) panel.SetPosition({at.x, 0, at.z});
}

void CoopMazeMainChatInput::OnSubmit() {
  if (inputText->text->empty()) return;
  // A hidden button means that the pause still runs: the text stays in the field, which takes the
  // focus again only where there is no screen keyboard.
  if (!btnSubmit->shown()) return inputText->Focus(!Input::HasScreenKeyboard());  // the line waits, too
  if (!ChatServer::Instance().CanSpeak()) return;
  callback(*inputText->text);
  inputText->text = "";
  btnSubmit->Hide();
  objCountDown->Init(kPauseAfterLine, {this, [this] { btnSubmit->Show(); }});
}
