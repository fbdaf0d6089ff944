#include "platform/drawing/Scene.h"

#include "platform/drawing/Canvas.h"
#include "platform/scene/Stage.h"
#include "platform/system/Log.h"
#include "platform/widgets/UIPanel.h"

namespace {

constexpr float kDeepest = 5000;  // what lies further away, or nearer, is parked there and not seen

// Depths that were computed on different ways through the tree still count as the same.
long Depth(const Object& object) {
  return std::lround(object.world().origin().z * 100);
}

struct Drawn {
  Widget* widget;
  std::tuple<long, int, std::size_t> order;  // from the back to the front
};

// A panel with what it draws.
struct Group {
  // Without a panel: in front of all others of order 0.
  std::tuple<int, long, std::size_t> order{0, std::numeric_limits<long>::max(), 0};
  float alpha = 1;
  std::vector<Canvas::Clip> clips;
  std::vector<Drawn> widgets;
};

Rect ClipInWorld(const UIPanel& panel) {
  Rect clip = panel.clip();
  const Transform& world = panel.object().world();
  Vec2 a = world({clip.left, clip.bottom, 0}).xy(), b = world({clip.right, clip.top, 0}).xy();
  return {std::min(a.x, b.x), std::min(a.y, b.y), std::max(a.x, b.x), std::max(a.y, b.y)};
}

class Collector {
 public:
  Collector() { groups_.push_back(std::make_unique<Group>()); }

  void Visit(const Object& object, Group* group) {
    if (!object.shownInTree()) return;
    std::vector<Component*> components = object.components();
    for (Component* component : components) {
      auto* panel = component->active() ? dynamic_cast<UIPanel*>(component) : nullptr;
      if (!panel) continue;
      group = Open(*panel, *group);
      if (group->alpha <= 0) return;
    }
    for (Component* component : components) {
      auto* widget = component->active() ? dynamic_cast<Widget*>(component) : nullptr;
      if (!widget || std::abs(object.world().origin().z) > kDeepest) continue;
      group->widgets.push_back({widget, {-Depth(object), widget->depth, group->widgets.size()}});
    }
    for (Object* child : object.children()) Visit(*child, group);
  }

  std::vector<std::unique_ptr<Group>> Sorted() {
    std::ranges::sort(groups_, {}, [](auto& group) { return group->order; });
    for (auto& group : groups_) std::ranges::sort(group->widgets, {}, &Drawn::order);
    return std::move(groups_);
  }
  Group* outside() { return groups_.front().get(); }

 private:
  Group* Open(const UIPanel& panel, const Group& outer) {
    auto group = std::make_unique<Group>();
    group->order = {panel.sortingOrder, -Depth(panel.object()), groups_.size()};
    group->alpha = outer.alpha * std::clamp<float>(panel.alpha, 0, 1);
    group->clips = outer.clips;
    if (panel.clipping) {
      const Transform& world = panel.object().world();
      Vec2 softness{panel.softness->x * world.axis(0).length(), panel.softness->y * world.axis(1).length()};
      group->clips.push_back({ClipInWorld(panel), softness});
    }
    return groups_.emplace_back(std::move(group)).get();
  }

  std::vector<std::unique_ptr<Group>> groups_;
};

}  // namespace

void DrawScene(Canvas& canvas) {
  Collector collector;
  for (Object* root : Stage::Roots()) collector.Visit(*root, collector.outside());
  for (auto& group : collector.Sorted()) {
    if (group->widgets.empty()) continue;
    canvas.SetPanel(std::move(group->clips), group->alpha);
    for (const Drawn& drawn : group->widgets) {
      try {
        drawn.widget->Draw(canvas);
      } catch (const std::exception& problem) {
        Log::Error(fmt::format("{} cannot be drawn: {}", drawn.widget->object().path(), problem.what()));
      }
    }
  }
}
