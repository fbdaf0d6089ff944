/*
 * Checks the arithmetic and ordering behind the gacha windows on hand-made JSON, without a window
 * or a server. The rules cover how a pool is paid, which results are decomposed, how much can be
 * bought and how the capsule game runs. Cases sit in tables where a rule has many edges, and the
 * failure text names the input where the values alone would not tell.
 */
#include <gtest/gtest.h>

#include "features/gacha/capsule/CapsuleRound.h"
#include "features/gacha/pray/Pool.h"
#include "features/gacha/results/Decomposition.h"
#include "features/gacha/shops/ExchangItems_MsgBox.h"
#include "features/gacha/shops/PrayShop.h"
#include "ui/kit/text/HeldOfNeeded.h"

namespace gacha {
namespace {

TEST(GachaRules, HowAPoolIsPaid) {
  struct Case {
    const char* status;
    int stones, tickets;
    Draw draw;
    const char* shown;
    Payment::Press press;
  };
  // Status 1 takes stones, 2 takes tickets, and 3 takes tickets if they suffice, otherwise stones:
  // 9 tickets pay for one prayer but not for ten at 10, so the price becomes 18 stones. A price
  // beyond the purse is coloured. Too few stones lead to an offer, too few tickets to nothing, and
  // the unknown status 9 may still be confirmed.
  const Case cases[] = {
      {"1", 18, 99, Draw::Ten, "00 18", Payment::Confirm},
      {"1", 17, 99, Draw::Ten, "00 [f08a7c]18[-]", Payment::OfferStones},
      {"1", 2, 0, Draw::Once, "00 2", Payment::Confirm},
      {"2", 0, 10, Draw::Ten, "T 10", Payment::Confirm},
      {"2", 99, 9, Draw::Ten, "T [f08a7c]10[-]", Payment::Nothing},
      {"3", 99, 9, Draw::Once, "T 1", Payment::Confirm},
      {"3", 99, 9, Draw::Ten, "00 18", Payment::Confirm},
      {"3", 17, 9, Draw::Ten, "00 [f08a7c]18[-]", Payment::OfferStones},
      {"9", 0, 0, Draw::Once, "00 [f08a7c]2[-]", Payment::Confirm},
  };
  Json pool = Json::Parse(R"({"StoneCost": "2", "StoneTenTimesBatchCost": "18", "PropCost": "1",
                              "PropTenTimesBatchCost": "10", "PropId": "T"})");
  for (const Case& it : cases) {
    pool.set("ChooseStatus", it.status);
    pool.set("UserPropNum", it.tickets);
    const UserInfo player(Json::Object({{"InoriStone", it.stones}}));
    const Payment payment = PaymentFor(pool, player, it.draw);
    EXPECT_EQ(payment.picture + " " + PriceText(payment.price, payment.purse(player)), it.shown)
        << pool.dump();
    EXPECT_EQ(payment.press, it.press) << pool.dump();
  }
}

TEST(GachaRules, ASelectionNeedsRaritiesAndTypesOrNothing) {
  // Rarities and types are gathered separately and then combined: rarity 2 with type 3 and rarity
  // 1 with type 1 save both types under both rarities. The unknown type 8 and rarity 6 are
  // dropped. One side without the other is invalid and saves as empty.
  const struct {
    const char *stored, *saved;
    bool valid;
  } cases[] = {
      {R"({"2": ["3"], "1": [1, "8"]})", R"({"1":["1","3"],"2":["1","3"]})", true},
      {"{}", "{}", true},
      {R"({"4": []})", "{}", false},
      {R"({"6": ["1"]})", "{}", false},
  };
  for (const auto& it : cases) {
    const Selection selection = Selection::Of(Json::Parse(it.stored));
    EXPECT_EQ(selection.AsDefault().dump(), it.saved);
    EXPECT_EQ(selection.IsValid(), it.valid) << it.stored;
  }
}

TEST(GachaRules, MarksAreSentAsDeparturesFromTheServersDefault) {
  const Json defaults = Json::Parse(R"({"5": ["1"]})");
  Decomposition marks(Json::Parse(R"([{"RairtyId": "5", "Type": "1"}, {"RairtyId": "5", "Type": "2"},
                                      {"RairtyId": "2", "Type": "1"}, {"RairtyId": "6", "Type": "1"}])"),
                      defaults);
  const auto sent = [&] { return marks.From(defaults).decompose + "|" + marks.From(defaults).keep; };
  EXPECT_EQ(sent(), "|");
  // Cell 0 is marked by default, so switching it puts 1 into the second list. The others are
  // listed in the order they were switched, hence "4_3".
  for (int index : {3, 0, 2}) marks.Switch(index);
  EXPECT_EQ(sent(), "4_3|1");
  EXPECT_EQ(marks.totalPoint(), 200) << "an unknown rarity is worth nothing";
  marks.Switch(0);
  EXPECT_EQ(sent(), "4_3|");
  // MarkBy replaces all earlier marks: 4 and 3 are gone and cell 2 alone matches.
  marks.MarkBy(Json::Parse(R"({"5": ["2"]})"));
  EXPECT_EQ(sent(), "2|1");
}

TEST(GachaRules, HowManyCanBeBought) {
  // Terms are funds, price and an optional limit: 250 at 100 buys 2, whatever the limit of 3. Free
  // goods need a limit to give a number, and negative funds or prices give 0.
  const std::pair<ExchangItems_MsgBox::Terms, int> cases[] = {
      {{250, 100, {}}, 2}, {{1000, 100, 3}, 3}, {{250, 100, 3}, 2}, {{250, 100, 0}, 0},
      {{250, 0, {}}, 0},   {{0, 0, 3}, 3},      {{-5, 1, 3}, 0},    {{5, -1, 3}, 0}};
  for (const auto& [terms, most] : cases) EXPECT_EQ(terms.Most(), most) << terms.funds << " " << terms.price;
}

TEST(GachaRules, GoodsOnSaleComeFirst) {
  for (auto [sent, shown] : {std::pair{"abCD", "CDab"}, {"abC", "Cba"}, {"ABc", "ABc"}}) {
    Json goods = Json::Array();
    // Capitals are on sale. Both groups must keep the order in which they were sent.
    for (char name : std::string(sent))
      goods.push(Json::Object(
          {{"Title", std::string(1, name)}, {"InoriTimesStatus", std::islower(name) ? "1" : "0"}}));
    std::string order;
    for (const Json& entry : PrayShop::OnSaleFirst(goods)) order += entry["Title"].text();
    EXPECT_EQ(order, shown);
  }
}

TEST(GachaRules, TheThirdFinalAwardCanBeWonAgain) {
  for (int chosen : {1, 3}) {
    CapsuleRound round(Json::Parse(R"({"AcTivityInfo": {"FinalAward": {"a": {}, "b": {}, "c": {}}}})"));
    round.ChooseFinalAward(chosen);
    const Json draw = Json::Object({{"AwardId", "Final"}});
    round.Book(draw);
    EXPECT_TRUE(round.won(CapsuleRound::kFinal));
    // The third final award counts as won but is not marked as taken, so it can be drawn again.
    EXPECT_EQ(round.AwardOf(draw).has("Get"), chosen != 3);
  }
}

TEST(GachaRules, TheSpinJumpsAmongOpenSlotsAndSlowsDown) {
  const auto steps = PlanSpin({0, 8}, 3.5);
  ASSERT_EQ(steps.size(), 24u);
  EXPECT_EQ(steps[0].light, -1);
  // No light comes on at step 0; after that the two open slots take turns, so no slot lights twice
  // running.
  for (std::size_t i = 1; i < steps.size(); ++i) EXPECT_EQ(steps[i].light, i % 2 ? 8 : 0);
  EXPECT_NEAR(steps[17].seconds, 0.14, 1e-9);
  EXPECT_NEAR(steps[18].seconds, 0.18, 1e-9);
  EXPECT_NEAR(steps[23].seconds, 0.40, 1e-9);
}

}  // namespace
}  // namespace gacha
