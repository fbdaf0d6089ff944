/*
 * Plays the awakening page through its buttons against the sample server and checks three things
 * at each step: what the page shows, what request was sent and what was paid. A card is first
 * washed; then each further stage is awakened with materials that are counted or chosen in a
 * popup. The later tests replace the server's configuration to get short offers or no stages, and
 * have to do so before the window opens and loads it.
 */
#include "features/growth/awakening/AwakePage.h"

#include "features/growth/GrowthTour.h"
#include "features/growth/awakening/CardAwakeMaterialExchangeMessageBox.h"
#include "features/growth/awakening/CardAwakeMaterialSelectPopup.h"

namespace {

// These strings pick out requests: Asked counts them, Sent returns the fields of one, and FailNext
// makes the next one fail.
constexpr const char *kWash = "strengandwash.php?do=CardWash",
                     *kAwaken = "strengandwash.php?do=CardEnhancement",
                     *kExchange = "strengandwash.php?do=ChangePropById";

class AwakeningTour : public GrowthTour {
 protected:
  using Popup = CardAwakeMaterialSelectPopup;

  // A word for each stage: done (v), next (>), selected (*).
  static std::string Marks() {
    // One word per stage row, joined by bars. "v|>*||" means four rows: the first is done, the
    // second is next and selected, the last two are still ahead.
    std::vector<std::string> words;
    for (const StageItemObj* row : The<AwakePage>().object().AllBelow<StageItemObj>()) {
      words.push_back(fmt::format("{}{}{}", row->m_complete->shown() ? "v" : "",
                                  row->m_next->shown() ? ">" : "", row->m_select->shown() ? "*" : ""));
    }
    return Text::Join(words, "|");
  }
  static std::string Target() { return The<AwakePage>().text_material_target_desc->text; }
  static void Awaken() {
    // The first button only opens a question; the right button of that question sends the request.
    // The wait at the end lets the page move on to the next stage.
    Tap("m_awakeBtn");
    Tap("m_btnRight");
    Read("A skill has awakened");
    StepFor(3);
  }
  // The knight after stage 1, choosing for stage 2.
  static void ChooseForSecondStage() {
    Grow(Card(kKnight));
    Tap("awaken");
    Awaken();
    // With nothing chosen the button must refuse. Refused also closes that message, so the tap on
    // the materials below reaches the page.
    Tap("m_awakeBtn");
    Refused("Choose the materials first");
    Tap("material");
    Await(Popup::kPath);
  }
  // The field holds JSON as text. It is parsed so that spacing and key order cannot break a
  // comparison.
  Json SentProps() const { return Json::Parse(Sent(kAwaken)["Props"]); }
};

TEST_F(AwakeningTour, ACardIsWashedUntilItsFirstStage) {
  Grow(Card(kPilot));
  Tap("awaken");
  EXPECT_EQ(Marks(), ">*|||");
  Tap("details");
  Refused("A wash gives");
  Tap("Stage 1");
  EXPECT_FALSE(Seen("m_awakeBtn"));
  Tap("Skill wash");
  Tap("m_awakeBtn");
  Read("Its cost goes from 7 to 8.");
  Shoot("growth-washed");
  StepFor(2);
  EXPECT_EQ(Marks(), "v|>*||");
  EXPECT_EQ(Paid(), Purse(10000, 0));

  Tap("Skill wash");
  Shoot("growth-wash");
  Tap("m_awakeBtn");
  Read("Warm Soup");
  StepFor(2);
  EXPECT_EQ(Paid(), Purse(2000, 20));
  // Both washes are counted on the card: the first took 10000 coins, the second 2000 coins and 20
  // crystals.
  EXPECT_EQ(Card(kPilot).WashTime(), 2);
  Tap("Skill wash");
  // One of three fragments is left, so the third wash is turned down.
  EXPECT_EQ(Target(), "[FF2700]1[-]/3");
  Tap("m_awakeBtn");
  Refused("lack fragments");

  Tap("Stage 1");
  Tap("m_awakeBtn");
  Shoot("growth-awaken-question");
  Back();
  // The question is dismissed once with Back and once with its left button. Neither may send
  // anything, hence the count of 0 below.
  Tap("m_awakeBtn");
  Tap("m_btnLeft");
  EXPECT_EQ(Asked(kAwaken), 0);
  Awaken();
  EXPECT_EQ(SentProps(), Json::Parse(R"([{"GroupName": "Base", "PropId": "61", "Count": 3}])"));
  EXPECT_EQ(Marks(), "v|v|>*|");
  // Covers everything since the second wash, so it also shows that the refused third wash cost
  // nothing.
  EXPECT_EQ(Paid(), Purse(5000, 10));
  Tap("Skill wash");
  EXPECT_TRUE(Seen("obj_phase_awaked") && !Seen("m_awakeBtn"));
  // The third request is the one that was refused for lack of fragments.
  EXPECT_EQ(Asked(kWash), 3);
}

TEST_F(AwakeningTour, MaterialsAreCountedTogether) {
  ChooseForSecondStage();
  // The fifth tap must have no effect, since the count stops at the stock. In the same way the
  // third tap on the other material stops at the need: 4 + 2 = 6.
  for (int i = 0; i < 5; ++i) Tap("counted/0/m_btnPlus");  // four are left
  Tap("m_btnConfirm");
  for (int i = 0; i < 3; ++i) Tap("counted/1/m_btnPlus");  // two suffice
  Shoot("growth-materials");
  Tap("m_btnConfirm");
  Await(CardGrowthWindow::kPath);
  // Four of the plain material and two units from the other one, out of six needed.
  EXPECT_EQ(Target(), "4[FEC446](+2)[-]/6");
  Shoot("growth-awaken");

  // A failed request must keep the confirmed choice, because Awaken below presses on without
  // choosing again.
  FailNext(kAwaken);
  Tap("m_awakeBtn");
  Tap("m_btnRight");
  Refused();
  Awaken();
  EXPECT_EQ(Sent(kAwaken)["Type"], "3");
  // The two units of the second material go out as six pieces, as three of them stand for one
  // unit.
  EXPECT_EQ(SentProps(), Json::Parse(R"([{"GroupName": "Base", "PropId": "61", "Count": 4},
                                         {"GroupName": "Festival", "PropId": "62", "Count": 6}])"));
  EXPECT_EQ(Card(kKnight).SkillNew(), "117");
  // The four plain pieces are spent and the next stage needs ten.
  EXPECT_EQ(Target(), "[FF2700]0[-]/10");
  Tap("m_awakeBtn");
  Refused("not enough materials");
}

TEST_F(AwakeningTour, ALimitedMaterialAndExchangesReachTheLastStage) {
  ChooseForSecondStage();
  // One ember is counted first so that the limited material chosen afterwards has something to
  // displace: it must be sent alone.
  Tap("counted/0/m_btnPlus");
  Tap("activity");
  EXPECT_FALSE(Seen("m_labTarget"));
  Tap("limited/0/choose");
  Shoot("growth-limited");
  Tap("m_btnConfirm");
  Awaken();
  EXPECT_EQ(Sent(kAwaken)["Type"], "2");
  EXPECT_EQ(SentProps(), Json::Parse(R"([{"GroupName": "Festival", "PropId": "63", "Count": 2}])"));
  EXPECT_EQ(Target(), "[FF2700]4[-]/10");  // the counted ember has stayed

  Tap("material");
  Tap("counted/0/m_btnPlus");
  Tap("counted/0/icon");
  Tap("btn_exchange");
  Read("Given for received: 3:1");
  auto& box = The<CardAwakeMaterialExchangeMessageBox>();
  box.m_slider->value = 0.4f;  // of six
  // 0.4 of six is 2.4, and the slider rounds this up to 3.
  Read("Exchanges: 3");
  box.m_slider->value = 0.f;
  EXPECT_FALSE(box.m_btnBuy->interactable);
  Tap("more");
  Tap("m_grid/001");
  // Picking another material to give starts the number again at zero.
  Read("Exchanges: 0");
  // From 0 the first "less" changes nothing, four times "more" gives 4 and the last "less" gives
  // 3. Were the number to drop below zero, 2 would be sent.
  for (const char* button : {"less", "more", "more", "more", "more", "less"}) Tap(button);
  Shoot("growth-exchange");
  FailNext(kExchange);
  Tap("m_btnBuy");
  Tap("m_btnRight");
  Refused();
  Tap("m_btnBuy");
  Tap("m_btnRight");
  Refused("in your bag");
  EXPECT_EQ(Sent(kExchange)["PropNeedId"], "64");
  EXPECT_EQ(Sent(kExchange)["Num"], "3");
  Await(Popup::kPath);
  const MaterialCountSelectObj& slot = *The<Popup>().arr_universal_materials[0];
  // The stock went from 4 to 10 through three exchanges, while the single piece counted before the
  // exchange is still counted.
  EXPECT_EQ(*slot.m_labOwned->text, "10");
  EXPECT_EQ(*slot.m_labCount->text, "1");

  Tap("cancel");
  // The popup was cancelled, so this rests on the stock: ten pieces meet the need of ten.
  Awaken();
  Tap("Stage 1");
  EXPECT_EQ(Marks(), "v|v|v|v");
  EXPECT_FALSE(Seen("m_awakeBtn"));
  // The sum of all three awakenings, as Paid was not called earlier in this test.
  EXPECT_EQ(Paid(), Purse(25000, 100));
}

TEST_F(AwakeningTour, AMaterialThatRunsOutLeavesTheOthersChosen) {
  // The offer's end is in seconds, the clock in milliseconds; hence the division here and the
  // factor 1000 where the clock is set.
  const std::int64_t end = Clock::NowMs() / 1000 + 5000;
  // Six of "61" are needed. Three of "62" replace one until the offer ends, and "5" has rate 0, so
  // it cannot be used. The doubled braces are how fmt writes single ones.
  server.SetAnswer(kConfig, fmt::format(R"({{"data": {{"UserProp": {{"61": 9, "62": 9, "5": 9}},
      "EnhancementSkill": [{{"Skill": 132, "Props": {{"61": 6}},
        "Groups": {{"G": {{"StrEndDate": {}, "ComplementProps": {{"62": 3, "5": 0}}}}}}}}]}}}})",
                                        end));
  Grow(Card(kKnight));
  Tap("awaken");
  Tap("material");
  Tap("counted/0/m_btnPlus");
  Tap("counted/1/m_btnPlus");
  const auto& slots = The<Popup>().arr_universal_materials;
  EXPECT_FALSE(slots[2]->IsEnabled);  // its rate is 0
  EXPECT_TRUE(slots[1]->m_frameGreen->shown());
  // With 100 seconds left the frame turns from green to red, but the choice still stands. The step
  // of 1.1 seconds gives the popup time to look at the clock again.
  Clock::Set((end - 100) * 1000);
  StepFor(1.1);
  EXPECT_TRUE(slots[1]->m_frameRed->shown() && !slots[1]->m_frameGreen->shown());
  EXPECT_EQ(*slots[0]->m_labCount->text, "1");
  Clock::Set((end + 1) * 1000);
  StepFor(1.1);
  EXPECT_FALSE(slots[1]->IsEnabled);
  EXPECT_EQ(*slots[0]->m_labCount->text, "1");
  // Before the end, one plain piece and one unit of "62" made two. The expired unit is gone and
  // the plain one remains.
  EXPECT_EQ(*The<Popup>().m_labTarget->text, "[FF0000]1[-]/6");
}

// Six of the plain material suffice, or two of one that is offered for a time.
TEST_F(AwakeningTour, OnlyWhatWasConfirmedIsSpentAndOnlyInTime) {
  const std::int64_t end = Clock::NowMs() / 1000 + 5000;
  server.SetAnswer(kConfig, fmt::format(R"({{"data": {{"UserProp": {{"61": 9, "63": 9}},
      "EnhancementSkill": [{{"Skill": 132, "Props": {{"61": 6}},
        "Groups": {{"G": {{"StrEndDate": {}, "LimitProps": {{"63": 2}}}}}}}}]}}}})",
                                        end));
  Grow(Card(kKnight));
  Tap("awaken");
  Tap("material");
  Tap("activity");
  Tap("limited/0/choose");
  // The limited material was chosen on the other tab, but the counted one is on show when the
  // popup is confirmed, and that one is taken.
  Tap("universal");
  for (int i = 0; i < 6; ++i) Tap("counted/0/m_btnPlus");
  Tap("m_btnConfirm");
  Await(CardGrowthWindow::kPath);
  EXPECT_EQ(Target(), "6/6");

  Tap("material");
  Tap("activity");
  Tap("limited/0/choose");
  Tap("m_btnConfirm");
  Await(CardGrowthWindow::kPath);
  Tap("m_awakeBtn");
  // The offer ends while the question is open. Agreeing must then send nothing and ask for
  // materials again.
  Clock::Set((end + 1) * 1000);
  Tap("m_btnRight");
  EXPECT_EQ(Asked(kAwaken), 0);
  Read("Choose materials");
}

TEST_F(AwakeningTour, WithoutStagesTheWashStaysOpen) {
  // This answer has no stages to awaken, so the wash is the single row: done already, yet still
  // next and selected.
  server.SetAnswer(kConfig, R"({"data": {"UserCardChip": []}})");
  Grow(Card(kKnight));
  Tap("awaken");
  EXPECT_EQ(Marks(), "v>*");
  EXPECT_TRUE(Seen("m_awakeBtn") && !Seen("redPoint"));
}

}  // namespace
