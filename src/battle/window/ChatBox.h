#pragma once

#include <deque>

#include "ui/kit/text/HtmlLabel.h"

// The bubble in which a hero speaks: one line after another, each for five real seconds. It is hidden while
// there is nothing to say.
class ChatBox : public Component {
 public:
  void Add(std::string text);  // markup: what players have written must have been cleaned

  void Frame() override;
  void onLinkClicked(HtmlLinkText& link);
  CALLS(ChatBox, onLinkClicked)

  FIELD(HtmlLabel, m_pobjText);
  FIELD(TweenScale, m_pobjTweener);
  FIELD(Sprite, m_bubble);  // as high as the line needs

 private:
  void ShowFirst();
  std::deque<std::string> pendingChats;
  double start = 0;  // when the first one was shown
};
