/*
 * Turns the server's answers into typed lists and lookups for the windows to read. DecodeJson
 * keeps the raw answer for single values such as ThroughNum, and rebuilds those of the additions,
 * enemies, awards and themes that the answer contains. SetEnergy writes into that same kept
 * answer, so the getters see the new values until the next DecodeJson replaces it.
 */
#include "features/hunts/explorers/ExplorersController.h"

#include <algorithm>

using namespace explorers;

namespace {

// Clamps to the range from -1 to INT32_MAX - 1, so adding one to the result can't overflow: -7
// becomes -1, and 3000000000 becomes 2147483646.
int Whole(const Json& number) {
  return static_cast<int>(std::clamp<std::int64_t>(number.integer(), -1, INT32_MAX - 1));
}

UserCardInfo::Values ValuesOf(const Json& card) {
  return {.userCardId = card["UserCardId"].text(),
          .baseCardId = card["CardId"].text(),
          .level = Whole(card["Level"]),
          .newSkill = card["SkillNew"].text()};
}

MissionConfig ConfigOf(std::string_view id, const Json& gate) {
  constexpr int kHighestPlainLevel = 10;
  MissionConfig config{.ID = std::string(id),
                       .Hp = gate["HP"].text(),
                       .Name = gate["Name"].text(),
                       .Point = gate["Point"].text(),
                       .Level = Whole(gate["Level"])};
  for (const Json& card : gate["Card"]) {
    UserCardInfo::Values values = ValuesOf(card);
    // Level 11 counts as evolved even when the flag is 0; level 10 needs the flag.
    values.isEvolution = card["Evolution"].integer() != 0 || values.level > kHighestPlainLevel;
    values.washTime = Whole(card["WashTime"]);
    values.superWashTime = Whole(card["SuperWashTime"]);
    values.addatk = Whole(card["AddAtk"]);
    values.addhp = Whole(card["AddHp"]);
    config.cards.emplace_back(values);
  }
  for (const Json& card : gate["ContractCard"]) {
    UserCardInfo::Values values = ValuesOf(card);
    values.contractSkill = card["ContractCondition"].text();
    config.contracts.emplace_back(values);
  }
  for (const Json& rune : gate["Rune"])
    config.runes.emplace_back("", rune["RuneId"].text(), Whole(rune["Level"]));
  return config;
}

// The pointer leads into the map itself and is null for an unknown id. It must not be kept across
// a DecodeJson that brings new records, as that clears the map.
template <class Record>
const Record* Find(const std::map<int, Record>& records, int id) {
  const auto found = records.find(id);
  return found == records.end() ? nullptr : &found->second;
}

}  // namespace

void ExplorersController::DecodeJson(const Json& data) {
  if (!data.isObject()) return;
  // Replaces the whole answer, so single values that the new one leaves out are gone, unlike the
  // lists below.
  m_tempJsondata = data;
  if (data.has("Addition")) {
    StrengthAdditions.clear();
    ScoreAddtions.clear();
    for (const Json& entry : data["Addition"]) {
      (entry["type"].text() == "1" ? ScoreAddtions : StrengthAdditions)
          .push_back({entry["CardId"].text(), entry["type"].integer(), entry["value"].text(),
                      entry["times"].text()});
    }
  }
  if (data.has("GateConfig")) ConfigDic.clear();
  for (auto [id, gate] : data["GateConfig"].members()) ConfigDic[Whole(id)] = ConfigOf(id, gate);
  if (data.has("PassAward")) AwardDic.clear();
  for (auto [id, award] : data["PassAward"].members()) {
    // A status of 0 is stored as true. The fallback of 1 gives false, so an award isn't offered as
    // open without word from the server.
    AwardDic[Whole(id)] = {std::string(id), award["FirstAward"], award["RepeatAwared"],
                           award["firstStatus"].integer(1) == 0, award["repeatStatus"].integer(1) == 0};
  }
  if (data.has("Theme")) MissionTheme.clear();
  for (const Json& theme : data["Theme"]) MissionTheme.push_back({theme["SkillId"].text(), theme["times"]});
}

const MissionConfig* ExplorersController::GetMissionConfigByID(int id) const {
  return Find(ConfigDic, id);
}
const MissionAward* ExplorersController::GetMissionAwardByID(int id) const {
  return Find(AwardDic, id);
}

void ExplorersController::SetEnergy(const Json& times, const Json& price, const Json& energy) {
  m_tempJsondata.set("EnergyTimes", times.text());
  m_tempJsondata.set("Price", price.text());
  m_tempJsondata.set("Energy", energy.text());
}

int ExplorersController::ThroughNum() const {
  // Whole can give -1, which makes no sense as a count, so it is raised to 0.
  return std::max(Whole(m_tempJsondata["ThroughNum"]), 0);
}
int ExplorersController::PresentMission() const {
  return Whole(m_tempJsondata["PresentMission"]);
}
