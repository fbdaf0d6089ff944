/*
 * Covers the screen with a mask, runs the caller's action behind it and uncovers the screen again.
 * Begin stores the action in `transition` and makes the mask if there is none. When the tween has
 * ended, Covered takes the action out, runs it and fades the mask away, unless the action has
 * begun another transition, which then keeps the mask.
 */
#include "ui/framework/TransferViewEffect.h"

#include "platform/drawing/Screen.h"
#include "platform/motion/Tween.h"
#include "ui/framework/UISystem.h"

namespace {
constexpr double kCover = 0.15, kUncover = 0.2;
constexpr Vec3 kMaskSize{1700, 640, 1};
}  // namespace

void TransferViewEffect::Begin(Transfer next) {
  // Whoever is interrupted gets the action all the same, which may begin a transition in turn.
  while (auto interrupted = std::exchange(transition, std::nullopt)) interrupted->callback();
  // Otherwise the old tween could still reach its end and run Covered with the new transition's
  // action, too early.
  if (maskPanel) Tween::StopAll(&maskTexture->object());
  transition = std::move(next);
  CreateMask();
  // Covered switches this off for the new view, so a mask that is taken over while it fades out
  // has to block touches again.
  maskTexture->object().Get<TouchArea>()->Enable(true);
}

void TransferViewEffect::CreateMask() {
  if (maskPanel) return;
  Object& panel = Object::Create("MaskPanel", UISystem::uiCamera());
  panel.renderLayer = "Loading";
  panel.SetPosition({0, 0, ZPosition});
  panel.Add<UIPanel>().SetSortingOrder(UISystem::Top);
  Object& mask = Object::Create("mask_texture", &panel);
  mask.renderLayer = "Loading";
  mask.SetScale(kMaskSize);
  mask.Add<TouchArea>().size = Vec2{1, 1};
  maskPanel = &panel;
  maskTexture = &mask.Add<Texture>();
  maskTexture->SetPicture(std::make_shared<Picture>(1, 1, std::vector<unsigned char>(4, 255)));
  maskTexture->SetAlpha(0);
}

void TransferViewEffect::fadeInOut(bool isFadeIn, Color color, double duration, Callback<> action) {
  // Starts from the opacity that is there, and the time shrinks with the way: a mask taken over at
  // 0.6 reaches 1 in 0.4 * 0.15 = 0.06 seconds.
  float from = maskTexture->alpha(), to = isFadeIn ? 1 : 0;
  if (from == to) return action();
  maskTexture->color = Color{color.r, color.g, color.b, from};
  Tween::Alpha(maskTexture, to, duration * std::abs(to - from)).realTime().then(std::move(action));
}

void TransferViewEffect::showFadeChangeViewEffect(Color color, Callback<> action) {
  Begin({color, Type::FadeInOut, std::move(action)});
  fadeInOut(true, color, kCover, {this, [this, color] { Covered(color); }});
}

void TransferViewEffect::Covered(Color color) {
  // Emptied before the action runs, so that a transition found afterwards must be one that the
  // action began.
  Callback<> action = std::exchange(transition, std::nullopt)->callback;
  action();
  if (transition || !maskPanel) return;  // the action has begun another one
  maskTexture->object().Get<TouchArea>()->Enable(false);
  fadeInOut(false, color, kUncover, {this, [this] { maskPanel->DestroyNow(); }});
}

void TransferViewEffect::showBlackMovingChangeViewEffect(BlackMovingEffectDirect direct, Callback<> action) {
  bool right = direct == BlackMovingEffectDirect::RIGHT;
  Begin({{0, 0, 0, 1}, right ? Type::FlowRight : Type::FlowLeft, std::move(action)});
  maskTexture->path = "Imgs/Defaults/shadowBlack";
  maskTexture->color = Color{0, 0, 0, 1};
  Object& band = maskTexture->object();
  // For RIGHT on a screen 960 wide, side is -1, edge -480 and reach 850: the band runs from -1330
  // to 370, where its 1700 units cover the screen from its left edge on.
  float side = right ? -1 : 1, edge = side * Screen::size().x / 2, reach = kMaskSize.x / 2;
  band.SetRotation({0, right ? 180.f : 0, 0});
  Tween::Position(band, {edge - side * reach, 0, 0}, 1)
      .from(Vec3(edge + side * reach, 0, 0))
      .realTime()
      .then({this, [this] { Covered({0, 0, 0, 1}); }});
}
