/*
 * Plays a pet's clips and spawns the effects tied to them. PlayAni() records the clip's name and
 * start time, Frame() compares them with each entry of Plays, and Track_Complete() clears the name
 * at the end, so an effect whose delay outlasts its clip is not made.
 */
#include "battle/stage/effects/CombatPetHelper.h"

#include "platform/system/Time.h"

constexpr double kLongestLife = 10;  // seconds

void BoneFollower::LateFrame() {
  if (bone) object().SetPosition(object().parent() ? bone->PointIn(*object().parent()) : bone->ToWorld({}));
}

void CombatPetHelper::PlayAni(const std::string& name) {
  auto& clips = object().Need<Clips>();
  clips.finished.also = {this, &CombatPetHelper::Track_Complete};
  clips.Play(name);
  curAniName = name;
  // Lets every effect fire again, once per start of an animation.
  for (CombatEffectPlayHelper* play : Plays) play->played = false;
  aniStartTime = Time::Now();
  Time::SetScale(TimeScale);
}

void CombatPetHelper::Frame() {
  std::erase_if(goList, [](const GO_TIME_PAIR& spawned) {
    // Limits effects that do not remove themselves.
    if (spawned.go && Time::Now() - spawned.time > kLongestLife) spawned.go->Destroy();
    return !spawned.go;
  });
  for (CombatEffectPlayHelper* play : Plays) {
    if (play->played || curAniName != *play->Action || Time::Now() - aniStartTime <= play->Delay) continue;
    play->played = true;
    Spawn(*play);
  }
}

void CombatPetHelper::Spawn(const CombatEffectPlayHelper& play) {
  Object& made = play.m_template->Create(object().parent());
  made.SetPosition(object().position());
  goList.push_back({&made, Time::Now()});
  // Following needs both a BoneFollower on the template and a named bone; otherwise the effect
  // stays where the pet stood.
  if (auto* follower = made.Get<BoneFollower>(); follower && !play.bone->empty()) {
    follower->bone = object().Descendant(*play.bone);
  }
}
