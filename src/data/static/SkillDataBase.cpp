/*
 * Fills the skill table from the device's copy or the server's answer, and hands the season that
 * comes with an answer to SeasonDataBase.
 */
#include "data/static/SkillDataBase.h"

#include <fmt/format.h>

#include <algorithm>

#include "core/DebugLog.h"
#include "data/static/SeasonDataBase.h"

SkillDataBase::SkillDataBase()
    : StaticTable({.copy = "\\AllSkills",
                   .operation = "card.php?do=GetAllSkill",
                   .list = "Skills",
                   .filter = false}) {
  // Called here and not in the base's constructor, where the virtual Build would not yet reach
  // this class.
  LoadCopy();
}

void SkillDataBase::Build(const Json& list) {
  skills_.Replace({list, "SkillId"});
  DebugLog::Log(fmt::format("Skills:{}", skills_->size()));
}

// Runs only for answers, so a loaded copy does not set the season.
void SkillDataBase::OnAnswer(const Json& data) {
  if (data.has("season")) SeasonDataBase::Instance().Reset(data["season"]);
}

void SkillDataBase::EachSkillData(const std::function<void(const SkillData&)>& action) const {
  if (action) std::ranges::for_each(*skills_, action);
}
