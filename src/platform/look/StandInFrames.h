#pragma once

#include <string_view>

#include "platform/drawing/Bitmap.h"

// Stands in for the frames of cards and runes, whose names tell what lies in them: "cardFrameL_3E" is around
// an evolved card of the third race. A frame leaves room for the picture and a darkness at its foot to write
// on.
namespace StandIn {

Bitmap CardFrame(std::string_view name);
Bitmap RuneFrame(std::string_view name);
Bitmap CardBack();
Bitmap RuneBack();

}  // namespace StandIn
