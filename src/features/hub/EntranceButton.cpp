#include "features/hub/EntranceButton.h"

#include "platform/Look.h"
#include "platform/widgets/ControlParts.h"
#include "ui/kit/Common.h"
#include "ui/kit/TimeCountdown.h"

using namespace ControlParts;

// The name lies half over the picture's foot, on a dark ribbon that keeps it readable before any scenery.
void EntranceButton::Configure(const Attributes& attributes) {
  const Vec2 size = TakeSize(object(), attributes, {80, 84});
  const float side = size.y * 0.74f;
  AddSprite(object(), "background", attributes.Get("sprite", "buttonRound"), {side, side})
      .object()
      .SetPosition({0, (size.y - side) / 2});
  AddSprite(object(), "icon", attributes.Get("icon"), Vec2{side, side} * 0.74f, 1)
      .object()
      .SetPosition({0, (size.y - side) / 2});
  Sprite& ribbon = AddSprite(object(), "ribbon", "plate", {size.x + 2, 22}, 2);
  ribbon.object().SetPosition({0, 11 - size.y / 2});
  Label& name = AddLabel(object(), "label", attributes.Read("letter", 18.f), size.x - 4);
  name.object().SetPosition({0, 11 - size.y / 2});
  name.color = Look::kTitle;
  name.depth = 3;
  StringIDLabel& text = name.object().Add<StringIDLabel>();
  text.Configure(attributes);

  Sprite& news = AddSprite(object(), "redPointObjects", "badge", {24, 24}, 4);
  news.object().SetPosition({side * 0.4f, size.y / 2 - 10});
  redPointObjects = &news.object();
  ZButton::Configure(attributes);
}

void ActivityButton::Configure(const Attributes& attributes) {
  EntranceButton::Configure(attributes);
  Label& time = AddLabel(object(), "time", 16, 100);
  time.object().SetPosition({0, -object().Get<TouchArea>()->size->y / 2 - 10});
  time.object().Add<StringIDLabel>();
  time.object().Add<TimeCountdown>();
  time.Hide();
  time_ = &time.object();
}

void ActivityButton::ShowTimeLeft(int seconds) {
  constexpr int kDay = 86400;
  time_->Show(seconds > 0);
  if (seconds <= 0) return;
  TimeCountdown& countdown = *time_->Get<TimeCountdown>();
  countdown.Enable(seconds < kDay);
  if (seconds < kDay) {
    time_->Get<Label>()->color = Color{1, 1, 0, 1};
    countdown.setTime(seconds, Common::FillByKey("countDown") + "HH:mm:ss");
  } else {
    time_->Get<Label>()->color = Color{1, 1, 1, 1};
    time_->Get<StringIDLabel>()->stringID = "firewar_time";
    time_->Get<StringIDLabel>()->Format({fmt::to_string(seconds / kDay)});
  }
}
