#pragma once

// What other features may use of prayers and capsules.
#include "features/gacha/capsule/CapsuleToy.h"
#include "features/gacha/shops/ExchangItems_MsgBox.h"
