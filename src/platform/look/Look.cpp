/*
 * Turns a name into a bitmap: Draw() resolves it, searches five tables in order and lets the entry
 * it finds paint on a Pen of that entry's size. The colour mixers, Solid() and Strokes() are the
 * brushwork that the drawing functions of the tables share.
 */
#include "platform/look/Look.h"

#include "platform/look/LookParts.h"

namespace Look {

// The share runs from 0, unchanged, to 1, white: 0.4 lightened by 0.5 gives 0.4 + 0.6 * 0.5 = 0.7.
// Alpha stays.
Color Lighter(Color c, float by) {
  return {c.r + (1 - c.r) * by, c.g + (1 - c.g) * by, c.b + (1 - c.b) * by, c.a};
}
Color Darker(Color c, float by) {
  return {c.r * (1 - by), c.g * (1 - by), c.b * (1 - by), c.a};
}

void Solid(Pen& pen, const Shape& body, Color color, float line) {
  pen.Shadow(body, {0, -1.5f}, 2, Hex(0, 0.55f));
  pen.Draw(body, {Lighter(color, 0.28f), Darker(color, 0.18f)});
  pen.Edge(body, line, {Lighter(color, 0.55f), Darker(color, 0.45f)});
}

void Strokes(Pen& pen, const std::vector<std::vector<Vec2>>& paths, float width) {
  // The shades come in a loop of their own, so that none falls on a stroke that crosses it.
  for (auto& path : paths) pen.Draw(shape::Moved(shape::Path(path, width), {0, -1}), kShade);
  for (auto& path : paths) pen.Draw(shape::Path(path, width), {Lighter(kTitle, 0.3f), kTitle});
}

Drawing Draw(std::string_view name) {
  std::string_view own = Resolve(name);
  // The first match wins, so a name repeated in a later table could not be reached.
  for (std::span<const Entry> entries : {Surfaces(), Controls(), Icons(), Places(), Battle()}) {
    auto found = std::ranges::find(entries, own, &Entry::name);
    if (found == entries.end()) continue;
    Pen pen(found->size, kResolution);
    found->draw(pen);
    float border = found->border;
    return {pen.Take(), found->size, {border, border, border, border}};
  }
  return Figure(name);
}

std::vector<std::string_view> Names() {
  std::vector<std::string_view> names;
  for (std::span<const Entry> entries : {Surfaces(), Controls(), Icons(), Places(), Battle()}) {
    for (const Entry& entry : entries) names.push_back(entry.name);
  }
  return names;
}

}  // namespace Look
