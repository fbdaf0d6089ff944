/*
 * Runs one Update(false) through the shared table fixture and expects success.
 */
#include "data/static/DatabaseController.h"

#include "data/TableTest.h"

namespace {
using DatabaseControllerTest = TableTest;

TEST_F(DatabaseControllerTest, FetchesWhatIsMissing) {
  EXPECT_TRUE(Update(false));
}
}  // namespace
