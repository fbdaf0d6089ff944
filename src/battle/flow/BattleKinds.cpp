/*
 * Keeps one table of what each kind of battle asks of the game server: the request that starts it,
 * the one that sends a turn, and a guard for when a turn may go. The window looks up its row with
 * KindOf, then has OperationOf complete the address and FormOf fill the fields. Values come from
 * the window, the player's data, the current wave place or the caller's arguments, and are read at
 * the moment of sending. The window is never changed here, so its state must be set beforehand.
 */
#include "battle/flow/BattleKinds.h"

#include "battle/Seams.h"
#include "battle/model/FighterBase.h"
#include "data/player/UserData.h"
#include "net/Seams.h"

namespace battle {
namespace {

using Type = BattleGroundBase::BattleType;

// Each row holds the kind, its start request, its turn request and the guard, some with a text for
// a refused turn. A field without a source takes the caller's next argument, so the order of such
// fields is part of the contract with the start operations.
std::vector<Kind> AllKinds() {
  using enum Guard;
  using Field = Request::Field;
  // Both carry the same value; the operations differ in the name they expect.
  constexpr Field isManual{"isManual", Source::Manual}, manual{"manual", Source::Manual};
  // The picks travel under the name "stage", while the stage's own id goes as MapStageDetailId.
  constexpr Field battle{"battleid", Source::BattleId}, picks{"stage", Source::Picks};
  // The palace keeps its id in CurrentStageID too and just sends it under another name.
  constexpr Field stage{"MapStageDetailId", Source::Stage}, scene{"SceneId", Source::Stage};
  constexpr Field mission{"MissionId", Source::Mission};
  constexpr Field map{"MapId", Source::WaveMap}, x{"CoordinateX", Source::WaveX},
      y{"CoordinateY", Source::WaveY};
  constexpr Field step{"StepId", Source::WaveStep}, team{"UserCards", Source::WaveCards};

  return {
      // clang-format off
      {Type::Stage,
       {"{}.php?do=EditUserMapStages", {stage, isManual}},
       {"{}.php?do=Battle", {stage, isManual, battle, picks}}, UntilFinished},
      {Type::StageCounter,
       {"{}.php?do=EditUserMapStages", {stage, isManual}},
       {"{}.php?do=Battle", {stage, isManual, battle, picks}}, UntilFinished},
      {Type::Season,
       {"seasonmapstage.php?do=EditUserMapStages", {stage, isManual}},
       {"seasonmapstage.php?do=Battle", {stage, isManual, battle, picks}}, UntilFinished},
      {Type::DLC,
       {"seasonmapstagedlc.php?do=EditUserMapStages", {stage, isManual}},
       {"seasonmapstagedlc.php?do=Battle", {stage, isManual, battle, picks}}, UntilFinished},
      {Type::Palace,
       {"palace.php?do=Fight", {scene, isManual}},
       {"palace.php?do=Battle", {scene, isManual, battle, picks}}, UntilFinished,
       "Palace when battle is finished!"},
      {Type::Maze,
       {"maze.php?do=Battle", {{"MapStageId"}, manual, {"Layer"}, {"ItemIndex"}}},
       {"maze.php?do=ManualBattle", {manual, battle, stage, picks}}, WhileRunning},
      {Type::FreeBattle,
       {"arena.php?do=FreeFight", {isManual, {"Competitor"}, {"NoChip"}}},
       {"arena.php?do=FreeFightManual", {manual, battle, picks}}, WhileRunning},
      {Type::Dungeon,
       {"dungeon.php?do=Fight", {{"Layer"}, isManual}},
       {"dungeon.php?do=FightManual", {manual, battle, picks}}, WhileRunning},
      {Type::PVE,
       {"pve.php?do=Fight", {}},
       {"pve.php?do=ManualFight", {manual, battle, picks}}, WhileRunning,
       "PVE Battle when battle is finished!"},
      {Type::Explorers,
       {"SecretLand.php?do=Fight", {mission}},
       {"SecretLand.php?do=Battle", {isManual, battle, picks, mission}}, WhileRunning,
       "Explorers Battle when battle is finished!"},
      {Type::EvilWave,
       {"evilWave.php?do=Fight", {map, x, y, step, team, isManual}},
       {"evilWave.php?do=Battle", {map, x, y, step, team, isManual, battle, picks}}, Always},
      {Type::Realtime,
       {"br.php?do=Start", {{"uid1"}, {"uid2", Source::Player}}},
       {"br.php?do=Start2", {manual, battle, picks}}, WhileRunning},
      {Type::CrystalAbyssBattle, {}, {}, WhileRunning, "Crystal Abyss Battle when battle is finished!"},

      {Type::Thief,             {"arena.php?do=ThievesFight", {{"UserThievesId"}}}, {}},
      {Type::Boss,              {"boss.php?do=GetFightData", {}}, {}},
      {Type::RankBattle,        {"arena.php?do=RankFight", {{"CompetitorRank"}}}, {}},
      {Type::RankSeasionBattle, {"seasonArena.php?do=RankFight", {{"CompetitorRank"}}}, {}},
      {Type::Journey,           {"Journey.php?do=JourneyFight", {{"userJourneyId"}}}, {}},
      {Type::Arenaking,         {"arenaking.php?do=Fight", {{"Opponent"}}}, {}},
      // clang-format on
  };
}

std::string ValueOf(Source source, const BattleGroundBase& window) {
  switch (source) {
    case Source::Manual:
      return window.ManualControl ? "1" : "0";
    case Source::BattleId:
      return window.BattleID;
    // Needs Myself, which is there from OnLoad on.
    case Source::Picks:
      return window.Myself->ManualBattleCards();
    case Source::Stage:
      return window.CurrentStageID;
    case Source::Mission:
      return window.CurrentMissionID;
    case Source::Player:
      return UserData::Uid();
    case Source::WaveMap:
      // The place is asked for again with each request, so a turn sends where the wave stands
      // then, not where it stood at the start.
      return seams::CurrentEvilWavePlace().mapId;
    case Source::WaveX:
      return std::to_string(seams::CurrentEvilWavePlace().x);
    case Source::WaveY:
      return std::to_string(seams::CurrentEvilWavePlace().y);
    case Source::WaveStep:
      return seams::CurrentEvilWavePlace().stepId;
    case Source::WaveCards:
      return window.EvilWaveUserCards;
    // FormOf takes arguments from its caller and does not ask for them here.
    case Source::Argument:
      break;
  }
  return {};
}

}  // namespace

// With status -1, before any answer, UntilFinished lets a turn go and WhileRunning does not. With
// 0 both do, with 1 or 2 neither.
bool Kind::MaySendTurn(const BattleGroundBase& window) const {
  if (guard == Guard::Always) return true;
  return !window.IsBattleFinished() && (guard == Guard::UntilFinished || window.IsBattleStart());
}

// The table is built at the first call and stays unchanged, so the reference may be kept. A kind
// without a row, such as PVP or LocalTest, gets an empty one instead of an error.
const Kind& KindOf(Type type) {
  static const std::vector<Kind> kKinds = AllKinds();
  static const Kind kAsksNothing{};
  const auto found = std::ranges::find(kKinds, type, &Kind::type);
  return found == kKinds.end() ? kAsksNothing : *found;
}

std::string OperationOf(const Request& request, const BattleGroundBase& window) {
  // Only the rows of Stage and StageCounter have the placeholder: a nightmare stage gives
  // "mapstagehard.php?do=Battle". For the others the extra argument is ignored.
  return fmt::format(fmt::runtime(request.operation),
                     window.CurrentStageIsNightmare ? "mapstagehard" : "mapstage");
}

Form FormOf(const Request& request, const BattleGroundBase& window, std::span<const Form::Value> arguments) {
  Form form;
  auto argument = arguments.begin();
  // Arguments are used up in order, and just by fields that have no other source. A maze started
  // with 7, 2, 5 sends MapStageId=7, its manual flag, Layer=2, ItemIndex=5. When they run out, the
  // remaining argument fields are left out of the form.
  for (const auto& [name, source] : request.fields) {
    if (source != Source::Argument)
      form.Add(name, ValueOf(source, window));
    else if (argument != arguments.end())
      form.Add(name, *argument++);
  }
  return form;
}

}  // namespace battle
