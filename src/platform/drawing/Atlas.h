#pragma once

#include <memory>
#include <string>
#include <string_view>

#include "platform/drawing/Bitmap.h"

// The pictures that sprites name. A file of the assets ("Atlas/<atlas>/<name>.png", for the client's own look
// "Atlas/<name>.png") comes first; else the look draws the picture, whatever the name.
struct AtlasPicture {
  Bitmap bitmap;
  Vec2 size;             // in units
  Rect borders;          // that slicing keeps, in units
  float resolution = 1;  // pixels a unit
  int id = 0;            // tells it from all others
};

namespace Atlas {

std::shared_ptr<const AtlasPicture> Find(std::string_view atlas, std::string_view name);
void Forget();  // reads files anew next time

}  // namespace Atlas
