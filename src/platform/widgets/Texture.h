#pragma once

#include "platform/drawing/Picture.h"
#include "platform/widgets/Widget.h"

// A whole picture of its own: a card's face, a background, something that was downloaded.
class Texture : public Widget {
 public:
  SETTING(std::string, path, {});       // a resource; writing it loads the picture at once
  SETTING(Rect, window, {0, 0, 1, 1});  // the part of the picture that is shown, from its lower left corner

  const std::shared_ptr<const Picture>& picture() const { return picture_; }
  void SetPicture(std::shared_ptr<const Picture> picture);
  Vec2 pixelSize() const;
  void MakePixelPerfect() { SetSize(pixelSize()); }
  void Draw(Canvas& canvas) override;
  void SettingChanged() override;
  void Started() override;
  static void SetStartHook(std::function<void(Texture&)> adjust);  // what the language wants of each, once
  CALLS(Texture)

 private:
  std::shared_ptr<const Picture> picture_;
  std::string loaded_;  // the path that it came from
};
