#pragma once

#include <memory>
#include <string>

#include "platform/drawing/Picture.h"
#include "platform/scene/Task.h"

// Pictures from the web: banners, icons of the shop, backgrounds of events.
//
//   if (auto picture = co_await WebRequest::GetUrl(goods.Banner())) m_texBanner->picture = picture;
//
// When there is none to be had, the reason is logged and the result is null.
class WebRequest {
 public:
  // An address without "http://" or "https://" is put behind that of the game server.
  static Task<std::shared_ptr<const Picture>> GetUrl(std::string address);
  static Task<std::shared_ptr<const Picture>> GetUrlDirect(std::string address);
  static std::string FullAddress(std::string address);  // the one that GetUrl asks
};
