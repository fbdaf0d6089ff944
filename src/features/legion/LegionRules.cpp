/*
 * Answers what a duty permits, what things cost and how many pages there are, and changes the
 * client's records of the player's legion. The changes go through Write, which passes over absent
 * records, so callers need not check for them.
 */
#include "features/legion/LegionRules.h"

#include <algorithm>

#include "data/player/LegionList.h"
#include "data/player/UserData.h"
#include "data/player/UserInfo.h"
#include "data/player/UserLegion.h"
#include "platform/values/Text.h"

namespace legion {

namespace {

// Rounds up to whole units: 61 of 60 gives 120 / 60 = 2. A unit of 0 or less gives 0 instead of a
// division by zero.
std::int64_t Started(std::int64_t amount, std::int64_t unit) {
  return unit > 0 ? (amount + unit - 1) / unit : 0;
}

void Write(Json record, std::string_view key, const Json& value) {
  if (record.isObject()) record.set(key, value);
}

Json Own() {
  return UserData::Legion() ? UserData::Legion()->OriginalData() : Json();
}
Json List() {
  return UserData::Legions() ? UserData::Legions()->OriginalData() : Json();
}

}  // namespace

const Rights* RightsOf(std::int64_t duty) {
  // The row is duty - kHead, so the order must follow the duty numbers: duty 2 takes the second
  // row.
  static constexpr Rights kRights[] = {
      {.slogan = true, .emblem = true, .transfer = true, .expel = true, .admit = true},
      {.slogan = true, .rise = true, .resign = true, .expel = true, .admit = true},
      {.rise = true, .resign = true, .admit = true},
      {.rise = true, .resign = true},
      {.rise = true},
  };
  return duty >= kHead && duty <= kMember ? &kRights[duty - kHead] : nullptr;
}

int MemberCount(std::string_view ofCapacity) {
  // Without a separator find_first_of gives npos, and the whole text is read as the number.
  return Text::IntOr(ofCapacity.substr(0, ofCapacity.find_first_of("/\\")));
}

int LastPage(int legions, int perPage) {
  return std::max(1, static_cast<int>(Started(legions, perPage)));
}

std::int64_t ClearingPrice(int seconds, int unitMinutes, int unitPrice) {
  // Rounded up twice: 601 seconds are 11 minutes, which are 3 units of 5 minutes, so a unit price
  // of 2 makes 6.
  return Started(Started(seconds, 60), unitMinutes) * unitPrice;
}

std::string_view WhyNotDonate(std::int64_t amount, std::int64_t owned, std::int64_t limit) {
  // Lack of coins is reported first when both bounds are exceeded; an amount equal to a bound
  // passes.
  return amount > owned ? "MoreThanCurrentCoins" : amount > limit ? "InputOverflow" : "";
}

Json MyLegion() {
  return List()["MyLegion"];
}
Json MyInfo() {
  return List()["MyInfo"];
}
bool IsMember() {
  return UserData::Legion() && UserData::Legion()->LegionID() != 0;
}

void SetDuty(int duty) {
  for (const Json& record : {MyInfo(), Own()}) Write(record, "Duty", std::to_string(duty));
}

void SpendCash(std::int64_t amount) {
  UserInfo& player = *UserData::Info();
  // A negative amount counts as 0, so spending cannot add cash.
  player.SetCash(player.Cash() - std::clamp<std::int64_t>(amount, 0, INT32_MAX));
}

void ForgetLegion() {
  for (const char* key : {"MyLegion", "MyInfo"}) Write(List(), key, Json::Object());
}

void Leave() {
  // A LegionId of 0 is what IsMember takes for no legion.
  for (const char* key : {"LegionId", "StrengExpAdd", "Duty"}) Write(Own(), key, 0);
  Write(Own(), "LegionName", "");
  ForgetLegion();
}

}  // namespace legion
