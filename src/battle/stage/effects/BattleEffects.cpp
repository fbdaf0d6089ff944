/*
 * Creates effects by name and falls back to shared ones when a name has no effect of its own.
 * CreateEffect() tries the exact name first, then CreateStandIn(), and both results pass through
 * the same step that attaches the effect to its parent and reports to the caller.
 */
#include "battle/stage/effects/BattleEffects.h"

#include "battle/stage/effects/SpellEffect.h"
#include "core/AudioSystem.h"
#include "core/ResourceSystem.h"
#include "platform/values/Text.h"

namespace battle {
namespace {

constexpr std::string_view kSpells[] = {"Might",   "Fire",   "Frost", "Lightning", "Poison",
                                        "Healing", "Shadow", "Wind",  "Stone",     "Ward"};
constexpr int kFirstBuff = 1101, kBuffs = 16;

// 0 for a name of another kind.
int NumberIn(std::string_view name, std::string_view kind) {
  const auto number = name.starts_with(kind) ? Text::Whole(name.substr(kind.size())).value_or(0) : 0;
  // The range is checked before the cast to int; a number outside it counts as no number.
  return number > 0 && number <= std::numeric_limits<int>::max() ? static_cast<int>(number) : 0;
}

void CreateStandIn(const std::string& name, const Effect::OnEffectCreate& created) {
  if (const int buff = NumberIn(name, "fx_buff_")) {
    // The result lies between 1101 and 1116: fx_buff_1205 has remainder 5 and becomes
    // fx_buff_1106.
    return Effect::Create(fmt::format("fx_buff_{}", kFirstBuff + buff % kBuffs), created);
  }
  const int spell = NumberIn(name, "fx_skill_");
  if (spell == 0) return created(nullptr);
  // For fx_skill_237 the last digit, 7, chooses Wind and 23 goes to Vary(). The effect also takes
  // the name that was asked for.
  auto vary = [name, spell, created](Effect* effect) {
    if (auto* made = dynamic_cast<SpellEffect*>(effect)) {
      made->object().SetName(name);
      made->Vary(spell / 10);
    }
    created(effect);
  };
  Effect::Create(fmt::format("Spells/{}", kSpells[spell % 10]), {Forever, vary});
}

}  // namespace

void CreateEffect(const std::string& name, Object& parent, Effect::OnEffectCreate created) {
  // The parent is held by a Ref, as it may be destroyed while the effect loads.
  auto place = [created, parent = Ref<Object>(&parent)](Effect* effect) {
    if (effect && parent) effect->object().SetParent(parent);
    if (effect && !parent) effect->object().Destroy();
    created(parent ? effect : nullptr);
  };
  auto orStandIn = [name, place](Effect* own) { own ? place(own) : CreateStandIn(name, {Forever, place}); };
  Effect::Create(name, {Forever, orStandIn});
}

Effect::OnEffectCreate AtItsEnd(Callback<> over) {
  return {Forever, [over](Effect* effect) {
            if (!effect) return over();
            effect->m_pfunCallback = over;
          }};
}

void PlaySound(Component& source, std::string_view name) {
  ResourceSystem::LoadAsync<Clip>(fmt::format("Sound/{}", name), {&source, &AudioSystem::PlaySoundEffect});
}

}  // namespace battle
