/*
 * Holds what the windows of the evil wave share and fills it from the server's data. Changed
 * counters lead to a broadcast, InitFromJsonData reads the block being played, and Configure
 * replaces the season's lists. The functions in evilwave read this state to name a step in
 * requests and to find pictures.
 */
#include "features/evilwave/EvilWaveDataCenter.h"

#include "battle/Seams.h"
#include "core/DebugLog.h"
#include "core/GameClient.h"
#include "features/evilwave/Offers.h"
#include "platform/values/Text.h"
#include "ui/framework/UISystem.h"

void EvilWaveDataCenter::Counter::operator=(std::int64_t value) {
  // Setting 5 over 5 tells nobody. The other operators end here too, so each real change is
  // reported, and the new value is in place before the broadcast is planned.
  if (std::exchange(value_, value) != value) Instance().BroadcastDataChanged();
}

Task<> EvilWaveDataCenter::BroadcastDataChanged() {
  // The first change in a frame plans the broadcast, and later ones find the flag set and leave.
  if (std::exchange(isDirty, true)) co_return;
  co_await NextFrame();
  // Cleared before the broadcast, so a counter that a listener changes plans another one for the
  // next frame instead of being lost.
  isDirty = false;
  UISystem::BroadcastMessage("OnMapDataChanged");
}

void EvilWaveDataCenter::EvilWaveSectionData::InitFromJsonData(const Json& block) {
  if (!block.isObject()) return;
  const auto number = [](const Json& record, std::string_view key) {
    // A missing number or one beyond the range of int throws, and the handler below logs it.
    const auto value = Text::Whole(record[key].text());
    if (!value || !std::in_range<int>(*value)) throw JsonError(fmt::format("\"{}\" is no number", key));
    return static_cast<int>(*value);
  };
  try {
    // The fields are filled in order. If a number fails, it and the fields after it keep their old
    // values, while Data already holds the new block.
    Data = block;
    X = number(block, "x");
    Y = number(block, "y");
    Type = static_cast<SectionType>(number(block, "type"));
    Status = static_cast<SectionStatus>(number(block, "status"));
    const Json step = block["stepInfo"];
    if (!step.isObject()) return;
    StepInfo.StepId = step["StepId"].text();
    StepInfo.StepType = static_cast<EvilWaveStepInfo::StepTypes>(number(step, "StepType"));
    StepInfo.StepValue = step["StepValue"].text();
    StepInfo.StepName = step["StepName"].text();
    StepInfo.NeedCoins = step["NeedCoins"].integer();
  } catch (const JsonError& problem) {
    DebugLog::LogError(fmt::format("获取邪恶浪潮地图区域信息时错误：{}", problem.what()));
  }
}

void EvilWaveDataCenter::Configure(const Json& configuration) {
  ConsumePropInfos = {.ResetCardPropNum = configuration["ResetCardNum"].integer(),
                      .WashSkillPropNum = configuration["WashSkillNum"].integer(),
                      .ResetSelectCardNum = configuration["ResetSelectCardNum"].integer()};
  // Both lists are emptied first, so entries of an earlier configuration do not linger.
  TrendValues.clear();
  for (const auto& [id, name] : evilwave::Numbered(configuration["CurInclination"]))
    TrendValues[id] = name.text();
  AdventureInfos.clear();
  for (Json entry : configuration["Adventure"]) {
    // The values are matched by position, so their order must follow the fields of AdventureInfo.
    AdventureInfos.push_back({entry["AdventureId"].integer(), entry["Groupid"].text(),
                              entry["ImageId"].text(), entry["Name"].text(), entry["Type"].text()});
  }
}

seams::EvilWavePlace seams::CurrentEvilWavePlace() {
  const auto& section = evilwave::Centre().CurrentSectionData;
  return {evilwave::Run().MapId, section.X, section.Y, section.StepInfo.StepId};
}

namespace evilwave {

Form StepForm(const Json& block) {
  // Here the coordinates go out as the block has them, so a step can be named without making its
  // block the current one.
  return {{"MapId", Run().MapId},
          {"CoordinateX", block["x"].text()},
          {"CoordinateY", block["y"].text()},
          {"StepId", block["stepInfo"]["StepId"].text()}};
}

Form StepForm() {
  const seams::EvilWavePlace place = seams::CurrentEvilWavePlace();
  return {
      {"MapId", place.mapId}, {"CoordinateX", place.x}, {"CoordinateY", place.y}, {"StepId", place.stepId}};
}

// The pictures lie on the same server as the pages of the agreements.
std::string PictureAddress(std::string_view folder, std::string_view name) {
  // Nothing is put between the base address and the folder path, so the base must end in a slash.
  return fmt::format("{}zutv/fullimg/EvilWave/{}/{}.png", *GameClient::Instance().m_strAgreementURL, folder,
                     name);
}

std::string AdventurePicture(const std::string& id) {
  for (const auto& adventure : Centre().AdventureInfos) {
    // An ID that is not a whole number equals none of the entries, and the result is then an empty
    // address, as for an unknown ID.
    if (Text::Whole(id) == adventure.AventureId) return PictureAddress("Experience", adventure.ImgId);
  }
  return {};
}

std::vector<std::pair<std::int64_t, Json>> Numbered(const Json& list) {
  std::vector<std::pair<std::int64_t, Json>> numbered;
  for (auto [name, value] : list.members()) {
    // Names that are not whole numbers are skipped: of "3" and "note", only the value under 3 is
    // kept.
    if (const auto number = Text::Whole(name)) numbered.emplace_back(*number, value);
  }
  // Positions count from zero. The test for an array keeps the values of an object from being
  // added a second time.
  for (std::size_t i = 0; list.isArray() && i < list.size(); ++i) numbered.emplace_back(i, list[i]);
  return numbered;
}

}  // namespace evilwave
