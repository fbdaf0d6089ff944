#pragma once

// The player is in the game, and not signing in: an empty hub stands behind the test's own windows.
void PretendHub();
