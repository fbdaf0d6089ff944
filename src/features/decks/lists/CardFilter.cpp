/*
 * Turns a sort and a filter into the list of ids to show. ListCards and ListRunes let the
 * collection sort itself by a key, drop the ids that the filter refuses, and reverse the rest
 * unless the order runs from the start. A card is tested in two steps, first the player's own copy
 * and then its table entry, and the second test also works alone. The same filter fields feed the
 * helpers for seasons, names and tags.
 */
#include "features/decks/lists/CardFilter.h"

#include <algorithm>

#include "core/GameClient.h"
#include "data/player/UserCards.h"
#include "data/player/UserData.h"
#include "data/player/UserRunes.h"
#include "data/static/CardDataBase.h"
#include "data/static/RuneData.h"
#include "data/static/SkillData.h"
#include "data/static/SkillDataBase.h"
#include "platform/values/Text.h"
#include "ui/kit/common/Common.h"

namespace decks {
namespace {

constexpr int kSoulReleased = 2;  // only such a card belongs to its camp

// The order that belongs to each sort, by the number of the sort.
constexpr Order<CardSortType> kCardOrders[] = {
    {CardSortType::OrderByGetTime},    {CardSortType::OrderByAttack},   {CardSortType::OrderByAttack, true},
    {CardSortType::OrderByHp},         {CardSortType::OrderByHp, true}, {CardSortType::OrderByCost},
    {CardSortType::OrderByCost, true}, {CardSortType::OrderByLevel},    {CardSortType::OrderByLevel, true},
    {CardSortType::OrderById},         {CardSortType::OrderById, true}};
// Row picks by position, so each row must stand at the number of its UIRuneSortType; a value added
// in the middle of the enum needs its row in the same place.
constexpr Order<RuneSortType> kRuneOrders[] = {{RuneSortType::OrderByGetTime},
                                               {RuneSortType::OrderByLevel},
                                               {RuneSortType::OrderByLevel, true},
                                               {RuneSortType::OrderByStar},
                                               {RuneSortType::OrderByStar, true}};

auto Row(const auto& orders, auto sort) {
  const auto number = static_cast<std::size_t>(sort);
  // The eleven card rows answer to 0 to 10. Anything beyond gets row 0, by time of getting, and so
  // does a negative value, which turns into a huge unsigned one.
  return orders[number < std::size(orders) ? number : 0];
}

bool Has(const std::vector<std::string>& texts, const std::string& text) {
  return std::ranges::find(texts, text) != texts.end();
}

int CampOf(const UserCardInfo& card) {
  // Mark 2 with camp 3 gives 3; mark 1 with camp 3 gives 0, and so does mark 2 with camp -1.
  return card.SoulMark() == kSoulReleased ? std::max(card.GodGraceCamp(), 0) : 0;
}

bool NameHolds(const std::string& name, std::string_view written) {
  // Spaces alone trim to an empty part, which every name contains, so such a search refuses
  // nothing. Case is ignored except under zh_CN, where the texts are compared as they are.
  const std::string_view part = Text::Trim(written);
  if (*GameClient::Instance().m_strLocale == "zh_CN") return name.find(part) != std::string::npos;
  return Text::Lower(name).find(Text::Lower(part)) != std::string::npos;
}

}  // namespace

Ids SplitIds(std::string_view joined) {
  return Text::Pieces(joined, "_");
}

std::string JoinIds(Ids ids) {
  // Removed before joining, so that an empty slot leaves no doubled "_": "", "50001" becomes
  // "50001".
  std::erase(ids, "");
  return Text::Join(ids, "_");
}

bool InSeason(const CardData& card, int season) {
  // The whole text must be "0" here, while below one piece of the comma list is enough. Whole
  // pieces are compared, so season 1 is not found in "11,12".
  if (season == kNoSeason) return card.SeasonCard() == "0";
  return Has(Text::Split(card.SeasonCard(), ","), std::to_string(season));
}

bool CardFilter::operator()(const UserCardInfo& card) const {
  if (!card || (kind != Kind::Any && card.IsContract() != (kind == Kind::Contract))) return false;
  // Camps that are not set let every card pass, but a set without members refuses them all.
  if ((lockedOnly && !card.Lock()) || (camps && !camps->contains(CampOf(card)))) return false;
  if (!excluded.empty() && Has(excluded, card.UserCardId())) return false;

  const CardData* base = card.BaseCard();
  // Star and race cannot be judged without a table entry, so asking for either refuses the card.
  // Season, name and tags are not looked at in this case.
  if (!base) return unknownToo && star == UIStar::AllStar && race == UICardRace::AllRace;
  return (*this)(*base);
}

bool CardFilter::operator()(const CardData& card) const {
  if (star != UIStar::AllStar && card.Star() != static_cast<int>(star)) return false;
  // Holds beside the chosen race: with onlyRaces {1, 2} and race 3 nothing passes. By contrast,
  // allRaces counts only while AllRace is chosen.
  if (!onlyRaces.empty() && !onlyRaces.contains(Text::IntOr(card.Race()))) return false;
  if (race != UICardRace::AllRace) {
    if (Text::IntOr(card.Race()) != static_cast<int>(race)) return false;
  } else if (!allRaces.empty() && !allRaces.contains(Text::IntOr(card.Race()))) {
    return false;
  }
  if (season && !InSeason(card, *season)) return false;
  if (!name.empty() && !NameHolds(card.CardName(), name)) return false;
  if (tags.empty()) return true;
  // The tags are looked up last, and only for cards that have passed every other test.
  const std::vector<std::string> its = CardDataBase::Instance().GetTags(card.CardId());
  return std::ranges::all_of(tags, [&](const std::string& tag) { return Has(its, tag); });
}

bool RuneFilter::operator()(const UserRuneInfo& rune) const {
  if (!rune) return false;
  const RuneData* base = rune.BaseRune();
  // A rune without a table entry passes only while neither star nor property is asked for; unlike
  // cards, this needs no extra flag.
  return (star == UIStar::AllStar || (base && base->Star() == static_cast<int>(star))) &&
         (property == UIRuneProperty::AllProperty ||
          (base && Text::IntOr(base->Property()) == static_cast<int>(property)));
}

Order<CardSortType> OrderOf(UICardSortType sort) {
  return Row(kCardOrders, sort);
}
Order<RuneSortType> OrderOf(UIRuneSortType sort) {
  return Row(kRuneOrders, sort);
}

Ids ListCards(UICardSortType sort, const CardFilter& filter) {
  UserCards* cards = UserData::Cards().get();
  if (!cards) return {};
  cards->SetCardsSortType(OrderOf(sort).key);
  // Fetched after the sort key is set, because the ids come in the collection's own order.
  Ids ids = cards->GetUserCardIDs();
  std::erase_if(ids, [&](const std::string& id) { return !filter(cards->GetUserCardInfo(id)); });
  // Attacks of 100, 200 and 300 come out as 300, 200, 100 for row 1 of kCardOrders and stay
  // ascending for row 2.
  if (!OrderOf(sort).fromStart) std::ranges::reverse(ids);
  return ids;
}

Ids ListRunes(UIRuneSortType sort, const RuneFilter& filter) {
  UserRunes* runes = UserData::Runes().get();
  // Runes that are not loaded give an empty list, which looks the same as a filter that nothing
  // passes.
  if (!runes) return {};
  runes->SetRunesSortType(OrderOf(sort).key);
  Ids ids = runes->GetUserRuneIDs();
  std::erase_if(ids, [&](const std::string& id) { return !filter(runes->GetUserRuneInfo(id)); });
  if (!OrderOf(sort).fromStart) std::ranges::reverse(ids);
  return ids;
}

std::map<std::string, bool> AllTags(const std::vector<std::string>& chosen) {
  std::map<std::string, bool> tags;
  SkillDataBase::Instance().EachSkillData([&](const SkillData& skill) {
    if (!skill.HasTag()) return;
    // A tag shared by several skills is written again with the same value, so the map holds it
    // once.
    for (const std::string& tag : Text::Split(skill.AffectValue(), ",")) tags[tag] = Has(chosen, tag);
  });
  return tags;
}

std::string TagsCaption(const std::vector<std::string>& chosen) {
  if (chosen.empty()) return Common::FillByKey("common-skill-tag");
  // Two tags read "a, b"; with a third the caption shortens to "a...".
  return chosen.size() > 2 ? chosen.front() + "..." : Text::Join(chosen, ", ");
}

}  // namespace decks
