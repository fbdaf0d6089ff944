#pragma once

#include "platform/motion/Sequence.h"
#include "platform/scene/Layout.h"
#include "platform/widgets/Label.h"
#include "platform/widgets/Sprite.h"

// A banner that names a spell at its caster.
class BattleGroundCastEffect : public Component {
 public:
  virtual void Play() = 0;
  virtual void SetSide(bool isActive) {}  // whether it is the round of the caster's side
  virtual void SetSpellName(std::string name) { labelSpellName->text = std::move(name); }
  void SetSpellNameColor(Color color) { labelSpellName->color = color; }

  Callback<> onPlayFinished;
  FIELD(Sprite, spriteBackground);
  FIELD(Label, labelSpellName);

 protected:
  Object& transRoot() const;
  void finish() { onPlayFinished(); }
};

// At a card: the name pops out of it.
class BattleGroundCastEffectCard : public BattleGroundCastEffect {
 public:
  void Play() override;
  void SetSide(bool isActive) override;
  void SetSpellName(std::string name) override;  // the banner becomes as wide as it
  CALLS(BattleGroundCastEffectCard)
  FIELD(Sprite, spriteBackgroundRight);
};

// At a hero: it slides in from the left.
class BattleGroundCastEffectHero : public BattleGroundCastEffect {
 public:
  void Play() override;
  CALLS(BattleGroundCastEffectHero)
  SETTING(bool, up, false);  // it belongs to the upper side, and leaves downward
};

// A spot where banners appear, the newest in front.
class BattleGroundCastEffectManager : public Component {
 public:
  BattleGroundCastEffect& createEffect();  // it goes away when it has played
  void updateEffects();

  void Started() override;
  CALLS(BattleGroundCastEffectManager)
  FIELD(Template, m_template);

 private:
  std::vector<Ref<BattleGroundCastEffect>> effects;
};
