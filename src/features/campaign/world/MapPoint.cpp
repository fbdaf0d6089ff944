/*
 * Draws a story map's point from the static map data and the player's progress, plays its
 * unlocking and opens it on a tap. No separate flag says that a point is locked: ifLocked looks at
 * whether the lock is shown, so showing or hiding that sprite changes what taps do. While the
 * animation runs, isPlaying holds off updates and opening, because the lock disappears before the
 * rest is done.
 */
#include "features/campaign/world/MapPoint.h"

#include "data/player/UserMapStageManager.h"
#include "data/static/MapDataBase.h"
#include "features/campaign/StageRules.h"
#include "features/campaign/world/WorldWindow.h"
#include "platform/motion/Tween.h"

Task<> MapPointUnlockAnimation::play(const WorldWindow& world) {
  const MapPoint& point = *object().Get<MapPoint>();
  // The order matters: isPlaying is set only for a locked point, and a second call during the
  // animation ends here.
  if (!point.ifLocked() || std::exchange(isPlaying, true)) co_return;
  world.shineAttention->Hide();

  Sprite& lock = *point.sp_lock;
  const Vec2 size = lock.size();
  co_await Tween::Rotation(lock, {0, 0, 25}, 0.8).curve(*world.rotation_curve);
  // Not awaited, so the lock grows while it fades; both take half a second.
  Tween::Scale(lock, {85, 85, 1}, 0.5);
  co_await Tween::Alpha(lock, 0, 0.5);
  lock.Hide();

  point.m_pictureInColour->Show();
  co_await Tween::Alpha(point.m_pictureInColour, 1, 1).from(0).curve(*world.alpha_curve);
  point.m_pictureInColour->Hide();
  point.m_picture->grey = false;
  // The hidden lock gets back its opacity, size and angle, so that it looks whole if setLockStatus
  // shows it again.
  lock.SetAlpha(1);
  lock.SetSize(size);
  lock.object().SetRotation({});

  world.shineAttention->SetParent(object().parent());
  world.shineAttention->SetPosition({object().position().xy(), -20});
  world.shineAttention->Show();
  point.mapName->Show();
  point.districtNameBg->Show();
  co_await Tween::Alpha(point.mapName, 1, 1).from(0);
  isPlaying = false;
}

void MapPoint::Created() {
  for (const Widget* picture :
       std::initializer_list<const Widget*>{m_picture, m_pictureCopy, m_pictureInColour}) {
    // An empty setting leaves the pictures of the layout in place.
    if (!land->empty()) picture->object().Get<Texture>()->path = *land;
  }
  // The depth at rest, to which SetSelect returns after a press.
  m_picZSize = object().position().z;
  unlock_animation = &object().Need<MapPointUnlockAnimation>();
}

std::string MapPoint::getMapId() const {
  const std::string& name = object().name();
  // "map12" gives "12". The minimum keeps substr from throwing when a name has fewer than three
  // letters, which then gives an empty id.
  return name.substr(std::min<std::size_t>(3, name.size()));
}

std::string MapPoint::Caption(const MapData& map) const {
  return fmt::format("{}. {}", map.ID(), map.Name());
}

std::string MapDistrict::Caption(const MapData& map) const {
  return map.ID() == campaign::kEventMap ? map.Name() : MapPoint::Caption(map);
}

// A map without static data gets no progress either, so it is locked, nameless and under its
// cloud. A known map that isn't active is locked without a cloud.
void MapPoint::updateMapPoint() {
  if (unlock_animation->isPlaying) return;
  const std::string id = getMapId();
  const MapData* map = MapDataBase::Instance().GetMapData(id);
  const UserMap* progress = map ? UserMapStageManager::GetMap(id) : nullptr;
  const bool active = progress && progress->isActive();
  mapName->text = map ? Caption(*map) : "";
  skullIcon->Show(active && progress->hasCounter());
  nightMareIcon->Show(active && UserMapStageManager::IsMapNightmare(id));
  cloud->Show(!map);
  setLockStatus(!active);
}

void MapPoint::setLockStatus(bool locked) {
  sp_lock->Show(locked);
  ShowName(!locked);
  m_picture->grey = locked;
}

void MapPoint::playUnlockAnimation() {
  unlock_animation->play(*object().GetAbove<WorldWindow>());
}

// A pressed point moves 2 nearer in depth and back on release; a locked one doesn't react.
void MapPoint::SetSelect(bool selected) {
  if (ifLocked()) return;
  Landmark::SetSelect(selected);
  object().SetPosition({object().position().xy(), selected ? m_picZSize - 2 : m_picZSize});
}

void MapPoint::openMap() {
  if (ifLocked() || unlock_animation->isPlaying) return;
  WorldWindow& world = *object().GetAbove<WorldWindow>();
  world.shineAttention->Hide();
  world.openMapUI(getMapId());
}
