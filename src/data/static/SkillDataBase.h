/*
 * Declares the table that finds skills by id, for windows and for skills that name each other.
 */
#pragma once

#include <functional>

#include "core/Singleton.h"
#include "data/static/Records.h"
#include "data/static/SkillData.h"
#include "data/static/StaticTable.h"

// All skills of the game.
class SkillDataBase : public StaticTable, public Singleton<SkillDataBase> {
 public:
  SkillDataBase();

  const SkillData* GetSkillData(std::string_view id) const { return skills_->Find(id); }
  void EachSkillData(const std::function<void(const SkillData&)>& action) const;

 private:
  void Build(const Json& list) override;
  void OnAnswer(const Json& data) override;

  // Parsed skills keep pointers to the records in here, so a refresh must not destroy the old
  // ones.
  Lasting<Records<SkillData>> skills_;
};
