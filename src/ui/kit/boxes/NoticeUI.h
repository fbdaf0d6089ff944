#pragma once

#include "ui/kit/text/StringIDLabel.h"

// A banner that slides in at the top, stays for a moment and slides out: "Achievement: First blood". Any
// number may be asked for at once; they come one after another, and none during a battle.
class NoticeUI : public Component {
 public:
  // Without a life time it stays as long as its layout says.
  static void Create(std::string stringID, std::vector<std::string> paramList = {}, double lifeTime = 0,
                     Callback<> onFinished = {});

  FIELD(StringIDLabel, m_pobjNoticeLabel);
  SETTING(double, m_fLifeTime, 1);  // seconds of the game's time
  FIELD(TweenPosition, m_pobjTopBar);
  Callback<> onFinished;

  void Destroyed() override;  // the next one's turn
  CALLS(NoticeUI)

 private:
  static Task<> CreateAfterBattle(std::string stringID, std::vector<std::string> paramList, double lifeTime,
                                  Callback<> onFinished);
  Task<> begin(std::string stringID, std::vector<std::string> paramList);
  static std::vector<NoticeUI*> m_queNotices;  // the first is on screen, the others wait hidden
};
