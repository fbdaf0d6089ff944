/*
 * Builds the map from the server's records as a grid of tiles, with buildings, roads and a border
 * of bare ground. Init destroys the old tiles, places the recorded ones, lays their roads, pads
 * the map and fits the background to the extent in rect_, in that order. SetTile is the one place
 * that adds tiles, and it widens rect_ each time. A tap on an open building goes from its tile to
 * OnClickTile, which the map's window sets.
 */
#include "features/evilwave/map/EvilWaveTileManager.h"

#include "core/GameClient.h"
#include "platform/scene/Input.h"
#include "platform/system/Log.h"

namespace {

constexpr int kFarthest = 499;       // column or row of a tile
constexpr float kWidestSmall = 320;  // pixels of a building's picture
constexpr Vec2 kSpots[] = {{0, -10}, {-32, 27.692308f}, {32, 27.692308f}, {-32, -54}, {32, -54}};

float Units(double tiles) {
  return static_cast<float>(tiles) * EvilWaveMapTile::Space;
}

void MoveTo(Component& part, Vec2 place) {
  part.object().SetPosition({place.x, place.y, part.object().position().z});
}

}  // namespace

void EvilWaveMapTile::Place(int x, int y) {
  x_ = x;
  y_ = y;
  object().SetName(fmt::format("tile_{}_{}", x, y));
  object().SetPosition({Units(x), Units(y), 0});
  // Tile (3, 1) gives 5: picture ground2, mirrored. The mask keeps negative columns in range too,
  // so (-1, 0) gives 7, which is ground4, mirrored.
  const int kind = (x + 2 * y) & 7;  // four pictures, each also mirrored
  ground->sprite = fmt::format("ground{}", 1 + kind % 4);
  ground->mirrored = kind > 3;
}

void EvilWaveMapTile::SetDefault(int x, int y) {
  Place(x, y);
  // Hides all parts except the ground, since a padding tile has no record and no building.
  for (Object* part : object().children()) part->Show(part == &ground->object());
}

void EvilWaveMapTile::SetData(const Json& record, int x, int y) {
  record_ = record;
  Place(x, y);
  if (record.has("BuildId")) building->sprite = record["BuildId"].text();
  // The depth grows to the right and, twice as fast, downwards: (1, -1) gets 3 and (1, 1) gets -1.
  building->depth = x - 2 * y;
  // The size is read after the sprite is set, because the picture decides between the big and the
  // small layout.
  const bool big = building->pixelSize().x > kWidestSmall;
  const Vec2 size = big ? *BigImgScale : *SmallImgScale;
  building->SetSize(size);
  m_touch->size = big ? Vec2{size.x * 0.8f, size.y * 0.8f} : Vec2{size.x * 0.6f, size.y * 0.7f};

  const std::int64_t spot = record["BuildPlace"].integer();
  // Spots count from 1, so 2 means {-32, 27.69}. Any other number leaves the building where it is,
  // and the title, tip and touch area follow its actual place.
  if (spot >= 1 && spot <= std::ssize(kSpots)) MoveTo(*building, kSpots[spot - 1]);
  const Vec2 place = building->object().position().xy();
  Label& title = big ? *BigTitle : *SmallTitle;
  title.Show();
  title.text = BuildingName();
  MoveTo(title, place - Vec2{0, big ? 51.f : 37.f});
  MoveTo(*tipSprite, place + Vec2{0, big ? 95.f : 85.f});
  MoveTo(*m_touch, place);

  // Status "0" hides the whole tile, "1" and "3" show a dimmed building that takes no taps, and
  // "2" is the one that OnClickBuilding lets through.
  const bool shut = Status() == "1" || Status() == "3";
  building->color = shut ? *DisableColor : *NormalColor;
  tipSprite->Show(!shut);
  m_touch->object().Show(!shut);
  object().Show(Status() != "0");
}

// From (2, 3), the tile (2, 4) is 1, (3, 3) is 2, (2, 2) is 3 and (1, 3) is 4. The same tile or a
// diagonal one gives -1, and its road stays hidden.
int EvilWaveMapTile::DirectionTo(const Json& position) const {
  const std::int64_t x = position[0].integer(), y = position[1].integer();
  if (x == x_ && y != y_) return y > y_ ? 1 : 3;
  if (y == y_ && x != x_) return x > x_ ? 2 : 4;
  Log::Error("地图路径出错");
  return -1;
}

void EvilWaveMapTile::InitRoads(const EvilWaveTileManager& manager) {
  std::size_t used = 0;
  const auto lay = [&](const Json& to, bool shown) {
    // The tile has a fixed set of road sprites; roads beyond their number are left out.
    if (used == roads.size()) return;
    Sprite& road = *roads[used++];
    const int direction = DirectionTo(to);
    road.sprite = fmt::format("road{}_{}", record_["BuildPlace"].text(), direction);
    road.Show(shown && direction > 0);
  };
  if (!record_["enter"].empty()) lay(record_["enter"], true);
  for (Json to : record_["out"]) {
    const EvilWaveMapTile* neighbour = manager.GetTile(to[0].integer(), to[1].integer());
    // A way out is shown only if it leads to a tile that exists and is not hidden.
    lay(to, neighbour && neighbour->Status() != "0");
  }
}

void EvilWaveMapTile::OnClickBuilding() {
  if (Status() == "2") object().GetAbove<EvilWaveTileManager>()->OnClickTile(x_, y_);
}

EvilWaveMapTile* EvilWaveTileManager::GetTile(std::int64_t x, std::int64_t y) const {
  const auto found = tiles.find({x, y});
  return found == tiles.end() ? nullptr : found->second.get();
}

EvilWaveMapTile& EvilWaveTileManager::SetTile(int x, int y) {
  // If two records name the same place, the later one wins and the earlier tile is destroyed.
  if (EvilWaveMapTile* replaced = GetTile(x, y)) replaced->object().DestroyNow();
  rect_ = {std::min(rect_.left, x), std::max(rect_.right, x), std::min(rect_.bottom, y),
           std::max(rect_.top, y)};
  return *(tiles[{x, y}] = &m_tile->Create<EvilWaveMapTile>(tileRoot));
}

void EvilWaveTileManager::Init(const Json& records) {
  for (auto& [position, tile] : tiles) tile->object().DestroyNow();
  tiles.clear();
  rect_ = {};
  GameClient::GC(true);

  const auto near = [](std::int64_t line) { return line >= -kFarthest && line <= kFarthest; };
  for (Json record : records) {
    // A missing coordinate becomes 500, which the next line rejects. The check is made on 64 bits,
    // so the casts below cannot overflow.
    const std::int64_t x = record["x"].integer(kFarthest + 1), y = record["y"].integer(kFarthest + 1);
    if (!near(x) || !near(y)) continue;
    SetTile(static_cast<int>(x), static_cast<int>(y))
        .SetData(record, static_cast<int>(x), static_cast<int>(y));
  }
  // Roads look up their neighbours, so every recorded tile must be in place first. Padding comes
  // afterwards, as its tiles have no roads.
  for (auto& [position, tile] : tiles) tile->InitRoads(*this);
  Pad();

  // Columns -3 to 4 are 8 tiles wide with their centre at 0.5, hence the division by 2.0.
  background->SetSize({Units(rect_.right - rect_.left + 1), Units(rect_.top - rect_.bottom + 1)});
  MoveTo(*background, {Units((rect_.left + rect_.right) / 2.0), Units((rect_.bottom + rect_.top) / 2.0)});
  LinesParent->Hide();
}

void EvilWaveTileManager::Pad() {
  // The border depends on the recorded extent, which the padding below would otherwise change.
  const Extent real = rect_;
  const auto ground = [this](int x, int y) {
    if (!GetTile(x, y)) SetTile(x, y).SetDefault(x, y);
  };
  for (int d : {-3, -2, -1, 1, 2, 3}) ground(d, 0);
  for (int d : {-2, -1, 1, 2}) ground(0, d);
  for (int i = 0; i < static_cast<int>(BorderWidth->x); ++i) {
    // rect_ grows with each tile, so every pass goes one column further out. With a recorded left
    // of -5 and a width of 2, ground is added at -6 and -7; with -1 there is no border on that
    // side.
    if (real.left <= -2) ground(rect_.left - 1, 0);
    if (real.right >= 2) ground(rect_.right + 1, 0);
  }
  for (int i = 0; i < static_cast<int>(BorderWidth->y); ++i) {
    if (real.bottom <= -2) ground(0, rect_.bottom - 1);
    if (real.top >= 2) ground(0, rect_.top + 1);
  }
}

// Developers switch the lines between the tiles by a key.
void EvilWaveTileManager::Frame() {
  if (!*GameClient::Instance().debug || !Input::WentDown("M")) return;
  LinesParent->Show(!LinesParent->shown());
  // Drawn anew at each showing, as the map may have changed since the last one.
  if (LinesParent->shown()) DrawLines();
}

void EvilWaveTileManager::DrawLines() {
  LinesParent->DestroyChildren();
  const Vec2 centre = background->object().position().xy(), size = background->size();
  const auto draw = [this](std::string name, Vec2 at, Vec2 extent) {
    Sprite& line = m_line->Create<Sprite>(LinesParent);
    line.object().SetName(std::move(name));
    line.SetSize(extent);
    MoveTo(line, at);
  };
  // Lines run halfway between neighbouring rows: rows -2 to 2 get four, from -1.5 to 1.5.
  for (int y = rect_.bottom; y < rect_.top; ++y)
    draw(fmt::format("Line_horizontal_{}", y), {centre.x, Units(y + 0.5)}, {size.x, 3});
  for (int x = rect_.left; x < rect_.right; ++x)
    draw(fmt::format("Line_vertical_{}", x), {Units(x + 0.5), centre.y}, {3, size.y});
}
