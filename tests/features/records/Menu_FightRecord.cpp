/*
 * Walks through the list of past fights: filtering it, watching a replay, fighting an opponent
 * again and reading odd, empty or refused lists. Rows reads the rows now shown, Filter turns the
 * wheel and taps its middle entry, and SkipToTheEnd leaves a battle by its result. The tests
 * follow what survives such a trip, namely the filter, the chosen row and the two buttons that
 * depend on it.
 */
#include "features/records/Menu_FightRecord.h"

#include "Tour.h"
#include "battle/flow/BattleGroundBase.h"
#include "battle/model/FighterBase.h"
#include "platform/scene/Input.h"
#include "ui/framework/UISystem.h"
#include "ui/kit/choice/SelectGroup.h"

namespace {

constexpr const char* kList = "record.php?do=GetFightRecord";

class RecordsTour : public HubTour {
 protected:
  static Menu_FightRecord& Open() {
    Tap("m_pobjMenuButton");
    Tap("records");
    ExpectTop("Menu_FightRecords");
    Settle();
    return *UISystem::FindWindow<Menu_FightRecord>();
  }

  // The window keeps the rows that a filter hides, so they are taken out here. An index therefore
  // counts the shown rows only and changes its meaning with the filter.
  static std::vector<FightRecord*> Rows() {
    auto rows = UISystem::FindWindow<Menu_FightRecord>()->object().AllBelow<FightRecord>();
    std::erase_if(rows, [](const FightRecord* row) { return !row->object().shown(); });
    return rows;
  }

  // One drag of 68 turns the wheel by one entry, so kind is the number of turns from where the
  // wheel stands when the box opens.
  static void Filter(int kind) {
    Tap("Filter");
    Settle();
    for (int turned = 0; turned < kind; ++turned) Drag({0, 0}, {0, 68}, 1.5);
    StepFor(1);
    Shoot("records-filter");
    Input::Tap(UISystem::FindMessageBox<SelectGroup>()->Centred()->object());
    Settle();
  }

  static void SkipToTheEnd(std::string_view result) {
    Back();
    Read(result);
    Tap("sure");
    ExpectTop("Menu_FightRecords");
    Settle();
  }
};

TEST_F(RecordsTour, WatchAgainAndFightAgain) {
  const Menu_FightRecord& window = Open();
  Shoot("records");
  ASSERT_EQ(Rows().size(), 8u);
  // Both buttons need a chosen fight that is also shown, so they must go dark when a filter hides
  // it.
  const auto lit = [&] {
    return window.m_forSelected[0]->interactable && window.m_forSelected[1]->interactable;
  };
  EXPECT_FALSE(lit());

  Filter(2);
  ASSERT_EQ(Rows().size(), 3u);
  // The reference is used again after the replay, so the window must keep its row objects over the
  // battle.
  const FightRecord& attacked = *Rows()[1];  // by Ben
  Tap("002/replay");
  ExpectTop("BattleGround");
  StepFor(14);
  Shoot("records-replay");
  EXPECT_EQ(UISystem::FindWindow<BattleGroundBase>()->Attacker->Nick(), "Ben Saltlace");
  SkipToTheEnd(attacked.m_objBattleResult->path->ends_with("text_win") ? "Victory" : "Defeat");
  EXPECT_EQ(Rows().size(), 3u);
  EXPECT_EQ(attacked.selectedFlag->alpha(), 1);
  // One request in all means that the return from the replay used the list already loaded. Filter
  // and choice are kept as well.
  EXPECT_EQ(Asked(kList), 1);

  EXPECT_TRUE(lit());
  Tap("Filter");
  Settle();
  Back();
  Settle();
  EXPECT_EQ(Rows().size(), 3u);
  EXPECT_TRUE(lit());
  UISystem::FindWindow<Menu_FightRecord>()->OnClickRecordClass(1);
  EXPECT_FALSE(lit()) << "the chosen fight is hidden";
  UISystem::FindWindow<Menu_FightRecord>()->OnClickRecordClass(2);
  Tap("Tavi");
  EXPECT_EQ(attacked.selectedFlag->alpha(), 0);
  Shoot("records-ranked");
  Tap("Add friend");
  Read("Your request has been sent.");
  EXPECT_EQ(Sent("friend.php?do=Apply")["FUid"], "1013");
  Back();

  Tap("Fight again");
  ExpectTop("BattleGround");
  EXPECT_EQ(Sent("arena.php?do=FreeFight")["NoChip"], "1");
  Tap("m_pobjAutoButton");
  const BattleGroundBase& fight = *UISystem::FindWindow<BattleGroundBase>();
  StepUntil([&] { return fight.IsBattleFinished(); });
  SkipToTheEnd(fight.IsMeWinner() ? "Victory" : "Defeat");
  // A new fight does load the list again: 8 rows become 9 with the filter gone, the newest on top
  // and none chosen.
  ASSERT_EQ(Rows().size(), 9u);
  EXPECT_EQ(*Rows()[0]->m_labelName->text + "|" + Rows()[0]->m_objRecordType->text(), "Tavi|Free battle");
  for (const FightRecord* row : Rows()) EXPECT_EQ(row->selectedFlag->alpha(), 0);

  Tap("000/avatar");
  ExpectTop("PlayerInfo");
  Read("Tavi");
  Back();
  Tap("close");
  ExpectTop("MainInterface");
}

TEST_F(RecordsTour, ShowsWhatAStrangeListHolds) {
  // The first entry sums up the player and is no row, and with 0 fights its rate reads "--". In
  // the rows, 1 win of 3 gives 33% and 2 of 2 give 100%. A win may come as true or "1", a time of
  // 86400 falls in 1970, and an unknown type or a time that cannot be read must not lose the row.
  server.SetAnswer(kList, R"({"data": {"FightRecords": [
    {"NickName": "Me", "Total": "0", "Win": "0"},
    {"NickName": "[ff0000]A", "Total": "3", "Win": "1", "IsWin": true, "Type": "4", "Time": "86400"},
    {"Total": "2", "Win": "2", "IsWin": "1", "Type": "5", "Time": "soon"},
    {"IsWin": "0", "Type": "0"}]}})");
  Menu_FightRecord& window = Open();
  EXPECT_EQ(*window.m_objRate->text, "--");
  std::string shown;
  for (FightRecord* row : Rows())
    shown +=
        fmt::format("{} {} {} {}|", *row->m_labelRate->text, row->m_objBattleResult->path->ends_with("win"),
                    row->m_labelTime->text->find("1970") != std::string::npos, row->m_objRecordType->text());
  EXPECT_EQ(shown, "33% true true Competitive match|100% true false |-- false false |");
  window.OnClickRecordClass(4);
  EXPECT_EQ(Rows().size(), 1u);
  Back();

  // With no entry at all there is no summary either, so the rate stays empty and does not read
  // "--".
  server.SetAnswer(kList, R"({"data": {"FightRecords": []}})");
  UISystem::CreateWindow(Menu_FightRecord::kPath);
  Settle();
  EXPECT_TRUE(Rows().empty());
  EXPECT_EQ(*UISystem::FindWindow<Menu_FightRecord>()->m_objRate->text, "");
  Back();

  FailNext(kList);
  UISystem::CreateWindow(Menu_FightRecord::kPath);
  Read(kRefusal);
  // Closing the refusal must close the list too, since it never got anything to show.
  Back();
  ExpectTop("MainInterface");
}

}  // namespace
