#pragma once

#include <optional>
#include <string_view>
#include <vector>

#include "platform/drawing/Bitmap.h"
#include "platform/drawing/Geometry.h"

// The client's look: one set of colours and the pictures that are drawn in them. A calm dark table in
// blue-greys, with warm gold where something can be done.
namespace Look {

consteval Color Hex(unsigned rgb, float alpha = 1) {
  auto part = [&](int shift) { return static_cast<float>(rgb >> shift & 255) / 255.f; };
  return {part(16), part(8), part(0), alpha};
}

// Surfaces, from the back to the front.
inline constexpr Color kGround = Hex(0x0e131b);
inline constexpr Color kWindow = Hex(0x1a2330);
inline constexpr Color kPanel = Hex(0x232e3e);
inline constexpr Color kRaised = Hex(0x2f3d51);
inline constexpr Color kLine = Hex(0x46566d);

// Accents.
inline constexpr Color kGold = Hex(0xdcb56c);
inline constexpr Color kBronze = Hex(0x94662e);
inline constexpr Color kRed = Hex(0xb5483f);
inline constexpr Color kGreen = Hex(0x5fa764);
inline constexpr Color kBlue = Hex(0x4a86c5);
inline constexpr Color kPurple = Hex(0x8a63c2);

// Texts.
inline constexpr Color kTitle = Hex(0xf3d9a2);
inline constexpr Color kBody = Hex(0xebe5d8);
inline constexpr Color kMuted = Hex(0x9fabbb);
inline constexpr Color kGood = Hex(0x97d68f);
inline constexpr Color kBad = Hex(0xf08a7c);

// By the name that layouts use: "gold" is kGold.
std::optional<Color> Named(std::string_view color);

// A picture of the look. Its borders, in units, are what slicing keeps.
struct Drawing {
  Bitmap bitmap;
  Vec2 size;
  Rect borders;
};
inline constexpr float kResolution = 2;  // pixels a unit, so that it is sharp on large screens too

// Any name gives a picture: one of Names(), one that an older name stands for, else whatever the name sounds
// like.
Drawing Draw(std::string_view name);
std::string_view Resolve(
    std::string_view name);  // which of Names() it gives; empty: a figure made from the name
std::vector<std::string_view> Names();
Drawing Figure(std::string_view name);  // an icon in colours and a form that follow from the name

}  // namespace Look
