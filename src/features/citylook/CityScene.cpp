#include "features/citylook/CityScene.h"

#include "platform/system/Time.h"

void CityScene::Move(double seconds) {
  auto& alpha = object().Get<UIPanel>()->alpha;
  if (!next_) {
    alpha = std::min(1.f, alpha + changeSpeed * static_cast<float>(seconds));
    return;
  }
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
  Move(0);
}

void Drift::Move(double seconds) {
  const auto inside = [](float at, float width) { return at - width * std::round(at / width); };
  for (Thing& thing : things_) {
    const Vec2 next = thing.place + *way * (thing.nearness * static_cast<float>(seconds));
    thing.place = {inside(next.x, area->x), inside(next.y, area->y)};
    const double turn = Time::Now() * (1 + thing.nearness) + thing.nearness * 100;
    thing.object->SetPosition({thing.place.x + sway * static_cast<float>(std::sin(turn)), thing.place.y});
  }
}

void Unfold::Created() {
  size_ = object().Get<Texture>()->size();
  Move(0);
}

void Unfold::Move(double passed) {
  if (part_ == 1) return;
  part_ = std::min(1.f, part_ + static_cast<float>(passed) / seconds);
  auto& texture = *object().Get<Texture>();
  texture.window = Rect{0.5f - part_ / 2, 0, 0.5f + part_ / 2, 1};
  texture.SetSize({size_.x * part_, size_.y});
}
