/*
 * Keeps the server's last answer about a season map and derives from it which stages are open and
 * how long the map lasts. The records are keyed by stage id, and the battle code reaches them
 * through the two seams at the end.
 */
#include "features/campaign/SeasonProgress.h"

#include "battle/window/Seams.h"
#include "data/player/UserData.h"
#include "data/player/UserInfo.h"
#include "data/static/SeasonData.h"
#include "ui/kit/common/Common.h"

void SeasonProgress::SetUserSeasonMapData(const Json& body) {
  // An empty answer leaves the earlier progress in place.
  if (!body) return;
  UserStageData = body;
  UserStageDic.clear();
  for (Json cleared : body["data"]) {
    const UserStage record(cleared);
    UserStageDic[record.ID()] = record;
  }
}

UserStage SeasonProgress::GetUserStage(const std::string& id) const {
  const auto found = UserStageDic.find(id);
  return found == UserStageDic.end() ? UserStage() : found->second;
}

bool SeasonProgress::IsStageActive(const std::string& id) const {
  if (GetUserStage(id)) return true;
  const StageData* stage = SeasonData::Instance().GetMapStage(id);
  if (!stage || !stage->hasLevel()) return false;
  // A stage whose predecessor is not on the map is open from the start; any other needs at least
  // one star on the one before.
  return !SeasonData::Instance().GetMapStage(stage->Prev()) || GetUserStage(stage->Prev()).Star() >= 1;
}

std::string SeasonProgress::SeasonRemainTime() const {
  if (!UserStageData["OverTime"]) return {};
  // The end is in seconds and the clock in milliseconds.
  const double left = UserStageData["OverTime"].real() - static_cast<double>(Clock::NowMs()) / 1000;
  const std::pair<int, std::string> units[] = {{86400, Common::FillByKey("day")},
                                               {3600, Common::FillByKey("hour")},
                                               {60, Common::FillByKey("minutes")},
                                               {1, " " + Common::FillByKey("common-second")}};
  // The first unit that fits wins, rounded down: 200000 seconds show as 2 days, 5000 as 1 hour.
  // Below one second, or past the end, none fits.
  for (const auto& [seconds, name] : units) {
    if (left >= seconds)
      return fmt::format("{}{:.0f}{}", Common::FillByKey("Season_DaysRemaining"), std::floor(left / seconds),
                         name);
  }
  return Common::FillByKey("arcade_10007");
}

std::string SeasonProgress::Energy() {
  return fmt::format("{}/{}", UserData::Info()->Energy(), UserData::Info()->EnergyMax());
}

const StageData* seams::SeasonMapStage(const std::string& id) {
  return SeasonData::Instance().GetMapStage(id);
}

UserStage seams::SeasonUserStage(const std::string& id) {
  return SeasonProgress::Instance().GetUserStage(id);
}
