#pragma once

#include <string_view>

#include "platform/EffectLife.h"

// Effects by their name below "Effects/".
class Effect {
 public:
  using OnEffectCreate = Callback<EffectLife*>;
  // Makes one and hands it over to be put in its place, where it begins to play; null when there is none of
  // that name.
  static void Create(std::string_view name, OnEffectCreate created);
};
