// The cards and runes of a side.

#include "battle/flow/BattleGroundBase.h"
#include "battle/model/FighterBase.h"
#include "core/DebugLog.h"
#include "data/static/CardDataBase.h"
#include "data/static/RuneDataBase.h"

// rawATK and rawHPMax are filled before Reset, which copies them into the current figures. Reset
// also reads the owner's battleGround through WaitAfterReset, so that must be set before a card is
// built. A card that the table lacks is logged and still built.
FighterBase::CardData::CardData(Json record, FighterBase& owner)
    : Owner(&owner), currFighter(&owner), m_pobjData(std::move(record)) {
  SkinId = Whole("SkinId");
  rawATK = ATK();
  rawHPMax = HP();
  if (!ProtoData()) DebugLog::LogError(fmt::format("卡牌模板ID {} 未找到", Prototype()));
  Reset();
}

const CardData* FighterBase::CardData::ProtoData() const {
  return CardDataBase::Instance().GetCardForID(Prototype());
}

std::string FighterBase::CardData::Name() const {
  const ::CardData* proto = ProtoData();
  return proto ? proto->CardName() : "";
}

// In slots 1 to 3 a skill in the card's own record wins over the prototype's, and without a
// prototype the answer is empty. Slot 4 comes from the record alone.
std::string FighterBase::CardData::GetSpellInSlot(int slot) const {
  if (slot == 4) return SkillNew();
  if (slot < 1 || slot > 3) return {};
  std::string replacement = Text(fmt::format("NewSkill{}", slot));
  const ::CardData* proto = ProtoData();
  if (!replacement.empty() || !proto) return replacement;
  return slot == 1 ? proto->Skill() : slot == 2 ? proto->LockSkill1() : proto->LockSkill2();
}

// Asks the side that brought the card, not the one where it stands. A picked card still passes,
// since picks stay in the waiting row; IsPicked tells them apart.
bool FighterBase::CardData::IsActive() const {
  return Owner->m_bIsControlSide && m_eStatus == Area::Waiting && currWait == 0;
}

bool FighterBase::CardData::IsPicked() const {
  return std::ranges::any_of(Owner->m_listPicks, [this](const auto& pick) { return pick == this; });
}

FighterBase* FighterBase::CardData::currOpponent() const {
  const BattleGroundBase& window = *Owner->battleGround;
  return currFighter == window.Attacker ? window.Defender : window.Attacker;
}

void FighterBase::CardData::Reset() {
  atkPower = atkPowerMax = hpPower = hpPowerMax = currShield = 0;
  atk = currATK = rawATK;
  hpMax = currHP = rawHPMax;
  currWait = WaitAfterReset();
  if (const ::CardData* proto = ProtoData()) Race = proto->Race();
  // The record's race overrides the prototype's unless it is the number 0. When neither gives one,
  // Race keeps its last value, even one set by ChangeRace.
  const Json race = m_pobjData["Race"];
  if (race && !(race.isNumber() && race.integer() == 0)) Race = race.text();
}

// A battle that is decided comes in one record, so the raises are added up here. While it goes on, each
// answer tells the wait as it is now.
int FighterBase::CardData::WaitAfterReset() {
  const BattleGroundBase& window = *Owner->battleGround;
  // Without the test for empty, a card that has no id would match when no raise is pending.
  if (window.SkillAddWaitUdid.empty() || window.SkillAddWaitUdid != UUID()) return Wait();
  DebugLog::LogWarning(fmt::format("A skill has raised the wait of card {}", UUID()));
  int& raised = window.isAttack ? enemycount : selfcount;
  // Each matching Reset adds again. In a finished battle, a Wait of 2 and two raises of 1 give 3
  // after the first Reset and 4 after the second.
  raised = battle::Sum(raised, window.isAttack ? window.EnemySkillAddWaitCD : window.SelfSkillAddWaitCD);
  if (window.IsBattleFinished()) return battle::Sum(Wait(), raised);
  return window.isAttack ? window.EnemyAddWaitCD : window.SelfAddWaitCD;
}

// The floor matters because IsActive tests for exactly 0: a wait of 2 changed by -3 becomes 0, not
// -1.
void FighterBase::CardData::ChangeWait(int level, bool bAbsolute) {
  currWait = std::max(0, bAbsolute ? level : battle::Sum(currWait, level));
}

// A buff with the same id is replaced, its stack included, not added to. The side where the card
// stands shows it, which need not be its owner.
void FighterBase::CardData::AddBuff(const BuffData& buff) {
  dictBuffs[buff.buffId] = buff;
  currFighter->ShowBuff(*this, buff);
}

// A stack that falls to 0 or below keeps its entry; RemoveBuff is what takes it out.
std::optional<FighterBase::BuffData> FighterBase::CardData::ChangeBuffStack(int buffId, int change) {
  const auto found = dictBuffs.find(buffId);
  if (found == dictBuffs.end()) return std::nullopt;
  BuffData& buff = found->second;
  buff.stack = battle::Sum(buff.stack, change);
  currFighter->ShowBuff(*this, buff);
  return buff;
}

std::optional<FighterBase::BuffData> FighterBase::CardData::RemoveBuff(int buffId) {
  // Extracting keeps the buff alive outside the map, so HideBuff already finds the card without it
  // and it can still be returned.
  const auto removed = dictBuffs.extract(buffId);
  if (!removed) return std::nullopt;
  currFighter->HideBuff(*this, buffId);
  return removed.mapped();
}

std::vector<FighterBase::BuffData> FighterBase::CardData::FindBuffByEffect(int effect) const {
  std::vector<BuffData> found;
  for (const auto& [id, buff] : dictBuffs) {
    if (buff.effect == effect) found.push_back(buff);
  }
  return found;
}

// ProtoType() reads m_pobjData, so the record must stay declared before ProtoData in the class.
FighterBase::RuneData::RuneData(Json record, FighterBase& owner)
    : m_pobjData(std::move(record)),
      Owner(&owner),
      ProtoData(RuneDataBase::Instance().GetRuneForID(ProtoType())) {}

// A live battle takes the count from the record and falls back to the full one; other battles
// start with the full count.
int FighterBase::RuneData::RemainSkillTimes() const {
  const int full = ProtoData ? ProtoData->SkillTimes() : 0;
  return Owner->battleGround->IsRealtimeBattle() ? battle::FigureOf(m_pobjData["RemainSkillTimes"], full)
                                                 : full;
}
