#pragma once

// What other features may use of the arena king: its way in, `OpenWindow<UIArenakingEnterGame>()`, and the
// slot into which an offered card is dealt.

#include "features/arenaking/UIArenakingEnterGame.h"
#include "features/arenaking/draft/animationCard.h"
