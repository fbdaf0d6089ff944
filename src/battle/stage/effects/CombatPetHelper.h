#pragma once

#include "platform/motion/Clips.h"
#include "platform/scene/Layout.h"

// An effect that belongs to an animation of a pet. It stands beside its template:
//
//   <object field="Plays" class="CombatEffectPlayHelper" Action="attack" Delay="0.5" bone="mouth">
//     <template field="m_template" use="Effects/fx_breath" class="BoneFollower"/>
//   </object>
class CombatEffectPlayHelper : public Component {
 public:
  CALLS(CombatEffectPlayHelper)
  FIELD(Template, m_template);
  SETTING(std::string, Action, {});
  SETTING(double, Delay, 0);
  SETTING(std::string, bone, {});  // a part of the pet, by its name
  bool played = false;
};

// Keeps its object where a part of a pet is.
class BoneFollower : public Component {
 public:
  void LateFrame() override;
  CALLS(BoneFollower)
  Ref<Object> bone;
};

// Plays the animations of a pet, which are the clips on its object, and makes their effects in time.
class CombatPetHelper : public Component {
 public:
  void PlayAni(const std::string& name);
  void Track_Complete() { curAniName.reset(); }

  void Frame() override;
  CALLS(CombatPetHelper, PlayAni)

  FIELDS(CombatEffectPlayHelper, Plays);
  SETTING(double, TimeScale, 1);  // of the whole game, from an animation's start on

 private:
  void Spawn(const CombatEffectPlayHelper& play);
  struct GO_TIME_PAIR {
    Ref<Object> go;
    double time;
  };
  std::vector<GO_TIME_PAIR> goList;
  std::optional<std::string> curAniName;
  double aniStartTime = 0;
};
