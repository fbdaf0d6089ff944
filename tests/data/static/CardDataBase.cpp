/*
 * Feeds the shared card table made-up server answers and checks the records, lookups, filtered
 * lists and season names that come out. A table test sets an answer, refreshes the table through
 * TableTest and then reads the new cards through Cards(). The hub test builds a table of its own
 * instead, because one table asks for the harmonious cards only once. The race test needs neither
 * a server nor a table.
 */
#include "data/static/CardDataBase.h"

#include "data/static/TableTest.h"

namespace {

const CardDataBase& Cards() {
  return CardDataBase::Instance();
}

class CardDataBaseTest : public TableTest {
 protected:
  // The list is pasted in as raw JSON, and the refresh has to succeed, so this suits only lists
  // that the table accepts.
  void Answer(const std::string& cards) {
    server.SetAnswer("card.php?do=GetAllCard", R"({"data": {"Cards": )" + cards + "}}");
    EXPECT_TRUE(Refresh(CardDataBase::Instance()));
  }
  static std::string Ids(unsigned mask) {
    std::vector<std::string> ids;
    for (const CardData* card : Cards().GetCards(mask)) ids.push_back(card->CardId());
    return Text::Join(ids, " ");
  }
};

TEST_F(CardDataBaseTest, ReadsWhatServersLeaveOut) {
  Answer(R"([{"CardId": 9999, "Name": "Plain", "Race": "3", "Attack": "12", "Shimmer": null, "Skill": ""},
             {"CardId": "10500", "CardName": "Contract", "Name": "-", "Race": "3", "Skill": "901_7",
              "HpArray": ["5", 6, ""]}])");
  const CardData& plain = *Cards().GetCardForID("9999");
  EXPECT_EQ(plain.CardName(), "Plain");
  EXPECT_EQ(plain.Star(), 1);
  EXPECT_EQ(plain.Attack(), 12);
  // One sum covers two gaps: MaxInDeck is absent and Shimmer is null, and both read as 0.
  EXPECT_EQ(plain.MaxInDeck() + plain.Shimmer(), 0);
  EXPECT_EQ(plain.Race(), "3");
  EXPECT_FALSE(plain.isContract());
  EXPECT_FALSE(plain.CanDecompose());
  EXPECT_TRUE(CardData(Json::Parse(R"({"CanDecompose": "1"})")).CanDecompose());
  EXPECT_TRUE(plain.HpArray().empty());
  EXPECT_EQ(plain.FirstSkill(), "");
  EXPECT_FALSE(plain.HasTagSkill());
  // An empty Skill still gives one tag, the empty text, and not an empty list.
  EXPECT_EQ(Cards().GetTags("9999"), std::vector<std::string>{""});

  const CardData& contract = *Cards().GetCardForID("10500");
  EXPECT_EQ(&contract, Cards().GetCardForName("Contract"));
  EXPECT_EQ(contract.Race(), "10000");
  EXPECT_TRUE(contract.isContract());
  // The empty text becomes 0 and is not dropped, so later entries would keep their places.
  EXPECT_EQ(contract.HpArray(), (std::vector{5, 6, 0}));
  EXPECT_TRUE(contract.HasTagSkill());
  EXPECT_EQ(Cards().GetTagString("10500"), "Lamplighter");

  EXPECT_EQ(Cards().GetCardForID(""), nullptr);
  EXPECT_EQ(Cards().GetCardForName("Nobody"), nullptr);
  EXPECT_EQ(Cards().GetCardDataForID("9999")["Name"].text(), "Plain");
  EXPECT_FALSE(Cards().GetCardDataForID("1"));
}

TEST_F(CardDataBaseTest, ShowsTheBestFirst) {
  Answer(R"([{"CardId": 1, "Race": "1", "Color": 2}, {"CardId": 2, "Race": "6", "Color": 2},
             {"CardId": 3, "Race": "1", "Color": 5}, {"CardId": 4, "Race": "5", "Color": 9},
             {"CardId": 10, "Race": "1", "Color": 2}, {"CardId": 6, "Race": "97", "Color": 3},
             {"CardId": 10001, "Race": "1", "Color": 3}])");
  // Color goes first, descending (9, 5, then 2), then Race, so 2 of race 6 precedes the race 1
  // cards, then the id, so 10 precedes 1. Cards 6 (race 97) and 10001 are left out even with all
  // bits set.
  EXPECT_EQ(Ids(CardMask::Race_All | CardMask::Star_All), "4 3 2 10 1");
  EXPECT_EQ(Ids(CardMask::Race_1 | CardMask::Star_All), "3 10 1");
  // Star_5 also takes in card 4, whose Color is 9.
  EXPECT_EQ(Ids(CardMask::Race_All | CardMask::Star_5), "4 3");
  // Without a race bit no card matches, whatever the stars.
  EXPECT_EQ(Ids(CardMask::Star_All), "");
}

TEST_F(CardDataBaseTest, KnowsWhatTheHubAsksFor) {
  server.SetAnswer("awakingCard.php?do=GetAwakingCard",
                   R"({"data": {"AwakingCardInfos": {"2": {"Order": [1]}}}})");
  server.SetAnswer("resources.php?do=Default", R"({"data": {"CardIds": [7, "9"]}})");
  CardDataBase cards;  // the shared one may have asked in another test
  cards.QueryAwakingCard();
  cards.NetSGetAllHarmoniousCard();
  // Both requests are answered while the stage steps. The answer holds a bare 7, which is found
  // under the text "7".
  EXPECT_TRUE(
      StepUntil([&] { return cards.checkeCardHarmonious("7") && cards.m_SeasionCardNames.size() == 4; }));
  EXPECT_TRUE(StepUntil([&] { return cards.GetAwakingCardDataForID("2")["Order"].size() == 1; }));
  EXPECT_FALSE(cards.GetAwakingCardDataForID("3"));
  EXPECT_FALSE(cards.checkeCardHarmonious("8"));
  std::string names;
  for (auto& [season, name] : cards.m_SeasionCardNames) names += fmt::format("{} {}|", season, name);
  EXPECT_EQ(names, "-1 Traditional|0 All seasons|1 Season of First Light|2 Season of the Long Tide|");

  cards.NetSGetAllHarmoniousCard();
  EXPECT_EQ(server.Requests("resources.php?do=Default").size(), 1u) << "once is enough";
}

TEST(CardRaces, HaveNamesAndIcons) {
  EXPECT_EQ(CardDataBase::GetCardRaceStringId("97"), "Card_Race97");
  EXPECT_EQ(CardDataBase::GetCardRaceTexturePath("2"), "GUI/CardAwake/texture/icon_zhongzu_senglin");
  EXPECT_EQ(CardDataBase::GetCardRaceStringId("99"), "items");
  EXPECT_EQ(CardDataBase::GetCardRaceTexturePath("99"), "");
  EXPECT_EQ(CardDataBase::GetCardRaceStringId("7"), "");
}

}  // namespace
