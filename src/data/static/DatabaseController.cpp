/*
 * Refreshes the static tables in one run and reports the outcome once. UpdateAll picks the tables
 * that need it and asks for them, onDataRefreshed notes each answer, and Finish closes the run
 * after the last. The entries and the callback belong to one run at a time, which Updating
 * ensures.
 */
#include "data/static/DatabaseController.h"

#include <fmt/format.h>

#include <algorithm>
#include <utility>

#include "core/DebugLog.h"
#include "data/static/CardDataBase.h"
#include "data/static/DataBaseStorage.h"
#include "data/static/LegionSetting.h"
#include "data/static/MapDataBase.h"
#include "data/static/MapDataBaseHard.h"
#include "data/static/PropDataBase.h"
#include "data/static/RuneDataBase.h"
#include "data/static/SkillDataBase.h"
#include "data/static/SkillKeywordDatabase.h"
#include "data/static/SkinDataBase.h"

void DatabaseController::UpdateAll(bool force, Callback<bool> cb, Asker asker) {
  // A call during a run gets false at once and leaves the waiting callback untouched.
  if (Updating) return cb(false);
  Updating = true;
  callback = std::move(cb);
  const bool scopeActive = DataBaseStorage::IsCurrentStorageScopeActive();
  if (!scopeActive) {
    DebugLog::Log(fmt::format("Static table storage scope changed to {}, force update databases.",
                              DataBaseStorage::GetCurrentStorageScope()));
  }

  updateMap = {
      {"Map", &MapDataBase::Instance()},      {"HardMap", &MapDataBaseHard::Instance()},
      {"Card", &CardDataBase::Instance()},    {"Rune", &RuneDataBase::Instance()},
      {"Skill", &SkillDataBase::Instance()},  {"SkillKeywords", &SkillKeywordDatabase::Instance()},
      {"Legion", &LegionSetting::Instance()}, {"Prop", &PropDataBase::Instance()},
      {"Skin", &SkinDataBase::Instance()},
  };
  for (DatabaseEntry& entry : updateMap) {
    // After a change of scope even loaded tables are fetched, as they hold the data of the old
    // one.
    entry.expired = force || !scopeActive || !entry.table->IsLoaded();
    if (!entry.expired) continue;
    DebugLog::Log(fmt::format("Start updating {} Database...", entry.name));
    // The callback refers to the entry inside updateMap, so the list must not change until all
    // answers are in.
    entry.table->Refresh(
        {Forever, [&entry](const GameServer::Response& answer) { onDataRefreshed(entry, answer); }}, asker);
  }
  // Nothing was asked for, so no answer will come to end the run.
  if (std::ranges::none_of(updateMap, &DatabaseEntry::expired)) Finish(true);
}

void DatabaseController::onDataRefreshed(DatabaseEntry& entry, const GameServer::Response& answer) {
  entry.finished = true;
  entry.success = answer.Success();
  if (std::ranges::any_of(updateMap, [](auto& each) { return each.expired && !each.finished; })) return;
  // Tables that were not asked for count as good. If Map and Card were and only Card failed, the
  // run reports false once both are in.
  Finish(std::ranges::all_of(updateMap, [](auto& each) { return each.success || !each.expired; }));
}

void DatabaseController::Finish(bool success) {
  Updating = false;
  // After a failure the old scope stays active, so the next UpdateAll sees the difference again
  // and fetches everything.
  if (success) DataBaseStorage::MarkCurrentStorageScopeActive();
  // The member is emptied before the call, so the callback may itself start a new run and its new
  // callback is not lost.
  std::exchange(callback, {})(success);
}
