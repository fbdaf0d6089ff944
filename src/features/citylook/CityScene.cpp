/*
 * Animates the looks of the city frame by frame, through Move with the seconds passed. Scenes
 * cross-fade by watching the opacity of their successor, drifting things wrap round an area, rain
 * clouds come and go, and a texture unfolds from its middle. Scenes and rain clouds destroy their
 * own object once they are gone. Several end tests compare floats exactly, which works because the
 * values are clamped or set to their target.
 */
#include "features/citylook/CityScene.h"

#include "platform/system/Time.h"

namespace {

Vec2 Toward(Vec2 from, Vec2 to, float way) {
  const Vec2 whole = to - from;
  // The test also covers a distance of 0, which would otherwise divide by zero. From (0,0) to
  // (30,40) with a way of 10 it gives (6,8).
  return whole.length() <= way ? to : from + whole * (way / whole.length());
}

}  // namespace

void CityScene::Move(double seconds) {
  auto& alpha = object().Get<UIPanel>()->alpha;
  if (!next_) {
    alpha = std::min(1.f, alpha + changeSpeed * static_cast<float>(seconds));
    return;
  }
  // Fades as the next one appears: at 0.3 there, at most 0.7 here. The min keeps a scene that was
  // still coming from growing brighter.
  if (!next_->covers) alpha = std::min(*alpha, 1 - next_->shown());
  if (next_->shown() == 1) object().Destroy();
}

void Drift::Created() {
  for (int i = 0; i < count; ++i) {
    Object& thing = m_thing->Create(&object());
    const auto nearness = static_cast<float>(Random::Real(smallest, 1));
    thing.SetScale({thing.scale().x * nearness, thing.scale().y * nearness, 1});
    const auto anywhere = [](float width) { return static_cast<float>(Random::Real(-width / 2, width / 2)); };
    things_.push_back({&thing, {anywhere(area->x), anywhere(area->y)}, nearness});
  }
  // Places the things at once, without waiting for the first frame.
  Move(0);
}

void Drift::Move(double seconds) {
  // Wraps into half the width on either side of the middle: 800 in a width of 1460 becomes -660.
  const auto inside = [](float at, float width) { return at - width * std::round(at / width); };
  for (Thing& thing : things_) {
    const Vec2 next = thing.place + *way * (thing.nearness * static_cast<float>(seconds));
    thing.place = {inside(next.x, area->x), inside(next.y, area->y)};
    // Nearness shifts the phase and the pace, so the things do not sway in step. The sway is left
    // out of place, where it would add up.
    const double turn = Time::Now() * (1 + thing.nearness) + thing.nearness * 100;
    thing.object->SetPosition({thing.place.x + sway * static_cast<float>(std::sin(turn)), thing.place.y});
  }
}

void Drift::Thin(float share) {
  const auto shown = static_cast<std::size_t>(share * static_cast<float>(things_.size()));
  for (std::size_t i = 0; i < things_.size(); ++i) things_[i].object->Show(i < shown);
}

void RainClouds::Come() {
  object().SetPosition({start->x, start->y});
  m_rain->Thin(0);
  // Clamping turns this into opacity 0, whatever it was before.
  Fade(-1);
}

void RainClouds::Leave() {
  leaving_ = true;
}

void RainClouds::Move(double seconds) {
  const float way = speed * static_cast<float>(seconds);
  Fade((leaving_ ? -changeSpeed : *changeSpeed) * static_cast<float>(seconds));
  if (leaving_) return MoveOut(way);
  const Vec2 place = object().position().xy();
  // Arrived, or there from the start. Returning here also avoids dividing by a start of length 0.
  if (place == Vec2{}) return;
  object().SetPosition(Toward(place, {}, way));
  m_rain->Thin(1 - object().position().xy().length() / start->length());
}

void RainClouds::MoveOut(float way) {
  float left = 0, whole = 0;
  for (std::size_t i = 0; i < std::min(m_clouds.size(), exits->size()); ++i) {
    const Vec2 exit = (*exits)[i], place = Toward(m_clouds[i]->position().xy(), exit, way);
    m_clouds[i]->SetPosition(place);
    left += (exit - place).length();
    whole += exit.length();
  }
  // Toward returns the exit itself on arrival, so the sum becomes exactly 0 when the last cloud is
  // out.
  if (left == 0) return object().Destroy();
  m_rain->Thin(left / whole);
}

void RainClouds::Fade(float by) {
  const float alpha = std::clamp(alpha_ + by, 0.f, 1.f);
  // Spares the walk over all widgets while the opacity stands still.
  if (std::exchange(alpha_, alpha) == alpha) return;
  for (Object* cloud : m_clouds) {
    for (Widget* part : cloud->AllBelow<Widget>()) part->SetAlpha(alpha);
  }
}

void Unfold::Created() {
  // Kept because Move overwrites the size of the texture.
  size_ = object().Get<Texture>()->size();
  Move(0);
}

void Unfold::Move(double passed) {
  if (part_ == 1) return;
  part_ = std::min(1.f, part_ + static_cast<float>(passed) / seconds);
  auto& texture = *object().Get<Texture>();
  // The window and the width shrink alike, so the picture is not squeezed: at 0.5 it shows 0.25 to
  // 0.75 at half the width.
  texture.window = Rect{0.5f - part_ / 2, 0, 0.5f + part_ / 2, 1};
  texture.SetSize({size_.x * part_, size_.y});
}
