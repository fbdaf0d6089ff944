#pragma once

#include <span>

#include "platform/scene/Task.h"
#include "platform/widgets/DebugPanel.h"

// The testers' panel: repairs a player's progress, clears what the device keeps, sends and answers
// invitations to live battles, and buys cards in bulk to see how they are spread. The back-quote key opens
// and closes it in debug builds.
class GMTool : public DebugPanel {
 public:
  // To a window that no button of the game leads to.
  struct SideDoor {
    std::string_view text;
    void (*open)();
  };
  static std::span<const SideDoor> SideDoors();

  static void Toggle();
  static void Message(std::string text);
  // Buys ten cards at a time for one account after another, and writes each card into the client's
  // TestBuy.log. An account is done when it has drawn one of the rare cards, or has bought thirty times. Ends
  // with the first failure.
  Task<> TestBuy(int uid);

  void Created() override;
  CALLS(GMTool)

 private:
  void Controls() override;
  void LiveBattleControls();
  static Task<> Repair(std::string step, std::string done);
  bool TakeCards(int uid, const std::string& ids);  // true when one of them was rare
  static Ref<GMTool> instance;

  std::string testUid, opponentUid;
  int batchCount = 0;  // bought for the current account
  std::string payServer, payUid;
  int payAmount = 0;
};
