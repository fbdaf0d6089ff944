/*
 * Brings the player's possessions up to date after an award. Currencies are added to the local
 * profile at once, while new cards and runes are requested as whole lists. Each way to those lists
 * leads through FetchWon, which leaves out a request that is already pending.
 */
#include "ui/kit/rewards/AwardHandler.h"

#include "data/player/UserData.h"
#include "data/player/UserInfo.h"
#include "ui/kit/rewards/BonusShow.h"

void DefaultAwardDataHandler::HandleAward(AwardType awardType, int AwardNum, std::string_view) {
  // Comes before the check of the profile, as the lists are fetched even when there is none to add
  // currencies to.
  FetchWon(awardType);
  if (!UserData::Info()) return;
  UserInfo& player = *UserData::Info();
  if (awardType == AwardType::Coin) player.Gain("Coins", AwardNum);
  if (awardType == AwardType::Christal) player.Gain("Cash", AwardNum);
  if (awardType == AwardType::Ticket) player.Gain("Ticket", AwardNum);
}

void TakeCurrencies(const Json& reward, std::initializer_list<std::string_view> currencies) {
  for (std::string_view currency : currencies) {
    const std::int64_t amount = reward[currency].integer();
    if (amount == 0) continue;
    // 500 of "Coins" becomes "Coins_500", the form that BonusShow splits again at the underscore.
    BonusShow::AddBonus(fmt::format("{}_{}", currency, amount));
    if (UserData::Info()) UserData::Info()->Gain(currency, amount);
  }
}

void TakeCurrencies(const GameServer::Response& answer, std::initializer_list<std::string_view> currencies) {
  for (std::string_view currency : currencies)
    TakeCurrencies(Json::Object({{currency, answer[currency].integer()}}), {currency});
}

void FetchAwards(const Json& awards) {
  UserData::RequestUserInfo();
  // A single record is wrapped into a list, so that both forms take the same loop.
  for (const Json& award : awards.isArray() ? awards : Json::Array({awards}))
    FetchWon(static_cast<AwardType>(award[award.has("type") ? "type" : "AwardType"].integer()));
}

void FetchAwards() {
  UserData::RequestUserInfo();
  FetchWon(AwardType::Card);
  FetchWon(AwardType::Unknown_5);
}

void FetchWon(AwardType type) {
  if (type != AwardType::Card && type != AwardType::Unknown_5) return;
  const bool cards = type == AwardType::Card;
  const std::string_view name = cards ? "new cards" : "new runes";
  UserData& player = UserData::Instance();
  // The name is the key: five cards in one answer schedule one request, and a rune among them a
  // second one.
  if (!player.IsPending(name))
    player.After(0, cards ? UserData::RequestUserCards : UserData::RequestUserRunes, name);
}
