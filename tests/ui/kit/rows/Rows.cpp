#include "data/player/UserData.h"
#include "data/static/CardDataBase.h"
#include "data/static/DatabaseController.h"
#include "sample/Server.h"
#include "ui/kit/Kit.h"
#include "ui/kit/lists/FillGrid.h"
#include "ui/kit/rows/ClaimRow.h"
#include "ui/kit/rows/RankRow.h"

namespace {

struct ListOfRows : Component {
  void OnRow(const std::string& key) { heard += key + " "; }
  void OnGo(const std::string& key) { heard += "go:" + key + " "; }
  CALLS(ListOfRows, OnRow, OnGo)
  FIELD(Grid, m_grid);
  FIELD(Template, m_row);
  std::string heard;
};

class KitRows : public Kit {
 protected:
  KitRows() {
    GameClient::Instance().m_strHost = server.address();
    bool done = false;
    DatabaseController::UpdateAll(true, {Forever, [&](bool) { done = true; }});
    EXPECT_TRUE(StepUntil([&] { return done; }));
  }
  ListOfRows& Make(std::string_view row) {
    const std::string layout = fmt::format(
        "<panel class='ListOfRows' sortingOrder='1'><grid field='m_grid' at='0 230' cell='0 114' "
        "vertical='true'/>{}</panel>",
        row);
    return *Layout::Parse(layout, "rows")->Create(camera).Get<ListOfRows>();
  }
  static void Touch(const Component& row, Vec2 at) {
    StepFor(0.5);
    Input::Press(row.object().ToWorld(at).xy(), 1);
    StepFor(0.05);
    Input::Release(1);
    StepFor(0.05);
  }
  sample::Server server;
};

TEST_F(KitRows, RankPlayersWhateverTheirKeys) {
  ListOfRows& list = Make(
      "<template field='m_row' class='RankRow' click='OnRow'><object use='GUI/Common/RankRow'/></template>");
  FillGrid(list.m_grid, list.m_row, Json::Parse(R"([
    {"Uid": "1002", "NickName": "[ff0000]Ben", "Level": 40, "Scores": 91200, "Rank": 1, "Avatar": "12", "Sex": 0},
    {"Uid": "1003", "NickName": "Cleo", "Level": "38", "Scores": "800", "Rank": "2", "Avatar": "0", "Sex": 1},
    {"NickName": "The Order of the Very Long and Silent Forest", "Rank": "3"},
    {"Uid": "1005", "NickName": "Dan", "Level": 7, "Scores": 5, "Rank": 1234}])"),
           [](RankRow& row, const Json& entry) { row.Show(entry); });
  const auto rows = list.object().AllBelow<RankRow>();
  rows[1]->ShowSelected(true);
  StepFor(0.3);
  Save("ranks");
  std::string badges;
  for (const RankRow* row : rows) badges += row->m_sprLeftBG->sprite->back();
  EXPECT_EQ(badges, "1234");
  EXPECT_FALSE(rows[0]->m_labelName->marks);
  EXPECT_TRUE(rows[1]->m_objLevel && !rows[2]->m_objLevel);

  rows[0]->Show(Json::Parse(R"({"uid": 7, "nickName": "Eve", "rank": 12})"), kSmallRankKeys);
  EXPECT_EQ(*rows[0]->m_labelName->text, "Eve");
  EXPECT_EQ(*rows[0]->m_labelRate->text, "");
  Touch(*rows[0], {});
  EXPECT_EQ(list.heard, "7 ");

  Touch(*rows[2], {-244, 0});
  EXPECT_EQ(UISystem::TopWindow(), nullptr) << "it is no player";
  EXPECT_EQ(list.heard, "7 ");
  UserData::Instance().OnAckUserinfo(Json::Parse(R"({"Uid": "1001", "Level": 32})"));
  rows[1]->OnClickAvatar();
  EXPECT_TRUE(UISystem::HasWindow("PlayerInfo"));
}

TEST_F(KitRows, AreClaimedOnlyWhenTheyAreReady) {
  ListOfRows& list = Make(
      "<template field='m_row' class='ClaimRow' claim='OnRow' go='OnGo'><object "
      "use='GUI/Common/ClaimRow'/></template>");
  const Json awards =
      Json::Parse(R"([{"AwardType": 1, "AwardValue": 5000}, {"AwardType": 4, "AwardValue": 98765},
    {"AwardType": 4, "AwardValue": 12}, {"AwardType": 10, "AwardValue": 3, "AwardNum": 2},
    {"AwardType": 7, "AwardValue": 2, "Num": 5}, {"AwardType": 2, "AwardValue": 9}])");
  FillGrid(list.m_grid, list.m_row, std::vector{2, 15, 10}, [&](ClaimRow& row, int wins, int index) {
    row.m_labTitle->text = "Win ten battles in the arena";
    row.ShowProgress(wins, 10);
    row.ShowAwards(awards);
    row.ShowState(ClaimRow::StateOf(wins >= 10, index == 2), fmt::format("task{}", index));
  });
  StepFor(0.3);
  Save("claims");
  const auto rows = list.object().AllBelow<ClaimRow>();
  for (const ClaimRow* row : rows) Touch(*row, {288, 0});
  rows[2]->OnClickClaim();
  EXPECT_EQ(list.heard, "go:task0 task1 ");
  EXPECT_EQ(*rows[1]->m_labProgress->text, "10/10");

  std::string counts;
  for (const AwardCell* cell : rows[0]->object().AllBelow<AwardCell>(true))
    counts += (cell->m_reward->mLabNum->object().shown() ? *cell->m_reward->mLabNum->text : "-") + " ";
  EXPECT_EQ(counts, "5000 - 2 5 9 ") << "all that is known";
}

TEST_F(KitRows, ReadAwardsByTheFormOfTheirScreen) {
  const AwardForm usual, small{.type = "type", .amount = "value", .id = "id value", .count = "num"};
  const AwardForm own{
      .codes = {{5, 2}}, .shown = {2, 15}, .kinds = {{.code = 15, .name = "items", .sprite = "gift"}}};
  const std::string card = CardDataBase::Instance().GetCardForID("12")->CardName();
  struct Case {
    std::string_view record;
    const AwardForm& form;
    std::string shown;  // caption, name, count
  };
  for (const auto& [record, form, shown] : {
           Case{R"({"AwardType": 1, "AwardValue": 300, "AwardAmount": 1})", usual, "Coins//x300"},
           Case{R"({"AwardType": "6", "AwardValue": 12})", usual, "Energy//x12"},
           Case{R"({"AwardType": 10, "AwardValue": 3, "Num": 4})", usual, "Item/Brass Key/x4"},
           Case{R"({"AwardType": 4, "AwardValue": 12, "ContractCondition": 0})", usual,
                "Contract card/" + card + "/x1"},
           Case{R"({"AwardType": 4, "AwardValue": 98765})", usual, "//"},
           Case{R"({"AwardType": 4294967297, "AwardValue": 5})", usual, "//"},
           Case{R"({"type": 10, "value": 3, "num": 2})", small, "Item/Brass Key/x2"},
           Case{R"({"type": 3, "id": 9, "value": 8})", small, "Tickets//x8"},
           Case{R"({"AwardType": 5, "AwardValue": 60})", own, "Diamonds//x60"},
           Case{R"({"AwardType": 15, "AwardValue": 7})", own, "Item//x7"},
           Case{R"({"AwardType": 1, "AwardValue": 7})", own, "//"},
       }) {
    AwardCell& cell = *Layout::Parse(R"(<object class="AwardCell">
      <object field="m_reward" use="GUI/Common/AwardPrefab/CommonReward"/>
      <label field="m_labCaption"/><label field="m_labName"/><label field="m_labCount"/></object>)",
                                     "cell")
                           ->Create(camera)
                           .Get<AwardCell>();
    cell.Show(Json::Parse(record), form);
    EXPECT_EQ(
        fmt::format("{}/{}/{}", *cell.m_labCaption->text, *cell.m_labName->text, *cell.m_labCount->text),
        shown);
    EXPECT_EQ(cell.m_reward->object().shown(), shown != "//") << record;
  }
}

}  // namespace
