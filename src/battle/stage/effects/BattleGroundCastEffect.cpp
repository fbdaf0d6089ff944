/*
 * Animates the banners that name a spell and manages those on show at one spot. The manager
 * creates a banner from its template, and the caller then sets it up and calls Play(). The end of
 * the animation calls onPlayFinished, by which the manager removes the banner and closes the gap
 * in depth.
 */
#include "battle/stage/effects/BattleGroundCastEffect.h"

Object& BattleGroundCastEffect::transRoot() const {
  Object* root = object().Child("trans-root");
  if (!root) throw LayoutError(object().path() + " has no trans-root");
  return *root;
}

void BattleGroundCastEffectCard::SetSide(bool isActive) {
  for (Sprite* half : {spriteBackground.get(), spriteBackgroundRight.get()}) {
    half->sprite = isActive ? "bg_gongji" : "bg_fangyu";
  }
}

void BattleGroundCastEffectCard::SetSpellName(std::string name) {
  BattleGroundCastEffect::SetSpellName(std::move(name));
  const Vec2 least = spriteBackground->size();
  // Each half gets about half the text's width, in steps of 10, plus 16: a text 200 wide gives
  // 116. The present width is the minimum, so a shorter name later does not shrink the banner.
  const Vec2 size{std::max(least.x, std::round(labelSpellName->textSize().x / 20) * 10 + 16), least.y};
  spriteBackground->SetSize(size);
  spriteBackgroundRight->SetSize(size);
}

void BattleGroundCastEffectCard::Play() {
  // The animation ends with this scale at 0, so it has to be restored before a new start.
  transRoot().SetScale(1);
  labelSpellName->object().SetScale(12);
  labelSpellName->SetAlpha(0);
  Sequence show(this);
  for (Sprite* half : {spriteBackground.get(), spriteBackgroundRight.get()}) {
    half->SetAlpha(0);
    show.At(0, Tween::Alpha(half, 1, 1).ease(Ease::OutCubic));
    show.At(1.1, Tween::Alpha(half, 0, 0.2));
  }
  show.At(0.2, Tween::Alpha(labelSpellName, 1, 0.2));
  show.At(0.2, Tween::Scale(labelSpellName, 24, 0.2).ease(Ease::OutQuad));
  // The punch fills the time from 0.4 to 1.05, after the label has grown and before the banner
  // shrinks at 1.1, so the scalings do not overlap.
  show.At(0.4, Tween::Punch(labelSpellName, {2, 2, 2}, 0.65, 3, 1));
  show.At(1.1, Tween::Scale(transRoot(), 0, 0.3));
  show.At(1.1, Tween::Alpha(labelSpellName, 0, 0.2));
  show.Append([this] { finish(); });
}

void BattleGroundCastEffectHero::Play() {
  transRoot().SetPosition({-250, 0, 0});
  Sequence show(this);
  show.At(0, Tween::Position(transRoot(), {}, 0.35).ease(Ease::OutQuad));
  // The banner rests from 0.35 to 1.25 seconds, then drifts 40 units while it fades, and is
  // finished at 2.
  show.At(1.25, Tween::Position(transRoot(), {0, up ? -40.f : 40.f}, 0.75));
  for (Widget* part : std::initializer_list<Widget*>{spriteBackground, labelSpellName}) {
    part->SetAlpha(1);
    show.At(1.25, Tween::Alpha(part, 0, 0.75));
  }
  show.Append([this] { finish(); });
}

void BattleGroundCastEffectManager::Started() {
  object().SetPosition(object().position() + Vec3(0, 0, -2000));
}

BattleGroundCastEffect& BattleGroundCastEffectManager::createEffect() {
  Object& made = m_template->Create(&object());
  const Ref<BattleGroundCastEffect> banner = made.Get<BattleGroundCastEffect>();
  banner->onPlayFinished = {this, [this, banner] {
                              // Taken off the list before it is destroyed, so updateEffects()
                              // meets only banners that remain.
                              std::erase(effects, banner);
                              banner->object().Destroy();
                              updateEffects();
                            }};
  effects.push_back(banner);
  updateEffects();
  return *banner;
}

void BattleGroundCastEffectManager::updateEffects() {
  for (float z = 0; BattleGroundCastEffect * banner : effects) {
    banner->object().SetPosition({0, 0, z});
    // Lower depth is nearer: three banners stand at 0, -5 and -10, the newest last.
    z -= 5;
  }
}
