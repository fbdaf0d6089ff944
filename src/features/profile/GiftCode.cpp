/*
 * Redeems a gift code: asks for it in a box, sends it, and shows either the rewards or the reason
 * for a refusal. A refusal comes as a non-zero errorcode inside an answer that counts as received.
 * TakeRewards, the handler of the request, leaves at such a code without adding anything, and
 * Redeem then tells the message that Refusal picks.
 */
#include "features/profile/GiftCode.h"

#include <algorithm>

#include "account/UserPassportData.h"
#include "account/profile/GiftCodeInputBox.h"
#include "core/GameClient.h"
#include "data/player/UserData.h"
#include "data/player/UserInfo.h"
#include "net/Ask.h"
#include "ui/framework/UISystem.h"
#include "ui/kit/boxes/GeneralBoxes.h"
#include "ui/kit/rewards/BonusShow.h"

namespace {

constexpr std::int64_t kMostBoxes = 99;  // for copies of one card

// Several codes share one message, and a code not listed gets the last one, so there is a text for
// any number.
const char* Refusal(std::int64_t errorcode) {
  switch (errorcode) {
    case 10:
    case 19:
    case 20:
      return "gsCodeError1";
    case 30:
    case 50:
      return "gsCodeError2";
    case 31:
      return "gsCodeError3";
    case 33:
      return "gsCodeError4";
    case 35:
      return "gsCodeError5";
    default:
      return "gsCodeError6";
  }
}

void TakeRewards(const GameServer::Response& answer) {
  if (answer["errorcode"].integer() != 0) return;
  for (const Json& card : answer["Cards"]) {
    // Each copy is added as a bonus of its own: 3 copies give three, 250 give 99, and 0 gives
    // none. The cap limits only what is shown.
    for (std::int64_t left = std::min(card["Amount"].integer(), kMostBoxes); left > 0; --left)
      BonusShow::AddBonus("Card_" + card["CardId"].text());
  }
  for (const Json& item : answer["Prop"])
    BonusShow::AddBonus(fmt::format("Prop_{}&{}", item["PropId"].text(), item["Num"].text()));
  for (const Json& shard : answer["CardChip"])
    BonusShow::AddBonus(fmt::format("CardChip_{}_{}", shard["ChipId"].text(), shard["Num"].text()));
  for (const Json& rune : answer["Runes"])
    BonusShow::AddBonus(fmt::format("Rune_{}_{}", rune["RuneId"].text(), rune["Amount"].text()));
  BonusShow::AddAmounts(answer, {"Cash", "InoriStone", "DragonGlass", "Coins", "Ticket"});
  // Energy goes straight to the player's data and is not among the amounts handed to BonusShow.
  UserData::Info()->Gain("Energy", answer["Energy"].integer());
  BonusShow::Show();
}

}  // namespace

// The window is used again after the player has typed the code, so it must still exist by then.
Task<> GiftCode::Redeem(const Component& window) {
  auto box = co_await UISystem::OpenBox<GiftCodeInputBox>();
  box->Init("giftkey_input");
  // Waits until the box reports. Any result but 1 becomes an empty code, so closing the box and
  // confirming it blank both end without a request.
  const std::string code = co_await Reply<std::string>([&](const Callback<std::string>& report) {
    box->SetCallback2(
        {Forever, [report](int result, const std::string& typed) { report(result == 1 ? typed : ""); }});
  });
  if (code.empty()) co_return;
  const auto answer = co_await Act(&window, "activityCode.php?do=GetActiveCodeReward",
                                   {{"Gscode", code},
                                    {"Server", UserPassportData::GameServerID()},
                                    {"gameName", *GameClient::Instance().m_strGameName}},
                                   TakeRewards);
  if (!answer) co_return;
  if (const std::int64_t errorcode = answer["errorcode"].integer()) AlphaBox::Tell(Refusal(errorcode));
}
