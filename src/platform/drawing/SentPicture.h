#pragma once

#include "platform/drawing/Picture.h"

// Pictures that servers send.
namespace SentPicture {

// As Picture::Decode, but no SVG: a few bytes of it can ask for any amount of work.
std::shared_ptr<const Picture> Decode(std::string_view bytes, std::string name);

}  // namespace SentPicture
