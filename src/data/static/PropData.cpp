#include "data/static/PropData.h"

#include "platform/values/Text.h"

int PropData::Unquoted(std::string_view key) const {
  return static_cast<int>(Text::Whole(Text::Replace(Text(key), "\"", "")).value_or(0));
}
