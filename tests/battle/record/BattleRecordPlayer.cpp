/*
 * Checks how a battle record is queued and played action by action, how opcodes map to action
 * types, and what is logged. The fixture begins a battle, waits for the turn and clears
 * InManualControlling, so that the flag later speaks for the record under test. A HIT takes one
 * from the opponent's 1000, which makes Hits a count of the hits played. With slow set, a hit
 * stays unfinished until Land calls its callback, and this lets a test look between two actions.
 */
#include "battle/BattleTest.h"
#include "battle/record/BattleAction.h"
#include "data/static/SkillDataBase.h"
#include "ui/kit/text/StringIDLabel.h"

namespace {

class BattleRecord : public BattleTest {
 protected:
  BattleRecord() {
    Begin(Answer());
    EXPECT_TRUE(AwaitTurn());
    window->InManualControlling = false;
  }
  BattleRecordPlayer& player() const { return *window->RecordPlayer; }
  void Play(std::string_view rounds) { player().Play(Json::Parse(Text::Replace(rounds, "HIT", kHit))); }
  void PlayActions(std::string_view actions) {
    Play(fmt::format(R"([{{"Round": 3, "Opps": [{}]}}])", actions));
  }
  int Hits() const { return 1000 - Him().HP; }
  // Calls a copy, so that the function being run lives on if hit is replaced during the call.
  void Land() { Callback(Him().hit)(); }

  static constexpr std::string_view kHit = R"({"Opp": 1022, "Value": -1, "Target": "def"})";
};

TEST_F(BattleRecord, RoundsWithActionsAreAnnounced) {
  struct Case {
    const char *rounds, *shown;
    int hits, tidied;
  };
  // isAttack means mine for 1 and true, but not for "1" or 2. Rounds 4 and 5 have no actions and
  // pass unseen; round 3 plays its hit without an announcement. Runes are tidied one time fewer
  // than rounds are played: 2 rounds give 1, and 3 give 2. A record that opens with an empty
  // round, or is no array, plays nothing.
  for (
      auto [rounds, shown, hits, tidied] : {
          Case{
              R"([{"Round": "1", "isAttack": 1, "Opps": [HIT, HIT]}, {"Round": 2, "isAttack": "1", "Opps": [HIT]}])",
              "round 1 mine, round 2 his, ", 3, 1},
          Case{R"([{"Round": 3, "Opps": [HIT]}, {"Round": 4, "Opps": []}, {"Round": 5},
                    {"Round": 6, "isAttack": true, "Opps": [HIT]}, {"Round": 7, "isAttack": 2, "Opps": [HIT]}])",
               "round 6 mine, round 7 his, ", 3, 2},
          Case{R"([{"Round": 1, "Opps": []}, {"Round": 2, "Opps": [HIT]}])", "", 0, 0},
          Case{R"({"Round": 1, "Opps": [HIT]})", "", 0, 0},
          Case{"null", "", 0, 0},
      }) {
    Him().HP = 1000;
    Him().runesTidied = 0;
    window->InManualControlling = false;
    Play(rounds);
    // Even a record that plays nothing must lead back to the turn.
    ASSERT_TRUE(AwaitTurn()) << rounds;
    EXPECT_EQ(Shown(), shown);
    EXPECT_EQ(std::pair(Hits(), Him().runesTidied), std::pair(hits, tidied)) << rounds;
  }
}

TEST_F(BattleRecord, OneActionWaitsForTheOther) {
  Him().slow = true;
  const Json first = Json::Parse(fmt::format(R"([{{"Round": 3, "Opps": [{0}, {0}]}}])", kHit));
  player().Play(first);
  Play(R"([{"Round": 4, "Opps": [HIT]}])");
  Play("7");
  StepFor(1);
  EXPECT_EQ(Hits(), 1);
  // Round 4 was queued while this record played; added to the caller's Json it would make the size
  // 2.
  EXPECT_EQ(first.size(), 1u) << "the caller's record was written to";

  // Both calls answer the same action. The second must not count, or Hits would go past 2 after
  // Resume.
  const Callback<> twice = Him().hit;
  player().Pause();
  twice();
  twice();
  StepFor(1);
  EXPECT_EQ(Hits(), 1);
  player().Resume();
  StepFor(0.15);
  EXPECT_EQ(Hits(), 2);
  Land();
  StepFor(0.1);
  EXPECT_TRUE(Hits() == 3 && !window->InManualControlling);
  Land();
  EXPECT_TRUE(AwaitTurn());
}

TEST_F(BattleRecord, AStoppedRecordIsDropped) {
  Him().slow = true;
  PlayActions("HIT, HIT");
  player().Stop();
  Land();
  StepFor(1);
  // The late callback neither starts the second hit nor gives the turn.
  EXPECT_TRUE(Hits() == 1 && !window->InManualControlling);
  PlayActions("HIT");
  Land();
  EXPECT_TRUE(AwaitTurn() && Hits() == 2);
}

TEST_F(BattleRecord, ARecordThatComesBetweenTwoFramesIsPlayedFirst) {
  PlayActions("HIT");
  Him().slow = true;
  PlayActions("HIT");
  StepFor(1);
  // The second record's hit is held back, so the end of the first must not give the turn.
  EXPECT_FALSE(window->InManualControlling);
}

TEST_F(BattleRecord, AViewThatFailsHoldsNothingUp) {
  ExpectLogged("the view broke");
  Me().broken = Him().slow = true;
  PlayActions(R"(HIT, {"Opp": 1022, "Value": -1, "Target": "atk"}, HIT)");
  Him().slow = false;
  Him().hit = nullptr;  // as when an effect is destroyed before its end
  EXPECT_TRUE(AwaitTurn());
  // The figures change though the view fails: the player drops to 999, and both hits on the
  // opponent count.
  EXPECT_EQ(std::pair(Hits(), Me().HP), std::pair(2, 999));
}

TEST_F(BattleRecord, LongChainsLeaveTimeForFrames) {
  PlayActions(Text::Join(std::vector<std::string>(1200, "HIT"), ","));
  std::vector<int> played{Hits()};
  while (played.size() < 3) {
    Step();
    played.push_back(Hits());
  }
  // Hits that end at once follow each other without a frame between. The chain breaks off after
  // 500 in Play and 501 in the next frame, and the last 199 come a frame later.
  EXPECT_EQ(played, (std::vector{500, 1001, 1200}));
  EXPECT_EQ(BattleAction::Counter, 1200);
}

TEST_F(BattleRecord, OpcodesChooseTheirActions) {
  using enum BattleAction::Type;
  // The edges of ranges are tested from both sides: 1101 and 1116 gain a buff, while 1100 and 1117
  // are Null.
  for (auto [opps, type] : {std::pair{"0 999 1030 2001", SpellHit},
                            {"1001 1013 1015", CardMove},
                            {"1020", CardATVary},
                            {"1021 1023", CardChangeWait},
                            {"1022", HeroHPVary},
                            {"1024", ChangeCardRace},
                            {"1040", CardHPVary},
                            {"1050", RuneDisable},
                            {"1060", Tidy},
                            {"1101 1116", CardGainBuff},
                            {"2000", SpellCast},
                            {"5001", BuffPlant},
                            {"5002", BuffRemove},
                            {"5003", BuffStackChange},
                            {"-1 1000 1014 1025 1100 1117 5004 9999", Null}}) {
    for (const std::string& opp : Text::Split(opps, " "))
      EXPECT_EQ(BattleAction::GenActionType(opp), type) << opp;
  }
  // 4294968318 is 2^32 + 1022; cut to 32 bits it would pass for opcode 1022.
  for (const char* opp : {"abc", "4294968318"}) {
    ExpectLogged(fmt::format("无法将opp：{}转换为整数", opp));
    EXPECT_EQ(BattleAction::GenActionType(opp), Null);
  }
}

TEST_F(BattleRecord, EachActionHasItsLineInTheLog) {
  const std::string skill = SkillDataBase::Instance().GetSkillData("105")->Name();
  // Nested targets are flattened and entries that are not strings dropped, so the first case lists
  // a, b and c. The action is made as Null throughout, so the wording follows the JSON and not the
  // type.
  for (
      const auto& [action, line] : std::vector<std::pair<std::string, std::string>>{
          {R"({"Opp": 77, "Value": 1.5, "Target": ["a", ["b", 5, {"x": "y"}], "c"], "Extra": "critical"})",
           R"(null 操作:77 目标:[a,b,c] 数值:1.5 Extra:"critical")"},
          {R"({"Opp": "1015", "UUID": "atk_1", "Value": "3"})", "atk_1 移动至目标区域 AreaBattlefield"},
          {R"({"Opp": 1023, "Value": 2, "Target": "atk_1"})", "[atk_1] CD增加 2"},
          {R"({"Opp": 1104, "UUID": "def_1", "Value": 0})", "def_1 移除Buff Op_Toxic"},
          {R"({"Opp": 1030, "UUID": "atk_1", "Target": "def", "Extra": {"spell_id": 0, "spell_effect": 10000}})",
           "atk_1 普通攻击 命中:[def] 特效:OP_Attack"},
          {R"({"Opp": 5, "UUID": "atk", "Extra": {"spell_id": 424242, "deprecated_spell_log": true}})",
           "atk 技能:未知[424242(0)] --废弃的技能战报"},
          {R"({"Opp": 2000, "UUID": "atk", "Extra": {"spell_id": 105, "spell_effect": 4, "vfx": 9, "finish": true,
                "cast_counters": {"atk": 1, "def": 2, "share": 3}}})",
           "atk 技能:" + skill + "[105(4)] 发动完成 特效:9 atk:[1/0] def:[2/0] share:[3/0]"},
      }) {
    const auto made = BattleAction::Make(BattleAction::Type::Null);
    made->Init(Json::Parse(action), player(), 4);
    EXPECT_EQ(made->ToString(), "[0(4)](0) " + line);
  }
}

TEST_F(BattleRecord, SomeActionsAreOnlyLogged) {
  ExpectLogged("废弃操作: [3(0)](1)");
  PlayActions(R"({"Opp": 1022, "Value": -50, "Target": "def", "Extra": {"deprecated": true}},
                 {"Opp": 1022, "Value": -1, "Target": "def", "Extra": "critical"})");
  // Only the second action counts; the deprecated one would have taken 50.
  EXPECT_TRUE(Hits() == 1 && Him().lastWasCritical);

  client.textBattle = true;
  for (bool debug : {false, true}) {  // only in the developers' builds
    client.debug = debug;
    PlayActions("HIT");
    // The first pass plays the hit and makes 2; with debug on, textBattle keeps the next one from
    // being played.
    EXPECT_EQ(Hits(), 2);
  }
}

TEST_F(BattleRecord, TheSpeedIsTheGamesAndIsShownAboveTheFirst) {
  Object& label = Object::Create("speed", &window->object());
  label.Add<StringIDLabel>().SetText("x$0");
  player().labSpeedUp = &label;
  player().SetPlaySpeed(BattleRecordPlayer::Speed::X8);
  EXPECT_TRUE(label.shown());
  EXPECT_EQ(label.Get<StringIDLabel>()->text(), "x8");
  StepFor(0.1);
  EXPECT_EQ(Time::Scale(), 8);
  player().SetPlaySpeed(BattleRecordPlayer::Speed::X1);
  EXPECT_FALSE(label.shown());
}

}  // namespace
