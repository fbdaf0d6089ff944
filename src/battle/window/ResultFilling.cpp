/*
 * Translates the outcome of a battle into calls on its result box. FillResultBox resets the box,
 * lets FillByKind choose by the battle's type what is shown, and then adds the tip and the hint
 * that came with the result. Stages, expeditions and evil waves have fillers of their own, while
 * simpler types are dealt with in the switch. Amounts come either from fields of an award object
 * or from texts in bonus lists, which are added up first.
 */
#include "battle/window/ResultFilling.h"

#include "battle/model/Figures.h"
#include "battle/window/BattleResultBox.h"
#include "battle/window/Seams.h"
#include "core/DebugLog.h"
#include "data/player/UserData.h"
#include "data/player/UserStages.h"
#include "data/static/MapDataBase.h"
#include "ui/kit/common/ImgLoader.h"
#include "ui/kit/rewards/AwardTypes.h"

namespace {

using battle::FigureOf;
using Type = BattleGroundBase::BattleType;

// Sums are built in 64 bits and brought into the range of int only here: a negative sum becomes 0,
// and 3,000,000,000 becomes 2,147,483,647.
int Capped(std::int64_t sum) {
  return static_cast<int>(std::clamp<std::int64_t>(sum, 0, std::numeric_limits<int>::max()));
}

// Adds up the amounts in bonuses such as "Coins_100", whose prefix is "Coins_".
int SumOfBonuses(const Json& result, std::string_view prefix) {
  std::int64_t sum = 0;
  // A prefix may turn up in several lists, and more than once in each. "Coins_100" in Bonus and
  // "Coins_50" in addBonus make 150.
  for (std::string_view list : {"Bonus", "FirstBonusWin", "addBonus"}) {
    for (Json bonus : result[list]) {
      const std::string text = bonus.text();
      if (text.starts_with(prefix)) sum += FigureOf(text.substr(prefix.size()));
    }
  }
  return Capped(sum);
}

// The level that was fought for; null when there was no star to be won.
const MapLevel* LevelAtStake(const BattleOutcome& outcome) {
  const std::string& id = outcome.stageId;
  const bool story = outcome.type == Type::Stage || outcome.type == Type::StageCounter;
  const StageData* stage = story ? MapDataBase::Instance().GetStageData(id) : seams::SeasonMapStage(id);
  // Keeps its default values for a story stage when the player's stages are not there to be asked.
  UserStage record;
  if (!story) record = seams::SeasonUserStage(id);
  if (story && UserData::Stages()) record = UserData::Stages()->GetStage(id);
  // The stars in the record pick the level. An unknown stage, or a record with a counter, has
  // none.
  return !stage || record.hasCounter() ? nullptr : stage->GetLevel(record.Star());
}

void FillStage(BattleResultBox& box, const BattleOutcome& outcome) {
  box.SetCoins(SumOfBonuses(outcome.result, "Coins_"));
  box.SetExp(SumOfBonuses(outcome.result, "Exp_"));
  const MapLevel* level = LevelAtStake(outcome);
  // Without a level there is no condition to name, so the general hint must do. A lost attack gets
  // the level's own hint, a won one its condition and whether the star was gained.
  if (!level) return box.SetHint(BattleResultBox::kAnyHint);
  if (!outcome.attackerWon) return box.SetHint(level->Hint());
  box.SetCondition(level->AchievementText(), outcome.result["StarUp"].integer() == 1);
}

void FillExpedition(BattleResultBox& box, const BattleOutcome& outcome) {
  const Json& result = outcome.result;
  // Compared as text: just "0" leads to the condition as a hint, and any other value goes on to
  // the points.
  if (result["StarUp"].text() == "0") {
    const std::string condition = result["Condition"].text();
    return outcome.playerWon ? box.SetHintPve(condition, outcome.type == Type::PVE) : box.SetHint(condition);
  }
  box.SetPveBP(result["Bonus"]["point"].text("0"));
  box.SetHint(BattleResultBox::kAnyHint);
}

void FillEvilWave(BattleResultBox& box, const Json& awards) {
  box.ImmediatelyCallback = false;
  // Without an awards object the coins stay at the 0 that FillResultBox set, and no awards window
  // is asked for.
  if (!awards.isObject()) return;
  std::int64_t coins = 0;
  for (Json award : awards["NorMalAward"]) {
    if (award["AwardType"].text() == award::kCoins) coins += FigureOf(award["AwardValue"]);
  }
  box.SetCoins(Capped(coins));
  seams::ShowEvilWaveAwards(awards);
}

void FillTrials(BattleResultBox& box, const Json& award) {
  // Only the first prop is looked at. When it is no object, the icon and the number are left as
  // they were.
  const Json material = award["Prop"][0];
  box.SetMaterial(material.isObject());
  if (material.isObject()) {
    box.SetMaterialIcon(material["PropId"].text());
    box.SetMaterialNum(material["Num"].text());
  }
  // The first form of the trials pays in TrialCoins, the other in EvidenceGlory, and each has its
  // own setter.
  if (seams::IsOldDevil()) {
    box.SetSlzz(award["TrialCoins"].text("0"));
  } else {
    box.SetRyzz(award["EvidenceGlory"].text("0"));
  }
}

void FillByKind(BattleResultBox& box, const BattleOutcome& outcome) {
  const Json award = outcome.result["Award"];
  auto coinsAndExp = [&] {
    box.SetCoins(FigureOf(award["Coins"]));
    box.SetExp(FigureOf(award["Exp"]));
  };
  switch (outcome.type) {
    // These have a line of their own below the awards, or none.
    case Type::Stage:
    case Type::StageCounter:
    case Type::Season:
    case Type::DLC:
      return FillStage(box, outcome);
    case Type::PVE:
    case Type::PVERecord:
      return FillExpedition(box, outcome);
    case Type::EvilWave:
      return FillEvilWave(box, outcome.result["Awards"]);
    case Type::Boss:
      coinsAndExp();
      return box.SetHornor(FigureOf(award["Honor"]));
    case Type::Explorers:
      box.Init6(outcome.attackerWon);
      return box.SetPoint(outcome.result["Bonus"]["point"].text("0"));

    // All others show some hint.
    case Type::Maze:
    case Type::RankBattle:
    case Type::RankSeasionBattle:
    case Type::PeakArena:
      coinsAndExp();
      break;
    case Type::Thief:
      coinsAndExp();
      box.SetThiefScore(FigureOf(award["score"]));
      break;
    case Type::Journey:
      box.SetCoins(FigureOf(award["Coins"]));
      // A wait of 0 makes no call to SetT.
      if (const int wait = FigureOf(award["mvpCDTime"])) box.SetT(wait);
      // A journey shows attack points as well, so it goes on into the next case.
      [[fallthrough]];
    case Type::Arenaking:
      box.Init2(outcome.attackerWon);
      box.SetPoints(award["attackPoint"].text("0"));
      break;
    case Type::Dungeon:
      box.Init3(outcome.attackerWon);
      coinsAndExp();
      box.SetAnger(award["Anger"].text("0"));
      box.SetSlzs(award.has("TrialStone"));
      box.SetSlzsNum(award["TrialStone"].text());
      break;
    case Type::DevilTrials:
      box.Init4(outcome.attackerWon);
      coinsAndExp();
      FillTrials(box, award);
      break;
    default:
      break;
  }
  box.SetHint(BattleResultBox::kAnyHint);
}

void OfferTip(BattleResultBox& box, const Json& result) {
  UserData& player = UserData::Instance();
  const std::string id = result["PomptId"].text();
  // An id that is already listed ends the offer before the box is touched, so hasFailTips keeps
  // its value.
  if (std::ranges::count(player.PomptIdList, id) > 0) return DebugLog::Log("have");
  box.hasFailTips = true;
  if (result.has("Banner")) {
    ImgLoader::Show(box.texturetips,
                    fmt::format("GUI/Battle/ResultBox/FailTips/Banner_{}", result["Banner"].text()));
    box.bannertips->text = result["Msg"].text();
  }
  // Noted whether or not there was a banner, and saved at once, so that the same id is turned away
  // next time.
  player.PomptIdList.push_back(id);
  player.SavePomptIDArray();
}

}  // namespace

void FillResultBox(BattleResultBox& box, const BattleOutcome& outcome) {
  box.Init(outcome.playerWon);
  // Set before the type is looked at, because some fillers, such as the one for expeditions, set
  // neither.
  box.SetCoins(0);
  box.SetExp(0);
  FillByKind(box, outcome);
  if (outcome.result.has("PomptId")) OfferTip(box, outcome.result);
  // Comes last, so that a hint sent with the result is set after the one chosen by type.
  if (outcome.result.has("Tips")) box.SetHint(outcome.result["Tips"].text());
}
