#pragma once

#include <memory>
#include <string>
#include <string_view>
#include <vector>

#include "battle/model/FighterBase.h"

class BattleRecordPlayer;

// One action of a battle record. An heir overrides Work: it changes the model, shows that on the views where
// there are any, and completes `nFinishCount` times. Only then does the next action begin.
//
//   void ActionTidy::Work() {
//     nFinishCount = 2;
//     battleGround().Attacker->TidyCard(Done());
//     battleGround().Defender->TidyCard(Done());
//   }
//
// An action lives until the frame in which it has finished is over; its callbacks and tasks end with it.
class BattleAction : public Tracked {
 public:
  // Below 1000: the hit of the spell with that number.
  enum OpCode : int {
    OP_SpellHitMaxDepre = 1000,
    Op_CardLibrary2Hand,
    Op_CardHand2Battle,
    Op_CardBattle2Graveyard,
    Op_CardGraveyard2Library,
    Op_CardGraveyard2Hand,
    Op_CardGraveyard2Battle,
    Op_CardBattlefield2Library,
    Op_CardGraveyard2Exile,
    Op_CardLibrary2Battle,
    Op_CardHand2Library,
    Op_CardBattle2Hand,
    Op_CardOppoGraveyard2Battle,
    Op_CardScratch2Battle,
    OP_CardMove = 1015,
    OP_CardATVary = 1020,
    OP_CardReduceWait,
    OP_HeroHPVary,
    OP_TargetChangeWait,
    OP_ChangeRace,
    OP_Attack = 1030,
    OP_CardHPVary = 1040,
    OP_RuneDisable = 1050,
    OP_TidyCard = 1060,
    Op_Trap = 1101,
    OP_ThunderStorm,
    Op_FrostNova,
    Op_Toxic,
    Op_Fear,
    Op_Rend,
    OP_Burning,
    Op_Confuse,
    Op_Weaken,
    Op_Doom,
    Op_Silence,
    OP_Stun,
    OP_Blind,
    OP_MagicAmp,
    OP_AimAt,
    OP_Spring,
    OP_SpellCast = 2000,
    OP_SpellHit,
    OP_BuffPlant = 5001,
    OP_BuffRemove,
    OP_BuffStackChange,
    OP_BuffCountdownChange,
  };
  static std::string OpName(int opcode);       // its number when it has none
  static constexpr int kNormalAttack = 10000;  // as a "spell_effect"

  // The heirs, each named "Action" and one of these.
  enum class Type {
    Null,
    SpellHit,
    SpellCast,
    CardMove,
    CardATVary,
    CardChangeWait,
    HeroHPVary,
    ChangeCardRace,
    CardHPVary,
    RuneDisable,
    Tidy,
    CardGainBuff,
    BuffPlant,
    BuffRemove,
    BuffStackChange,
  };
  static Type GenActionType(std::string_view opp);
  static std::unique_ptr<BattleAction> Make(Type type);  // defined with the heirs

  static inline int Counter = 0;  // how many this battle has played

  void Init(Json data, BattleRecordPlayer& player, int index);
  void Play();
  void OnFinish();  // one completion
  bool Finished() const { return finished_; }
  std::string ToString() const;  // its line in the log

  int OP() const { return opcode_; }  // 0 for what is no number
  std::string UUID() const { return m_pobjActionData["UUID"].text("null"); }
  std::string Value() const { return m_pobjActionData["Value"].text(); }
  int ValueInt() const { return battle::FigureOf(m_pobjActionData["Value"]); }
  std::string targetToString() const;  // "[atk_1,def]"
  Json Extra() const { return m_pobjActionData["Extra"]; }
  Json GetExtra(std::string_view key) const { return Extra()[key]; }
  bool GetExtraBool(std::string_view key) const;  // these two take no texts
  int GetExtraInt(std::string_view key) const;
  std::string GetExtraString(std::string_view key) const { return GetExtra(key).text(); }
  bool ResetOff() const { return GetExtraBool("reset_off"); }

  std::vector<std::string> Target;  // battle ids, however they were nested
  int Index = 0;                    // in its round

 protected:
  virtual void Work() = 0;  // when it throws, that is logged and the action is over

  // One completion, to be handed to a view. It counts exactly once: when it is first called, or in the frame
  // after it was dropped, as by an effect that is destroyed before its end.
  Callback<> Done();
  // One completion when this step is over, also when it has failed or was cancelled.
  Task<> FinishAfter(Task<> step);

  BattleGroundBase& battleGround() const;
  FighterBase& caster() const;  // whose round it is
  FighterBase::CardData* FindCard(std::string_view uuid) const;
  FighterBase::RuneData* FindRune(std::string_view uuid) const;
  void TryAddCard();  // when "Target" is the record of a card

  Json m_pobjActionData;
  Ref<BattleRecordPlayer> recordPlayer;
  int nFinishCount = 1;

 private:
  Task<> FinishNextFrame();
  std::string SpellLine() const;
  std::string PlainLine() const;
  int opcode_ = 0;
  bool finished_ = false;
};
