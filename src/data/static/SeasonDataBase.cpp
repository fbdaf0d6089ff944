/*
 * Takes the season from a JSON integer or from text that is a whole number; after other input the
 * old value stays and is logged again.
 */
#include "data/static/SeasonDataBase.h"

#include <fmt/format.h>

#include "core/DebugLog.h"
#include "platform/values/Numbers.h"
#include "platform/values/Text.h"

void SeasonDataBase::Reset(const Json& season) {
  const bool whole = season.kind() == Json::Kind::Integer || (season.isText() && Text::Whole(season.text()));
  if (whole) SeasonGlobal = Narrow(season.integer());
  DebugLog::Log(fmt::format("Season: {}", SeasonGlobal));
}
