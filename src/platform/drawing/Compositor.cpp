/*
 * Finds the tiles of the frame that changed since the last drawing and paints just those. Draw has
 * Survey fold the strokes, from back to front, into one hash for each tile, compares it with the
 * hash that tile had a frame earlier, and blends the strokes into frame_ where the two differ.
 * tiles_ and before_ change places at each Survey, which is why Forget clears tiles_: by the time
 * Draw compares, that is before_.
 */
#include "platform/drawing/Compositor.h"

#include <bit>

#include "platform/drawing/Blend.h"

namespace {

constexpr int kTile = 32;  // pixels

int TilesFor(int pixels) {
  return (pixels + kTile - 1) / kTile;
}

std::uint64_t HashOf(const Stroke& stroke) {
  std::uint64_t hash = Mixed(stroke.image ? stroke.image->id : 0,
                             std::uint64_t{stroke.ink} << 32 | std::uint64_t{stroke.additive} << 31);
  for (auto half : std::bit_cast<std::array<std::uint64_t, 2>>(stroke.seen)) hash = Mixed(hash, half);
  for (Vec2 way : {stroke.corner, stroke.right, stroke.down})
    hash = Mixed(hash, std::bit_cast<std::uint64_t>(way));
  return hash;
}

}  // namespace

Compositor::Compositor(int width, int height)
    : frame_(width, height),
      columns_(TilesFor(width)),
      rows_(TilesFor(height)),
      tiles_(IndexOf(0, rows_)),
      before_(tiles_) {}

void Compositor::Forget() {
  std::ranges::fill(tiles_, Tile{});
}

PixelBox Compositor::BoxOf(int column, int row) const {
  return {column * kTile, row * kTile, std::min((column + 1) * kTile, frame_.width()),
          std::min((row + 1) * kTile, frame_.height())};
}

void Compositor::Survey(std::span<const Stroke> strokes) {
  // What is swapped in is two frames old and is not cleared. The first stroke, which hides the
  // whole frame, starts the hash of each tile afresh.
  tiles_.swap(before_);
  for (std::size_t i = 0; i < strokes.size(); ++i) {
    const PixelBox& seen = strokes[i].seen;
    const std::uint64_t hash = HashOf(strokes[i]);
    const bool hides = Hides(strokes[i]);
    for (int row = seen.top / kTile; row < TilesFor(seen.bottom); ++row) {
      for (int column = seen.left / kTile; column < TilesFor(seen.right); ++column) {
        Tile& tile = tiles_[IndexOf(column, row)];
        // BoxOf ends at the frame, so a narrow tile at the edge can be hidden too: 100 pixels make
        // four columns, the last from 96 to 100.
        if (hides && BoxOf(column, row).intersected(seen) == BoxOf(column, row))
          tile = {hash, i};
        else
          tile.hash = Mixed(tile.hash + 1, hash);
      }
    }
  }
}

std::vector<PixelBox> Compositor::Draw(std::span<const Stroke> strokes) {
  Survey(strokes);
  std::vector<PixelBox> drawn;
  for (int row = 0; row < rows_; ++row) {
    auto changed = [&](int column) {
      return tiles_[IndexOf(column, row)].hash != before_[IndexOf(column, row)].hash;
    };
    for (int column = 0; column < columns_;) {
      if (!changed(column++)) continue;
      // Neighbours that begin with the same stroke are drawn together.
      PixelBox box = BoxOf(column - 1, row);
      // The loop has already moved on, so column - 1 is the tile that begins the box. Strokes
      // before first are hidden there and need no blending.
      const std::size_t first = tiles_[IndexOf(column - 1, row)].first;
      while (column < columns_ && changed(column) && tiles_[IndexOf(column, row)].first == first)
        box.right = BoxOf(column++, row).right;
      for (const Stroke& stroke : strokes.subspan(first)) {
        if (const PixelBox part = stroke.seen.intersected(box); !part.empty()) Blend(stroke, part, frame_);
      }
      drawn.push_back(box);
    }
  }
  return drawn;
}
