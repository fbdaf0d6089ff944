// The ten guides. Their dialogs lie in assets/GUI/Guide, and say themselves what they point at.

#include "features/tutorial/BuiltInGuides.h"

#include <algorithm>

#include "data/player/UserData.h"
#include "data/player/UserInfo.h"
#include "ui/kit/common/Common.h"

namespace tutorial {
namespace {

using enum GuideEvent;
using Steps = std::vector<Step>;

// These are keys, not names to show; Left and Right turn them into names through
// Common::FillByKey.
constexpr const char* kMedis = "npc_Medis";
constexpr const char* kWizard = "魔法精灵";
constexpr const char* kWolf = "森林狼";

// Fills one side and leaves the other empty. The text is missing until Talk adds it with Says.
Dialogue Left(std::string picture, const char* name) {
  return {.leftPerson = std::move(picture), .leftName = Common::FillByKey(name)};
}
Dialogue Right(std::string picture, const char* name = kMedis) {
  return {.rightPerson = std::move(picture), .rightName = Common::FillByKey(name)};
}
// The player stands on the left under his own nickname. The sex picks the prefix, so the default
// picture becomes "f_1000_0" for 1 and "m_1000_0" otherwise. It reads UserData::Info(), so steps
// can be built only when the player's data is there.
Dialogue Player(const char* picture = "1000_0") {
  const UserInfo& player = *UserData::Info();
  return {.leftPerson = std::string(player.Sex() == 1 ? "f_" : "m_") + picture,
          .leftName = player.NickName()};
}

// The base of the other builders. An empty dialog name leaves opDialog empty instead of making it
// a bare "Guide/"; Give relies on that. Start and finish keep their defaults: the step follows the
// one before and ends with a tap.
Step Show(int number, std::string_view dialog) {
  Step step;
  step.n32Step = number;
  if (!dialog.empty()) step.opDialog = std::string("Guide/").append(dialog);
  return step;
}
Step Talk(int number, std::string text, Dialogue speaker) {
  Step step = Show(number, "White_Dialog");
  // This replaces the whole Dialogue part, strId included, so Says has to come after it. The
  // number and the dialog's path belong to Step itself and are kept.
  static_cast<Dialogue&>(step) = std::move(speaker);
  return step.Says(std::move(text));
}
Step Explain(int number, std::string text, std::string_view dialog) {
  return Show(number, dialog).Says(std::move(text));
}
// Carries no text of its own and waits for a game event instead of a tap.
Step Point(int number, std::string_view dialog, GuideEvent finish) {
  return Show(number, dialog).Until(finish);
}
// Shows awards without a dialog. The text must be valid JSON, with the award kinds as its keys.
Step Give(int number, std::string_view awards) {
  Step step = Show(number, "");
  step.localAwards = Json::Parse(awards);
  return step;
}

// The first battle.
Steps BuildGuide_1Data() {
  // The Point steps up to 11 end when the next screen opens, which leads the player from the main
  // window into the battle. From 13 on, battle events start or end many of the steps, so their
  // order must follow the order in which the battle raises these events.
  return {
      Talk(1, "战斗引导第一句", Player()).On(EnterMainUI),
      Talk(2, "战斗引导第二句", Player()),
      Point(3, "Map_Dialog", EnterMapSelectorUI).Lost(4),
      Point(4, "Map_SelectorUI_Dialog", EnterMapUI).Lost(4),
      Talk(5, "战斗引导第三句", Left("2_0", kWolf)),
      Talk(6, "战斗引导第四句", Right("1_4", kWizard)),
      Talk(7, "战斗引导第五句", Left("2_0", kWolf)),
      Talk(8, "战斗引导第六句", Player()),
      Talk(9, "战斗引导第七句", Right("1_4", kWizard)),
      Point(10, "Dialog_ClickStage1_1", EnterStageUI).Lost(5),
      Point(11, "Battle_Dialog", EnterBattleUI).Lost(6),
      Explain(12, "fightGuide2", "Battle_Mid_Dialog").Pause(),
      Explain(13, "fightGuide3", "Battle_Card_Dialog").On(AttackerCardEnterWait).Pause(),
      Explain(14, "fightGuide4", "Battle_Card_Dialog").On(AttackerCardWaitReady),
      Explain(15, "fightGuide5", "Battle_Card1_Dialog").Until(ClickWaitingCard),
      Explain(16, "fightGuide6", "Battle_Card2_Dialog")
          .On(CardManualEnterBattleArea)
          .Until(ClickButtonManualBattle),
      Explain(17, "fightGuide7", "Battle_Card3_Dialog").On(AttackerCardPrepareFight).Pause(),
      Explain(18, "fightGuide8", "Battle_Card3_Dialog").On(DenfenderHPLost).Pause(),
      Explain(19, "fightGuide9", "Battle_Card3_Dialog").On(AttackerCardHPLost).Pause(),
      Point(20, "Box", AttackerCardWaitReady),
      Explain(21, "fightGuide11", "Battle_Card5_Dialog").Pause(),
  };
}

// The first deck.
Steps BuildGuide_2Data() {
  // Step 9 is marked with EditPoint so that the server gives the cards which step 10 shows; the
  // two must stay next to each other. Step 13 sends the window a fixed command, while step 14
  // hands it the guide's next one.
  return {
      Talk(1, "卡组引导第一句", Right("1_1", kWizard)).On(EnterMapUI),
      Talk(2, "卡组引导第二句", Player()),
      Talk(3, "卡组引导第三句", Right("1_0", kWizard)),
      Talk(4, "卡组引导第四句", Player()),
      Talk(5, "卡组引导第五句", Right("1_2")),
      Talk(6, "卡组引导第六句", Player()),
      Talk(7, "卡组引导第七句", Right("1_4")),
      Talk(8, "卡组引导第八句", Player()),
      Talk(9, "卡组引导第九句", Right("1_0")).EditPoint(),
      Give(10, R"({"Cards":3})"),
      Point(11, "Dialog_ClickButtonCardGroup", EnterCardRuneGroup).Lost(8),
      Point(12, "CardSetting_Dialog", EnterSetCard).Pause().Lost(9),
      Point(13, "Cards_Runes_Cancel_Dialog", ClickCard).Pause().Control("EquipCard_31"),
      Point(14, "Cards_Runes_Cancel_Dialog", ClickCard).Pause().NextControl(),
      Point(15, "Dialog_ClickButtonSave", EnterCardRuneGroup).Lost(10),
      Point(16, "Button_Back", ClickButtonBack),
      Point(17, "Dialog_ClickStage1_2", EnterStageUI).Lost(11),
      Point(18, "Battle_Dialog", EnterBattleUI).Lost(12),
  };
}

// Strengthening a card.
Steps BuildGuide_3Data() {
  // Number 4 is left out. Progress is reported by these numbers, so closing the gap would change
  // what a stored number means.
  Steps steps{
      Talk(1, "强化引导第一句", Player()).On(EnterMainUI),
      Talk(2, "强化引导第二句", Right("1_0")),
      Talk(3, "强化引导第三句", Player()),
      Talk(5, "强化引导第四句", Right("1_1")).EditPoint(),
      Give(6, R"({"Cards":"9","Card_Merger":"62_4","Coins":"1000"})"),
      Point(7, "Strength_Dialog", EnterStrengthRoom),
      Point(8, "StrengthCard_Dialog", EnterStrengthCard),
      Point(9, "Strength_SelectCardTarget ", EnterSelectInterface),  // the layout's name ends in a space, too
      Point(10, "Strength_SelectCard1_Dialog", OnclickAdd),
      Point(11, "Strength_SelectCard2_Dialog", OnclickStrength),
      Talk(12, "强化引导第五句", Left("1_1", kMedis)).On(FinishStrengthCard),
  };
  // Here every step carries both ids, while BuildSteps sets guideId on the first step alone.
  // stepId follows the number and not the place in the list: the fourth step has 5.
  for (Step& step : steps) {
    step.guideId = 3;
    step.stepId = step.n32Step;
  }
  return steps;
}

// The first rune.
Steps BuildGuide_4Data() {
  // Step 4 reports its end so that the rune of step 5 is given. Saving the deck in step 9 is the
  // plan's logicFinish, so the guide counts as done before the closing talk about the rune's
  // details.
  return {
      Talk(1, "符文引导第一句", Player()).On(EnterMainUI),
      Talk(2, "符文引导第二句", Right("1_1")),
      Talk(3, "符文引导第三句", Player()),
      Talk(4, "符文引导第四句", Right("1_2")).EditPoint(),
      Give(5, R"({"Runes":11})"),
      Point(6, "Dialog_ClickButtonMainCardGroup", EnterCardRuneGroup),
      Point(7, "Dialog_ClickButtonSetRune", EnterSetRune).Pause(),
      Point(8, "Cards_Runes_Cancel_Dialog", ClickRune).Pause().NextControl(),
      Point(9, "Dialog_ClickButtonSave", EnterCardRuneGroup),
      Talk(10, "符文引导第五句", Right("1_1")),
      Talk(11, "符文引导第六句", Right("1_1")),
      Point(12, "Rune_Detail_Dialog", ClickRune),
      Talk(13, "符文引导第七句", Right("1_1")),
  };
}

// Meditation. Its coins are not reported for: the guide has no progress before its end.
Steps BuildGuide_5Data() {
  // GetMuseResult ends both step 8 and step 13. The talks between them end by taps, so the second
  // one waits for a further result. Step 16 names no dialog and just waits for
  // ClickMuseHandleResult.
  return {
      Talk(1, "冥想引导第一句", Right("1_0")).On(EnterMainUI),
      Talk(2, "冥想引导第二句", Player()),
      Talk(3, "冥想引导第三句", Right("1_0")),
      Give(4, R"({"Coins":6000})"),
      Point(5, "Dialog_ClickMainMenu", CilckMainMenu).Pause(),
      Point(6, "ClickMuse_Dialog", EnterMuse).Pause(),
      Talk(7, "冥想引导第四句", Right("1_0")).Pause(),
      Point(8, "ClickMuse1_Dialog", GetMuseResult).Pause(),
      Talk(9, "冥想引导第五句", Right("1_0")).Pause(),
      Talk(10, "冥想引导第六句", Right("1_0")).Pause(),
      Talk(11, "冥想引导第七句", Right("1_0")).Pause(),
      Talk(12, "冥想引导第八句", Right("1_0")).Pause(),
      Point(13, "ClickMuse1_Dialog", GetMuseResult).Pause(),
      Talk(14, "冥想引导第九句", Right("1_1")).Pause(),
      Point(15, "ClickMuseHandler_Dialog", ClickButtonMuseHandle).Pause(),
      Point(16, "", ClickMuseHandleResult).Pause(),
      Talk(17, "冥想引导第十句", Right("1_1")),
  };
}

// Fragments of runes.
Steps BuildGuide_6Data() {
  // Number 4 is left out, so the last of the four steps is 5, which is also logicFinish and
  // stepMax in the plan. Renumbering here means changing the plan too.
  return {
      Talk(1, "碎片引导第一句", Right("1_1")).On(GetPiece),
      Point(2, "Piece1_Dialog", EnterExchangePieceUI),
      Talk(3, "碎片引导第二句", Right("1_1")),
      Talk(5, "碎片引导第三句", Right("1_1")),
  };
}

// The maze.
Steps BuildGuide_7Data() {
  // The numbers skip 6 and end at 7, as the plan's logicFinish and stepMax do. The text ids start
  // at mazeGuide4 because the guide of the stairs uses the first three.
  return {
      Talk(1, "mazeGuide4", Player()).On(MazeStageUnlock).Pause(),
      Talk(2, "mazeGuide5", Right("1_4")).Pause(),
      Explain(3, "mazeGuide6", "ClickMazeButton_Dialog").Until(EnterMaze),
      Explain(4, "mazeGuide7", "ClickMazeEntrance_Dialog").Until(EnterMazeEntrance),
      Talk(5, "mazeGuide8", Player()),
      Talk(7, "mazeGuide9", Right("1_0")),
  };
}

// Its stairs.
Steps BuildGuide_8Data() {
  // Waits for MazeStairsExplore, and by its plan also for guide 7 to be complete.
  return {
      Talk(1, "mazeGuide1", Player()).On(MazeStairsExplore),
      Talk(2, "mazeGuide2", Right("1_0")),
      Talk(3, "mazeGuide3", Player()),
  };
}

// The arena.
Steps BuildGuide_9Data() {
  // The plan's logicFinish is 9, so the guide is reported as done before the last talk. Step 3
  // shows the player with another picture, "f_0_2" or "m_0_2".
  return {
      Talk(1, "arenaGuide1", Player()).On(EnterMainUI),
      Talk(2, "arenaGuide2", Right("1_0")),
      Talk(3, "arenaGuide3", Player("0_2")),
      Point(4, "ClickArenaButton_DialogNew", CilckMainMenu),
      Point(5, "ClickArenaButton_Dialog", EnterArena),
      Talk(6, "arenaGuide5", Right("1_0")),
      Talk(7, "arenaGuide6", Right("1_0")),
      Point(8, "ClickRankButton_Dialog", EnterRankBattleInterface),
      Talk(9, "arenaGuide8", Right("1_0")),
      Talk(10, "arenaGuide9", Right("1_0")),
  };
}

// What a deck may cost.
Steps BuildGuide_10Data() {
  // Only the first step waits for an event; the others follow one another by taps.
  Steps steps{
      Explain(1, "cost引导第一句", "Cost1_Dialog").On(LackOfCost).Pause(),
      Explain(2, "cost引导第二句", "Cost2_Dialog"),
      Explain(3, "cost引导第三句", "Cost2_Dialog"),
      Explain(4, "cost引导第四句", "Cost3_Dialog"),
  };
  // As in the third guide every step gets the guide's id, but stepId stays 0.
  for (Step& step : steps) step.guideId = 10;
  return steps;
}

}  // namespace

// The table is made at the first call and lives until the program ends, so the span and the
// pointers from FindGuide stay valid.
std::span<const GuidePlan> BuiltInGuides() {
  // The numbers in a row refer to the n32Step values of its builder and must change with them. In
  // the second guide, logicFinish 16 is the click on the back button; steps 17 and 18 still lead
  // into the next battle, but the guide already counts as done. Its buildLimit of 15 keeps it from
  // a player whose progress is beyond that step.
  constexpr const char* kHub = "MainInterface/MainInterface";
  // id, start events, previous, level, logic finish, step max, start window, build limit
  static const GuidePlan kGuides[] = {
      {"1", {EnterMainUI}, "", 1, 21, 21, kHub, 19, BuildGuide_1Data},
      {"2", {EnterMainUI, EnterMapUI}, "1", 1, 16, 17, "MapStage/MapUI", 15, BuildGuide_2Data},
      {"3", {UserLevelUP, EnterMainUI}, "", 7, 18, 17, kHub, 11, BuildGuide_3Data},
      {"4", {UserLevelUP, EnterMainUI}, "", 6, 9, 13, kHub, 8, BuildGuide_4Data},
      {"5", {UserLevelUP, EnterMainUI}, "", 21, 16, 16, kHub, 15, BuildGuide_5Data},
      {"6", {GetPiece}, "5", 21, 5, 5, "", 4, BuildGuide_6Data},
      {"7", {MazeStageUnlock}, "", 1, 7, 7, "", 6, BuildGuide_7Data},
      {"8", {MazeStairsExplore}, "7", 1, 3, 3, "", 2, BuildGuide_8Data},
      {"9", {UserLevelUP, EnterMainUI}, "", 11, 9, 9, kHub, 8, BuildGuide_9Data},
      {"10", {LackOfCost}, "2", 1, 4, 4, "", 3, BuildGuide_10Data},
  };
  return kGuides;
}

// Gives nullptr for an unknown id. The iterator outlives the temporary span it came from, and
// comparing it with the end of a second span works because both view the same static table.
const GuidePlan* FindGuide(std::string_view id) {
  const auto found = std::ranges::find(BuiltInGuides(), id, &GuidePlan::id);
  return found == BuiltInGuides().end() ? nullptr : &*found;
}

// Builds the steps anew on each call, so they show the player's present name and sex. The builder
// must return at least one step, and the id must be a number, since std::stoi throws on other
// text.
std::vector<Step> BuildSteps(const GuidePlan& plan) {
  Steps steps = plan.build();
  steps.front().guideId = std::stoi(plan.id);
  return steps;
}

}  // namespace tutorial
