/*
 * Swaps the background between a web picture and a page's default, letting only the latest request
 * fall back to the default.
 */
#include "features/activitycentre/window/ActivityCenterBackGround.h"

#include "ui/kit/common/ImgLoader.h"

Task<> ActivityCenterBackGround::SetBackGround(int index, std::string imageUrl) {
  // Stored before the early return, so that a load still under way falls back to the newest page's
  // picture.
  index_ = index;
  if (!imageUrl.empty() && imageUrl == imageUrl_) co_return;
  const int version = ++requestVersion;
  if (imageUrl.empty()) co_return ShowDefault();
  imageUrl_ = imageUrl;
  const auto before = uITexture->picture();
  co_await ImgLoader::ShowRemote(uITexture, imageUrl);
  if (version == requestVersion && uITexture->picture() == before) ShowDefault();  // none was to be had
}

void ActivityCenterBackGround::ShowDefault() {
  // Forgetting the address lets the same picture be tried again later.
  imageUrl_.clear();
  const std::vector<std::string>& pictures = tex_background_pics;
  ImgLoader::Show(uITexture,
                  index_ >= 0 && index_ < std::ssize(pictures) ? pictures[index_] : mountedDefaultTexture);
}
