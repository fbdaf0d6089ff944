#include "platform/drawing/Scene.h"

#include "platform/drawing/Canvas.h"
#include "platform/scene/Stage.h"
#include "platform/system/Log.h"
#include "platform/widgets/UIPanel.h"

namespace {

constexpr float kDeepest = 5000;  // what lies further away, or nearer, is parked there and not seen

// Depths that were computed on different ways through the tree still count as the same.
long Depth(float z) {
  return static_cast<long>(z * 100 + (z < 0 ? -0.5f : 0.5f));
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

// Asking a class what it is takes longer than all else that is done with a component here.
bool IsPanel(const Component& component) {
  static std::unordered_map<const ComponentKind*, bool> known;
  auto [kind, fresh] = known.try_emplace(&component.kind());
  if (fresh) kind->second = dynamic_cast<const UIPanel*>(&component);
  return kind->second;
}

}  // namespace

// All widgets that are shown, by their panels, from the back to the front.
class DrawOrder {
 public:
  DrawOrder() : groups_(1) {
    for (Object* root : Stage::Roots()) Visit(*root, groups_.front());
  }

  std::vector<const Group*> Sorted() {
    std::vector<const Group*> sorted;
    for (Group& group : groups_) {
      if (group.widgets.empty()) continue;
      std::ranges::sort(group.widgets, {}, &Drawn::order);
      sorted.push_back(&group);
    }
    std::ranges::sort(sorted, {}, &Group::order);
    return sorted;
  }

 private:
  void Visit(const Object& object, Group& outer) {
    if (!object.shownInTree()) return;
    Group* group = &outer;
    for (const auto& component : object.components_) {
      if (!component->active() || component->kind().widget || !IsPanel(*component)) continue;
      group = &Open(static_cast<UIPanel&>(*component), *group);
      if (group->alpha <= 0) return;
    }
    for (const auto& component : object.components_) {
      if (!component->active() || !component->kind().widget) continue;
      auto& widget = static_cast<Widget&>(*component);
      if (const float z = object.world().origin().z; std::abs(z) <= kDeepest)
        group->widgets.push_back({&widget, {-Depth(z), widget.depth, group->widgets.size()}});
    }
    for (const auto& child : object.children_) Visit(*child, *group);
  }

  Group& Open(const UIPanel& panel, const Group& outer) {
    const Transform& world = panel.object().world();
    Group& group = groups_.emplace_back();
    group.order = {panel.sortingOrder, -Depth(world.origin().z), groups_.size()};
    group.alpha = outer.alpha * std::clamp<float>(panel.alpha, 0, 1);
    group.clips = outer.clips;
    if (panel.clipping) {
      Vec2 softness{panel.softness->x * world.axis(0).length(), panel.softness->y * world.axis(1).length()};
      group.clips.push_back({ClipInWorld(panel), softness});
    }
    return group;
  }

  std::deque<Group> groups_;  // the first is for what has no panel
};

void DrawScene(Canvas& canvas) {
  DrawOrder order;
  for (const Group* group : order.Sorted()) {
    canvas.SetPanel(group->clips, group->alpha);
    for (const Drawn& drawn : group->widgets) {
      try {
        drawn.widget->Draw(canvas);
      } catch (const std::exception& problem) {
        Log::Error(fmt::format("{} cannot be drawn: {}", drawn.widget->object().path(), problem.what()));
      }
    }
  }
}
