#pragma once

#include "platform/widgets/Widgets.h"

// Tells the number of the round and whose it is: a sun and a moon circle it, and the sun stands on the side
// that is to move. The console's layout announces each round with a film instead.
class RoundIndicator : public Component {
 public:
  void Init();
  void Switch(bool controlSide, int round);  // to a round of the player's own, or of the opponent

  void ShowNoticeInConsole(const std::string& id, int round, Callback<> onFinished = {});
  void DestroyNotice();

  bool TargetControlSide = false;

  void Started() override { Init(); }
  void Frame() override;
  CALLS(RoundIndicator)

  FIELD(Label, m_pobjLabelRound);
  FIELD(Object, m_pobjSpriteSun, m_pobjSpriteMoon);
  SETTING(float, m_fRollingSpeed, 3);     // half turns a second
  OPTIONAL_FIELD(Texture, m_noticeAnim);  // a sheet of 8 by 8 pictures

 private:
  static constexpr int m_nTotalFrame = 64;
  void Roll();
  void ShowNextNoticePicture();

  float m_fRadius = 0;
  float position = 0;  // 0: the sun is below, 1: above
  bool rolling = false, inited = false;
  bool m_bPlayAnim = false;
  int m_nCurFrame = 0;
  double unshown_ = 0;  // seconds that the film is behind
  Ref<Object> m_objEffect;
};
