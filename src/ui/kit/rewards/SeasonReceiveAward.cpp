#include "ui/kit/rewards/SeasonReceiveAward.h"

#include "data/static/PropDataBase.h"
#include "ui/kit/common/Common.h"
#include "ui/kit/lists/FillGrid.h"
#include "ui/kit/rewards/AwardHandler.h"
#include "ui/kit/rewards/AwardKind.h"

using enum award::Type;

void SeasonReceiveAward::Init(const Json& awards) {
  SetTipsVisible(false);
  SetTitle(Common::FillByKey("cardfight_getRewards"));
  FillGrid(m_gridItem, m_pobjSeasonReceiveAwardItem, awards,
           [](SeasonReceiveAwardItem& row, const Json& award, int index) {
             row.object().SetName(std::to_string(index));
             row.Init(award);
           });
  FetchAwards(awards);
}

void SeasonReceiveAward::CloseSelf() {
  if (destroyed) return;  // a second press
  Callback(1);
  Confirm();
}

void SeasonReceiveAwardItem::Init(const Json& record) {
  const std::string type = record["AwardType"].text(), value = record["AwardValue"].text();
  const std::string num = record["AwardNum"].text();
  std::string name = Common::GetAwardNameByAwardType(type, value, num), count;
  if (AwardKind::Find(type, AwardKind::kReceived)) {
    count = value;
  } else if (type == kChips || type == kItem) {
    count = num;
  } else if (type == kCard || type == kRune || type == kTitle || type == kSkin) {
    count = "1";
  }
  if (type == kChips) name += " " + Common::FillByKey("chip");
  if (type == kTitle) name = Common::FillByKey("CrystalAbyss_BillboardPlayerTitle");

  const bool known = !count.empty();  // others are no awards that a player is told of
  m_reward->object().Show(known);
  m_reward->Init(record, false);
  m_reward->mLabNum->Hide();
  m_labName->text = known ? name : "";
  m_labCount->text = known ? "x" + count : "";
  ShowTime(type == kItem ? value : "");
}

void SeasonReceiveAwardItem::ShowTime(const std::string& item) {
  const PropData* prop = PropDataBase::Instance().GetPropDataForID(item);
  const std::string limit = prop ? prop->limitTime() : "";
  m_objTime->Show(!limit.empty() && limit != "0000-00-00 00:00:00");
  m_time->text = limit;
}
