#pragma once

#include <ctime>

namespace sample {

// The clock of the sample game's rules, in seconds since 1970: the machine's, unless a test holds it.
std::time_t Now();
void HoldNow(std::time_t now);  // for all servers of the program; 0 lets go

}  // namespace sample
