#pragma once

#include <cstdint>

class Object;

// What the client's core asks of rooms above it, which define it.
namespace seams {

bool LoadScene(std::int64_t index);  // false when there is no such scene

bool ResetsSprites(const Object& object);  // it lies in a window whose localized pictures take their own size
bool HasTextId(const Object& object);      // its label shows a text of the language table

}  // namespace seams
