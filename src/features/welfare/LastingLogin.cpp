/*
 * Lists rewards for days of login, each row with its state, and shows the card of the last row
 * large beside them. RequestRows fills both from one answer. A claim sends the row's range of
 * days, books what came through Book, and then asks for the rows again, so their states come from
 * the server.
 */
#include "features/welfare/LastingLogin.h"

#include <algorithm>

#include "data/player/UserData.h"
#include "data/static/CardDataBase.h"
#include "net/Ask.h"
#include "ui/framework/AskToOpen.h"
#include "ui/kit/common/Common.h"
#include "ui/kit/rewards/BonusShow.h"
#include "ui/kit/rewards/NamedAward.h"

void LastingLogin::OnLoad(Navigation& navigation) {
  navigation.startLoading = true;
  navigation.transparent = true;
  RequestRows();
}

Task<> LastingLogin::RequestRows() {
  const auto answer = co_await AskToOpen(this, "lastingLogin.php?do=GetActInfo");
  const Json rows = answer.Data()["actInfo"];
  const bool waits = std::ranges::any_of(rows, [](const Json& row) { return row["status"].text() == "1"; });
  if (!waits) UserData::RequestUserInfo();  // which tells the hub so
  m_DynamisObj->Init(rows, &LastingLoginItem::Init);
  // The size becomes an int first, so that an empty list gives -1 and not a huge index. CardAward
  // hides itself for an id it does not know.
  m_cardAward->Init(rows[static_cast<int>(rows.size()) - 1]["id"].text());
}

Task<> LastingLogin::NetGetActReward(std::string range) {
  const auto answer =
      co_await Act(this, "lastingLogin.php?do=GetActReward", {{"Days", range}}, [](const auto& claimed) {
        Book(claimed["lastingLoginReward"]);
        // Book may have queued nothing, as when the cards are all unknown, and then there is
        // nothing to show.
        if (BonusShow::GetCount() > 0) BonusShow::Show();
      });
  if (answer) RequestRows();
}

// Books a reward, and queues a message for each thing in it.
void LastingLogin::Book(const Json& reward) {
  BonusShow::AddAmounts(reward, {"Coins", "Cash", "InoriStone", "Ticket"});
  const auto known = [](const Json& id) { return CardDataBase::Instance().GetCardForID(id.text()); };
  for (const Json& card : reward["Card"]) {
    if (known(card["CardId"])) BonusShow::AddBonus("Card_" + card["CardId"].text());
  }
  for (const Json& chips : reward["CardChips"]) {
    if (known(chips["ChipId"]) && chips["Num"])
      BonusShow::AddBonus(fmt::format("CardChip_{}_{}", chips["ChipId"].text(), chips["Num"].text()));
  }
}

void LastingLoginItem::Init(const Json& row) {
  const std::string range = row["range"].text();  // of days
  m_strlabLoginDay->Format({range});

  // Amount and count both come from "value", while a card is named by "id".
  const NamedAward award(row, {.type = "type", .amount = "value", .id = "id", .count = "value"});
  award.Draw(*m_reward);
  const std::string kind = award.Caption();  // "Coins", or "Card" after its name
  // Where the caption is already the name, it is not written twice: 500 coins read "500 x Coins",
  // with the last word coloured.
  const std::string name =
      kind == award.name ? "" : Common::GetAwardNameByAwardType(award.type, row["id"].text(), {}) + " ";
  m_labelRes->text = fmt::format("{} x {}[FFD26E]{}[-]", award.count, name, kind);

  const std::int64_t status = row["status"].integer();
  // Status 1 waits to be claimed, as in RequestRows; any status but 1 and 2 sets neither flag.
  ShowState(StateOf(status == 1, status == 2), range);
}
