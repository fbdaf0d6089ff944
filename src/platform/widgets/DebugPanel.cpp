/*
 * Lays a tool's controls out afresh in each frame while their objects live on. Frame resets the
 * place and the counter, then runs Controls(), whose buttons, texts and fields come from Next.
 * That hands out the control kept at this point of the order, or builds another one where the
 * layout differs. Afterwards the background is fitted to the space used.
 */
#include "platform/widgets/DebugPanel.h"

#include "platform/drawing/Screen.h"
#include "platform/widgets/Widgets.h"

namespace {

constexpr float kLine = 42, kGap = 6, kMargin = 16;
constexpr float kDepth = -400;  // before the windows, behind message boxes
constexpr int kOrder = 29000;

constexpr std::string_view kBackground = "<sprite sprite='popup' pivot='topLeft' depth='-1'/>";
constexpr std::string_view kButton = "<button size='150 40' letter='20' text='-' sprite='buttonSecondary'/>";
constexpr std::string_view kText = "<object><label at='-75 0' size='20' pivot='left'/></object>";
constexpr std::string_view kField = "<input size='306 40'/>";

}  // namespace

void DebugPanel::Frame() {
  if (!background_) {
    object().Need<UIPanel>().sortingOrder = kOrder;
    background_ = &Layout::Parse(kBackground, "DebugPanel")->Create(&object());
    background_->Add<TouchArea>();
  }
  object().SetPosition({kMargin - Screen::size().x / 2, Screen::size().y / 2 - kMargin, kDepth});
  next_ = 0;
  at_ = {kMargin, -kMargin};
  right_ = 0;
  Controls();
  // Controls beyond next_ were not asked for in this frame.
  for (; controls_.size() > next_; controls_.pop_back()) controls_.back()->object->DestroyNow();
  // at_.y runs downwards and is negative. A single button gives 16 + 150 + 16 = 182 across and 16
  // + 64 = 80 down.
  background_->SetScale({right_ + kMargin, kMargin - at_.y, 1});
}

DebugPanel::Control& DebugPanel::Next(std::string_view layout, float width) {
  if (next_ == controls_.size()) controls_.push_back(std::make_unique<Control>());
  Control& control = *controls_[next_++];
  if (control.layout != layout) {
    if (control.object) control.object->DestroyNow();
    control = {layout, &Layout::Parse(layout, "DebugPanel")->Create(&object()), {}, false};
    if (auto* button = control.object->Get<::Button>()) {
      // The callback refers to the control itself. That holds while the list grows, because the
      // vector moves only its pointers.
      button->click.also = {this, [&control] { control.pressed = true; }};
    }
  }
  control.object->SetPosition({at_.x + width / 2, at_.y - kLine / 2});
  right_ = std::max(right_, at_.x + width);
  if (inRow_)
    at_.x += width + kGap;
  else
    at_.y -= kLine + kGap;
  return control;
}

bool DebugPanel::Button(std::string_view text) {
  Control& control = Next(kButton, 150);
  control.object->Get<::Button>()->SetText(text);
  return std::exchange(control.pressed, false);
}

void DebugPanel::Write(std::string_view text) {
  Next(kText, 150).object->GetBelow<Label>()->text = std::string(text);
}

void DebugPanel::Edit(std::string& text) {
  Control& control = Next(kField, 306);
  auto* field = control.object->Get<TextInput>();
  // Typing wins over a change that the caller made meanwhile. A new field is as empty as
  // control.text, so it takes the caller's text.
  if (*field->text != control.text) text = *field->text;  // somebody has typed
  control.text = text;
  field->text = text;
}

void DebugPanel::Row(const std::function<void()>& controls) {
  float left = at_.x;
  inRow_ = true;
  controls();
  inRow_ = false;
  // However many controls a row has, it takes up one line.
  at_ = {left, at_.y - kLine - kGap};
}
