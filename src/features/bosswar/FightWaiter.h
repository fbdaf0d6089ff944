#pragma once

#include "core/Session.h"
#include "net/GameServer.h"
#include "platform/scene/Component.h"
#include "platform/scene/Task.h"
#include "platform/values/Json.h"

namespace bosswar {

// The server computes a fight against the boss some time after it has accepted it. This waits for that: it
// asks now and then, and listens for the chat's word. Whichever comes first reports the fight, once.
class FightWaiter : public Component {
 public:
  static constexpr int kComputing = 1, kReady = 2;  // what "boss.php?do=GetStatus" tells of a fight
  struct Patience {
    double first, interval;  // seconds before the first question, and between the others
    int polls = 0;           // 0: without end, and also after a failure
  };
  // Ends when the asking does. Unless that has used up its polls, the chat may still report the fight later.
  Task<> Wait(Patience patience, Callback<> onReady);
  bool waiting() const { return m_bInWaiting; }
  void Forget();

  void OnFightEnd();
  Task<> CheckStatus();
  CALLS(FightWaiter, OnFightEnd, CheckStatus)

 private:
  void StopAsking();

  Patience patience_{};
  Callback<> onReady_, onAskingOver_;
  bool m_bInWaiting = false;
  int m_n32LoopNum = 0;
  int round_ = 0;  // of asking: what is answered to an earlier one counts no more
};

// Takes the coins and experience of a fight into the profile.
void BookFight(const Json& result);

// For a fight that nobody waits for: it is in the profile as soon as the server has its result.
Task<> AskForTheOutcome(const Session& player);

// Lets the server fight, and sees to the outcome when the window has gone or the answer is lost.
Task<GameServer::Response> StartFight(const Session& player, Ref<const Component> window);

}  // namespace bosswar
