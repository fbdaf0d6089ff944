/*
 * Lists awards in a box, one cell for each, and reports when the player closes it. Init is a
 * Preview followed by FetchAwards, so a box that only previews fetches nothing. Preview sets the
 * title and hides the tip, so a caller who wants them otherwise changes them afterwards. Each cell
 * works out from the type which key holds its count.
 */
#include "ui/kit/rewards/SeasonReceiveAward.h"

#include "data/static/PropDataBase.h"
#include "ui/kit/common/Common.h"
#include "ui/kit/lists/FillGrid.h"
#include "ui/kit/rewards/AwardKind.h"
#include "ui/kit/rewards/TakeAwards.h"

using enum award::Type;

void SeasonReceiveAward::Init(const Json& awards) {
  Preview(awards);
  FetchAwards(awards);
}

void SeasonReceiveAward::Preview(const Json& awards) {
  SetTipsVisible(false);
  SetTitle(Common::FillByKey("cardfight_getRewards"));
  FillGrid(m_gridItem, m_pobjSeasonReceiveAwardItem, awards, &SeasonReceiveAwardItem::Init);
}

void SeasonReceiveAward::CloseSelf() {
  if (destroyed) return;  // a second press
  Callback(1);
  Confirm();
}

void SeasonReceiveAwardItem::Init(const Json& record) {
  const std::string type = record["AwardType"].text(), value = record["AwardValue"].text();
  const std::string num = record["AwardNum"].text();
  const bool counted = type == kChips || type == kItem;
  const bool single = type == kCard || type == kRune || type == kTitle || type == kSkin;
  const bool amount = AwardKind::Find(type, AwardKind::kReceived) && !value.empty();
  std::string name = Common::GetAwardNameByAwardType(type, value, num);
  // The count depends on the type: an item with value 3001 and number 5 shows "x5", a card shows
  // "x1", and an amount of 500 shows "x500" from its value.
  const std::string count = counted ? num : single ? "1" : value;
  if (type == kChips) name += " " + Common::FillByKey("chip");
  if (type == kTitle) name = Common::FillByKey("CrystalAbyss_BillboardPlayerTitle");

  const bool known = counted || single || amount;  // others are no awards that a player is told of
  m_reward->object().Show(known);
  m_reward->Init(record, false);
  // Init may have put a count on the icon; it is removed because m_labCount shows it.
  m_reward->ShowCount("");
  m_labName->text = known ? name : "";
  m_labCount->text = known && !count.empty() ? "x" + count : "";
  ShowTime(type == kItem ? value : "");
}

void SeasonReceiveAwardItem::ShowTime(const std::string& item) {
  const PropData* prop = PropDataBase::Instance().GetPropDataForID(item);
  const std::string limit = prop ? prop->limitTime() : "";
  // An item without a time limit has either no text or a date of zeros, and both hide the time.
  m_objTime->Show(!limit.empty() && limit != "0000-00-00 00:00:00");
  m_time->text = limit;
}
