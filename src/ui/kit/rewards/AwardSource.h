#pragma once

#include <string>

#include "platform/values/Json.h"

// What an award was given for, by its "Type"; empty without one.
std::string AwardSource(const Json& row);
