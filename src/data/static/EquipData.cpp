/*
 * Derives an equipment's picture id and its experience steps from the text fields of its record.
 */
#include "data/static/EquipData.h"

#include <fmt/format.h>

#include "data/static/EquipDataBase.h"
#include "platform/values/Text.h"

std::string EquipData::ImageId() const {
  return fmt::to_string(Whole("CardId") - EquipDataBase::kFirstCard);
}
std::vector<std::string> EquipData::LevelExp() const {
  return Text::Split(Text("LevelExp"), ",");
}
std::string EquipData::maxExp() const {
  const std::vector<std::string> levels = LevelExp();
  // "1_100,2_200,3_300" gives "300". An entry without an underscore comes back whole, since npos +
  // 1 wraps to 0.
  return levels.size() < 3 ? "" : levels[2].substr(levels[2].find('_') + 1);
}
