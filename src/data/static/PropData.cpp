/*
 * Drops quotation marks inside a value before reading it, so "\"120\"" counts as 120.
 */
#include "data/static/PropData.h"

#include "platform/values/Text.h"

int PropData::Unquoted(std::string_view key) const {
  return Text::IntOr(Text::Replace(Text(key), "\"", ""));
}
