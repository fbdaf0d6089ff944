/*
 * Checks the figures and filters behind exchanging, decomposing and selling. Plain tests feed
 * numbers and Json straight into the functions, while the fixture tests run inside the tour's
 * client. WhatMayGo plants a server answer, fetches cards and runes into UserData and then puts
 * one question after another to the same ids, so the answer must be set before the fetch. Many
 * results are compared as short strings, which show a wrong order as well as a wrong choice.
 */
#include "features/exchange/cards/ExchangeRules.h"

#include "features/exchange/TradeTour.h"
#include "features/exchange/runes/MuseItems.h"

using namespace exchange;

namespace {

using ExchangeRules = TradeTour;

TEST(ExchangeFigures, UniversalChipsFillWhatIsMissing) {
  const struct {
    Chips chips;
    bool universalFirst, ready;
    const char* after;  // own, universal
  } cases[] = {{{8, 5, 10, 2}, false, true, "0 3"},   {{8, 5, 10, 2}, true, true, "3 0"},
               {{8, 20, 10, 2}, true, true, "6 12"},  {{12, 5, 10, 0}, false, true, "2 5"},
               {{1, 10, 3, 2}, false, false, "1 10"}, {{4, 5, 10, 0}, true, false, "4 5"},
               {{4, 5, 0, 0}, false, false, "4 5"}};
  // The third number is the need and the fourth the least that must be own chips. With 8 own, 20
  // universal, a need of 10 and 2 of them own, universal chips cover at most 8, which leaves 6 and
  // 12. When ready() is false, as with a need of 0, subNum changes nothing.
  for (auto it : cases) {
    EXPECT_EQ(it.chips.ready(), it.ready) << it.after;
    it.chips.subNum(it.universalFirst);
    EXPECT_EQ(fmt::format("{} {}", it.chips.own, it.chips.universal), it.after);
  }
  EXPECT_EQ((Chips{3, 0, 10, 0}.Counter()), "3/10");
  EXPECT_EQ((Chips{1, 9, 3, 2}.Counter()), "1/[ff0000]2[-]/3");
}

TEST(ExchangeFigures, YieldsAreSummedAsTheyCame) {
  const Json awards =
      ChipAwards(Json::Parse(R"({"1": [{"ChipId": 9, "ChipNum": 3}, {"ChipId": 2, "ChipNum": 1}],
                                                 "2": [{"ChipId": 9, "ChipNum": 3}], "3": []})"));
  // Chip 9 comes twice with 3 and adds up to 6; the order is that of first appearance.
  EXPECT_EQ(awards, Json::Array({ChipAward("9", 6), ChipAward("2", 1)}));
}

TEST_F(ExchangeRules, EachCardHasItsPool) {
  const Json list = Json::Parse(R"({"supernum6": "60", "data": {"CardChips": [
      {"CardId": "6001", "ChipNum": 30}, {"CardId": 6002, "ChipNum": "40"}]}})");
  const struct {
    const char *card, *star;
    int size;
  } cases[] = {{"6", "3", 30}, {"10", "4", 40},   {"12", "5", 0},   {"50", "4", 60},
               {"3", "2", 0},  {"6004", "5", 60}, {"404", "4", 40}, {"404", "6", 0}};
  // Cards 6 and 10 find the entries 6001 and 6002, cards 50 and 6004 read supernum6, and a pool
  // without an entry counts as 0.
  for (const auto& it : cases)
    EXPECT_EQ(PoolSize(list, PoolOf(Json::Object({{"CardId", it.card}, {"Star", it.star}}))), it.size)
        << it.card;
}

TEST_F(ExchangeRules, WhatMayGo) {
  server.SetAnswer("card.php?do=GetUserCards", R"({"data": {"Cards": [
      {"UserCardId": "1", "CardId": "6", "Level": 0}, {"UserCardId": "2", "CardId": "6", "Level": 4},
      {"UserCardId": "3", "CardId": "6", "Level": 5}, {"UserCardId": "4", "CardId": "10", "Level": 4},
      {"UserCardId": "5", "CardId": "12", "Level": 0}, {"UserCardId": "6", "CardId": "6", "Level": 0, "Lock": "1"},
      {"UserCardId": "7", "CardId": "10001", "Level": 0}, {"UserCardId": "50002", "CardId": "6", "Level": 0}]}})");
  Fetch(UserData::RequestUserCards());
  Fetch(UserData::RequestUserRunes());
  const auto passing = [](const Ids& ids, auto test) {
    std::string all;
    for (const std::string& id : ids) all += test(id) ? id + " " : "";
    return all;
  };
  const Ids cards{"1", "2", "3", "4", "5", "6", "7", "50002", "404"}, runes{"60003", "60005", "60008", "404"};
  // Card 6 is locked and 404 is not owned, so neither is listed.
  EXPECT_EQ(passing(cards, IsListedToDecompose), "1 2 3 4 5 ");
  EXPECT_EQ(passing(cards, IsDecomposable), "4 5 ");
  EXPECT_EQ(passing(cards, IsPreciousToDecompose), "3 5 ");
  EXPECT_EQ(passing(cards, [](auto& id) { return IsCardListedToSell(id, true); }), "1 5 6 ");
  EXPECT_EQ(passing(cards, [](auto& id) { return IsCardSellable(id, false); }), "1 2 ");
  EXPECT_EQ(passing(cards, [](auto& id) { return IsPreciousToSell({id}, {}); }), "3 4 5 ");
  EXPECT_EQ(passing(runes, [](auto& id) { return IsRuneListedToSell(id, false); }), "60005 60008 ");
  EXPECT_EQ(passing(runes, IsRuneSellable), "60005 ");
  // An id that nobody owns adds nothing to the price.
  EXPECT_EQ(PriceOf({"1", "404"}, {"60005"}), 900 + 600);
}

TEST_F(ExchangeRules, ADealIsListedAndFilledUp) {
  const auto lines =
      ShowHandleRusult::Lines(Json::Parse(R"({"Coins": 50, "Sells": [{"Type": 3, "Value": 9, "Num": 1}],
      "Rewards": [{"Type": 2, "Value": 4, "Num": 1}, {"Type": "1", "Value": "4", "Num": 2}]})"),
                              50);
  std::string names;
  for (const auto& line : lines) names += line.name + " ";
  // Four blank rows, 4_5 to 4_8, bring the list up to nine.
  EXPECT_EQ(names, "0_0 0_1 0_2 1_0 1_1 4_5 4_6 4_7 4_8 ");
  EXPECT_EQ(lines.at(1).text, "[ffff00]Foundation of Wick[-]\t[ffffff]* 1[-]");
  EXPECT_EQ(lines.at(2).text, "[ff00ff]Purple fragment[-]\t[ffffff]* 2[-]");
  EXPECT_EQ(lines.at(4).text, "");
}

}  // namespace
