#pragma once

#include <stdexcept>

#include "platform/drawing/Picture.h"

// Pictures that servers send.
namespace SentPicture {

// As Picture::Decode, but dashed lines are refused: a few bytes can ask for billions of dashes.
inline std::shared_ptr<const Picture> Decode(std::string_view bytes, std::string name) {
  if (bytes.find("dasharray") != bytes.npos) throw std::runtime_error(name + " has dashed lines");
  return Picture::Decode(bytes, std::move(name));
}

}  // namespace SentPicture
