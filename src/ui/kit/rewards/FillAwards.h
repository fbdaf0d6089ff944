#pragma once

#include "platform/values/Json.h"

class Grid;
class Template;

// A CommonReward for each award of a row, of whatever kind.
void FillAwards(Grid* grid, Template* cell, const Json& awards);
