#pragma once

#include <string>
#include <string_view>

#include "ui/kit/effects/Effect.h"

namespace battle {

// Makes the effect of that name in `parent`. The callback gets null when there is none, or when the parent
// has gone before a content package could bring it.
//
// Records name hundreds of spells, "fx_skill_" and a number, and few have an effect of their own. For the
// others the last digit chooses one of "Effects/Spells/", and the rest of the number varies it. Lasting
// effects, "fx_buff_", share the sixteen that there are.
void CreateEffect(const std::string& name, Object& parent, Effect::OnEffectCreate created);

// For CreateEffect: `over` is called when the effect reports its end, or at once when there is none.
Effect::OnEffectCreate AtItsEnd(Callback<> over);

void PlaySound(Component& source, std::string_view name);  // by its name below "Sound/"

}  // namespace battle
