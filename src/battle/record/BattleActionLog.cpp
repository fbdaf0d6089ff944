// How an action reads in the log.

#include "battle/flow/BattleGroundBase.h"
#include "battle/record/BattleAction.h"
#include "battle/record/BattleRecordPlayer.h"
#include "data/static/SkillDataBase.h"
#include "platform/values/Text.h"

namespace {

constexpr int kLastStatusEffect = 1119;  // some have no name and no action yet

// An area without a name is shown as its number, so 7 reads "7".
std::string AreaName(int area) {
  static const std::map<int, std::string> kNames = {{1, "AreaLibrary"},     {2, "AreaHand"},
                                                    {3, "AreaBattlefield"}, {4, "AreaGraveyard"},
                                                    {5, "AreaExile"},       {9, "AreaScratch"}};
  const auto found = kNames.find(area);
  return found == kNames.end() ? std::to_string(area) : found->second;
}

}  // namespace

std::string BattleAction::OpName(int opcode) {
// The log name is the enumerator's own spelling, made by the preprocessor. A new opcode has to be
// listed here as well, or the log shows its bare number.
#define NAMED(op) {op, #op}
  static const std::map<int, std::string_view> kNames = {
      // clang-format off
      NAMED(OP_SpellHitMaxDepre), NAMED(Op_CardLibrary2Hand), NAMED(Op_CardHand2Battle),
      NAMED(Op_CardBattle2Graveyard), NAMED(Op_CardGraveyard2Library), NAMED(Op_CardGraveyard2Hand),
      NAMED(Op_CardGraveyard2Battle), NAMED(Op_CardBattlefield2Library), NAMED(Op_CardGraveyard2Exile),
      NAMED(Op_CardLibrary2Battle), NAMED(Op_CardHand2Library), NAMED(Op_CardBattle2Hand),
      NAMED(Op_CardOppoGraveyard2Battle), NAMED(Op_CardScratch2Battle), NAMED(OP_CardMove),
      NAMED(OP_CardATVary), NAMED(OP_CardReduceWait), NAMED(OP_HeroHPVary), NAMED(OP_TargetChangeWait),
      NAMED(OP_ChangeRace), NAMED(OP_Attack), NAMED(OP_CardHPVary), NAMED(OP_RuneDisable), NAMED(OP_TidyCard),
      NAMED(Op_Trap), NAMED(OP_ThunderStorm), NAMED(Op_FrostNova), NAMED(Op_Toxic), NAMED(Op_Fear),
      NAMED(Op_Rend), NAMED(OP_Burning), NAMED(Op_Confuse), NAMED(Op_Weaken), NAMED(Op_Doom),
      NAMED(Op_Silence), NAMED(OP_Stun), NAMED(OP_Blind), NAMED(OP_MagicAmp), NAMED(OP_AimAt),
      NAMED(OP_Spring), NAMED(OP_SpellCast), NAMED(OP_SpellHit), NAMED(OP_BuffPlant), NAMED(OP_BuffRemove),
      NAMED(OP_BuffStackChange), NAMED(OP_BuffCountdownChange),
      // clang-format on
  };
#undef NAMED
  const auto found = kNames.find(opcode);
  return found == kNames.end() ? std::to_string(opcode) : std::string(found->second);
}

std::string BattleAction::targetToString() const {
  return "[" + Text::Join(Target, ",") + "]";
}

// Needs recordPlayer, so Init must have run. Round 3, index 0 and a Counter of 12 begin the line
// with "[3(0)](12)"; Play has already counted this action by then.
std::string BattleAction::ToString() const {
  return fmt::format("[{}({})]({}) {}", recordPlayer->currRound, Index, Counter,
                     GetExtra("spell_id") ? SpellLine() : PlainLine());
}

std::string BattleAction::SpellLine() const {
  const int id = GetExtraInt("spell_id"), effect = GetExtraInt("spell_effect");
  // An id of 0 skips the lookup; GetExtraInt also gives 0 for an id that is no integer.
  const SkillData* skill = id ? SkillDataBase::Instance().GetSkillData(std::to_string(id)) : nullptr;
  // The wording for a normal attack needs both an unknown skill and the effect 10000. With id 0
  // and effect 500 the line reads "技能:未知[0(500)]", and a skill that is found is named whatever its
  // effect.
  std::string line =
      !skill && effect == kNormalAttack
          ? UUID() + " 普通攻击"
          : fmt::format("{} 技能:{}[{}({})]", UUID(), skill ? skill->Name() : "未知", id, effect);

  // The order matters: a deprecated entry ends here without targets or effect, and below it every
  // opcode but OP_SpellCast reads as a hit. What follows is for the start or the end of a cast.
  if (GetExtraBool("deprecated_spell_log")) return line + " --废弃的技能战报";
  if (OP() != OP_SpellCast) return fmt::format("{} 命中:{} 特效:{}", line, targetToString(), OpName(OP()));
  line += fmt::format(" 发动{} 特效:{}", GetExtraBool("finish") ? "完成" : "开始", GetExtraString("vfx"));
  // The used casts come from the record, the limits from the model. Play logs before Work, so
  // these limits are as they stood before this action.
  if (const Json casts = GetExtra("cast_counters")) {
    const BattleGroundBase& window = battleGround();
    line += fmt::format(" atk:[{}/{}] def:[{}/{}] share:[{}/{}]", casts["atk"].integer(),
                        window.Attacker->MaxSpecCasts, casts["def"].integer(), window.Defender->MaxSpecCasts,
                        casts["share"].integer(), window.MaxShareCasts);
  }
  return line;
}

std::string BattleAction::PlainLine() const {
  // Tested ahead of the switch because it covers a whole range. It reaches past OP_Spring, so 1117
  // to 1119 still read as buffs, with a number for a name. A value of 1 means gained, any other
  // removed.
  if (OP() >= Op_Trap && OP() <= kLastStatusEffect)
    return fmt::format("{} {}Buff {}", UUID(), ValueInt() == 1 ? "获得" : "移除", OpName(OP()));
  switch (OP()) {
    case OP_CardMove:
      return fmt::format("{} 移动至目标区域 {}", UUID(), AreaName(ValueInt()));
    case OP_CardReduceWait:
      return "双方手牌CD减少 " + Value();
    case OP_TargetChangeWait:
      // The word follows the sign, while Value is printed as it came: 2 reads "CD增加 2" and -2
      // reads "CD减少 -2". A value of 0 counts as a decrease.
      return fmt::format("{} CD{} {}", targetToString(), ValueInt() > 0 ? "增加" : "减少", Value());
    case OP_TidyCard:
      return "双方整理卡牌";
    // Also takes opcode 0, which Init stores for an unreadable number, so such an entry still
    // shows its targets, value and extra data.
    default:
      return fmt::format("{} 操作:{} 目标:{} 数值:{} Extra:{}", UUID(), OpName(OP()), targetToString(),
                         Value(), Extra() ? Extra().dump() : "");
  }
}
