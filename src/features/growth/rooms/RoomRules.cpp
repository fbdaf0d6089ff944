/*
 * Decides which cards and runes may be grown or used up, estimates prices, and picks materials
 * automatically. It keeps no state: player data and static tables are read at each call. For the
 * automatic choice, the Generate functions filter with IsSpare, rate each candidate and sort with
 * ComesFirst; ChooseMaterials then depends on that order, from the most worthy to the least. The
 * checks for evolution and awakening stand apart and judge a target, or a material against its
 * target.
 */
#include "features/growth/rooms/RoomRules.h"

#include "core/DebugLog.h"
#include "data/player/UserCardGroups.h"
#include "data/player/UserCards.h"
#include "data/player/UserData.h"
#include "data/player/UserRunes.h"
#include "data/static/CardDataBase.h"
#include "data/static/RuneData.h"
#include "features/growth/result/Lookups.h"
#include "platform/values/Numbers.h"
#include "platform/values/Text.h"
#include "ui/kit/common/Common.h"

namespace growth {
namespace {

constexpr int kDearestSpare = 90;   // cost
constexpr int kTolerableWaste = 9;  // experience

// While the decks have not come, anything may be in one.
bool InDeck(const UserCardInfo& card) {
  return !UserData::CardGroup() || UserData::CardGroup()->GetUserCardInfo(card.UserCardId());
}
bool InDeck(const UserRuneInfo& rune) {
  return !UserData::CardGroup() || UserData::CardGroup()->GetUserRuneInfo(rune.UserRuneId());
}

// Estimates are cut in single precision: 5 percent more than 100 is 104.
std::int64_t Times(float factor, std::int64_t amount) {
  return Bounded(Truncate(factor * static_cast<float>(amount)));
}
float Percent(int bonus) {
  const float share = static_cast<float>(bonus) * 0.01f;
  return 1 + share;
}

bool IsFood(const MaterialInfo& it) {
  return std::ranges::count(CardDataBase::DogFoodIDs, it.id) > 0;
}

bool IsEliminated(const MaterialInfo& it) {
  // Both ends belong to a range, so 8131 is eliminated, while 8150 and 8187 fall into the gaps. An
  // id that is not a number counts as 0 and lies in none.
  constexpr std::pair<int, int> kEliminateCard[] = {{8104, 8131}, {8138, 8149}, {8151, 8186}, {8188, 8199}};
  const std::int64_t id = Text::Whole(it.id).value_or(0);
  return std::ranges::any_of(kEliminateCard, [id](auto ids) { return id >= ids.first && id <= ids.second; });
}

std::vector<MaterialInfo> Ordered(std::vector<MaterialInfo> list) {
  // What gives no experience would never reduce the need in ChooseMaterials, yet would be used up.
  std::erase_if(list, [](const MaterialInfo& it) { return it.exp <= 0; });
  std::ranges::sort(list, ComesFirst);
  return list;
}

}  // namespace

UserCardInfo ListedCard(std::string_view id, bool decksOnly) {
  if (!decksOnly) return OwnedCard(id);
  // The copy held by the decks is wanted here; until they have come, the answer is an empty card.
  return UserData::CardGroup() ? UserData::CardGroup()->GetUserCardInfo(id) : UserCardInfo();
}

UserRuneInfo ListedRune(std::string_view id, bool decksOnly) {
  if (!decksOnly) return OwnedRune(id);
  return UserData::CardGroup() ? UserData::CardGroup()->GetUserRuneInfo(id) : UserRuneInfo();
}

bool CanBeStrengthened(const UserCardInfo& card) {
  if (!card) return false;
  // An owned card can be absent from the static table. It is refused here because `isContract`
  // below is read through that entry.
  if (!card.BaseCard()) {
    DebugLog::Log(fmt::format("====>缺失的卡牌：{} : {}", card.CardId(), card.UserCardId()));
    return false;
  }
  return card.Level() < LevelCap(card) && !card.BaseCard()->isContract();
}

bool CanBeStrengthened(const UserRuneInfo& rune) {
  return rune && rune.Level() < RuneData::MaxLevel;
}

bool IsMaterial(const UserCardInfo& card, bool untouchedOnly) {
  // The table entry is tested first, as the last condition reads it. Until the decks have come
  // InDeck is true, so no card passes.
  return card.BaseCard() && !(untouchedOnly && card.Level() > 0) && !InDeck(card) &&
         !card.BaseCard()->isContract();
}

bool IsMaterial(const UserRuneInfo& rune, bool untouchedOnly) {
  return rune.BaseRune() && !(untouchedOnly && rune.Level() > 0) && !InDeck(rune);
}

bool IsSpare(const UserCardInfo& card, bool untouchedOnly) {
  return IsMaterial(card, untouchedOnly) && !IsElite(card) && !card.Lock();
}

bool IsSpare(const UserRuneInfo& rune, bool untouchedOnly) {
  // The level is tested here because IsElite looks only at a rune's stars, whereas for a card it
  // covers the level too.
  return IsMaterial(rune, untouchedOnly) && !IsElite(rune) && rune.Level() < Common::RuneLevel_Warn;
}

bool IsElite(const UserCardInfo& card) {
  return FeedOf(card).star >= Common::Elite_Star || card.Level() >= Common::CardLevel_Warn;
}

bool IsElite(const UserRuneInfo& rune) {
  return FeedOf(rune).star >= Common::Elite_Star;
}

Feed FeedOf(const UserCardInfo& card) {
  const CardData* base = card.BaseCard();
  // Widened before the addition, so that a large experience cannot overflow an int.
  return base ? Feed{std::int64_t{card.Exp()} + base->BaseExp(), base->Star()} : Feed{};
}

Feed FeedOf(const UserRuneInfo& rune) {
  const RuneData* base = rune.BaseRune();
  return base ? Feed{std::int64_t{rune.Exp()} + base->BaseExp(), base->Star()} : Feed{};
}

std::int64_t calculateCardPrice(int targetStar, std::span<const Feed> materials, int bonus) {
  const float factor = 1 + static_cast<float>(bonus) / 100;
  std::int64_t sum = 0;
  // Each step is cut to a whole number. With table entries of 2 for the material's star and 3 for
  // the target's, 100 experience at a bonus of 5 becomes 104, then 208, then 624, and the price is
  // 620. Star 1 reads the first entry of a table.
  for (const Feed& it : materials)
    sum +=
        Times(static_cast<float>(Nearest(CardData::m_zn32CardBaseExp, it.star - 1)), Times(factor, it.exp));
  return BoundedProduct(sum, Nearest(CardData::m_zn32CardBaseChg, targetStar - 1)) / 10 * 10;
}

std::int64_t calculateRunePrice(int targetStar, std::span<const Feed> materials, int bonus) {
  std::int64_t sum = 0;
  // Unlike for cards, the stars of the material do not matter; only the target's star sets the
  // charge.
  for (const Feed& it : materials) sum += Times(Percent(bonus), it.exp);
  return BoundedProduct(sum, Nearest(RuneData::m_zn32RuneBaseChg, targetStar - 1)) / 10 * 10;
}

bool ComesFirst(const MaterialInfo& x, const MaterialInfo& y) {
  const auto worth = [](const MaterialInfo& it) {
    // Compared from left to right, larger first: food precedes everything else whatever its
    // experience, then experience and stars decide. The id comes last, so that equal cards keep a
    // fixed order.
    return std::tuple(IsFood(it), it.exp, it.star, Text::Whole(it.userID).value_or(0));
  };
  return worth(x) > worth(y);
}

std::vector<MaterialInfo> GenerateCardMaterialList(int bonus) {
  const std::vector<std::string> ids = UserData::Cards()->GetUserCardIDs();
  if (ids.empty()) DebugLog::Log("Found No Card!");
  std::vector<MaterialInfo> list;
  for (const std::string& id : ids) {
    const UserCardInfo card = OwnedCard(id);
    // Stricter than a choice by hand needs to be: only cards at level 0 without any experience,
    // and of cost 90 at most, are offered.
    if (!IsSpare(card, true) || card.Exp() != 0 || card.BaseCard()->Cost() > kDearestSpare) continue;
    const Feed feed = FeedOf(card);
    const float tenths = static_cast<float>(feed.star) * 0.1f;
    // The star weighs the experience, from 0.6 at one star to 1.0 at five. A card of three stars
    // with 100 experience at a bonus of 10 is rated 100 * 1.1 * 0.8 = 88. A bonus below 1 counts
    // as 1.
    const float exp = Percent(std::max(bonus, 1)) * static_cast<float>(feed.exp) * (tenths + 0.5f);
    list.push_back({Truncate(exp), card.CardId(), id});
  }
  return Ordered(std::move(list));
}

std::vector<MaterialInfo> GenerateRuneMaterialList(int bonus) {
  const std::vector<std::string> ids = UserData::Runes()->GetUserRuneIDs();
  if (ids.empty()) DebugLog::Log("Found No Rune!");
  std::vector<MaterialInfo> list;
  for (const std::string& id : ids) {
    const UserRuneInfo rune = OwnedRune(id);
    if (!IsSpare(rune, true) || rune.Exp() != 0) continue;
    const Feed feed = FeedOf(rune);
    // Stars do not weigh a rune's experience; they are handed on to settle ties in ComesFirst.
    list.push_back({Times(Percent(std::max(bonus, 1)), feed.exp), "", id, feed.star});
  }
  return Ordered(std::move(list));
}

// Takes candidates greedily in their order. For a need of 300 and candidates of 200, 150 and 100,
// it takes 200, passes over 150 because only 100 is still needed, and ends with 100.
std::vector<std::string> ChooseMaterials(std::span<const MaterialInfo> candidates, std::int64_t need,
                                         bool eliminate) {
  std::vector<std::string> chosen;
  for (const MaterialInfo& it : candidates) {
    // Up to 9 experience may be wasted: a need of 100 accepts 109 but not 110. The loop goes on
    // after a refusal, as a later candidate may be small enough.
    if ((eliminate && IsEliminated(it)) || it.exp - need > kTolerableWaste) continue;
    chosen.push_back(it.userID);
    need -= it.exp;
    if (need <= 0) break;
  }
  // Something is still needed, so the last candidate is added even if it wastes more. With a need
  // of 20 and candidates of 80 and 50, the loop takes neither and 50 is chosen here.
  if (need <= 0 || candidates.empty()) return chosen;
  const MaterialInfo& least = candidates.back();
  // The last candidate can only have been chosen last, so comparing with `chosen.back()` is enough
  // to keep an id from appearing twice.
  if (!(eliminate && IsEliminated(least)) && (chosen.empty() || chosen.back() != least.userID))
    chosen.push_back(least.userID);
  return chosen;
}

std::string RefuseLocked(const std::string& userCardId) {
  return OwnedCard(userCardId).Lock() ? "AwakingCardTip04" : "";
}

bool IsEvolutionTarget(const UserCardInfo& card, bool evolution, int maxStar) {
  const CardData* base = card.BaseCard();
  if (!base || base->isContract() || base->Race() == "98" || base->Star() > maxStar) return false;
  // Evolution wants a card exactly at the maximum level that has not evolved yet. The other mode
  // wants one that has, and levels above the maximum are fine there.
  if (evolution) return card.Level() == CardData::MaxLevel && !card.Evolution();
  return card.Level() >= CardData::MaxLevel && card.Evolution();
}

bool SuitsRace(const UserCardInfo& material, const UserCardInfo& target) {
  const std::string id = material.CardId(), race = target.BaseCard() ? target.BaseCard()->Race() : "";
  // Another copy of the target always suits. Otherwise the target's race decides: "5" takes only
  // 6004, "6" only 6005, and the other races take 6001, 6002 or 6003.
  if (id == target.CardId()) return true;
  if (race == "5") return id == "6004";
  if (race == "6") return id == "6005";
  return id == "6001" || id == "6002" || id == "6003";
}

bool IsEvolutionMaterial(const UserCardInfo& card, const UserCardInfo& target, bool evolution, int maxStar) {
  const CardData* base = card.BaseCard();
  if (!base || !target.BaseCard() || card.UserCardId() == target.UserCardId() || InDeck(card)) return false;
  // These limits hold for evolution only; the other mode accepts a material of any level, evolved
  // or not. Equal stars are required in both, even for the substitutes by race.
  if (evolution && (card.Evolution() || base->Star() > maxStar || card.Level() != CardData::MaxLevel))
    return false;
  return SuitsRace(card, target) && base->Star() == target.BaseCard()->Star();
}

bool CanAwaken(const UserCardInfo& card) {
  // The awaking level is text: a card that has none, or that has reached "3", cannot go further.
  return card.BaseCard() && card.Level() >= CardData::MaxLevel && !card.AwakingLevel().empty() &&
         card.AwakingLevel() != "3";
}

bool IsAwakeningMaterial(const UserCardInfo& card, const UserCardInfo& target) {
  // The material must be another copy of the same card at the same awaking level, and as it passes
  // CanAwaken, it has to be at the maximum level too.
  return CanAwaken(card) && card.UserCardId() != target.UserCardId() && card.CardId() == target.CardId() &&
         card.AwakingLevel() == target.AwakingLevel();
}

bool IsFullyGrown(const UserCardInfo& card) {
  // Measured against `Common::Card_Level_Max`, not the `CardData::MaxLevel` that evolution and
  // awakening use.
  return card.BaseCard() && card.Level() >= Common::Card_Level_Max;
}

}  // namespace growth
