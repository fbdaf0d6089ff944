#pragma once

#include <functional>

// The one road from other threads to the game, which runs on the main thread alone.
namespace MainThread {

// Any thread: `action` runs at the start of the next frame, in the order of posting. An exception in one is
// logged and the others still run.
void Post(std::function<void()> action);

// The same, but behind all that Post brings for that frame: two threads that race get a fixed order.
void PostBehind(std::function<void()> action);

// Runs what was posted before the call; what those actions post waits for the next one.
void RunPosted();

// Sleeps until something is posted, or the seconds have passed. For tests on real sockets.
bool WaitForPost(double seconds);

}  // namespace MainThread
