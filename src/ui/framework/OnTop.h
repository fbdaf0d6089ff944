#pragma once

#include "platform/scene/Component.h"
#include "platform/scene/Task.h"

// What happens by itself waits until the window that it belongs to is on top again: `source`, or the one in
// which it lies. Boxes in front do not count, they queue. Where the window has gone, the task ends here.
//
//   co_await Seconds(180);
//   co_await OnTop(this);  // not over a battle, nor over what else the player has opened
//   AskForNews();
//
// It takes a frame at least, since whoever has just closed a window may open another: a battle's result box
// leads on to the player's cards.
Task<> OnTop(const Component* source);
