/*
 * Lets a child process exit while its window is still open and checks that the window is not freed
 * on the way. The exit code tells the outcome: 1 is the wanted one, 2 means no window was found, 3
 * that it was freed.
 */
#include "platform/drawing/Screen.h"

#include <SDL.h>
#include <unistd.h>

#include "Harness.h"

namespace {

using ScreenTest = Harness;

SDL_Window* OpenWindow() {
  SDL_SetHint(SDL_HINT_VIDEODRIVER, "dummy");
  Screen::Open(320, 180, false);
  SDL_Window* window = nullptr;
  for (Uint32 id = 1; !window && id < 100; ++id) window = SDL_GetWindowFromID(id);
  return window;
}

// As the display's library does when the display has gone. A window that is closed then never returns.
[[noreturn]] void EndWithTheWindowOpen() {
  // Static, because the function handed to SDL below cannot capture anything.
  static SDL_Window* const window = OpenWindow();
  static SDL_free_func release;
  SDL_malloc_func take;
  SDL_calloc_func takeCleared;
  SDL_realloc_func grow;
  SDL_GetMemoryFunctions(&take, &takeCleared, &grow, &release);
  SDL_SetMemoryFunctions(take, takeCleared, grow,
                         [](void* memory) { memory == window ? _exit(3) : release(memory); });
  std::exit(window ? 1 : 2);
}

TEST_F(ScreenTest, AProgramThatIsEndedFromOutsideLeavesItsWindowAlone) {
  GTEST_FLAG_SET(death_test_style, "threadsafe");
  EXPECT_EXIT(EndWithTheWindowOpen(), testing::ExitedWithCode(1), "");
}

}  // namespace
