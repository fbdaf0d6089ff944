#pragma once

class Canvas;

// Draws all that is shown: panels in their order, in each panel its widgets in theirs.
void DrawScene(Canvas& canvas);
