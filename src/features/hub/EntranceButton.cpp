/*
 * Builds two kinds of hub buttons out of sprites and labels, with positions reckoned from the
 * button's size around its centre. Both hand over to ZButton::Configure once their parts exist. An
 * ActivityButton also has a line for the time left, which stays hidden until ShowTimeLeft gets a
 * positive number.
 */
#include "features/hub/EntranceButton.h"

#include "platform/look/Look.h"
#include "platform/widgets/ControlParts.h"
#include "ui/kit/common/Common.h"
#include "ui/kit/time/TimeCountdown.h"

using namespace ControlParts;

// The name lies over the picture's foot, on a dark ribbon that keeps it readable before any scenery.
void EntranceButton::Configure(const Attributes& attributes) {
  const Vec2 size = TakeSize(object(), attributes, {80, 84});
  const float side = size.y * 0.74f;
  // At the default 80 by 84 the picture is about 62 wide and touches the top edge. The ribbon, 22
  // high, is centred at -31 and so ends at the bottom edge, -42.
  const Vec3 above{0, (size.y - side) / 2}, foot{0, 11 - size.y / 2};
  AddSprite(object(), "background", "buttonRound", {side, side}).object().SetPosition(above);
  AddSprite(object(), "icon", attributes.Get("icon"), Vec2{side, side} * 0.74f, 1)
      .object()
      .SetPosition(above);
  AddSprite(object(), "ribbon", "plate", {size.x, 22}, 2).object().SetPosition(foot);
  Label& name = AddLabel(object(), "label", 18, size.x - 4);
  name.object().SetPosition(foot);
  name.color = Look::kTitle;
  name.depth = 3;
  name.object().Add<StringIDLabel>().Configure(attributes);

  Sprite& news = AddSprite(object(), "news", "badge", {24, 24}, 4);
  news.object().SetPosition({side * 0.4f, size.y / 2 - 10});
  redPointObjects = &news.object();
  ZButton::Configure(attributes);
}

void ActivityButton::Configure(const Attributes& attributes) {
  const Vec2 size = TakeSize(object(), attributes, {278, 70});
  // At 278 by 70 the icon is 56 wide and centred at -103, 8 from the left edge. The text starts at
  // -65, 10 after the icon, and may be 194 wide, which leaves 10 at the right.
  const float icon = size.y * 0.8f, left = icon / 2 + 8 - size.x / 2, text = left + icon / 2 + 10;
  AddSprite(object(), "background", "raised", size);
  AddSprite(object(), "socket", "buttonRound", {icon, icon}, 1).object().SetPosition({left, 0});
  icon_ = &AddSprite(object(), "icon", attributes.Get("icon"), Vec2{icon, icon} * 0.74f, 2);
  icon_->object().SetPosition({left, 0});
  const auto add = [&](std::string_view name, float letter, float y) -> StringIDLabel& {
    Label& label = AddLabel(object(), name, letter, size.x / 2 - text - 10, Pivot::Left);
    label.object().SetPosition({text, y});
    return label.object().Add<StringIDLabel>();
  };
  add("label", 22, 0).Configure(attributes);
  time_ = &add("time", 17, -14).object();
  time_->Add<TimeCountdown>();
  time_->Hide();
  ZButton::Configure(attributes);
}

void ActivityButton::ShowTimeLeft(int seconds) {
  constexpr int kDay = 86400;
  time_->Show(seconds > 0);
  // The name moves up to make room for the time below it, and returns to the middle when there is
  // none.
  label()->object().SetPosition({label()->object().position().x, seconds > 0 ? 12.f : 0.f});
  if (seconds <= 0) return;
  TimeCountdown& countdown = *time_->Get<TimeCountdown>();
  // Under a day the clock runs. From 86400 seconds on it is off and a fixed text gives the whole
  // days, rounded down: 200000 seconds give 2.
  countdown.Enable(seconds < kDay);
  if (seconds < kDay) {
    time_->Get<Label>()->color = Look::kGold;
    countdown.setTime(seconds, Common::FillByKey("countDown") + "HH:mm:ss");
  } else {
    time_->Get<Label>()->color = Color{1, 1, 1, 1};
    time_->Get<StringIDLabel>()->stringID = "firewar_time";
    time_->Get<StringIDLabel>()->Format({fmt::to_string(seconds / kDay)});
  }
}
