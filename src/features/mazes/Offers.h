#pragma once

// What other features may use of the mazes: `OpenWindow(&MazeUI::Init, stageId)`.
#include "features/mazes/MazeUI.h"
