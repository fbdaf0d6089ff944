/*
 * Keeps the season's state as plain values and answers the hub's questions from them without
 * touching any window. Enter and Configure fill separate fields from two server answers, and
 * Bought refreshes the ticket fields after a purchase. The decisions read whatever was stored
 * last, so both answers must be in before prices and limits mean anything.
 */
#include "features/evilwave/season/Entry.h"

#include "platform/values/Text.h"

namespace evilwave {

void Entry::Enter(const Json& answer) {
  NoviceGuide = answer["NoviceGuide"].text();
  FreeProp = answer["FreeProp"].text();
  fightstatus = answer["FightStatus"].text();
  userStatus = answer["UserStatus"].text();
  i_UserTicket = answer["UserTicket"].integer();
  buytype = answer["TicketInfo"]["Type"].integer();
  buyprice = answer["TicketInfo"]["Cash"].text();
  buynum = answer["TicketInfo"]["buyCounts"].integer();
}

void Entry::Configure(const Json& configuration) {
  GuideDate = configuration["NoviceGuide"];
  maxTicket = configuration["Ticket"]["TickectMax"].text();
  cashbuynumber = configuration["Ticket"]["CashBuyTimes"].integer();
  propbuynumber = configuration["Ticket"]["PropBuyTimes"].integer();
  PropId = configuration["EvilWavePropId"].text();
  strengthencardool = configuration["StrengThenCardGroup"].integer();
  addcardselect = configuration["AddCardSelect"].integer();
}

void Entry::Bought(const Json& answer) {
  buynum = answer["buyCounts"].integer();
  buyprice = answer["Cash"].text();
  buytype = answer["Type"].integer();
  // The new ticket is counted here, not read from the answer.
  ++i_UserTicket;
}

// The first match wins, so the order is the rule: with fightstatus "2" a pending free run still
// gives FightsOver. Tickets matter only for userStatus "1" or "4".
Entry::Start Entry::start() const {
  if (fightstatus == "2") return Start::FightsOver;
  if (NoviceGuide == "0") return Start::Guide;
  if (FreeProp == "0") return Start::FreeRun;
  if (userStatus == "2") return Start::Recruitment;
  if (userStatus == "3") return Start::Map;
  if (underWay()) return Start::Nothing;
  return i_UserTicket > 0 ? Start::PaidRun : Start::NoTicket;
}

std::int64_t Entry::CostOf(Boosts boosts) const {
  return (boosts.extraChoice ? addcardselect : 0) + (boosts.strongerPool ? strengthencardool : 0);
}

Entry::Purchase Entry::purchase(std::int64_t means) const {
  // With 5 purchases allowed and buynum at 5, the result is NoneLeft, whatever the means.
  if (enableByCount() < 1) return Purchase::NoneLeft;
  if (std::to_string(i_UserTicket) == maxTicket) return Purchase::Full;
  return means < Text::Whole(buyprice).value_or(0) ? Purchase::TooDear : Purchase::Possible;
}

}  // namespace evilwave
