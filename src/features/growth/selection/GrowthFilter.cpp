/*
 * Decides whether one card belongs to the chosen growth state: fetters, grace and power boost also
 * demand level 15, while the last two states go by their list alone, and Any passes every card.
 */
#include "features/growth/selection/GrowthFilter.h"

bool GrowthFilter::operator()(const UserCardInfo& card) const {
  constexpr int kFettered = 1, kGraced = 2, kGrownLevel = 15;
  const bool grown = card.Level() >= kGrownLevel;
  switch (state) {
    case State::SoulFetters:
      return grown && card.SoulMark() == kFettered;
    case State::GraceFromGod:
      return grown && card.SoulMark() == kGraced;
    case State::PowerBoost:
      return grown && boostable.contains(card.CardNumber());
    case State::LimitedAwakening:
      return limited.contains(card.CardNumber());
    case State::Ascension:
      return ascendable.contains(card.CardNumber());
    case State::Any:
      break;
  }
  return true;
}
