#pragma once

#include "platform/drawing/Bitmap.h"
#include "platform/drawing/Stroke.h"

// Puts a part of a stroke over a frame: tinted, stretched and turned while it is copied. A pixel comes out
// the same however the stroke is cut into parts.
void Blend(const Stroke& stroke, const PixelBox& part, Bitmap& frame);

bool Hides(const Stroke& stroke);  // nothing of what lay behind it is left
