/*
 * Moves cards between areas and changes their attack, health, wait and race, along with hero
 * health, rune counts and the tidying of both sides. The handlers for a card's attack and health
 * alter its data first, then bring it into view, then show the change, because the card or its
 * view may be gone after a wait. A target that isn't found still ends its step, so that the record
 * can go on.
 */
#include "battle/actions/Actions.h"
#include "battle/flow/BattleGroundBase.h"
#include "battle/stage/FightCard.h"
#include "battle/stage/FightRune.h"
#include "battle/stage/effects/BattleEffects.h"
#include "core/DebugLog.h"
#include "platform/values/Text.h"

namespace {

using Area = FighterBase::Area;
using Card = Ref<FighterBase::CardData>;

constexpr double kCountSeconds = 0.05;  // in which a card's figure counts to its new value

// Where the old opcodes lead, from Op_CardLibrary2Hand on.
constexpr int kOldAreas[] = {2, 3, 4, 1, 2, 3, 1, 5, 3, 1, 2, 3, 3};

}  // namespace

FighterBase::Area ActionCardMove::AreaCodeToStatus(int code) {
  switch (code) {
    case AreaHand:
      return Area::Waiting;
    case AreaBattlefield:
      return Area::Fighting;
    case AreaGraveyard:
      return Area::Cemetery;
    // Library, exile and scratch all become Instock. An unknown code would, too, so Work turns it
    // away beforehand.
    default:
      return Area::Instock;
  }
}

void ActionCardMove::Work() {
  if (OP() >= Op_CardLibrary2Hand && OP() <= Op_CardScratch2Battle) {
    // The table is indexed by the distance from the first old opcode: the fifth has index 4 and
    // leads to area 2. Value is overwritten before ValueInt is read below, so old and new records
    // share the rest of the way.
    m_pobjActionData.set("Value", kOldAreas[OP() - Op_CardLibrary2Hand]);
    DebugLog::LogWarning(
        fmt::format("【旧格式】{} 操作:{} 推定目标区域:{}", UUID(), OpName(OP()), ValueInt()));
  }
  TryAddCard();
  const Card card = FindCard(UUID());
  const int code = ValueInt();
  if (!card) {
    DebugLog::LogError(fmt::format("卡牌{} 移动失败: 卡牌未找到", UUID()));
    return OnFinish();
  }
  if (code != AreaScratch && (code < AreaLibrary || code > AreaExile)) {
    DebugLog::LogError(fmt::format("卡牌{} 移动失败: 目标区域{}未知", UUID(), code));
    return OnFinish();
  }
  FinishAfter(Move(card, AreaCodeToStatus(code)));
}

Task<> ActionCardMove::Move(Card card, Area area) {
  const Ref<FighterBase> side = GetExtraBool("change_side") ? card->currOpponent() : card->currFighter.get();
  // The view goes first to the place where the card will stand, or else to the one it leaves. That
  // one is looked up on its present side, even when the card changes sides.
  if (area == Area::Fighting) {
    co_await battleGround().MoveBattleAreaToFocusOn(side->NextBattleCardIndex());
  } else if (card->status() == Area::Fighting) {
    co_await battleGround().MoveBattleAreaToFocusOn(card->currFighter->GetBattleCardIndex(card));
  }
  co_await Reply([&](Callback<> arrived) { side->MoveCard(card, area, !ResetOff(), std::move(arrived)); });

  // The card may have gone or lost its view during the move, hence the second look.
  if (area != Area::Fighting || GetExtraInt("from") != AreaScratch || !card || !card->FightCard) co_return;
  co_await Reply(
      [&](Callback<> over) { card->FightCard->CreateEffect("fx_skill_1013", battle::AtItsEnd(over)); });
}

Task<> ActionCardATVary::Handle(std::string target, Callback<> done) {
  // Counts the targets, so that only the first can move the view.
  const bool first = handled_++ == 0;
  const Card card = FindCard(target);
  if (!card) {
    DebugLog::LogError("Error: Card AT vary card not found");
    co_return done();
  }
  const int change = ValueInt();
  card->currATK = battle::Sum(card->currATK, change);
  TakeExtra("atk", card->atk);
  TakeExtra("raw_atk", card->rawATK);
  TakeExtra("atk_power", card->atkPower);
  TakeExtra("atk_power_max", card->atkPowerMax);

  const bool fighting = card->status() == Area::Fighting;
  if (fighting && first) co_await FocusOn(*card);
  FightCard* view = card ? card->FightCard.get() : nullptr;
  if (!view) co_return done();
  // The tween carries done; the floating number runs on its own and holds nothing up.
  view->TweenATK(card->currATK, kCountSeconds, std::move(done));
  if (!fighting) co_return;
  view->CreateEffect("fx_floatnumber_ATup", {Forever, [change](Effect* number) {
                                               if (number) number->object().Call("SetNumber", change);
                                             }});
}

Task<> ActionCardHPVary::Handle(std::string target, Callback<> done) {
  const Card card = FindCard(target);
  if (!card) {
    DebugLog::LogError("Error: Card HP vary not found");
    co_return done();
  }
  const bool shield = Value().starts_with("shield");
  // A value of "shield-30" leaves "-30" and takes 30 from the shield, while a plain "-30" takes it
  // from the health. If no whole number follows "shield", the change is 0.
  const int change =
      shield ? battle::Figure(Text::Whole(Text::Replace(Value(), "shield", "")).value_or(0)) : ValueInt();
  int& figure = shield ? card->currShield : card->currHP;
  figure = battle::Sum(figure, change);
  TakeExtra("hp", card->currHP);
  TakeExtra("hpmax", card->hpMax);
  TakeExtra("raw_hpmax", card->rawHPMax);
  TakeExtra("hp_power", card->hpPower);
  TakeExtra("hp_power_max", card->hpPowerMax);
  // The data is up to date by now; without a change, or outside hand and battlefield, there is
  // just nothing to show.
  if (change == 0 || (card->status() != Area::Waiting && card->status() != Area::Fighting)) co_return done();

  co_await FocusOn(*card);
  if (FightCard* view = card ? card->FightCard.get() : nullptr) {
    view->SetShield(card->currShield);
    view->TweenHP(card->currHP, kCountSeconds, {});
    auto show = [change, shield, critical = GetExtraBool("critical")](Effect* number) {
      if (!number) return;
      number->object().Call("SetNumber", change);
      if (shield) number->object().Call("SetColor", Color{1, 1, 1, 1});
      if (change < 0) number->object().Call("SetCritical", critical);
    };
    // The shield comes first, whatever the sign. Since 0 has left above, less than 1 means a loss.
    const char* name = shield       ? "fx_floatnumber_shield"
                       : change < 1 ? "fx_floatnumber_damage"
                                    : "fx_floatnumber_heal";
    view->CreateEffect(name, {Forever, show});
  }
  done();
}

Task<> ActionHeroHPVary::Handle(std::string target, Callback<> done) {
  if (ValueInt() == 0) co_return done();
  FighterBase& side = target.starts_with("atk") ? *battleGround().Attacker : *battleGround().Defender;
  side.ChangeHP(ValueInt(), Extra().text() == "critical", std::move(done));
}

void ActionCardChangeWait::Work() {
  if (Target.empty()) {
    battleGround().Attacker->ChangeWaitForAll(ValueInt());
    battleGround().Defender->ChangeWaitForAll(ValueInt());
  }
  // Without targets both sides were handled above, and this loop does nothing.
  for (const std::string& target : Target) {
    if (auto* card = FindCard(target)) card->ChangeWait(ValueInt(), OP() == OP_TargetChangeWait);
  }
  OnFinish();
}

void ActionChangeCardRace::Work() {
  for (const std::string& target : Target) {
    if (auto* card = FindCard(target)) card->ChangeRace(std::to_string(ValueInt()));
  }
  OnFinish();
}

void ActionRuneDisable::Work() {
  const auto* rune = FindRune(UUID());
  if (!rune) DebugLog::LogError("Rune didn't found!ID:" + UUID());
  if (rune && rune->FightRune) rune->FightRune->SetCount(ValueInt());
  OnFinish();
}

void ActionTidy::Work() {
  // Set before either call, so that a side that is done at once is already counted against two.
  nFinishCount = 2;
  battleGround().Attacker->TidyCard(Done());
  battleGround().Defender->TidyCard(Done());
}
