/*
 * Builds the result window for one growth. Whoever opens it calls one initialiser, which looks up
 * the card or rune among the player's own, puts it into m_Cardparent, creates the matching piece
 * from its template under m_ParentObj and lets that piece fill its labels. Kinds of growth that
 * concern level or experience also show the experience line, and several report to the tutorial
 * when done. If the card or rune is not owned, the initialiser stops before it creates a piece.
 */
#include "features/growth/result/StrengthenResult.h"

#include "data/static/CardData.h"
#include "data/static/RuneData.h"
#include "data/static/SkillData.h"
#include "features/contracts/Offers.h"
#include "features/growth/result/Lookups.h"
#include "features/tutorial/Offers.h"
#include "ui/kit/boxes/GeneralBoxes.h"

// Must come before the initialiser, which shows the line again where it is wanted. Enhancement,
// awakening, soul and camp results leave it hidden.
void StrengthenResult::OnLoad(Navigation&) {
  m_objExpLine->Hide();
}

// Calls Show even when no card was found, because that empties the place. The returned card may
// therefore be none, and each caller tests it before going on.
UserCardInfo StrengthenResult::PlaceCard(std::string_view id, std::string_view awakening) {
  const UserCardInfo card = growth::OwnedCard(id);
  if (!card) Log::Error("userCard == null");
  m_Cardparent->Show(card, awakening);
  return card;
}

// Level and experience are passed in and not read from the card, since a preview shows values the
// card has not reached. Without a table entry the level still appears, but the bar is not filled.
void StrengthenResult::ShowExp(const UserCardInfo& card, int level, int exp, int cap) {
  m_objExpLine->Show();
  m_uilabLevel->text = level;
  if (const CardData* base = card.BaseCard()) m_expBar->Show(base->ExpArray(), level, exp, cap);
}

// The finish event goes out before the card is looked up, so it is sent even if the card is
// missing. The enter event waits until piece and bar are in place.
void StrengthenResult::InitCard(std::string_view id, const growth::LevelGain& gain) {
  GuideSystem::OnEvent(GuideEvent::FinishStrengthCard);
  const UserCardInfo card = PlaceCard(id);
  if (!card) return;
  m_StrengthenCardObj->Create<StrengthenCardObj>(m_ParentObj).Init(card, gain);
  ShowExp(card, gain.level2, gain.exp, growth::LevelCap(card));
  GuideSystem::OnEvent(GuideEvent::EnterStrengthResult);
}

void StrengthenResult::InitRune(std::string_view id, const growth::LevelGain& gain) {
  const UserRuneInfo rune = growth::OwnedRune(id);
  if (!rune) return Log::Error("userruneInfo == null");
  // The new level and experience go into a clone, so the window shows the grown rune while the
  // player's own data stays as it is.
  UserRuneInfo grown(rune.OriginalData().clone());  // also in a preview
  grown.UpdateRune(gain.level2, gain.exp);
  m_Cardparent->Show(grown);
  // The piece gets the rune as the player owns it, which is enough: it needs the rune for its
  // table entry and takes both levels from the gain.
  m_StrengthenRuneObj->Create<StrengthenRuneObj>(m_ParentObj).Init(rune, gain);
  m_objExpLine->Show();
  m_uilabLevel->text = gain.level2;
  if (const RuneData* base = rune.BaseRune())
    m_expBar->Show(base->ExpArray(), gain.level2, gain.exp, RuneData::MaxLevel);
  GuideSystem::OnEvent(GuideEvent::EnterStrengthResult);
}

void StrengthenResult::InitEnhanceCard(std::string_view id, bool isAtk, std::string_view lastAddValue,
                                       std::string_view nextValue, int level1, int level2) {
  if (!PlaceCard(id)) return;
  m_EnhanceCardObj->Create<EnhanceCardObj>(m_ParentObj).Init(isAtk, level1, level2, lastAddValue, nextValue);
  // Tells the player that this value is full: a step from 9 to 10 brings the message, one from 8
  // to 9 does not.
  if (level2 >= kHighestForce) AlphaBox::Tell(isAtk ? "ui_Enhance_AtkFull" : "ui_Enhance_HpFull");
}

void StrengthenResult::CardAwekening(std::string_view id, const SkillData* oldSkill,
                                     const SkillData* newSkill, std::string_view oldLevel,
                                     std::string_view newLevel) {
  // The new level also goes to the card view, so the picture carries the awakening level of the
  // result, even in a preview.
  if (!PlaceCard(id, newLevel)) return;
  // A skill that was not found arrives as null and leaves its label empty.
  m_CardAwakeningObj->Create<CardAwakeningObj>(m_ParentObj)
      .Init(oldSkill ? oldSkill->Name() : "", newSkill ? newSkill->Name() : "", oldLevel, newLevel);
}

void StrengthenResult::InitEvolutionWashCard(std::string_view id, const growth::SkillChange& change,
                                             bool isEvolution) {
  const UserCardInfo card = PlaceCard(id);
  if (!card) return;
  (isEvolution ? m_EvolutionObj : m_WashObj)->Create<EvolutionWashObj>(m_ParentObj).Init(change);
  // Level and experience are the card's present ones, as the change carries neither. The bar is
  // drawn up to the cap of an evolved card, also when an evolution is only previewed.
  ShowExp(card, card.Level(), card.Exp(), CardData::MaxLevelAfterEvolution());
  GuideSystem::OnEvent(GuideEvent::EnterStrengthResult);
}

void StrengthenResult::InitContractCard(std::string_view id, std::string_view strSkillNew,
                                        std::string_view strSkillOld) {
  const UserCardInfo card = PlaceCard(id);
  if (!card) return;
  m_ContractObj->Create<ContractObj>(m_ParentObj).Init(id, strSkillNew, "0", strSkillOld, 0, false);
  ShowExp(card, card.Level(), card.Exp(), CardData::MaxLevelAfterEvolution());
  // ShowExp is called for the level label; the bar is hidden afterwards, because ShowExp has just
  // filled it.
  m_expBar->object().Hide();
  GuideSystem::OnEvent(GuideEvent::EnterStrengthResult);
}

void StrengthenResult::SoulSwornCard(std::string_view id, std::int64_t AddAtk, std::int64_t AddHp,
                                     std::int64_t AtkOld, std::int64_t HpOld) {
  if (PlaceCard(id))
    m_SoulReleaseObj->Create<SoulSwornResuli>(m_ParentObj).Init(AddAtk, AddHp, AtkOld, HpOld);
}

void StrengthenResult::CardCamp(std::string_view id, std::string_view oldCamp, std::string_view Camp) {
  if (PlaceCard(id)) m_GraceFromGodObj->Create<GraceFromGodResuli>(m_ParentObj).Init(oldCamp, Camp);
}
