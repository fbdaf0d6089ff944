/*
 * Checks how owned cards and runes are filtered and sorted for the deck lists. CardFilter is
 * called like a function on a card and passes it when each test that is set agrees; InSeason
 * decides on its own whether a season list matches. ListCards and ListRunes then order what is
 * left, and their order is checked against values read back from OwnedCard and OwnedRune.
 */
#include "core/GameClient.h"
#include "data/static/CardData.h"
#include "data/static/RuneData.h"
#include "features/decks/DeckTour.h"
#include "features/decks/lists/Owned.h"
#include "platform/values/Text.h"

namespace {

using decks::CardFilter;
using CardFilterTour = DeckTour;

TEST(CardSeasons, AreWholeItemsOfTheList) {
  struct Case {
    const char* seasons;
    int filter;
    bool in;
  };
  // Items are compared whole, so 1 is not found in "11,12". Filter -1 asks for cards of season 0
  // and no other: "0" passes and "0,3" does not. An empty list matches no season, not even 0.
  for (const Case& it :
       {Case{"3", 3, true}, Case{"0,3", 3, true}, Case{"11,12", 1, false}, Case{"0", -1, true},
        Case{"0,3", -1, false}, Case{"0,3", 0, true}, Case{"3", 0, false}, Case{"", 0, false}}) {
    EXPECT_EQ(decks::InSeason(CardData(Json::Object({{"SeasonCard", it.seasons}})), it.filter), it.in)
        << it.seasons << " in " << it.filter;
  }
}

TEST_F(CardFilterTour, EachTestDecides) {
  const UserCardInfo hero = decks::OwnedCard("50001"), contract = decks::OwnedCard("50035");
  const UserCardInfo unknown(UserCardInfo::Values{.userCardId = "7", .baseCardId = "7777"});
  // These two differ in SoulMark alone. With 2 the card counts for its camp 2; with 1 it is
  // treated as having camp 0.
  const UserCardInfo released({.userCardId = "8", .baseCardId = "1", .SoulMark = 2, .GodGraceCamp = 2});
  const UserCardInfo bound({.userCardId = "9", .baseCardId = "1", .SoulMark = 1, .GodGraceCamp = 2});
  const std::string tag = hero.GetTags().front(), lower = Text::Lower(hero.BaseCard()->CardName());
  struct Case {
    CardFilter filter;
    UserCardInfo card;
    bool passes;
  };
  // A card without any data fails even the empty filter. Several tags must all be present, and
  // blanks around a name are ignored. With unknownToo a card missing from the tables may pass, but
  // not when a star is asked for.
  const Case cases[] = {{{}, {}, false},
                        {{.star = UIStar::FiveStar, .race = UICardRace::KingdomRace}, hero, true},
                        {{.star = UIStar::FourStar}, hero, false},
                        {{.race = UICardRace::HellRace}, hero, false},
                        {{.kind = CardFilter::Kind::Ordinary}, contract, false},
                        {{.kind = CardFilter::Kind::Contract}, contract, true},
                        {{.allRaces = {1, 98}}, contract, false},
                        {{.tags = {tag}}, hero, true},
                        {{.tags = {tag, "another"}}, hero, false},
                        {{.name = lower}, hero, true},
                        {{.name = " " + lower + " "}, hero, true},
                        {{.name = lower + "?"}, hero, false},
                        {{.lockedOnly = true}, hero, true},
                        {{.lockedOnly = true}, contract, false},
                        {{.camps = std::set{2}}, released, true},
                        {{.camps = std::set{2}}, bound, false},
                        {{.camps = std::set{0}}, bound, true},
                        {{.excluded = {"50001"}}, hero, false},
                        {{}, unknown, false},
                        {{.season = 0, .unknownToo = true}, unknown, true},
                        {{.star = UIStar::OneStar, .unknownToo = true}, unknown, false}};
  // The distance between the two pointers is the index of the case, which names the row that
  // failed.
  for (const Case& it : cases) EXPECT_EQ(it.filter(it.card), it.passes) << "case " << &it - cases;

  const std::string locale = *GameClient::Instance().m_strLocale;
  // In this locale the lower-case name no longer finds the card. The old value is put back because
  // the instance is shared with the tests that follow.
  GameClient::Instance().m_strLocale = "zh_CN";
  EXPECT_FALSE(CardFilter{.name = lower}(hero));
  GameClient::Instance().m_strLocale = locale;

  EXPECT_EQ(decks::TagsCaption({}), "Tags");
  EXPECT_EQ(decks::TagsCaption({"x", "y"}), "x, y");
  EXPECT_EQ(decks::TagsCaption({"x", "y", "z"}), "x...");
}

TEST_F(CardFilterTour, UpListsTheLargestFirst) {
  using Measure = int (*)(const std::string&);
  const auto expect = [](const Ids& ids, Measure measure, int sort) {
    const bool up = sort % 2 == 1;
    // A list of equal values would count as sorted in both directions, so the two ends have to
    // differ for the check to mean anything.
    EXPECT_NE(measure(ids.front()), measure(ids.back())) << sort;
    EXPECT_TRUE(std::ranges::is_sorted(ids, {}, [&](const std::string& id) {
      return up ? -measure(id) : measure(id);
    })) << sort;
  };
  // The sort types come in pairs, the odd one being "up", and these must stand in the order of the
  // pairs: types 5 and 6 give (5 - 1) / 2 = (6 - 1) / 2 = 2, the cost.
  const Measure ofCards[] = {
      [](const std::string& id) { return decks::OwnedCard(id).BaseAttack() + decks::OwnedCard(id).AddAtk(); },
      [](const std::string& id) { return decks::OwnedCard(id).BaseHp() + decks::OwnedCard(id).AddHp(); },
      [](const std::string& id) { return decks::OwnedCard(id).DeckCost(); },
      [](const std::string& id) { return decks::OwnedCard(id).Level(); }};
  for (int sort = 1; sort <= 8; ++sort)
    expect(decks::ListCards(static_cast<UICardSortType>(sort), {}), ofCards[(sort - 1) / 2], sort);
  const Measure ofRunes[] = {[](const std::string& id) { return decks::OwnedRune(id).Level(); },
                             [](const std::string& id) { return decks::OwnedRune(id).BaseRune()->Star(); }};
  for (int sort = 1; sort <= 4; ++sort)
    expect(decks::ListRunes(static_cast<UIRuneSortType>(sort), {}), ofRunes[(sort - 1) / 2], sort);
  // A sort type that does not exist must still give a usable list.
  EXPECT_EQ(decks::ListCards(static_cast<UICardSortType>(77), {}).front(), "50036");
}

}  // namespace
