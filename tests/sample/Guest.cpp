/*
 * Starts the game under a host name that carries 1002 and checks that entering as a guest gives
 * that player and one chat guest.
 */
#include "Tour.h"
#include "account/PassportServer.h"
#include "data/player/UserData.h"
#include "data/player/UserInfo.h"
#include "sample/Chat.h"

TEST_F(StartTour, ASecondClientPlaysAnotherPlayer) {
  Read("Touch to set sail");
  PP::PassportServer::Url = fmt::format("http://player1002.localhost:{}/", server.port());
  Tap("Touch to set sail");
  Tap("guest");
  Tap("enter");
  StepUntil([&] { return server.chat().guests() == 1; });
  EXPECT_EQ(UserData::Info()->UID(), "1002");
  EXPECT_EQ(UserData::Info()->NickName(), "Ben Saltlace");
}
