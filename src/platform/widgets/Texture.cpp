/*
 * Shows a single picture, loaded from a path or handed over by SetPicture, and draws the part of
 * it that the window selects.
 */
#include "platform/widgets/Texture.h"

#include "platform/drawing/Canvas.h"
#include "platform/drawing/Pictures.h"

void Texture::SetPicture(std::shared_ptr<const Picture> picture) {
  if (picture == picture_) return;
  picture_ = std::move(picture);
  // loaded_ stays as it is, so this picture lasts until path gets a different value.
  Widget::SettingChanged();
}

Vec2 Texture::pixelSize() const {
  return picture_ ? picture_->size() : Vec2{};
}

void Texture::SettingChanged() {
  // Other settings come through here as well and must not load the picture again.
  if (*path != loaded_) {
    loaded_ = *path;
    picture_ = path->empty() ? nullptr : Pictures::Load(*path);
  }
  Widget::SettingChanged();
}

void Texture::Draw(Canvas& canvas) {
  if (!picture_ || window->empty()) return;
  const Canvas::Key key("picture", static_cast<double>(picture_->id()), window->left, window->bottom,
                        window->right, window->top);
  canvas.Draw(object().world(), area(), key, {color, grey, additive}, [&](int width, int height) {
    Vec2 size = picture_->size();
    // The window counts from the bottom, the patch from the top: a window from 0.5 to 1 of a
    // picture 200 high starts at 0 and is 100 high.
    Patch shown{window->left * size.x, (1 - window->top) * size.y, window->width() * size.x,
                window->height() * size.y};
    return Scaled(*picture_, shown, width, height);
  });
}

namespace {
std::function<void(Texture&)> startHook;
}
void Texture::SetStartHook(std::function<void(Texture&)> adjust) {
  startHook = std::move(adjust);
}
void Texture::Started() {
  if (startHook) startHook(*this);
}
