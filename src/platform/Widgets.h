#pragma once

// All that a window needs to name its parts.

#include "platform/DesignedTween.h"
#include "platform/Layout.h"
#include "platform/SpriteAnimation.h"
#include "platform/widgets/Arrange.h"
#include "platform/widgets/Controls.h"
#include "platform/widgets/Label.h"
#include "platform/widgets/ScrollPanel.h"
#include "platform/widgets/Sprite.h"
#include "platform/widgets/Texture.h"
#include "platform/widgets/TouchArea.h"
#include "platform/widgets/UIPanel.h"
