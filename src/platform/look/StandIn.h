#pragma once

#include <memory>
#include <string_view>

#include "platform/drawing/Picture.h"

// Draws what takes the place of a picture that does not exist: a card's face, a rune, a thing, a landscape.
// Its kind follows from the path, and so do colours and emblem, so that everybody can tell one from
// another.
namespace StandIn {

std::shared_ptr<const Picture> Draw(std::string_view path);
void CutShapes();  // that cards have in common, which else the first ones do. Any thread.

}  // namespace StandIn
