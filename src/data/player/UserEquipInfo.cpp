/*
 * Joins an owned piece of equipment with its row in the equipment table, looked up anew by CardId
 * at each call.
 */
#include "data/player/UserEquipInfo.h"

#include "data/static/EquipDataBase.h"
#include "platform/values/Text.h"

void UserEquipInfo::SetLock(bool lock) {
  if (lock != Lock()) Write("Lock", lock ? "1" : "0");
}

EquipData UserEquipInfo::cfgData() const {
  const EquipData* data = EquipDataBase::Instance().GetEquipForCardId(CardId());
  return data ? *data : EquipData();
}

int UserEquipInfo::Terminate() const {
  return Text::IntOr(cfgData().Terminate());
}

::EquipType UserEquipInfo::Type() const {
  const std::string type = EquipType();
  if (type == "2") return ::EquipType::fangju;
  if (type == "3") return ::EquipType::fujian;
  // Every other text counts as a weapon, also when the table lacks the piece.
  return ::EquipType::wuqi;
}
