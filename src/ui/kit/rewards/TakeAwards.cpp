/*
 * Books awards in the profile at once where it can, and asks the server for what it cannot work
 * out itself. An award goes through Take: a currency is added to the profile, a card, rune or chip
 * leads to its list, and the rest makes the caller fetch the whole profile. The Fetch functions
 * skip the booking and go straight to the requests. Named entries in UserData's pending calls are
 * the shared state that keeps requests from repeating.
 */
#include "ui/kit/rewards/TakeAwards.h"

#include "data/player/UserData.h"
#include "data/player/UserInfo.h"
#include "platform/values/Numbers.h"
#include "ui/framework/UISystem.h"

using enum award::Type;

namespace {

// How the profile calls it; empty for what it does not count.
std::string_view CurrencyOf(award::Type type) {
  switch (type) {
    case kCoins:
      return "Coins";
    case kDiamonds:
      return "Cash";
    case kTickets:
      return "Ticket";
    case kContractTickets:
      return "ContractTicket";
    case kDragonGlass:
      return "DragonGlass";
    case kInoriStones:
      return "InoriStone";
    default:
      return {};
  }
}

// At once, but only once a frame.
void FetchProfile() {
  constexpr std::string_view kAsked = "new profile";
  UserData& player = UserData::Instance();
  // The empty call left under this name is a mark and does no work. While it is pending, further
  // calls return here, so ten awards in one frame make one request.
  if (player.IsPending(kAsked)) return;
  player.After(0, [] {}, kAsked);
  UserData::RequestUserInfo();
}

void TellOfChips() {
  UISystem::BroadcastMessage("OnNewChips");
}

// False for what is in no list. Items are counted anew by every page that shows them.
bool FetchList(award::Type type) {
  constexpr struct {
    award::Type type;
    std::string_view name;
    void (*ask)();
  } kLists[] = {{kCard, "new cards", [] { UserData::RequestUserCards(); }},
                {kRune, "new runes", [] { UserData::RequestUserRunes(); }},
                {kChips, "new chips", TellOfChips}};
  for (const auto& list : kLists) {
    if (list.type != type) continue;
    UserData& player = UserData::Instance();
    // Unlike the profile, a list is not asked for on the spot but through the deferred call, so a
    // second card in the same frame finds the first one's entry and adds nothing.
    if (!player.IsPending(list.name)) player.After(0, list.ask, list.name);
    return true;
  }
  // True for items keeps them from causing a profile request; any other type that gets here is
  // left to the profile.
  return type == kItem;
}

// False for what only the profile tells.
bool Take(award::Type type, std::int64_t amount) {
  const std::string_view currency = CurrencyOf(type);
  if (currency.empty()) return FetchList(type);
  if (UserData::Info()) UserData::Info()->Gain(currency, amount);
  return true;
}

// Records come with either of two namings, and the type and the amount each look for their own
// key.
award::Type TypeOf(const Json& award) {
  return static_cast<award::Type>(Narrow(award[award.has("AwardType") ? "AwardType" : "type"].integer()));
}

Json ListOf(const Json& awards) {
  return awards.isArray() ? awards : Json::Array({awards});
}

}  // namespace

void TakeAward(award::Type type, std::int64_t amount) {
  if (!Take(type, amount)) FetchProfile();
}

void TakeAwards(const Json& awards) {
  bool all = true;
  // The &= does not stop at the first false, so awards after an unlisted one are still booked.
  // Coins, an unlisted type and tickets add both currencies and then ask for the profile once.
  for (const Json& award : ListOf(awards))
    all &= Take(TypeOf(award), award[award.has("AwardValue") ? "AwardValue" : "value"].integer());
  if (!all) FetchProfile();
}

void FetchAwards(const Json& awards) {
  FetchProfile();
  // The result can be ignored, because the profile has been asked for already.
  for (const Json& award : ListOf(awards)) FetchList(TypeOf(award));
}

void FetchAwards() {
  FetchProfile();
  for (award::Type type : {kCard, kRune, kChips}) FetchList(type);
}

void FetchThings(const Json& reward) {
  for (auto [key, type] : {std::pair{"CardId", kCard},
                           {"Cards", kCard},
                           {"SecondDropCard", kCard},
                           {"Runes", kRune},
                           {"Chips", kChips}}) {
    // A value counts if it is a filled list or a number other than 0. Three of the keys mean
    // cards, but the pending name makes one request of them.
    if (!reward[key].empty() || reward[key].integer() != 0) FetchList(type);
  }
}
