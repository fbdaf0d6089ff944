/*
 * Checks what is particular to each kind of battle: which operation starts it, which one sends a
 * turn, and with which fields. A table runs the kinds through one course, from start to turn to
 * result, and compares the last request the server received with a line of text. The remaining
 * tests cover kinds that poll a queue or use a service of their own. Such answers pass through
 * Unwrap() to take the shape of a game server's answer, and ResultOf() draws from an answer what
 * is reported.
 */
#include "battle/BattleTest.h"
#include "battle/flow/FightAnswers.h"
#include "data/static/MapDataBase.h"
#include "net/IndepServices.h"

namespace {
using B = BattleGroundBase;

class BattleKinds : public BattleTest {
 protected:
  // "maze.php?do=Battle Layer=2 manual=1", and the operation of such a line.
  std::string LastAsked() const {
    const sample::Request request = server.Requests().back();
    std::string line = request.operation;
    for (const auto& [name, value] : request.fields) {
      // These two fields are left out, so the expected lines never mention them; the others appear
      // in the order the request holds them.
      if (name != "pvpNewVersion" && name != "OpenCardChip") line += fmt::format(" {}={}", name, value);
    }
    return line;
  }
  // Without a space find() gives npos and the whole line is returned, as for
  // "boss.php?do=GetFightData". The result points into the line and must not outlive it.
  static std::string_view OperationOf(std::string_view line) { return line.substr(0, line.find(' ')); }

  // Begins as a failure with an empty error and is then given a body. Status 0 is an answer that
  // can be used, 3 in these tests a refusal.
  static RestServiceClient::Response FromService(int status, const Json& data) {
    auto answer = RestServiceClient::Response::Failed({});
    answer.body = Json::Object({{"status", status}, {"data", data}});
    return answer;
  }
  void FindAbyss() {
    ASSERT_TRUE(Wait(GameServer::LoginForPassport()));
    // The service is placed on the test server, which is why its operations begin with /abyss
    // there.
    Services().abyss.Init(server.address() + "abyss");
  }
};

TEST_F(BattleKinds, EachStartsAndGoesOnByItsOwnOperations) {
  server.SetAnswer("mapstagehard.php?do=GetMapHardState",
                   R"({"data": [{"MapStageId": "2", "Status": "1"}]})");
  ASSERT_TRUE(Wait(UserData::updateMapHardState()));
  const std::string nightmare = MapDataBase::Instance().GetMapData("2")->Get(0)->ID();

  struct Case {
    Type type;
    std::function<void(B&, B::BattleCallback)> start;
    // If goesOn is empty, the first answer already decides the battle and no turn is sent.
    std::string asks, goesOn = {};
  };
// Adds the callback as the last argument. __VA_OPT__ writes the comma only if there are other
// arguments: START(StartPVEBattle) calls b.StartPVEBattle(report), and START(StartDungeonBattle,
// "5") calls b.StartDungeonBattle("5", report).
#define START(operation, ...) \
  [&](B& b, B::BattleCallback report) { b.operation(__VA_ARGS__ __VA_OPT__(, ) report); }
  const std::string turn = "battleid=7 stage=atk_2,atk_1,";
  // Some rows differ in one argument. A season "2" uses the seasonmapstage operations, while "02"
  // with its leading zero uses the dlc ones. The flag of a free battle decides whether NoChip=1 is
  // sent. A record's path loses its leading slash, as "/pve.php?do=GetRecord" shows.
  for (const auto& [type, start, asks, goesOn] : std::vector<Case>{
           // clang-format off
           {Type::Stage, START(StartStageBattle, "1"), "mapstage.php?do=EditUserMapStages MapStageDetailId=1 isManual=1",
            "mapstage.php?do=Battle MapStageDetailId=1 isManual=1 " + turn},
           {Type::StageCounter, START(StartStageCounterBattle, nightmare),
            "mapstagehard.php?do=EditUserMapStages MapStageDetailId=" + nightmare + " isManual=1",
            "mapstagehard.php?do=Battle MapStageDetailId=" + nightmare + " isManual=1 " + turn},
           {Type::Season, START(StartSeasonStageBattle, "2", "9"),
            "seasonmapstage.php?do=EditUserMapStages MapStageDetailId=9 isManual=1",
            "seasonmapstage.php?do=Battle MapStageDetailId=9 isManual=1 " + turn},
           {Type::DLC, START(StartSeasonStageBattle, "02", "9"),
            "seasonmapstagedlc.php?do=EditUserMapStages MapStageDetailId=9 isManual=1",
            "seasonmapstagedlc.php?do=Battle MapStageDetailId=9 isManual=1 " + turn},
           {Type::Maze, START(StartMazeBattle, "4", 2, 17), "maze.php?do=Battle MapStageId=4 manual=1 Layer=2 ItemIndex=17",
            "maze.php?do=ManualBattle manual=1 battleid=7 MapStageDetailId= stage=atk_2,atk_1,"},
           {Type::FreeBattle, START(StartFreeBattle, "1002", false),
            "arena.php?do=FreeFight isManual=1 Competitor=1002 NoChip=1", "arena.php?do=FreeFightManual manual=1 " + turn},
           {Type::FreeBattle, START(StartFreeBattle, "1002", true),
            "arena.php?do=FreeFight isManual=1 Competitor=1002", "arena.php?do=FreeFightManual manual=1 " + turn},
           {Type::Dungeon, START(StartDungeonBattle, "5"), "dungeon.php?do=Fight Layer=5 isManual=1",
            "dungeon.php?do=FightManual manual=1 " + turn},
           {Type::PVE, START(StartPVEBattle), "pve.php?do=Fight", "pve.php?do=ManualFight manual=1 " + turn},
           {Type::Explorers, START(StartExplorersBattle, "8"), "SecretLand.php?do=Fight MissionId=8",
            "SecretLand.php?do=Battle isManual=1 " + turn + " MissionId=8"},
           {Type::Palace, START(StartPalaceBattle, "6"), "palace.php?do=Fight SceneId=6 isManual=1",
            "palace.php?do=Battle SceneId=6 isManual=1 " + turn},
           {Type::EvilWave, START(StartEvilWaveBattle, "1_2"),
            "evilWave.php?do=Fight MapId= CoordinateX=0 CoordinateY=0 StepId= UserCards=1_2 isManual=1",
            "evilWave.php?do=Battle MapId= CoordinateX=0 CoordinateY=0 StepId= UserCards=1_2 isManual=1 " + turn},
           {Type::LocalTest, START(StartLocalTestBattle, fmt::format("http://127.0.0.1:{}", server.port()), R"({"season": 3})", 20),
            "/battle season=3", R"(/continue BattleId=7 PlayCards=["atk_2","atk_1",""] Auto=false timeout=20)"},
           {Type::Thief, START(StartThiefBattle, "31"), "arena.php?do=ThievesFight UserThievesId=31"},
           {Type::Boss, START(StartBossBattle), "boss.php?do=GetFightData"},
           {Type::RankBattle, START(StartRankBattle, "12"), "arena.php?do=RankFight CompetitorRank=12"},
           {Type::RankSeasionBattle, START(StartRankSeasionBattle, "12"), "seasonArena.php?do=RankFight CompetitorRank=12"},
           {Type::Journey, START(StartJourneyBattle, "3"), "Journey.php?do=JourneyFight userJourneyId=3"},
           {Type::Arenaking, START(StartArenakingBattle, "44"), "arenaking.php?do=Fight Opponent=44"},
           {Type::Arenaking, START(StartFightRevengeBattle, "44"), "arenaking.php?do=FightRevenge Opponent=44"},
           {Type::Faction, START(StartFactionBattle), "forceBattle.php?do=GetFightResult"},
           {Type::StageRecord, START(StartStageRecord, "record.php?do=Old"), "record.php?do=Old"},
           {Type::PVERecord, START(StartPVERecord, "/pve.php?do=GetRecord"), "pve.php?do=GetRecord"},
           {Type::Realtime, START(StartRealtimeBattle, "7", true), "br.php?do=Info battleid=7"},
           // clang-format on
       }) {
    SCOPED_TRACE(asks);
    // The winning answer. It is served at the start for kinds without a turn; the others first get
    // an undecided one and meet this after their turn.
    const Json last = Answer(R"({"Win": 1, "ExtData": {"Tips": "3"}})");
    Serve(OperationOf(asks), goesOn.empty() ? last : Answer());
    start(Open(), Report());
    EXPECT_TRUE(UISystem::inLoading());
    ASSERT_TRUE(StepUntil([&] { return window->IsBattleStart(); }));
    EXPECT_EQ(window->battleType, type);
    EXPECT_EQ(LastAsked(), asks);

    if (!goesOn.empty()) {
      Serve(OperationOf(goesOn), last);
      ASSERT_TRUE(AwaitTurn());
      Pick({"atk_2", "atk_1"});
      window->ManualBattle();
      window->ManualBattle();  // a second press
      EXPECT_TRUE(UISystem::inLoading());
    }
    ASSERT_TRUE(AwaitResult());
    // For a kind without turns the start must still be the last request, so nothing was sent on
    // the way to the result.
    EXPECT_EQ(LastAsked(), goesOn.empty() ? asks : goesOn);
    EXPECT_FALSE(UISystem::inLoading());
    Close();
    EXPECT_EQ(reported, R"(won {"Tips":"3","opponent":"Ben"})");
  }
#undef START
  // Requests add up over the whole table, and one row uses this operation. A count of 1 shows that
  // the second press sent nothing.
  EXPECT_EQ(server.Requests("maze.php?do=ManualBattle").size(), 1u);
}

TEST_F(BattleKinds, NoTurnIsSentWhereNoneFits) {
  struct Case {
    Type type;
    int status;
    const char* warning;
  };
  // Where a warning is given, the status says that the battle is over. The last three kinds stand
  // at 0 and still send no turn, without a word in the log.
  for (auto [type, status, warning] : {
           Case{Type::Stage, 1, "Manual Battle when battle is finished!"},
           Case{Type::Palace, 2, "Palace when battle is finished!"},
           Case{Type::Maze, -1, "Manual Battle when battle is finished!"},
           Case{Type::PVE, -1, "PVE Battle when"},
           Case{Type::Explorers, 1, "Explorers Battle when"},
           Case{Type::CrystalAbyssBattle, -1, "Crystal Abyss Battle when"},
           Case{Type::Thief, 0, nullptr},
           Case{Type::XenoFrontBattle, 0, nullptr},
           Case{Type::Realtime, 0, nullptr},
       }) {
    Begin(Answer(), type);
    window->m_n32BattleStatus = status;
    if (warning) ExpectLogged(warning);
    // Counted after Begin(), so that requests from setting up the battle do not matter.
    const std::size_t asked = server.Requests().size();
    window->AutoBattle();
    StepFor(0.1);
    EXPECT_FALSE(UISystem::inLoading());
    EXPECT_EQ(server.Requests().size(), asked);
    Close();
  }
}

TEST_F(BattleKinds, FactionsWaitInAQueue) {
  constexpr const char* kAsk = "crossServerBattle.php?do=GetFightResult";
  // The domain leads back to the test server, so the request meant for another server arrives here
  // too.
  UserData::Instance().CrossServer = CrossServerInfo(Json::Parse(fmt::format(
      R"({{"actTeamInfo": {{"time": 99, "sign": "s", "actStatus": {{"teamInfo": {{"BattleServer": {{"Domain": "{}"}}}}}}}}}})",
      server.address())));
  // Code 2 keeps the client asking. Then 3 ends the wait as a loss, 4 as a win, and 5 without
  // calling back. There is no record to play, so the reports carry no data.
  for (auto [code, report] : {std::pair{3, "lost nothing"}, {4, "won nothing"}, {5, ""}}) {
    server.SetAnswer(kAsk, R"({"code": 2})");
    const std::size_t before = server.Requests(kAsk).size();
    Open().StartCrossServerFactionBattle(Report());
    // Two more requests prove that it asked again by itself after the first code 2.
    ASSERT_TRUE(StepUntil([&] { return server.Requests(kAsk).size() == before + 2; }));
    EXPECT_TRUE(UISystem::inLoading());
    if (code == 3) ExpectLogged("Faction battle queue failed!");
    server.SetAnswer(kAsk, fmt::format(R"({{"code": {}}})", code));
    ASSERT_TRUE(StepUntil([] { return !UISystem::inLoading(); }));
    EXPECT_EQ(reported, report);
    Close();
  }
  EXPECT_EQ(LastAsked(), fmt::format("{} Sign=s Domain={} Time=99 Uid=1001", kAsk, server.address()));

  server.SetAnswer(kAsk, R"({"code": 1})");
  Open().StartCrossServerFactionBattle(Report());
  StepFor(0.5);
  Close();
  const std::size_t asked = server.Requests(kAsk).size();
  StepFor(3);
  EXPECT_EQ(server.Requests(kAsk).size(), asked) << "the wait has outlived its window";
}

TEST_F(BattleKinds, TheAbyssHasItsOwnService) {
  FindAbyss();
  // The skins come beside the battle, not inside it. The key 52 belongs to atk_2, whose SkinId has
  // to become 9.
  Serve("/abyss/api/startBattle",
        Json::Object({{"battle", Answer()}, {"skin_data", Json::Object({{"52", 9}})}}));
  Serve("/abyss/api/continueBattle",
        Json::Object({{"battle", Answer(R"({"Win": 2})")}, {"result", Json::Object({{"score", 4}})}}));
  Open().StartCrystalAbyssBattle(12, Report());
  ASSERT_TRUE(AwaitTurn());
  EXPECT_EQ(LastAsked(), "/abyss/api/startBattle stage=12");
  EXPECT_EQ(Me().GetCard("atk_2")->SkinId, 9);
  Pick({"atk_1"});
  window->AutoBattle();
  ASSERT_TRUE(AwaitResult());
  // The empty last entry of PlayCards matches the trailing comma of a card list such as "atk_1,".
  EXPECT_EQ(LastAsked(),
            R"(/abyss/api/continueBattle Auto=true BattleId=7 PlayCards=["atk_1",""] test_win=false)");
  Close();
  EXPECT_EQ(reported, R"(lost {"score":4,"opponent":"Ben"})");
}

TEST_F(BattleKinds, AServiceThatRefusesIsNotReported) {
  FindAbyss();
  server.Next(sample::Fault::Failure1, "/abyss/api/startBattle");
  // A refusal by this service closes the window once its box is gone, but the callback is not
  // called. No loss is reported, since no battle was begun.
  Open().StartCrystalAbyssBattle(12, Report());
  EXPECT_EQ(CloseBox(), "This request was told to fail.");
  StepFor(1);
  EXPECT_FALSE(window);
  EXPECT_EQ(reported, "");

  Open().StartXenoFrontBattle(FromService(3, {}), Report());
  StepFor(1);
  EXPECT_FALSE(window);
  EXPECT_EQ(reported, "");
}

TEST_F(BattleKinds, AServicesAnswerIsUnwrapped) {
  // Holds the fields of several wrappings at once, so that each case shows which ones it reads and
  // which it must ignore. The skin 0 for card 52 counts as none, and 99 matches no card.
  Json told = Json::Parse(R"({"atk_skin_data": {"51": 4, "52": 0, "99": 1}, "def_skin_data": {"53": 6},
    "skin_data": {"53": 8}, "deck": {"addHP": 70, "surplusHP": null, "avatarSkin": "12",
                                     "OriginalEquips": [{"UUID": "atk_9", "CardId": "20001"}]}})");
  told.set("battle", Answer(R"({"ExtData": []})"));
  // Shared by two cases below. If Unwrap() added the deck's equipment to this object itself, the
  // second pass would show a fifth card.
  const auto record = FromService(0, Json::Object({{"record", told}}));
  auto skins = [](const Json& side) {
    std::string all;
    for (Json card : side["Cards"]) all += card["SkinId"].text("-");
    return all;
  };
  using battle::Wrapping;
  struct Case {
    RestServiceClient::Response answer;
    Wrapping wrapping;
    const char* expected;
  };
  for (const auto& [answer, wrapping, expected] : {
           // The data is JSON text here and has to be parsed first. The expected line gives the
           // attacker's skins, the defender's, the added HP and the avatar; a fourth mark for the
           // attacker is the card from OriginalEquips.
           Case{FromService(0, told.dump()), Wrapping::XenoBattle, "4--- --6 70 12"},
           Case{record, Wrapping::XenoRecord, "4--- --6 70 12"},
           Case{record, Wrapping::XenoRecord, "4--- --6 70 12"},  // watched again, it has no second helmet
           Case{FromService(0, told), Wrapping::AbyssStart, "--8- --- 70 12"},
           Case{FromService(0, told), Wrapping::AbyssTurn, "--- ---  "},
       }) {
    const Json data = Unwrap(answer, wrapping).Data(), attacker = data["AttackPlayer"];
    EXPECT_EQ(fmt::format("{} {} {} {}", skins(attacker), skins(data["DefendPlayer"]),
                          attacker["addHP"].text(), attacker["Avatar"].text()),
              expected);
    // The deck's surplusHP is null, and a null must not be carried over as a member.
    EXPECT_FALSE(attacker.has("surplusHP"));
    EXPECT_EQ(data["ExtData"].dump(), "{}");
  }
  EXPECT_FALSE(Unwrap(FromService(0, "no JSON"), Wrapping::XenoBattle).Data());
  // A refusal did reach the service, so it is not a network error; only the response with an error
  // text below is one.
  EXPECT_FALSE(Unwrap(FromService(3, {}), Wrapping::AbyssTurn).NetError());
  EXPECT_TRUE(Unwrap(RestServiceClient::Response({.error = "no network"}), Wrapping::AbyssTurn).NetError());
}

TEST_F(BattleKinds, TheResultIsReadFromTheLastAnswer) {
  // Here 1001 is the player, and the opponent is the other side. A suffix as in "1001_s2" still
  // matches, but "10010" does not, although it begins the same; with 1003 neither side matches and
  // no opponent is named. A "result" in ExtData takes the place of everything beside it, so "b" is
  // dropped, and one that is plain text is handed on without an opponent. Award cards are added
  // unless the list is empty.
  for (auto [members, result] : {
           std::pair{R"({"ExtData": []})", R"({"opponent":"Ben"})"},
           {R"({"AwardCards": [3]})", R"({"AwardCards":[3],"opponent":"Ben"})"},
           {R"({"ExtData": {"result": {"a": 1}, "b": 2}})", R"({"a":1,"opponent":"Ben"})"},
           {R"({"ExtData": {"result": "won"}, "AwardCards": []})", R"("won")"},
           {R"({"AttackPlayer": {"Uid": "1001_s2"}})", R"({"opponent":"Ben"})"},
           {R"({"AttackPlayer": {"Uid": "10010"}, "DefendPlayer": {"Uid": 1001}})", R"({"opponent":"Ada"})"},
           {R"({"AttackPlayer": {"Uid": "1003"}})", "{}"},
       }) {
    EXPECT_EQ(battle::ResultOf(Answer(members), "1001").dump(), result) << members;
  }
}

}  // namespace
