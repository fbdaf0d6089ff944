/*
 * Fills the result box from made-up battle answers and compares everything readable on it as one
 * text. Open closes the box before, opens a new one and fills it; TextOf joins its labels with
 * bars, with a hint drawn by chance reduced to a fixed word so that the comparison is repeatable.
 * The last test goes through the tip after a defeat, which depends on the list of tips already
 * seen that UserData keeps.
 */
#include "TempAssets.h"
#include "battle/window/BattleResultBox.h"
#include "battle/window/ResultFilling.h"
#include "core/LanguageSystem.h"
#include "data/player/UserData.h"
#include "data/static/TableTest.h"

namespace {

using enum BattleGroundBase::BattleType;

class BattleResult : public TableTest {
 protected:
  // The list is shared by the whole process; a tip number left in it by another test would keep
  // the tip from being shown.
  BattleResult() { UserData::Instance().PomptIdList.clear(); }

  static BattleResultBox& Open(const BattleOutcome& outcome) {
    // The box before goes first, so a reference from an earlier Open must not be used after this.
    UISystem::CloseAllMessagebox(UILayer::Layer_MessageBox_Low);
    BattleResultBox& box = *Wait(UISystem::OpenBox<BattleResultBox>());
    FillResultBox(box, outcome);
    StepFor(0.2);
    return box;
  }

  // All that can be read on it but the button; a hint that was drawn by chance is "Hint".
  static std::string TextOf(BattleResultBox& box) {
    std::vector<std::string> texts;
    for (Label* label : box.m_pobjPanel->AllBelow<Label>(true)) {
      // Empty labels and the caption of a button are left out, so the expected texts hold only
      // what the result itself brings.
      if (label->text->empty() || label->object().GetAbove<Button>()) continue;
      texts.push_back(IsDrawn(*label->text) ? "Hint" : *label->text);
    }
    return Text::Join(texts, "|");
  }
  static bool IsDrawn(const std::string& text) {
    // Every text from hint1 to hint39 must exist, since the pointer is followed unchecked. A hint
    // that comes with the answer, such as "Rest first.", is not among them and is therefore
    // compared word for word.
    for (int id = 1; id <= 39; ++id) {
      if (text == "Hint: " + *LanguageSystem::Instance().IDTable().GetUIString(fmt::format("hint{}", id)))
        return true;
    }
    return false;
  }
};

TEST_F(BattleResult, EachKindShowsWhatItBrings) {
  // One answer with every kind of award at once: what is missing from an expected text is
  // something that kind does not show. Numbers come both as texts and as numbers, and both must be
  // read.
  const char* const kAward =
      R"({"Award": {"Coins": "120", "Exp": 30, "Honor": 7, "score": 9, "attackPoint": 55,
      "mvpCDTime": 3725, "Anger": 4, "TrialStone": 2, "TrialCoins": 11, "Prop": [{"PropId": 3, "Num": 6}]},
      "Bonus": {"point": 77}, "StarUp": 1})";
  struct Case {
    BattleGroundBase::BattleType type;
    const char *result, *text;
  };
  // The player has won as the defender.
  for (
      auto [type, result, text] : {
          Case{Maze, kAward, "Victory|Coins|120|Experience|30|Hint"},
          Case{Maze, "[]", "Victory|Hint"},
          Case{FreeBattle, kAward, "Victory|Hint"},
          Case{Boss, kAward, "Victory|Coins|120|Experience|30|Honour: +7"},
          Case{Thief, kAward, "Victory|Coins|120|Experience|30|[FFCD00]Score [FFFFFF]X [E7E47C]9|Hint"},
          Case{Journey, kAward, "Defeat|Coins|120|Points|55|Rest|01:02:05|Hint"},
          Case{Arenaking, kAward, "Defeat|Points|55|Hint"},
          Case{Dungeon, kAward, "Defeat|Coins|120|Experience|30|Anger|4|Trial stones|2|Hint"},
          Case{Dungeon, R"({"Award": {"Anger": 1}})", "Defeat|Anger|1|Hint"},
          Case{DevilTrials, kAward, "Defeat|Coins|120|Experience|30|Trial coins|11|Material|6|Hint"},
          Case{DevilTrials, R"({"Award": {"Prop": []}})", "Defeat|Trial coins|0|Hint"},
          Case{Explorers, kAward, "Defeat|Points|77"},
          Case{PVE, kAward, "Victory|Points|77|Hint"},
          Case{PVE, R"({"StarUp": 0, "Condition": "Be quick"})", "Victory|[f08a7c]Not achieved:[-] Be quick"},
          Case{
              EvilWave,
              R"({"Awards": {"NorMalAward": [{"AwardType": 1, "AwardValue": 5}, {"AwardType": 4, "AwardValue": 90},
                    {"AwardType": "1", "AwardValue": "3"}]}})",
              "Victory|Coins|8"},
          Case{Palace, R"({"Tips": "Rest first."})", "Victory|Hint: Rest first."},
      }) {
    EXPECT_EQ(TextOf(Open({type, false, true, "", Json::Parse(result)})), text);
  }
  // With no answer at all, Realtime still lists both awards as 0.
  EXPECT_EQ(TextOf(Open({Realtime, false, false, "", {}})), "Defeat|Coins|0|Experience|0|Hint");
}

TEST_F(BattleResult, AStageTellsOfTheStarThatWasAtStake) {
  // Stage 1 has its three stars, 2 is being struck back at, and 3 has one star, so its second is
  // at stake. Stage 4 is not listed and so has its first star to win.
  server.SetAnswer("mapstage.php?do=GetUserMapStages", R"({"data": [
      {"MapStageDetailId": "1", "MapStageId": "1", "FinishedStage": 3, "CounterAttackTime": 0},
      {"MapStageDetailId": "2", "MapStageId": "1", "FinishedStage": 1, "CounterAttackTime": 5},
      {"MapStageDetailId": "3", "MapStageId": "1", "FinishedStage": 1, "CounterAttackTime": 0}]})");
  ASSERT_TRUE(Wait(UserData::RequestUserStage()));
  // Coins from both lists are added, 100 + 5 = 105. The card is not listed, and null in place of a
  // list counts as empty.
  const Json result =
      Json::Parse(R"({"Bonus": ["Coins_100", "Exp_20", "Card_3"], "FirstBonusWin": ["Coins_5"],
      "addBonus": null, "StarUp": 1})");
  struct Case {
    const char* stage;
    bool won;
    const char* line;
  };
  for (auto [stage, won, line] : {
           Case{"4", true, "[97d68f]Achieved:[-] Win the battle"},
           Case{"3", true, "[97d68f]Achieved:[-] Win with three cards standing"},
           Case{"3", false, "Hint: Play the cheap cards first, so that your side is never empty."},
           Case{"1", true, "Hint"},  // it has all its stars
           Case{"2", true, "Hint"},  // its owner strikes back
           Case{"999", true, "Hint"},
       }) {
    EXPECT_EQ(TextOf(Open({Stage, won, won, stage, result})),
              fmt::format("{}|Coins|105|Experience|20|{}", won ? "Victory" : "Defeat", line));
  }
}

TEST_F(BattleResult, ATipIsShownOnceAndLeadsAway) {
  const BattleOutcome lost{Maze, false, false, "",
                           Json::Parse(R"({"PomptId": 4, "Banner": "a", "Msg": "Buy"})")};
  BattleResultBox& box = Open(lost);
  std::string done;
  box.closeBattle = {Forever, [&] { done += "closed "; }};
  box.SetCallback({Forever, [&](int result) { done += fmt::format("{} ", result); }});
  // With a tip waiting, the button shows it instead of closing the box, so neither callback has
  // run yet.
  box.OnSureButton();
  EXPECT_TRUE(box.m_pobjFailTips->shown());
  EXPECT_EQ(*box.bannertips->text, "Buy");
  {
    const TempAssets assets;
    assets.Write("GUI/StrengthenRoom/CardExchangeAll.xml", "<window class='ExchangeWindow' waits='false'/>");
    // A jump that leads nowhere leaves the box and the battle as they are, which the check at the
    // start of the second round proves. The jump to the shop closes the battle first and only then
    // reports 1.
    for (const char* jump : {"6", "2"}) {  // nowhere, and to the card shop
      EXPECT_EQ(done, "");
      box.UIid = jump;
      ExpectLogged("UIid");
      box.OnToTryButton();
    }
  }
  EXPECT_EQ(done, "closed 1 ");
  EXPECT_TRUE(UISystem::InWindow("CardExchangeAll"));

  // After the list is read anew, tip 4 still counts as seen, so the same outcome opens without it.
  UserData::Instance().ReadPomptIDArray();
  EXPECT_FALSE(Open(lost).hasFailTips);
}

}  // namespace
