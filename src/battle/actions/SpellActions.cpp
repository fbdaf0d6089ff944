/*
 * Shows spells and attacks, with one action for the cast at its source and one for the hits on its
 * targets. A cast resolves its id to a rune, a hero or a card and shows the skill's name there,
 * then the rune's activation or a gathering effect; with "finish" set it only ends the card's
 * attack. A hit chooses one effect name for all targets and lands it on a hero, a grave or a
 * card's view. Both wait for the effects they start, except for a dismissed cast.
 */
#include "battle/actions/Actions.h"
#include "battle/flow/BattleGroundBase.h"
#include "battle/stage/FightCard.h"
#include "battle/stage/FightRune.h"
#include "battle/stage/effects/BattleEffects.h"
#include "battle/stage/effects/BattleGroundCastEffect.h"
#include "battle/stage/effects/SpellEffect.h"
#include "core/DebugLog.h"
#include "data/static/SkillDataBase.h"

namespace {

using Area = FighterBase::Area;
using Card = Ref<FighterBase::CardData>;

constexpr double kBannerLead = 0.15;  // seconds that a banner has to itself
constexpr std::string_view kNormalAttackSkill = "99906";

const SkillData* FindSkill(std::string_view id) {
  return id == "0" ? nullptr : SkillDataBase::Instance().GetSkillData(id);
}

// Null for what is no hero.
FighterBase* HeroOf(BattleGroundBase& battle, std::string_view id) {
  return id == "atk" ? battle.Attacker.get() : id == "def" ? battle.Defender.get() : nullptr;
}

// Where a card stands for what it casts: its view, or the place on its side that stands for it.
Object* SpotOf(const FighterBase::CardData& card) {
  if (card.status() == Area::Instock) return card.currFighter->object().Child("Head");
  if (card.status() == Area::Cemetery) return card.currFighter->object().Child("Cemetery");
  return card.FightCard ? &card.FightCard->object() : nullptr;
}

bool MovesTheArea(int spellEffect) {
  return spellEffect != 24 && spellEffect != 25;
}

// A spell's effect at its caster, where it only gathers. The same effect lands on the targets.
Effect::OnEffectCreate Gathered(Callback<> over) {
  return {Forever, [over](Effect* effect) {
            if (auto* spell = dynamic_cast<SpellEffect*>(effect)) spell->Gather();
            // A null effect gets here as well, since dynamic_cast leaves null as null, and
            // AtItsEnd is told of it.
            battle::AtItsEnd(over)(effect);
          }};
}

}  // namespace

// Casts

void ActionSpellCast::Work() {
  if (GetExtraBool("no_cast_fx")) return OnFinish();
  FinishAfter(Cast());
}

Task<> ActionSpellCast::Cast() {
  if (GetExtraBool("finish")) {
    finishCast();
  } else {
    co_await beginCast();
  }
  // Taken over after either branch, also when beginCast didn't find its caster, because that ends
  // only the inner task.
  if (const Json counters = GetExtra("cast_counters")) battleGround().SetCastCounter(counters);
}

void ActionSpellCast::finishCast() {
  if (const auto* card = FindCard(UUID()); card && card->FightCard) card->FightCard->EndAttack();
}

Task<> ActionSpellCast::beginCast() {
  const std::string id = UUID();
  const bool dismiss = GetExtraBool("dismiss");
  // Runes are known by the word in their id and sorted out first. Then come the exact ids "atk"
  // and "def", and whatever is left must be a card.
  if (id.find("rune") != id.npos) {
    const Ref<FighterBase::RuneData> rune = FindRune(id);
    if (!rune) co_return DebugLog::LogError(fmt::format("Error: Rune {} not found", id));
    co_await playCastNamingEffectOnFighter(rune->Owner, false);
    if (rune && rune->FightRune) co_await Reply([&](Callback<> over) { rune->FightRune->Active(over); });
    co_return;
  }

  Task<> effect;
  if (FighterBase* side = HeroOf(battleGround(), id)) {
    co_await playCastNamingEffectOnFighter(side, dismiss);
    effect = playCastEffectOnFighter(side);
  } else {
    const Card card = FindCard(id);
    if (!card) co_return DebugLog::LogError(fmt::format("Error: Card {} not found", id));
    const bool fighting = card->status() == Area::Fighting;
    if (MovesTheArea(GetExtraInt("spell_effect"))) {
      // A caster that isn't fighting has no place on the battlefield, so the view is asked for the
      // index it already has.
      co_await battleGround().MoveBattleAreaToFocusOn(fighting ? card->currFighter->GetBattleCardIndex(card)
                                                               : battleGround().BattleAreaFocusIndex);
    }
    if (fighting && card && card->FightCard) card->FightCard->BeginAttack();
    co_await playCastNamingEffectOnCard(card, dismiss);
    effect = playCastEffectOnCard(card);
  }
  // A task runs from the moment it is called, so the effect of a dismissed cast plays as well, but
  // nobody waits for it.
  if (!dismiss) co_await effect;
}

// A slot comes first, but its spell counts only when the skill data knows it: if slot 2 holds "0",
// spell_id is used, even for a normal attack. Only without a slot does a normal attack get its
// fixed skill.
std::string ActionSpellCast::SkillOf(const FighterBase::CardData& card) const {
  if (const int slot = GetExtraInt("spell_slot")) {
    if (std::string own = card.GetSpellInSlot(slot); FindSkill(own)) return own;
  } else if (GetExtraInt("spell_effect") == kNormalAttack) {
    return std::string(kNormalAttackSkill);
  }
  return GetExtraString("spell_id");
}

Task<> ActionSpellCast::playCastNamingEffectOnFighter(Ref<FighterBase> side, bool dismiss) {
  return ShowBanner(side->object().Child("CastEffectsHero"), GetExtraString("spell_id"), side->isMyRound(),
                    dismiss);
}

Task<> ActionSpellCast::playCastNamingEffectOnCard(Card card, bool dismiss) {
  // The card is tested again because beginCast may have waited for the view before this.
  if (card) co_await ShowBanner(SpotOf(*card), SkillOf(*card), card->currFighter->isMyRound(), dismiss);
}

Task<> ActionSpellCast::ShowBanner(Object* spot, std::string skillId, bool isActive, bool dismiss) {
  const int kind = GetExtraInt("spell_effect");
  auto* banners = spot ? spot->GetBelow<BattleGroundCastEffectManager>() : nullptr;
  if (kind < 0 || !banners) co_return;
  const SkillData* skill = FindSkill(skillId);
  BattleGroundCastEffect& banner = banners->createEffect();
  banner.SetSpellName(skill ? skill->Name() : fmt::format("未知技能({})", kind));
  if (dismiss) banner.SetSpellNameColor({0.75f, 0.75f, 0.75f, 1});
  banner.SetSide(isActive);
  banner.Play();
  co_await Seconds(kBannerLead);
}

Task<> ActionSpellCast::playCastEffectOnFighter(Ref<FighterBase> side) {
  const int vfx = GetExtraInt("vfx");
  if (vfx == 0) co_return;
  co_await Reply(
      [&](Callback<> over) { side->CreateHeroEffect(fmt::format("fx_skill_{}", vfx), Gathered(over)); });
}

Task<> ActionSpellCast::playCastEffectOnCard(Card card) {
  const int vfx = GetExtraInt("vfx");
  if (vfx == 0 || !card || !card->FightCard) co_return;
  co_await Reply([&](Callback<> over) {
    card->FightCard->CreateEffect(fmt::format("fx_skill_{}", vfx), Gathered(over));
  });
}

// Hits

void ActionSpellHit::Work() {
  if (GetExtraBool("deprecated_spell_log") || Target.empty() || OP() == 0) return OnFinish();
  if (OP() == OP_Attack || GetExtraInt("spell_effect") == kNormalAttack) {
    // Kept for Aim, which sends it forward when the first effect is created. Without an attacker
    // the action ends before any target is touched.
    attacker_ = FindCard(UUID());
    if (!attacker_) {
      DebugLog::LogError(fmt::format("Error: Card {} not found", UUID()));
      return OnFinish();
    }
    effectName_ = attacker_->Race == "3" || attacker_->Race == "4" ? "fx_attack_claw" : "fx_attack_weapon";
  } else {
    // A vfx of "57" gives "fx_skill_57"; other opcodes put their own number there.
    effectName_ = "fx_skill_" + (OP() == OP_SpellHit ? GetExtraString("vfx") : std::to_string(OP()));
  }
  ActionOnTargets::Work();
}

Task<> ActionSpellHit::Handle(std::string target, Callback<> done) {
  Ref<FightCard> shaken;
  // The outer lambda reads shaken when it is called, and the inner one keeps a copy. So landing()
  // must come after shaken is set; for heroes and graves it stays empty, and nothing is shaken.
  const auto landing = [&]() -> Effect::OnEffectCreate {
    return {this, [this, done, shaken](Effect* effect) {
              if (effect) Aim(*effect);
              if (effect && shaken) effect->m_pfunTrigger = {shaken.get(), &FightCard::UnderAttack};
              battle::AtItsEnd(done)(effect);
            }};
  };
  if (FighterBase* hero = HeroOf(battleGround(), target))
    co_return hero->CreateHeroEffect(effectName_, landing());

  const Card card = FindCard(target);
  if (!card) {
    DebugLog::LogError(fmt::format("Error: Card {} be attacked not found", target));
    co_return done();
  }
  if (card->status() == Area::Cemetery) co_return card->currFighter->CreateTombEffect(effectName_, landing());
  if (card->status() == Area::Fighting) {
    shaken = card->FightCard;
    if (MovesTheArea(GetExtraInt("spell_effect"))) co_await FocusOn(*card);
  }
  // The wait may have cost the card or its view, and then done must still be called, or this
  // target would never finish.
  card && card->FightCard ? card->FightCard->CreateEffect(effectName_, landing()) : done();
}

void ActionSpellHit::Aim(Effect& effect) {
  const Object* source = nullptr;
  if (const auto* card = FindCard(UUID())) {
    source = SpotOf(*card);
  } else if (const auto* rune = FindRune(UUID()); rune && rune->FightRune) {
    source = &rune->FightRune->object();
  } else if (const FighterBase* hero = HeroOf(battleGround(), UUID())) {
    source = hero->object().Child("Head");
  }
  if (auto* spell = dynamic_cast<SpellEffect*>(&effect); spell && source)
    spell->ComeFrom(source->ToWorld({}));

  // Emptied at its first use, so that an attacker with three targets lunges only at the one whose
  // effect is created first. The other two effects still get their source above, but find nobody
  // to send.
  const Card attacker = std::exchange(attacker_, nullptr);
  if (attacker && attacker->FightCard) attacker->FightCard->Lunge(effect.object().ToWorld({}));
}
