/*
 * Enter asks the server for the sign-in awards, fills a grid with one AwardInfo per row, and
 * treats the last row as the special award. That one appears either as a card or as a texture.
 * AwardInfo draws its icon through NamedAward and picks the text that fits the type.
 */
#include "features/welfare/SignAwardInterface.h"

#include "features/events/Offers.h"
#include "features/welfare/AnnouncementInterface.h"
#include "net/Ask.h"
#include "ui/kit/common/Common.h"
#include "ui/kit/lists/FillGrid.h"
#include "ui/kit/rewards/NamedAward.h"

using enum award::Type;

Task<> SignAwardInterface::Enter() {
  const auto answer = co_await Ask(this, "activity.php?do=SigninAwardinfo");
  // Without an answer nothing is filled in, and the tabs of the window above ask again.
  if (!answer) co_return object().GetAbove<AnnouncementInterface>()->m_tabs->AskAgain();
  const Json rows = answer.Data(), last = rows[static_cast<int>(rows.size()) - 1];
  FillGrid(m_objGrid, m_objAwardInfoPrefab, rows, &AwardInfo::Init);
  m_objGrid->object().GetAbove<ScrollPanel>()->ResetPosition();

  const bool isCard = last["AwardType"].text() == kCard;
  tex_month_final_reward->Show(last && !isCard);
  m_cardAward->Init(isCard ? last["AwardValue"].text() : "");
  if (isCard) events::OfferSignAward(rows);
}

void AwardInfo::Init(const Json& row) {
  NamedAward award(row);
  if (award.type == kInoriStones && row["AwardValue"].integer() == 0)
    award.count = row["AwardAmount"].text("0");  // as an item
  award.Draw(*m_reward);
  const bool isAmount = award.type == kCoins || award.type == kDiamonds || award.type == kTickets;
  const bool isThing = award.type == kCard || award.type == kRune || award.type == kChips;
  // Amounts get their count as the first value, things their name; any other type borrows the text
  // activity10.
  const std::string id =
      "activity" + (isAmount || isThing ? award.type : "10");  // the others' name and count
  const std::string text = Common::FillByKey(id, {isAmount ? award.count : award.name, award.count});
  m_strAward->SetText(award.known() ? text : "");
  m_strDate->Format({row["LoginTimes"].text()});
}
