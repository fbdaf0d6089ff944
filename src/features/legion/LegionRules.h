#pragma once

#include <cstdint>
#include <string_view>

#include "platform/values/Json.h"

// What the pages of a legion decide by, and what they know of the player's own.
namespace legion {

enum Duty { kHead = 1, kMember = 5 };

struct Rights {
  bool slogan, emblem, rise, resign, transfer, expel, admit;
};
const Rights* RightsOf(std::int64_t duty);  // null for a duty that nobody knows

int MemberCount(std::string_view ofCapacity);  // "12/30"
int LastPage(int legions, int perPage);
std::int64_t ClearingPrice(int seconds, int unitMinutes, int unitPrice);

// The id of the text that refuses this much gold; empty when it may be given.
std::string_view WhyNotDonate(std::int64_t amount, std::int64_t owned, std::int64_t limit);

// What the client knows of the player's own legion. The two records are absent while it knows none.
Json MyLegion();
Json MyInfo();
bool IsMember();
void SetDuty(int duty);
void SpendCash(std::int64_t amount);
void ForgetLegion();  // clears these two records
void Leave();         // also clears the player's own record of it

}  // namespace legion
