/*
 * Turns an entry of a battle record into a running action and tells the player when it is over.
 * GenActionType picks the type from the opcode, Init stores the entry, and Play logs it and runs
 * the heir's Work. Work hands out completions through Done or FinishAfter, and OnFinish counts
 * them down until the last one reports to the player. Init has to come before Play, because the
 * log line and the lookups of sides, cards and runes go through recordPlayer.
 */
#include "battle/record/BattleAction.h"

#include "battle/flow/BattleGroundBase.h"
#include "battle/record/BattleRecordPlayer.h"
#include "core/DebugLog.h"
#include "core/GameClient.h"
#include "platform/system/Log.h"
#include "platform/values/Text.h"

namespace {

// A number outside 32 bits is refused rather than clamped: 3000000000 would become 2147483647,
// differs from it, and gives nothing.
std::optional<int> OpcodeOf(std::string_view opp) {
  const auto number = Text::Whole(opp);
  if (!number || *number != battle::Figure(*number)) return std::nullopt;
  return static_cast<int>(*number);
}

// Texts are gathered depth first, so ["atk_1",["def_2"]] gives atk_1 and def_2. An object adds
// nothing; TryAddCard reads that form from the raw data.
void Flatten(const Json& target, std::vector<std::string>& into) {
  if (target.isText()) into.push_back(target.text());
  if (!target.isArray()) return;
  for (Json inner : target) Flatten(inner, into);
}

}  // namespace

BattleAction::Type BattleAction::GenActionType(std::string_view opp) {
  struct Range {
    int first, last;
    Type type;
  };
  // Both ends are inclusive, and numbers between the ranges give Null: 999 is a spell hit, 1000
  // and 1014 are Null, 1116 is still a buff and 1117 is not.
  static constexpr Range kRanges[] = {
      {0, OP_SpellHitMaxDepre - 1, Type::SpellHit},
      {Op_CardLibrary2Hand, Op_CardScratch2Battle, Type::CardMove},
      {OP_CardMove, OP_CardMove, Type::CardMove},
      {OP_CardATVary, OP_CardATVary, Type::CardATVary},
      {OP_CardReduceWait, OP_CardReduceWait, Type::CardChangeWait},
      {OP_HeroHPVary, OP_HeroHPVary, Type::HeroHPVary},
      {OP_TargetChangeWait, OP_TargetChangeWait, Type::CardChangeWait},
      {OP_ChangeRace, OP_ChangeRace, Type::ChangeCardRace},
      {OP_Attack, OP_Attack, Type::SpellHit},
      {OP_CardHPVary, OP_CardHPVary, Type::CardHPVary},
      {OP_RuneDisable, OP_RuneDisable, Type::RuneDisable},
      {OP_TidyCard, OP_TidyCard, Type::Tidy},
      {Op_Trap, OP_Spring, Type::CardGainBuff},
      {OP_SpellCast, OP_SpellCast, Type::SpellCast},
      {OP_SpellHit, OP_SpellHit, Type::SpellHit},
      {OP_BuffPlant, OP_BuffPlant, Type::BuffPlant},
      {OP_BuffRemove, OP_BuffRemove, Type::BuffRemove},
      {OP_BuffStackChange, OP_BuffStackChange, Type::BuffStackChange},
  };
  const auto opcode = OpcodeOf(opp);
  if (!opcode) {
    DebugLog::LogError(fmt::format("战斗数据错误------无法将opp：{}转换为整数", opp));
    return Type::Null;
  }
  for (const Range& range : kRanges) {
    if (*opcode >= range.first && *opcode <= range.last) return range.type;
  }
  return Type::Null;
}

void BattleAction::Init(Json data, BattleRecordPlayer& player, int index) {
  m_pobjActionData = std::move(data);
  recordPlayer = &player;
  Index = index;
  opcode_ = OpcodeOf(m_pobjActionData["Opp"].text()).value_or(0);
  Target.clear();
  Flatten(m_pobjActionData["Target"], Target);
  finished_ = false;
}

void BattleAction::Play() {
  // Raised before anything is logged, because ToString prints it. Deprecated actions count too.
  ++Counter;
  if (GetExtraBool("deprecated")) {
    DebugLog::LogWarning("废弃操作: " + ToString());
    return OnFinish();
  }
  DebugLog::Log(ToString());
  // A text battle only logs: Work does not run, and the action ends at once.
  if (GameClient::Instance().TextBattle()) return OnFinish();
  // When Work fails before the action has finished, completions may be outstanding that nobody
  // will deliver. Setting the count to 1 lets the single OnFinish below end the action, so that
  // the record goes on.
  if (Log::Guard("a battle action", [this] { Work(); }) || finished_) return;
  nFinishCount = 1;
  OnFinish();
}

void BattleAction::OnFinish() {
  if (finished_) {
    return DebugLog::LogError(fmt::format("Action:  OP---{}   OnFinish more than 1 times.", OpName(OP())));
  }
  // With a count of 2, the first call leaves 1 and returns; the second leaves 0 and goes on to
  // tell the player.
  if (--nFinishCount >= 1) return;
  finished_ = true;
  if (recordPlayer) recordPlayer->OnActionFinish(*this);
}

// All copies of the callback share one Due. The first call empties its action, so later calls and
// the destructor do nothing; if the last copy goes uncalled, the destructor completes in the next
// frame.
Callback<> BattleAction::Done() {
  struct Due {
    explicit Due(BattleAction* of) : action(of) {}
    ~Due() {
      if (action) action->FinishNextFrame();  // not in the middle of somebody's end
    }
    Ref<BattleAction> action;
  };
  return {this, [due = std::make_shared<Due>(this)] {
            if (BattleAction* action = std::exchange(due->action, nullptr)) action->OnFinish();
          }};
}

Task<> BattleAction::FinishNextFrame() {
  co_await NextFrame();
  // Checked again after the wait, since the action may have ended meanwhile and a further OnFinish
  // would be logged as an error.
  if (!finished_) OnFinish();
}

Task<> BattleAction::FinishAfter(Task<> step) {
  const Callback<> done = Done();  // a step that fails drops it
  co_await step;
  done();
}

// The kind is checked first, so a number 1 or a text "true" counts as false.
bool BattleAction::GetExtraBool(std::string_view key) const {
  const Json value = GetExtra(key);
  return value.kind() == Json::Kind::Bool && value.flag();
}

int BattleAction::GetExtraInt(std::string_view key) const {
  const Json value = GetExtra(key);
  return value.kind() == Json::Kind::Integer ? battle::FigureOf(value) : 0;
}

BattleGroundBase& BattleAction::battleGround() const {
  return *recordPlayer->battleGround;
}

FighterBase& BattleAction::caster() const {
  return recordPlayer->IsAttackerRound ? *battleGround().Attacker : *battleGround().Defender;
}

// A card is listed with the side that brought it, so both sides are asked, the attacker first. The
// answer is null when neither knows the id.
FighterBase::CardData* BattleAction::FindCard(std::string_view uuid) const {
  FighterBase::CardData* card = battleGround().Attacker->GetCard(uuid);
  return card ? card : battleGround().Defender->GetCard(uuid);
}

FighterBase::RuneData* BattleAction::FindRune(std::string_view uuid) const {
  FighterBase::RuneData* rune = battleGround().Attacker->GetRune(uuid);
  return rune ? rune : battleGround().Defender->GetRune(uuid);
}

// An id that starts with "atk_" goes to the attacker; any other, also a missing one, goes to the
// defender. A Target that lists ids is left alone.
void BattleAction::TryAddCard() {
  const Json card = m_pobjActionData["Target"];
  if (!card.isObject()) return;
  const BattleGroundBase& window = battleGround();
  (card["UUID"].text().starts_with("atk_") ? window.Attacker : window.Defender)->AddCard(card);
}
