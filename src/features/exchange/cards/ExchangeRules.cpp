/*
 * Works out chip costs and pool sizes, turns decomposition data into awards, and filters the cards
 * and runes that may be decomposed or sold. Chips does its arithmetic on its own fields, while the
 * rest are free functions that keep no state. The pool functions go from a listed entry to a pool
 * name and from that name to an amount. The filters take the ids of owned things, look them up
 * anew on each call and leave most of the judgement to growth.
 */
#include "features/exchange/cards/ExchangeRules.h"

#include <algorithm>

#include "data/static/CardDataBase.h"
#include "data/static/RuneData.h"
#include "features/decks/Offers.h"
#include "features/growth/Offers.h"
#include "platform/values/Numbers.h"
#include "platform/values/Text.h"
#include "ui/kit/common/Common.h"
#include "ui/kit/rewards/AwardTypes.h"

namespace exchange {
namespace {

using decks::OwnedCard;
using decks::OwnedRune;

// The position matters: entry i holds the chips of pool i + kFirstPool, so "6001" belongs to pool
// "3" and "6003" to pool "5".
constexpr std::string_view kPoolEntries[] = {"6001", "6002", "6003", "6004"};
constexpr int kFirstPool = 3;

// Zero stands for a card without base data, so the star comparisons below need no null check of
// their own.
int CardStar(const std::string& id) {
  const CardData* card = OwnedCard(id).BaseCard();
  return card ? card->Star() : 0;
}

bool IsGrown(const std::string& id) {
  return OwnedCard(id).Level() >= Common::CardLevel_Warn;
}

}  // namespace

// The base is what the card's own chips must cover before universal ones fill the gap. With own
// 30, universal 50, needed 60 and minimum 20, universalFirst gives min(50, 60 - 20) = 40,
// otherwise min(50, 60 - 30) = 30. A base above needed leaves no gap and takes none.
std::int64_t Chips::userAllFarg(bool universalFirst) const {
  const std::int64_t base = universalFirst ? minimum : std::max(own, minimum);
  return base > needed ? 0 : std::min(universal, needed - base);
}

// Own chips pay whatever the universal ones do not. In the example above, universalFirst leaves
// own 10 and universal 10, otherwise own 0 and universal 20. The check comes first because it
// guarantees that own covers the rest, so neither count drops below zero.
void Chips::subNum(bool universalFirst) {
  if (!CanCompose()) return;
  const std::int64_t used = userAllFarg(universalFirst);
  own -= needed - used;
  universal -= used;
}

// The minimum appears only where there is one, red while the own chips fall short of it and green
// once they reach it: "30/60" becomes "30/[00ff00]20[-]/60".
std::string Chips::Counter() const {
  if (minimum < 1) return fmt::format("{}/{}", own, needed);
  return fmt::format("{}/{}{}[-]/{}", own, own < minimum ? "[ff0000]" : "[00ff00]", minimum, needed);
}

bool IsPool(std::string_view cardId) {
  return std::ranges::count(kPoolEntries, cardId) > 0;
}

std::string PoolOf(const Json& entry) {
  const std::string id = entry["CardId"].text();
  const CardData* card = CardDataBase::Instance().GetCardForID(id);
  // This test precedes the star, so a card of race "5" belongs to pool "6" whatever its star. A
  // star outside 3 to 5 otherwise gives no pool.
  if (id == kPoolEntries[3] || (card && card->Race() == "5")) return "6";
  const std::string star = entry["Star"].text();
  return star == "3" || star == "4" || star == "5" ? star : "";
}

std::int64_t PoolSize(const Json& chipList, std::string_view pool) {
  // Pool "6" is read from a field of the answer itself, the other pools from their entries in the
  // chip list.
  if (pool == "6") return chipList["supernum6"].integer();
  const std::int64_t index = Text::Whole(pool).value_or(0) - kFirstPool;
  // A pool name that is no number counts as 0, which makes the index -3 and ends here with no
  // chips.
  if (index < 0 || index >= std::ssize(kPoolEntries)) return 0;
  for (const Json entry : chipList["data"]["CardChips"]) {
    if (entry["CardId"].text() == kPoolEntries[index]) return entry["ChipNum"].integer();
  }
  return 0;
}

std::vector<Milestone> Milestones(const Json& award) {
  std::vector<Milestone> all;
  for (const auto& [count, awards] : award.members()) {
    Milestone& milestone = all.emplace_back();
    milestone.count = Text::Whole(count).value_or(0);
    for (const Json one : awards) {
      // Diamonds carry their amount in AwardValue, chips in AwardNum, where AwardValue is the
      // chip's id. A second award of the same type replaces the first.
      if (one["AwardType"].text() == award::kDiamonds) milestone.gems = one["AwardValue"].text();
      if (one["AwardType"].text() == award::kChips) milestone.chips = one["AwardNum"].text();
    }
  }
  // The counts arrive as text keys, so they are sorted as numbers: 5 comes before 10, which text
  // order would reverse.
  std::ranges::sort(all, {}, &Milestone::count);
  return all;
}

Json ChipAward(const std::string& chipId, std::int64_t count) {
  return Json::Object(
      {{"AwardNum", std::to_string(count)}, {"AwardType", award::kChips}, {"AwardValue", chipId}});
}

// Sums by chip id across the cards before building awards: 3 chips from one card and 4 of the same
// kind from another become one award of 7.
Json ChipAwards(const Json& yields) {
  Json chip_num = Json::Object(), awards = Json::Array();
  for (const Json ofCard : yields) {
    for (const Json yield : ofCard) {
      const std::string id = yield["ChipId"].text();
      chip_num.set(id, SaturatedSum(chip_num[id].integer(), yield["ChipNum"].integer()));
    }
  }
  for (const auto& [id, count] : chip_num.members()) awards.push(ChipAward(std::string(id), count.integer()));
  return awards;
}

bool IsListedToDecompose(const std::string& id) {
  return growth::IsMaterial(OwnedCard(id), false) && OwnedCard(id).BaseCard()->CanDecompose() &&
         !OwnedCard(id).Lock();
}

bool IsDecomposable(const std::string& id) {
  return CardStar(id) >= Common::Elite_Star;
}

// The comparison is strict, unlike the one in IsDecomposable: a card of exactly Elite_Star can be
// decomposed and counts as precious only once it is grown.
bool IsPreciousToDecompose(const std::string& id) {
  return CardStar(id) > Common::Elite_Star || IsGrown(id);
}

bool IsCardListedToSell(const std::string& id, bool unstrengthenedOnly) {
  return growth::IsMaterial(OwnedCard(id), unstrengthenedOnly);
}

bool IsRuneListedToSell(const std::string& id, bool unstrengthenedOnly) {
  return growth::IsMaterial(OwnedRune(id), unstrengthenedOnly);
}

bool IsCardSellable(const std::string& id, bool unstrengthenedOnly) {
  return growth::IsSpare(OwnedCard(id), unstrengthenedOnly);
}

// Runes pass true here whatever the list is filtered by, while IsCardSellable hands on the
// caller's choice.
bool IsRuneSellable(const std::string& id) {
  return growth::IsSpare(OwnedRune(id), true);
}

bool IsPreciousToSell(const Ids& cards, const Ids& runes) {
  return std::ranges::any_of(cards, [](const std::string& id) { return growth::IsElite(OwnedCard(id)); }) ||
         std::ranges::any_of(runes, [](const std::string& id) { return growth::IsElite(OwnedRune(id)); });
}

// An id without base data adds nothing, so the price has to be taken while the cards and runes are
// still owned.
std::int64_t PriceOf(const Ids& cards, const Ids& runes) {
  std::int64_t price = 0;
  for (const std::string& id : cards) {
    if (const CardData* card = OwnedCard(id).BaseCard()) price += card->Price();
  }
  for (const std::string& id : runes) {
    if (const RuneData* rune = OwnedRune(id).BaseRune()) price += rune->Price();
  }
  return price;
}

}  // namespace exchange
