/*
 * Checks that ending a session resets per-player state in place, stops its running tasks and
 * disables callbacks bound to either.
 */
#include "core/Session.h"

#include "Harness.h"

namespace {

class Purse : public PerPlayer<Purse> {
 public:
  Task<> EarnLater() {
    co_await Seconds(1);
    ++coins;
  }
  int coins = 5;
};

int lastTab = 0;
const AtSignOut kForgetTab([] { lastTab = 0; });

using SessionTest = Harness;

TEST_F(SessionTest, TakesAlongWhatIsThePlayers) {
  Purse& purse = Purse::Instance();
  purse.coins = 70;
  purse.EarnLater();
  lastTab = 2;
  const Callback<> ofPurse{&purse, [] {}}, ofSession{&Session::Current(), [] {}};
  EXPECT_TRUE(ofPurse && ofSession);

  Session::End();
  // The wait in EarnLater lasts one second, so a surviving task would have raised coins to 6 by
  // now.
  StepFor(2);
  EXPECT_EQ(purse.coins, 5);
  EXPECT_EQ(lastTab, 0);
  EXPECT_FALSE(ofPurse || ofSession);

  purse.EarnLater();
  StepFor(2);
  EXPECT_EQ(Purse::Instance().coins, 6);
}

}  // namespace
