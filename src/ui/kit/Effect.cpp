#include "ui/kit/Effect.h"

#include "core/ResourceSystem.h"

void Effect::Create(std::string_view name, OnEffectCreate created) {
  auto make = [created](std::shared_ptr<const Layout> layout) {
    created(layout ? &layout->Create(nullptr).Need<EffectLife>() : nullptr);
  };
  ResourceSystem::LoadAsync<Layout>("Effects/" + std::string(name), {Forever, make});
}
