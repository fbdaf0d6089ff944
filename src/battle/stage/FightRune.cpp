/*
 * Shows one rune slot and counts down its remaining uses. Init sets pictures and count, Active
 * spends a use and lights the glow, and Tidy puts the glow out once the record player's round
 * differs from lastActiveRound. That same comparison keeps Active from spending twice in a round.
 * The battle ground is reached through the rune, so an empty slot must not ask for it.
 */
#include "battle/stage/FightRune.h"

#include "battle/flow/BattleGroundBase.h"
#include "battle/record/BattleRecordPlayer.h"
#include "battle/stage/effects/BattleEffects.h"
#include "core/GameClient.h"
#include "data/static/RuneData.h"
#include "ui/kit/details/CardRuneDetailsWindow.h"

void FightRune::Init(FighterBase::RuneData* rune) {
  m_pobjRune = rune;
  lastActiveRound = 0;
  Deactive();
  Enable(rune != nullptr);
  m_touch->Enable(rune != nullptr);
  m_pobjSprite->Show(rune != nullptr);
  m_pobjProgress->Show(rune != nullptr);
  if (!rune) return labelCount->Hide();

  m_pobjSprite->sprite = "rune_active_" + Element();
  m_pobjProgress->sprite = "rune_progress_" + Element();
  m_pobjProgress->fill = 1;
  const int times = rune->RemainSkillTimes();
  m_nRemainTimes = std::max(times, 0);
  labelCount->text = m_nRemainTimes;
  SetEnabled(times >= 0);
}

std::string FightRune::Element() const {
  return m_pobjRune->ProtoData ? m_pobjRune->ProtoData->Property() : "";
}

void FightRune::Active(Callback<> onFinish) {
  const int round = battleGround().RecordPlayer->currRound;
  // Nothing is spent here, but onFinish still runs, so whoever waits for it goes on.
  if (round == lastActiveRound || m_nRemainTimes < 1) return GameClient::NextTick(std::move(onFinish));
  labelCount->text = --m_nRemainTimes;
  lastActiveRound = round;
  if (!m_pobjEffectEnable) Glow();

  const RuneData* rune = m_pobjRune->ProtoData;
  // With 4 SkillTimes, the first use leaves 3, and 3 + 1 reaches 4: the name is told. The next
  // leaves 2, and it is not. In ConsoleMode it is told each time.
  if (rune && (GameClient::Instance().ConsoleMode() || m_nRemainTimes + 1 >= rune->SkillTimes())) {
    return TellName(std::move(onFinish));
  }
  GameClient::NextTick(std::move(onFinish));
}

void FightRune::Glow() {
  auto keep = [this](Effect* glow) {
    // An earlier glow goes only when the new one has arrived, so there are never two.
    Deactive();
    m_pobjEffectEnable = glow;
    if (!glow) return;
    glow->object().SetPosition({0, 0, -1});
    if (GameClient::Instance().ConsoleMode()) glow->object().SetScale(1);
  };
  battle::CreateEffect("fx_rune_active", *m_pobjSprite->object().parent(), {this, keep});
}

void FightRune::TellName(Callback<> onFinish) {
  // Holds copies and not the slot itself, so it can run even if the slot has gone by then. With an
  // effect, onFinish is left to the effect's callback.
  auto tell = [name = m_pobjRune->ProtoData->RuneName(), onFinish](Effect* effect) {
    if (!effect) return GameClient::NextTick(onFinish);
    effect->object().CallBelow("Format", std::vector{name});
    effect->m_pfunCallback = onFinish;
  };
  Object* spot = battleGround().m_pobjFSEffectLocator;
  battle::CreateEffect("fx_rune_" + Element(), spot ? *spot : battleGround().object(), {Forever, tell});
}

void FightRune::Deactive() {
  if (m_pobjEffectEnable) m_pobjEffectEnable->object().DestroyNow();
}

void FightRune::Tidy() {
  // The rune is checked first, because battleGround() reads through it.
  if (m_pobjRune && battleGround().RecordPlayer->currRound != lastActiveRound) Deactive();
}

void FightRune::SetCount(int count) {
  m_nRemainTimes = count;
  labelCount->text = count;
  SetEnabled(count >= 1);
}

void FightRune::SetEnabled(bool on) {
  if (!on) Deactive();
  labelCount->Show(on);
  m_pobjSprite->grey = !on;
  m_pobjProgress->grey = !on;
}

void FightRune::OnClick() {
  if (!m_pobjRune) return;
  CardRuneDetailsWindow::ShowUserRune(
      UserRuneInfo("0", m_pobjRune->ProtoType(), m_pobjRune->Level()),
      {.seasonSpecific = battleGround().Season, .spellDescSpecialMode = true});
}
