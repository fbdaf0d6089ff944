/*
 * Draws the fighters of a battle: waiting figures, the two sides of a lane and the blows between
 * them. Up places a fighter and fills its bars, Strike plays a blow and takes over the health that
 * the server computed, and Down fades the figure out. A side keeps its fighter's data after the
 * fall, so the result text can still name it.
 */
#include "features/legionwar/Lanes.h"

#include "core/DebugLog.h"
#include "data/static/CardDataBase.h"
#include "platform/motion/Tween.h"
#include "ui/kit/common/Common.h"
#include "ui/kit/effects/PlayEffect.h"
#include "ui/kit/text/Verbatim.h"

namespace legionwar {

namespace {

// The race of a fighter's head, from 1 to 4; 0 for any other.
std::size_t RaceOf(const Json& fighter) {
  // The avatar is looked up as a card id. An unknown card gives 0, which is a valid index for both
  // the figure and the weapon.
  const CardData* card = CardDataBase::Instance().GetCardForID(fighter["Avatar"].text());
  const std::int64_t race = card ? Json(card->Race()).integer() : 0;
  return race >= 1 && race <= 4 ? static_cast<std::size_t>(race) : 0;
}

// Scales a bar to its share. It is never quite empty.
void ShowShare(Object& bar, std::int64_t part, std::int64_t whole) {
  // 30 of 120 gives 0.25. A whole of zero counts as an empty bar, so nothing is divided by it.
  const double share = whole > 0 ? static_cast<double>(part) / static_cast<double>(whole) : 0;
  bar.SetScale({static_cast<float>(std::clamp(share, 0.01, 1.0)), 1, 1});
}

}  // namespace

std::string UidOf(const Json& fighter) {
  return fighter[fighter.has("Uid") ? "Uid" : "UserId"].text();
}

void BattlePlayerPrefab::Init(const Json& fighter) {
  m_labelPlayerName->text = fighter["NickName"].text();
  m_uiSpritePic->sprite = fmt::format("person{}", RaceOf(fighter));
  // The figure is reused, and Down may have faded it to 0.
  m_uiSpritePic->SetAlpha(1);
  object().Show();
}

void LaneSide::Up(const Json& fighter) {
  // Must come before ShowHealth, which measures against the totals in fighter_.
  fighter_ = fighter;
  m_figure->Init(fighter);
  ShowHealth(fighter["HP"].integer(), fighter["CARDHP"].integer());
  DebugLog::Log(fmt::format("Up{} {}", UidOf(fighter), name()));
}

void LaneSide::ShowHealth(std::int64_t hero, std::int64_t cards) {
  lastHp_ = hero;
  ShowShare(*m_redBlood, hero, fighter_["HP"].integer());
  ShowShare(*m_greenBlood, cards, fighter_["CARDHP"].integer());
}

Task<> LaneSide::Strike(std::string hand, Json after) {
  constexpr std::string_view kWeapons[] = {"sword", "sword", "lance", "axe", "scythe"};
  co_await PlayEffect(fmt::format("LegionBattle/fx_legionbattle_{}_{}", kWeapons[RaceOf(fighter_)], hand),
                      *object().parent());
  // Compared before ShowHealth overwrites lastHp_. A drop from 500 to 420 plays the hit, as does
  // an unchanged value; a rise does not.
  const bool hit = lastHp_ >= after[1].integer();
  ShowHealth(after[1].integer(), after[2].integer());
  if (hit) co_await PlayEffect("LegionBattle/fx_legionbattle_hit", object());
}

Task<> LaneSide::Down() {
  constexpr double kFade = 0.6;
  // Set directly, because ShowShare would leave a hundredth of the bar.
  for (Object* bar : {m_redBlood.get(), m_greenBlood.get()}) bar->SetScale({0, 1, 1});
  const std::string uid = UidOf(fighter_);
  DebugLog::Log(fmt::format("Down{} {}", uid, name()));
  co_await Tween::Alpha(m_figure->m_uiSpritePic, 0, kFade);
  Hide(uid);
}

void LaneSide::Hide(std::string_view uid) {
  if (UidOf(fighter_) == uid) m_figure->object().Hide();
}

Task<> Attacker::Battle(Json step) {
  m_result->text = "";  // of those who fought here before
  const Task<> left = side(0).Strike("L", step["atk"]);
  co_await side(1).Strike("R", step["def"]);
  co_await left;
}

void Attacker::ReportAtkResult(bool leftFalls, bool rightFalls, bool withoutEnemy) {
  if (!leftFalls && !rightFalls) return;
  const std::string left = fmt::format("[00ff00]{}[-]", Verbatim(side(0).name()));
  const std::string right = fmt::format("[ff0000]{}[-]", Verbatim(side(1).name()));
  if (leftFalls && rightFalls)
    m_result->text = Common::FillByKey("corpsFightInfo7", {right, left});
  else if (withoutEnemy)
    m_result->text = Common::FillByKey("corpsFightInfo3", {leftFalls ? left : right});
  else
    m_result->text = Common::FillByKey(leftFalls ? "corpsFightInfo1" : "corpsFightInfo2", {right, left});
  // An earlier report's timer would otherwise clear this text too soon: with reports at 0 and 1.5
  // seconds, it would vanish at 2 instead of 3.5.
  Cancel("result");
  After(2, [this] { m_result->text = ""; }, "result");
}

}  // namespace legionwar
