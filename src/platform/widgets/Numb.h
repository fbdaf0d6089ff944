#pragma once

#include "platform/scene/Component.h"

// Nothing on or below its object hears of the pointer any more. It looks as before, and still keeps touches
// from what lies behind it.
class Numb : public Component {};
