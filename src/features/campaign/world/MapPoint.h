#pragma once

#include "data/static/MapData.h"
#include "features/campaign/world/Landmark.h"

class MapPoint;
class WorldWindow;

// A map opens: its lock shakes and bursts, the land gets its colours, and its name appears.
class MapPointUnlockAnimation : public Component {
 public:
  Task<> play(const WorldWindow& world);
  bool isPlaying = false;
  CALLS(MapPointUnlockAnimation)
};

// A map of the story on a world map: locked, under a counter-attack, a nightmare, or still under its cloud.
// Its object is named by three letters and the map's id: "map12".
class MapPoint : public Landmark {
 public:
  void Created() override;
  std::string getMapId() const;
  bool ifLocked() const { return sp_lock->object().shown(); }

  void updateMapPoint();
  void playUnlockAnimation();
  void SetSelect(bool selected) override;
  void openMap();
  void OnClick() { openMap(); }
  CALLS(MapPoint, OnClick)

  SETTING(std::string, land, {});  // its picture
  FIELD(Sprite, sp_lock, skullIcon);
  FIELD(Object, nightMareIcon, cloud);
  FIELD(Texture, m_pictureInColour);  // fades in over the grey one

 protected:
  virtual std::string Caption(const MapData& map) const;

 private:
  void setLockStatus(bool locked);
  Ref<MapPointUnlockAnimation> unlock_animation;
  float m_picZSize = 0;
};

// The same outside the city.
class MapDistrict : public MapPoint {
  CALLS(MapDistrict)

 private:
  std::string Caption(const MapData& map) const override;
};
