#pragma once

#include "platform/motion/DesignedTween.h"
#include "platform/widgets/Widgets.h"

// The title of the rarest cards, which comes in piece by piece around a card that has just been drawn.
class URDrawShow : public Component {
 public:
  void Init(std::string_view cardName);    // from its start
  void OnSkip(std::string_view cardName);  // all of it at once
  void Created() override;
  CALLS(URDrawShow)

  FIELD(Widget, m_pobjURTitle, m_pobjURBG, m_texStar);  // come last, half transparent
  FIELD(DesignedTween, m_pobjLine, m_pobjCardDetails);  // slide in, each after its own delay
  FIELDS(DesignedTween, m_texTypeface);
  FIELD(Label, m_labName);

 private:
  struct Slide {
    Ref<DesignedTween> tween;
    double delay;  // as the layout has it
  };
  void Start(std::string_view cardName, bool atOnce);
  void ShowLate();
  std::vector<Slide> slides_;
};
