#pragma once

#include "platform/drawing/Picture.h"
#include "platform/values/Text.h"

// Pictures that servers send.
namespace SentPicture {

// As Picture::Decode, but without gaps in dashed lines: a few bytes can ask for endless dashes.
inline std::shared_ptr<const Picture> Decode(std::string_view bytes, std::string name) {
  return Picture::Decode(Text::Replace(bytes, "dasharray", "undashed_"), std::move(name));
}

}  // namespace SentPicture
