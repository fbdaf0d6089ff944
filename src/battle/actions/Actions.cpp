/*
 * Makes the action object for each type and runs those actions that do the same to several
 * targets. ActionOnTargets::Work sets how many completions are due, then HandleAll gives each
 * target its own and moves on when the handling of the one before is over.
 */
#include "battle/actions/Actions.h"

#include "battle/flow/BattleGroundBase.h"

std::unique_ptr<BattleAction> BattleAction::Make(Type type) {
  switch (type) {
    case Type::SpellHit:
      return std::make_unique<ActionSpellHit>();
    case Type::SpellCast:
      return std::make_unique<ActionSpellCast>();
    case Type::CardMove:
      return std::make_unique<ActionCardMove>();
    case Type::CardATVary:
      return std::make_unique<ActionCardATVary>();
    case Type::CardChangeWait:
      return std::make_unique<ActionCardChangeWait>();
    case Type::HeroHPVary:
      return std::make_unique<ActionHeroHPVary>();
    case Type::ChangeCardRace:
      return std::make_unique<ActionChangeCardRace>();
    case Type::CardHPVary:
      return std::make_unique<ActionCardHPVary>();
    case Type::RuneDisable:
      return std::make_unique<ActionRuneDisable>();
    case Type::Tidy:
      return std::make_unique<ActionTidy>();
    case Type::CardGainBuff:
      return std::make_unique<ActionCardGainBuff>();
    case Type::BuffPlant:
      return std::make_unique<ActionBuffPlant>();
    case Type::BuffRemove:
      return std::make_unique<ActionBuffRemove>();
    case Type::BuffStackChange:
      return std::make_unique<ActionBuffStackChange>();
    case Type::Null:
      break;
  }
  // Null and values without a case end here, so the caller gets an action that finishes at once
  // and not a null pointer.
  return std::make_unique<ActionNull>();
}

void ActionOnTargets::Work() {
  // Without targets no completion would ever come, so the action finishes now.
  if (Target.empty()) return OnFinish();
  nFinishCount = static_cast<int>(Target.size());
  // All completions are made before the first target is handled: when one target fails, those of the others
  // are dropped, which completes them.
  std::vector<Callback<>> completions(Target.size());
  for (Callback<>& done : completions) done = Done();
  HandleAll(std::move(completions));
}

// Takes the completions by value, since the coroutine outlives the call in Work. There must be one
// for each entry of Target, as one index serves both.
Task<> ActionOnTargets::HandleAll(std::vector<Callback<>> completions) {
  for (std::size_t i = 0; i < completions.size(); ++i) co_await Handle(Target[i], std::move(completions[i]));
}

OutcomeWait<void> ActionOnTargets::FocusOn(const FighterBase::CardData& card) {
  // The card must belong to a fighter, since currFighter is followed unchecked.
  return battleGround().MoveBattleAreaToFocusOn(card.currFighter->GetBattleCardIndex(&card));
}

void ActionOnTargets::TakeExtra(std::string_view key, int& figure) const {
  // The present figure is its own fallback, so it stays when "Extra" lacks the key.
  figure = battle::FigureOf(GetExtra(key), figure);
}
