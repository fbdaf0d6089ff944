#pragma once

#include <memory>
#include <string>

#include "platform/drawing/Picture.h"
#include "platform/scene/Task.h"

// The one store of downloaded pictures, by their addresses as WebRequest::GetUrl takes them. A picture is
// fetched once however many ask, also when they have gone meanwhile, and kept for as long as the program
// runs; one that failed is tried again by the next. To show one, see ImgLoader::ShowWeb.
class WebPictures {
 public:
  static Task<std::shared_ptr<const Picture>> Get(std::string address);  // null when there is none to be had
  static std::shared_ptr<const Picture> Find(std::string address);       // null until it has come
  static void Add(std::string address, std::shared_ptr<const Picture> picture);  // the first one stays
};
