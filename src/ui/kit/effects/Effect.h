#pragma once

#include <string_view>

#include "platform/motion/EffectLife.h"
#include "platform/widgets/Label.h"

class Template;

// A visual effect as windows chain their animations on it. It begins with a sound of its own, calls a trigger
// and a callback at times of its design, and then goes away, or hides until it is played again:
//
//   Effect::Create("fx_ui_unclock", {this, [this](Effect* effect) {
//     if (!effect) return ShowSlot();                             // there is none of that name
//     effect->object().SetParent(m_slot);
//     effect->m_pfunCallback = {this, &DeckWindow::ShowSlot};
//   }});
//
// One that is stopped calls neither.
class Effect : public Component {
 public:
  using OnEffectCreate = Callback<Effect*>;
  // By its name below "Effects/". It plays as soon as it is in its place, in front of what is there.
  static void Create(std::string_view name, OnEffectCreate created);
  // The console edition's own, below "Console/effects/", already in its place.
  static void CreateConsoleEffect(std::string_view name, Object* parent, OnEffectCreate created);
  static Effect& Create(const Template& prefab, Object* parent = nullptr);  // one that a window holds

  SETTING(double, m_fPreparation, 0.5);  // seconds until the callback; 0: at its end
  SETTING(double, m_fTriggerTime, 0);    // 0: never
  SETTING(bool, doNotDestory, false);    // hides in the end
  Callback<> m_pfunTrigger, m_pfunCallback;

  // The same for tasks, which end with the effect when it is stopped.
  auto Trigger() {
    return Reply([this](Callback<> report) { m_pfunTrigger = report; });
  }
  auto Finish() {
    return Reply([this](Callback<> report) { m_pfunCallback = report; });
  }

  void Play();  // unless it does
  void Stop();
  bool playing() const { return playing_; }

  void Started() override { Play(); }
  CALLS(Effect, Play, Stop)

 private:
  void OnFinished();
  bool playing_ = false;
};

// A number that floats away, as over a card that was hit: "fx_floatnumber_damage", "fx_floatnumber_heal",
// "fx_floatnumber_shield" and "fx_floatnumber_ATup". Whoever has made one by its name tells it by name, too:
//
//   effect->object().Call("SetNumber", -25);
class Effect_FloatNumber : public Effect {
 public:
  void SetNumber(int number);
  void SetColor(Color color);
  void SetCritical(bool critical);  // it swells

  void Started() override;
  CALLS(Effect_FloatNumber, SetNumber, SetColor, SetCritical)
  FIELD(Label, m_pobjLabel);

 private:
  bool Critical = false;
};

// Marks the effect of a card's spell.
class EffectCardSpell : public Component {
  CALLS(EffectCardSpell)
};
