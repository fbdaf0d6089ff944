#pragma once

#include <memory>
#include <string_view>

#include "platform/drawing/Picture.h"

// The pictures at resource paths.
namespace Pictures {

// From the assets, with or without an ending: "Imgs/Cards/img_photoCard_12". One that is missing, or cannot
// be read, is drawn: its colours, figure and initials follow from its path, so that it is always the same and
// unlike its neighbours. The same path gives the same picture while somebody uses it.
std::shared_ptr<const Picture> Load(std::string_view path);
bool Has(std::string_view path);  // a real one

// Has the SVG files of this folder of the assets, and of those in it, drawn ahead of need. "" is all of them.
void DrawAhead(std::string_view folder);

// For tests, which open the same screens hundreds of times: from now on no picture is made twice, and
// files are looked at anew.
void KeepAll();

}  // namespace Pictures
