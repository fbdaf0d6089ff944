/*
 * Runs the tests in the project's folder, silently unless SDL_AUDIODRIVER is already set.
 */
#include <gtest/gtest.h>

#include <cstdlib>
#include <filesystem>

int main(int argc, char** argv) {
  testing::InitGoogleTest(&argc, argv);
  setenv("SDL_AUDIODRIVER", "dummy", 0);  // nobody wants to hear them
  std::filesystem::current_path(PROJECT_DIR);
  return RUN_ALL_TESTS();
}
