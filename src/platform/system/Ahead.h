#pragma once

#include <functional>

// Work that is done before it is needed, on a thread of its own. Who needs something before its turn has
// come does it himself. So it changes how long things take, and nothing else.
namespace Ahead {

// One after another, in this order; what has not begun when the program ends is dropped. Main thread only.
void Do(std::function<void()> work);

}  // namespace Ahead
