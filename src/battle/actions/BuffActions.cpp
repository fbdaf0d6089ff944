/*
 * Plays the buff steps of a battle record. One action only switches a buff's visual effect on
 * fighting cards, while the ActionOnBuff family changes the card's data: its shared Work finds the
 * card, lets the subclass's Change alter it, and passes the effect of the buff that comes back to
 * both sides for their season statistics. An empty result means that there is no buff to count,
 * and skips that step.
 */
#include "battle/actions/Actions.h"
#include "battle/flow/BattleGroundBase.h"
#include "battle/stage/FightCard.h"
#include "core/DebugLog.h"
#include "core/GameClient.h"

void ActionCardGainBuff::Work() {
  if (Target.empty()) Target = {UUID()};
  ActionOnTargets::Work();
}

Task<> ActionCardGainBuff::Handle(std::string target, Callback<> done) {
  const auto* card = FindCard(target);
  if (!card) {
    DebugLog::LogError("Error: Add debuff to card not found");
    co_return done();
  }
  if (card->status() != FighterBase::Area::Fighting) {
    DebugLog::LogWarning(
        fmt::format("Error: Add debuff to card not in fighting but in{}", NameOf(card->status())));
    co_return done();
  }
  if (!card->FightCard) co_return done();
  const bool gains = ValueInt() == 1;
  // The opcode picks the effect, and the value says whether it comes or goes: 1 creates it, while
  // 0 or 2 would remove it.
  gains ? card->FightCard->CreateBuffVFX(OP()) : card->FightCard->RemoveBuffVFX(OP());
  GameClient::NextTick(std::move(done), gains ? 0.02 : 0.01);
}

void ActionOnBuff::Work() {
  auto* card = FindCard(UUID());
  if (!card) DebugLog::LogError(fmt::format("Error: Card {} not found", UUID()));
  if (const Changed buff = card ? Change(*card) : std::nullopt) {
    battleGround().Attacker->CalcSeasonBuffStat(buff->effect);
    battleGround().Defender->CalcSeasonBuffStat(buff->effect);
  }
  // Reached without a card or a buff, too, so that a failed step still ends.
  OnFinish();
}

bool ActionOnBuff::HasValidId() const {
  if (ValueInt() < 1) DebugLog::LogError(fmt::format("Error: Buff ID {} not valid", ValueInt()));
  return ValueInt() >= 1;
}

// Hands the result on untouched. An empty one is logged here and still reaches Work as nothing to
// count.
ActionOnBuff::Changed ActionOnBuff::Reported(Changed buff) const {
  if (!buff) {
    DebugLog::LogError(fmt::format("BuffID 不存在: {} 操作:{} 目标:{} 数值:{} Extra:{}", UUID(), OpName(OP()),
                                   targetToString(), Value(), Extra() ? Extra().dump() : ""));
  }
  return buff;
}

ActionOnBuff::Changed ActionBuffPlant::Change(FighterBase::CardData& card) {
  if (!Extra().isObject()) {
    DebugLog::LogError("执行战报 卡牌添加Buff 失败: extra 字段为空无法解析 Buff 实体数据");
    return {};
  }
  const FighterBase::BuffData buff{.buffId = ValueInt(),
                                   .effect = GetExtraInt("effect"),
                                   .stack = GetExtraInt("stack"),
                                   .vfx = GetExtraInt("vfx"),
                                   .primary = GetExtraBool("primary"),
                                   .duration = GetExtraInt("duration"),
                                   .coutdown = GetExtraInt("coutdown")};
  card.AddBuff(buff);
  return buff;
}

ActionOnBuff::Changed ActionBuffRemove::Change(FighterBase::CardData& card) {
  return HasValidId() ? Reported(card.RemoveBuff(ValueInt())) : std::nullopt;
}

ActionOnBuff::Changed ActionBuffStackChange::Change(FighterBase::CardData& card) {
  if (!HasValidId()) return {};
  const int change = GetExtraInt("change");
  // RemoveBuff and ChangeBuffStack may come back empty, which Reported logs; a change of 0 never
  // gets as far as the card.
  if (change != 0) return Reported(card.ChangeBuffStack(ValueInt(), change));
  DebugLog::LogError(fmt::format("Error: Buff ID {} stack change 0", ValueInt()));
  return {};
}
