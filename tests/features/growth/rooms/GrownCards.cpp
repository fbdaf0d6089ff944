/*
 * Plays the two washes for items, force, fetters and camps, and checks that the player is asked
 * before a skill is lost or an unseen price is paid. After a choice and a press come the reveal
 * and the result, and meanwhile the client fetches the price of the next step. Requests are
 * refused or delayed at chosen points, and the number of purchases sent tells whether the client
 * waited for the player. One test leaves the windows aside and measures in the sample game how
 * growth raises a card's attack.
 */
#include "RoomTour.h"
#include "sample/battle/Decks.h"
#include "sample/world/Lists.h"

namespace {

constexpr const char* kForce = "force.php?do=GetUserCardForce";

TEST_F(RoomTour, WashesForItems) {
  OpenTab("tabSuperWash");
  Tap("wash");
  EXPECT_EQ(Asked("superwash.php?do=Wash"), 0);
  Choose("target", {"50004"});
  Shoot("rooms-super");
  Tap("wash");
  Dismiss("Harbour Knight Ysolt will lose the skill Stand Firm.");
  Tap("toSenior");
  // Each of the two washes has a price of its own: 9000 here, against the 4000 that the separate
  // window shows when it opens.
  EXPECT_EQ(Says("m_labelGold"), "9000");
  Tap("wash");
  Agree();
  WatchReveal();
  Read("Gust");
  EXPECT_EQ(Says("m_labelWashTime"), "1");
  Done();
  EXPECT_EQ(UserData::Info()->Cash(), 730);
  EXPECT_EQ(Says("labelIconArr"), "38/2");
  ExpectBooked("50004");
  EXPECT_EQ(Asked("superwash.php?do=Wash"), 0);
}

TEST_F(RoomTour, WhatWasRefusedIsAskedForWhenACardIsToBeChosen) {
  const auto open = [&](const char* tab, const char* operation) {
    FailNext(operation);
    *tab ? OpenTab(tab) : TapEvent("Awaken");
    Dismiss(kRefusal);
    Settle();
  };
  for (const auto& [tab, operation] : {std::pair{"", "awakingCard.php?do=GetAwakingCard"},
                                       {"tabForce", "force.php?do=GetForces"},
                                       {"tabSuperWash", "superwash.php?do=SelectCard"}}) {
    open(tab, operation);
    // The list refused on opening has to be fetched now, or the picker would have nothing to show.
    EXPECT_FALSE(Choose("target", {}).empty()) << operation;
    UISystem::BacktoRoot();
    Settle();
  }
  open("tabSuperWash", "superwash.php?do=Default");
  Choose("target", {"50004"});
  Tap("wash");
  Dismiss("Harbour Knight Ysolt will lose");
}

TEST_F(RoomTour, TheSuperWashHasAWindowOfItsOwn) {
  Open("All rooms");
  Tap("superWash");
  ExpectTop("SuperClear");
  Choose("target", {"50004"});
  Shoot("rooms-super-window");
  EXPECT_EQ(Says("m_labelGold"), "4000");
  Tap("close");
  ExpectTop("StrengthenMainInterface");
}

TEST_F(RoomTour, AWashThatIsCalledByNameDoesNotAsk) {
  OpenTab("tabSuperWash");
  Choose("target", {"50004"});
  // The method is looked up by name above the button, which passes by the question that a tap
  // leads to. No Agree is needed, and the senior wash is sent although toSenior was not tapped.
  Seen("wash")->CallAbove("HighwashCard");
  WatchReveal();
  EXPECT_EQ(Asked("SeniorWash.php?do=Wash"), 1);
  EXPECT_EQ(Asked("superwash.php?do=Wash"), 0);
}

TEST_F(RoomTour, AClosedWashStaysClosedAndASkilllessCardIsNotAskedAbout) {
  // WashState 0 closes the senior wash, so its press sends nothing, while the other wash still
  // works. Card 151 has no skill to lose and goes straight to the reveal there.
  server.SetAnswer("SeniorWash.php?do=Default", R"({"data": {"WashState": 0, "Props": [{},{},{},{},{}]}})");
  OpenTab("tabSuperWash");
  Choose("target", {"151"});
  Tap("toSenior");
  Tap("wash");
  EXPECT_EQ(Asked("SeniorWash.php?do=Wash"), 0);
  Tap("toSuper");
  Tap("wash");
  WatchReveal();
  EXPECT_EQ(Says("m_labelMaxLevel"), "S");
}

TEST_F(RoomTour, RaisesForce) {
  OpenTab("tabForce");
  EXPECT_EQ(Choose("target", {"151"}), (Ids{"151", "152"}));
  Tap("hp");
  Shoot("rooms-force");
  const std::string before = Says("m_labValue"), after = Says("m_labNextValue");
  EXPECT_EQ(std::stoi(before), Card("151").BaseHp());
  Tap("m_btnUpgrade");
  WatchReveal();
  Shoot("rooms-force-result");
  EXPECT_EQ(Says("m_numberOld") + " " + Says("m_numberNew"), before + " " + after);
  Done();
  EXPECT_EQ(Says("m_labValue"), after);
  EXPECT_EQ(Card("151").AddHp(), 50);
  ExpectBooked("151");

  FailNext(kForce);
  Tap("target");
  Await<SelectBase>();
  TapEntry("152");
  Tap("ok");
  Dismiss(kRefusal);
  EXPECT_FALSE(Seen("m_btnUpgrade")) << "the price was another card's";
}

TEST_F(RoomTour, ForceEndsAtLevel10) {
  // Health stands at 10, which leaves nothing to buy, while attack has one last step from 9 to 10.
  // The level comes as text in one place and as a number in another, and a Cash of 0 hides its
  // label.
  server.SetAnswer(kForce, R"({"data": {"Coins": 5, "HpInfo": {"CurLv": 10},
      "AtkInfo": {"CurLv": "9", "NextLv": 10, "Coins": 7, "Cash": 0, "Props": []}}})");
  server.SetAnswer("force.php?do=UpgradeCardForce", R"({"data": {"Level": "10"}})");
  Open("All rooms");
  Tap("force");
  Choose("target", {"151"});
  Tap("hp");
  EXPECT_TRUE(Seen("m_highest"));
  EXPECT_FALSE(Seen("m_btnUpgrade"));
  Tap("attack");
  EXPECT_TRUE(Seen("m_labCoins"));
  EXPECT_FALSE(Seen("m_labCash"));
  Tap("m_btnUpgrade");
  Read("attack has reached the highest power level");
}

TEST_F(RoomTour, BindsFettersAndChangesTheCamp) {
  OpenTab("tabSoul");
  for (const char* button : {"preview", "fetter"}) {
    Tap(button);
    Dismiss("Choose what is to grow first.");
  }
  // The marks given by the fixture part the two lists: 151 has mark 1 and belongs to the fetters,
  // 152 has mark 2 and starts in camp 1, The Lamp.
  EXPECT_EQ(Choose("target", {"151"}), Ids{"151"});
  Shoot("rooms-fetters");

  Tap("toGrace");
  EXPECT_EQ(Choose("target", {"152"}), Ids{"152"});
  Tap("bless");
  Dismiss("This card belongs to The Lamp already.");
  Tap("The Drum");
  Shoot("rooms-grace");
  Tap("bless");
  Agree();
  WatchReveal();
  EXPECT_EQ(Says("m_campOld") + ", " + Says("m_campNew"), "The Lamp, The Drum");
  FailNext("GodGrace.php?do=GetUserCardGodGrace");
  Done();
  Dismiss(kRefusal);
  // The price of this change was refused a moment ago. Since it is no other than the one agreed to
  // before, the change to The Root, camp 3, goes through without a box.
  Tap("The Root");
  Tap("bless");
  EXPECT_FALSE(UISystem::TopMessageBox()) << "the price was that of the last change";
  EXPECT_EQ(Card("152").GodGraceCamp(), 3);

  Tap("toFetters");
  Tap("fetter");
  WatchReveal();
  Shoot("rooms-fetters-result");
  EXPECT_EQ(std::stoi(Says("m_atkNew")) - std::stoi(Says("m_atkOld")), Card("151").AddAtk());
  // Without this the comparison above would also hold if nothing had been added at all.
  EXPECT_GT(Card("151").AddAtk(), 0);
  Done();
  EXPECT_EQ(UserData::Info()->Cash(), 685);
  ExpectBooked("151");
}

TEST_F(RoomTour, ACampIsPaidForOnceAlsoWhenNoCardsCome) {
  OpenTab("tabSoul");
  Tap("toGrace");
  Choose("target", {"152"});
  Tap("The Drum");
  // The change is paid for, but the card list that would show it does not come. The client has to
  // know the new camp by itself, or it would sell the same camp twice.
  FailNext("card.php?do=GetUserCards");
  Tap("bless");
  Agree();
  LeaveReveal();
  Await<StrengthenResult>();
  Done();
  Tap("The Drum");
  Tap("bless");
  Dismiss("This card belongs to The Drum already.");
  EXPECT_EQ(Asked("GodGrace.php?do=UpgradeCardGodGrace"), 1);
}

// The player waits for the result of a wash, and presses nothing meanwhile.
TEST_F(RoomTour, AWashedSkillIsNotLostUnasked) {
  OpenTab("tabSuperWash");
  Choose("target", {"151"});
  // The wash itself is answered and the card list is held back, so loading goes on and the two
  // presses below must have no effect. Once the list is in, 151 has a skill, and the next press
  // asks about it.
  server.Next(sample::Fault::Late, "card.php?do=GetUserCards");
  Tap("wash");
  LeaveReveal();
  EXPECT_TRUE(UISystem::inLoading());
  Tap("wash");
  Input::Tap(*Seen("target"));
  server.Release();
  Await<StrengthenResult>();
  Done();
  ExpectTop("CardGrowth");
  Tap("wash");
  Dismiss("will lose the skill");
  EXPECT_EQ(Asked("superwash.php?do=Wash"), 1);
}

// A press asks for the price again when that of the next step has not come, and then the player.
struct Purchase {
  // The field price is the operation that asks for the price, and pay the one that buys. The name
  // ends up in the test's name and in that of its picture.
  const char *name, *tab, *button, *price, *pay;
  bool asksAtTheReveal = true;  // too, and not only after the result
};
class RoomTourOfPrices : public RoomTour, public testing::WithParamInterface<Purchase> {};

TEST_P(RoomTourOfPrices, NothingIsBoughtAtAPriceThatWasNotShown) {
  const Purchase& it = GetParam();
  server.SetAnswer(it.pay, R"({"data": {"Level": 1}})");
  OpenTab(it.tab);
  Choose("target", {"151"});
  if (it.asksAtTheReveal) FailNext(it.price);
  Tap(it.button);
  LeaveReveal();
  if (it.asksAtTheReveal) Dismiss(kRefusal);
  Await<StrengthenResult>();
  // The price is refused here once more, so the next press has to fetch it itself. It may not buy
  // at a figure the player has not seen: the count of purchases stays at 1 until Agree and is 2
  // after it.
  FailNext(it.price);
  Done();
  Dismiss(kRefusal);
  Tap(it.button);
  ASSERT_EQ(Asked(it.pay), 1);
  Shoot(fmt::format("rooms-new-price-{}", it.name));
  Agree();
  EXPECT_EQ(Asked(it.pay), 2);
}

INSTANTIATE_TEST_SUITE_P(
    , RoomTourOfPrices,
    testing::Values(Purchase{"Force", "tabForce", "m_btnUpgrade", kForce, "force.php?do=UpgradeCardForce"},
                    Purchase{"Fetters", "tabSoul", "fetter", "SoulFetters.php?do=GetUserCardSoulFetters",
                             "SoulFetters.php?do=UpgradeCardSoulFetters", false},
                    Purchase{"Wash", "tabSuperWash", "wash", "superwash.php?do=WashCost",
                             "superwash.php?do=Wash"}),
    [](const auto& each) { return each.param.name; });

TEST_F(RoomTour, EachPanelHasItsRules) {
  Open("Strengthen room");
  // The order counts: toSenior lies on the super wash's panel, so that tab has to be opened before
  // it.
  for (const auto& [step, box] : {std::pair{"tabForce", "EnhanceRule"},
                                  {"tabSoul", "SoulSwornRule"},
                                  {"tabSuperWash", "SuperClearRule"},
                                  {"toSenior", "HighSuperClearRule"}}) {
    Tap(step);
    Tap("rules");
    ExpectTop(box);
    Shoot(fmt::format("rooms-{}", box));
    Back();
  }
}

TEST(GrownCards, FightBetter) {
  sample::Game game("sample/answers");
  const auto attack = [&] {
    return sample::Find(sample::PlayersDeck(game)["Cards"], "UserCardId", "50004")["Attack"].integer();
  };
  const std::int64_t before = attack();
  // The sample game is called directly, with no client between. Force is then compared with the
  // attack after this step, not with the first figure, so both have to add something.
  game.Perform({"strengandwash.php?do=StrengCard", {{"UserCardId", "50004"}, {"AddLevel", "1"}}});
  const std::int64_t strengthened = attack();
  EXPECT_GT(strengthened, before);
  game.Perform({"force.php?do=UpgradeCardForce", {{"userCardId", "50004"}, {"type", "0"}}});
  EXPECT_GT(attack(), strengthened);
}

TEST_F(RoomTour, SoulRecordsMayBeLongAndStrange) {
  // Empty and odd card ids and a gap among the five props must not keep the panel from showing its
  // 77 coins.
  server.SetAnswer("SoulFetters.php?do=GetUserCardSoulFetters", R"({"data": {"AtkHpInfo": {"Coins": 77,
      "RelationCards": ["", "5", "999999_0"], "Props": [{"PropId": 1}, {"PropId": 2}, {"PropId": 3}, {}, {"PropId": 5}]}}})");
  server.SetAnswer("GodGrace.php?do=GetUserCardGodGrace", R"({"data": {"cardGraceInfo": {"Camps": [99]}}})");
  server.SetAnswer("GodGrace.php?do=UpgradeCardGodGrace", R"({"data": {}})");
  OpenTab("tabSoul");
  Choose("target", {"151"});
  EXPECT_EQ(Says("m_labCoins"), "77");
  Tap("toGrace");
  Choose("target", {"152"});
  // No camp is tapped, so the one on offer, 99, is sent, and an answer without contents still has
  // to lead to the reveal.
  Tap("bless");
  Agree();
  WatchReveal();
  EXPECT_EQ(Sent("GodGrace.php?do=UpgradeCardGodGrace")["Camp"], "99");
}

}  // namespace
