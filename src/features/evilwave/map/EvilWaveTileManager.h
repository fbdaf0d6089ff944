#pragma once

#include <map>

#include "platform/values/Json.h"
#include "platform/widgets/Widgets.h"

class EvilWaveTileManager;

// One block of the map: its building, the roads to its neighbours, and a marker while it can be entered.
class EvilWaveMapTile : public Component {
 public:
  static constexpr float Space = 180;

  void SetData(const Json& record, int x, int y);
  void SetDefault(int x, int y);  // bare ground
  void InitRoads(const EvilWaveTileManager& manager);
  std::string Status() const { return record_["status"].text(); }
  std::string BuildingName() const { return record_["Name"].text(); }
  void OnClickBuilding();
  CALLS(EvilWaveMapTile, OnClickBuilding)

  SETTING(Color, NormalColor, {});
  SETTING(Color, DisableColor, {});
  SETTING(Vec2, BigImgScale, {230, 230});
  SETTING(Vec2, SmallImgScale, {170, 170});
  FIELD(Sprite, ground, building, tipSprite);
  FIELD(TouchArea, m_touch);
  FIELD(Label, BigTitle, SmallTitle);
  FIELDS(Sprite, roads);

 private:
  void Place(int x, int y);
  int DirectionTo(const Json& position) const;
  Json record_;
  int x_ = 0, y_ = 0;
};

// The grid of tiles, on the map's scroll panel. Bare tiles around the real ones leave room to drag it.
class EvilWaveTileManager : public Component {
 public:
  struct Extent {
    int left = 0, right = 0, bottom = 0, top = 0;  // columns and rows; always with the origin
    bool operator==(const Extent&) const = default;
  };

  void Init(const Json& records);
  EvilWaveMapTile* GetTile(std::int64_t x, std::int64_t y) const;
  Extent rect() const { return rect_; }
  void Frame() override;
  CALLS(EvilWaveTileManager)

  Callback<int, int> OnClickTile;
  SETTING(Vec2, BorderWidth, {2, 2});
  FIELD(Object, tileRoot, LinesParent);
  FIELD(Template, m_tile, m_line);
  FIELD(Sprite, background);

 private:
  EvilWaveMapTile& SetTile(int x, int y);
  void Pad();
  void DrawLines();
  std::map<std::pair<std::int64_t, std::int64_t>, Ref<EvilWaveMapTile>> tiles;
  Extent rect_;
};
