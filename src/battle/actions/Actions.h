#pragma once

#include "battle/record/BattleAction.h"

// What a record can tell. Each action changes the model and shows that on the views, where there are any.
// What it cannot find is logged, and it completes all the same.

class ActionNull : public BattleAction {
  void Work() override { OnFinish(); }
};

// CardActions.cpp

class ActionCardMove : public BattleAction {
 public:
  enum AreaCode { AreaLibrary = 1, AreaHand, AreaBattlefield, AreaGraveyard, AreaExile, AreaScratch = 9 };
  static FighterBase::Area AreaCodeToStatus(int code);

 private:
  void Work() override;
  Task<> Move(Ref<FighterBase::CardData> card, FighterBase::Area area);
};

// An action that does the same to each of its targets, and completes once for each.
class ActionOnTargets : public BattleAction {
 protected:
  void Work() override;
  // The next target's turn comes when this is over, which may be long before `done` is called.
  virtual Task<> Handle(std::string target, Callback<> done) = 0;
  OutcomeWait<void> FocusOn(const FighterBase::CardData& card);
  void TakeExtra(std::string_view key, int& figure) const;  // when "Extra" has it

 private:
  Task<> HandleAll(std::vector<Callback<>> completions);
};

class ActionCardATVary : public ActionOnTargets {
  Task<> Handle(std::string target, Callback<> done) override;
  int handled_ = 0;
};
class ActionCardHPVary : public ActionOnTargets {
  Task<> Handle(std::string target, Callback<> done) override;
};
class ActionHeroHPVary : public ActionOnTargets {
  Task<> Handle(std::string target, Callback<> done) override;
};
class ActionCardChangeWait : public BattleAction {
  void Work() override;
};
class ActionChangeCardRace : public BattleAction {
  void Work() override;
};
class ActionRuneDisable : public BattleAction {
  void Work() override;
};
class ActionTidy : public BattleAction {
  void Work() override;
};

// BuffActions.cpp

class ActionCardGainBuff : public ActionOnTargets {  // a lasting effect comes or goes
  void Work() override;
  Task<> Handle(std::string target, Callback<> done) override;
};

// Changes the buffs of one card; both sides then count the kind of buff that has changed.
class ActionOnBuff : public BattleAction {
 protected:
  using Changed = std::optional<FighterBase::BuffData>;
  virtual Changed Change(FighterBase::CardData& card) = 0;
  bool HasValidId() const;
  Changed Reported(Changed buff) const;  // logs that there is none

 private:
  void Work() override;
};
class ActionBuffPlant : public ActionOnBuff {
  Changed Change(FighterBase::CardData& card) override;
};
class ActionBuffRemove : public ActionOnBuff {
  Changed Change(FighterBase::CardData& card) override;
};
class ActionBuffStackChange : public ActionOnBuff {
  Changed Change(FighterBase::CardData& card) override;
};

// SpellActions.cpp. These only show; what a spell changes comes in other actions.

class ActionSpellCast : public BattleAction {
  void Work() override;
  Task<> Cast();
  Task<> beginCast();
  void finishCast();
  Task<> playCastNamingEffectOnFighter(Ref<FighterBase> side, bool dismiss);
  Task<> playCastNamingEffectOnCard(Ref<FighterBase::CardData> card, bool dismiss);
  Task<> playCastEffectOnFighter(Ref<FighterBase> side);
  Task<> playCastEffectOnCard(Ref<FighterBase::CardData> card);
  Task<> ShowBanner(Object* spot, std::string skillId, bool isActive, bool dismiss);
  std::string SkillOf(const FighterBase::CardData& card) const;
};

class ActionSpellHit : public ActionOnTargets {
  void Work() override;
  Task<> Handle(std::string target, Callback<> done) override;
  void Aim(Effect& effect);  // from the caster
  std::string effectName_;
  Ref<FighterBase::CardData> attacker_;  // of a normal attack, until it has lunged
};
